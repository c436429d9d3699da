using System.Globalization;
using SkiaSharp;

namespace Art;

/// <summary>
/// The ground of a map in content/maps: "ground/island/3,4" is the square of 1024 units in column 3 and row 4 from the
/// upper left of the drawing, with "/waves" the other picture of its foam, and "ground/island" all of it.
/// </summary>
sealed class Grounds(IEnumerable<string> folders, Table regions, Func<string, Picture?> look) : IFamily
{
    const string Prefix = "ground/", Waves = "waves";

    /// <summary>Edge of a square in cells.</summary>
    const int Square = 16;

    readonly Dictionary<string, Lazy<(MapCells Cells, IslandPainter Painter)>> maps = folders.Where(Directory.Exists)
        .SelectMany(folder => Directory.EnumerateFiles(folder, "*.svg"))
        .DistinctBy(Path.GetFileNameWithoutExtension)
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file)!, file => new Lazy<(MapCells, IslandPainter)>(() =>
        {
            var cells = new MapCells(file);
            return (cells, new IslandPainter(cells, regions, look));
        }));

    public string Name => "ground";

    public IEnumerable<string> Names => maps.Keys.Select(map => Prefix + map);

    public Picture? Find(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal)) return null;
        var words = name[Prefix.Length..].Split('/');
        if (!maps.TryGetValue(words[0], out var map)) return null;
        var (cells, painter) = map.Value;
        switch (words)
        {
            case [_]: return Part(cells.Area, painter.Paint);
            case [_, var place, .. var rest] when place.Split(',') is [var column, var row]:
                var square = SKRectI.Create(cells.Area.Left + Square * int.Parse(column, CultureInfo.InvariantCulture), cells.Area.Top + Square * int.Parse(row, CultureInfo.InvariantCulture), Square, Square);
                return Part(square, rest is [Waves] ? painter.PaintWaves : painter.Paint);
            default: return null;
        }
    }

    static Picture Part(SKRectI cells, Action<SKCanvas, SKRectI> paint) => new(cells.Width * Shore.Cell, cells.Height * Shore.Cell, canvas => paint(canvas, cells));
}
