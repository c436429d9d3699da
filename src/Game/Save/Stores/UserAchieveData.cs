using Engine;

namespace Game.Save;

public sealed class UserAchieveState
{
    public int m_id;
    public NOTICE_FLAG m_noticeFlag = NOTICE_FLAG.INIT;
    public bool m_clearFlag;

    /// <summary>The achievement's stamp has been shown.</summary>
    public bool m_animFlag;
}

/// <summary>What is counted about the player, and the achievements that the counters have reached.</summary>
public sealed class UserAchieveData() : RecordStore<UserAchieveState>(state => ref state.m_id, new()
{
    Loss.Bearable,
    { "AchieveState.ID", state => ref state.m_id },
    { "AchieveState.Notice", state => ref state.m_noticeFlag },
    { "AchieveState.Clear", state => ref state.m_clearFlag },
    { "AchieveState.Anim", state => ref state.m_animFlag },
})
{
    /// <summary>Holding exactly so many coins earns an achievement.</summary>
    public const int CURRENT_COIN_VALUE = 77777;

    /// <summary>The events of the signs that can be read.</summary>
    public static readonly IReadOnlyList<int> SIGN_EVENT_ID_LIST =
    [
        1001, 1002, 1003, 1005, 1017, 1018, 1040, 1041, 1048, 1049, 1050, 1051, 1052, 1053, 1054, 1055, 1056, 1057, 1058, 1059, 1060,
        1134, 1136, 1201, 1203, 1204, 1205, 1206, 1207, 1216, 1217, 1218, 1221, 1230, 1233, 1303, 1304, 1326,
        1454, 1455, 1456, 1458, 1460, 1582, 1583, 1643, 1644, 1645,
    ];

    public static readonly IReadOnlyList<int> DESSERT_ID_LIST =
    [
        412, 416, 417, 418, 419, 420, 421, 422, 423, 424, 425, 427, 429, 432, 434, 435, 436, 437, 438, 439, 440, 442, 443,
        445, 446, 447, 448, 449, 450,
    ];

    const string Counts = "AchieveState.AchieveCount";
    const string Stay = "AchieveState.StayHouseStartTime";

    readonly List<int> m_achieveCounts = [];

    /// <summary>When the player went into the house; -1 outside.</summary>
    float m_stayHouseStart = -1;

    protected override MySQL Area => MySqlLiteManager.so;

    public override void createPlayData()
    {
        m_achieveCounts.Clear();
        m_stayHouseStart = -1;
        base.createPlayData();
    }

    public override void Save()
    {
        Area.data[Counts] = MyUtil.ListToString(m_achieveCounts);
        Area.data[Stay] = m_stayHouseStart;
        base.Save();
    }

    public override void Load()
    {
        base.Load();
        m_stayHouseStart = Area.data.Get(Stay, -1f);
        m_achieveCounts.Clear();
        m_achieveCounts.AddRange(SavedList.Ints(Area.data, Counts));
        m_achieveCounts.Resize((int)AchieveType.MAX);
    }

    // Counters

    public int GetAchieveCount(AchieveType type) => m_achieveCounts.ElementAtOrDefault((int)type);

    /// <summary>Raises a counter by a count, but by at least 1.</summary>
    public void AddAchieveCount(AchieveType type, int count)
    {
        CalcUtil.SafeAdd(GetAchieveCount(type), Math.Max(1, count), out int sum);
        SetCount(type, sum);
    }

    /// <param name="isMax">Keeps the larger count; otherwise the smaller.</param>
    public void UpdateAchieveMaxCount(AchieveType type, int count, bool isMax)
    {
        int best = GetAchieveCount(type);
        if (isMax ? count > best : count < best) SetCount(type, count);
    }

    /// <summary>Sets a counter. A new save has none until it is first read, so what a player begins with counts for nothing.</summary>
    void SetCount(AchieveType type, int count)
    {
        if ((int)type >= m_achieveCounts.Count) return;
        m_achieveCounts[(int)type] = count;
        Log.Debug($"実績 {type}: {count}");
        m_isUpdated = true;
        User.UpdateAchieve(type, count);
    }

    // Achievements

    /// <summary>An achievement's record, cleared at once if its counter has already reached it. Null: there is none of that id.</summary>
    public UserAchieveState? GetAchieveData(int id)
    {
        if (Find(id) is { } known) return known;
        if (Master.achieveData.GetAchieveData(id) is not { } achievement) return null;
        var record = Make(id);
        User.UpdateAchieve(achievement.type, GetAchieveCount(achievement.type));
        return record;
    }

    /// <summary>Sets whether an achievement is cleared; a cleared one stays cleared.</summary>
    public void SetAchieveState(int id, bool flag)
    {
        var record = Make(id);
        if (record.m_clearFlag || !flag) return;
        (record.m_clearFlag, record.m_animFlag, record.m_noticeFlag) = (true, false, NOTICE_FLAG.READY);
        m_isUpdated = true;
    }

    public NOTICE_FLAG GetNoticeFlag(int id) => GetAchieveData(id)?.m_noticeFlag ?? NOTICE_FLAG.NONE;
    public bool GetClearFlag(int id) => GetAchieveData(id)?.m_clearFlag ?? false;
    public bool GetAnimFlag(int id) => GetAchieveData(id)?.m_animFlag ?? false;

    public void CheckAnimFlag(int id)
    {
        if (GetAchieveData(id) is not { m_animFlag: false } record) return;
        record.m_animFlag = m_isUpdated = true;
    }

    public void CheckNotice(int id)
    {
        if (GetAchieveData(id) is not { m_noticeFlag: NOTICE_FLAG.READY } record) return;
        record.m_noticeFlag = NOTICE_FLAG.COMP;
        m_isUpdated = true;
    }

    public int GetClearCount() => records.Values.Count(r => r.m_clearFlag);

    /// <summary>The cleared achievement at a place in their numbered order; 0 when there are not so many.</summary>
    public int GetClearIDFromIndex(int index) => Master.achieveData.GetAchieveDataFromNumber().Where(GetClearFlag).ElementAtOrDefault(index);

    /// <summary>The achievements whose stamp is still to be shown.</summary>
    public List<int> GetAnimReadyId() => [.. records.Values.Where(r => r.m_clearFlag && !r.m_animFlag).Select(r => r.m_id)];

    public int GetNoticeCount() => records.Values.Count(r => r.m_clearFlag && r.m_noticeFlag == NOTICE_FLAG.READY);

    /// <summary>Updates the counter of cleared achievements, which earns achievements too.</summary>
    public void UpdateTotalData() => UpdateAchieveMaxCount(AchieveType.ACHIEVE, GetClearCount(), true);

    /// <summary>Credits trophies that were given before they counted for achievements.</summary>
    public void CheckVer110Achieve()
    {
        foreach (var (type, trophy) in new[]
        {
            (AchieveType.TROPHY_SPR_1, ItemData.SEASON_TROPHY_ID_1),
            (AchieveType.TROPHY_SPR_2, ItemData.SEASON_TROPHY_ID_2),
            (AchieveType.TROPHY_SPR_3, ItemData.SEASON_TROPHY_ID_3),
        })
            if (GetAchieveCount(type) == 0 && User.itemData.IsExistItem(trophy)) AddAchieveCount(type, 1);
    }

    // Time in the house

    public void StayHouseStart()
    {
        m_stayHouseStart = (float)Clock.Real;
        m_isUpdated = true;
    }

    /// <summary>Counts the stay in whole hours, and a shorter stay as one.</summary>
    public void StayHouseEnd()
    {
        if (m_stayHouseStart == -1) return;
        double hours = (Clock.Real - m_stayHouseStart) / 3600;
        AddAchieveCount(AchieveType.STAY_HOUSE, (int)Math.Min(hours, int.MaxValue));
        m_stayHouseStart = -1;
        m_isUpdated = true;
    }
}
