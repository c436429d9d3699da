using SkiaSharp;

namespace Art;

/// <summary>A contact sheet: pictures side by side with their names, to be looked at.</summary>
public static class Sheet
{
    const float Width = 1600, Gap = 10, Label = 14;

    /// <returns>The sheet as a PNG file.</returns>
    public static byte[] Paint(Painter painter, IReadOnlyList<string> names, string font, string ground = "#9BDDF2", float zoom = 1)
    {
        using var face = SKTypeface.FromFile(font);
        using var letters = new SKFont(face, 10);
        var cells = new List<(string Name, Picture Picture, SKRect Box, float Scale)>();
        float x = Gap, y = Gap, row = 0, largest = names.Count > 4 ? 420 : (Width - 5 * Gap) / names.Count;
        foreach (var name in names)
        {
            var picture = painter.Look(name)!;
            float scale = MathF.Min(zoom, largest / MathF.Max(picture.Width, picture.Height));
            float width = MathF.Max(picture.Width * scale, letters.MeasureText(name) + 4), height = picture.Height * scale;
            if (x + width + Gap > Width)
            {
                (x, y, row) = (Gap, y + row + Label + Gap, 0);
            }
            cells.Add((name, picture, SKRect.Create(x, y, width, height), scale));
            (x, row) = (x + width + Gap, MathF.Max(row, height));
        }

        using var surface = SKSurface.Create(new SKImageInfo((int)Width, (int)(y + row + Label + Gap)));
        var canvas = surface.Canvas;
        canvas.Clear(SKColor.Parse(ground));
        using var ink = new SKPaint { Color = Colours.Ink, IsAntialias = true };
        foreach (var (name, picture, box, scale) in cells)
        {
            canvas.Save();
            canvas.Translate(box.MidX - picture.Width * scale / 2, box.Top);
            canvas.Scale(scale);
            canvas.ClipRect(new(0, 0, picture.Width, picture.Height));
            picture.Draw(canvas);
            canvas.Restore();
            canvas.DrawText(name, box.MidX, box.Bottom + Label - 3, SKTextAlign.Center, letters, ink);
        }
        using var image = surface.Snapshot();
        using var file = image.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }
}
