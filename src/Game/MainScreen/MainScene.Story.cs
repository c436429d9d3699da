using Engine;

namespace Game.MainScreen;

/// <summary>
/// Windows that conversations and points of the map open. Each feature puts its own in place of the line here; until then
/// the story goes on as if the player had closed it at once.
/// </summary>
public sealed partial class MainScene
{
    public void FishPassPopOpen(int fishID, int count, float under, float over) => GoOnWithout($"fish {fishID} × {count}");
    public void ItemPassPopOpen(int itemID, int count) => GoOnWithout($"item {itemID} × {count}");
    public void TutrialPopOpen(int type, bool isMenu) => GoOnWithout($"tutorial {type}");
    public void ShopPopOpen(int shopID) => GoOnWithout($"shop {shopID}");
    public void TradeShopOpen(int shopID) => GoOnWithout($"trade {shopID}");
    public void ItemSellPopOpen() => GoOnWithout("selling");
    public void TankPopOpen(int type) => GoOnWithout($"tank {type}");
    public void RebuildPopOpen() => GoOnWithout("rebuilding");
    public void IslandSelPopOpen() => GoOnWithout("islands");
    public void ZukanCompletePopOpen() => GoOnWithout("picture book");
    public void MapBoxPopOpen() => GoOnWithout("box");

    public void CpuPresentPopOpen(int npcID) => _gameManager.CpuPresentPopCansel();

    void GoOnWithout(string window)
    {
        Log.Warn($"no window yet: {window}");
        _gameManager.Run(_gameManager.PopClose());
    }
}
