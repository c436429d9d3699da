using Engine;
using static Game.MasterData.GachaData;

namespace Game.Save;

/// <summary>Draws the prizes of the capsule machines, and hands them out once they are paid.</summary>
public sealed class UserGachaData : Singleton<UserGachaData>
{
    /// <summary>How a kind of machine draws and what it gives for what the player has already.</summary>
    /// <param name="Rates">Percent by rarity; null: each prize has its own weight.</param>
    sealed record Rule(float[]? Rates, int[] Tickets, int TicketID, DiaUse Single, DiaUse Ten, AchieveType Counter)
    {
        public bool IsPremium => TicketID == GAME_DEF.PRE_TICKET_ID;
    }

    static readonly GAME_DEF def = GAME_DEF.Instance;

    static readonly Dictionary<CapsuleCategory, Rule> rules = new()
    {
        [CapsuleCategory.SKIN] = new(def.PRE_SKIN_GACHA_RATE, def.PRE_SKIN_GACHA_TICKET, GAME_DEF.NORMAL_TICKET_ID,
            DiaUse.PremiumFashionGacha, DiaUse.PremiumFashionGacha10, AchieveType.SKIN_GACHA),
        [CapsuleCategory.ACCESSORY] = new(null, def.PRE_ACCESSORY_GACHA_TICKET, GAME_DEF.NORMAL_TICKET_ID,
            DiaUse.IkesuAccessoryGacha, DiaUse.IkesuAccessoryGacha10, AchieveType.ACCESSORY_GACHA),
        [CapsuleCategory.HOUSE] = new(def.PRE_HOUSE_GACHA_RATE, def.PRE_HOUSE_GACHA_TICKET, GAME_DEF.NORMAL_TICKET_ID,
            DiaUse.PremiumHouseGacha, DiaUse.PremiumHouseGacha10, AchieveType.HOUSE_GACHA),
        [CapsuleCategory.PREMIUM_ROD] = Premium(AchieveType.ROD_GACHA),
        [CapsuleCategory.PREMIUM_HOUSE] = Premium(AchieveType.HOUSE_GACHA),
        [CapsuleCategory.PREMIUM_SKIN] = Premium(AchieveType.SKIN_GACHA),
    };

    static Rule Premium(AchieveType counter) => new(def.PRE_TURI_GACHA_RATE, def.PRE_TURI_GACHA_TICKET, GAME_DEF.PRE_TICKET_ID,
        DiaUse.PremiumRodGacha, DiaUse.PremiumRodGacha10, counter);

    public int SelectedGachaId { get; set; } = -1;
    public bool IsSelected10Ren { get; set; }

    // The last result, entry by entry
    public List<int> GetItemIds { get; private set; } = [];
    public List<bool> NewItemIds { get; private set; } = [];

    /// <summary>For each entry, whether it was turned into tickets.</summary>
    public List<bool> ShowTicketFlags { get; private set; } = [];
    public int GetTicketNum { get; private set; }
    public bool isSavedGachaResult { get; private set; }

    public CapsuleCategory SelectedCategory => Selected.category;
    public int PlayCount => IsSelected10Ren ? 10 : 1;
    public DiaUse SelectedGachaDiaUse => CalcNeedDiaUse(SelectedCategory, IsSelected10Ren);

    /// <summary>The item that the selected machine gives for what the player has already.</summary>
    public int SelectedTicketID => rules[SelectedCategory].TicketID;

    GachaParam Selected => GameMasterData.Instance.gachaData.GetGachaData(SelectedGachaId)
        ?? throw new InvalidOperationException($"未定義のガチャIDが指定された。ガチャデータの見直しが必要。ガチャID: {SelectedGachaId}");

    static UserItemData Items => UserData.Instance.itemData;

    public static DiaUse CalcNeedDiaUse(CapsuleCategory category, bool is10Ren) =>
        rules.TryGetValue(category, out var rule) ? is10Ren ? rule.Ten : rule.Single
            : throw new ArgumentException($"処理未実装のガチャカテゴリーが指定された。value: {category}");

    public static bool IsPremium(CapsuleCategory category) => rules[category].IsPremium;

    /// <summary>How likely each prize is, in percent and in the order of the table.</summary>
    /// <param name="isTenth">The last of ten premium draws.</param>
    public static List<decimal> OddsOf(GachaParam gacha, bool isTenth)
    {
        var prizes = gacha.gachaItem;
        if ((isTenth ? def.PRE_TURI_GACHA_10REN_RATE : rules[gacha.category].Rates) is not { } rates)
            return [.. prizes.Select(prize => 100 * (decimal)prize.percent / prizes.Sum(other => (decimal)other.percent))];
        var pools = Pools(gacha);
        return
        [
            .. from prize in prizes
            let rarity = (int)Item(gacha, prize.id).rarity
            select (decimal)rates[rarity] * Shares(prize) / pools[rarity].Count,
        ];
    }

    /// <summary>So many tickets the selected machine gives in place of this prize.</summary>
    public int TicketsFor(int itemID) => rules[SelectedCategory].Tickets[(int)Item(Selected, itemID).rarity];

    /// <summary>Draws for the selected machine. Nothing is paid or given yet.</summary>
    public void PlayGacha()
    {
        var gacha = Selected;
        if (gacha.gachaItem.Count == 0)
            throw new InvalidOperationException($"指定されたガチャIDに紐づくガチャアイテムがなかった。ガチャデータの見直しが必要。ガチャID:{gacha.id}");
        if (gacha.category == CapsuleCategory.PREMIUM_ROD && Items.IsExistItem(GAME_DEF.GACHA_TICKET))
        {
            ShowFixed(gacha);
            return;
        }

        int price = SelectedGachaDiaUse.Dia(), held = UserData.Instance.mainData.GetDia();
        if (held < price) throw new InvalidOperationException($"ダイヤの所持数が足りないのになぜか抽選処理に入った。必要数: {price}, 所持数: {held}");
        Take(Draw(gacha), gacha.category);
    }

