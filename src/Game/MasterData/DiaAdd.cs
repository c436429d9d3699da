namespace Game.MasterData;

/// <summary>What diamonds are given for.</summary>
public enum DiaAdd
{
    None,
    Fountain = 49,
    MapTreasure,
    MiningBoss,
    MiningBigBoss,
    MiningTreasure,
    ScenarioReward,
    SubQuestReward,
    ZukanCompReward,
    EventQuestReward,
    EventPointReward,
    InviteRewardTo,
    InviteRewardFrom,
    System,
}

/// <param name="Id">What the game server calls the reason.</param>
public readonly record struct DiaAddRow(int Id, int PayDia, int FreeDia);

public static class DiaAddExtension
{
    /// <summary>The amounts that windows show. The game server grants by the same table.</summary>
    public static readonly OrderedDictionary<DiaAdd, DiaAddRow> DiaAddList = new()
    {
        [DiaAdd.Fountain] = new(100, 0, 100),
        [DiaAdd.MapTreasure] = new(101, 0, 150),
        [DiaAdd.MiningBoss] = new(102, 0, 300),
        [DiaAdd.MiningBigBoss] = new(103, 0, 1000),
        [DiaAdd.MiningTreasure] = new(104, 0, 300),
        [DiaAdd.ScenarioReward] = new(105, 0, 300),
        [DiaAdd.SubQuestReward] = new(106, 0, 50),
        [DiaAdd.ZukanCompReward] = new(107, 0, 3000),
        [DiaAdd.EventQuestReward] = new(108, 0, 50),
        [DiaAdd.EventPointReward] = new(109, 0, 300),
        [DiaAdd.InviteRewardTo] = new(110, 0, 1000),
        [DiaAdd.InviteRewardFrom] = new(111, 0, 1000),
        [DiaAdd.System] = new(999, 0, 0),
    };

    public static int Id(this DiaAdd reason) => DiaAddList[reason].Id;
    public static int PayDia(this DiaAdd reason) => DiaAddList[reason].PayDia;
    public static int FreeDia(this DiaAdd reason) => DiaAddList[reason].FreeDia;
}

public static class DiaAddUtil
{
    public static DiaAdd FindDiaAdd(int id) => DiaAddExtension.DiaAddList.FirstOrDefault(row => row.Value.Id == id).Key;
}
