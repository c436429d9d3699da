namespace Game.MasterData;

/// <param name="bgmName">Music of the area; empty keeps what plays.</param>
/// <param name="shopList">Icons of what the area offers, for the world map.</param>
public sealed record AreaParam(
    string name,
    int id,
    AreaData.AreaType type,
    string fileName,
    string bgmName,
    AreaData.WeatherType weatherType,
    IReadOnlyList<AreaData.AreaIconType> shopList);

/// <summary>Every area of the map, every room and cave floor.</summary>
public sealed class AreaData() : RowTable<AreaParam>("areaData", "エリアIDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    public enum AreaType { OUTSIDE, INSIDE }

    public enum WeatherType
    {
        NONE, RAIN, THUNDER, SNOW, BLIZZARD, FOG, STEAM, MEMORY, STORM,
        SEASON_MIN = 100, SEASON_BLOSSOM, SEASON_RAIN, SEASON_NIGHT, MAIN_NIGHT, DEEPFOG, ENDING_3RD,
    }

    public enum AreaIconType { TURI, FANCY, YADO, SELL, BOAT, COOK, MINING }

    protected override AreaParam Read(int id, Row row) => new(
        id: id,
        name: row.Text(2),
        type: (AreaType)row.Strict(3),
        fileName: row.Text(4),
        bgmName: row.Text(5),
        weatherType: (WeatherType)row.Strict(6, empty: -1),
        shopList: [.. row.Ints(7).Select(icon => (AreaIconType)icon)]);

    public AreaParam? GetAreaData(int id) => Find(id);
}
