/*
 * Collects frames of the game and lays them out as one PNG. Add shrinks each frame to a fixed
 * width and keeps it with its caption and colour; Paint then fills the sheet from left to right
 * and from top to bottom. At least one frame must be added before Paint, which takes the height of
 * all cells from the first. The small bitmaps are held until Dispose.
 */
using SkiaSharp;

namespace Art;

/// <summary>A contact sheet of pictures of the running game, in rows, each under a caption.</summary>
public sealed class FrameSheet(string font, int columns, int rows) : IDisposable
{
    const int FrameWidth = 282, Gap = 3, Caption = 20;

    readonly List<(SKBitmap Frame, string Caption, SKColor Colour)> frames = [];

    public int Count => frames.Count;
    /// <summary>
    /// Add does not consult this, so it falls below zero once more than columns * rows frames are
    /// in.
    /// </summary>
    public int Room => columns * rows - Count;

    /// <param name="pixels">Red, green, blue and alpha, row by row from the top.</param>
    /// <param name="colour">Of the caption's ground, as "#RRGGBB".</param>
    public void Add(byte[] pixels, int width, int height, string caption, string colour)
    {
        using var whole = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        // Whole-number division: 1920 by 1080 becomes 282 by 158.
        var frame = new SKBitmap(FrameWidth, height * FrameWidth / width, isOpaque: true);
        using var canvas = new SKCanvas(frame);
        canvas.DrawImage(whole, SKRect.Create(frame.Width, frame.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        frames.Add((frame, caption, SKColor.Parse(colour)));
    }

    /// <returns>The sheet as a PNG file.</returns>
    public byte[] Paint()
    {
        int width = FrameWidth + Gap, height = frames[0].Frame.Height + Caption + Gap;
        using var face = SKTypeface.FromFile(font);
        using var letters = new SKFont(face, 14);
        // Rows are rounded up: 7 frames in 3 columns need (7 + 2) / 3 = 3 rows. Fewer frames than
        // columns make a narrower sheet.
        using var sheet = new SKBitmap(Math.Min(Count, columns) * width, (Count + columns - 1) / columns * height, isOpaque: true);
        using var canvas = new SKCanvas(sheet);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(SKColors.Black);
        foreach (var (i, (frame, caption, colour)) in frames.Index())
        {
            var (x, y) = (i % columns * width, i / columns * height);
            paint.Color = colour;
            canvas.DrawRect(x, y, FrameWidth, Caption, paint);
            paint.Color = SKColors.White;
            canvas.DrawText(caption, x + 4, y + Caption - 5, SKTextAlign.Left, letters, paint);
            canvas.DrawBitmap(frame, x, y + Caption, SKSamplingOptions.Default);
        }
        using var pixels = sheet.PeekPixels();
        using var file = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1))!;
        return file.ToArray();
    }

    public void Dispose() => frames.ForEach(cell => cell.Frame.Dispose());
}
