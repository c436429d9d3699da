/*
 * Builds the stickers of the achievements once, in the constructor, and paints one when asked. The
 * rows of each type are ranked by their value, and the rank, kept as the step, chooses both the
 * picture and the colour of the ground. Find looks a name up in that dictionary and hands the
 * painting to the picture as a callback.
 */
using System.Globalization;
using SkiaSharp;

namespace Art;

/// <summary>
/// Stickers for achievements: "001_zisseki". Their counter chooses the pictures in looks/stickers.tsv, one for each step of it
/// with bars between them; the more an achievement asks for, the finer is also its ground.
/// </summary>
sealed class Stickers : IFamily
{
    const string End = "_zisseki";
    const float Size = 120;

    static readonly string[] Grounds = ["#BDEBFA", "#C9EFC0", "#FFE28A", "#E2D4FB"];
    const string Secret = "#5A6AA8";

    readonly Dictionary<string, (string Picture, int Step, bool Secret)> stickers = [];
    readonly Items items;

    public Stickers(Table achievements, Table looks, Items items)
    {
        this.items = items;
        var pictures = looks.By(row => row["type"]!, row => row["picture"]!.Split(" | "));
        // Values 10, 50 and 100 of one type become steps 0, 1 and 2. With two pictures, step 2
        // shows the second again. A type without a row in the looks is passed over, so Find gives
        // null for it. Id 7 becomes "007_zisseki".
        foreach (var kind in achievements.Rows.GroupBy(row => row["type"]!))
            foreach (var (step, row) in kind.OrderBy(row => row.Number("value", 0)).Index())
                if (pictures.TryGetValue(kind.Key, out var picture))
                    stickers[int.Parse(row["id"]!, CultureInfo.InvariantCulture).ToString("000", CultureInfo.InvariantCulture) + End] =
                        (picture[Math.Min(step, picture.Length - 1)], step, row["category"] == "SECRET");
    }

    public string Name => "stickers";
    public IEnumerable<string> Names => stickers.Keys;

    public Picture? Find(string name)
    {
        if (!stickers.TryGetValue(name, out var sticker)) return null;
        return new(Size, Size, canvas =>
        {
            const float middle = Size / 2;
            using var brush = new SKPaint { IsAntialias = true };
            void Disc(float radius, SKColor colour, float lower = 0)
            {
                brush.Color = colour;
                canvas.DrawCircle(middle, middle + lower, radius, brush);
            }
            Disc(56, SKColor.Parse("#EADBB7"), lower: 3);
            Disc(56, SKColors.White);
            // A secret sticker ignores its step. From step 3 on, the last ground is kept.
            Disc(49, SKColor.Parse(sticker.Secret ? Secret : Grounds[Math.Min(sticker.Step, Grounds.Length - 1)]));
            canvas.Save();
            // Half of 78, so the picture's box is centred on the disc.
            canvas.Translate(middle - 39, middle - 39);
            items.Draw(sticker.Picture, 1)?.Within(78, 78).Draw(canvas);
            canvas.Restore();
        });
    }
}
