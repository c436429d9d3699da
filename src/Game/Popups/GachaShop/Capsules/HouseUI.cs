using Engine;
using static Game.MasterData.ItemData;

namespace Game.Popups.GachaShop;

/// <summary>A room with all the furniture of one series in it.</summary>
public sealed class HouseUI : Component
{
    [Wired] List<Image> windows, lights;
    [Wired] Image floor, wall, largeMat, smallMat, table, tableAcce, aqua, stand, midFigure, largeFigure, partition;

    /// <summary>Furnishes the room with a series; where that has no piece, the place stays empty.</summary>
    public void UpdateVisual(int seriesID)
    {
        var items = GameMasterData.Instance.itemData;
        var series = items.GetInteriorIDsFromSeries(seriesID);
        Put(ItemCategory.FLOOR_H, floor);
        Put(ItemCategory.WALL, wall);
        Put(ItemCategory.WINDOW, windows);
        Put(ItemCategory.LIGHT, lights);
        Put(ItemCategory.MATTE_L, largeMat);
        Put(ItemCategory.MATTE_S, smallMat);
        Put(ItemCategory.TABLE, table);
        Put(ItemCategory.TABLETOP, tableAcce);
        Put(ItemCategory.FISH_TANK, aqua);
        Put(ItemCategory.TROPHY_SHELF, stand);
        Put(ItemCategory.FIGURE_S, midFigure);
        Put(ItemCategory.FIGURE_L, largeFigure);
        Put(ItemCategory.PARTITION, partition);

        void Put(ItemCategory category, params IEnumerable<Image> places)
        {
            foreach (var place in places) place.Sprite = series.TryGetValue(category, out var ids) ? items.GetItemSprite(ids[0]) : null;
        }
    }
}
