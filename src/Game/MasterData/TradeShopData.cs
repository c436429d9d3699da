using System.Numerics;

namespace Game.MasterData;

public sealed record PassItemParam(int id, int count);

/// <param name="id">The item received, <paramref name="count"/> at a time.</param>
/// <param name="passItemList">What one trade costs.</param>
public sealed record TradeItemParam(int id, int count, IReadOnlyList<PassItemParam> passItemList);

/// <param name="pos">Where it stands on the map.</param>
public sealed record TradeShopParam(string name, int id, TradeShopData.TradeShopCategory category, Vector2 pos, IReadOnlyList<TradeItemParam> tradeItem);

/// <summary>Places that trade things for other things.</summary>
public sealed class TradeShopData()
    : Table<TradeShopParam>("tradeShopData", "交換所IDが重複しています！！: id = {0}", Begins.AtAnyRow, Continues.WhileIdIsEmptyOrSame)
{
    public enum TradeShopCategory { NORMAL, MINING }

    protected override TradeShopParam Read(int id, IReadOnlyList<Row> rows)
    {
        var first = rows[0];
        return new(first.Text(3), id, (TradeShopCategory)first.Strict(2), new(first.Int(4), first.Int(5)),
        [
            .. from row in rows
            where row.Int(6) != 0
            select new TradeItemParam(row.Int(6), row.Int(8), [.. Price(row)]),
        ]);
    }

    /// <summary>Three cells for each thing: item, its name for people, quantity.</summary>
    static IEnumerable<PassItemParam> Price(Row row)
    {
        for (int item = 9; item < row.Width && !row.IsEmpty(item); item += 3) yield return new(row.Int(item), row.Int(item + 2));
    }

    public TradeShopParam? GetTradeShopData(int id) => Find(id);
}
