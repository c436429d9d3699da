using System.Numerics;

namespace Engine;

/// <summary>Finds what takes a touch, from the front to the back, in the order in which things are drawn.</summary>
static class HitTest
{
    /// <summary>A button takes hits on at least this width and height, also where its picture is smaller.</summary>
    const float LeastButton = 56;

    static readonly List<DrawOrder.Entry> entries = [];     // a stack: each scope takes its part off again

    /// <summary>Collects what lies under a place of the canvas; things of the world are touched where the camera shows them.</summary>
    public static void Collect(Vector2 canvas, List<GameObject> found)
    {
        DrawOrder.GatherRoots(entries, onlyHits: true);
        TakeOff(0, Camera.Current?.ToWorld(canvas) ?? canvas, canvas, found);
    }

    static void TakeOff(int start, Vector2 at, Vector2 canvas, List<GameObject> found)
    {
        for (int i = entries.Count - 1; i >= start; i--)
        {
            var entry = entries[i];
            entries.RemoveRange(i, entries.Count - i);
            if (entry.Drawn is { Hit: true } drawn)
            {
                if (Covers(drawn, at) && !found.Contains(drawn.Object)) found.Add(drawn.Object);
            }
            else if (entry.Scope is { } scope)
            {
                var group = scope.Group;
                var inside = group is { Canvas: true } ? canvas : at;
                if (group is { Clip: true } && !Contains(scope, scope.Size, scope.Pivot, inside)) continue;
                DrawOrder.Gather(scope, entries, onlyHits: true);
                TakeOff(i, inside, canvas, found);
            }
        }
    }

    static bool Covers(Drawn drawn, Vector2 at)
    {
        var o = drawn.Object;
        var (size, pivot) = drawn.Frame;
        if (o.Get<Button>() is not null)
        {
            var more = Vector2.Max(new Vector2(LeastButton) - size, Vector2.Zero);
            pivot = (pivot * size + more / 2) / (size + more);
            size += more;
        }
        return Contains(o, size, pivot, at);
    }

    static bool Contains(GameObject o, Vector2 size, Vector2 pivot, Vector2 at)
    {
        if (!Matrix3x2.Invert(o.ToWorld, out var inverse)) return false;
        var p = Vector2.Transform(at, inverse) + pivot * size;
        return p.X >= 0 && p.Y >= 0 && p.X <= size.X && p.Y <= size.Y;
    }
}
