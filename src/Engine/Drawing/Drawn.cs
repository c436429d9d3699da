using System.Numerics;

namespace Engine;

/// <summary>What an object shows: a picture or a text.</summary>
public abstract class Drawn : Component
{
    public Color Color { get; set; } = Color.White;
    public float Alpha { get; set; } = 1;

    /// <summary>Stops a touch; also when it is transparent.</summary>
    public bool Hit { get; set; }

    /// <summary>Later ones lie over earlier ones; then the order of the tree decides.</summary>
    public int Order { get; set; }
}

/// <summary>A picture. It fills its object's size; where that is 0 it has its own size and pivot.</summary>
public sealed class Image : Drawn
{
    public Sprite? Sprite { get; set; }

    /// <summary>How much of it shows, from the left: 0 to 1.</summary>
    public float Fill { get; set; } = 1;

    public bool Mirrored { get; set; }
    public bool Tiled { get; set; }

    /// <summary>Cuts its shape out of its <see cref="Group"/>.</summary>
    public bool Hole { get; set; }

    public void SetNativeSize()
    {
        if (Sprite is not null) Object.Size = Sprite.Size;
    }
}

public enum Align { Centre, Left, Right, TopLeft, Top, TopRight, BottomLeft, Bottom, BottomRight }

/// <summary>A text, with spans like &lt;color=#0874B7&gt;…&lt;/color&gt; and &lt;size=70%&gt;…&lt;/size&gt;. It wraps at its object's width.</summary>
public sealed class Label : Drawn
{
    public string Text { get; set; } = "";
    public Align Align { get; set; }
    public float FontSize { get; set; } = 24;

    /// <summary>500, 700 or 900.</summary>
    public int Weight { get; set; } = 500;

    public float Outline { get; set; }
    public Color OutlineColor { get; set; } = Color.Parse("#0F204A");

    /// <summary>Added between letters.</summary>
    public float Spacing { get; set; }

    /// <summary>Distance of two lines in units; 0: as the letters want it.</summary>
    public float LineSpacing { get; set; }

    /// <summary>The room its text wants, known in the same step.</summary>
    public Vector2 Preferred => throw new NotImplementedException();

    /// <summary>Tags in a player's words become letters.</summary>
    public static string Plain(string text) => throw new NotImplementedException();
}

/// <summary>Holds what lies below it together: one alpha, one clipped rectangle. Disabled it draws nothing and takes no hits.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Cuts at its rectangle, hits too.</summary>
    public bool Clip { get; set; }

    /// <summary>What lies below counts from the canvas centre and stands still when the camera moves.</summary>
    public bool Canvas { get; set; }
}

/// <summary>Puts an object of the map among the others: by layer, order and foot, the lower one in front.</summary>
public sealed class Sort : Component
{
    /// <summary>One of the game's list, "Map/Ground" to "Map/Front".</summary>
    public string Layer { get; set; } = "";

    public int Order { get; set; }

    /// <summary>Height of its ground line over its place; −44 for people.</summary>
    public float Foot { get; set; }

    /// <summary>The game's layers from back to front.</summary>
    public static IReadOnlyList<string> Layers { get; set; } = [];
}

/// <summary>Gives off small pictures; stopped, it lets those on their way die out.</summary>
public sealed class Emitter : Component
{
    /// <summary>Pictures a second.</summary>
    public float Rate { get; set; }

    public void Play() => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
}
