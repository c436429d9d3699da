using System.Collections.ObjectModel;
using System.Text.Json;
using SkiaSharp;

namespace Art;

enum PieceKind
{
    /// <summary>A closed shape with outline, contour and shade.</summary>
    Part,
    /// <summary>A fill inside the last part before it.</summary>
    In,
    /// <summary>A line inside the last part before it.</summary>
    Inline,
    /// <summary>A fill without outline.</summary>
    Flat,
    /// <summary>The light round a lamp, strongest in the middle of its shape.</summary>
    Light,
    /// <summary>A free line.</summary>
    Line,
    /// <summary>A thick round line with outline and shade: arms, tentacles, poles.</summary>
    Limb,
    /// <summary>The place where another list of pieces goes in, named by its colour.</summary>
    Use,
}

/// <summary>One piece of a part, as a line in content/art/parts has it. What a line leaves out has the usual value.</summary>
sealed class Piece
{
    public PieceKind Kind { get; }
    public string Colour { get; } = "";
    public string Outline { get; } = "";
    public float Width { get; } = 1.5f;
    public float Opacity { get; } = 1;
    public float? Contour { get; }
    public float? Shade { get; }
    public int? HasOutline { get; }
    public float[] At { get; } = [];
    public float[] Move { get; } = [];
    public float Down { get; }

    /// <summary>Reads a piece by hand: the serialiser would spend a fifth of a second of the game's start on preparing itself.</summary>
    public Piece(JsonElement json)
    {
        foreach (var field in json.EnumerateObject())
        {
            var value = field.Value;
            switch (field.Name)
            {
                case "k": Kind = Enum.Parse<PieceKind>(value.GetString()!, ignoreCase: true); break;
                case "c": Colour = value.GetString()!; break;
                case "d": Outline = value.GetString()!; break;
                case "w": Width = value.GetSingle(); break;
                case "op": Opacity = value.GetSingle(); break;
                case "line": Contour = value.GetSingle(); break;
                case "shade": Shade = value.GetSingle(); break;
                case "outline": HasOutline = value.GetInt32(); break;
                case "at": At = Part.NumbersOf(value); break;
                case "move": Move = Part.NumbersOf(value); break;
                case "dy": Down = value.GetSingle(); break;
            }
        }
    }

    SKPath? path;
    public SKPath Path => LazyInitializer.EnsureInitialized(ref path, () => Shapes.Parse(Outline));
}

/// <summary>A drawn part or a tree of them, from content/art/parts. What is not there is empty and draws nothing.</summary>
sealed class Part
{
    static readonly Part Nothing = new(default);

    readonly IReadOnlyDictionary<string, Part> children = ReadOnlyDictionary<string, Part>.Empty;

    public IReadOnlyList<Piece> Pieces { get; } = [];
    public IReadOnlyList<Part> List { get; } = [];
    public float[] Numbers { get; } = [];

    Part(JsonElement json)
    {
        Exists = json.ValueKind != JsonValueKind.Undefined;
        if (json.ValueKind == JsonValueKind.Object) children = ChildrenOf(json);
        if (json.ValueKind == JsonValueKind.String) Text = json.GetString()!;
        if (json.ValueKind == JsonValueKind.Number) Number = json.GetSingle();
        if (json.ValueKind != JsonValueKind.Array || json.GetArrayLength() == 0) return;
        if (json[0].ValueKind == JsonValueKind.Object && json[0].TryGetProperty("k", out _)) Pieces = Each(json, piece => new Piece(piece));
        else if (json[0].ValueKind == JsonValueKind.Number) Numbers = NumbersOf(json);
        else List = Each(json, part => new Part(part));
    }

    static Dictionary<string, Part> ChildrenOf(JsonElement json)
    {
        var found = new Dictionary<string, Part>(json.GetPropertyCount());
        foreach (var child in json.EnumerateObject()) found[child.Name] = new(child.Value);
        return found;
    }

    static T[] Each<T>(JsonElement array, Func<JsonElement, T> read)
    {
        var all = new T[array.GetArrayLength()];
        int count = 0;
        foreach (var element in array.EnumerateArray()) all[count++] = read(element);
        return all;
    }

    public static float[] NumbersOf(JsonElement array) => Each(array, number => number.GetSingle());

    public static Part Read(string file) => new(JsonDocument.Parse(File.ReadAllBytes(file)).RootElement);

    public Part this[string name] => children.GetValueOrDefault(name, Nothing);
    public Part this[string name, string inner] => this[name][inner];

    public bool Exists { get; }
    public IEnumerable<string> Names => children.Keys;

    /// <summary>A single shape without pieces.</summary>
    public SKPath Path => LazyInitializer.EnsureInitialized(ref path, () => Shapes.Parse(Text));
    SKPath? path;

    public string Text { get; } = "";
    public float Number { get; }
    public SKPoint Point => Numbers is [var x, var y] ? new(x, y) : default;
}
