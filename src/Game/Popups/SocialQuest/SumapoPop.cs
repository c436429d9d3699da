using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The phone. Its entries lead to everything about the player, the islanders and the friends.</summary>
public sealed class SumapoPop : PopBase
{
    public const int BtnProf = 2, BtnFriend = 3, BtnZukan = 4, BtnSyougou = 5, BtnMoyougae = 6, BtnKisekae = 7, BtnPlay = 8, BtnNews = 9, BtnShare = 10;

    /// <summary>Entries, numbered as their buttons stand.</summary>
    public const int IconProf = 1, IconNpc = 2, IconZukan = 3, IconSyougou = 4, IconMoyou = 5, IconKise = 6, IconPlay = 7,
        IconNews = 8, IconShare = 9, IconAll = 99;

    /// <summary>The event in which Umi brings the book and the first friends.</summary>
    const int BookEvent = 10102;

    /// <summary>The answer to a press while the phone is only shown.</summary>
    const string Later = "あとで、いつでもひらけます。\nいまは、右上の「×」でとじます。";

    const float AddCount = 0.3f, DecCount = 0.05f, Between = 0.1f, Largest = 1.05f;

    readonly int[] noticeCount = new int[9];

    /// <summary>The badges, from the first entry on.</summary>
    [Wired] List<ButtonUI?> uis;

    [Wired] Label timeText;

    /// <summary>Points to the cross, while that is all that can be pressed.</summary>
    [Wired] GameObject wayOut;

    int[] animNum = [];
    Sequence? iconSeq;

    /// <summary>New entries grow when it opens, and until it closes nothing else can be pressed.</summary>
    bool animFlag;

    static UserData User => UserData.Instance;

    /// <summary>Says which entries the next opening presents as new; none for an ordinary opening.</summary>
    public void SetIconAnim(int[] iconNum)
    {
        animNum = [.. iconNum.Where(n => n > 0 && n < buttons.Count)];
        animFlag = animNum.Length > 0;
        foreach (int n in animNum) buttons[n].Scale = default;
        wayOut.Active = false;
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        UpdateNotices(IconAll);
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Counts the news of an entry, or of all. True: there are some anywhere.</summary>
    public bool UpdateNotices(int cur)
    {
        buttons[IconNpc].Active = buttons[IconZukan].Active = User.eventData.GetEventState(BookEvent) >= UserEventData.EventState.START;
        Count(IconNpc, () => User.npcFriendData.GetNpcFriendIDList().Count(id => User.npcFriendData.GetNoticeFlag(id) is NOTICE_FLAG.READY));
        Count(IconSyougou, User.achieveData.GetNoticeCount);
        Count(IconKise, () => Array.Exists(clothes, User.itemData.GetCategoryNoticeFlag) ? 1 : 0);
        Count(IconNews, () =>
        {
            ServerAccessManager.Instance.InfoMessages.ForEach(message => message.RefreshStatus());
            return ServerAccessManager.Instance.InfoMessages.Count(message => !message.IsOpened);
        });
        return Array.Exists(noticeCount, count => count > 0);

        void Count(int entry, Func<int> count)
        {
            if (cur != IconAll && cur != entry || !buttons[entry].Active) return;
            noticeCount[entry] = count();
            uis[entry - 1]?.SetData(noticeCount[entry]);
        }
    }

    static readonly ItemData.ItemCategory[] clothes = [ItemData.ItemCategory.SKIN, ItemData.ItemCategory.BOAT, ItemData.ItemCategory.ROD];

    protected override void Init()
    {
        SetButtons(BtnClose);
        for (int entry = 1; entry < buttons.Count; entry++)
        {
            int flag = entry + 1;
            MyClickManager.Instance.addEventListener(buttons[entry], _ =>
            {
                bool isBusy = flag == BtnNews && (SceneController.Instance.currentScene as MainScene)?.gameManager.IsEvent == true;
                if (animFlag || isBusy) PassingNote.Show(Later);
                else onButtonFlag = flag;
            });
        }
    }

    protected override void Step() => timeText.Text = GameUtils.DateText(ServerClock.Now, "H:mm");

    protected override void Opened()
    {
        if (!animFlag) base.Opened();
        else IconAnim();
    }

    void IconAnim()
    {
        iconSeq?.Kill();
        iconSeq = new Sequence(this);
        foreach (var (i, n) in animNum.Index())
            iconSeq.Insert((i + 1) * Between, buttons[n].ScaleTo(Largest, AddCount)).Append(buttons[n].ScaleTo(1, DecCount));
        iconSeq.Call(() =>
        {
            wayOut.Active = true;
            base.Opened();
        });
    }
}
