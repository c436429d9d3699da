using System.Numerics;
using Engine;
using Game.Battle;

namespace Game.World;

/// <summary>Brings the world's camera close to a fight, so that all of it shows between the plates and the gauge.</summary>
public sealed class FightCamera : Component
{
    const float Closest = 1.45f, ZoomTime = 0.4f, JoltTime = 0.3f;

    /// <summary>The part of the canvas that the screen of a fight leaves free.</summary>
    static readonly Rect free = new(new(-310, -125), new(310, 265));

    /// <summary>Room for the angler with pig and rod, and round what he fights.</summary>
    static readonly Vector2 belowAngler = new(92, 50), aboveAngler = new(92, 85), roundEnemy = new(24, 48);

    VirtualCamera camera;
    Tween? zoom;
    float usual, size;

    public void Init(VirtualCamera worldCamera) => (camera, usual, size) = (worldCamera, worldCamera.Size, worldCamera.Size);

    /// <summary>While he waits for a bite, nothing may hide the angler, his line or its float. The view stays as it is.</summary>
    public static void ShowLine(Vector2 player, Vector2 water) => Scenery.Arena = (Around(player).Grow(-25), Between(player, water).Grow(12));

    /// <summary>Frames the player and an enemy that reaches from one point to another.</summary>
    public void Show(Vector2 player, Vector2 head, Vector2 tail)
    {
        Rect angler = Around(player), enemy = Between(head, tail);
        Vector2 min = Vector2.Min(angler.Min, enemy.Min - roundEnemy), max = Vector2.Max(angler.Max, enemy.Max + roundEnemy);
        var fit = (free.Max - free.Min) / (max - min);
        float scale = MathF.Min(Closest, MathF.Min(fit.X, fit.Y));
        camera.Follow?.Get<CameraTarget>()?.Lead = (min + max) / 2 - (free.Min + free.Max) / 2 / scale - player;
        Scenery.Arena = (angler.Grow(-25), enemy.Grow(1));
        ZoomTo(VirtualCamera.OneToOne / scale, ZoomTime);
    }

    /// <summary>Jolts the view closer at a hit; the better the hit, the more.</summary>
    public void Jolt(HitRank hitRank)
    {
        camera.Size = size * hitRank switch { HitRank.CRITICAL => 0.93f, HitRank.GREAT => 0.965f, HitRank.NICE => 0.985f, _ => 1.02f };
        ZoomTo(size, JoltTime);
    }

    public void Leave()
    {
        Scenery.Arena = null;
        ZoomTo(usual, ZoomTime);
    }

    protected override void OnDestroy() => Scenery.Arena = null;

    static Rect Around(Vector2 player) => new(player - belowAngler, player + aboveAngler);
    static Rect Between(Vector2 from, Vector2 to) => new(Vector2.Min(from, to), Vector2.Max(from, to));

    void ZoomTo(float wanted, float sec)
    {
        size = wanted;
        zoom?.Kill();
        zoom = this.Number(camera.Size, size, sec, now => camera.Size = now);
    }
}
