using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A colour with parts from 0 to 1; what lies outside is cut when it is drawn.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(1, 1, 1, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA", with or without "#".</summary>
    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"no colour: {text}");

    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text.StartsWith("#")) text = text[1..];
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint n)) return false;
        if (text.Length == 6) n = n << 8 | 0xFF;
        color = new((n >> 24) / 255f, (n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
        return true;
    }

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}

/// <summary>A rectangle with y growing upward: <c>Min</c> is its lower left corner.</summary>
public readonly record struct Rect(Vector2 Min, Vector2 Max)
{
    public Rect(float x, float y, float width, float height) : this(new(x, y), new(x + width, y + height)) { }

    public Vector2 Size => Max - Min;
    public Vector2 Centre => (Min + Max) / 2;

    public bool Contains(Vector2 p) => p.X >= Min.X && p.X <= Max.X && p.Y >= Min.Y && p.Y <= Max.Y;
    public bool Overlaps(Rect o) => Min.X < o.Max.X && o.Min.X < Max.X && Min.Y < o.Max.Y && o.Min.Y < Max.Y;
    public Rect Grow(float by) => new(Min - new Vector2(by), Max + new Vector2(by));

    /// <summary>The upright rectangle around what a transform makes of this one.</summary>
    internal Rect By(Matrix3x2 transform)
    {
        var (a, b) = (Vector2.Transform(Min, transform), Vector2.Transform(Max, transform));
        if (transform.M12 == 0 && transform.M21 == 0) return new(Vector2.Min(a, b), Vector2.Max(a, b));
        var (c, d) = (Vector2.Transform(new(Min.X, Max.Y), transform), Vector2.Transform(new(Max.X, Min.Y), transform));
        return new(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}

/// <summary>Which position of an object is meant.</summary>
public enum Space { Anchored, Local, World }
