using System.Globalization;
using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.MainScreen;
using Game.MasterData;
using Game.Save;
using Game.Ui;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>
/// Plays the story as somebody would who always does what the list of quests says: walks there, talks, fishes with a good
/// hand, and does in every window what brings him on.
/// </summary>
sealed partial class Player
{
    /// <summary>Seconds of game time in which the story must have come on.</summary>
    const float Standstill = 150;

    /// <summary>From the middle of a spot one may stand so far on the shore.</summary>
    const float Cast = 460;

    /// <summary>He need not stand exactly there.</summary>
    const float Near = 40;

    /// <summary>What to press in windows; the first that shows and can be pressed. All others are closed.</summary>
    static readonly Dictionary<string, Func<string[]>> answers = new()
    {
        ["AreaOpenPop"] = () => GameObject.First<Game.Popups.AreaOpenPop>() is { areaID: 1 } ? ["Unlock"] : ["Cancel"],
        ["AquaPop"] = () => UserData.Instance.aquaData.GetAquaData(0) is { uid.Count: > 0 } && World.IsEvent ? ["Sell", "Close"] : ["Close"],
        ["AquaFishSellPop"] = () => GameObject.First<Game.Popups.Aquarium.AquaFishSellPop>() is { selectUIDs.Count: > 0 } ? ["Ok"] : ["All"],
        ["FishSellConfirmPop"] = () => ["Sell"],
        ["TutorialPop"] = () => ["Next", "Close"],
    };

    /// <summary>road EVENT: plays until that event of the story is over.</summary>
    static IEnumerator<bool> Road(Line line)
    {
        int goal = int.Parse(line[0], CultureInfo.InvariantCulture), last = -2;
        double latest = 0;
        while (!IsOver(goal))
        {
            int next = Scenes.Current == "MainScene" ? NextEvent() : -1;
            if (next != last) (last, latest) = (next, Clock.Now + Standstill);
            if (Clock.Now > latest) throw new PlayFailed($"event {next} does not go on");
            foreach (bool step in Steps(Act(next))) yield return step;
            yield return true;
        }

        static IEnumerator<bool> Act(int next)
        {
            if (TopWindow() is { } window) return AnswerWindow(window);
            if (Stage.Find(Conversation) is not null) return ReadOn();
            if (Scenes.Current != "MainScene" || !World.IsOperation || GameMasterData.Instance.eventData.GetEventData(next) is not { } param) return Pass(0.1f);
            return GoOn(param);
        }
    }

    static bool IsOver(int eventID) => UserData.Instance.eventData.GetEventState(eventID) >= UserEventData.EventState.COMPLETE;

    /// <summary>As the head of the screen says, else the first of the list; -1: nothing.</summary>
    static int NextEvent()
    {
        var quests = UserData.Instance.questData;
        int quest = quests.GetQuestHeaderID();
        if (quest == -1)
        {
            quest = quests.GetQuestPopIDList().Where(id => GameMasterData.Instance.questData.GetQuestData(id) is { eventCategory: EventCategory.MAIN } && quests.GetInProgressEventID(id) != -1)
                .DefaultIfEmpty(-1).Min();
        }
        return quests.GetInProgressEventID(quest);
    }

    static PopBase? TopWindow() => GameObject.First<MainScene>()?.popLayer.Children.LastOrDefault(o => o.Active)?.Get<PopBase>();

    /// <summary>Waits for it to open, and presses.</summary>
    static IEnumerator<bool> AnswerWindow(PopBase window)
    {
        foreach (bool step in Steps(Pass(0.4f))) yield return step;
        if (!window.Active) yield break;
        var names = answers.TryGetValue(window.Object.Name, out var wanted) ? wanted() : ["Close"];
        var button = names.Select(name => Below(window.Object, name)).FirstOrDefault(o => o is { ActiveInHierarchy: true });
        if (button is null) throw new PlayFailed($"{window.Object.Name} offers nothing of {string.Join(", ", names)}");
        var at = Stage.Reach(button.Path);
        foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
    }

    static GameObject? Below(GameObject o, string name) => o.Children.FirstOrDefault(child => child.Name == name && child.Active) ?? o.Children.Where(child => child.Active).Select(child => Below(child, name)).FirstOrDefault(found => found is not null);

    /// <summary>One touch, or an answer.</summary>
    static IEnumerator<bool> ReadOn()
    {
        bool asks = Stage.Find("m_choice1") is not null;
        if (!asks && Stage.Find(GoOnSign) is null) yield break;
        foreach (bool step in Steps(Pass(asks ? 0.5f : 0.2f))) yield return step;
        var at = asks ? Stage.Reach("m_choice1") : default;
        foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
    }

    static IEnumerator<bool> GoOn(EventParam param)
    {
        var at = World.GetEventPos(param);
        switch (param.triggerType)
        {
            case TriggerType.CHECK_NPC or TriggerType.CHECK_OBJ:
                foreach (bool step in Steps(GoTo(at))) yield return step;
                foreach (bool step in Steps(Pass(0.3f))) yield return step;
                if (Stage.Find("target") is { } button)
                {
                    var middle = Stage.Reach(button.Path);
                    foreach (bool step in Steps(Touch(_ => middle, 0.05f))) yield return step;
                }
                break;
            case TriggerType.TOUCH:
                foreach (bool step in Steps(GoTo(at))) yield return step;
                break;
            case TriggerType.BATTLE:
                foreach (bool step in Steps(Fish(param.targetID))) yield return step;
                break;
            case TriggerType.SCRIPT when World.m_eventManager.GetTouchEvent(EventType.UNLOCK, 1) is { Active: true } closed:
                var sign = closed.Object.Get<Collider>()!.Bounds;
                foreach (bool step in Steps(GoTo(new(sign.Centre.X, sign.Min.Y)))) yield return step;
                foreach (bool step in Steps(Press(new(0, "key", ["key", "Up", "0.5"])))) yield return step;
                break;
        }
    }

