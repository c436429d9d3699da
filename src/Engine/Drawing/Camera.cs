using System.Numerics;

namespace Engine;

/// <summary>The eye on the world. It shows what the virtual camera with the highest priority sees.</summary>
public sealed class Camera : Component
{
    public static Camera Main => throw new NotImplementedException();

    /// <summary>Layers that it does not show.</summary>
    public HashSet<string> Hides { get; } = [];

    public float BlendTime { get; set; }

    /// <summary>Never blends.</summary>
    public bool Cuts { get; set; }

    public Vector2 ToCanvas(Vector2 world) => throw new NotImplementedException();
    public Vector2 ToWorld(Vector2 canvas) => throw new NotImplementedException();

    internal static Camera? Current => null;

    /// <summary>From the world to the canvas.</summary>
    internal static Matrix3x2 View => Matrix3x2.Identity;

    internal static void UpdateAll() { }
}

public sealed class VirtualCamera : Component
{
    /// <summary>Half the visible height; 560 shows world and canvas one to one.</summary>
    public float Size { get; set; } = 560;

    /// <summary>The time after which a hundredth of the way is left.</summary>
    public float Damping { get; set; }

    public int Priority { get; set; }
    public GameObject? Follow { get; set; }

    /// <summary>At its target at once, without blend and damping.</summary>
    public void Snap() => throw new NotImplementedException();
}
