using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>The light of a lamp that belongs to the scenery. It comes on at night.</summary>
public sealed class StreetLight : Component
{
    const float Brightest = 0.5f, Seconds = 1;

    /// <summary>By the lamps' pictures: where the flame is, from the foot, and how wide its glow.</summary>
    static readonly Dictionary<string, (Vector2 Flame, float Glow)> lamps = new()
    {
        ["street-lamp"] = (new(0, 84), 130), ["prop/lantern-post"] = (new(16, 86), 130), ["stone-lantern"] = (new(0, 66), 110),
        ["prop/torch"] = (new(0, 112), 130), ["prop/grave-lamp"] = (new(0, 116), 110), ["prop/lanterns"] = (new(0, 88), 230),
        ["lamp-of-the-manor"] = (new(0, 128), 170), ["lamp-with-bunting"] = (new(0, 137), 150), ["lamps-of-snow"] = (new(0, 14), 170),
        ["prop/campfire"] = (new(0, 24), 180), ["prop/fairy-lights"] = (new(0, 150), 260), ["planter-with-lights"] = (new(0, 50), 190),
    };

    Image glow;

    /// <summary>Gives a piece of scenery its light, if it is a lamp.</summary>
    public static void AddTo(Image lamp)
    {
        if (lamp.Sprite is not { } sprite || !lamps.TryGetValue(sprite.Name.Replace("snowy/", ""), out var light)) return;
        var scale = lamp.Object.Size / sprite.Size;
        var flame = lamp.Mirrored ? light.Flame with { X = -light.Flame.X } : light.Flame;
        // beside the lamp: what lies below it would be drawn with it, under the dark
        var o = new GameObject("Light", lamp.Object.Parent) { Local = lamp.Object.Local + flame * scale, Size = new(light.Glow * scale.X) };
        var glow = lamp.Object.Add<StreetLight>().glow = o.Add<Image>();
        (glow.Sprite, glow.Alpha) = (Content.Sprite("window-glow"), 0);
        o.Add<Sort>().Layer = MapLayer.LIGHT;
        o.Add<Lamp>();
    }

    protected override void OnDestroy() => glow.Object.Destroy();

    protected override void Step()
    {
        float wanted = Darkness.IsNight ? Brightest : 0;
        if (glow.Alpha != wanted) glow.Alpha = Math.Clamp(glow.Alpha + Math.Sign(wanted - glow.Alpha) * Brightest * Clock.Delta / Seconds, 0, Brightest);
    }
}
