using System.Numerics;
using Engine;

namespace Game.Event;

/// <summary>The way out of a floor of the mine. It asks first.</summary>
public sealed class CaveExit_1 : CustomEvent
{
    public override bool EventStart()
    {
        World.mainScene.MiningQuitPopOpen();
        return true;
    }
}

/// <summary>The stairs to the next floor. Whoever steps on them goes down.</summary>
public sealed class MiningWarp : CustomEvent
{
    static readonly Color barred = Color.Parse("#77778C");

    [Wired] Image m_sprite;
    [Wired] Collider m_collider;

    Tween? m_sequence;

    /// <summary>Inactive stairs stay in sight, but dark.</summary>
    public override void SetActive(bool isActive)
    {
        m_collider.Enabled = isActive;
        m_sprite.Color = isActive ? Color.White : barred;
    }

    /// <param name="isAnime">They show when the dust has settled.</param>
    public void SetOpen(Vector2 pos, string spriteName, bool isAnime)
    {
        m_sequence?.Kill();
        (Object.World, Active, m_sprite.Sprite) = (pos, true, Content.Sprite(spriteName));
        SetActive(true);
        m_sprite.Alpha = isAnime ? 0 : 1;
        if (isAnime) FadeIn();
    }

    public void Conceal() => m_sprite.Alpha = 0;
    public void FadeIn() => m_sequence = m_sprite.FadeTo(1, 0.5f).Delay(1);

    public override bool EventStart()
    {
        World.EnterNextFloor();
        return true;
    }
}
