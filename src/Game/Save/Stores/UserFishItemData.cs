using Engine;

namespace Game.Save;

public sealed class UserFishItemState
{
    /// <summary>The kind; -1 once the fish is gone.</summary>
    public int m_id;
    public int m_uid;
    public float m_size;
    public int m_isLock;

    /// <summary>READY: fully grown, and the player has not seen it.</summary>
    public NOTICE_FLAG m_noticeFlag;

    /// <summary>Growth that is too small to show in the size yet; it is carried over.</summary>
    internal double Growth;
}

/// <summary>Every fish that was caught and not yet given away, each with a number of its own.</summary>
public sealed class UserFishItemData() : RecordStore<UserFishItemState>(state => ref state.m_uid, new()
{
    { "FishItemState.ID", state => ref state.m_id },
    { "FishItemState.UID", state => ref state.m_uid },
    Loss.Bearable,
    { "FishItemState.Size", state => ref state.m_size },
    { "FishItemState.IsLock", state => ref state.m_isLock },
    { "FishItemState.Notice", state => ref state.m_noticeFlag },
})
{
    /// <summary>Seconds of food from the smallest size to the largest.</summary>
    const double GrowSeconds = GAME_DEF.GROW_MAX_TIME * 60;

    int m_uidMax;

    protected override MySQL Area => MySqlLiteManager.so_fishItem;

    /// <summary>How many fish have grown up unseen.</summary>
    public int m_noticeCount { get; private set; }

    public int GetNoticeCount() => m_noticeCount;

    public override void createPlayData()
    {
        m_uidMax = m_noticeCount = 0;
        base.createPlayData();
    }

    /// <summary>Drops the fish that are gone, and takes those that later versions withdrew out of the ponds, which are loaded before.</summary>
    public override void Load()
    {
        base.Load();
        foreach (int uid in records.Where(r => r.Value.m_id == -1).Select(r => r.Key).ToList()) records.Remove(uid);
        if (User.aquaData.IsTorn || User.aquaData.GetAquaSize() == 0) User.aquaData.TakeIn(records.Keys.Where(uid => uid > 0));
        m_uidMax = records.Keys.DefaultIfEmpty().Max();
        m_noticeCount = records.Values.Count(r => r.m_noticeFlag == NOTICE_FLAG.READY);
        TakeBack("Recovery300", FishData.removeList_300);
        TakeBack("Recovery452", FishData.RemoveIDList452);
    }

    void TakeBack(string key, IReadOnlyCollection<int> kinds)
    {
        if (Area.data.Get(key, 0) == 1) return;
        foreach (var fish in records.Values.Where(r => kinds.Contains(r.m_id)).ToList())
        {
            Log.Debug($"RemoveFish{fish.m_id}");
            User.RemoveFish(fish.m_uid);
        }
        Area.data[key] = 1;
        m_isUpdated = true;
    }

    /// <summary>Adds a fish, and answers its number.</summary>
    public int AddFishItem(int id, float size)
    {
        var fish = Make(++m_uidMax);
        (fish.m_id, fish.m_size) = (id, size);
        if (size == Master.fishData.GetFishData(id)?.sizeMax) SetGrownUp(fish);
        return fish.m_uid;
    }

    /// <summary>The fish of a number; null when it is gone.</summary>
    public UserFishItemState? GetFishItem(int uid)
    {
        if (Find(uid) is not { } fish || fish.m_id == -1) return null;
        ResetFishSize(uid);
        return fish;
    }

    /// <summary>All fish, also those that are gone, the newest last.</summary>
    public List<UserFishItemState> GetIFishItemList() => [.. records.Values.OrderBy(r => r.m_uid)];

    /// <summary>The first fish of a kind; -1 when there is none.</summary>
    public int GetFishUID(int id) => records.Values.FirstOrDefault(r => r.m_id == id)?.m_uid ?? -1;

    public bool Keeps(int id) => GetFishUID(id) != -1;

    public bool RemoveFishItem(int uid)
    {
        if (Find(uid) is not { } fish || fish.m_id == -1) return false;
        NoticeConfirmation(uid);
        Log.Debug($"46話テスト：サカナ消費：id {fish.m_id}");
        fish.m_id = -1;
        return m_isUpdated = true;
    }

    public void NoticeConfirmation(int uid)
    {
        if (Find(uid) is not { m_noticeFlag: NOTICE_FLAG.READY } fish) return;
        fish.m_noticeFlag = NOTICE_FLAG.COMP;
        m_noticeCount--;
        m_isUpdated = true;
    }

    public void LockFishItem(int uid, bool isLock)
    {
        if (Find(uid) is not { } fish) return;
        fish.m_isLock = isLock ? 1 : 0;
        m_isUpdated = true;
    }

    /// <summary>Lets a fish grow by seconds of food. Growth that is too small to change its size is kept for the next time.</summary>
    public void GrowFish(int uid, float boost, float boostSec)
    {
        if (boostSec <= 0 || Find(uid) is not { } fish || Master.fishData.GetFishData(fish.m_id) is not { } kind || fish.m_size == kind.sizeMax) return;
        if (fish.m_size > kind.sizeMax)
        {
            ResetFishSize(uid);
            return;
        }

        double size = fish.m_size + fish.Growth + ((double)kind.sizeMax - kind.sizeMin) / GrowSeconds * boostSec * boost;
        fish.m_size = (float)Math.Min(size, kind.sizeMax);
        fish.Growth = size - fish.m_size;
        if (fish.m_size == kind.sizeMax) SetGrownUp(fish);
        m_isUpdated = true;
    }

    /// <summary>Brings a size into the range of its kind.</summary>
    public void ResetFishSize(int uid)
    {
        if (Find(uid) is not { } fish || Master.fishData.GetFishData(fish.m_id) is not { } kind) return;
        float size = Math.Max(kind.sizeMin, Math.Min(fish.m_size, kind.sizeMax));
        if (size == fish.m_size) return;
        fish.m_size = size;
        m_isUpdated = true;
        SysUtil.SendEventUnique("FishSizeBug");
    }

    void SetGrownUp(UserFishItemState fish)
    {
        fish.m_noticeFlag = NOTICE_FLAG.READY;
        m_noticeCount++;
    }
}
