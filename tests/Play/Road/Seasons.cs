using System.Globalization;
using Game.Event.Message;
using Game.MasterData;
using Game.Popups.ItemsMap;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Shell;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;
using static Game.Save.UserSeasonalData;

namespace Play;

/// <summary>Lives through a season with the server's clock: announcement, every talk, points, rewards, its island, the end, and the time after.</summary>
sealed class Seasons(SeasonalEventParam season)
{
    /// <summary>He fishes for so many points. The rewards below them he takes in the season, the one for all of them after its end.</summary>
    const int Points = 150;

    /// <summary>How many of a season's aims have been met.</summary>
    sealed record Lived(int Season, int Aims);

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;

    UserSeasonalState State => User.seasonalData.GetSeasonalState(season.id);
    MysteryIslandParam? Island => season.type is SeasonEventType.ISLAND ? new Season(season).Island(isNormal: true) : null;
    IEnumerable<EventParam> Events => Master.eventData.Records.Values.Where(e => e.id / 1000 == season.startID / 1000);
    IEnumerable<EventParam> Talks => Events.Where(e => Master.textData.GetTextData(e.id) is not null);

    /// <summary>seasons FIRST-LAST [DATE] [kill]: each from the first chapter in which all of it can be played, for somebody who began on a day.</summary>
    public static Doing Play(Line line)
    {
        if (line.Words.FirstOrDefault(word => word.Contains('/')) is { } date) StorySave.SeasonsBegin = DateTime.Parse(date, CultureInfo.InvariantCulture);
        // A season's script looks at the date while the world is built, and the first main scene only asks for it.
        while (SceneController.Instance.currentScene is null) yield return null;
        yield return Road.Pursue(new("the login", () => ServerClock.IsKnown), line);
        yield return Tour.Play(line, Master.seasonalEventData.Records.Keys, id => Of(id).Begin(), id => Of(id).Live(line));

        static Seasons Of(int id) => new(Master.seasonalEventData.GetSeasonalData(id)!);
    }

    Doing Begin()
    {
        StorySave.CountSeasons();
        int chapter = Talks.Select(e => e.id).Concat(Island is null ? [] : [Island.offEvent]).Max(StorySave.FirstChapterFor);
        return StorySave.BeginChapter(chapter, season.startDate.AddHours(10));
    }

    Doing Live(Line line)
    {
        int met = Legacy.Recall<Lived>() is { } lived && lived.Season == season.id ? lived.Aims : 0;
        foreach (var aim in Aims().Skip(met))
        {
            yield return Road.Pursue(aim, line);
            Legacy.Note(new Lived(season.id, ++met));
            Engine.Log.Debug($"road: season {season.id}, {aim.Name}");
        }
    }

    IEnumerable<Aim> Aims()
    {
        var rewards = new Season(season).Rewards;
        yield return new("the announcement", () => State.m_newsFlag == 1);
        yield return new("the story", () => Talks.All(IsHeard), NextTalk,
            () => throw new PlayFailed($"nobody offers {string.Join(' ', Talks.Where(talk => !IsHeard(talk)).Select(talk => talk.id))}"));
        yield return new("the points", () => State.m_point >= Points, Errand: Errands.FishAnything);
        foreach (var quest in Master.questData.Records.Values.Where(quest => quest.seasonID == season.id && quest.eventIDList.All(IsWithinReach)))
            yield return SideQuests.RewardOf(quest);
        foreach (var reward in rewards.Where(reward => reward.point < Points)) yield return Taking(reward);
        if (Island is { } island)
            yield return new("the trip", () => User.islandData.GetMostVisitedIsland()?.ID == island.id && IsHome, Errand: () => Travel(island));

        yield return new("the end", () => Events.All(e => e.id == season.finishID || !User.eventData.IsUnderWay(e.id)), Errand: () => Await(season.endDate));
        yield return Taking(rewards.First(reward => reward.point == Points));
        yield return new("the time after", () => User.eventData.IsOver(season.finishID), Errand: () => Await(season.finishDate));
        yield return new("the button's going", () => Walking.IsFree && Sight.Find("UILayer/sumapo") is not null && HasNoButton);
    }

    /// <summary>Where one season follows the other at once, the button is that of the next.</summary>
    bool HasNoButton => Sight.Find("UILayer/seasonalUI") is null || Season.Current is { } next && next.Id != season.id;

    static bool IsHome => User.islandData.m_islandState.selectID == UserIslandData.NON_ID && Walking.IsFree && World.IsOutSide;

    static bool IsWithinReach(int eventID) => Master.eventData.GetEventData(eventID)!.count <= Points;

    static bool IsHeard(EventParam talk) => User.eventData.GetEventState(talk.id) is EventState.COMPLETE || User.eventData.GetCount(talk.id) > 0;

    static bool IsOffered(EventParam talk) =>
        User.eventData.IsUnderWay(talk.id) && (talk.type is not EventType.NPC || World.GetNPC(talk.targetID)?.GetNowEventID() == talk.id);

    /// <summary>Small talks come first, since the next scene may end them.</summary>
    EventParam? NextTalk() => Talks.Where(talk => !IsHeard(talk) && IsOffered(talk)).MinBy(talk => (!talk.loopFlg, talk.category is EventCategory.LIMITED));

    Aim Taking(RewardItemParam reward) =>
        new($"the reward for {reward.point} points", () => State[reward.index] is RewardState.RECEIVED, Errand: () => Take(reward));

    /// <summary>The least of the rewards that wait stands at the head of the list.</summary>
    Doing Take(RewardItemParam reward)
    {
        int before = User.itemData.GetItemCount(reward.id);
        yield return Hand.TapOnScreen("seasonalUI");
        yield return Answers.Press<SeasonalPop>("Receive");
        if (State[reward.index] is RewardState.RECEIVED && User.itemData.GetItemCount(reward.id) != before + reward.count)
            throw new PlayFailed($"the reward for {reward.point} points has not come into the bag");
    }

    /// <summary>Asks the captain for the island at the head of his list, and fishes there.</summary>
    static Doing Travel(MysteryIslandParam island)
    {
        if (World.nowAreaID == island.areaID)
        {
            yield return Angling.FishAt(World.m_battleManager.Spots.First(spot => Journeys.AreaOf(spot) == island.areaID));
            yield break;
        }
        var captain = Master.eventData.Records.Values
            .First(e => StorySteps.Commands(e).Any(command => command.m_eventType is MessageControl.EventType.ISLAND_SEL_POP));
        yield return Errands.CallAt(Journeys.Waiting(captain));
        if (!Journeys.HasArrived) yield break;
        yield return Answers.Press<IslandSelectPop>("Choose");
        yield return Answers.Await<FishIslandConfirmPop>();
        if (((FishIslandConfirmPop)Answers.TopWindow()!).islandID != island.id) throw new PlayFailed("the season's island is not at the head of the list");
        yield return Answers.Press<FishIslandConfirmPop>(User.islandData.m_islandState.selectID == island.id ? "GoOn" : "OwnTicket");
        yield return Pass(1);
    }

    /// <summary>He comes back shortly before the date, so that it passes while he plays.</summary>
    static Doing Await(DateTime date)
    {
        const int early = 40;
        return (int)(date - ServerClock.Now).TotalSeconds is > 2 * early and var left ? Diary.Rest(left - early) : Pass(1);
    }
}
