using System.Numerics;
using Engine;
using Game.World;

namespace Game.MainScreen;

/// <summary>
/// A line over the ground that leads from the player to where the story goes on. It ends there, so its arrows lie still
/// while the player walks along them.
/// </summary>
public sealed class GuideMarker : Component
{
    /// <summary>Length of one arrow of the line.</summary>
    const int SPRITE_Y = 23;

    /// <summary>Free ground round the player, in arrows; and how many are drawn at most: as far as one can see.</summary>
    const int Gap = 4, Longest = 60;

    [Wired] Image m_line;

    GameManager m_gameManager = null!;

    /// <summary>The guide line is switched on. It stays on while a goal has no place, though nothing shows then.</summary>
    bool m_activeFlg;

    /// <summary>Nothing stands exactly in the world's middle: it means "no target".</summary>
    bool HasTarget => Object.World != Vector2.Zero;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        Object.World = Vector2.Zero;
        Active = false;
    }

    public void SetTarget(float x, float y)
    {
        Object.World = new(x, y);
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
        var way = Object.World - m_gameManager.player.GetPos();
        int arrows = Math.Max(0, (int)way.Length() / SPRITE_Y - Gap), shown = Math.Min(arrows, Longest);
        m_line.Object.Size = m_line.Object.Size with { Y = shown * SPRITE_Y };
        m_line.Object.Y = (shown - arrows) * SPRITE_Y;
        Object.Angle = GameUtils.GetAngle(way) - 90;
    }
}
