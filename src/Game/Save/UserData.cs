using Engine;
using Game.Server;
using Game.Ui;
using Microsoft.Data.Sqlite;

namespace Game.Save;

/// <summary>
/// All that the player owns and has done, in stores, one for each feature. It loads them when it is first asked for
/// and writes what changed in a step at the step's end, all of it in one transaction.
/// </summary>
public sealed partial class UserData : Singleton<UserData>
{
    /// <summary>Seconds from a write that failed to the next try.</summary>
    const float RetrySec = 5;

    /// <summary>The instance that writes at the end of each step, once there is one.</summary>
    static UserData? running;

    /// <summary>The stores, in the order in which they are filled and loaded: later ones ask earlier ones.</summary>
    readonly UserDataStateBase[] stores;

    /// <summary>
    /// The areas from which all stores were read. Only into these may they be written: not into a file that has taken
    /// their place, and not when only a part of them could be read.
    /// </summary>
    IReadOnlyList<MySQL>? loaded;

    bool isPending;     // something is to be written although no store says so, or could not be written
    bool isTold;

    /// <summary>When the next write is tried; null while writes succeed.</summary>
    double? retryAt;

    /// <summary>What kept the stores from loading.</summary>
    Exception? failure;

    public UserData() => stores =
    [
        systemData, mainData, itemData, eventData, TimeEventData, questData, aquaData, fishData, fishItemData, areaUnlockData,
        effectData, mapBoxData, lostItemData, harvestData, achieveData, npcFriendData, seasonalData, tankData, feedTextData,
        islandData, GachaEventData, LogData, FanShopData, profileData,
    ];

    public UserSystemData systemData { get; } = new();
    public UserMainData mainData { get; } = new();
    public UserEventData eventData { get; } = new();
    public UserTimeEventData TimeEventData { get; } = new();
    public UserQuestData questData { get; } = new();
    public UserAquaData aquaData { get; } = new();
    public UserItemData itemData { get; } = new();
    public UserFishData fishData { get; } = new();
    public UserFishItemData fishItemData { get; } = new();
    public UserAreaUnlockData areaUnlockData { get; } = new();
    public UserEffectData effectData { get; } = new();
    public UserMapBoxData mapBoxData { get; } = new();
    public UserLostItemData lostItemData { get; } = new();
    public UserHarvestData harvestData { get; } = new();
    public UserAchieveData achieveData { get; } = new();
    public UserNpcFriendData npcFriendData { get; } = new();
    public UserSeasonalData seasonalData { get; } = new();
    public UserTankData tankData { get; } = new();
    public UserFeedTextData feedTextData { get; } = new();
    public UserProfileData profileData { get; } = new();
    public UserIslandData islandData { get; } = new();
    public UserGachaEventData GachaEventData { get; } = new();
    public UserLogData LogData { get; } = new();
    public UserFanShopData FanShopData { get; } = new();

    /// <summary>The save was damaged where the player can do without, and the stores hold the rest.</summary>
    public bool IsTorn => stores.Any(store => store.IsTorn);

    protected override int StepOrder => 200;

    protected override void Awake()
    {
        App.Quitting += OnQuitting;
        ServerAccessManager.Player = new ServerPlayer(this);
        running = this;
        try { LoadAllState(); }
        catch (Exception e) { (failure, loaded) = (e, null); }
    }

    /// <summary>New stores, read from the areas that are open now. Throws when one of them cannot be loaded.</summary>
    public static void Reload()
    {
        running.Alive()?.Object.Destroy();
        if (Instance.failure is { } failure) throw new InvalidDataException($"a store cannot be loaded: {failure}");
    }

    /// <summary>Marks the save as changed after a key was set directly; it reaches the file with all else that this step changes.</summary>
    public static void SaveSoon()
    {
        if (running.Alive() is { } user && user.loaded == MySqlLiteManager.Areas) user.isPending = true;
        else MySQL.Flush(MySqlLiteManager.Areas);
    }

    /// <summary>Writes the save at once, for callers that are about to read the file.</summary>
    public static void SaveNow()
    {
        SaveSoon();
        if (running.Alive() is { isPending: true } user) user.TrySave();
    }

    protected override void OnDestroy() => App.Quitting -= OnQuitting;

    /// <summary>Reads all stores from the save; a save without a player gets one first.</summary>
    public void LoadAllState()
    {
        loaded = null;
        if (MySqlLiteManager.so.data.Get("initFlg", 0) != 1) createPlayData();
        foreach (var store in stores) store.Load();
        mainData.UserPowerUpdate();
        systemData.MendLooks();
        loaded = MySqlLiteManager.Areas;
        isTold = false;
    }

    /// <summary>A new player's save, with all that the player begins with.</summary>
    void createPlayData()
    {
        Log.Debug("プレイデータ作成！！");
        foreach (var store in stores) store.createPlayData();
        npcFriendData.StartFriend(1);
        npcFriendData.StartFriend(2);
        foreach (var (first, last, step, count) in starterItems)
            for (int id = first; id <= last; id += step) itemData.AddItem(id, count);
        mainData.UserPowerUpdate();
        MySqlLiteManager.so.data["initFlg"] = 1;
        Try(Write);
    }

    static readonly (int First, int Last, int Step, int Count)[] starterItems =
    [
        (20001, 31001, 1000, 2),        // furniture
        (31002, 31004, 1, 1),
        (32001, 32001, 1, 2),
        (5001, 5010, 1, 1),             // outfits
        (3001, 3001, 1, 1),             // the rod
        (4001, 4001, 1, 1),             // the boat
        (6001, 6004, 1, 1),             // themes, backs and floors of ponds
        (7001, 7002, 1, 1),
        (8001, 8002, 1, 1),
        (10001, 10005, 1, 10),          // what decorates them
    ];

    /// <summary>The save cycle. A step in which nothing changed costs a look at the flags.</summary>
    protected override void LateStep()
    {
        if ((isPending || HasChanges()) && !(Clock.Now < retryAt)) TrySave();
    }

    void TrySave() => Try(Save);

    /// <summary>Runs a write. If the disk is full or refuses, the player hears of it once, and all is written when it works again.</summary>
    void Try(Action write)
    {
        try
        {
            write();
            if (retryAt is not null) PassingNote.Show("またセーブできるように\nなりました。");
            retryAt = null;
        }
        catch (SqliteException e)
        {
            bool isKnown = retryAt is not null;
            retryAt = Clock.Now + RetrySec;
            if (isKnown) return;
            Log.Error($"the save cannot be written: {e.Message}");
            Run(CannotSavePop.Tell(() => retryAt is not null));
        }
    }

    bool HasChanges()
    {
        foreach (var store in stores)
            if (store.isUpdate) return true;
        return false;
    }

    /// <summary>Brings the file level with the stores: all that changed is there afterwards, or nothing of it.</summary>
    public void Save()
    {
        if (loaded == MySqlLiteManager.Areas) Write();
        else if (!isTold)
        {
            Log.Error("MainEngine.Instance.so == null");
            isTold = true;
        }
    }

    void Write()
    {
        if (systemData.isUpdate || tankData.isUpdate) ServerAccessManager.Instance.SendProfileRequest();
        isPending = true;
        foreach (var store in stores)
            if (store.isUpdate) store.Save();
        MySQL.Flush(MySqlLiteManager.Areas);
        isPending = false;
    }

    void OnQuitting()
    {
        systemData.AddPlayTime();
        isPending = true;       // the play time raises no flag
        if (retryAt is not null) retryAt = 0;
    }
}
