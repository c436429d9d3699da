namespace Art;

/// <summary>Colours of the open ground in some sub-areas: a row of looks/regions.tsv.</summary>
/// <param name="Petal">Colour of the small flowers; null: none grow there.</param>
/// <param name="Cliff">Colour of walls of rock.</param>
/// <param name="Bare">Raised ground is rock as well.</param>
sealed record Region(string Name, string Grass, string Shade, string? Petal, string Cliff, bool Bare)
{
    public static readonly Region Meadow = new("meadow", "#98D873", "#63B552", "#FFFFFF", "#C9A078", false);

    /// <summary>By the sub-area's number.</summary>
    public static IReadOnlyDictionary<string, Region> Read(Table table) =>
        (from row in table.Rows
         let region = new Region(row["name"]!, row["grass"] ?? Meadow.Grass, row["shade"] ?? Meadow.Shade, row["petal"], row["cliff"] ?? Meadow.Cliff, row["cliff"] != null)
         from area in row["areas"]!.Split(' ')
         select (area, region)).ToDictionary(r => r.area, r => r.region);

    public void PaintGrass(Brush brush, CellShape grass)
    {
        brush.Line(grass.Edge, 5, Shade, lower: 2.5f);
        brush.Fill(grass.Fill, Shade, lower: 2.5f);
        brush.Fill(grass.Fill, Grass);
    }
}
