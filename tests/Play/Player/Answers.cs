using System.Numerics;
using Engine;
using Game.Save;
using Game.Ui;

namespace Play;

/// <summary>Does in every window what brings him on.</summary>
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
        ["AreaOpenPop"] = () => GameObject.First<Game.Popups.AreaOpenPop>() is { areaID: 1 } ? ["Unlock"] : ["Cancel"],
        ["AquaPop"] = () => UserData.Instance.aquaData.GetAquaData(0) is { uid.Count: > 0 } && World.IsEvent ? ["Sell", "Close"] : ["Close"],
        ["AquaFishSellPop"] = () => GameObject.First<Game.Popups.Aquarium.AquaFishSellPop>() is { selectUIDs.Count: > 0 } ? ["Ok"] : ["All"],
        ["FishSellConfirmPop"] = () => ["Sell"],
        ["ItemPop"] = HandOver.AnswerBag,
        ["PassItemPop"] = () => ["Ok"],
        ["PassFishPop"] = HandOver.AnswerFishList,
        ["ShopPop"] = () => new Game.Popups.GachaShop.Shops.Ware(3002, ShopPayCase.Coin).Most > 0 ? ["Watch", "Close"] : ["Close"],
        ["BuyPop"] = () => ["Buy"],
        ["RodKakuninPop"] = () => ["Equip"],
        ["TutorialPop"] = () => ["Next", "Close"],
        ["TuriResultPop"] = () => ["Skip", "ToPond", "Home"],
    };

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

    /// <summary>Some windows close at a touch.</summary>
    static readonly Vector2 anywhere = new(0, -300);

    public static PopBase? TopWindow() => Game.Shell.SceneController.Instance.currentScene?.popLayer.Children.LastOrDefault(o => o.Active)?.Get<PopBase>();

    /// <summary>Waits for it to open, and presses.</summary>
    public static Doing AnswerWindow(PopBase window)
    {
        yield return Pass(0.4f);
        if (!window.Active) yield break;
        if (window.Object.Name == "NamePop" && !Sight.Shows(Name)) yield return Hand.Type(Name);
        var names = answers.TryGetValue(window.Object.Name, out var wanted) ? wanted() : ["Close"];
        var button = names.Select(name => Below(window.Object, name)).FirstOrDefault(o => o is { ActiveInHierarchy: true } && o.Get<Button>() is not { IsDead: true });
        if (button is null && wanted is not null) yield break;                    // it comes later
        var at = button is null ? anywhere : Sight.Reach(button.Path);
        yield return Hand.Touch(_ => at, 0.05f);
    }

    public static GameObject? Below(GameObject o, string name) => o.Children.FirstOrDefault(child => child.Name == name && child.Active) ?? o.Children.Where(child => child.Active).Select(child => Below(child, name)).FirstOrDefault(found => found is not null);

    /// <summary>Listens to the voice on the phone, or starts.</summary>
    public static Doing BeginGame()
    {
        bool waits = Sight.Find("startButton") is not null && !Sight.CanReach("startButton");
        if (waits || Game.Shell.SceneController.Instance.IsSceneChanging) return Pass(0.1f);
        var at = Sight.Find("startButton") is null ? default : Sight.Reach("startButton");
        return Hand.Touch(_ => at, 0.6f);
    }
}
