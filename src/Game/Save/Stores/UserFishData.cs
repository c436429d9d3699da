using Engine;
using Game.Server;

namespace Game.Save;

public sealed class UserFishState
{
    public int m_id;
    public int m_count;
    public float m_maxSize;
    public float m_minSize;
    public int m_maxCount;
    public int m_minCount;
    public NOTICE_FLAG m_noticeFlag;

    /// <summary>One for a catch, one for a catch of the largest size there is, one for the smallest.</summary>
    public int Stars => (m_count > 0 ? 1 : 0) + (m_maxCount > 0 ? 1 : 0) + (m_minCount > 0 ? 1 : 0);
}

/// <summary>The picture book: what was caught of each kind, and the largest and smallest of it.</summary>
public sealed class UserFishData() : RecordStore<UserFishState>(state => ref state.m_id, new()
{
    { "FishState.ID", state => ref state.m_id },
    { "FishState.Count", state => ref state.m_count },
    Loss.Bearable,
    { "FishState.MaxSize", state => ref state.m_maxSize },
    { "FishState.MinSize", state => ref state.m_minSize },
    { "FishState.MaxCount", state => ref state.m_maxCount },
    { "FishState.MinCount", state => ref state.m_minCount },
    { "FishState.NoticeFlag", state => ref state.m_noticeFlag },
})
{
    const int GiftFish = FishData.TUTORIAL_MADAI_ID;

    protected override MySQL Area => MySqlLiteManager.so_fish;

    public override void createPlayData()
    {
        records.Clear();
        GiveFish();
        Area.data["Ver300RecoveryFlag"] = 0;
        Save();
    }

    public override void Load()
    {
        base.Load();
        if (!Area.data.ContainsKey("Ver122RecoveryFlag")) GiveFish();
        if (!Area.data.ContainsKey("Ver300RecoveryFlag"))
        {
            Area.data["Ver300RecoveryFlag"] = 0;
            m_isUpdated = true;
        }
        if (!Area.data.ContainsKey("Ver452RecoveryFlag"))
        {
            foreach (int id in FishData.RemoveIDList452.Concat(FishData.removeList_300))
                if (records.Remove(id)) Log.Warn($"RemoveData{id}");
            Area.data["Ver452RecoveryFlag"] = 1;
            m_isUpdated = true;
        }
    }

    /// <summary>Enters the fish that every player has caught, with all stars.</summary>
    void GiveFish()
    {
        records.TryAdd(GiftFish, new() { m_id = GiftFish, m_count = 1, m_maxSize = 1, m_minSize = 1, m_maxCount = 1, m_minCount = 1 });
        Area.data["Ver122RecoveryFlag"] = true;
        m_isUpdated = true;
    }

    /// <summary>The last catch was longer than all of its kind before it.</summary>
    public bool IsRecord { get; private set; }

    /// <summary>Books a catch. The first of a kind has to meet the limit sizes exactly, later ones nearly.</summary>
    public void SetFishState(int id, float size)
    {
        m_isUpdated = true;
        var fish = Master.fishData.GetFishData(id);
        IsRecord = size > Find(id)?.m_maxSize;
        if (Find(id) is { } record)
        {
            record.m_count++;
            record.m_maxSize = Math.Max(record.m_maxSize, size);
            record.m_minSize = record.m_minSize > 0 ? Math.Min(record.m_minSize, size) : size;      // a damaged save may have lost it
            if (fish is not null && Math.Abs(size - fish.sizeMax) < GAME_DEF.ErrorTolerance) record.m_maxCount++;
            if (fish is not null && Math.Abs(size - fish.sizeMin) < GAME_DEF.ErrorTolerance) record.m_minCount++;
            if (record.m_count != 1) return;
        }
        else
        {
            records[id] = new()
            {
                m_id = id,
                m_count = 1,
                m_maxSize = size,
                m_minSize = size,
                m_maxCount = size == fish?.sizeMax ? 1 : 0,
                m_minCount = size == fish?.sizeMin ? 1 : 0,
                m_noticeFlag = NOTICE_FLAG.READY,
            };
            User.achieveData.AddAchieveCount(AchieveType.FISH_RECORD, 1);
        }

        int kinds = GetFishIDList().Count;
        if (kinds % 30 == 0)
        {
            Log.Debug($"イベント送信：図鑑 - {kinds}");
            SysUtil.SendEventUnique("Fish", kinds, 3);
        }
        ServerAccessManager.Instance.SendProfileRequest();
    }

    public bool CheckFishState(int id) => GetFishCount(id) > 0;

    public int GetFishCount(int id) => Find(id)?.m_count ?? 0;
    public int GetFishSizeMaxCount(int id) => Find(id)?.m_maxCount ?? 0;
    public int GetFishSizeMinCount(int id) => Find(id)?.m_minCount ?? 0;
    public int GetFishStar(int id) => Find(id)?.Stars ?? 0;

    public int GetNoticeFlag(int id) => (int)(Find(id)?.m_noticeFlag ?? NOTICE_FLAG.INIT);

    public void CheckNotice(int id)
    {
        if (Find(id) is not { m_noticeFlag: NOTICE_FLAG.READY } record) return;
        record.m_noticeFlag = NOTICE_FLAG.COMP;
        m_isUpdated = true;
    }

    /// <summary>The caught kinds of the picture book's main part.</summary>
    public List<int> GetFishIDList() =>
        [.. records.Values.Where(r => r.m_count > 0 && r.m_id < FishData.EventFishID && HasNumber(r.m_id)).Select(r => r.m_id).Order()];

    public int GetDefaultFishNum() => Master.fishData.GetFishIDList(ZukanType.Default).Count(CheckFishState);

    public int GetZukanNum() => Master.fishData.GetAllFishIDList().Count(CheckFishState);

    public int GetAchieveFishNum(AchieveType type)
    {
        int stars = type switch
        {
            AchieveType.Zukan600 => 1,
            AchieveType.ZukanStar2 => 2,
            AchieveType.ZukanStar3 => 3,
            _ => 0,
        };
        if (stars == 0) return -1;
        return Master.fishData.GetFishIDList(ZukanType.Default).Concat(Master.fishData.GetFishIDList(ZukanType.Island))
            .Count(id => CheckFishState(id) && GetFishStar(id) >= stars);
    }

    /// <summary>The kinds that the display tank can show.</summary>
    public List<int> GetThreeStarsFishIDs() =>
    [
        .. records.Values.Where(r => r.Stars == 3).Select(r => r.m_id)
            .Where(id => id == GiftFish || id is < 901 or > 9999 && HasNumber(id))
            .OrderBy(id => id != GiftFish),
    ];

    static bool HasNumber(int id) => Master.fishData.GetFishData(id)?.referenceNo >= 1;
}
