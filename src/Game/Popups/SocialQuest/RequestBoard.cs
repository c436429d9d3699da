using Engine;
using Game.MainScreen;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The board of requests. No table feeds it and nothing puts it up: its words stand in the layouts.</summary>
public sealed class RequestTab : Component
{
    public const int BtnMap = 1, BtnReset = 2;

    const int Requests = 3;

    [Wired] GameObject mapButton, resetButton;
    [Wired] MyInfiniteScroller sc;

    /// <summary>The buttons pressed, as bits, for whoever puts the board up.</summary>
    public int onButtonFlag;

    protected override void Start()
    {
        MyClickManager.Instance.addEventListener(mapButton, _ => onButtonFlag |= BtnMap);
        MyClickManager.Instance.addEventListener(resetButton, _ => onButtonFlag |= BtnReset);
        sc.Reset(Requests, toTop: true);
    }
}

/// <summary>A request on the board; its head has one of three colours.</summary>
public sealed class RequestNode : Component, INode
{
    static readonly Color[] heads = [Color.Parse("#5CC28A"), Color.Parse("#F4695B"), Color.Parse("#2487C6")];

    [Wired] Label numText;
    [Wired] Image header;
    [Wired] GameObject infoButton;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        int number = index + 1;
        (numText.Text, header.Color) = ($"{number}", heads[number % heads.Length]);
    }

    protected override void Awake() => RowTap.Listen(infoButton, () =>
    {
        SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        (SceneController.Instance.currentScene as MainScene)?.Open<QuestInfoPop>();
    });
}

/// <summary>Who asks for what, with a way to the map.</summary>
public sealed class QuestInfoPop : PopBase
{
    public const int BtnMap = 2;

    protected override void Init() => SetButtons(BtnClose, BtnMap);
}

/// <summary>Offers other requests for watching a notice.</summary>
public sealed class QuestResetPop : PopBase
{
    public const int BtnWatch = 2;

    protected override void Init() => SetButtons(BtnClose, BtnWatch);
}

/// <summary>The four conditions of a special request.</summary>
public sealed class SpQuestInfo : PopBase;
