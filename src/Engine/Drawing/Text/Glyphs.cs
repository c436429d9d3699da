using System.Numerics;

namespace Engine;

/// <summary>A letter's pixels: a part of a sheet, and where it lies from the pen's place on the baseline, y down.</summary>
readonly record struct Glyph(Sheet? Sheet, Vector2 From, Vector2 Size, Vector2 Offset)
{
    /// <summary>The glyph's atlas page has been emptied.</summary>
    public bool IsGone => Sheet is { Patch.Page: null };
}

/// <summary>Paints and caches letters as they are needed, at the size at which they show.</summary>
static class Glyphs
{
    /// <summary>How many places within a pixel a narrow letter can take. Wide ones, as the Japanese ones, stand on whole pixels.</summary>
    public const int Shifts = 4;

    static readonly Dictionary<Key, Glyph> known = [];
    static readonly List<Sheet> sheets = [];

    readonly record struct Key(int Font, int Shape, float Pixels, float Outline, int Shift);

    /// <param name="pixels">Em size.</param>
    /// <param name="outline">Pixels by which the shape is grown; 0: the letter itself.</param>
    public static Glyph Get(Font font, int shape, float pixels, float outline, int shift)
    {
        var key = new Key(font.Number, shape, pixels, outline, shift);
        if (known.TryGetValue(key, out var glyph) && !glyph.IsGone) return glyph;
        var cover = font.Draw(shape, pixels, shift / (float)Shifts, (int)MathF.Ceiling(outline));
        if (outline > 0) cover = cover.Grow(outline);
        return known[key] = cover.Parts is null ? default : Place(cover);
    }

    /// <summary>Hands new letters to the device, before anything is drawn with them.</summary>
    public static void Upload()
    {
        foreach (var sheet in sheets) sheet.Upload();
    }

    public static void Clear()
    {
        known.Clear();
        sheets.Clear();
    }

    static Glyph Place(Coverage cover)
    {
        for (int i = sheets.Count - 1; i >= 0; i--)
        {
            if (sheets[i].Patch.Page is null) Forget(i);
            else if (sheets[i].Place(cover) is { } glyph) return glyph;
        }
        var sheet = new Sheet(Math.Max(cover.Width, cover.Height) + 2);
        sheets.Add(sheet);
        return sheet.Place(cover)!.Value;
    }

    static void Forget(int at)
    {
        sheets.RemoveAt(at);
        foreach (var (key, glyph) in known) if (glyph.IsGone) known.Remove(key);
    }
}

/// <summary>A part of a page into which letters are set in rows. Many new ones go to the device at once.</summary>
sealed class Sheet
{
    const int Edge = 512;

    readonly int edge;
    readonly byte[] pixels;
    int x, y, row;                      // where the next letter comes, and the height of its row
    int top, bottom;                    // the lines that the device does not know yet: at first all, since a new texture may hold anything

    public Sheet(int least)
    {
        edge = Math.Max(Edge, least);
        pixels = new byte[edge * edge * 4];
        bottom = edge;
        Patch = Atlas.Room(edge, edge, 1);
    }

    public Patch Patch { get; }

    public Glyph? Place(Coverage cover)
    {
        if (x + cover.Width + 1 > edge) (x, y, row) = (0, y + row, 0);
        if (y + cover.Height + 1 > edge) return null;
        for (int line = 0; line < cover.Height; line++)
            for (int column = 0; column < cover.Width; column++)
                pixels.AsSpan(((y + line) * edge + x + column) * 4, 4).Fill(cover.Parts![line * cover.Width + column]);
        // A patch counts from within its border of one pixel.
        var glyph = new Glyph(this, new(x - 1, y - 1), new(cover.Width, cover.Height), new(cover.Left, cover.Top));
        x += cover.Width + 1;
        row = Math.Max(row, cover.Height + 1);
        (top, bottom) = (Math.Min(top, y), Math.Max(bottom, y + cover.Height));
        return glyph;
    }

    public void Upload()
    {
        if (bottom == 0 || Patch.Page is null) return;
        Atlas.Fill(Patch, pixels, edge, top, bottom - top);
        (top, bottom) = (int.MaxValue, 0);
    }
}
