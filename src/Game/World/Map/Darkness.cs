using Engine;

namespace Game.World;

/// <summary>Belongs to a dark veil over the view, and cuts the light of all lamps out of it.</summary>
public sealed class Darkness : Component
{
    static int veils;

    readonly List<Image> lights = [];

    /// <summary>Any of them lies over the view now.</summary>
    public static bool IsNight => veils > 0;

    /// <summary>The veil lies on the screen; otherwise on the map.</summary>
    public bool IsOnScreen { get; set; }

    protected override void OnEnable() => veils++;
    protected override void OnDisable() => veils--;

    protected override void LateStep()
    {
        var camera = Camera.Main;
        float zoom = IsOnScreen ? camera.ToCanvas(new(1, 0)).X - camera.ToCanvas(default).X : 1 / Object.Scale.X;
        for (int i = lights.Count; i < Lamp.Burning.Count; i++) lights.Add(NewLight());
        for (int i = 0; i < lights.Count; i++)
        {
            lights[i].Active = i < Lamp.Burning.Count;
            if (!lights[i].Active) continue;
            var (lamp, at) = (Lamp.Burning[i], Lamp.Burning[i].Object.World);
            lights[i].Object.World = IsOnScreen ? camera.ToCanvas(at) : at;
            lights[i].Object.Size = new(2 * lamp.Reach * zoom);
            lights[i].Alpha = lamp.Strength;
        }
    }

    Image NewLight()
    {
        var light = new GameObject("Light", Object).Add<Image>();
        (light.Sprite, light.Hole) = (Content.Sprite("light-of-a-lamp"), true);
        return light;
    }
}
