using System.Numerics;
using Engine;
using Game.World;

namespace Game.MainScreen;

/// <summary>
/// Arrows over the ground from the player to where the story goes on, along a way that one can walk. They count from the goal,
/// so they lie still while the player walks along them.
/// </summary>
public sealed class GuideMarker : Component
{
    /// <summary>Length of one arrow.</summary>
    const int SPRITE_Y = 23;

    /// <summary>Free ground round the player, in arrows; and how many are drawn at most: as far as one can see.</summary>
    const int Gap = 4, Longest = 60;

    /// <summary>A single arrow tells nobody anything.</summary>
    const int Fewest = 3;

    /// <summary>Whoever has left the way so far gets another one.</summary>
    const float Astray = 100;

    /// <summary>Squares of the ground that are looked at in a step while a way is sought.</summary>
    const int Haste = 120;

    /// <summary>The first arrow; the others are its copies.</summary>
    [Wired] Image m_line;

    readonly List<GameObject> arrows = [];

    /// <summary>From the goal to where the player was when it was found.</summary>
    List<Vector2> trail = [];

    GameManager m_gameManager = null!;
    TrailFinder? finder;
    Vector2 m_target, soughtFrom;
    (int First, int Count) shown;

    /// <summary>The guide line is switched on. It stays on while a goal has no place, though nothing shows then.</summary>
    bool m_activeFlg;

    /// <summary>Nothing stands exactly in the world's middle: it means "no target".</summary>
    bool HasTarget => m_target != Vector2.Zero;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        arrows.Add(m_line.Object);
        while (arrows.Count < Longest) arrows.Add(m_line.Object.Clone(Object));
        m_target = Vector2.Zero;
        Lay(0, 0);
        Active = false;
    }

    public void SetTarget(float x, float y)
    {
        if (m_target != new Vector2(x, y)) Forget();
        m_target = new(x, y);
        finder = null;                      // a way may have opened or closed
        Active = m_activeFlg && HasTarget;
    }

    public void SetActive(bool flag)
    {
        m_activeFlg = flag;
        Active = flag && HasTarget;
    }

    public void _update()
    {
        if (!m_activeFlg || !HasTarget) return;
        Active = m_gameManager.IsOutSide;
        if (!Active) return;
        var at = m_gameManager.player.GetPos();
        var (left, aside) = Measure(at);
        if (finder is null || finder.Trail is not null && aside > Astray && Vector2.Distance(at, soughtFrom) > Astray)
            (finder, soughtFrom) = (new(m_gameManager.m_areaManager.GetNowArea()!, at, m_target), at);
        if (finder.Trail is null)
        {
            finder.Advance(Haste);
            if (finder.Trail is null) return;
            Forget();
            trail = finder.Trail;
            (left, _) = Measure(at);
        }
        int all = (int)left / SPRITE_Y - Gap, count = all < Fewest ? 0 : Math.Min(all, Longest);
        if ((all - count, count) != shown) Lay(all - count, count);
    }

    void Forget()
    {
        trail = [];
        Lay(0, 0);
    }

    /// <summary>How much of the way lies before the player, and how far he is from it.</summary>
    (float Left, float Aside) Measure(Vector2 at)
    {
        var (left, aside, gone) = (0f, float.MaxValue, 0f);
        for (int i = 0; i + 1 < trail.Count; i++)
        {
            var (from, way) = (trail[i], trail[i + 1] - trail[i]);
            float part = Math.Clamp(Vector2.Dot(at - from, way) / way.LengthSquared(), 0, 1), distance = Vector2.Distance(at, from + way * part);
            if (distance < aside) (left, aside) = (gone + way.Length() * part, distance);
            gone += way.Length();
        }
        return trail.Count < 2 ? (0, 0) : (left, aside);
    }

    /// <summary>Lays arrows, counted from the goal. One that stays keeps its picture.</summary>
    void Lay(int first, int count)
    {
        shown = (first, count);
        for (int i = 0; i < Longest; i++) arrows[i].Active = false;
        for (int i = first; i < first + count; i++)
        {
            var arrow = arrows[i % Longest];
            arrow.Active = true;
            arrow.World = Along((i + 0.5f) * SPRITE_Y) - new Vector2(0, MapLayer.SOLES);
            arrow.Angle = GameUtils.GetAngle(Along(i * SPRITE_Y - SPRITE_Y) - Along((i + 2) * SPRITE_Y)) - 90;
        }
    }

    /// <summary>The place so far from the goal.</summary>
    Vector2 Along(float far)
    {
        for (int i = 0; i + 1 < trail.Count; i++)
        {
            float length = Vector2.Distance(trail[i], trail[i + 1]);
            if (far <= length || i + 2 == trail.Count) return Vector2.Lerp(trail[i], trail[i + 1], Math.Clamp(far / length, 0, 1));
            far -= length;
        }
        return trail[0];
    }
}
