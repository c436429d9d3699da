using System.Numerics;

namespace Game.World;

/// <summary>
/// Leads a walker past small things, as his own hand would: he slides along whatever he meets at a slant, and goes aside for a
/// corner, a trunk or a bend of the shore when his way leads on right beside it. Before a long wall he stands.
/// </summary>
/// <param name="go">Where a step from a place leads, by all that stands in the way.</param>
public sealed class Sidestep(Func<Vector2, Vector2, Vector2> go)
{
    /// <summary>How far aside a way on is looked for.</summary>
    public const float Far = 72;

    /// <summary>How far for somebody who walks up to a thing that he can use, or to an islander.</summary>
    public const float Hardly = 16;

    /// <summary>So far he goes even against the side to which he slides, to get off what has caught him.</summary>
    const float Against = 32;

    /// <summary>So far he goes back for it.</summary>
    const float Back = 20;

    /// <summary>He looks about in steps of so many units, and so many steps on from each place.</summary>
    const float Piece = 7;
    const int Ahead = 9;

    /// <summary>The share of his way from which on he needs no help.</summary>
    const float Enough = 0.45f;

    /// <summary>So far from a place where he has looked about he looks again. Nobody goes to and fro.</summary>
    const float Apart = 12;

    readonly List<(Vector2 At, float Far)> tried = [];
    Vector2 heading;
    Vector2? beside;

    /// <param name="far">How far aside he may be led.</param>
    public Vector2 Step(Vector2 from, Vector2 way, float far = Far)
    {
        float length = way.Length();
        var ahead = way / length;
        if (Vector2.Dot(ahead, heading) < 0.98f)
        {
            (heading, beside) = (ahead, null);
            tried.Clear();
        }
        if (beside is { } there && Toward(from, there, length) is { } led) return led;
        beside = null;
        var straight = go(from, way);
        if (Vector2.Dot(straight - from, ahead) >= Enough * length) return straight;
        if (tried.Exists(place => place.Far >= far && Vector2.Distance(place.At, from) < Apart)) return straight;
        tried.Add((from, far));
        beside = WayOn(from, ahead, straight - from, far);
        return beside is { } found && Toward(from, found, length) is { } first ? first : straight;
    }

    /// <summary>A step to the place beside him; null when he is there, or something has come between.</summary>
    Vector2? Toward(Vector2 from, Vector2 there, float length)
    {
        var left = there - from;
        if (left.Length() < length / 2) return null;
        var next = go(from, left.Length() > length ? Vector2.Normalize(left) * length : left);
        return Vector2.Distance(next, there) < left.Length() - 0.3f * Math.Min(length, left.Length()) ? next : null;
    }

    /// <summary>The nearest place beside him from which his way leads on.</summary>
    Vector2? WayOn(Vector2 from, Vector2 ahead, Vector2 slide, float far)
    {
        var right = new Vector2(ahead.Y, -ahead.X);
        Vector2? best = null;
        foreach (var side in (ReadOnlySpan<Vector2>)(Vector2.Dot(slide, right) >= 0 ? [right, -right] : [-right, right]))
        {
            float most = Vector2.Dot(slide, side) < -0.5f ? Math.Min(far, Against) : far;
            for (var at = from; ;)
            {
                var next = go(at, side * Piece);
                if (Vector2.Dot(next - at, side) < 0.3f * Piece || Vector2.Distance(next, from) > most || Vector2.Dot(next - from, ahead) < -Back) break;
                at = next;
                if (!LeadsOn(at, from, ahead)) continue;
                (best, far) = (at, Vector2.Distance(at, from) - Piece);
                break;
            }
        }
        return best;
    }

    /// <summary>Whether his way leads from there to somewhere else than back.</summary>
    bool LeadsOn(Vector2 at, Vector2 from, Vector2 ahead)
    {
        var end = at;
        for (int i = 0; i < Ahead; i++)
        {
            var next = go(end, ahead * Piece);
            if (Vector2.Dot(next - end, ahead) < Enough * Piece) return false;
            end = next;
        }
        return Vector2.Distance(end, from) > Vector2.Distance(at, from) + Piece;
    }
}
