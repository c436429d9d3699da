/*
 * Builds each event from a first row with its dates and the rows below it that leave the id empty,
 * each of which can add a gacha.
 */
namespace Game.MasterData;

public sealed record GachaEventParam(int ID, DateTime StartDate, DateTime EndDate, IReadOnlyList<int> GachaIDList);

/// <summary>Events in which gachas pay event coins. The first row of an id stays.</summary>
public sealed class GachaEventData()
    : Table<GachaEventParam>("gachaEventData", "IDが重複しています！！: id = {0}", Begins.AtFilledId, Continues.WhileIdIsEmpty)
{
    protected override bool FirstWins => true;

    /// <summary>
    /// Both dates must parse or there is no record; rows with an empty gacha cell are skipped.
    /// </summary>
    protected override GachaEventParam? Read(int id, IReadOnlyList<Row> rows) =>
        rows[0].TryDate(2, out var start) && rows[0].TryDate(3, out var end)
            ? new(id, start, end, [.. rows.Where(row => !row.IsEmpty(4)).Select(row => row.Int(4))])
            : null;

    public GachaEventParam? GetGachaEventParam(int id) => Find(id);

    public IReadOnlyDictionary<int, GachaEventParam> GetGachaEventParams() => Records;
}
