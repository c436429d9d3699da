using System.Numerics;

namespace Game.World;

/// <summary>
/// Keeps walkers on land and boats on water, cell by cell. Land and water meet on sand only.
/// </summary>
/// <param name="On">What the traveller stands on.</param>
/// <param name="Reach">Half the edge of the square that he needs.</param>
/// <param name="Foot">How far below his place the ground counts.</param>
public sealed record Footing(AreaBase Area, TileTag On, float Reach, float Foot)
{
    /// <summary>How far the walker is led away from a wall in a step.</summary>
    const float Ease = 1;

    /// <summary>
    /// Where a step leads. Whoever has come nearer to a wall or to the water than he may, off a beach or pushed by a thing,
    /// is not thrown back: he needs no more room than he has, and gets away from it little by little. So nobody trembles at a
    /// wall, and nobody gets stuck in a corner.
    /// </summary>
    public Vector2 Step(Vector2 from, Vector2 way)
    {
        var (room, away) = Room(from);
        var fitted = this with { Reach = room };
        var step = Willing(fitted.Nearest(from, from + way) - from, way);
        if (room < Reach && Vector2.Dot(away, way) >= 0) step += away * Math.Min(Ease, Reach - room);
        foreach (var part in (ReadOnlySpan<Vector2>)[step, step with { X = 0 }, step with { Y = 0 }])
            if (IsFree(Area.GetAreaTag(from.X + part.X, from.Y + part.Y))) return from + part;
        return from;
    }

    /// <summary>Whether the walker has all the room that he needs at a place.</summary>
    public bool Fits(Vector2 at) => Obstacle(at) is null && Room(at).Room >= Reach;

    /// <summary>How much room there is up to the nearest cell in the way, at most what he needs, and which way leads from it.</summary>
    (float Room, Vector2 Away) Room(Vector2 at)
    {
        float tile = Area.GetTileSize(), half = (int)tile / 2, room = Reach;
        var away = Vector2.Zero;
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++)
            {
                if ((x, y) == (0, 0) || Obstacle(at + new Vector2(x, y) * tile) is not { } cell) continue;
                var gap = Vector2.Abs(cell - at) - new Vector2(half);
                if (Math.Max(gap.X, gap.Y) >= room) continue;
                room = Math.Max(0, Math.Max(gap.X, gap.Y));
                away = gap.X > gap.Y ? new(-x, 0) : new(0, -y);
            }
        return (room, away);
    }

    /// <summary>The place nearest to where he wants to go at which he can stand.</summary>
    public Vector2 Nearest(Vector2 from, Vector2 to)
    {
        float tile = Area.GetTileSize(), half = (int)tile / 2;
        float sx = to.X >= from.X ? 1 : -1, sy = to.Y >= from.Y ? 1 : -1;
        var beside = Obstacle(to + new Vector2(sx, 0) * tile);
        var ahead = Obstacle(to + new Vector2(0, sy) * tile);
        float x = Keep(from.X, to.X, sx, beside?.X, half), y = Keep(from.Y, to.Y, sy, ahead?.Y, half);

        var (low, high) = (new Vector2(x, y) - new Vector2(Reach), new Vector2(x, y) + new Vector2(Reach));
        bool stopsX = false, stopsY = false;
        if (Overlaps(sx, sy))
        {
            bool isLone = beside is null && ahead is null, isSteep = MathF.Abs(to.X - from.X) < MathF.Abs(to.Y - from.Y);
            stopsX = beside is not null || isLone && !isSteep;
            stopsY = ahead is not null || isLone && isSteep;
        }
        stopsX |= Overlaps(sx, -sy);
        stopsY |= Overlaps(-sx, sy);

        if (stopsX || stopsY)
        {
            var corner = Centre(from + new Vector2(sx, sy) * tile);
            if (stopsX) x = Before(x, sx, corner.X, half);
            if (stopsY) y = Before(y, sy, corner.Y, half);
        }
        return new(x, y);

        bool Overlaps(float dx, float dy) =>
            Obstacle(to + new Vector2(dx, dy) * tile) is { } at
            && at.X - half < high.X && at.X + half > low.X && at.Y - half < high.Y && at.Y + half > low.Y;
    }

    static Vector2 Willing(Vector2 step, Vector2 way) => new(Willing(step.X, way.X), Willing(step.Y, way.Y));
    static float Willing(float step, float way) => way > 0 ? Math.Max(0, step) : way < 0 ? Math.Min(0, step) : 0;

    public bool IsFree(TileTag tag) => tag switch
    {
        TileTag.BLOCK => false,
        TileTag.BASE => On is not TileTag.SEA,
        TileTag.SEA => On is not TileTag.BASE,
        _ => true,
    };

    /// <summary>The centre of the cell there, if it is in the way.</summary>
    Vector2? Obstacle(Vector2 at) => IsFree(Area.GetAreaTag(at.X, at.Y - Foot)) ? null : Centre(at);

    Vector2 Centre(Vector2 at) => Area.GetAreaPos(at.X, at.Y - Foot) + new Vector2(0, Foot);

    /// <summary>On one axis: the way there, at most <see cref="Reach"/> long and not into the cell in front.</summary>
    float Keep(float from, float to, float sign, float? cell, float half)
    {
        float way = Math.Min((to - from) * sign, Reach);
        if (cell is { } centre) way = Math.Min(way, (centre - from) * sign - half - Reach);
        return from + way * sign;
    }

    float Before(float at, float sign, float cell, float half) => sign > 0 ? Math.Min(at, cell - half - Reach) : Math.Max(at, cell + half + Reach);
}
