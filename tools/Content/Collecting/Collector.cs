using Game.MasterData;
using Game.Popups.GachaShop;
using Game.Save;
using Game.Shell;
using static Game.MasterData.ItemData;

namespace ContentTool.Collecting;

/// <summary>
/// A patient player who wants everything. From what he has he goes on to what that makes possible, until nothing new comes. Only
/// diamonds are dear to him: all else takes no more than time.
/// </summary>
sealed class Collector
{
    /// <summary>So much of a currency its counter can show.</summary>
    static readonly Dictionary<int, int> mostHeld = new()
    {
        [MONEY_ID] = GAME_DEF.COIN_NUM_MAX,
        [DIA_ID] = GAME_DEF.DIA_NUM_MAX,
        [NORMAL_TICKET] = GAME_DEF.TICKET_NUM_MAX,
        [PRE_TICKET] = PremiumGachaPop.MostTickets,
        [ROD_COIN] = PremiumGachaPop.MostCoins,
    };

    readonly ILookup<Thing, Source> sources;
    readonly int mostDiamonds;

    /// <summary>What he can come to, and how many diamonds it costs him on the way.</summary>
    readonly Dictionary<Thing, double> diamonds = new() { [Thing.Item(MONEY_ID)] = 0, [Thing.Item(DIA_ID)] = 1 };

    /// <param name="mostDiamonds">He spends no more on a single thing.</param>
    public Collector(IReadOnlyList<Source> all, int mostDiamonds)
    {
        this.mostDiamonds = mostDiamonds;
        // A few tickets and coins lie about, but for the price of a thing one has to draw.
        sources = all.Where(source => source.Price.Count > 0 || source.Gives is not { Kind: Kind.Item, Id: var id } || !mostHeld.ContainsKey(id))
            .ToLookup(source => source.Gives);
        while (sources.SelectMany(found => found).Count(Take) > 0) { }
    }

    /// <summary>Makes use of a source. False when that is impossible, or brings nothing new.</summary>
    bool Take(Source source)
    {
        if (Obstacle(source) is not null || diamonds.TryGetValue(source.Gives, out double known) && known <= CostOf(source)) return false;
        diamonds[source.Gives] = CostOf(source);
        return true;
    }

    public bool Has(Thing thing) => diamonds.ContainsKey(thing);

    /// <summary>The sources that he can use.</summary>
    public IEnumerable<Source> SourcesOf(Thing thing) => sources[thing].Where(source => Obstacle(source) is null);

    /// <summary>What stands between him and a thing, for people.</summary>
    public IEnumerable<string> Obstacles(Thing thing) => sources[thing].Select(Obstacle).OfType<string>().Distinct();

    /// <summary>Whether a thing waits for an event that never comes to its end.</summary>
    public bool WaitsForEvent(Thing thing) => sources[thing].SelectMany(Lacks).Any(lacking => lacking.Kind is Kind.Event);

    /// <summary>By ingredient, what is made of it once, such as a boat or a house, and how many of it that takes.</summary>
    public ILookup<int, (Thing Made, int Count)> Uses() =>
        sources.Where(found => IsMadeOnce(found.Key))
            .SelectMany(found => SourcesOf(found.Key).MinBy(source => source.Price.Count)?.Price ?? [], (found, part) => (Made: found.Key, Part: part))
            .ToLookup(use => use.Part.Item, use => (use.Made, use.Part.Count));

    static bool IsMadeOnce(Thing thing) => thing.Kind switch
    {
        Kind.House => true,
        Kind.Item => !UserItemData.IsHeldInQuantity(GameMasterData.Instance.itemData.Records[thing.Id].category),
        _ => false,
    };

    string? Obstacle(Source source)
    {
        if (source.IsPassing) return $"{source.Place} has it only until the story has passed";
        foreach (var lacking in Lacks(source)) return $"{source.Place} needs {lacking}, which nobody can have";
        foreach (var (item, count) in source.Price)
            if (count > mostHeld.GetValueOrDefault(item, int.MaxValue))
                return $"{source.Place} asks for {count:#,0} of {Thing.Item(item)}, but the counter ends at {mostHeld[item]:#,0}";
        double cost = CostOf(source);
        return cost > mostDiamonds ? $"{source.Place} takes {cost:#,0} diamonds in the end; {mostDiamonds:#,0} can be saved up" : null;
    }

    IEnumerable<Thing> Lacks(Source source) => source.Needs.Concat(source.Price.Select(part => Thing.Item(part.Item))).Where(thing => !Has(thing));

    double CostOf(Source source) => source.Price.Sum(part => part.Count * diamonds[Thing.Item(part.Item)]) / (source.Odds * source.Count);
}
