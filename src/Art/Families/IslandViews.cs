using Engine;
using SkiaSharp;

namespace Art;

/// <summary>A small view of an island that one travels to, painted from its map: "謎の島_釣り場イラスト" and the number of its area.</summary>
sealed class IslandViews(Table islands, Func<string, Picture?> look) : IFamily
{
    const string Prefix = "謎の島_釣り場イラスト";
    const float Width = 480, Height = 340, Round = 20;

    /// <summary>The part of the world that a view shows, from the map's origin.</summary>
    static readonly SKRect Shown = SKRect.Create(-816, -680, 1632, 1156);

    readonly HashSet<string> areas = [.. islands.Rows.Select(row => row["area"]!)];

    public string Name => "islands";
    public IEnumerable<string> Names => areas.Select(area => Prefix + area);

    public Picture? Find(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal) || !areas.Contains(name[Prefix.Length..])) return null;
        string area = name[Prefix.Length..];
        return new(Width, Height, canvas =>
        {
            using var frame = new SKRoundRect(new(0, 0, Width, Height), Round);
            canvas.ClipRoundRect(frame, antialias: true);
            canvas.Scale(Width / Shown.Width);
            canvas.Translate(-Shown.Left, -Shown.Top);
            if (MapDrawing.Load($"rooms/{area}") is not { } map || look($"ground/{area}") is not { } ground) return;
            canvas.Save();
            canvas.Translate(map.View.Min.X, -map.View.Max.Y);
            ground.Draw(canvas);
            canvas.Restore();
            foreach (var thing in map.Things("things").OrderByDescending(thing => thing.At.Y - thing.Size.Y / 2)) Stand(canvas, thing, map["look"]);
        });
    }

    /// <summary>Paints a thing as wide as its place, with its ground line on the place's lower edge.</summary>
    void Stand(SKCanvas canvas, MapThing thing, string? room)
    {
        if (look($"thing/{thing.Kind} {thing["look"]} | {room}") is not { } picture) return;
        float scale = thing.Size.X / picture.Width;
        canvas.Save();
        canvas.Translate(thing.At.X - picture.Pivot.X * scale, -(thing.At.Y - thing.Size.Y / 2) - picture.Pivot.Y * scale);
        canvas.Scale(scale);
        picture.Draw(canvas);
        canvas.Restore();
    }
}
