using System.Numerics;

namespace Engine;

/// <summary>
/// Sets what shows below it one under the other, and makes the window around it as high as that needs: parts can be
/// left out without leaving a hole.
/// </summary>
public sealed class Pile : Arranged
{
    public float Gap { get; set; }

    /// <summary>The height that the parent needs in addition to the pile; 0: the parent keeps its height.</summary>
    public float Room { get; set; }

    internal override void Arrange()
    {
        float y = 0;
        foreach (var child in Object.Below)
        {
            if (!child.Active) continue;
            child.Get<Pile>()?.Arrange();
            child.Anchor = child.Pivot = new Vector2(0.5f, 1);
            child.Y = -y;
            y += child.Size.Y + Gap;
        }
        Object.Size = Object.Size with { Y = Math.Max(0, y - Gap) };
        if (Room > 0 && Object.Parent is { } window) window.Size = window.Size with { Y = Object.Size.Y + Room };
    }
}
