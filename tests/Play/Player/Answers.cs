using System.Numerics;
using Engine;
using Game.Save;
using Game.Ui;

namespace Play;

/// <summary>Answers every window in the way that brings the scripted player on.</summary>
static class Answers
{
    /// <summary>What new players call themselves.</summary>
    public const string Name = "うみのこ";

    /// <summary>What to press in windows; the first that shows and can be pressed. All others are closed.</summary>
    static readonly Dictionary<string, Func<string[]>> answers = new()
    {
        ["InviteCodeInputPop"] = () => ["Skip"],
        ["NamePop"] = () => ["Decide"],
        ["NameOKPop"] = () => ["Yes"],
        ["KiyakuPop"] = () => ["Agree"],
        ["AreaOpenPop"] = () => Top<Game.Popups.AreaOpenPop>().areaID == Journeys.Pays ? ["Unlock", "Cancel"] : ["Cancel"],
        ["AquaPop"] = () => IsLesson && UserData.Instance.aquaData.GetAquaData(0) is { uid.Count: > 0 } ? ["Sell", "Close"] : ["Close"],
        ["AquaFishSellPop"] = () => Top<Game.Popups.Aquarium.AquaFishSellPop>().selectUIDs.Count > 0 ? ["Ok"] : IsLesson ? ["All"] : ["Close"],
        ["FishSellConfirmPop"] = () => ["Sell"],
        ["ItemPop"] = HandOver.AnswerBag,
        ["PassItemPop"] = () => ["Ok"],
        ["PassFishPop"] = HandOver.AnswerFishList,
        ["ShopPop"] = () => new Game.Popups.GachaShop.Shops.Ware(FirstRod, ShopPayCase.Coin).Most > 0 ? ["Watch", "Close"] : ["Close"],
        ["BuyPop"] = () => ["Buy", "Close", "Cancel"],
        ["RodKakuninPop"] = () => ["Equip"],
        ["TutorialPop"] = () => ["Next", "Close"],
        ["TuriResultPop"] = () => ["Skip", "ToPond", "Home"],
        ["RetryPop"] = () => ["GiveUp"],
        ["MiningRetryPop"] = () => ["Notice", "Ticket", "GiveUp"],
        ["MiningStartPop"] = () => ["Dig", "Close"],
        ["MiningQuitPop"] = () => ["Leave"],
        ["MiningQuitKakuninPop"] = () => ["Leave"],
        ["BoxPop"] = () => ["Notice", "Ticket", "Close"],
        ["MapJumpPop"] = () => ["Cancel"],
        ["PremiumGachaPop"] = () => UserData.Instance.itemData.IsExistItem(Game.Shell.GAME_DEF.GACHA_TICKET) ? ["Ticket", "Close"] : ["Close"],
        ["DiaUsePop"] = () => ["Play", "Cancel"],
        ["PremiumGachaAnimPop"] = () => ["Skip", "Turn", "Next"],
        ["PremiumGachaResultPop"] = () => ["Done", "Close"],
        ["NoticeCard"] = () => ["Reward"],
        ["ErrorPop"] = () => Sight.Shows("データの更新") ? ["Ok"] : [],      // a season has changed; any other error stops him
        ["ReviewSelPop"] = () => ["Unknown"],
    };

    /// <summary>The rod that a mart's guide points at.</summary>
    const int FirstRod = 3002;

    /// <summary>The story has opened the pond, to show him how one sells.</summary>
    static bool IsLesson => World.IsEvent;

    static T Top<T>() where T : PopBase => (T)TopWindow()!;

    /// <summary>Waits until a window is in front and has come to rest.</summary>
    public static Doing Await<T>() where T : PopBase
    {
        for (double latest = Clock.Now + 3; TopWindow() is not T; )
        {
            if (Clock.Now > latest) throw new Hindered($"{typeof(T).Name} does not come");
            yield return null;
        }
        yield return Pass(0.4f);
    }

    public static Doing Press<T>(string button) where T : PopBase
    {
        yield return Await<T>();
        yield return Hand.Tap(TopWindow()?.Object ?? throw new Hindered($"{typeof(T).Name} has gone"), button);
    }

    /// <summary>Turns the wheel over the list in front until that row can be tapped.</summary>
    public static Doing ScrollTo(string row)
    {
        for (int turns = 0; turns < 60 && !IsInSight(); turns++)
        {
            Input.PointerMoved(new(0, -150));
            Input.WheelTurned(-1);
            yield return Pass(0.2f);
        }

        bool IsInSight() => Sight.Below(TopWindow()!.Object, row) is { Bounds.Centre.Y: > -330 } shown && Sight.CanReach(shown);
    }

    /// <summary>news [to WINDOW]: reads away what the game tells a player who has just come, or all before that window.</summary>
    public static Doing ReadNews(Line line)
    {
        string? goal = line.Count > 1 ? line[1] : null;
        for (int quiet = 0; quiet < (goal is null ? 60 : Patience * 60); quiet++)
        {
            if (goal is not null && TopWindow()?.Object.Name == goal) yield break;
            if (TopWindow() is { } window)
            {
                yield return AnswerWindow(window);
                quiet = 0;
            }
            yield return null;
        }
        if (goal is not null) throw new PlayFailed($"{goal} did not come");
    }

    /// <summary>A place to tap for windows that close at any touch.</summary>
    static readonly Vector2 anywhere = new(0, -300);

    public static PopBase? TopWindow() => Game.Shell.SceneController.Instance.currentScene is { } scene
        ? (scene.adLayer?.Below.FindLast(o => o.Active) ?? scene.popLayer.Below.FindLast(o => o.Active))?.Get<PopBase>()
        : null;

    /// <summary>Waits for a window to open, and presses the button that leads on.</summary>
    public static Doing AnswerWindow(PopBase window)
    {
        yield return Pass(0.4f);
        if (TopWindow() != window) yield break;
        if (window.Object.Name == "NamePop" && !Sight.Shows(Name)) yield return Hand.Type(Name);
        var names = answers.TryGetValue(window.Object.Name, out var wanted) ? wanted() : ["Close", "Cancel"];
        var button = names.Select(name => Sight.Below(window.Object, name))
            .FirstOrDefault(o => o is { ActiveInHierarchy: true } && o.Get<Button>() is not { IsDead: true } && Sight.CanReach(o));
        if (button is not null) yield return Hand.Tap(button);
        else if (wanted is null || window.Object.Name == "PremiumGachaAnimPop") yield return Hand.Touch(_ => anywhere, 0.05f);
    }

    /// <summary>Listens to the voice on the phone, or starts.</summary>
    public static Doing BeginGame()
    {
        bool waits = Sight.Find("startButton") is not null && !Sight.CanReach("startButton");
        if (waits || Game.Shell.SceneController.Instance.IsSceneChanging) return Pass(0.1f);
        var at = Sight.Find("startButton") is null ? default : Sight.Reach("startButton");
        return Hand.Touch(_ => at, 0.6f);
    }
}
