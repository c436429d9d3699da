using System.Numerics;

namespace Engine;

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

    internal override void Draw(Pen pen) { }
}
