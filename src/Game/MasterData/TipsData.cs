namespace Game.MasterData;

/// <param name="itemID">Item whose picture goes with it.</param>
public sealed record TipsParam(int id, string title, string exp, int itemID);

/// <summary>Hints for the loading screen.</summary>
public sealed class TipsData() : RowTable<TipsParam>("tipsData", "tipsIDが重複しています！;id = {0}", Begins.AtNonZeroId)
{
    protected override TipsParam Read(int id, Row row) => new(id, row.Text(2), row.Text(3), row.Int(4));

    /// <summary>Any hint, each with the same chance; null only when there is none.</summary>
    public TipsParam? GetTipsData() => AnyRecord();
}
