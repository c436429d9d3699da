namespace Art;

/// <summary>How the open ground looks in some sub-areas: a row of looks/regions.tsv.</summary>
/// <param name="Flowers">Colours of the flowers in its drifts; none grow where there are none.</param>
/// <param name="Fallen">Colours of the leaves or petals that lie about.</param>
/// <param name="Cliff">Colour of banks and walls of rock.</param>
/// <param name="Paving">The surface of its roads and squares: a row of looks/pavings.tsv.</param>
/// <param name="Water">A row of looks/waters.tsv.</param>
sealed record Region(string Grass, string Shade, string[] Flowers, string[] Fallen, string Cliff, string Sand, string Paving, string Water)
{
    public static readonly Region Meadow =
        new("#98D873", "#63B552", ["#FFFFFF", "#FFD95A", "#F9A8BE", "#FFFFFF"], [], "#C9A078", Shore.YellowSand[0], "earth", "blue");

    /// <summary>A row of looks/pavings.tsv that lies everywhere in place of grass.</summary>
    public string? Cover { get; private init; }

    /// <summary>Colour of raised ground, where that is bare.</summary>
    public string? Top { get; private init; }

    /// <summary>Reads the regions, by sub-area number. An empty cell takes the meadow's value.</summary>
    public static IReadOnlyDictionary<string, Region> Read(Table table) =>
        (from row in table.Rows
         let region = new Region(
             row["grass"] ?? Meadow.Grass, row["shade"] ?? Meadow.Shade, Words(row["flowers"]) ?? Meadow.Flowers, Words(row["fallen"]) ?? [],
             row["cliff"] ?? Meadow.Cliff, row["sand"] ?? Meadow.Sand, row["paving"] ?? Meadow.Paving, row["water"] ?? Meadow.Water)
         { Cover = row["cover"], Top = row["top"] }
         from area in row["areas"]!.Split(' ')
         select (area, region)).DistinctBy(r => r.area).ToDictionary(r => r.area, r => r.region);

    static string[]? Words(string? cell) => cell is "none" ? [] : cell?.Split(' ');
}
