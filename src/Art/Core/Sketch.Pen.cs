using SkiaSharp;

namespace Art;

partial class Sketch
{
    /// <summary>Draws single pieces: ink, colour, shade.</summary>
    sealed class Pen(SKCanvas canvas) : IDisposable
    {
        static readonly SKColor ColdShade = new(0x1C, 0x1E, 0x66), WarmShade = new(0xC8, 0x50, 0x4A);
        const float Cold = 0.17f, Warm = 0.25f;

        readonly SKPaint fill = new() { IsAntialias = true };
        readonly SKPaint line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

        public void Fill(SKPath path, SKColor colour, float opacity = 1)
        {
            fill.Color = colour.WithAlpha((byte)MathF.Round(opacity * 255));
            canvas.DrawPath(path, fill);
        }

        public void Line(SKPath path, SKColor colour, float width, float opacity = 1)
        {
            line.Color = colour.WithAlpha((byte)MathF.Round(opacity * 255));
            line.StrokeWidth = width;
            canvas.DrawPath(path, line);
        }

        /// <summary>Draws this piece's share of the ink line round the whole figure. All silhouettes come before the first piece.</summary>
        public void Silhouette(Item item, float outline)
        {
            line.StrokeCap = item.FlatEnds ? SKStrokeCap.Butt : SKStrokeCap.Round;
            if (item.Kind == PieceKind.Part) Line(item.Path, Colours.Ink, 2 * outline - item.Contour);
            else if (item.Kind is PieceKind.Limb or PieceKind.Line) Line(item.Path, Colours.Ink, item.Width + 2 * outline);
            line.StrokeCap = SKStrokeCap.Round;
        }

        /// <summary>Draws a part and the pieces inside it. A layer keeps those within the part: that is quicker than a soft clip.</summary>
        public void Part(Item part, IEnumerable<Item> inside)
        {
            var area = part.Path.Bounds;
            area.Inflate(1, 1);
            canvas.SaveLayer(area, null);
            Fill(part.Path, part.Colour);
            fill.BlendMode = line.BlendMode = SKBlendMode.SrcATop;
            foreach (var item in inside)
            {
                if (item.Kind == PieceKind.In) Fill(item.Path, item.Colour, item.Opacity);
                if (item.Kind == PieceKind.Inline) Line(item.Path, item.Colour, item.Width, item.Opacity);
            }
            if (part.Shade > 0) Shade(part);
            fill.BlendMode = line.BlendMode = SKBlendMode.SrcOver;
            canvas.Restore();
            if (part.Contour > 0) Line(part.Path, Colours.Ink, part.Contour);
        }

        /// <summary>Paints a part's shade: what a copy of the part, moved up and left, does not cover.</summary>
        void Shade(Item part)
        {
            using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
            builder.AddPath(part.Path);
            builder.AddPath(part.Path, SKMatrix.CreateTranslation(-part.Shade, -part.Shade));
            using var shade = builder.Detach();
            Fill(shade, part.Warm ? WarmShade : ColdShade, part.Warm ? Warm : Cold);
        }

        /// <summary>Draws a limb as three lines: ink, the shade, and the colour, thinner and moved towards the light.</summary>
        public void Limb(Item limb)
        {
            line.StrokeCap = limb.FlatEnds ? SKStrokeCap.Butt : SKStrokeCap.Round;
            Line(limb.Path, Colours.Ink, limb.Width + 2 * limb.Contour);
            if (limb.Shade > 0)
            {
                Line(limb.Path, limb.Warm ? Colours.Mix(limb.Colour, WarmShade, Warm) : Colours.Mix(limb.Colour, ColdShade, Cold), limb.Width);
                canvas.Save();
                canvas.Translate(-0.14f * limb.Width, -0.1f * limb.Width);
                Line(limb.Path, limb.Colour, 0.72f * limb.Width);
                canvas.Restore();
            }
            else Line(limb.Path, limb.Colour, limb.Width);
            line.StrokeCap = SKStrokeCap.Round;
        }

        public void Dispose()
        {
            fill.Dispose();
            line.Dispose();
        }
    }
}
