namespace Engine;

public sealed partial class GameObject
{
    /// <summary>A component has come: the drawing keeps what it needs at hand.</summary>
    static void Noted(Component component) { }

    /// <summary>It begins or stops to show.</summary>
    static void Changed() { }
}
