using System.Collections.Concurrent;
using System.Text.Json;
using Engine;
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
                case "k":
                    Kind = Enum.TryParse(value.GetString(), ignoreCase: true, out PieceKind kind)
                        ? kind
                        : throw new FormatException($"there is no kind of piece {value}");
                    break;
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
        if (string.IsNullOrEmpty(Colour)) throw new FormatException("a piece has no colour");
    }

    SKPath? path;
    public SKPath Path => LazyInitializer.EnsureInitialized(ref path, () => Shapes.Parse(Outline));

    /// <summary>Finds the mistakes that otherwise show only when the piece is drawn.</summary>
    public void Try()
    {
        _ = Path;
        if (Colour[0] == '#' && !Colours.IsNumber(Colour)) throw new FormatException($"{Colour} is no colour");
    }
}

/// <summary>
/// A drawn part or a tree of them, from content/art/parts. What is not there is empty and draws nothing. Nothing is read before somebody asks for it.
/// </summary>
sealed class Part
{
    static readonly Part Nothing = new(() => new(default, ""));

    readonly Lazy<Contents> contents;

    /// <summary>The parts of this group that stand in files of their own, by those that were asked for; null: none do.</summary>
    readonly ConcurrentDictionary<string, Part>? alone;
    readonly string folder = "";

    Part(Func<Contents> read) => contents = new(read);

    Part(Part group, string folder)
    {
        (contents, alone, this.folder) = (group.contents, [], folder);
    }

    /// <summary>
    /// The parts of a file. One that serves a single figure has a file of its own: people/marks/bushDisguise.json is one of the marks of people.json.
    /// </summary>
    public static Part Read(string file) => new(() =>
    {
        var tree = new Contents(Parse(file), file);
        string folder = System.IO.Path.ChangeExtension(file, null);
        if (!Directory.Exists(folder)) return tree;
        foreach (string group in Directory.EnumerateDirectories(folder))
        {
            string name = System.IO.Path.GetFileName(group);
            tree.Children[name] = new(tree.Children.GetValueOrDefault(name, Nothing), group);
        }
        return tree;
    });

    /// <summary>A file with a mistake is empty, and the log names it.</summary>
    static JsonElement Parse(string file)
    {
        try
        {
            return JsonDocument.Parse(File.ReadAllBytes(file)).RootElement;
        }
        catch (JsonException mistake)
        {
            Log.Warn($"{file}: {mistake.Message}");
            return default;
        }
    }

    public Part this[string name] => contents.Value.Children.GetValueOrDefault(name) ?? alone?.GetOrAdd(name, Alone) ?? Nothing;
    public Part this[string name, string inner] => this[name][inner];

    Part Alone(string name)
    {
        string file = FileOf(name);
        return File.Exists(file) ? new(() => new(Parse(file), file)) : Nothing;
    }

    string FileOf(string name) => System.IO.Path.Combine(folder, name + ".json");

    public IEnumerable<string> Names => alone is null ? contents.Value.Children.Keys
        : contents.Value.Children.Keys.Concat(Directory.EnumerateFiles(folder).Select(file => System.IO.Path.GetFileNameWithoutExtension(file)));

    public bool Exists => contents.Value.Exists || alone is not null;
    public IReadOnlyList<Piece> Pieces => contents.Value.Pieces;
    public IReadOnlyList<Part> List => contents.Value.List;
    public float[] Numbers => contents.Value.Numbers;
    public string Text => contents.Value.Text;
    public float Number => contents.Value.Number;
    public SKPoint Point => Numbers is [var x, var y] ? new(x, y) : default;

    /// <summary>A single shape without pieces.</summary>
    public SKPath Path => LazyInitializer.EnsureInitialized(ref path, () => Shapes.Parse(Text));
    SKPath? path;

    public static float[] NumbersOf(JsonElement array) => [.. array.EnumerateArray().Select(number => number.GetSingle())];

    /// <summary>What a part is, of which only one at a time is filled.</summary>
    sealed class Contents
    {
        public readonly Dictionary<string, Part> Children = [];
        public readonly Piece[] Pieces = [];
        public readonly Part[] List = [];
        public readonly float[] Numbers = [];
        public readonly string Text = "";
        public readonly float Number;
        public readonly bool Exists;

        public Contents(JsonElement json, string file)
        {
            Exists = json.ValueKind != JsonValueKind.Undefined;
            switch (json.ValueKind)
            {
                case JsonValueKind.Object:
                    foreach (var child in json.EnumerateObject()) Children[child.Name] = Inner(child.Value, file);
                    break;
                case JsonValueKind.Array when json.GetArrayLength() > 0:
                    if (json[0].ValueKind == JsonValueKind.Number) Numbers = NumbersOf(json);
                    else if (json[0].ValueKind == JsonValueKind.Object && json[0].TryGetProperty("k", out _))
                        Pieces = [.. json.EnumerateArray().Select(piece => Read(piece, file)).OfType<Piece>()];
                    else List = [.. json.EnumerateArray().Select(inner => Inner(inner, file))];
                    break;
                case JsonValueKind.String: Text = json.GetString()!; break;
                case JsonValueKind.Number: Number = json.GetSingle(); break;
            }
        }

        static Part Inner(JsonElement json, string file) => new(() => new(json, file));

        /// <summary>A piece with a mistake is left out, and the log names its file.</summary>
        static Piece? Read(JsonElement piece, string file)
        {
            try
            {
                return new(piece);
            }
            catch (Exception mistake) when (mistake is FormatException or InvalidOperationException)
            {
                Log.Warn($"{file}: {mistake.Message}");
                return null;
            }
        }
    }
}
