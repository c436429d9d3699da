/*
 * Owns one object per table and fills them in the constructor, in the order of Tables and through
 * one shared loader. Instance hands out the common set: the one it already holds, else the result
 * of the task that ReadAhead began, else a set read on the calling thread. ReadAhead only helps if
 * it is called before the first use of Instance.
 */
using Engine;

namespace Game.MasterData;

/// <summary>All static data of the game. The first use reads every table; afterwards nothing changes.</summary>
public sealed class GameMasterData
{
    static GameMasterData? instance;
    /// <summary>
    /// Null until ReadAhead is called, which sends Instance to the direct read.
    /// </summary>
    static Task<GameMasterData>? reading;

    public static GameMasterData Instance
    {
        // Result blocks until the background read ends, and a failure in that read surfaces here
        // as an AggregateException. Once the field is set, the task is no longer consulted.
        get => instance ??= reading?.Result ?? Read();
        // Lets code in this assembly put in another set, for instance one built by the public
        // constructor from its own texts.
        internal set => instance = value;
    }

    /// <summary>Begins to read on another thread, so that the first use finds it done.</summary>
    public static void ReadAhead() => reading = Task.Run(Read);

    /// <summary>
    /// The name is appended to a folder, so itemData is looked up as TEXT/itemData.
    /// </summary>
    static GameMasterData Read() => new(name => Content.Text($"TEXT/{name}"));

    /// <param name="read">Gives the text of an asset, null for one that is missing.</param>
    public GameMasterData(Func<string, string?> read)
    {
        TextLoader loader = new(read);
        foreach (var table in Tables)
        {
            // The property initialisers have run by now, so the table objects exist but are still
            // empty. A table must not use Instance while it loads: the field is not set yet, so
            // the call would wait for the very task it runs in, or start a second read inside the
            // first.
            table.Load(loader);
            // Logged after the load, so if a table throws, the last name in the log is the one
            // before it.
            Log.Debug($"読み込んだデータ:{table.FileName}");
        }
    }

    public ItemData itemData { get; } = new();
    public AreaData areaData { get; } = new();
    public AreaPointData areaPointData { get; } = new();
    public AreaUnlockData areaUnlockData { get; } = new();
    public FishData fishData { get; } = new();
    public FishAreaData fishAreaData { get; } = new();
    public StoneData stoneData { get; } = new();
    public MiningAreaData miningAreaData { get; } = new();
    public ShopData shopData { get; } = new();
    public TradeShopData tradeShopData { get; } = new();
    public GachaData gachaData { get; } = new();
    public MapBoxData mapBoxData { get; } = new();
    public HarvestData harvestData { get; } = new();
    public LostItemData lostItemData { get; } = new();
    public LostItemBoxData lostItemBoxData { get; } = new();
    public EventData eventData { get; } = new();
    public AbsenceData absenceData { get; } = new();
    public QuestData questData { get; } = new();
    public TextData textData { get; } = new();
    public NpcData npcData { get; } = new();
    public NpcFriendData npcFriendData { get; } = new();
    public NpcPersonalData npcPersonalData { get; } = new();
    public InterQuizData interQuizData { get; } = new();
    public AchieveData achieveData { get; } = new();
    public FaqData faqData { get; } = new();
    public TipsData tipsData { get; } = new();
    public SeasonalEventData seasonalEventData { get; } = new();
    public SeasonalRewardData seasonalRewardData { get; } = new();
    public EventTimeData EventTimeData { get; } = new();
    public HouseData HouseData { get; } = new();
    public FishPresentData FishPresentData { get; } = new();
    public FishFeedTextData FishFeedTextData { get; } = new();
    public WordData WordData { get; } = new();
    public NgListData NgListData { get; } = new();
    public SeasonalFishingData SeasonalFishData { get; } = new();
    public GachaDateData GachaDateData { get; } = new();
    public GachaEventData GachaEventData { get; } = new();
    public RodCoinTradeData RodCoinTradeData { get; } = new();
    public MysteryIslandData MysteryIslandData { get; } = new();
    public InviteRewardData InviteRewardData { get; } = new();
    public FanShopData FanShopData { get; } = new();

    /// <summary>
    /// The order here is the order of loading, and each call builds a new list. A new table needs a
    /// place here as well as a property, or it is created but never loaded.
    /// </summary>
    public IReadOnlyList<MasterDataBase> Tables =>
    [
        itemData, areaData, areaPointData, areaUnlockData, fishData, fishAreaData, stoneData, miningAreaData, shopData, tradeShopData, gachaData,
        mapBoxData, harvestData, lostItemData, lostItemBoxData, eventData, absenceData, questData, textData, npcData, npcFriendData, npcPersonalData,
        interQuizData, achieveData, faqData, tipsData, seasonalEventData, seasonalRewardData, EventTimeData, HouseData, FishPresentData,
        FishFeedTextData, WordData, NgListData, SeasonalFishData, GachaDateData, GachaEventData, RodCoinTradeData, MysteryIslandData,
        InviteRewardData, FanShopData,
    ];
}
