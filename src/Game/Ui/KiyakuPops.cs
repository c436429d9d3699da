using Engine;

namespace Game.Ui;

/// <summary>Before the first game: the terms in short, and whether the player agrees.</summary>
public sealed class KiyakuPop : PopBase
{
    public const int BtnOk = 2, BtnDetail = 3;

    protected override void Init() => SetButtons(BtnClose, BtnOk, BtnDetail);
}

/// <summary>The terms and the notices that the law wants, each on its tab.</summary>
public sealed class KiyakuDetailPop : PopBase, ILongText
{
    public const int BtnTabKiyaku = 2, BtnTabTokusho = 3, BtnTabShikin = 4;
    public const int TabKiyaku = 0, TabTokusho = 1, TabShikin = 2;

    static readonly string[] texts = ["terms", "terms-trade", "terms-payment"];

    [Wired] MyInfiniteScroller sc;
    [Wired] List<Image> tabImages;

    int curTabIndex;

    public string CurText { get; private set; } = "";

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        RefreshTabContents(curTabIndex);
    }

    public void SetTab(int index)
    {
        curTabIndex = index;
        if (Active) RefreshTabContents(index);
    }

    protected override void Init() => SetButtons(BtnClose, BtnTabKiyaku, BtnTabTokusho, BtnTabShikin);

    void RefreshTabContents(int index)
    {
        tabImages.ShowChosen(index);
        CurText = Content.Text(texts[index]) ?? "";
        sc.Reset(1, toTop: true);
    }
}
