using System.Numerics;

namespace Engine;

/// <summary>The camera of the world. It shows what the virtual camera with the highest priority sees.</summary>
public sealed class Camera : Component
{
    static Camera? current;

    VirtualCamera? live;                // the one that shows
    float size = VirtualCamera.OneToOne;
    Shot from;                          // what was seen when the present blend began
    float blended = 1;                  // the part of it that is done

    /// <summary>The scene's camera, or a new one that stands still in the world's middle.</summary>
    public static Camera Main => Current ?? new GameObject("Camera").Add<Camera>();

    /// <summary>Layers that the camera does not show.</summary>
    public HashSet<string> Hides { get; } = [];

    /// <summary>Seconds from one virtual camera to the next.</summary>
    public float BlendTime { get; set; }

    /// <summary>The camera cuts from one virtual camera to the next instead of blending.</summary>
    public bool Cuts { get; set; }

    /// <summary>An offset added to the place that the virtual cameras look at.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>Shaken, it shakes the picture of the world, whatever the camera looks at.</summary>
    public GameObject Hand => field ??= new("Hand", Object);

    internal static Camera? Current => current.Alive();

    /// <summary>From the world to the canvas.</summary>
    internal static Matrix3x2 View
    {
        get
        {
            if (Current is not { } camera) return Matrix3x2.Identity;
            return Matrix3x2.CreateTranslation(-camera.Object.World) * Matrix3x2.CreateScale(VirtualCamera.OneToOne / camera.size);
        }
    }

    public Vector2 ToCanvas(Vector2 world) => (world - Object.World) * (VirtualCamera.OneToOne / size);
    public Vector2 ToWorld(Vector2 canvas) => canvas * (size / VirtualCamera.OneToOne) + Object.World;

    internal override void Register() => current = this;

    internal override void Unregister()
    {
        if (current == this) current = null;
    }

    internal static void UpdateAll()
    {
        var best = VirtualCamera.MoveAll();
        Current?.Show(best);
    }

    void Show(VirtualCamera? seen)
    {
        var before = live;
        live = seen;
        if (seen is null) return;
        if (seen.TakeSnap() || Cuts || BlendTime <= 0 || before is null) blended = 1;
        else if (seen != before) (from, blended) = (new(Object.World - Shift, size), 0);
        else if (blended < 1) blended = Math.Min(1, blended + Clock.Delta / BlendTime);

        float t = blended * blended * (3 - 2 * blended);
        Object.World = Vector2.Lerp(from.At, seen.Object.World, t) + Shift + Hand.Anchored;
        size = from.Size + (seen.Size - from.Size) * t;
    }

    readonly record struct Shot(Vector2 At, float Size);
}

/// <summary>A place from which the camera may look. Shown anew it stands at its target at once.</summary>
public sealed class VirtualCamera : Component
{
    /// <summary>The size at which world and canvas have the same scale.</summary>
    public const float OneToOne = 560;

    /// <summary>The share of the way to the target that is left after <see cref="Damping"/> seconds.</summary>
    const float Left = 0.01f;

    static readonly List<VirtualCamera> shown = [];         // the latest last
    bool snaps;

    /// <summary>Half the visible height; 560 shows world and canvas one to one.</summary>
    public float Size { get; set; } = OneToOne;

    /// <summary>Seconds in which the camera covers 99 % of the way to its target.</summary>
    public float Damping { get; set; }

    public int Priority { get; set; }
    public GameObject? Follow { get; set; }

    /// <summary>Puts the camera at its target at once, without blend and damping.</summary>
    public void Snap()
    {
        if (!IsAlive) return;
        snaps = true;
        if (Follow.Alive() is { } target) Object.World = target.World;
    }

    protected override void OnEnable()
    {
        shown.Add(this);
        if (Follow.Alive() is { } target) Object.World = target.World;
    }

    protected override void OnDisable()
    {
        shown.Remove(this);
        snaps = false;
    }

    /// <summary>Moves all virtual cameras toward their targets; answers the one that is seen.</summary>
    internal static VirtualCamera? MoveAll()
    {
        VirtualCamera? best = null;
        foreach (var camera in shown)
        {
            camera.Move();
            if (best is null || camera.Priority >= best.Priority) best = camera;
        }
        return best;
    }

    /// <summary>True once after <see cref="Snap"/>.</summary>
    internal bool TakeSnap()
    {
        bool snapped = snaps;
        snaps = false;
        return snapped;
    }

    void Move()
    {
        if (Follow.Alive() is not { } target) return;
        float way = snaps || Damping <= 0 ? 1 : 1 - MathF.Pow(Left, Clock.Delta / Damping);
        Object.World += (target.World - Object.World) * way;
    }
}
