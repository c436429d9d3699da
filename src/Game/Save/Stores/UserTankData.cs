using System.Numerics;
using Game.Server;
using static Game.MasterData.ItemData;

namespace Game.Save;

/// <summary>The display tank at home, which friends visit and feed, and when the player may feed theirs.</summary>
public sealed class UserTankData : ValueStore
{
    public const int FISH_MAX = 30;
    public const int ACCE_MAX = 40;
    public const int NoFish = -1;

    const int FreeSlot = 0;
    internal const int BAIT_MAX = 10;
    public const int FEED_POINT_MAX = 100;
    const int FEED_POINT_SCALE = 5;

    /// <summary>Friends can be fed once in each half of the day; free bait comes at the same hours.</summary>
    static readonly int[] feedHours = [6, 18];

    readonly List<int> m_fishIDList = [];
    readonly List<int> m_acceIDList = [];
    readonly List<Vector2> m_accePosList = [];

    /// <summary>By friend code, from when on that friend's tank can be fed again.</summary>
    readonly OrderedDictionary<string, long> m_feedList = [];

    protected override MySQL Area => MySqlLiteManager.so_tank;

    public override void createPlayData()
    {
        Set("TankData.FavFishID", NoFish);
        Set("TankData.ThemeID", 6001);
        Set("TankData.BackID", 7001);
        Set("TankData.FloorID", 8001);
        m_fishIDList.Clear();
        m_fishIDList.Resize(FISH_MAX, NoFish);
        AddVisits();
        Save();
    }

    /// <summary>Adds the keys for friends' visits: accessories, feeding and bait.</summary>
    void AddVisits()
    {
        m_acceIDList.Clear();
        m_accePosList.Clear();
        m_feedList.Clear();
        Set("TankData.AcceID", "");
        Set("TankData.AccePos", "");
        SaveFeedList();
        Set("TankData.FeedCheckPoint", MyUtil.ListToString(new int[BAIT_MAX]));
        Set("TankData.BaitRecoveryTime", Now);
        Set("TankData.CheckVisitorNum", 0);
        Set("TankData.CheckLogNum", 0);
    }

    public override void Save()
    {
        Area.data["TankData.AccePos"] = MyUtil.ListToString(m_accePosList);
        Area.data["TankData.AcceID"] = MyUtil.ListToString(m_acceIDList);
        Area.data["TankData.FishID"] = MyUtil.ListToString(m_fishIDList);
        base.Save();
    }

    public override void Load()
    {
        if (!Area.data.ContainsKey("TankData.FishID")) createPlayData();
        if (!Area.data.ContainsKey("TankData.AccePos")) AddVisits();

        Fill(m_fishIDList, GetFishIDList());
        m_fishIDList.Resize(FISH_MAX, NoFish);
        Fill(m_acceIDList, SavedList.Ints(Area.data, "TankData.AcceID"));
        Fill(m_accePosList, SavedList.Read(Area.data, "TankData.AccePos", MyUtil.StringToVector2List));
        m_accePosList.Resize(m_acceIDList.Count);
        for (int i = m_acceIDList.Count - 1; i >= 0; i--)
            if (m_acceIDList[i] == -1) RemoveAcceAt(i);

        m_feedList.Clear();
        var times = SavedList.Read(Area.data, "TankData.TimeList", MyUtil.StringToLongList);
        foreach (var (hash, time) in MyUtil.StringToStringList(Text("TankData.HashList")).Zip(times))
            m_feedList[hash] = time;

        static void Fill<T>(List<T> list, List<T> content)
        {
            list.Clear();
            list.AddRange(content);
        }
    }

    /// <summary>The tank as visitors see it.</summary>
    public UserProfileTank ToProfile() => new()
    {
        Floor = GetFloorID(),
        Back = GetBackID(),
        Theme = GetThemeID(),
        Accessories = [.. m_acceIDList.Zip(m_accePosList, (id, pos) => new UserProfileTankAccessory(id, pos.X, pos.Y))],
        Fishes = GetFishIDList(),
    };

    // Fish

    /// <summary>The tank's main fish; <see cref="NoFish"/> while it has none, or one that there is not.</summary>
    public int GetFavoriteFishID() => Master.fishData.GetFishData(Int("TankData.FavFishID"))?.id ?? NoFish;

    /// <summary>Sets the tank's main fish. Feedings from before it had one do not count.</summary>
    /// <param name="counted">Told when the server has said how many those were.</param>
    public void SetFavoriteFishID(int id, Action? counted = null)
    {
        if (GetFavoriteFishID() == NoFish)
        {
            var server = ServerAccessManager.Instance;
            server.ResetFeedingListInterval();
            server.GetFeedingListRequest(null, _ =>
            {
                UpdateFeedPoint();
                counted?.Invoke();
            });
        }
        Set("TankData.FavFishID", id);
    }

    public List<int> GetFishIDList() => SavedList.Ints(Area.data, "TankData.FishID");

    public void SetFishIDList(List<int> list)
    {
        if (list.Count != m_fishIDList.Count) return;
        for (int i = 0; i < list.Count; i++) m_fishIDList[i] = list[i];
        Set("TankData.FishID", MyUtil.ListToString(m_fishIDList));
    }

    public int GetFishNum() => m_fishIDList.Count(id => id != NoFish);

    // Looks

    public int GetThemeID() => Int("TankData.ThemeID");
    public int GetBackID() => Int("TankData.BackID");
    public int GetFloorID() => Int("TankData.FloorID");

