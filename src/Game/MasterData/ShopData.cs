/*
 * Builds a shop from a run of rows with the same or an empty id: the first row gives name and
 * category, while all of them add items.
 */
namespace Game.MasterData;

public sealed record ShopParam(string name, int id, ShopData.ShopCategory category, IReadOnlyList<int> itemIDList);

/// <summary>What shops sell. Prices stand with the items.</summary>
public sealed class ShopData()
    : Table<ShopParam>("shopData", "ショップIDが重複しています！！: id = {0}", Begins.AtAnyRow, Continues.WhileIdIsEmptyOrSame)
{
    public enum ShopCategory { TURI, FOOD, FANCY, COOK, TICKET, VENDING_MACHINE, BOAT, HOUSE }

    /// <summary>
    /// Zeros in column 4 are dropped, but an item listed twice stays twice.
    /// </summary>
    protected override ShopParam Read(int id, IReadOnlyList<Row> rows) =>
        new(rows[0].Text(3), id, (ShopCategory)rows[0].Strict(2), rows.Filled(4));

    public ShopParam? GetShopData(int id) => Find(id);
}
