namespace Engine;

/// <summary>Makes a window as high as the text in it wants, so that a message of any length looks made for it.</summary>
public sealed class Grow : Arranged
{
    [Wired] Label text = null!;

    /// <summary>The height that the window needs in addition to its text.</summary>
    public float Room { get; set; }

    public float Least { get; set; }

    internal override void Arrange()
    {
        text.FitHeight();
        float height = text.Text == "" ? 0 : text.Object.Size.Y;
        Object.Size = Object.Size with { Y = Math.Max(Least, height + Room) };
    }
}
