namespace Game.Save;

public sealed class UserNpcFriendState
{
    public int m_id = -1;

    /// <summary>The friendship's points; below 0 the islander is no friend yet.</summary>
    public int m_friendPoint = -1;
    public int m_friendStage = -1;

    /// <summary>From when on the next present is welcome.</summary>
    public long m_presentTime = -1;
    internal List<int> m_presentItemList = [];
    public NOTICE_FLAG m_isNoticed;

    /// <summary>A copy of the list of items given, each once.</summary>
    public List<int> presentItemList => [.. m_presentItemList];
}

/// <summary>Friendships with islanders. They grow by presents, one a day.</summary>
public sealed class UserNpcFriendData() : RecordStore<UserNpcFriendState>(state => ref state.m_id, new()
{
    { "NpcFriendState.ID", state => ref state.m_id },
    { "NpcFriendState.FriendPoint", state => ref state.m_friendPoint },
    Loss.Bearable,
    { "NpcFriendState.FriendStage", state => ref state.m_friendStage },
    { "NpcFriendState.PresentTime", state => ref state.m_presentTime },
    { "NpcFriendState.PresentItemList", state => ref state.m_presentItemList },
    { "NpcFriendState.IsNoticed", state => ref state.m_isNoticed },
})
{
    protected override MySQL Area => MySqlLiteManager.so;

    public UserNpcFriendState GetNpcFriendState(int id) => Make(id);

    public List<int> GetNpcFriendIDList() => [.. records.Values.Where(r => r.m_friendPoint >= 0).Select(r => r.m_id)];

    public int GetFriendPoint(int id) => Find(id)?.m_friendPoint ?? -1;

    public int GetFriendStage(int id) => CalcFriendStage(GetFriendPoint(id));

    public static int CalcFriendStage(int pt) => GAME_DEF.Instance.NPC_FRIEND_POINT.TakeWhile(step => (pt -= step) >= 0).Count();

    /// <summary>Begins a friendship; one that has grown stays as it is.</summary>
    public void StartFriend(int id)
    {
        var friend = Make(id);
        if (friend.m_friendPoint < 1) (friend.m_isNoticed, friend.m_friendPoint, friend.m_friendStage) = (NOTICE_FLAG.READY, 0, 1);
        m_isUpdated = true;
    }

    public NOTICE_FLAG GetNoticeFlag(int id) => Find(id)?.m_isNoticed ?? NOTICE_FLAG.NONE;

    public void ConfirmNotice(int id)
    {
        if (Find(id) is not { m_isNoticed: NOTICE_FLAG.READY } friend) return;
        friend.m_isNoticed = NOTICE_FLAG.COMP;
        m_isUpdated = true;
    }

    public bool IsGivePresent(int id) =>
        Find(id) is { m_friendPoint: >= 0 } friend && (Now >= friend.m_presentTime || IsTooFar(friend.m_presentTime, GAME_DEF.Instance.PRESENT_INTERVAL_MIN));

    /// <summary>Gives a present. A rarer one counts more, and so does one that he likes. A bad one costs points, but never the friendship.</summary>
    public bool GivePresent(int id, int giveItemID)
    {
        if (Master.npcFriendData.GetNpcFriendParam(id) is not { } taste || Master.itemData.GetItemData(giveItemID) is not { } item) return false;
        var friend = Make(id);
        if (!friend.m_presentItemList.Contains(giveItemID)) friend.m_presentItemList.Add(giveItemID);
        m_isUpdated = true;
        if (friend.m_friendPoint < 0) return true;

        var rating = taste.hateItemList.Contains(giveItemID) ? 0 : taste.likeItemList.Contains(giveItemID) ? 2
            : taste.favoriteItemList.Contains(giveItemID) ? 3 : 1;
        int points = GAME_DEF.Instance.RARITY_NPC_FRIEND_POINT[(int)item.rarity] + GAME_DEF.Instance.LIKE_NPC_FRIEND_POINT[rating];
        friend.m_friendPoint = Math.Max(0, friend.m_friendPoint + points);
        friend.m_presentTime = Now + GAME_DEF.Instance.PRESENT_INTERVAL_MIN * TimeSpan.TicksPerMinute;
        return true;
    }
}
