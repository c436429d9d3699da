namespace Game.Save;

/// <summary>Tickets that the island shop offers once a day.</summary>
public enum IslandProduct { None, DailyRain, DailyRed, DailyGreen }

public sealed class IslandTicketState
{
    internal int type;
    internal int available;
    internal long reset;

    /// <summary>The offer can be taken now.</summary>
    public bool buyFlag { get => available != 0; internal set => available = value ? 1 : 0; }

    /// <summary>When the offer can be taken again.</summary>
    public DateTime resetTime { get => new(reset); internal set => reset = value.Ticks; }
}

/// <summary>The island to which the boat goes and the fish that waits there; -1 for none.</summary>
public readonly record struct UserIslandState(int selectID, int spawnFish);

public readonly record struct IslandVisitState(int ID, int Count);

/// <summary>The mystery islands: which is chosen, what was drawn there, what the shop still offers today.</summary>
public sealed class UserIslandData() : RecordStore<IslandTicketState>(state => ref state.type, new()
{
    Loss.OfRecords,
    { "IslandState.TicketIDs", state => ref state.type },
    { "IslandState.TicketFlags", state => ref state.available },
    { "IslandState.TicketTime", state => ref state.reset },
})
{
    public const int NON_ID = -1;

    const string LogStart = "LOG:";
    const string LogIsland = "-I:";
    const string LogFish = ":F:";

    /// <summary>The islands that existed when trips began to be counted.</summary>
    const int LastCountedIsland = 11;

    static readonly UserIslandState nowhere = new(NON_ID, NON_ID);

    string m_logText = LogStart;

    protected override MySQL Area => MySqlLiteManager.so_island;

    public UserIslandState m_islandState { get; private set; } = nowhere;

    public override void createPlayData()
    {
        m_islandState = nowhere;
        m_logText = LogStart;
        Area.data["IslandState.IslandList"] = "";       // kept for older versions
        Area.data["IslandState.ResetTime"] = 0L;
        base.createPlayData();
    }

    public override void Save()
    {
        Area.data["IslandState.SelectID"] = m_islandState.selectID;
        Area.data["IslandState.SpawnFish"] = m_islandState.spawnFish;
        Area.data["IslandState.Log"] = m_logText;
        base.Save();
    }

    public override void Load()
    {
        var data = Area.data;
        if (!data.ContainsKey("IslandState.SelectID")) createPlayData();
        if (!data.ContainsKey("IslandState.Rec452"))
        {
            int fish = data.Get("IslandState.SpawnFish", NON_ID);
            data["IslandState.SpawnFish"] = FishData.ConvertIDList452.GetValueOrDefault(fish, fish);
            data["IslandState.Rec452"] = 1;
            m_isUpdated = true;
        }
        base.Load();
        m_islandState = new(data.Get("IslandState.SelectID", NON_ID), data.Get("IslandState.SpawnFish", NON_ID));
        m_logText = data.Get("IslandState.Log", LogStart);
    }

    // The choice

    public UserIslandState GetSelectIslandState() => m_islandState;

    public void ResetIslandState() => UpdateIslandState(NON_ID, NON_ID);

    void UpdateIslandState(int island, int fish)
    {
        m_islandState = new(island, fish);
        m_isUpdated = true;
    }

    /// <summary>Draws the fish of an island and goes there. False when there is nothing to draw.</summary>
    public bool SelectIsland(int island)
    {
        int fish = DraftFish(island);
        if (fish == NON_ID) return false;
        m_logText += $"{LogIsland}{island}{LogFish}{fish}";
        UpdateIslandState(island, fish);
        return true;
    }

    static int DraftFish(int island)
    {
        if (Master.MysteryIslandData.GetIslandData(island) is not { } row || Master.fishAreaData.GetAreaFishesData(row.spawnerID) is not { } spawner)
            return NON_ID;
        return Lot.Draw(spawner.AreaFishList, fish => fish.Percent)?.ID ?? NON_ID;
    }

    /// <summary>For the window of islands: those that can be visited first, among them those of the running season.</summary>
    public List<int> GetIslandList()
    {
        int season = Master.seasonalEventData.currentEventParentID;
        return
        [
            .. Master.MysteryIslandData.GetIslandIDs().Select(id => Master.MysteryIslandData.GetIslandData(id)!).Where(island => !IsOver(island))
                .OrderByDescending(IsPlayable)
                .ThenByDescending(island => island.seasonParentID == season)
                .ThenBy(island => island.seasonParentID == season ? 0 : island.id).Select(island => island.id),
        ];
    }

    /// <summary>Whether the story has opened an island, or its season is on.</summary>
    public bool IsPlayable(MysteryIslandParam island) => island.terms switch
    {
        TERM_TYPE.NONE => true,
        TERM_TYPE.CHAP_FIRST => User.eventData.IsOver(11904),
        TERM_TYPE.NOA_CLEAR => User.eventData.IsOver(14102),
        TERM_TYPE.CHAP_THIRD => User.eventData.IsOver(17209),
        TERM_TYPE.CHAP_FORTH => User.eventData.IsOver(17704),
        TERM_TYPE.SEASON => island.seasonParentID == Master.seasonalEventData.currentEventParentID,
        _ => false,
    };

    static bool IsOver(MysteryIslandParam island) =>
        Master.seasonalEventData.GetSeasonalDataFromParentId(island.seasonParentID) is { } parent && ServerClock.Now >= parent.finishDate;

    // The log of all trips

    public string GetLog() => m_logText;

    IEnumerable<int> Visits()
    {
        foreach (string entry in m_logText.Replace(LogStart, "").Split(LogIsland))
            if (int.TryParse(entry.Split(LogFish)[0], out int island)) yield return island;
    }

    /// <summary>The island that was visited most; null before the first trip.</summary>
    public IslandVisitState? GetMostVisitedIsland() =>
        Visits().GroupBy(island => island).Select(visits => (IslandVisitState?)new(visits.Key, visits.Count())).MaxBy(visit => visit!.Value.Count);

    public int GetIslandShipCount() => Visits().Count(island => island is >= 1 and <= LastCountedIsland);

    // Daily offers

    public IslandTicketState GetTicketState(IslandProduct product)
    {
        if (Find((int)product) is null) ResetTicketState(product);
        return Find((int)product)!;
    }

    /// <summary>Whether an offer can be taken now; always, if it has no daily limit.</summary>
    public bool GetTicketFlag(IslandProduct product) => !IsDaily(product) || GetTicketState(product).buyFlag;

    /// <summary>Marks a daily offer as taken; it comes back at midnight.</summary>
    public void SetTicketFlag(IslandProduct product)
    {
        if (IsDaily(product)) Offer(product, false, ServerClock.Now.Date.AddDays(1));
    }

    public void ResetTicketState(IslandProduct product) => Offer(product, true, ServerClock.Now);

    void Offer(IslandProduct product, bool buyFlag, DateTime resetTime)
    {
        var offer = Make((int)product);
        (offer.buyFlag, offer.resetTime) = (buyFlag, resetTime);
        m_isUpdated = true;
    }

    /// <summary>The daily offer that is paid with this reason.</summary>
    public static IslandProduct DailyOfferFor(DiaUse reason) => reason switch
    {
        DiaUse.RedShipTicket => IslandProduct.DailyRed,
        DiaUse.GreenShipTicket => IslandProduct.DailyGreen,
        _ => IslandProduct.None,
    };

    static bool IsDaily(IslandProduct product) => product is >= IslandProduct.DailyRain and <= IslandProduct.DailyGreen;
}
