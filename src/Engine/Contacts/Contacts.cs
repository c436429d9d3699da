using System.Numerics;

namespace Engine;

public abstract class Collider : Component
{
    /// <summary>Tells who comes and goes, and stops nobody.</summary>
    public bool Trigger { get; set; }

    public abstract Rect Bounds { get; }
}

public sealed class Circle : Collider
{
    public float Radius { get; set; } = 10;
    public override Rect Bounds => throw new NotImplementedException();
}

/// <summary>As large as its object; round, it is a capsule.</summary>
public sealed class Box : Collider
{
    public bool Round { get; set; }
    public override Rect Bounds => throw new NotImplementedException();
}

/// <summary>Any closed shape, from its object's place; only as a trigger.</summary>
public sealed class Outline : Collider
{
    public Vector2[] Points { get; set; } = [];
    public override Rect Bounds => throw new NotImplementedException();
}

/// <summary>Moves among solids. It has no place of its own: it is where its object is.</summary>
public sealed class Body : Component
{
    /// <summary>Goes through everything, and is still met.</summary>
    public bool Kinematic { get; set; }

    /// <summary>Where it wants to be in this step; then it is pushed out of solids and slides along them.</summary>
    public void MoveTo(Vector2 world) => throw new NotImplementedException();
}

public static class Contacts
{
    /// <summary>What lies at a point of the world, on these layers or on any.</summary>
    public static IReadOnlyList<Collider> At(Vector2 world, params string[] layers) => throw new NotImplementedException();

    /// <summary>These two layers never touch.</summary>
    public static void Apart(string layer, string other) => throw new NotImplementedException();

    internal static void Update() { }
}
