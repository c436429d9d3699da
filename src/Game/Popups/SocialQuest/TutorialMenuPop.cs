using Engine;
using Game.Ui;
using static Game.MasterData.FaqData;

namespace Game.Popups.SocialQuest;

/// <summary>How to play: topics of the guide, and questions. Three of the topics have a page of their own.</summary>
public sealed class TutorialMenuPop : PopBase
{
    public const int BtnGame = 2, BtnCnt = 3, BtnFishing = 4, BtnFish = 5, BtnAqua = 6, BtnSaisyu = 7, BtnMining = 8, BtnQuestion = 9, BtnBack = 10,
        Btn1 = 11, BtnSeason = 17, BtnTank = 18;

    /// <summary>How many entries an inner page has.</summary>
    public const int Inner = 6;

    /// <summary>Where the captions of the inner pages begin.</summary>
    const int CountCaptions = 6, FishingCaptions = 12;

    const float AnimTime = 0.3f, WaitTime = 0.1f;

    [Wired] Group topCg, insideCg;
    [Wired] List<Label> captions;

    /// <summary>Fills an inner page that has few entries.</summary>
    [Wired] GameObject shore;

    Tween? pageSeq;

    /// <summary>The entry that has opened the inner page.</summary>
    public int btnData { get; private set; }

    /// <summary>Questions on what kind of game it is.</summary>
    public static List<int> Questions => GameMasterData.Instance.faqData.GetFaqTypeList(FaqType.PLAY);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        pageSeq?.Kill();
        (topCg.Active, insideCg.Active, topCg.Alpha, insideCg.Alpha) = (true, false, 1, 0);
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <param name="btn">The pressed entry; 0: back to the first page.</param>
    public void ChangePage(int btn)
    {
        btnData = btn;
        pageSeq?.Complete();
        SetButtonFlag(false);
        var (from, to) = btn == 0 ? (insideCg, topCg) : (topCg, insideCg);
        if (btn != 0) Label(btn);
        pageSeq = new Sequence(this)
            .Append(from.FadeTo(0, AnimTime))
            .Call(() => (from.Active, to.Active, to.Alpha) = (false, true, 0))
            .Pause(WaitTime)
            .Append(to.FadeTo(1, AnimTime))
            .OnEnd(() => SetButtonFlag(true));
    }

    protected override void Init() => SetButtons(
        BtnClose, BtnGame, BtnCnt, BtnFishing, BtnFish, BtnAqua, BtnSaisyu, BtnMining, BtnQuestion, BtnSeason, BtnTank, BtnBack,
        Btn1, Btn1 + 1, Btn1 + 2, Btn1 + 3, Btn1 + 4, Btn1 + 5);

    void Label(int btn)
    {
        List<string> texts = btn switch
        {
            BtnGame => [.. Questions.Select(id => GameMasterData.Instance.faqData.GetFaqData(id)!.title)],
            BtnCnt => [.. GAME_DEF.TUTORIAL_BTN_TEXT.Skip(CountCaptions).Take(3)],
            _ => [.. GAME_DEF.TUTORIAL_BTN_TEXT.Skip(FishingCaptions).Take(3)],
        };
        shore.Active = texts.Count <= Inner / 2;
        for (int i = 0; i < Inner; i++)
        {
            buttons[^(Inner - i)].Active = i < texts.Count;
            captions[i].Text = texts.ElementAtOrDefault(i) ?? "";
        }
    }
}

/// <summary>The list of questions that players ask.</summary>
public sealed class FAQPop : PopBase
{
    public const int BtnToiawase = 2, BtnNode = 3;

    [Wired] MyInfiniteScroller sc;

    internal static List<int> Questions => GameMasterData.Instance.faqData.GetFaqTypeList(FaqType.FAQ);

    /// <summary>The question that was touched.</summary>
    public int onID => Questions[onButtonNo];

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        sc.Reset(Questions.Count, toTop: true);
    }

    protected override void Init() => SetButtons(BtnClose, BtnToiawase);
}

public sealed class FAQNode : Component, INode
{
    [Wired] Label title;

    public void OnUpdateData(int index, int range)
    {
        RowTap.Presses(Object, FAQPop.BtnNode, index);
        Active = index < range;
        if (Active) title.Text = GameMasterData.Instance.faqData.GetFaqData(FAQPop.Questions[index])!.title;
    }
}

/// <summary>A question with its answer.</summary>
public sealed class AnswerPop : PopBase
{
    const string QuestionColor = "#0874B7";

    [Wired] Label answer;

    public void SetInitData(int id)
    {
        if (GameMasterData.Instance.faqData.GetFaqData(id) is not { } faq) return;
        answer.Text = $"<color={QuestionColor}>{faq.title}</color>\n\n{faq.text.Replace("@saveFolder@", Label.Plain(SysUtil.SaveFolder))}";
    }
}
