using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>Belongs to a veil of dark or fog over the view, and cuts the light of all lamps in view out of it.</summary>
public sealed class Darkness : Component
{
    /// <summary>The player is never lost in the dark, even without a lamp.</summary>
    const float PlayerReach = 150, PlayerStrength = 0.55f;

    static int veils;

    readonly List<Image> lights = [];
    int used;

    /// <summary>Any of them lies over the view now.</summary>
    public static bool IsDark => veils > 0;

    /// <summary>The veil lies on the screen; otherwise on the map.</summary>
    public bool IsOnScreen { get; set; }

    protected override void OnEnable() => veils++;
    protected override void OnDisable() => veils--;

    protected override void LateStep()
    {
        used = 0;
        foreach (var lamp in Lamp.Burning) Lighten(lamp.Object.World, lamp.Reach, lamp.Strength);
        if (IsOnScreen && Scenery.Watched.Alive() is { } player) Lighten(player.World, PlayerReach, PlayerStrength);
        for (int i = used; i < lights.Count; i++) lights[i].Active = false;
    }

    void Lighten(Vector2 at, float reach, float strength)
    {
        if (strength <= 0 || !MapView.Seen.Grow(reach).Contains(at)) return;
        if (used == lights.Count) lights.Add(NewLight());
        var (light, camera) = (lights[used++], Camera.Main);
        float zoom = IsOnScreen ? camera.ToCanvas(new(1, 0)).X - camera.ToCanvas(default).X : 1 / Object.Scale.X;
        light.Active = true;
        light.Object.World = IsOnScreen ? camera.ToCanvas(at) : at;
        light.Object.Size = new(2 * reach * zoom);
        light.Alpha = strength;
    }

    Image NewLight()
    {
        var light = new GameObject("Light", Object).Add<Image>();
        (light.Sprite, light.Hole) = (Content.Sprite("light-of-a-lamp"), true);
        return light;
    }
}
