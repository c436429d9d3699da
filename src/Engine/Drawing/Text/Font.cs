using System.Globalization;
using System.Numerics;
using System.Text;
using StbTrueTypeSharp;

namespace Engine;

/// <summary>One weight of the game's type. It measures without any device.</summary>
sealed unsafe class Font
{
    static readonly string[] files = ["medium", "bold", "black"];
    static readonly Font?[] loaded = new Font?[files.Length];
    static readonly bool[] missing = new bool[files.Length];

    readonly byte[] file;               // pinned: the rasteriser reads it where it lies
    readonly StbTrueType.stbtt_fontinfo info = new();
    readonly Dictionary<int, Letter> letters = [];
    readonly float em;                  // of one unit of the file

    /// <summary>A letter's shape in the file, and how far from it the next one stands, in em.</summary>
    public readonly record struct Letter(int Shape, float Advance);

    Font(byte[] file, int number)
    {
        this.file = file;
        Number = number;
        fixed (byte* data = file) StbTrueType.stbtt_InitFont(info, data, 0);
        em = StbTrueType.stbtt_ScaleForMappingEmToPixels(info, 1);
    }

    public int Number { get; }

    /// <summary>500, 700 or 900, or the nearest of them; null where the content has no fonts.</summary>
    public static Font? Of(int weight)
    {
        int at = weight < 600 ? 0 : weight < 800 ? 1 : 2;
        if (loaded[at] is { } known) return known;
        if (Content.File($"fonts/{files[at]}.ttf") is not { } path)
        {
            if (!missing[at]) Log.Warn($"no font {files[at]}");
            missing[at] = true;
            return null;
        }
        using var stream = File.OpenRead(path);
        var bytes = GC.AllocateUninitializedArray<byte>((int)stream.Length, pinned: true);
        stream.ReadExactly(bytes);
        return loaded[at] = new(bytes, at);
    }

    /// <summary>Reads all weights and draws a first letter with its outline, which takes far longer than any later one.</summary>
    public static void Prepare()
    {
        foreach (int weight in (int[])[500, 700, 900])
            if (Of(weight) is { } font) font.Draw(font['あ'].Shape, 30, 0, 2).Grow(2);
    }

    /// <summary>What the font lacks shows as a box, such as a rare kanji in somebody's name, or an emoji.</summary>
    public Letter this[int rune]
    {
        get
        {
            if (letters.TryGetValue(rune, out var known)) return known;
            int shape = StbTrueType.stbtt_FindGlyphIndex(info, rune), advance, side;
            if (shape == 0) switch (Rune.GetUnicodeCategory(new(rune)))
            {
                // These only join or change their neighbours, as a skin tone does with the emoji before it.
                case UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                case UnicodeCategory.ModifierSymbol when rune > char.MaxValue:
                    return letters[rune] = default;
                case UnicodeCategory.Control or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator:
                    break;
                default:
                    shape = StbTrueType.stbtt_FindGlyphIndex(info, '□');
                    break;
            }
            StbTrueType.stbtt_GetGlyphHMetrics(info, shape, &advance, &side);
            return letters[rune] = new(shape, advance * em);
        }
    }

    /// <summary>How much of each pixel a shape covers, 0 to 255, with room around it for an outline.</summary>
    /// <param name="pixels">Em size.</param>
    /// <param name="shift">Part of a pixel by which it stands to the right.</param>
    public Coverage Draw(int shape, float pixels, float shift, int room)
    {
        float scale = em * pixels;
        int left, top, right, bottom;
        StbTrueType.stbtt_GetGlyphBitmapBoxSubpixel(info, shape, scale, scale, shift, 0, &left, &top, &right, &bottom);
        if (right <= left || bottom <= top) return default;
        int width = right - left + 2 * room, height = bottom - top + 2 * room;
        var cover = new byte[width * height];
        fixed (byte* to = &cover[room * width + room])
            StbTrueType.stbtt_MakeGlyphBitmapSubpixel(info, to, right - left, bottom - top, width, scale, scale, shift, 0, shape);
        return new(cover, width, height, left - room, top - room);
    }
}

/// <summary>A drawn shape; its corner counts from the pen's place on the baseline, y down.</summary>
readonly record struct Coverage(byte[]? Parts, int Width, int Height, int Left, int Top)
{
    /// <summary>The same shape grown by a radius to all sides, for which it must have room.</summary>
    public Coverage Grow(float radius)
    {
        if (Parts is null) return this;
        int reach = (int)MathF.Ceiling(radius);
        var grown = new byte[Parts.Length];
        var paler = new Dictionary<int, byte[]>();
        for (int dy = -reach; dy <= reach; dy++)
            for (int dx = -reach; dx <= reach; dx++)
            {
                int share = (int)(256 * Math.Clamp(radius + 0.5f - MathF.Sqrt(dx * dx + dy * dy), 0, 1));
                if (share == 0) continue;
                if (!paler.TryGetValue(share, out var parts)) paler[share] = parts = Paler(share);
                // The empty room on both sides keeps a shifted row out of its neighbours.
                int shift = dy * Width + dx;
                Raise(grown.AsSpan(Math.Max(0, shift)), parts.AsSpan(Math.Max(0, -shift)));
            }
        return this with { Parts = grown };
    }

    /// <param name="share">256: as it is.</param>
    byte[] Paler(int share)
    {
        if (share == 256) return Parts!;
        var paler = new byte[Parts!.Length];
        for (int i = 0; i < paler.Length; i++) paler[i] = (byte)(Parts[i] * share >> 8);
        return paler;
    }

    /// <summary>Makes each value at least as large as its counterpart, as far as both go.</summary>
    static void Raise(Span<byte> values, ReadOnlySpan<byte> least)
    {
        int count = Math.Min(values.Length, least.Length), i = 0;
        for (; i <= count - Vector<byte>.Count; i += Vector<byte>.Count)
            Vector.Max(new Vector<byte>(values[i..]), new Vector<byte>(least[i..])).CopyTo(values[i..]);
        for (; i < count; i++) values[i] = Math.Max(values[i], least[i]);
    }
}
