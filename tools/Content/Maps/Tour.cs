using System.Numerics;
using Engine;
using Game.World;

namespace ContentTool;

/// <summary>Travels to every sub-area and room, and takes a picture of each.</summary>
sealed class Tour : ICommand
{
    const int Columns = 4, Rows = 2;
    const float Margin = 150, Closest = 630, Farthest = 1700;

    readonly List<(string Name, Picture Picture)> taken = [];
    string folder = "";
    int sheets;

    public string Name => "tour";
    public string About => "[AREA ...] [--out DIR] [--single]: pictures of all sub-areas and rooms, eight on a sheet, or of the named ones";

    public int Run(string[] args)
    {
        int at = Array.IndexOf(args, "--out");
        folder = at >= 0 ? args[at + 1] : Path.Combine("artifacts", "tour");
        Directory.CreateDirectory(folder);
        bool single = args.Contains("--single");
        var wanted = args.Where((a, i) => (at < 0 || i < at || i > at + 1) && int.TryParse(a, out _)).Select(int.Parse).ToList();
        var stops = new Queue<int>(wanted.Count > 0 ? wanted : [.. SubAreas.Keys.Order(), .. Maps.RoomIDs]);
        AreaManager? areas = null;
        VirtualCamera? eye = null;
        int settle = 0, place = 0;

        NewWorld.Run(world =>
        {
            areas = world;
            eye = new GameObject("Eye").Add<VirtualCamera>();
            Camera.Main.Cuts = true;
        }, Next);
        Flush(single);
        return 0;

        void Next()
        {
            if (settle-- > 0) return;
            if (place != 0)
            {
                int shown = place;
                Capture.Take(picture => Keep(shown, picture, single));
                place = 0;
                settle = 1;
                return;
            }
            if (!stops.TryDequeue(out place))
            {
                App.Quit();
                return;
            }
            foreach (var room in areas!.Object.All<InsideArea>()) room.Active = room.m_id == place;
            var seen = SubAreas.TryGetValue(place, out var outline) ? outline : RoomView(place);
            eye!.Object.World = seen.Centre - new Vector2(0, MapLayer.SOLES);
            eye.Size = Math.Clamp(Math.Max(seen.Size.Y / 2, seen.Size.X / 2 * 1120 / 640) + Margin, Closest, Farthest);
            eye.Snap();
            settle = 3;
        }
    }

    static Dictionary<int, Rect> SubAreas { get; } = Maps.Island.Shapes("areas").GroupBy(shape => int.Parse(shape.Name)).ToDictionary(area => area.Key, area => Around(area));

    static Rect RoomView(int id)
    {
        var cells = Around([.. Maps.Room(id).Shapes("floor"), .. Maps.Room(id).Shapes("water"), .. Maps.Room(id).Shapes("sand")]);
        return new(cells.Min + AreaManager.INSIDE_POS, cells.Max + AreaManager.INSIDE_POS + new Vector2(0, 200));
    }

    static Rect Around(IEnumerable<MapShape> shapes)
    {
        var points = shapes.SelectMany(shape => shape.Outlines).SelectMany(outline => outline).ToList();
        return new(new(points.Min(p => p.X), points.Min(p => p.Y)), new(points.Max(p => p.X), points.Max(p => p.Y)));
    }

    void Keep(int id, Picture picture, bool single)
    {
        taken.Add(($"{id}", picture));
        if (single || taken.Count == Columns * Rows) Flush(single);
    }

    void Flush(bool single)
    {
        if (taken.Count == 0) return;
        string file = Path.Combine(folder, single ? $"{taken[0].Name}.png" : $"tour-{++sheets:00}.png");
        var sheet = taken[0].Picture;
        if (!single)
        {
            sheet = new Picture(Columns * 480, Rows * 840);
            for (int i = 0; i < taken.Count; i++) sheet.Put(taken[i].Picture.Fit(476, 836), i % Columns * 480, i / Columns * 840);
        }
        File.WriteAllBytes(file, sheet.ToPng());
        Console.WriteLine($"{file}: {string.Join(" ", taken.Select(t => t.Name))}");
        taken.Clear();
    }
}
