namespace Game.MasterData;

/// <param name="id">Also the id of the map point that offers it.</param>
/// <param name="price">In coins.</param>
/// <param name="isMain">On the main route.</param>
/// <param name="no">The number under which the unlock is counted.</param>
public sealed record AreaUnlockParam(int id, int price, string name, bool isMain, int no);

/// <summary>Places where a payment opens the way to further areas.</summary>
public sealed class AreaUnlockData() : RowTable<AreaUnlockParam>("areaUnlockData", "エリア開放IDが重複しています！！: id = {0}", Begins.AtAnyRow)
{
    protected override int IdColumn => 0;

    protected override AreaUnlockParam Read(int id, Row row) => new(
        id: id,
        price: row.Int(1),
        name: row.Text(2),
        isMain: row.Flag(3),
        no: row.Int(4));

    public AreaUnlockParam? GetAreaUnlockData(int id) => Find(id);
}
