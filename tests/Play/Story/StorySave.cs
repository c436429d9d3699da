using Engine;
using Game.Event.Message;
using Game.MasterData;
using Game.Save;
using Game.Shell;
using Game.Story;
using Game.World;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;
using static Game.Save.UserQuestData;
using Balance = Tables.Balance;

namespace Play;

/// <summary>
/// Makes the save of a player who has come to some point of the story. Events, quests, items and friends follow from the
/// tables; level, power, coins and species are those of a player of the balance simulation.
/// </summary>
static class StorySave
{
    static readonly Tables.Sources sources = new(Content.Roots[^1], new());
    public static readonly Balance.Road Simulated = new(sources);

    /// <summary>By chapter: what the simulated player has at its end.</summary>
    public static List<Balance.Road.Stand> Stands => field ??= Simulated.Play(Balance.Simulation.AverageHand, seed: 1);

    /// <summary>By chapter: the events that are complete when it begins.</summary>
    static List<HashSet<int>> OverBefore =>
        field ??= [.. Enumerable.Range(0, Stands.Count).Select(chapter => new Progress(Progress.FirstOf(chapter)).Complete)];

    /// <summary>The day from which all these players count their seasons. From this one on, they come when the table says.</summary>
    public static DateTime SeasonsBegin { get; set; } = new(2026, 12, 10);

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>chapter N: the game goes on from a save in which that chapter begins.</summary>
    public static Doing BeginChapter(Line line) => BeginChapter((int)line.Float(0));

    /// <param name="date">Of the server, from then on. Null: as it is.</param>
    public static Doing BeginChapter(int chapter, DateTime? date = null)
    {
        var progress = new Progress(Progress.FirstOf(chapter));
        yield return LeaveScene();
        if (date is not null) SceneTrial.SetDate(date.Value);
        Make(progress);
        while (SceneController.Instance.IsSceneChanging) yield return null;
    }

    /// <summary>The first chapter at whose beginning an event beside the main road needs nothing more of that road, nor more species for a gate.</summary>
    public static int FirstChapterFor(int eventID)
    {
        var main = new Progress(eventID).Backwards().Where(e => e.category is EventCategory.MAIN).ToList();
        int species = main.Where(Road.IsGate).Select(gate => BLOCK_EVENT.SpeciesAskedIn(gate.id)).Append(0).Max();
        main.RemoveAll(Road.IsGate);
        return Enumerable.Range(1, Stands.Count - 1)
            .First(chapter => Stands[chapter - 1].Species >= species && main.TrueForAll(e => OverBefore[chapter].Contains(e.id)));
    }

    /// <summary>Asks for the main scene anew. The one that goes is stopped at once, so that it leaves the next save alone.</summary>
    public static Doing LeaveScene()
    {
        while (Scenes.Current == "" || SceneController.Instance.IsSceneChanging) yield return null;
        SceneController.Instance.toScene("MainScene");
        if (GameObject.First<GameManager>() is not { } world) yield break;
        world.Active = false;
        world.mainScene.Active = false;
    }

    /// <summary>Replaces the save with one of this progress.</summary>
    public static void Make(Progress progress)
    {
        MySqlLiteManager.so.data["initFlg"] = 0;
        User.LoadAllState();
        NoteFirstDay();
        MySqlLiteManager.so.data["SystemState.PlayerName"] = Answers.Name;
        if (progress.Chapter > 0) Grow(progress.Chapter - 1);
        progress.CatchUp(User.fishData.GetDefaultFishNum(), Server?.Clock.Now ?? default);
        SetEvents(progress);
        foreach (int id in progress.Complete.Order()) Collect(Master.eventData.GetEventData(id)!);
        foreach (var friend in sources["tables/friends"].Rows.Where(row => progress.Complete.Contains(row.Number("from_event"))))
            User.npcFriendData.StartFriend(friend.Number("id"));
        if (Master.MysteryIslandData.Records.Values.FirstOrDefault(island => island.offEvent == progress.Next.id) is { } goal)
            User.islandData.SelectIsland(goal.id);
        if (progress.Backwards().Skip(1).FirstOrDefault(e => e is { areaID: OutsideArea.OUTSIDE_AREA_ID, pos.X: not 0, type: EventType.NPC }) is { } talk)
        {
            var before = talk.pos + GameUtils.GetDirection(talk.direction is Direction.NONE ? Direction.DOWN : talk.direction) * GAME_DEF.NPC_DISTANCE;
            User.systemData.SetStartPos(before.X, before.Y);
        }
    }