    public int GetItemIDFromCategory(ItemCategory category) => category switch
    {
        ItemCategory.IKESU_THEME => GetThemeID(),
        ItemCategory.IKESU_BACK => GetBackID(),
        ItemCategory.IKESU_FLOOR => GetFloorID(),
        _ => -1,
    };

    public void SetTankVisual(int id)
    {
        switch (Master.itemData.GetItemData(id)?.category)
        {
            case ItemCategory.IKESU_THEME: Set("TankData.ThemeID", id); break;
            case ItemCategory.IKESU_BACK: Set("TankData.BackID", id); break;
            case ItemCategory.IKESU_FLOOR: Set("TankData.FloorID", id); break;
            case ItemCategory.IKESU_ACCESSORY: SetTankAcce(id); break;
        }
    }

    /// <summary>Places an accessory in the middle. When there is no room, the oldest goes.</summary>
    public void SetTankAcce(int itemID)
    {
        int free = m_acceIDList.IndexOf(FreeSlot);
        if (m_acceIDList.Count >= ACCE_MAX)
        {
            RemoveAcceAt(0);
            free = -1;
        }
        if (free >= 0)
        {
            m_acceIDList[free] = itemID;
            m_accePosList[free] = Vector2.Zero;
        }
        else
        {
            m_acceIDList.Add(itemID);
            m_accePosList.Add(Vector2.Zero);
        }
        m_isUpdated = true;
    }

    public List<int> GetAcceIDs() => m_acceIDList;
    public List<Vector2> GetAccePosList() => m_accePosList;

    public void ChangeAccePos(int index, Vector2 position)
    {
        if (index < 0 || index >= m_accePosList.Count) return;
        m_accePosList[index] = position;
        m_isUpdated = true;
    }

    public void SetAcceList(List<Vector2> positions)
    {
        if (positions.Count != m_accePosList.Count) return;
        for (int i = 0; i < positions.Count; i++) m_accePosList[i] = positions[i];
        m_isUpdated = true;
    }

    public void RemoveAcce(IEnumerable<int> indexes)
    {
        foreach (int i in indexes.Distinct().OrderDescending())
            if (i >= 0 && i < m_acceIDList.Count) RemoveAcceAt(i);
        m_isUpdated = true;
    }

    void RemoveAcceAt(int i)
    {
        m_acceIDList.RemoveAt(i);
        m_accePosList.RemoveAt(i);
    }

    // Feeding friends' tanks

    public bool CanFeeding(string hash)
    {
        if (!m_feedList.TryGetValue(hash, out long time)) return true;
        if (Now < time && !IsTooFar(time, DayHours.LongestWait)) return false;
        m_feedList.Remove(hash);
        SaveFeedList();
        return true;
    }

    /// <summary>Records a feeding; false when it is too early for the next.</summary>
    public bool Feeding(string hash)
    {
        if (!CanFeeding(hash)) return false;
        m_feedList[hash] = GetRevivalBaitTime().Ticks;
        SaveFeedList();
        return true;
    }

    public DateTime GetNextTime(string hash) => new(m_feedList.GetValueOrDefault(hash));

    void SaveFeedList()
    {
        Set("TankData.HashList", MyUtil.ListToString(m_feedList.Keys));
        Set("TankData.TimeList", MyUtil.ListToString(m_feedList.Values));
    }

    // Friends who feed this tank: the server counts them by kind of bait

    /// <summary>The points that have been paid out.</summary>
    public int GetFeedPoint() => FEED_POINT_SCALE * FeedCheckPoint.Sum();

    public int GetCorrectedPoint(List<int> counts) => Math.Clamp(FEED_POINT_SCALE * counts.Sum() - GetFeedPoint(), 0, FEED_POINT_MAX);

    /// <summary>By kind of bait, what came since the last presents.</summary>
    public List<int> GetCurrentBaitNumList(List<int> counts) =>
        [.. FeedCheckPoint.Select((paid, kind) => Math.Max(0, counts.ElementAtOrDefault(kind) - paid))];

    /// <summary>Until the server has counted there is nothing to pay out, and what was paid stays known.</summary>
    public void UpdateFeedPoint()
    {
        if (ServerAccessManager.Instance.BaitCountList is { Count: > 0 } counts) Set("TankData.FeedCheckPoint", MyUtil.ListToString(counts));
    }

    List<int> FeedCheckPoint => SavedList.Ints(Area.data, "TankData.FeedCheckPoint");

    public int GetCheckVisitorNum() => Int("TankData.CheckVisitorNum");
    public int GetCheckLogNum() => Int("TankData.CheckLogNum");
    public void SetCheckVisitorNum() => Set("TankData.CheckVisitorNum", ServerAccessManager.Instance.BaitCountList.Sum());
    public void SetCheckLogNum() => Set("TankData.CheckLogNum", ServerAccessManager.Instance.BaitCountList.Sum());

    // Free bait

    /// <summary>Fills the normal bait up, once in each half of the day.</summary>
    public void CheckRevivalBait()
    {
        long next = Long("TankData.BaitRecoveryTime");
        if (next > Now && !IsTooFar(next, DayHours.LongestWait)) return;
        int missing = FishPresentData.NormalMaxNum - User.itemData.GetItemCount(FishPresentData.NormalBaitID);
        if (missing > 0) User.itemData.AddItem(FishPresentData.NormalBaitID, missing);
        Set("TankData.BaitRecoveryTime", GetRevivalBaitTime().Ticks);
    }

    public DateTime GetRevivalBaitTime() => DayHours.Next(ServerClock.Now, feedHours);
}
