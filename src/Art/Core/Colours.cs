using SkiaSharp;

namespace Art;

/// <summary>
/// The colours of one figure, by the names that its parts use. A name without a colour leaves its pieces out.
/// "leaf-" is the shade tone of "leaf", "leaf+" its light tone; #RRGGBB stands for itself.
/// </summary>
sealed class Colours
{
    public static readonly SKColor Ink = new(0x0F, 0x20, 0x4A);
    static readonly SKColor Sunlight = new(0xFF, 0xFB, 0xD0);

    readonly Dictionary<string, SKColor> byName;
    readonly HashSet<string> warm;

    /// <param name="warm">Names of skin and fur: their shade is reddish.</param>
    public Colours(params IEnumerable<string> warm)
    {
        byName = new() { ["ink"] = Ink, ["white"] = SKColors.White };
        this.warm = [.. warm];
    }

    Colours(Colours other) => (byName, warm) = (new(other.byName), other.warm);

    /// <summary>Whether a word is the number of a colour, also of one of its tones.</summary>
    public static bool IsNumber(string word) => SKColor.TryParse(word.TrimEnd('-', '+'), out _);

    public bool IsWarm(string name) => warm.Contains(name);

    public SKColor? this[string name]
    {
        get
        {
            if (byName.TryGetValue(name, out var colour)) return colour;
            return name == "" ? null : name[^1] switch
            {
                '-' => this[name[..^1]] is { } c ? Shade(c) : null,
                '+' => this[name[..^1]] is { } c ? Mix(c, Sunlight, 0.35f) : null,
                _ => name.StartsWith('#') && SKColor.TryParse(name, out var own) ? own : null,
            };
        }
        set
        {
            if (value is { } colour) byName[name] = colour;
            else byName.Remove(name);
        }
    }

    /// <summary>Sets a name to a colour as it stands in a table: #RRGGBB, or another name of this figure.</summary>
    public void Set(string name, string? value) => this[name] = value is null ? null : this[value];

    /// <summary>These colours, with those of a template on top, under the names a, b, c, … or under their own: "x=#FFCB3A".</summary>
    public Colours With(params ReadOnlySpan<string?> template)
    {
        var colours = new Colours(this);
        for (int i = 0; i < template.Length; i++)
        {
            if (template[i] is not { } value || value == "-") continue;
            if (value.Split('=') is [var name, var own]) colours.Set(name, own);
            else colours[((char)('a' + i)).ToString()] = this[value];
        }
        return colours;
    }

    public static SKColor Mix(SKColor from, SKColor to, float part)
    {
        byte Between(byte a, byte b) => (byte)MathF.Round(a + (b - a) * part);
        return new(Between(from.Red, to.Red), Between(from.Green, to.Green), Between(from.Blue, to.Blue));
    }

    public static string Mix(string from, string to, float part) => Mix(SKColor.Parse(from), SKColor.Parse(to), part).ToString();

    public static SKColor Shade(SKColor c) => new((byte)MathF.Round(c.Red * 0.82f), (byte)MathF.Round(c.Green * 0.78f), (byte)MathF.Round(c.Blue * 0.86f));
}
