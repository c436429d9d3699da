/*
 * Builds a small island from a drawing and lets a circle walk on it. Awake makes the ground, two
 * tilemaps, the things and the walker with its camera; Step asks Way for a direction, tries the
 * next place against the land map and moves the body. DoorEar sits on the walker and reports doors
 * through Changed into the field door, which the sign shows.
 */
using System.Numerics;
using Engine;

namespace Play.TestScenes;

/// <summary>A circle walks a small island by mouse and arrow keys: what maps, contacts and the camera do, without a game.</summary>
sealed class TestIsland : Component
{
    const float Cell = 64, Speed = 7;

    [Wired] Label sign = null!;

    Tilemap land = null!, areas = null!;
    Body walker = null!;
    /// <summary>
    /// Name of the door the walker stands in, empty for none.
    /// </summary>
    string door = "";

    /// <summary>
    /// Can be read only once Awake has made the body.
    /// </summary>
    public GameObject Walker => walker.Object;

    protected override void Awake()
    {
        var drawing = MapDrawing.Load("test-island", Cell, new(10, 12))!;
        var world = Object.Find("World")!;
        var ground = new GameObject("Ground", world) { Size = new Vector2(20, 24) * Cell };
        ground.Add<Image>().Sprite = Content.Sprite("test-island");
        (land, areas) = (Map("sand"), Map("areas"));
        foreach (var thing in drawing.Things("things")) Place(thing, world);

        var o = new GameObject("Walker", world) { World = new(0, -100) };
        o.Add<Circle>().Radius = 22;
        walker = o.Add<Body>();
        o.Add<DoorEar>().Changed = name => door = name;
        new GameObject("Look", o) { Size = new(56, 56) }.Add<Image>().Sprite = Content.Sprite("disc-warn");

        var eye = new GameObject("Eye", world).Add<VirtualCamera>();
        (eye.Size, eye.Damping, eye.Follow) = (630, 0.3f, o);
        eye.Snap();

        Tilemap Map(string layer)
        {
            var map = new GameObject(layer, world).Add<Tilemap>();
            map.Fill(drawing, layer);
            return map;
        }
    }

    static void Place(MapThing thing, GameObject world)
    {
        var o = new GameObject(thing.Kind, world) { World = thing.At, Size = thing.Size };
        // Of the boxes only doors are triggers, which DoorEar hears.
        if (thing.IsRound) o.Add<Circle>().Radius = thing.Size.X / 2;
        else o.Add<Box>().Trigger = thing.Kind == "door";
    }

    protected override void Step()
    {
        var way = Way();
        // A zero vector has no direction: normalizing it would give NaN.
        if (way != Vector2.Zero)
        {
            // Seven units a step, whatever the length of way: a diagonal (1, 1) gives about 4.95
            // on each axis.
            var to = Walker.World + Vector2.Normalize(way) * Speed;
            // The shore is no solid: along it the walker goes on in the direction that stays dry.
            if (!land.Has(to)) to = land.Has(to with { Y = Walker.World.Y }) ? to with { Y = Walker.World.Y } : to with { X = Walker.World.X };
            // Checked again, since the sideways place may be water too; then the walker stays.
            if (land.Has(to)) walker.MoveTo(to);
        }
        sign.Text = $"area {areas.Name(Walker.World)}{(door == "" ? "" : $" at the {door}")}";
    }

    static Vector2 Way()
    {
        // A touch goes before the keys. Its position is itself the direction, reckoned from the
        // origin of the input and not from the walker's place in the world.
        if (Input.Phase is Phase.Began or Phase.Held) return Input.Position;
        // Both keys together cancel out.
        float x = (Input.Holds(Key.Right) ? 1 : 0) - (Input.Holds(Key.Left) ? 1 : 0);
        float y = (Input.Holds(Key.Up) ? 1 : 0) - (Input.Holds(Key.Down) ? 1 : 0);
        return new(x, y);
    }
}

/// <summary>Hears which trigger its object stands in.</summary>
sealed class DoorEar : Component
{
    public Action<string>? Changed;

    protected override void OnEnter(Collider other)
    {
        // Solid things touch the walker too, but are not reported.
        if (other.Trigger) Changed?.Invoke(other.Object.Name);
    }

    protected override void OnExit(Collider other)
    {
        if (other.Trigger) Changed?.Invoke("");
    }
}
