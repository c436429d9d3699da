using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>Where a figure holds a thing while it looks one way: the grip from the figure's place, and how the thing leans.</summary>
/// <param name="Behind">The figure hides it.</param>
/// <param name="Outboard">It reaches out over the near wall of a boat, which may have a head.</param>
public readonly record struct Grip(float X, float Y, float Angle = 0, bool Behind = false, bool Mirrored = false, bool Outboard = false);

/// <summary>A thing in a figure's hands or under its feet: a picture and a place for each direction.</summary>
public sealed class Held : Component
{
    // The grips, in the order of Direction: left, up, down, right.
    public static readonly Grip[]
        CarriedRod = [new(1, -20, -34), new(-17, -20, 20), new(17, -20, -20, Behind: true), new(-1, -20, 34)],
        CarriedHammer = [new(1, -20, -50), new(-17, -20, 20), new(17, -20, -20, Behind: true), new(-1, -20, 50, Mirrored: true)],
        FishingRod = [new(-14, -24, Outboard: true), new(18, -22, -12, Behind: true), new(0, -27, Outboard: true), new(14, -24, Outboard: true)],
        RaisedHammer = [new(-4, -26, -20), new(14, -24, 20, Behind: true), new(-14, -26, 20), new(4, -26, 20, Mirrored: true)],
        Boat = [new(), new(), new(), new()];

    /// <summary>How far in front of the figure a thing is drawn that reaches out of a boat: farther than the boat's near wall.</summary>
    const int BeforeBoat = 12;

    readonly Sprite?[] sprites = new Sprite?[4];
    Direction direction = Direction.DOWN;

    public Grip[] Grips { get; set; } = CarriedRod;

    /// <summary>How far the held thing is drawn in front of the figure or behind it.</summary>
    public int Depth { get; set; } = 1;

    /// <summary>The held thing's offset from its grip, as when a rod is raised.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>How far it is drawn in front of the figure now; below 0 behind it.</summary>
    public int Order => Picture.Order;

    Image Picture => field ??= Object.GetOrAdd<Image>();

    /// <summary>In the order of <see cref="Direction"/>. A missing one leaves what was there.</summary>
    public void SetSprites(params IReadOnlyList<Sprite?> list)
    {
        for (int i = 0; i < sprites.Length; i++) sprites[i] = list.ElementAtOrDefault(i) ?? sprites[i];
        Show(direction);
    }

    public Sprite? SpriteFor(Direction facing) => sprites[(int)facing];

    public void Show(Direction facing)
    {
        if (facing is Direction.NONE) return;
        direction = facing;
        Show(Grips[(int)facing], sprites[(int)facing]);
    }

    /// <summary>Shows a special grip and picture, until the figure next turns.</summary>
    public void Show(Grip grip, Sprite? picture)
    {
        (Picture.Sprite, Picture.Mirrored) = (picture, grip.Mirrored);
        Picture.Order = grip.Outboard ? BeforeBoat : grip.Behind ? -Depth : Depth;
        (Object.Anchored, Object.Angle) = (new Vector2(grip.X, grip.Y) + Shift, grip.Angle);
    }
}
