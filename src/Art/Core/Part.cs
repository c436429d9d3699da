using System.Collections.ObjectModel;
using System.Text.Json;
using System.Text.Json.Serialization;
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
    [JsonPropertyName("k")] public PieceKind Kind { get; init; }
    [JsonPropertyName("c")] public string Colour { get; init; } = "";
    [JsonPropertyName("d")] public string Outline { get; init; } = "";
    [JsonPropertyName("w")] public float Width { get; init; } = 1.5f;
    [JsonPropertyName("op")] public float Opacity { get; init; } = 1;
    [JsonPropertyName("line")] public float? Contour { get; init; }
    [JsonPropertyName("shade")] public float? Shade { get; init; }
    [JsonPropertyName("outline")] public int? HasOutline { get; init; }
    [JsonPropertyName("at")] public float[] At { get; init; } = [];
    [JsonPropertyName("move")] public float[] Move { get; init; } = [];
    [JsonPropertyName("dy")] public float Down { get; init; }

    SKPath? path;
    [JsonIgnore] public SKPath Path => LazyInitializer.EnsureInitialized(ref path, () => Shapes.Parse(Outline));
}

/// <summary>A drawn part or a tree of them, from content/art/parts. What is not there is empty and draws nothing.</summary>
sealed class Part
{
    static readonly Part Nothing = new(default);
    static readonly JsonSerializerOptions Options = new() { Converters = { new JsonStringEnumConverter<PieceKind>(JsonNamingPolicy.CamelCase) } };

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
        if (json[0].ValueKind == JsonValueKind.Object && json[0].TryGetProperty("k", out _)) Pieces = json.Deserialize<Piece[]>(Options)!;
        else if (json[0].ValueKind == JsonValueKind.Number) Numbers = [.. json.EnumerateArray().Select(n => n.GetSingle())];
        else List = [.. json.EnumerateArray().Select(e => new Part(e))];
    }

    static Dictionary<string, Part> ChildrenOf(JsonElement json)
    {
        var found = new Dictionary<string, Part>(json.GetPropertyCount());
        foreach (var child in json.EnumerateObject()) found[child.Name] = new(child.Value);
        return found;
    }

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
