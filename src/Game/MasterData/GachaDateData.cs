/*
 * Tells which gachas are on offer by testing the periods anew at each call, so two calls can give
 * different answers.
 */
namespace Game.MasterData;

/// <summary>A period in which a gacha is offered; one gacha can have several.</summary>
public sealed record GachaDateParam(int id, int gachaID, DateTime startDate, DateTime endDate)
{
    public bool IsNow => MyUtil.GetTimeFlag(startDate, endDate);
}

public sealed class GachaDateData() : RowTable<GachaDateParam>("gachaDateData", "IDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    protected override GachaDateParam Read(int id, Row row) => new(id, row.Int(2), row.Date(3), row.Date(4));

    /// <summary>
    /// A gacha with two periods open at once appears twice in the list.
    /// </summary>
    public List<int> GetCurrentGachaIDs() => [.. records.Values.Where(period => period.IsNow).Select(period => period.gachaID)];

    /// <summary>
    /// Returns one open period of the gacha, or null when none is open.
    /// </summary>
    public GachaDateParam? GetCurrentGachaID(int gachaID) => records.Values.FirstOrDefault(period => period.gachaID == gachaID && period.IsNow);
}