    /// <summary>Sets the fixed result of a gacha ticket: the first prizes of the machine, the rarest last.</summary>
    void ShowFixed(GachaParam gacha)
    {
        GetItemIds =
        [
            .. gacha.gachaItem.Take(PlayCount).Select(prize => GameMasterData.Instance.itemData.GetItemData(prize.id)).OfType<ItemParam>()
                .OrderBy(item => item.rarity).Select(item => item.id),
        ];
        NewItemIds = [.. GetItemIds.Select(id => !Items.IsGetItem(id))];
        ShowTicketFlags = [.. GetItemIds.Select(_ => false)];
        GetTicketNum = 0;
        isSavedGachaResult = false;
    }

    List<int> Draw(GachaParam gacha)
    {
        var rule = rules[gacha.category];
        if (rule.Rates is not { } rates) return [.. Enumerable.Range(0, PlayCount).Select(_ => Lot.Draw(gacha.gachaItem, prize => prize.percent)!.id)];

        var pools = Pools(gacha);
        bool isLastSure = rule.IsPremium && IsSelected10Ren;
        List<int> drawn = [.. Enumerable.Range(0, isLastSure ? PlayCount - 1 : PlayCount).Select(_ => One(rates))];
        if (isLastSure) drawn.Add(One(def.PRE_TURI_GACHA_10REN_RATE));
        return drawn;

        int One(float[] rates)
        {
            var pool = Lot.Draw(pools, pool => rates[Array.IndexOf(pools, pool)])!;
            if (pool.Count > 0) return pool[Chance.Int(0, pool.Count - 1)];
            throw new InvalidOperationException($"選択されたレアリティに一致するアイテムが存在しない。ガチャデータの見直しが必要。ガチャID:{gacha.id}, " +
                $"レアリティ:{GAME_DEF.RARITY[Array.IndexOf(pools, pool)]}");
        }
    }

    /// <summary>What lies in the machine, by rarity.</summary>
    static List<int>[] Pools(GachaParam gacha)
    {
        List<int>[] pools = [.. Enum.GetValues<ItemData.Rarity>().Select(_ => new List<int>())];
        foreach (var prize in gacha.gachaItem) pools[(int)Item(gacha, prize.id).rarity].AddRange(Enumerable.Repeat(prize.id, Shares(prize)));
        return pools;
    }

    /// <summary>A prize's weight in the draw: a featured one counts twice.</summary>
    static int Shares(GachaItemParam prize) => prize.isPickup ? 2 : 1;

    static ItemParam Item(GachaParam gacha, int id) => GameMasterData.Instance.itemData.GetItemData(id)
        ?? throw new InvalidOperationException($"該当するガチャアイテムが見つからなかった。ガチャデータの見直しが必要。ガチャID:{gacha.id}, ガチャアイテムID:{id}");

    /// <summary>Sees what of a result is new, and what the player has already and gets tickets for.</summary>
    void Take(List<int> drawn, CapsuleCategory category)
    {
        GetItemIds = drawn;
        (NewItemIds, ShowTicketFlags, GetTicketNum) = ([], [], 0);
        foreach (var (index, id) in drawn.Index())
        {
            int before = drawn.Take(index).Count(other => other == id);
            bool isNew, isTicket;
            if (category == CapsuleCategory.ACCESSORY)
            {
                int count = Items.GetItemCount(id) + before + 1;
                (isNew, isTicket) = (count == 1, count > GAME_DEF.ACCESSORY_MAX);
            }
            else
            {
                isTicket = before > 0 || Items.IsGetItem(id);
                isNew = !isTicket;
            }
            NewItemIds.Add(isNew);
            ShowTicketFlags.Add(isTicket);
            if (isTicket) GetTicketNum += TicketsFor(id);
        }
        isSavedGachaResult = false;
    }

    /// <summary>Hands the last result out, once.</summary>
    public void SaveGachaResult()
    {
        if (isSavedGachaResult || GetItemIds.Count == 0) return;
        isSavedGachaResult = true;
        foreach (var (item, count) in Winnings()) Items.AddItem(item, count);
        foreach (var (counter, by) in Counts) UserData.Instance.achieveData.AddAchieveCount(counter, by);
    }

    /// <summary>What achievements count of the last result.</summary>
    public IReadOnlyList<(AchieveType Counter, int By)> Counts =>
        [(rules[SelectedCategory].Counter, GetItemIds.Count), (AchieveType.GACHA_COUNT, PlayCount)];

    /// <summary>All that the last result puts into the bag.</summary>
    public List<(int Item, int Count)> Winnings()
    {
        var rule = rules[SelectedCategory];
        bool IsKept(int index) => NewItemIds[index] || SelectedCategory == CapsuleCategory.ACCESSORY && !ShowTicketFlags[index];
        List<(int, int)> won = [.. GetItemIds.Where((_, index) => IsKept(index)).Select(id => (id, 1)), (rule.TicketID, GetTicketNum)];
        if (rule.IsPremium && PaysRodCoins()) won.Add((ItemData.ROD_COIN, GetItemIds.Count));
        return won;
    }

    /// <summary>Whether a draw also brings rod coins, as premium capsules do during events.</summary>
    public static bool PaysRodCoins() =>
        GameMasterData.Instance.seasonalEventData.GetCurrentState() == SeasonEventState.START || UserData.Instance.GachaEventData.GetCurrentGachaEvent() > 0;
}
