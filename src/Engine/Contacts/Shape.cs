/*
 * Answers for one collider whether a point lies in it, whether it touches another, and how a
 * circle gets out of it. The collider fills Corners in world coordinates, then Measure must run,
 * because the public tests first reject by the cached Bounds. What passes is settled by Nearest
 * for distances, Encloses for insides and Crosses for intersecting lines.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// The one form in which all colliders meet: corners, joined to a closed line, and a radius around it.
/// A circle has one corner, a capsule two.
/// </summary>
sealed class Shape
{
    public Vector2[] Corners = [];
    public float Radius;

    public Rect Bounds { get; private set; }

    public void Measure()
    {
        // Needs at least one corner; an Outline without points therefore supplies its object's
        // place.
        var (min, max) = (Corners[0], Corners[0]);
        foreach (var p in Corners) (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        Bounds = new Rect(min, max).Grow(Radius);
    }

    public bool Contains(Vector2 p) => Bounds.Contains(p) && (Encloses(p) || Vector2.Distance(p, Nearest(p)) <= Radius);

    /// <summary>Whether two shapes come closer than <paramref name="hair"/>.</summary>
    public bool Touches(Shape other, float hair)
    {
        if (!Bounds.Grow(hair).Overlaps(other.Bounds)) return false;
        // Catches a shape lying wholly inside the other, too far from its line for the distance
        // tests; one corner is then enough.
        if (Encloses(other.Corners[0]) || other.Encloses(Corners[0])) return true;
        float reach = Radius + other.Radius + hair;
        foreach (var p in other.Corners) if (Vector2.Distance(p, Nearest(p)) < reach) return true;
        foreach (var p in Corners) if (Vector2.Distance(p, other.Nearest(p)) < reach) return true;
        // Two long bars laid crosswise overlap although every corner is far from the other's line.
        return Crosses(other);
    }

    /// <summary>The offset that takes a circle out of this shape; zero when the two do not overlap.</summary>
    public Vector2 WayOut(Vector2 centre, float radius)
    {
        if (!Bounds.Grow(radius).Contains(centre)) return Vector2.Zero;
        var edge = Nearest(centre);
        var away = centre - edge;
        float distance = away.Length();
        float room = Radius + radius;
        bool inside = Encloses(centre);
        if (!inside && distance >= room) return Vector2.Zero;
        // A centre on the line itself gives no direction, so a fixed one avoids dividing by zero.
        var outward = distance > 0.001f ? away / distance : Vector2.UnitY;
        // Inside, outward points inwards and is turned round: 4 deep with a room of 3, the circle
        // moves 7, back over the edge and clear of it.
        return inside ? -outward * (distance + room) : outward * (room - distance);
    }

    /// <summary>The nearest point of the line through the corners.</summary>
    Vector2 Nearest(Vector2 p)
    {
        var best = Corners[0];
        float least = Vector2.DistanceSquared(p, best);
        for (int i = 0; i < Corners.Length && Corners.Length > 1; i++)
        {
            var (a, b) = (Corners[i], Corners[(i + 1) % Corners.Length]);
            var along = b - a;
            float length = along.LengthSquared();
            // Clamping keeps q between the corners; two equal corners would otherwise divide by
            // zero.
            var q = length == 0 ? a : a + along * Math.Clamp(Vector2.Dot(p - a, along) / length, 0, 1);
            float distance = Vector2.DistanceSquared(p, q);
            if (distance < least) (least, best) = (distance, q);
        }
        return best;
    }

    bool Encloses(Vector2 p)
    {
        bool inside = false;
        for (int i = 0, j = Corners.Length - 1; i < Corners.Length && Corners.Length > 2; j = i++)
        {
            var (a, b) = (Corners[i], Corners[j]);
            // Counts the edges to the right of p: an odd number means inside. The first condition
            // also rules out level edges, whose height of zero would be the divisor.
            if (a.Y > p.Y != b.Y > p.Y && p.X < (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
        }
        return inside;
    }

    bool Crosses(Shape other)
    {
        for (int i = 0; i < Corners.Length && Corners.Length > 1; i++)
        {
            var (a, b) = (Corners[i], Corners[(i + 1) % Corners.Length]);
            for (int j = 0; j < other.Corners.Length && other.Corners.Length > 1; j++)
            {
                var (c, d) = (other.Corners[j], other.Corners[(j + 1) % other.Corners.Length]);
                if (Side(a, b, c) != Side(a, b, d) && Side(c, d, a) != Side(c, d, b)) return true;
            }
        }
        return false;

        static bool Side(Vector2 a, Vector2 b, Vector2 p) => (b.X - a.X) * (p.Y - a.Y) - (b.Y - a.Y) * (p.X - a.X) > 0;
    }
}
