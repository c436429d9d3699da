/*
 * Drives the game from its save data: each round asks which event is in progress, takes one action
 * towards it and asks again, so nothing is planned ahead and an action that comes to nothing is
 * just tried anew. Loading screens, windows, the title and conversations come before walking and
 * fishing. Routes go through doors between areas, around the places that turn the player back, and
 * on to a person, a point or a shore. Routines yield once before each step of the game, and one
 * routine runs inside another by way of Steps. The helpers for windows also serve the commands
 * news and talk.
 */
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
    /// <summary>What new players call themselves.</summary>
    const string Name = "うみのこ";

    /// <summary>Seconds of game time in which the story must have come on.</summary>
    const float Standstill = 300;

    /// <summary>A fish notices a float so near.</summary>
    const float Notices = 130;

    /// <summary>He need not stand exactly there.</summary>
    const float Near = 40;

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
        ["ItemPop"] = AnswerBag,
        ["PassItemPop"] = () => ["Ok"],
        ["PassFishPop"] = AnswerFishList,
        ["ShopPop"] = () => new Game.Popups.GachaShop.Shops.Ware(3002, ShopPayCase.Coin).Most > 0 ? ["Watch", "Close"] : ["Close"],
        ["BuyPop"] = () => ["Buy"],
        ["RodKakuninPop"] = () => ["Equip"],
        ["TutorialPop"] = () => ["Next", "Close"],
        ["TuriResultPop"] = () => ["Skip", "ToPond", "Home"],
    };

    /// <summary>road EVENT: plays until that event of the story is over.</summary>
    static IEnumerator<bool> Road(Line line)
    {
        // NextEvent says -1 for nothing, so -2 makes the first round count as a change and sets
        // the time limit before it is compared.
        int goal = int.Parse(line[0], CultureInfo.InvariantCulture), last = -2;
        double latest = 0;
        while (Game.Shell.SceneController.Instance.currentScene is null) yield return true;
        while (!IsOver(goal))
        {
            // World throws where there is no GameManager, so the quests are asked only in the main
            // scene. Elsewhere next is -1, and leaving or entering that scene therefore also
            // starts the time limit afresh.
            int next = Scenes.Current == "MainScene" ? NextEvent() : -1;
            if (next != last) (last, latest) = (next, Clock.Now + Standstill);
            // The limit belongs to one event: one that comes up at second 100 may last until 400.
            // It is looked at only between two actions, so a long walk or fight ends by its own
            // limit first.
            if (Clock.Now > latest) throw new PlayFailed($"event {next} does not go on");
            foreach (bool step in Steps(Act(next))) yield return step;
            // Some actions end without a single step; without this one the loop would then spin
            // while the game stands still.
            yield return true;
        }

        // Picks one action by what shows at this moment. The order matters: a window lies over a
        // conversation and must be answered first, and while something loads or connects nothing
        // is pressed at all.
        static IEnumerator<bool> Act(int next)
        {
            if (Stage.Find("LoadingForFadeManager") is not null || Stage.Find("Connecting") is not null) return Pass(0.1f);
            if (TopWindow() is { } window) return AnswerWindow(window);
            if (Scenes.Current == "TitleScene") return BeginGame();
            if (Stage.Find(Conversation) is not null) return ReadOn();
            // The tests run from left to right, so World is touched only in the main scene. When
            // the player cannot be moved, or there is no data for the event, six steps pass and
            // the round begins again.
            if (Scenes.Current != "MainScene" || !World.IsOperation || GameMasterData.Instance.eventData.GetEventData(next) is not { } param) return Pass(0.1f);
            return GoOn(param);
        }
    }

    /// <summary>news [to WINDOW]: reads away what the game tells a player who has just come, or all before that window.</summary>
    static IEnumerator<bool> ReadNews(Line line)
    {
        string? goal = line.Count > 1 ? line[1] : null;
        // Counts steps without a window, 60 to the second. Without a goal one quiet second is the
        // normal end; with a goal 30 quiet seconds are allowed, and running out of them is the
        // failure thrown below.
        for (int quiet = 0; quiet < (goal is null ? 60 : Patience * 60); quiet++)
        {
            // Stands before the answering, so that the awaited window stays open for the next
            // command.
            if (goal is not null && TopWindow()?.Object.Name == goal) yield break;
            if (TopWindow() is { } window)
            {
                foreach (bool step in Steps(AnswerWindow(window))) yield return step;
                quiet = 0;
            }
            yield return true;
        }
        if (goal is not null) throw new PlayFailed($"{goal} did not come");
    }

    /// <summary>
    /// The states are compared by order, so one that comes after COMPLETE counts as over too.
    /// </summary>
    static bool IsOver(int eventID) => UserData.Instance.eventData.GetEventState(eventID) >= UserEventData.EventState.COMPLETE;

    /// <summary>As the head of the screen says, else the first of the list; -1: nothing.</summary>
    static int NextEvent()
    {
        var quests = UserData.Instance.questData;
        int quest = quests.GetQuestHeaderID();
        if (quest == -1)
        {
            // Only main quests with an event in progress count, and the lowest ID wins.
            // DefaultIfEmpty gives -1 where Min would throw on an empty list.
            quest = quests.GetQuestPopIDList().Where(id => GameMasterData.Instance.questData.GetQuestData(id) is { eventCategory: EventCategory.MAIN } && quests.GetInProgressEventID(id) != -1)
                .DefaultIfEmpty(-1).Min();
        }
        return quests.GetInProgressEventID(quest);
    }

    /// <summary>Some windows close at a touch.</summary>
    static readonly Vector2 anywhere = new(0, -300);

    /// <summary>
    /// The last active child of the layer decides alone: if it carries no PopBase the answer is
    /// null, even when an earlier child has one. Null also before there is a scene.
    /// </summary>
    static PopBase? TopWindow() => Game.Shell.SceneController.Instance.currentScene?.popLayer.Children.LastOrDefault(o => o.Active)?.Get<PopBase>();

    /// <summary>Waits for it to open, and presses.</summary>
    static IEnumerator<bool> AnswerWindow(PopBase window)
    {
        foreach (bool step in Steps(Pass(0.4f))) yield return step;
        // It may have closed during the 24 steps of waiting.
        if (!window.Active) yield break;
        // The name is typed only while it does not show, since this window can be answered in
        // several rounds and the text would otherwise be entered twice.
        if (window.Object.Name == "NamePop" && !Stage.Shows(Name)) foreach (bool step in Steps(Type(Name))) yield return step;
        var names = answers.TryGetValue(window.Object.Name, out var wanted) ? wanted() : ["Close"];
        // The order of the names is the order of preference. An object without a Button passes as
        // well; only a dead button or a hidden object is skipped.
        var button = names.Select(name => Below(window.Object, name)).FirstOrDefault(o => o is { ActiveInHierarchy: true } && o.Get<Button>() is not { IsDead: true });
        if (button is null && wanted is not null) yield break;                    // it comes later
        // Reached only with a button, or in a window that has no entry in answers and no usable
        // Close; that one gets a touch beside its middle.
        var at = button is null ? anywhere : Stage.Reach(button.Path);
        foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
    }

    /// <summary>
    /// A direct child comes before deeper ones, then each branch is searched in turn. Inactive
    /// children are left out with everything below them.
    /// </summary>
    static GameObject? Below(GameObject o, string name) => o.Children.FirstOrDefault(child => child.Name == name && child.Active) ?? o.Children.Where(child => child.Active).Select(child => Below(child, name)).FirstOrDefault(found => found is not null);

    /// <summary>Listens to the voice on the phone, or starts.</summary>
    static IEnumerator<bool> BeginGame()
    {
        // A start button that exists but is still covered means waiting. With no button at all the
        // touch goes to the middle of the screen, at 0, 0.
        bool waits = Stage.Find("startButton") is not null && !Stage.CanReach("startButton");
        if (waits || Game.Shell.SceneController.Instance.IsSceneChanging) return Pass(0.1f);
        var at = Stage.Find("startButton") is null ? default : Stage.Reach("startButton");
        return Touch(_ => at, 0.6f);
    }

    /// <summary>One touch, or an answer.</summary>
    static IEnumerator<bool> ReadOn(int answer = 1)
    {
        bool asks = Stage.Find("m_choice1") is not null;
        if (!asks && Stage.Find(GoOnSign) is null) yield break;
        foreach (bool step in Steps(Pass(asks ? 0.5f : 0.2f))) yield return step;
        var at = asks ? Stage.Reach($"m_choice{answer}") : default;
        foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
    }

    /// <summary>
    /// Makes one attempt and does not check its success; Road sees that by the next event. Trigger
    /// types without a case do nothing, so the story must move by itself within the time limit.
    /// </summary>
    static IEnumerator<bool> GoOn(EventParam param)
    {
        switch (param.triggerType)
        {
            // For TOUCH arriving is enough; the other two need the action button as well.
            case TriggerType.CHECK_NPC or TriggerType.CHECK_OBJ or TriggerType.TOUCH:
                foreach (bool step in Steps(Visit(PlaceOf(param), presses: param.triggerType is not TriggerType.TOUCH))) yield return step;
                break;
            case TriggerType.BATTLE:
                foreach (bool step in Steps(Fish(param.targetID))) yield return step;
                break;
            // Only while the first UNLOCK point is active: he walks to the middle of its edge with
            // the lowest Y and holds Up for 30 steps.
            case TriggerType.SCRIPT when World.m_eventManager.GetTouchEvent(EventType.UNLOCK, 1) is { Active: true } closed:
                var sign = closed.Object.Get<Collider>()!.Bounds;
                foreach (bool step in Steps(GoTo(new(sign.Centre.X, sign.Min.Y)))) yield return step;
                foreach (bool step in Steps(Press("Up", 0.5f))) yield return step;
                break;
        }
    }

    /// <summary>Goes there, or through the next door on the way.</summary>
    static IEnumerator<bool> Visit((int Area, Vector2 At) place, bool presses)
    {
        // One call passes at most one door. In the new area the next round of Road calls again and
        // finds the door after it.
        var door = DoorTo(place.Area);
        foreach (bool step in Steps(GoTo(door?.Object.World ?? place.At))) yield return step;
        if (door is { isCheck: false }) foreach (bool step in Steps(Follow(World, [door.Object.World]))) yield return step;       // it lies in the wall
        else if (door is not null || presses) foreach (bool step in Steps(PressAction())) yield return step;
    }

    static IEnumerator<bool> PressAction()
    {
        foreach (bool step in Steps(Pass(0.3f))) yield return step;
        // Asked after the pause, because arriving can itself begin a scene or open a window, and a
        // touch would then hit the wrong thing.
        if (!World.IsOperation || TopWindow() is not null || Stage.Find("target") is not { } button) yield break;
        var middle = Stage.Reach(button.Path);
        foreach (bool step in Steps(Touch(_ => middle, 0.05f))) yield return step;
    }

    /// <summary>Where the islander or the point of an event waits, in the world.</summary>
    static (int Area, Vector2 At) PlaceOf(EventParam param)
    {
        Component? waiting = param.type is EventType.NPC ? World.GetNPC(param.targetID) : World.m_eventManager.GetTouchEvent(param.type, param.targetID);
        if (waiting is null) throw new PlayFailed($"nothing waits with event {param.id}");
        // What hangs below no area counts as being in the present one, so that no door is looked
        // for.
        return (waiting.Object.Above<AreaBase>()?.m_id ?? World.nowAreaID, waiting.Object.World);
    }

    /// <summary>The first door on the shortest way into an area; none when he is in it.</summary>
    static WarpEvent? DoorTo(int area)
    {
        var doors = World.GetEventIDList(EventType.WARP).Select(World.m_eventManager.GetWarpEvent).OfType<WarpEvent>()
            .Where(door => door is { Active: true, targetWarpEvent: not null }).ToLookup(door => door.areaID);
        // Holds for each area reached the door to take first from here. Areas are searched in
        // order of doors passed and TryAdd keeps the first entry, so shortest means fewest doors.
        // If door A leads from 1 to 2 and B from 2 to 3, area 3 gets A, taken over from area 2.
        var first = new Dictionary<int, WarpEvent?> { [World.nowAreaID] = null };
        for (var next = new Queue<int>([World.nowAreaID]); next.TryDequeue(out int from);)
            foreach (var door in doors[from])
                if (first.TryAdd(door.targetWarpEvent!.areaID, first[from] ?? door)) next.Enqueue(door.targetWarpEvent.areaID);
        return first.TryGetValue(area, out var found) ? found : throw new PlayFailed($"no door leads from area {World.nowAreaID} to {area}");
    }

    /// <summary>Until a scene begins, or he is there. Places at which the story turns people back he goes round.</summary>
    static IEnumerator<bool> GoTo(Vector2 at) => WalkTo(at, stopsForScenes: true, isClosed: Closed());

    /// <summary>
    /// The closed places are collected once, when this is called; the predicate does not notice
    /// later changes. Each GoTo therefore asks for a new one.
    /// </summary>
    static Predicate<Vector2> Closed()
    {
        var events = World.m_eventManager;
        // An area counts as closed when an event waits in it and that event has loopFlg set.
        var closed = events.GetEventIDList(EventType.AREA)
            .Where(id => events.GetTouchEventID(id, EventType.AREA) is var waiting and not -1 && GameMasterData.Instance.eventData.GetEventData(waiting) is { loopFlg: true })
            .Select(id => events.GetTouchEvent(EventType.AREA, id)).OfType<EventArea>().ToList();
        // Areas that know their cells are tested cell by cell; the others by the box of their
        // collider, widened by 40 on each side.
        Func<int, int, bool>[] cells = [.. closed.Select(area => area.HasCell).OfType<Func<int, int, bool>>()];
        Rect[] boxes = [.. closed.Where(area => area.HasCell is null).Select(area => area.Object.Get<Collider>()!.Bounds.Grow(40))];
        return at =>
        {
            var (x, y) = OutsideArea.CellOf(at);
            return Array.Exists(cells, has => has(x, y)) || Array.Exists(boxes, box => box.Contains(at));
        };
    }

    /// <summary>Goes where the line reaches this fish, casts, and hits as well as one can. One that does not bite he looks for again.</summary>
    static IEnumerator<bool> Fish(int fishID)
    {
        if (World.IsBattle)
        {
            foreach (bool step in Steps(Fight())) yield return step;
            yield break;
        }
        // Without a visible shadow he only walks to the shore of the first spot that lists the
        // fish, and the next round looks again. First throws if no spot lists it.
        if (ShadowOf(fishID) is not { } shadow)
        {
            int spot = GameMasterData.Instance.fishAreaData.Records.Values.First(area => area.AreaFishList.Any(fish => fish.ID == fishID)).ID;
            if (Stand(World.GetSpawnAreaPos(spot)) is not { } shore) throw new PlayFailed($"nowhere can one fish in spot {spot}");
            foreach (bool step in Steps(GoTo(shore.At))) yield return step;
            yield break;
        }
        if (Stand(shadow.GetPos()) is not { } place) yield break;                   // it swims too far out just now
        if (Vector2.Distance(place.At, World.player.GetPos()) > Near) foreach (bool step in Steps(GoTo(place.At))) yield return step;
        // The name of the direction serves as the name of the key, whatever its case; six steps of
        // it turn him towards the water.
        foreach (bool step in Steps(Press($"{place.Looking}", 0.1f))) yield return step;
        foreach (bool step in Steps(Pass(0.4f))) yield return step;
        // The walk took time and the fish swims on, so all is checked again before casting: the
        // shadow must be within 260 of where the line falls. Otherwise the next round chooses a
        // new place.
        if (World.IsEvent || !World.player.IsCast || Vector2.Distance(shadow.GetPos(), World.player.GetCastPos()) > 2 * Notices || Stage.Find("m_fishingButton") is not { } button) yield break;
        var at = Stage.Reach(button.Path);
        foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
        foreach (bool step in Steps(Pass(0.5f))) yield return step;
        foreach (bool step in Steps(Fight())) yield return step;
    }

    static FishShadow? ShadowOf(int fishID) => World.m_areaManager.Object.All<FishShadow>().FirstOrDefault(shadow => shadow.Object.ActiveInHierarchy && shadow.id == fishID);

    /// <summary>
    /// Returns at once if the cast led to no battle. One battle may last 90 seconds; each round
    /// answers a window, taps while the gauge stands at CRITICAL, or reels in when nothing has
    /// bitten after 15 seconds.
    /// </summary>
    static IEnumerator<bool> Fight()
    {
        var (screen, began) = (GameObject.First<BattleUI>()!, Clock.Now);
        for (double latest = Clock.Now + 3 * Patience; World.IsBattle; )
        {
            if (Clock.Now > latest) throw new PlayFailed("the fight does not end");
            if (TopWindow() is { } window)
            {
                foreach (bool step in Steps(AnswerWindow(window))) yield return step;
            }
            else if (Stage.Find(TapButton)?.Get<Button>() is { Interactable: true } && screen.GetHitRank() is HitRank.CRITICAL)
            {
                var at = Stage.Reach(TapButton);
                foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
            }
            else if (!Battle.Current.IsFight && Clock.Now > began + 15 && Stage.Find("ReelIn") is { } back)
            {
                var at = Stage.Reach(back.Path);
                foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
            }
            yield return true;
        }
    }

    /// <summary>A dry place from which the line falls nearest to a point in the water. At the edge of a beach one would step into a boat.</summary>
    static (Vector2 At, Game.Shell.Direction Looking)? Stand(Vector2 target)
    {
        const float cell = 32, line = 150;
        var closed = Closed();
        // Tries 29 by 29 points, up to 448 away on each axis, with four directions each. Solid
        // ground whose cast falls within 130 of the target comes first, then the shorter distance
        // decides: ground at 100 beats sand at 10, but ground at 140 loses to it. Sand is taken
        // only if the tile 64 ahead is not sea.
        var places =
            from x in Enumerable.Range(-14, 29)
            from y in Enumerable.Range(-14, 29)
            let at = target + new Vector2(x, y) * cell
            where Tag(at) is TileTag.BASE or TileTag.SAND && !closed(at)
            from looking in (Game.Shell.Direction[])[Game.Shell.Direction.LEFT, Game.Shell.Direction.UP, Game.Shell.Direction.DOWN, Game.Shell.Direction.RIGHT]
            let cast = at + Game.Shell.GameUtils.GetDirection(looking) * line
            where Tag(cast) is TileTag.SEA && (Tag(at) is TileTag.BASE || Tag(at + Game.Shell.GameUtils.GetDirection(looking) * 64) is not TileTag.SEA)
            orderby Tag(at) is TileTag.BASE && Vector2.Distance(cast, target) < Notices ? 0 : 1, Vector2.Distance(cast, target)
            select (At: at, Looking: looking);
        var walker = new Walker(World, closed);
        // Finding a way is tried for the six best places only. Null means that none of them can be
        // reached, or that there was no place; Fish then fails for a spot, but for a shadow just
        // waits for the next round.
        foreach (var place in places.Take(6)) if (walker.Find(World.player.GetPos(), place.At).Count > 0) return place;
        return null;

        static TileTag Tag(Vector2 at) => World.GetAreaTileTag(at.X, at.Y);
    }
}
