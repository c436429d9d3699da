using Engine;

namespace Game.World;

/// <summary>A light on the map. The dark of a night is thinner round it, so whoever stands there is seen in his own colours.</summary>
public sealed class Lamp : Component
{
    /// <summary>How far it lights what stands around, in widths of the glow that one sees.</summary>
    const float Far = 1.5f;

    /// <summary>Even a faint glow lights what is near it.</summary>
    const float Strong = 2.5f;

    static readonly List<Lamp> burning = [];

    Image? glow;

    /// <summary>All lamps that show now.</summary>
    public static IReadOnlyList<Lamp> Burning => burning;

    public float Reach => Object.Size.X * Object.Scale.X * Far;
    public float Strength => Math.Min(1, Strong * (glow?.Alpha ?? 0));

    protected override void Awake() => glow = Object.Get<Image>();
    protected override void OnEnable() => burning.Add(this);
    protected override void OnDisable() => burning.Remove(this);
}
