using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>Where a poster leads.</summary>
public enum BANNER_TYPE { MAIL, GACHA, TWITTER = 3, INVITE, FRIEND, ISLAND, NEWYEAR, UPDATE, NewProject = 10, NewProject1, Fuwamo = 13, FanShop }

/// <summary>What a poster waits for. DEF: nothing but its own feature.</summary>
public enum DISPLAY_TYPE { SEASON = 1, LIMITED, DEF, INVITE = 5, REFORM }

/// <summary>All posters, as the one row of a list. Hidden ones leave no gap.</summary>
public sealed class NewsMainNode : Component, IManyNode
{
    const float Gap = 10;

    public IReadOnlyList<GameObject> Entries => [.. Object.Children.Where(banner => banner.Active)];

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        float sum = 0;
        foreach (var banner in Object.Children)
        {
            banner.Get<INode>()!.OnUpdateData(0, 1);
            if (!banner.Active) continue;
            banner.Anchor = banner.Pivot = new(0.5f, 1);
            banner.Anchored = new(0, -sum);
            sum += banner.Size.Y + Gap;
        }
        Object.Size = Object.Size with { Y = sum };
    }
}

/// <summary>A poster. The layout says when it shows and where it leads.</summary>
public sealed class NewsChildNode : Component, INode
{
    const int ReformEventID = 10451;

    [Wired] Image bannerImage;

    public DISPLAY_TYPE display { get; set; } = DISPLAY_TYPE.DEF;
    public BANNER_TYPE banner { get; set; }

    static GameMasterData Master => GameMasterData.Instance;

    public void OnUpdateData(int index, int range)
    {
        RowTap.Listen(Object, () => Object.Above<NewsPop>()!.SetNodeNum(banner));
        bannerImage.Sprite = display switch
        {
            DISPLAY_TYPE.SEASON =>
                Master.seasonalEventData.GetCurrentState() is SeasonEventState.START ? Season.Current?.Picture(SeasonSpriteType.GACHA_NEWS) : null,
            DISPLAY_TYPE.LIMITED when banner is BANNER_TYPE.GACHA =>
                Master.GachaDateData.GetCurrentGachaIDs() is [var first, ..] ? GachaData.GetGachaUI(first, GachaData.GachaUIType.NEWS) : null,
            _ => bannerImage.Sprite,
        };
        Active = bannerImage.Sprite is not null && IsOffered();
    }

    /// <summary>Whether the poster shows: its feature must be unlocked, and some show only between two dates.</summary>
    bool IsOffered() => (display, banner) switch
    {
        (DISPLAY_TYPE.INVITE, _) => MainScene.IsInviteUIDisplay(),
        (DISPLAY_TYPE.REFORM, _) => UserData.Instance.eventData.GetEventState(ReformEventID) >= UserEventData.EventState.COMPLETE,
        (DISPLAY_TYPE.LIMITED, BANNER_TYPE.TWITTER) => MyUtil.GetTimeFlag(new(2023, 12, 11), new(2024, 1, 1)),
        (DISPLAY_TYPE.LIMITED, BANNER_TYPE.NEWYEAR) => MyUtil.GetTimeFlag(new(2025, 1, 1), new(2025, 1, 4)),
        (DISPLAY_TYPE.LIMITED, BANNER_TYPE.UPDATE) => MyUtil.GetTimeFlag(new(2024, 7, 10), new(2024, 7, 31)),
        (_, BANNER_TYPE.GACHA) => MainScene.IsGachaUIDisplay(),
        (_, BANNER_TYPE.ISLAND) => UserData.Instance.systemData.IsTrialShipShown,
        (_, BANNER_TYPE.NewProject) => GAME_DEF.GetNewProjectFlag(),
        (_, BANNER_TYPE.NewProject1) => ServerClock.Now >= GAME_DEF.NewProjectFirst,
        _ => true,
    };
}