    /// <summary>Lets the present save count from that day, so that a season can be asked when it will come.</summary>
    public static void CountSeasons()
    {
        SceneTrial.SetDate(SeasonsBegin);
        NoteFirstDay();
    }

    static void NoteFirstDay() => MySqlLiteManager.so_event.data["SeasonalState.FirstDay"] = SeasonsBegin.Ticks;

    static void SetEvents(Progress progress)
    {
        int[] over = [.. progress.Complete, .. SideQuestsOf(progress.Next)];
        foreach (int id in over) User.eventData.ResetEventState(id, EventState.COMPLETE);
        foreach (int id in progress.Deleted) User.eventData.ResetEventState(id, EventState.DELET);
        User.eventData.ResetEventState(progress.Next.id, EventState.READY);
        foreach (var quest in Master.questData.Records.Values.Where(quest => quest.eventIDList.Any(over.Contains)))
            User.questData.SetQuestState(quest.id, quest.eventIDList.All(over.Contains) ? QuestState.COMPLETE : QuestState.START, isDebug: true);
    }

    /// <summary>
    /// All steps of the side quests of the islander whose everyday talk is tried. He would speak of those first, and may stand
    /// elsewhere for them. Not the one after which he says something new.
    /// </summary>
    static IEnumerable<int> SideQuestsOf(EventParam talk) =>
        from quest in Master.questData.Records.Values
        where talk is { type: EventType.NPC, category: > EventCategory.SUB }
        where quest.eventIDList.Select(Master.eventData.GetEventData)
            .Any(e => e is { type: EventType.NPC, category: EventCategory.SUB, tag: "SUB_1" } && e.targetID == talk.targetID)
        where !quest.eventIDList.Any(id => Master.eventData.GetEventData(id)!.deletEventIDs.Contains(talk.id))
        from id in quest.eventIDList
        select id;

    /// <summary>Gives the player what he has fished, earned and opened by the end of a chapter.</summary>
    static void Grow(int chapter)
    {
        var (stand, main) = (Stands[chapter], User.mainData);
        main.AddExp(UserMainData.CalcTotalExp(stand.Level - 1));
        main.SetRechargeHPPer(1);
        main.SetMoney(stand.Coins);
        User.aquaData.AddAqua();
        foreach (var fish in stand.Caught.Select(Master.fishData.GetFishData).OfType<FishParam>())
            User.fishData.SetFishState(fish.id, (fish.sizeMin + fish.sizeMax) / 2);
        var rods = sources["tables/items"].Rows
            .Where(item => item["category"] == "ROD" && item["how"] is "MART" or "BOX" or "PREMIUM" && item.Number("from_chapter") <= chapter)
            .OrderBy(item => item["how"] == "PREMIUM").ThenBy(item => item.Number("from_chapter"));
        foreach (var rod in rods.TakeWhile(_ => main.GetPower() < stand.Power)) User.itemData.AddItem(rod.Number("id"), 1);
        foreach (var garden in Master.areaUnlockData.Records.Values
            .Where(garden => Simulated.Chapters.Take(chapter + 1).Any(paid => paid.Garden == garden.price)))
            User.areaUnlockData.SetUnlock(garden.id);
    }

    /// <summary>What an event has waited for, brought and taken.</summary>
    static void Collect(EventParam over)
    {
        if (over.triggerType is TriggerType.GET) Hold(over.targetID, over.count);
        foreach (var command in (Master.textData.GetTextData(over.id)?.states ?? []).Select(line => MessageControl.GetEvent(line.eventState)).Distinct())
        {
            if (command.m_eventType is MessageControl.EventType.ITEM_GET) User.itemData.AddItem(command.m_id, command.m_count);
            if (command.m_eventType is MessageControl.EventType.ITEM_PASS) User.itemData.RemoveItem(command.m_id, command.m_count);
        }
    }

    /// <summary>Makes sure that the player has at least so many of an item.</summary>
    public static void Hold(int item, int count)
    {
        if (count - User.itemData.GetItemCount(item) is > 0 and var missing) User.itemData.AddItem(item, missing);
    }
}
