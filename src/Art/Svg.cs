using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>
/// Reads finished drawings. They use a small part of SVG: shapes, groups, use, clip paths, flat colours.
/// Any other element is an error, so that none is silently left out. Attributes that are not known are ignored.
/// </summary>
static class Svg
{
    /// <summary>Reads only the head of the file; the shapes follow when the picture is drawn.</summary>
    public static Picture Open(string file)
    {
        using var reader = XmlReader.Create(file);
        reader.MoveToContent();
        float[] Numbers(string name) => Split(reader.GetAttribute(name));
        if ((Numbers("width"), Numbers("height")) is not ([var width], [var height])) throw new FormatException($"{file} needs a width and a height");
        var picture = new Picture(width, height, Drawing(file));
        if (Numbers("data-pivot") is [var x, var y]) picture = picture with { Pivot = new(x, y) };
        if (Numbers("data-slice") is [var l, var t, var r, var b]) picture = picture with { Slice = new Edges(l, t, r, b) };
        if (Numbers("data-out") is [var o]) picture = picture with { Out = o };
        if (reader.GetAttribute("data-ink") is { } ink) picture = picture with { Ink = Color.Parse(ink) };
        return picture;
    }

    /// <summary>What draws a file. A method of its own: a lambda in <see cref="Open"/> would keep the reader and its buffers alive.</summary>
    static Action<SKCanvas> Drawing(string file) => canvas => new Page(file).Draw(canvas);

    static float[] Split(string? text) => text is null ? [] : text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();
    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>What shapes take over from the groups around them.</summary>
    readonly record struct Style(SKColor? Fill, SKColor? Stroke, float Width, bool Round, bool EvenOdd, float FillOpacity, float StrokeOpacity)
    {
        public static readonly Style Start = new(SKColors.Black, null, 1, false, false, 1, 1);
    }

    sealed class Page(string file)
    {
        readonly XElement root = XDocument.Load(file).Root!;
        readonly Dictionary<string, XElement> byId = [];
        readonly Dictionary<XElement, SKPath> paths = [];
        readonly SKPaint paint = new() { IsAntialias = true };

        public void Draw(SKCanvas canvas)
        {
            foreach (var element in root.Descendants())
                if (element.Attribute("id") is { } id) byId[id.Value] = element;
            var box = Split(root.Attribute("viewBox")?.Value);
            if (box is [var x, var y, ..] && (x != 0 || y != 0)) canvas.Translate(-x, -y);
            DrawAll(canvas, root, Style.Start);
            foreach (var path in paths.Values) path.Dispose();
            paint.Dispose();
        }

        void DrawAll(SKCanvas canvas, XElement parent, Style style)
        {
            foreach (var element in parent.Elements()) Draw(canvas, element, style);
        }

