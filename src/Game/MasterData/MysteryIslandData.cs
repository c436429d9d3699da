using Engine;
using Game.Save;

namespace Game.MasterData;

/// <summary>What opens an island.</summary>
public enum TERM_TYPE { NONE, CHAP_FIRST, NOA_CLEAR, CHAP_THIRD, CHAP_FORTH, SEASON = 99 }

/// <param name="spawnerID">The fishing spot that gives its fish.</param>
/// <param name="needLv">Recommended power.</param>
/// <param name="offEvent">Event that begins when the boat sets off.</param>
/// <param name="dow">Day of the week, 0 for Sunday. The game does not read it.</param>
/// <param name="ticketNum">Tickets for one visit; of a season's two islands the ordinary one costs 1.</param>
public sealed record MysteryIslandParam(
    int id,
    string name,
    int areaID,
    int spawnerID,
    int needLv,
    int offEvent,
    int dow,
    int ticketID,
    int ticketNum,
    TERM_TYPE terms,
    int seasonParentID);

/// <summary>Islands that one visits by boat.</summary>
public sealed class MysteryIslandData() : RowTable<MysteryIslandParam>("mysteryIslandData", "謎の島のIDが重複しています。：id = {0}", Begins.AtNonZeroId)
{
    /// <summary>How many rainbow tickets stand in for one of an island's own.</summary>
    static readonly Dictionary<int, int> ticketData = new()
    {
        [ItemData.GREEN_ISLAND_TICKET] = 1,
        [ItemData.RED_ISLAND_TICKET] = 2,
        [ItemData.MAGIC_ISLAND_TICKET] = 2,
        [ItemData.SNOW_ISLAND_TICKET] = 2,
    };

    protected override MysteryIslandParam Read(int id, Row row) => new(
        id: id,
        name: row.Text(2),
        areaID: row.Int(3),
        spawnerID: row.Int(4),
        needLv: row.Int(5),
        offEvent: row.Int(6),
        dow: row.Int(7),
        ticketID: row.Int(8),
        ticketNum: row.Int(9),
        terms: (TERM_TYPE)row.Int(10),
        seasonParentID: row.Int(11));

    public MysteryIslandParam? GetIslandData(int id) => Find(id);

    public List<int> GetIslandIDs() => [.. records.Keys];

    public bool IsPlayable(int id) => Find(id) is { } island && UserData.Instance.islandData.IsPlayable(island);

    /// <summary>Rainbow tickets for one visit, -1 where they do not count.</summary>
    public int GetRainbowNum(int id) =>
        Find(id) is { } island && ticketData.TryGetValue(island.ticketID, out int weight) ? weight * island.ticketNum : -1;

    public MysteryIslandParam? GetSeasonIslandID(int seasonParentID, bool isNormal) =>
        records.Values.FirstOrDefault(island => island.seasonParentID == seasonParentID && island.ticketNum == 1 == isNormal);

    public Sprite? GetIslandImage(int id)
    {
        if (Find(id) is { } island) return Content.Sprite($"謎の島_釣り場イラスト{island.areaID}");
        Log.Warn($"遊漁船データにID:{id}が存在しません");
        return null;
    }
}
