using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <summary>
/// Large textures into which pictures are put while the game runs, so that many are drawn in one call. When the
/// memory for them is used up, the page that has not shown for the longest time is emptied, unless it is a lasting one.
/// </summary>
static class Atlas
{
    /// <summary>Width of a page in pixels; it is half as high. A larger page would hold up the picture in which it is made.</summary>
    const int Edge = 1024;

    /// <summary>Pixels of all pages together, if the present picture does not need more: 104 MB. A large window gets up to twice as many.</summary>
    public static long MostPixels { get; set; } = 26 << 20;

    /// <summary>
    /// A page of the wanted size makes room first, even if it has shown up to so many frames later than the oldest one: its texture
    /// can be used again, and making a new one can take as long as drawing a whole picture.
    /// </summary>
    const int Alike = 3600;

    /// <summary>How many empty pages wait for what a walk will show.</summary>
    const int Spare = 8;

    static readonly List<Page> pages = [];

    /// <summary>Counts the frames drawn; a page that shows in the present one is not emptied.</summary>
    public static long Frame { get; set; }

    /// <summary>Pixels of all textures made so far.</summary>
    public static long Made { get; private set; }

    static long Most => (long)(MostPixels * Math.Clamp(Screen.Scale * Screen.Scale, 1.0, 2.0));

    public static long Pixels => pages.Sum(p => (long)p.Texture.Width * p.Texture.Height);

    /// <summary>Puts premultiplied pixels into a page. They come with a border of one pixel on all sides.</summary>
    public static Patch Add(byte[] pixels, int width, int height, float scale, bool lasts, Vector2? cut)
    {
        var patch = Room(width, height, scale, lasts);
        patch.Cut = cut;
        Fill(patch, pixels, width, 0, height);
        return patch;
    }

    /// <summary>Replaces some lines of a patch, border included. The pixels are those of the whole patch.</summary>
    public static void Fill(Patch patch, byte[] pixels, int width, int top, int lines) =>
        patch.Page?.Texture.SetData(0, new Xna.Rectangle(patch.X, patch.Y + top, width, lines), pixels, top * width * 4, lines * width * 4);

    /// <summary>Reserves a patch, to be filled later.</summary>
    public static Patch Room(int width, int height, float scale, bool lasts = false)
    {
        if (width > Edge || height > Edge / 2) return Alone(width, height, scale, lasts);
        foreach (var page in pages) if (page.Lasts == lasts && page.Place(width, height, scale) is { } patch) return patch;
        return Open(Edge, Edge / 2, lasts).Place(width, height, scale)!;
    }

    /// <summary>
    /// Makes an empty page for later, if there are few. To be called while the view rests: a picture that comes late is seen only
    /// while something moves.
    /// </summary>
    public static void Stock()
    {
        if (Pixels + Edge * Edge / 2 <= Most && pages.Count(page => page.IsEmpty) < Spare) Open(Edge, Edge / 2, lasts: false);
    }

    public static void Clear()
    {
        while (pages.Count > 0) Take(pages[^1]).Dispose();
    }

    static Patch Alone(int width, int height, float scale, bool lasts) => Open(width, height, lasts).Place(width, height, scale)!;

    static Page Open(int width, int height, bool lasts)
    {
        Texture2D? texture = null;
        while (texture is null && Pixels + (long)width * height > Most && Oldest() is { } old)
        {
            if (Pixels <= Most + Most / 8 && Oldest((width, height)) is { } alike && alike.Shown < old.Shown + Alike) texture = Take(alike);
            else Take(old).Dispose();
        }
        if (texture is null)
        {
            texture = new(Graphics.Device, width, height);
            Made += (long)width * height;
        }
        var page = new Page(texture) { Lasts = lasts };
        pages.Add(page);
        return page;
    }

    /// <summary>Takes a page away from all pictures that lie on it, and hands out its texture.</summary>
    static Texture2D Take(Page page)
    {
        page.Empty();
        pages.Remove(page);
        return page.Texture;
    }

    /// <summary>The page, of a certain size or of any, that has not shown for the longest time and may make room.</summary>
    static Page? Oldest((int, int)? size = null) =>
        pages.Where(p => !p.Lasts && p.Shown < Frame - 1 && (size is null || size == (p.Texture.Width, p.Texture.Height))).MinBy(p => p.Shown);
}

/// <summary>A texture that is filled in rows of pictures of about the same height.</summary>
sealed class Page(Texture2D texture)
{
    readonly List<Row> rows = [];
    readonly List<Patch> patches = [];
    int used;

    public Texture2D Texture => texture;

    /// <summary>The whole page as one patch, without a border.</summary>
    public Patch Whole => new(this, -1, -1, texture.Width + 2, texture.Height + 2);

    /// <summary>The page never makes room for another.</summary>
    public bool Lasts { get; init; }

    /// <summary>The last frame that drew from this page.</summary>
    public long Shown { get; set; } = Atlas.Frame;

    public Patch? Place(int w, int h, float scale)
    {
        Row? best = null;
        foreach (var row in rows)
            if (row.Height >= h && row.Height <= h * 1.25f + 4 && row.Used + w <= Texture.Width && (best is null || row.Height < best.Height)) best = row;
        if (best is null)
        {
            if (used + h > Texture.Height || w > Texture.Width) return null;
            rows.Add(best = new(used, h));
            used += h;
        }
        var patch = new Patch(this, best.Used, best.Y, w, h) { Scale = scale };
        best.Used += w;
        patches.Add(patch);
        return patch;
    }

    public bool IsEmpty => used == 0;

    /// <summary>The pictures on it have to be painted again.</summary>
    public void Empty()
    {
        foreach (var patch in patches) patch.Page = null;
    }

    sealed class Row(int y, int height)
    {
        public readonly int Y = y, Height = height;
        public int Used;
    }
}

/// <summary>A picture's place in a page, with its border of one pixel. Without a page it has to be painted again.</summary>
sealed class Patch(Page page, int x, int y, int width, int height)
{
    public Page? Page { get; set; } = page;
    public int X => x;
    public int Y => y;

    /// <summary>Pixels without the border.</summary>
    public Vector2 Size { get; } = new(width - 2, height - 2);

    /// <summary>Pixels in a unit of the picture.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>The empty pixels at the picture's left and top that were left out with its margins; null: it is whole.</summary>
    public Vector2? Cut { get; set; }

    /// <summary>Pixels that the picture itself takes, with its shadow; the last ones may be part of one.</summary>
    public Vector2 Content(Sprite sprite) => (sprite.Size + new Vector2(2 * sprite.Info.Out)) * Scale;

    /// <summary>The upper left corner within the border, and a pixel's measure, as parts of the page.</summary>
    public Vector2 Corner { get; } = new((x + 1f) / page.Texture.Width, (y + 1f) / page.Texture.Height);
    public Vector2 Pixel { get; } = new(1f / page.Texture.Width, 1f / page.Texture.Height);
}