        void Draw(SKCanvas canvas, XElement element, Style outer)
        {
            if (element.Name.LocalName is "defs" or "clipPath" or "desc" or "title") return;
            var style = Read(element, outer, out float opacity);
            string? place = element.Attribute("transform")?.Value, clip = element.Attribute("clip-path")?.Value;
            int before = canvas.SaveCount;
            if (place != null || clip != null) canvas.Save();
            if (place != null) canvas.Concat(Transform(place));
            if (clip != null) canvas.ClipPath(Clip(Referred(clip[5..^1])), antialias: true);
            if (opacity < 1)
            {
                using var veil = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(opacity * 255)) };
                canvas.SaveLayer(veil);
            }
            switch (element.Name.LocalName)
            {
                case "g": DrawAll(canvas, element, style); break;
                case "use": Draw(canvas, Referred(Href(element)), style); break;
                default:
                    if (element.Attribute("data-light") is not { } light) Paint(canvas, Shape(element), style);
                    else if (style.Fill is { } colour) Light.Draw(canvas, Shape(element).Bounds, colour, Number(light.Value));
                    break;
            }
            canvas.RestoreToCount(before);
        }

        void Paint(SKCanvas canvas, SKPath path, Style style)
        {
            if (style.Fill is { } fill)
            {
                path.FillType = style.EvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
                paint.Style = SKPaintStyle.Fill;
                paint.Color = fill.WithAlpha((byte)MathF.Round(style.FillOpacity * 255));
                canvas.DrawPath(path, paint);
            }
            if (style.Stroke is { } stroke && style.Width > 0)
            {
                paint.Style = SKPaintStyle.Stroke;
                paint.StrokeWidth = style.Width;
                paint.StrokeCap = style.Round ? SKStrokeCap.Round : SKStrokeCap.Butt;
                paint.StrokeJoin = SKStrokeJoin.Round;
                paint.Color = stroke.WithAlpha((byte)MathF.Round(style.StrokeOpacity * 255));
                canvas.DrawPath(path, paint);
            }
        }

        Style Read(XElement element, Style style, out float opacity)
        {
            opacity = 1;
            foreach (var attribute in element.Attributes())
            {
                string value = attribute.Value;
                switch (attribute.Name.LocalName)
                {
                    case "fill": style = style with { Fill = Colour(value) }; break;
                    case "stroke": style = style with { Stroke = Colour(value) }; break;
                    case "stroke-width": style = style with { Width = Number(value) }; break;
                    case "stroke-linecap": style = style with { Round = value == "round" }; break;
                    case "fill-rule": style = style with { EvenOdd = value == "evenodd" }; break;
                    case "fill-opacity": style = style with { FillOpacity = Number(value) }; break;
                    case "stroke-opacity": style = style with { StrokeOpacity = Number(value) }; break;
                    case "opacity": opacity = Number(value); break;
                }
            }
            return style;
        }

        SKPath Clip(XElement clip)
        {
            if (paths.TryGetValue(clip, out var path)) return path;
            using var builder = new SKPathBuilder();
            foreach (var shape in clip.Elements())
            {
                var place = shape.Attribute("transform") is { } text ? Transform(text.Value) : SKMatrix.Identity;
                builder.AddPath(Shape(shape), place);
            }
            return paths[clip] = builder.Detach();
        }

        SKPath Shape(XElement element)
        {
            if (element.Name.LocalName == "use") return Shape(Referred(Href(element)));
            if (paths.TryGetValue(element, out var path)) return path;
            float Get(string name) => element.Attribute(name) is { } a ? Number(a.Value) : 0;
            using var builder = new SKPathBuilder();
            switch (element.Name.LocalName)
            {
                case "path": return paths[element] = SKPath.ParseSvgPathData(element.Attribute("d")!.Value) ?? throw Wrong(element);
                case "circle": builder.AddCircle(Get("cx"), Get("cy"), Get("r")); break;
                case "ellipse": builder.AddOval(new(Get("cx") - Get("rx"), Get("cy") - Get("ry"), Get("cx") + Get("rx"), Get("cy") + Get("ry"))); break;
                case "rect":
                    var box = SKRect.Create(Get("x"), Get("y"), Get("width"), Get("height"));
                    float round = MathF.Min(Get("rx"), MathF.Min(box.Width, box.Height) / 2);
                    builder.AddRoundRect(new SKRoundRect(box, round));
                    break;
                default: throw Wrong(element);
            }
            return paths[element] = builder.Detach();
        }

        XElement Referred(string id) =>
            byId.TryGetValue(id.TrimStart('#'), out var element) ? element : throw new FormatException($"{file}: nothing has the id {id}");
        FormatException Wrong(XElement element) => new($"{file}: cannot draw {element.Name.LocalName}");
        static string Href(XElement use) => use.Attributes().First(a => a.Name.LocalName == "href").Value;
    }

    static SKColor? Colour(string text) => text switch
    {
        "none" => null,
        _ => SKColor.TryParse(text, out var colour) ? colour : throw new FormatException($"{text} is no colour"),
    };

    static SKMatrix Transform(string text)
    {
        var matrix = SKMatrix.Identity;
        foreach (var step in text.Split(')', StringSplitOptions.RemoveEmptyEntries))
        {
            var (name, values) = (step[..step.IndexOf('(')].Trim(' ', ','), Split(step[(step.IndexOf('(') + 1)..]));
            matrix = matrix.PreConcat((name, values) switch
            {
                ("translate", [var x, var y]) => SKMatrix.CreateTranslation(x, y),
                ("translate", [var x]) => SKMatrix.CreateTranslation(x, 0),
                ("scale", [var x, var y]) => SKMatrix.CreateScale(x, y),
                ("scale", [var s]) => SKMatrix.CreateScale(s, s),
                ("rotate", [var a]) => SKMatrix.CreateRotationDegrees(a),
                ("rotate", [var a, var x, var y]) => SKMatrix.CreateRotationDegrees(a, x, y),
                ("matrix", [var a, var b, var c, var d, var e, var f]) => new SKMatrix(a, c, e, b, d, f, 0, 0, 1),
                _ => throw new FormatException($"cannot read the transform {text}"),
            });
        }
        return matrix;
    }
}
