using System.Numerics;

namespace Game.Save;

/// <summary>A fish pond. The lists that it hands out are copies.</summary>
public sealed class UserAquaState
{
    const int NoFood = -1;

    public string m_name = "";

    /// <summary>The snack that makes the fish grow; -1 for none.</summary>
    public int m_foodNo = NoFood;
    public long m_foodEndTime;

    /// <summary>The time up to which the fish's growth has been counted.</summary>
    public long m_lastTime;
    public int m_themeID = 6001;
    public int m_backID = 7001;
    public int m_floorID = 8001;
    internal List<int> m_uid = [];
    internal List<int> m_accessoryID = [];
    internal List<int> m_accessoryLayer = [];
    internal List<Vector2> m_accessoryPosition = [];

    public string name => m_name;
    public List<int> uid => [.. m_uid];
    public List<int> accessoryID => [.. m_accessoryID];
    public List<Vector2> accessoryPosition => [.. m_accessoryPosition];

    public bool IsUseFood => m_foodNo >= 0;
    public bool IsFishMax => m_uid.Count >= UserAquaData.AQUA_SIZE;

    /// <summary>Moves the clock of the pond on, past the end of its snack too.</summary>
    public void SetFoodCheckTime(long ticks)
    {
        m_lastTime = ticks;
        if (ticks >= m_foodEndTime) m_foodNo = NoFood;
    }
}

/// <summary>The fish ponds: who lives in them, what they eat and how they look.</summary>
public sealed class UserAquaData : UserDataStateBase
{
    public const int AQUA_MAX = 20;
    public const int AQUA_SIZE = 50;
    public const int NAME_MAX = 10;

    readonly Columns<UserAquaState> columns = new()
    {
        Loss.Bearable,
        { "AquaState.Name", pond => ref pond.m_name },
        { "AquaState.FoodNo", pond => ref pond.m_foodNo },
        { "AquaState.FoodEndTime", pond => ref pond.m_foodEndTime },
        { "AquaState.LastTime", pond => ref pond.m_lastTime },
        { "AquaState.ThemeID", pond => ref pond.m_themeID },
        { "AquaState.BackID", pond => ref pond.m_backID },
        { "AquaState.FloorID", pond => ref pond.m_floorID },
        { "AquaState.UID", pond => ref pond.m_uid },
        { "AquaState.AccessoryID", pond => ref pond.m_accessoryID },
        { "AquaState.AccessoryLayer", pond => ref pond.m_accessoryLayer },
        { "AquaState.AccessoryPosition", pond => ref pond.m_accessoryPosition },
    };

    readonly List<UserAquaState> m_aquaState = [];
    long m_growCheckTime;

    static SaveData Data => MySqlLiteManager.so_aqua.data;

    public override void createPlayData()
    {
        m_aquaState.Clear();
        Save();
    }

    public override void Save()
    {
        columns.Write(Data, m_aquaState);
        base.Save();
    }

    /// <summary>Drops ponds without a name: an empty list is read as one such pond.</summary>
    public override void Load()
    {
        m_aquaState.Clear();
        var ponds = Read(columns, Data);
        if (IsTorn)
            foreach (var (idx, pond) in ponds.Index().Where(pond => pond.Item.m_name == "")) pond.m_name = DefaultName(idx);
        m_aquaState.AddRange(ponds.TakeWhile(pond => pond.m_name != "").Take(AQUA_MAX));
        foreach (var pond in m_aquaState) pond.m_foodEndTime = Possible(pond.m_foodEndTime);
    }

    // Ponds and their fish

    public int GetAquaSize() => m_aquaState.Count;

    public UserAquaState? GetAquaData(int idx) => idx >= 0 && idx < m_aquaState.Count ? m_aquaState[idx] : null;

    public bool AddAqua()
    {
        int number = m_aquaState.Count + 1;
        if (number > AQUA_MAX) return false;
        m_aquaState.Add(new() { m_name = DefaultName(number - 1), m_themeID = 6002 + number % 3 });
        return m_isUpdated = true;
    }

    /// <summary>Puts a fish into a pond; with -1 into the first that has room.</summary>
    public bool AddAquaState(int uid, int aquaNo)
    {
        if (m_aquaState.Count == 0) AddAqua();
        if (aquaNo != -1) return AddFish(aquaNo, uid);
        for (int idx = 0; idx < m_aquaState.Count; idx++)
            if (AddFish(idx, uid)) return true;
        return false;
    }

    /// <summary>Finds room for all fish that a damaged save has left without a pond.</summary>
    public void TakeIn(IEnumerable<int> fish)
    {
        foreach (int uid in fish.Where(uid => GetAquaIdx(uid) < 0))
            while (!AddAquaState(uid, -1) && AddAqua()) { }
    }

    bool AddFish(int idx, int uid)
    {
        if (GetAquaData(idx) is not { IsFishMax: false } pond) return false;
        GrowFish(idx, true);
        pond.m_uid.Add(uid);
        if (m_aquaState.Count == AQUA_MAX && GetAquaFishMax()) User.achieveData.UpdateAchieveMaxCount(AchieveType.AQUA_FISH_MAX, 1, true);
        return m_isUpdated = true;
    }

    /// <summary>The pond in which a fish lives; -1 when it lives in none.</summary>
    public int GetAquaIdx(int uid) => m_aquaState.FindIndex(pond => pond.m_uid.Contains(uid));