    /// <summary>Until a scene begins, or he is there. Places at which the story turns people back he goes round.</summary>
    static IEnumerator<bool> GoTo(Vector2 at)
    {
        if (!World.IsOutSide) at -= AreaManager.INSIDE_POS;
        return WalkTo(new(0, "walk", ["walk", at.X.ToString(CultureInfo.InvariantCulture), at.Y.ToString(CultureInfo.InvariantCulture)]), stopsForScenes: true, Closed());
    }

    static Predicate<Vector2> Closed()
    {
        var events = World.m_eventManager;
        var closed = events.GetEventIDList(EventType.AREA)
            .Where(id => events.GetTouchEventID(id, EventType.AREA) is var waiting and not -1 && GameMasterData.Instance.eventData.GetEventData(waiting) is { loopFlg: true })
            .Select(id => events.GetTouchEvent(EventType.AREA, id)).OfType<EventArea>().ToList();
        Func<int, int, bool>[] cells = [.. closed.Select(area => area.HasCell).OfType<Func<int, int, bool>>()];
        Rect[] boxes = [.. closed.Where(area => area.HasCell is null).Select(area => area.Object.Get<Collider>()!.Bounds.Grow(40))];
        return at =>
        {
            var (x, y) = OutsideArea.CellOf(at);
            return Array.Exists(cells, has => has(x, y)) || Array.Exists(boxes, box => box.Contains(at));
        };
    }

    /// <summary>Stands at the water where this fish lives, casts, and hits as well as one can.</summary>
    static IEnumerator<bool> Fish(int fishID)
    {
        if (World.IsBattle)
        {
            foreach (bool step in Steps(Fight())) yield return step;
            yield break;
        }
        int spot = GameMasterData.Instance.fishAreaData.Records.Values.First(area => area.AreaFishList.Any(fish => fish.ID == fishID)).ID;
        var middle = Maps.Island.Things("things").First(thing => thing.Kind == "fish" && thing.Int("id") == spot).At;
        var shore = Shore(middle) ?? throw new PlayFailed($"nowhere can one fish in spot {spot}");
        if (!World.player.IsCast || Vector2.Distance(shore, World.player.GetPos()) > 2 * Near)
        {
            if (Vector2.Distance(shore, World.player.GetPos()) > Near) foreach (bool step in Steps(GoTo(shore))) yield return step;
            var way = middle - World.player.GetPos();
            string key = Math.Abs(way.X) > Math.Abs(way.Y) ? way.X > 0 ? "Right" : "Left" : way.Y > 0 ? "Up" : "Down";
            foreach (bool step in Steps(Press(new(0, "key", ["key", key, "0.3"])))) yield return step;
            foreach (bool step in Steps(Pass(0.5f))) yield return step;
            if (World.IsEvent) yield break;                 // off a beach he sets out in a boat, or is told that there is none
        }
        if (!World.player.IsCast || Stage.Find("m_fishingButton") is not { } button) throw new PlayFailed($"cannot cast from {World.player.GetPos()} into spot {spot} at {middle}");
        var at = Stage.Reach(button.Path);
        foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
        foreach (bool step in Steps(Bite(new(0, "bite", ["bite", $"{fishID}"])))) yield return step;
        foreach (bool step in Steps(Fight())) yield return step;
    }

    static IEnumerator<bool> Fight()
    {
        var screen = GameObject.First<BattleUI>()!;
        for (double latest = Clock.Now + 3 * Patience; World.IsBattle; )
        {
            if (Clock.Now > latest) throw new PlayFailed("the fight does not end");
            if (Stage.Find(TapButton)?.Get<Button>() is { Interactable: true } && screen.GetHitRank() is HitRank.CRITICAL)
            {
                var at = Stage.Reach(TapButton);
                foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
            }
            yield return true;
        }
    }

    /// <summary>The nearest dry place from which one looks straight at the water there.</summary>
    static Vector2? Shore(Vector2 middle)
    {
        const float cell = 32;
        var places =
            from x in Enumerable.Range(-14, 29)
            from y in Enumerable.Range(-14, 29)
            let at = middle + new Vector2(x, y) * cell
            where Tag(at) is not (TileTag.SEA or TileTag.BLOCK) && (Math.Abs(x) < 5 || Math.Abs(y) < 5) && Vector2.Distance(at, middle) < Cast
            let towards = Math.Abs(x) > Math.Abs(y) ? new Vector2(-Math.Sign(x), 0) : new Vector2(0, -Math.Sign(y))
            where Tag(at + towards * 150) is TileTag.SEA
            orderby Tag(at) is TileTag.BASE ? 0 : 1, Vector2.Distance(at, middle)
            select (Vector2?)at;
        return places.FirstOrDefault(at => new Walker(World, Closed()).Find(World.player.GetPos(), at!.Value).Count > 0);

        static TileTag Tag(Vector2 at) => World.GetAreaTileTag(at.X, at.Y);
    }
}
