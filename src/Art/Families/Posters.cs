/*
 * Keeps a recipe for each poster name and runs it only when that picture is asked for. The
 * constructor files one recipe per poster row and three names per capsule row, without parsing
 * colours or asking for other pictures. Find turns a recipe into a Poster, which holds names of
 * pictures, and returns a Picture whose callback paints ground, waves, pictures and lettering.
 * Other pictures come through the look function, first when prizes are chosen and again when they
 * are painted.
 */
using SkiaSharp;

namespace Art;

/// <summary>
/// Banners and posters: one colour with waves, pictures, two lines of words. The rows of looks/posters.tsv, and for each
/// capsule machine "ガチャバナー501" a banner, "ガチャプレビュー501" and "ガチャお知らせ501" posters that show its prizes.
/// </summary>
sealed class Posters : IFamily
{
    const string Banner = "ガチャバナー", Preview = "ガチャプレビュー", News = "ガチャお知らせ";
    static readonly SKPoint BannerSize = new(460, 138), PosterSize = new(520, 320);

    /// <summary>Ground colour and second line for each kind of capsule machine.</summary>
    static readonly Dictionary<string, (string Colour, string Line)> Machines = new()
    {
        ["SKIN"] = ("#4DB8F0", "アバターカプセル"), ["ACCESSORY"] = ("#2FA79A", "アクセサリーカプセル"), ["HOUSE"] = ("#F08A5A", "家具カプセル"),
        ["PREMIUM_ROD"] = ("#8A66DC", "プレミアム・ロッド"), ["PREMIUM_HOUSE"] = ("#D9588A", "プレミアム・ハウス"), ["PREMIUM_SKIN"] = ("#2487C6", "プレミアム・きせかえ"),
    };

    sealed record Poster(SKPoint Size, SKColor Colour, string[] Pictures, string Title, string Line);

    /// <summary>
    /// Names lists the keys without running a recipe, so a row with a bad colour still appears
    /// there and fails only in Find. A name filed twice keeps its later recipe, so a capsule
    /// machine wins over a poster row.
    /// </summary>
    readonly Dictionary<string, Func<Poster>> posters = [];
    readonly Lettering letters;
    readonly Func<string, Picture?> look;

    public Posters(Table rows, Table capsules, Lettering letters, Func<string, Picture?> look)
    {
        (this.letters, this.look) = (letters, look);
        foreach (var row in rows.Rows)
            posters[row["name"]!] = () =>
                new(Collages.Pair(row["size"]!), SKColor.Parse(row["colour"]!), row["pictures"]?.Split(' ') ?? [], row["title"] ?? "", row["line"] ?? "");
        foreach (var row in capsules.Rows)
        {
            // Being local to the loop, this captures its own row. Machines is read when the recipe
            // runs, so a category missing there throws in Find and leaves the other posters
            // usable.
            Poster Show(SKPoint size, int prizes)
            {
                var (colour, line) = Machines[row["category"]!];
                return new(size, SKColor.Parse(colour), [.. Prizes(row["items"]!).Take(prizes)], row["name"]!, line);
            }
            posters[Banner + row["id"]] = () => Show(BannerSize, 1);
            // Both names share one recipe and so give equal pictures, with up to four prizes where
            // the banner has one.
            posters[Preview + row["id"]] = posters[News + row["id"]] = () => Show(PosterSize, 4);
        }
    }

    public string Name => "posters";
    public IEnumerable<string> Names => posters.Keys;

    public Picture? Find(string name)
    {
        if (!posters.TryGetValue(name, out var find)) return null;
        var poster = find();
        return new(poster.Size.X, poster.Size.Y, canvas => Draw(canvas, poster));
    }

    /// <summary>
    /// The first of each group in a list such as "5011..5015 5016..5020x25", pick-ups first, of furniture only tables, tanks and figures.
    /// Three pick-ups make a theme, in which nothing else belongs.
    /// </summary>
    IEnumerable<string> Prizes(string items)
    {
        // Only the leading digits of an entry count: "5016..5020x25" gives 5016. Ids under five
        // digits pass. Longer ones starting with 2 or 32 are dropped, except 26 and 28: 25001
        // goes, 26001 stays. A final '*' marks a pick-up.
        var shown = (
            from entry in items.Split(' ')
            let id = string.Concat(entry.TakeWhile(char.IsAsciiDigit))
            where id.Length < 5 || id[0] != '2' && id[..2] != "32" || id[..2] is "26" or "28"
            select (Id: id, IsPickUp: entry.EndsWith('*'))).ToLookup(prize => prize.IsPickUp, prize => prize.Id);
        // Tries the illustration, then the "g" picture, then the plain id. The query is lazy, so
        // names are tried only for the prizes the caller takes. An id without any picture still
        // uses up one of those places.
        return (shown[true].Count() >= 3 ? shown[true] : shown[true].Concat(shown[false]))
            .Select(id => ((string[])[$"{id}_イラスト", $"{id}g", id]).FirstOrDefault(name => look(name) != null) ?? id);
    }