    public bool ChangeAquaFish(int uid, int newIdx)
    {
        int idx = GetAquaIdx(uid);
        if (idx < 0 || GetAquaData(newIdx) is not { IsFishMax: false }) return false;
        GrowFish(idx, true);
        m_aquaState[idx].m_uid.Remove(uid);
        return AddFish(newIdx, uid);
    }

    public bool RemoveAquaState(int uid)
    {
        if (GetAquaData(GetAquaIdx(uid)) is not { } pond) return false;
        pond.m_uid.Remove(uid);
        return m_isUpdated = true;
    }

    /// <summary>Whether no pond has room.</summary>
    public bool GetAquaFishMax() => m_aquaState.TrueForAll(pond => pond.IsFishMax);

    // Growth

    /// <summary>Lets the fish of all ponds grow; at most every 10 seconds unless immediate.</summary>
    public void GrowAllFish(bool isImmediate)
    {
        long now = Now;
        if (!isImmediate && Math.Abs(now - m_growCheckTime) < 10 * TimeSpan.TicksPerSecond) return;
        for (int idx = 0; idx < m_aquaState.Count; idx++) GrowFish(idx, isImmediate);
        m_growCheckTime = now;
    }

    /// <summary>Lets a pond's fish grow by the seconds of snack since the last time.</summary>
    /// <param name="isCheckTimeUpdate">Moves the pond's clock on without a snack too, before one begins.</param>
    void GrowFish(int idx, bool isCheckTimeUpdate)
    {
        long now = Now;
        if (GetAquaData(idx) is not { } pond || !ServerClock.IsKnown || pond.m_lastTime == now) return;
        if (pond.m_lastTime > now)      // the computer's clock has been set back: the rest of a snack stays as long as it was
        {
            pond.m_foodEndTime -= pond.m_lastTime - now;
            pond.m_lastTime = now;
            m_isUpdated = true;
            return;
        }
        if (pond.IsUseFood)
        {
            long seconds = (Math.Min(now, pond.m_foodEndTime) - pond.m_lastTime) / TimeSpan.TicksPerSecond;
            foreach (int uid in pond.m_uid) User.fishItemData.GrowFish(uid, 1, seconds);
        }
        else if (!isCheckTimeUpdate) return;
        pond.SetFoodCheckTime(now);
        m_isUpdated = true;
    }

    /// <summary>Starts a snack. One that runs is not replaced.</summary>
    public bool SetFoodData(int idx, int id, float seconds)
    {
        if (GetAquaData(idx) is not { } pond) return false;
        GrowFish(idx, true);
        if (pond.IsUseFood) return false;
        pond.m_foodNo = id;
        pond.m_foodEndTime = Now + (long)(seconds * TimeSpan.TicksPerSecond);
        return m_isUpdated = true;
    }

    /// <summary>Whole seconds of the snack that are left.</summary>
    public float GetFoodTime(int idx) => Math.Max(0, ((GetAquaData(idx)?.m_foodEndTime ?? 0) - Now) / TimeSpan.TicksPerSecond);

    // Looks

    /// <summary>Sets the theme, the back or the floor: the item's id tells which.</summary>
    public void SetAquaVisual(int idx, int id)
    {
        if (GetAquaData(idx) is not { } pond) return;
        if (id is > 6000 and <= 7000) pond.m_themeID = id;
        else if (id <= 8000) pond.m_backID = id;
        else if (id <= 9000) pond.m_floorID = id;
        m_isUpdated = true;
    }

    /// <summary>Places an accessory.</summary>
    public void SetAquaVisual(int idx, int id, Vector2 position)
    {
        if (id <= 10000 || GetAquaData(idx) is not { } pond) return;
        pond.m_accessoryID.Add(id);
        pond.m_accessoryPosition.Add(position);
        m_isUpdated = true;
    }

    public void ChangeAccePos(int idx, int n, Vector2 position)
    {
        if (GetAquaData(idx) is not { } pond || n < 0 || n >= pond.m_accessoryPosition.Count) return;
        pond.m_accessoryPosition[n] = position;
        m_isUpdated = true;
    }

    /// <summary>Takes away the n-th accessory with its place: there may be others like it elsewhere.</summary>
    public void RemoveAccessoryAt(int idx, int n)
    {
        if (GetAquaData(idx) is not { } pond || n < 0 || n >= pond.m_accessoryID.Count) return;
        pond.m_accessoryID.RemoveAt(n);
        if (n < pond.m_accessoryPosition.Count) pond.m_accessoryPosition.RemoveAt(n);
        if (n < pond.m_accessoryLayer.Count) pond.m_accessoryLayer.RemoveAt(n);
        m_isUpdated = true;
    }

    /// <summary>How many accessories of a kind stand in all ponds.</summary>
    public int GetAcceUseCount(int id) => m_aquaState.Sum(pond => pond.m_accessoryID.Count(n => n == id));

    /// <summary>Renames a pond. Answers the name as it is kept, after the checks on typed texts.</summary>
    public string SetAquaName(int idx, string name, Action? failure = null)
    {
        if (GetAquaData(idx) is not { } pond) return "";
        m_isUpdated = true;
        return pond.m_name = GameUtils.FormatInputText(name, DefaultName(idx), NAME_MAX, failure);
    }

    static string DefaultName(int idx) => $"いけす{idx + 1}";
}
