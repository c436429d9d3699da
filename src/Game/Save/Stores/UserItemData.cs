using Engine;
using static Game.MasterData.ItemData;

namespace Game.Save;

public sealed class UserItemState
{
    public int m_id;
    public int m_count;
    public bool m_getFlg;
    public NOTICE_FLAG m_noticeFlag;

    public UserItemState Copy() => (UserItemState)MemberwiseClone();

    /// <summary>Adds to the count; an item that had run out is marked as new again.</summary>
    internal void AddCount(int num)
    {
        if (num > 0 && m_count == 0) m_noticeFlag = NOTICE_FLAG.READY;
        CalcUtil.SafeAdd(m_count, num, out int count);
        m_count = Math.Max(0, count);
        m_getFlg = true;
    }
}

/// <summary>The bag, with everything that was ever in it.</summary>
public sealed class UserItemData() : RecordStore<UserItemState>(state => ref state.m_id, new()
{
    { "ItemState.ID", state => ref state.m_id },
    { "ItemState.Count", state => ref state.m_count },
    Loss.Bearable,
    { "ItemState.GatFlg", state => ref state.m_getFlg },
    { "ItemState.NoticeFlag", state => ref state.m_noticeFlag },
})
{
    /// <summary>The radar's body. While the player has it, batteries count as radars.</summary>
    const int Radar = GAME_DEF.RADER_BODY;

    static readonly int[] SEND_BOAT_COUNT = [10, 20, 30, 40, 55];

    static readonly Dictionary<int, AchieveType> trophies = new()
    {
        [FISH_TROPHY_ID] = AchieveType.TROPHY_ZUKAN_1,
        [FISH_TROPHY_ID_SILVER] = AchieveType.TROPHY_ZUKAN_2,
        [FISH_TROPHY_ID_GOLD] = AchieveType.TROPHY_ZUKAN_3,
        [MINING_TROPHY_ID] = AchieveType.TROPHY_MINING,
        [SEASON_TROPHY_ID_1] = AchieveType.TROPHY_SPR_1,
        [SEASON_TROPHY_ID_2] = AchieveType.TROPHY_SPR_2,
        [SEASON_TROPHY_ID_3] = AchieveType.TROPHY_SPR_3,
    };

    protected override MySQL Area => MySqlLiteManager.so_item;

    public override void createPlayData()
    {
        records.Clear();
        GiveUpdates(isNew: true);
        Save();
    }

    public override void Load()
    {
        base.Load();
        if (IsTorn)
            foreach (var item in records.Values) item.m_getFlg |= item.m_count > 0;
        GiveUpdates(isNew: false);
    }

    /// <summary>Gives the items that versions of the game give to everyone, once.</summary>
    void GiveUpdates(bool isNew)
    {
        foreach (var (key, gifts) in new[] { ("ItemState.Ver500", InitPigSkin), ("ItemState.Ver510", WabiSkinList) })
        {
            if (!isNew && Area.data.ContainsKey(key)) continue;
            foreach (int id in gifts) AddItem(id, 1);
            Area.data[key] = 1;
            m_isUpdated = true;
        }
    }

    public int GetItemCount(int id) => Find(Redirect(id))?.m_count ?? 0;

    /// <summary>Whether an item was ever obtained.</summary>
    public bool IsGetItem(int id) => Find(id)?.m_getFlg ?? false;

    public bool IsExistItem(int id) => Find(id)?.m_count > 0;

    /// <summary>Every grant of an item comes through here.</summary>
    public void AddItem(int id, int num)
    {
        if (NoGetItemList.Contains(id))
        {
            Log.Debug($"アイテムテスト：未入手アイテム：{id}");
            return;
        }
        id = Redirect(id);
        if (Master.itemData.GetItemData(id) is not { } item)
        {
            Log.Warn($"item {id} is in no table and was not given");
            return;
        }

        switch (id)
        {
            case MONEY_ID:
                User.mainData.AddMoney(num);
                break;
            case Radar:
                Move(GAME_DEF.GOOD_BATTERY, GAME_DEF.RADER_100);
                Move(GAME_DEF.RAG_BATTERY, GAME_DEF.RADER_50);
                break;
            case PIG_ROD:
                SysUtil.SendEventUnique("PigRod");
                break;
        }
        if (trophies.TryGetValue(id, out var trophy)) User.achieveData.AddAchieveCount(trophy, 1);

        bool isFirst = Find(id) is not { m_getFlg: true };
        if (Find(id) is { } record) record.AddCount(num);
        else records[id] = new() { m_id = id, m_count = Math.Max(0, num), m_getFlg = true, m_noticeFlag = NOTICE_FLAG.READY };
        if (isFirst) SendItemGetEvent(item.category);

        switch (item.category)
        {
            case ItemCategory.ROD:
                User.mainData.UserPowerUpdate();
                CountHeld(AchieveType.ROD_GET);
                break;
            case ItemCategory.BOAT:
                CountHeld(AchieveType.BOAT_GET);
                break;
            case ItemCategory.IKESU_ACCESSORY:
                CountHeld(AchieveType.ACCE_GET);
                break;
            case ItemCategory.HAMMER when item.value > User.systemData.GetMiningPower():
                User.systemData.SetHammerSkinID(id);
                break;
        }
        m_isUpdated = true;

        void CountHeld(AchieveType counter) => User.achieveData.UpdateAchieveMaxCount(counter, GetCategoryItemCount(item.category), true);
    }

    /// <summary>Takes items out of the bag. False, and nothing is taken, when fewer are held.</summary>
    public bool RemoveItem(int id, int num)
    {
        if (Find(id) is not { } record || record.m_count < num) return false;
        record.AddCount(-num);
        m_isUpdated = true;
        return true;
    }

    /// <summary>The items that are held, by id.</summary>
    public List<UserItemState> GetItemList() => [.. records.Values.Where(r => r.m_count > 0).OrderBy(r => r.m_id).Select(r => r.Copy())];

    /// <summary>How many different items of a category are held.</summary>
    public int GetCategoryItemCount(ItemCategory category) => GetCategoryItemList(category).Count;

    public List<int> GetCategoryItemList(ItemCategory category) =>
        [.. Master.itemData.GetCategoryItemDataList(category).Select(item => item.id).Where(IsExistItem)];

    /// <summary>The strength of all rods together.</summary>
    public int GetRodPower() => (int)GetCategoryItemList(ItemCategory.ROD).Sum(Master.itemData.GetItemValue);

    /// <summary>How many tickets the player has that spare him a notice.</summary>
    public int GetRvSkipTicketNum() => GetItemCount(ADSKIP_ID) + GetItemCount(ADSKIP_TRIAL);

    public bool GetNoticeFlag(int id) => Find(id)?.m_noticeFlag == NOTICE_FLAG.READY;

    public bool GetCategoryNoticeFlag(ItemCategory category) => GetCategoryItemList(category).Exists(GetNoticeFlag);

    public void CheckNotice(int id)
    {
        if (!GetNoticeFlag(id)) return;
        Find(id)!.m_noticeFlag = NOTICE_FLAG.COMP;
        m_isUpdated = true;
    }

    /// <summary>Whether an item is held in any number, not just once.</summary>
    public bool CheckBuyType(int id) => Master.itemData.GetItemData(id) is { } item && IsHeldInQuantity(item.category);

    public static bool IsHeldInQuantity(ItemCategory category) =>
        category is ItemCategory.NONE or ItemCategory.FISHING or ItemCategory.FOOD or ItemCategory.EAT or ItemCategory.MATERIAL
            or ItemCategory.FOOD_STUFF or ItemCategory.IKESU_ACCESSORY or ItemCategory.OTHER;

    /// <summary>How many more can be bought; -1 for any number.</summary>
    public int GetAvailableCount(int id) => Master.itemData.GetItemData(id)?.category switch
    {
        null => 0,
        ItemCategory.IKESU_ACCESSORY => Math.Max(0, GAME_DEF.ACCESSORY_MAX - GetItemCount(id)),
        { } category when IsHeldInQuantity(category) => -1,
        _ => IsExistItem(id) ? 0 : 1,
    };

    int Redirect(int id) => id switch
    {
        GAME_DEF.RAG_BATTERY when IsExistItem(Radar) => GAME_DEF.RADER_50,
        GAME_DEF.GOOD_BATTERY when IsExistItem(Radar) => GAME_DEF.RADER_100,
        _ => id,
    };

    void Move(int from, int to)
    {
        int count = GetItemCount(from);
        if (count > 0 && RemoveItem(from, count)) AddItem(to, count);
    }

    void SendItemGetEvent(ItemCategory category)
    {
        int held = GetCategoryItemCount(category);
        switch (category)
        {
            case ItemCategory.ROD when held % 20 == 0:
                Send("Rod", "つりざお入手", held);
                break;
            case ItemCategory.BOAT when SEND_BOAT_COUNT.Contains(held):
                Send("Boat", "ボート入手", held);
                break;
            case ItemCategory.SKIN when held % 30 == 0:
                Send("Avatar", "アバター入手", held);
                break;
            case ItemCategory.IKESU_ACCESSORY when held == 215 || held % 30 == 0:
                Send("Accessory", "アクセサリー入手", held);
                break;
            case >= ItemCategory.WALL and <= ItemCategory.PARTITION and not ItemCategory.TROPHY:
                int furniture = 0;
                for (var c = ItemCategory.WALL; c <= ItemCategory.PARTITION; c++)
                    if (c != ItemCategory.TROPHY) furniture += GetCategoryItemCount(c);
                if (furniture > 0 && furniture % 30 == 0) Send("Housing", "もようがえ入手", furniture);
                break;
        }

        static void Send(string name, string what, int count)
        {
            Log.Debug($"イベント送信：{what} - {count}");
            SysUtil.SendEventUnique(name, count, 3);
        }
    }
}
