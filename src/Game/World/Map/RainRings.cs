using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>Rings on the ground where drops of rain land, all over the view.</summary>
public sealed class RainRings : Component
{
    const int Count = 36;
    const float Life = 0.7f;

    readonly Image[] rings = new Image[Count];
    readonly long[] drops = new long[Count];

    /// <summary>New drops land. Rings that are there grow to their end in any case.</summary>
    public bool IsRaining { get; set; }

    protected override void Awake()
    {
        Object.Add<Sort>().Layer = MapLayer.FISH;
        for (int i = 0; i < Count; i++)
        {
            rings[i] = new GameObject("Ring", Object).Add<Image>();
            (rings[i].Sprite, rings[i].Active) = (Content.Sprite("rain-ring"), false);
        }
    }

    protected override void LateStep()
    {
        for (int i = 0; i < Count; i++)
        {
            var ring = rings[i];
            double age = Clock.Now / Life + i / (double)Count;
            long drop = (long)age;
            if (drop != drops[i])
            {
                drops[i] = drop;
                ring.Active = IsRaining;
                if (IsRaining) ring.Object.World = Landing(drop * Count + i);
            }
            if (!ring.Active) continue;
            float life = (float)(age - drop);
            ring.Object.Scale = new(0.3f + 0.7f * life);
            ring.Alpha = 1 - life * life;
        }
    }

    /// <summary>Scatters the drops over what is seen. It takes no chance from the game, which must go the same way with and without rain.</summary>
    static Vector2 Landing(long drop)
    {
        var dice = new Vector2(drop * 0.7548777f % 1, drop * 0.5698403f % 1);
        var view = MapView.Seen;
        return view.Min + dice * view.Size;
    }
}
