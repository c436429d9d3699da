using System.Numerics;
using Engine;
using Game.World;

namespace Game.Event;

/// <summary>A picture that a script puts on the map. It stands among the figures by its lower edge, and blocks nobody.</summary>
public sealed class Prop : Component
{
    /// <summary>Pictures that scripts put up by these names.</summary>
    public const string
        GhostFish = "GhostFish", GhostBasan = "GhostBasan", CleaningTool = "CleaningTool", WaterTank = "洋館46", StoneFigure = "洋館41",
        Haka = "Haka", TetraBro = "TetraBro", Balloon = "balloon", Fog = "fog-bank", Projector = "memory-projector";

    Image image;
    Sort sort;

    /// <summary>It outlasts its event, until its script takes it away.</summary>
    public bool IsStaying { get; private set; }

    /// <param name="place">Where the picture's pivot goes: its middle, unless the drawing says otherwise.</param>
    public static Prop Make(string picture, Vector2 place, AreaBase? area)
    {
        var prop = new GameObject(picture).Add<Prop>();
        (prop.image, prop.sort) = (prop.Object.Add<Image>(), prop.Object.Add<Sort>());
        prop.sort.Layer = MapLayer.PLAYER;
        prop.Object.Add<SeeThrough>();
        area?.AddNpc(prop);
        return prop.Shows(picture).At(place);
    }

    // These change it at once and answer the prop, so that they can stand in a row.

    public Prop Shows(string picture)
    {
        if ((image.Sprite = Content.Sprite(picture)) is { } sprite)
            (Object.Size, Object.Pivot, sort.Foot) = (sprite.Size, sprite.Pivot, -sprite.Pivot.Y * sprite.Size.Y);
        return this;
    }

    public Prop At(Vector2 place) => With(() => Object.World = place);
    public Prop Mirrored(bool isMirrored = true) => With(() => image.Mirrored = isMirrored);
    public Prop Scaled(float scale) => With(() => Object.Scale = new(scale));
    public Prop Turned(float degrees) => With(() => Object.Angle = degrees);
    public Prop Faded(float alpha) => With(() => image.Alpha = alpha);

    /// <param name="layer">Of <see cref="MapLayer"/>: FISH lies flat under everybody, FRONT before them.</param>
    public Prop OnLayer(string layer) => With(() => sort.Layer = layer);

    /// <summary>Sorts the prop as if its ground line lay so far below its lower edge; for what is held or stands on something.</summary>
    public Prop Raised(float height) => With(() => sort.Foot -= height);

    /// <summary>Ties the prop to a figure, at an offset from where that stands.</summary>
    public Prop CarriedBy(Character? who, Vector2 offset) => who is null ? this : With(() =>
    {
        Object.SetParent(who.Object);
        Object.World = who.GetPos() + offset;
    });

    /// <summary>It is a night over the map, which lamps light up.</summary>
    public Prop IsDark() => With(() => Object.Add<Darkness>());

    /// <summary>The dark of a night is thinner round it.</summary>
    public Prop Lights() => With(() => Object.Add<Lamp>());

    /// <summary>See <see cref="IsStaying"/>.</summary>
    public Prop Stays() => With(() => IsStaying = true);

    // These take time: "yield return prop.Fade(0, 2)" waits for the end.

    public Tween Fade(float alpha, float sec) => image.FadeTo(alpha, sec);
    public Tween Move(Vector2 to, float sec) => Object.MoveTo(to, sec, Space.World);
    public Tween Rise(float height, float sec) => Object.MoveYBy(height, sec);

    /// <summary>Flies there in an arc, and is gone: into the water, into a bucket.</summary>
    public IEnumerator<Wait> Toss(Vector2 to, float height, float sec)
    {
        var from = Object.World;
        for (float part = 0; part < 1 && IsAlive; part += Clock.Delta / sec)
        {
            At(Vector2.Lerp(from, to, part) + new Vector2(0, 4 * height * part * (1 - part)));
            yield return Wait.Step;
        }
        TakeAway();
    }

    public void TakeAway()
    {
        if (IsAlive) Object.Destroy();
    }

    Prop With(Action change)
    {
        change();
        return this;
    }
}
