using Engine;

namespace Game.Ui;

/// <summary>The menu of everything around the game. Each scene shows the entries for which it has an answer.</summary>
public sealed class OptionPop : PopBase
{
    public const int BtnPlay = 2, BtnDia = 3, BtnAccount = 4, BtnContact = 5, BtnReview = 6, BtnOther = 7, BtnBack = 8,
        BtnCredit = 9, BtnKiyaku = 10, BtnSetting = 11, BtnTitle = 12, BtnTwitter = 13, BtnOsusume = 14, BtnNews = 15;

    /// <summary>In the order of the file, behind the closing button. From "back" on they stand on the second page.</summary>
    static readonly int[] entries =
        [BtnPlay, BtnSetting, BtnDia, BtnAccount, BtnContact, BtnReview, BtnOsusume, BtnNews, BtnOther, BtnBack, BtnCredit, BtnKiyaku, BtnTwitter, BtnTitle];

    const float TurnSeconds = 0.3f, TurnFrom = 0.2f;
    const int Columns = 2;
    const float RowHeight = 148, ColumnWidth = 262, Top = -62, Room = 96;

    [Wired] List<GameObject> pages;

    Tween? paseSeq;

    /// <summary>Shows only the entries that the present scene can answer.</summary>
    public void Offer(params ReadOnlySpan<int> offered)
    {
        for (int i = 0; i < entries.Length; i++) buttons[i + 1].Active = offered.Contains(entries[i]);
        int rows = Math.Max(Arrange(pages[0]), Arrange(pages[1]));
        frame!.Size = frame.Size with { Y = rows * RowHeight + Room };
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        paseSeq?.Kill();
        Show(pages[0], true);
        Show(pages[1], false);
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <param name="num">0: the menu, 1: its second page.</param>
    public void ChangePage(int num)
    {
        var (next, last) = (pages[num], pages[1 - num]);
        paseSeq?.Complete();
        SetButtonFlag(false);
        next.Get<Group>()!.Alpha = 0;
        next.Active = true;
        paseSeq = new Sequence(this).Append(last.FadeTo(0, TurnSeconds)).Insert(TurnFrom, next.FadeTo(1, TurnSeconds)).OnEnd(() =>
        {
            last.Active = false;
            SetButtonFlag(true);
        });
    }

    protected override void Init() => SetButtons([BtnClose, .. entries]);

    static void Show(GameObject page, bool isShown)
    {
        page.Active = isShown;
        page.GetOrAdd<Group>().Alpha = isShown ? 1 : 0;
    }

    /// <summary>Moves a page's shown entries together, and answers the number of rows.</summary>
    static int Arrange(GameObject page)
    {
        var shown = page.Children.Where(child => child.Active).ToList();
        for (int i = 0; i < shown.Count; i++)
        {
            bool isAlone = i % Columns == 0 && i == shown.Count - 1;
            float column = isAlone ? 0 : i % Columns - (Columns - 1) / 2f;
            shown[i].Anchored = new(column * ColumnWidth, Top - (i / Columns + 0.5f) * RowHeight);
        }
        return (shown.Count + Columns - 1) / Columns;
    }
}
