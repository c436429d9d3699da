namespace Game.MasterData;

public sealed record RodCoinTradeParam(int id, IReadOnlyList<int> itemIDs);

/// <summary>What is offered for rod coins.</summary>
public sealed class RodCoinTradeData()
    : Table<RodCoinTradeParam>("rodCoinTradeData", "IDが重複しています。", Begins.AtAnyRow, Continues.WhileIdIsEmptyOrSame)
{
    protected override RodCoinTradeParam Read(int id, IReadOnlyList<Row> rows) => new(id, [.. rows.Filled(2).Distinct()]);

    /// <summary>What a counter offers; nothing for an unknown id.</summary>
    public RodCoinTradeParam GetTradeParam(int id) => Find(id) ?? new(id, []);
}
