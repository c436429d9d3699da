using System.Numerics;
using Engine;

namespace Game.Battle;

/// <summary>The water round a hooked fish: spray from its tail, a splash that grows with the rank of a tap, and at a critical one its leap.</summary>
public sealed class Splashes : Component
{
    /// <summary>The length of a fish for which the pictures have their own size.</summary>
    const float Usual = 120;

    const float LeapTime = 0.75f, LeapHeight = 76, BurstTime = 0.14f, DropsPerSec = 150;

    [Wired] GameObject m_tail, m_splashSize;
    [Wired] Clip m_splash;
    [Wired] Emitter m_drops;
    [Wired] Image m_leaper;

    /// <summary>Where the fish is while it is in the air.</summary>
    public Vector2? Aloft => m_leaper.Active ? m_leaper.Object.World : null;

    FishShadow? fish;
    bool isLord;
    Tween? burst, leap;
    Vector2 body;

    float Bulk => MathF.Sqrt(body.Length() / Usual);

    /// <param name="toTail">From the hook.</param>
    public void Begin(FishShadow hooked, Vector2 hook, Vector2 toTail)
    {
        (fish, body, Object.World) = (hooked, toTail, hook);
        (m_tail.Local, m_tail.Scale, m_tail.Active) = (body * 0.85f, new(Bulk), true);
        var species = GameMasterData.Instance.fishData;
        isLord = species.LooksLordly(hooked.id);
        m_leaper.Sprite = isLord ? hooked.Body : species.GetSilhouette(hooked.id);
        m_leaper.Sprite?.Prepare();
        Splash(default, 0.6f);
    }

    public void Answer(HitRank hitRank)
    {
        if (hitRank is HitRank.BAD) Splash(body * 0.85f, 0.3f);
        else Splash(default, hitRank switch { HitRank.NICE => 0.42f, HitRank.GREAT => 0.68f, _ => 0.86f });
        if (hitRank is HitRank.CRITICAL) Leap();
    }

    public void End(bool isCaught)
    {
        if (fish is null) return;
        leap?.Kill();
        Splash(default, isCaught ? 0.9f : 0.4f);
        (fish, m_tail.Active) = (null, false);
    }

    protected override void Awake()
    {
        m_drops.Stop();
        m_splash.ShowLast();
    }

    protected override void Step()
    {
        if (fish is { IsDestroy: true }) End(isCaught: false);
    }

    void Splash(Vector2 at, float size)
    {
        (m_splashSize.Local, m_splashSize.Scale) = (at, new(size * Bulk));
        m_splash.Play();
        m_drops.Rate = DropsPerSec * size;
        m_drops.Play();
        burst?.Kill();
        burst = new Sequence(this).Pause(BurstTime).Call(m_drops.Stop);
    }

    /// <summary>Lets the fish leap out of the water at the hook, and back in where its tail was.</summary>
    void Leap()
    {
        if (fish is not { } leaping || m_leaper.Sprite is not { } shape) return;
        leap?.Kill();
        leaping.SetSubmerged(false);
        float side = body.X > 0 ? -1 : 1;               // silhouettes are drawn looking left, lords from above looking right
        (m_leaper.Active, m_leaper.Mirrored) = (true, side < 0 != isLord);
        m_leaper.Object.Scale = new(body.Length() * 0.9f / MathF.Max(shape.Size.X, shape.Size.Y * 1.3f));
        leap = this.Number(0, 1, LeapTime, Fly).Ease(Ease.Linear).OnEnd(() => Splash(body * 0.6f, 0.55f)).Finally(() =>
        {
            m_leaper.Active = false;
            leaping.SetSubmerged(true);
        });

        void Fly(float t)
        {
            m_leaper.Object.Local = body * (0.25f + 0.35f * t) + new Vector2(0, 4 * LeapHeight * t * (1 - t));
            m_leaper.Object.Angle = side * (110 * t - 55 + 7 * MathF.Sin(t * 30));
            m_leaper.Alpha = MathF.Min(1, 12 * MathF.Min(t, 1 - t));
        }
    }
}
