using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>The light of a lamp that belongs to the scenery, or of a house's windows. It comes on at night and in a storm.</summary>
public sealed class StreetLight : Component
{
    const float Seconds = 1;

    /// <summary>By the lamps' pictures: where the flame is, from the foot, and how wide its glow.</summary>
    static readonly Dictionary<string, (Vector2 Flame, float Glow)> lamps = new()
    {
        ["street-lamp"] = (new(0, 84), 130), ["prop/lantern-post"] = (new(16, 86), 130), ["stone-lantern"] = (new(0, 66), 110),
        ["prop/torch"] = (new(0, 112), 130), ["prop/grave-lamp"] = (new(0, 116), 110), ["prop/lanterns"] = (new(0, 88), 230),
        ["lamp-of-the-manor"] = (new(0, 128), 170), ["lamp-with-bunting"] = (new(0, 137), 150), ["lamps-of-snow"] = (new(0, 14), 170),
        ["prop/campfire"] = (new(0, 24), 180), ["prop/fairy-lights"] = (new(0, 150), 260), ["planter-with-lights"] = (new(0, 50), 190),
    };

    Image source, glow;
    Image? panes;
    float brightest = 0.5f;

    /// <summary>Gives a piece of scenery its light, if it is a lamp.</summary>
    public static void AddTo(Image lamp)
    {
        if (lamp.Sprite is not { } sprite || !lamps.TryGetValue(sprite.Name.Replace("snowy/", ""), out var light)) return;
        Add(lamp, light.Flame, light.Glow);
    }

    /// <summary>Gives a house its lit windows, and the light that falls from them on the ground before it and on an upper floor.</summary>
    public static void AddToHouse(Image house)
    {
        const float twoFloors = 210;
        var (width, height) = (house.Sprite!.Size.X, house.Sprite.Size.Y);
        var light = Add(house, new(0, 40), width / 2);
        light.brightest = 0.4f;
        if (height > twoFloors) Add(house, new(0, height * 0.6f), width / 2).brightest = 0.3f;
        light.panes = new GameObject("Panes", house.Object) { Size = house.Object.Size }.Add<Image>();
        (light.panes.Mirrored, light.panes.Alpha) = (house.Mirrored, 0);
    }

    static StreetLight Add(Image source, Vector2 flame, float width)
    {
        var scale = source.Object.Size / source.Sprite!.Size;
        if (source.Mirrored) flame.X = -flame.X;
        // beside the lamp: what lies below it would be drawn with it, under the dark
        var o = new GameObject("Light", source.Object.Parent) { Local = source.Object.Local + flame * scale, Size = new(width * scale.X) };
        var light = source.Object.Add<StreetLight>();
        (light.source, light.glow) = (source, o.Add<Image>());
        (light.glow.Sprite, light.glow.Alpha) = (Content.Sprite("window-glow"), 0);
        o.Add<Sort>().Layer = MapLayer.LIGHT;
        o.Add<Lamp>();
        return light;
    }

    protected override void OnDestroy() => glow.Object.Destroy();

    protected override void Step()
    {
        float wanted = Darkness.IsDark ? brightest : 0;
        if (glow.Alpha != wanted) glow.Alpha = Math.Clamp(glow.Alpha + Math.Sign(wanted - glow.Alpha) * brightest * Clock.Delta / Seconds, 0, brightest);
        if (panes is null || glow.Alpha == 0 && panes.Alpha == 0) return;
        panes.Sprite ??= Content.Sprite("lit/" + source.Sprite!.Name);      // no house needs them by day
        panes.Alpha = glow.Alpha / brightest * source.Alpha;
    }
}
