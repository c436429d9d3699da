using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>Small arcs that drift to and fro on open water, in one cell of four.</summary>
public sealed class Ripples : Component
{
    const float Cell = OutsideArea.TILE_SIZE, Way = 8, DriftTime = 3.2f;

    /// <summary>The height of the view beyond which ripples are left out: they would only flicker.</summary>
    const float Farthest = 2000;

    readonly Dictionary<(int X, int Y), Ripple> shown = [];
    readonly List<(int, int)> gone = [];
    (int, int, int, int) seen;

    /// <summary>Whether a place, counted from this object, is open water.</summary>
    public Func<Vector2, bool>? IsOpen { get; set; }

    protected override void LateStep()
    {
        var view = MapView.Seen;
        bool isFar = view.Size.Y > Farthest;
        var (left, low) = OutsideArea.CellOf(view.Min - Object.World);
        var (right, high) = OutsideArea.CellOf(view.Max - Object.World);
        var span = isFar ? default : (left - 1, low, right + 1, high + 1);
        if (span != seen) Show(span);
        float phase = (float)(Clock.Now / DriftTime % 1);
        foreach (var ripple in shown.Values) ripple.Drift(phase);
    }

    void Show((int Left, int Low, int Right, int High) span)
    {
        seen = span;
        gone.Clear();
        foreach (var (x, y) in shown.Keys) if (x < span.Left || x > span.Right || y < span.Low || y > span.High) gone.Add((x, y));
        foreach (var at in gone)
        {
            shown[at].Image.Object.Destroy();
            shown.Remove(at);
        }
        if (span == default) return;
        for (int y = span.Low; y <= span.High; y++)
            for (int x = span.Left; x <= span.Right; x++)
                if (Hash(x, y) % 4 == 0 && !shown.ContainsKey((x, y)) && IsFree(x, y)) shown[(x, y)] = Make(x, y);
    }

    bool IsFree(int x, int y)
    {
        var at = new Vector2(x + 0.5f, y + 0.5f) * Cell;
        foreach (var beside in (ReadOnlySpan<Vector2>)[new(0, 0), new(-Cell, 0), new(Cell, 0), new(0, -Cell), new(0, Cell)])
            if (IsOpen?.Invoke(at + beside) != true) return false;
        return true;
    }

    Ripple Make(int x, int y)
    {
        uint chance = Hash(x, y) >> 8;
        var at = new Vector2(x + 0.3f + chance % 40 / 100f, y + 0.3f + chance / 64 % 40 / 100f) * Cell;
        var image = new GameObject("Ripple", Object) { Local = at }.Add<Image>();
        (image.Sprite, image.Order) = (Content.Sprite("ripple"), 1);
        return new(image, at.X, chance % 100 / 100f);
    }

    static uint Hash(int x, int y)
    {
        uint hash = (uint)(x * 7349 + y * 9151) * 2654435761u;
        return hash ^ hash >> 15;
    }

    readonly record struct Ripple(Image Image, float Middle, float Phase)
    {
        public void Drift(float phase) => Image.Object.X = Middle + Way * MathF.Sin((phase + Phase) * MathF.Tau);
    }
}