    void Draw(SKCanvas canvas, Poster poster)
    {
        var (width, height) = (poster.Size.X, poster.Size.Y);
        // Shape alone picks the layout: 460 by 138 exceeds twice its height and sets words beside
        // the picture, while 520 by 320 sets them below. New sizes must keep to the intended side
        // of that ratio.
        bool wide = width > 2 * height;
        using var frame = new SKRoundRect(new(0, 0, width, height), 16);
        // The clip must come before Clear, which fills only what the clip admits, so the rounded
        // corners stay transparent.
        canvas.ClipRoundRect(frame, antialias: true);
        canvas.Clear(poster.Colour);
        Waves(canvas, width, height);

        if (wide)
        {
            Show(canvas, poster.Pictures, new(height * 0.08f, height * 0.05f, height * 1.2f, height * 0.95f));
            // On a banner 138 high the pictures end at 165.6 and the words start at 179.4, which
            // leaves them about 261 of the 460 units.
            float x = height * 1.3f, room = width - x - height * 0.14f;
            letters.Draw(canvas, poster.Title, x, height * 0.37f, height * 0.27f, SKColors.White, height * 0.07f, Dark(poster.Colour), room, SKTextAlign.Left);
            letters.Draw(canvas, poster.Line, x, height * 0.68f, height * 0.21f, SKColor.Parse("#FFE28A"), height * 0.06f,
                Dark(poster.Colour), room, SKTextAlign.Left);
            return;
        }
        Show(canvas, poster.Pictures, new(width * 0.05f, height * 0.07f, width * 0.95f, height * 0.64f));
        letters.Draw(canvas, poster.Title, width / 2, height * 0.75f, height * 0.13f, SKColors.White, height * 0.035f, Dark(poster.Colour), width * 0.9f);
        letters.Draw(canvas, poster.Line, width / 2, height * 0.9f, height * 0.085f, SKColor.Parse("#FFE28A"),
            height * 0.025f, Dark(poster.Colour), width * 0.9f);
    }

    static SKColor Dark(SKColor colour) => Colours.Mix(colour, Colours.Ink, 0.6f);

    /// <summary>Three swells, one before the other, and bubbles above them.</summary>
    static void Waves(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(34) };
        foreach (var (top, length, shift) in (ReadOnlySpan<(float, float, float)>)[(0.3f, 150, 0), (0.52f, 120, 70), (0.76f, 96, 30)])
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(-shift, height);
            builder.LineTo(-shift, height * top);
            // Each turn adds one crest and one trough. The last swell ends at or beyond the right
            // edge, so the slanting side that closes the shape falls outside the picture. Each
            // shape reaches the bottom, so the pale layers add up further down.
            for (float x = -shift; x < width; x += length)
            {
                builder.QuadTo(x + length / 4, height * top - 16, x + length / 2, height * top);
                builder.QuadTo(x + 3 * length / 4, height * top + 16, x + length, height * top);
            }
            builder.LineTo(width + length, height);
            builder.Close();
            using var path = builder.Detach();
            canvas.DrawPath(path, paint);
        }
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[(0.07f, 0.16f, 9), (0.12f, 0.07f, 5), (0.86f, 0.12f, 11), (0.93f, 0.22f, 6)])
            canvas.DrawCircle(width * x, height * y, radius, paint);
    }

    /// <summary>Pictures side by side, as large as fits.</summary>
    void Show(SKCanvas canvas, string[] names, SKRect area)
    {
        // Names without a picture drop out before the columns are measured, so the rest share the
        // full width and leave no gap. With none left, Max avoids a division by zero and nothing
        // is drawn.
        var pictures = names.Select(look).OfType<Picture>().ToList();
        float column = area.Width / Math.Max(1, pictures.Count);
        for (int i = 0; i < pictures.Count; i++)
        {
            canvas.Save();
            canvas.Translate(area.Left + i * column, area.Top);
            pictures[i].Within(column, area.Height, 2.6f).Draw(canvas);
            canvas.Restore();
        }
    }
}
