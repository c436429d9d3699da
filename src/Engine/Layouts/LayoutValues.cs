/*
 * Turns the text of layout attributes into typed values, chosen by the type of the member that
 * will hold them. Read tries the types in turn and calls itself for what lies inside a nullable or
 * a list. Text that doesn't fit ends in a FormatException, which LayoutProblems.Try records as a
 * problem so that the rest of the layout is still built. LayoutWires also hands List the entries
 * it has gathered from elements, so both ways of writing a list end in the same kind of object.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads what attributes say as the type that a member wants.</summary>
static class LayoutValues
{
    /// <summary>
    /// Keeps the point as decimal sign whatever the machine's culture; a comma separates numbers
    /// here.
    /// </summary>
    static readonly CultureInfo plain = CultureInfo.InvariantCulture;

    /// <summary>
    /// Null until the first colour that isn't read from "#"; then kept, so later changes to the
    /// file go unseen.
    /// </summary>
    static Dictionary<string, Color>? colours;

    /// <summary>Throws a <see cref="FormatException"/> that says what would have been right.</summary>
    public static object? Read(string text, Type type)
    {
        // Empty text means null only here: "" fits an int? but fails for an int.
        if (Nullable.GetUnderlyingType(type) is { } inner) return text == "" ? null : Read(text, inner);
        if (type == typeof(string) || type == typeof(object)) return text;
        if (type == typeof(bool)) return Flag(text);
        if (type == typeof(float)) return Number(text);
        if (type == typeof(double)) return (double)Number(text);
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.AllowLeadingSign, plain, out int n) ? n : throw new FormatException($"\"{text}\" is no whole number");
        if (type == typeof(long))
            return long.TryParse(text, NumberStyles.AllowLeadingSign, plain, out long n) ? n : throw new FormatException($"\"{text}\" is no whole number");
        if (type == typeof(Vector2)) return Pair(text);
        if (type == typeof(Color)) return Colour(text);
        if (type == typeof(Sprite)) return text == "" ? null : Content.Sprite(text);
        if (type == typeof(SoundClip)) return text == "" ? null : Content.Sound(text);
        // TryParse also takes numbers, so IsDefined turns away "99" where no member has that
        // value.
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out var value) && Enum.IsDefined(type, value)
                ? value : throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}");
        if (LayoutTypes.EntryOf(type) is { } entry) return List(Entries(text, entry).Select(t => Read(t, entry)), type, entry);
        throw new FormatException($"an attribute cannot give a {type.Name}");
    }

    /// <summary>"#RRGGBB", or a name from layouts/colours.tsv.</summary>
    public static Color Colour(string text)
    {
        if (text.StartsWith('#') && Color.TryParse(text, out var color)) return color;
        // Rows without a tab are skipped, and a name may stand only once, as ToDictionary throws
        // on a repeated key. Without the file the table stays empty.
        colours ??= Content.File("layouts/colours.tsv") is { } file
            ? File.ReadAllLines(file).Select(line => line.Split('\t')).Where(row => row.Length > 1).ToDictionary(row => row[0], row => Color.Parse(row[1]))
            : [];
        return colours.TryGetValue(text, out color)
            ? color
            : throw new FormatException($"\"{text}\" is no colour like #F42867, and none of {string.Join(", ", colours.Keys)}");
    }

    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, plain, out float n) ? n : throw new FormatException($"\"{text}\" is no number");

    public static bool Flag(string text) => text switch
    {
        "true" or "1" => true,
        "false" or "0" => false,
        _ => throw new FormatException($"\"{text}\" is neither true nor false"),
    };

    /// <summary>Two numbers, or one for both.</summary>
    public static Vector2 Pair(string text) => text.Split(',') switch
    {
        [var both] => new(Number(both)),
        [var x, var y] => new(Number(x), Number(y)),
        _ => throw new FormatException($"\"{text}\" is no pair of numbers"),
    };

    /// <summary>A pair in which "*" is the parent's width or height: "*-16,130".</summary>
    public static Vector2 Size(string text, GameObject? parent)
    {
        if (!text.Contains('*')) return Pair(text);
        // A lone "*" fails here, while Pair would take a single number for both.
        if (text.Split(',') is not [var x, var y]) throw new FormatException($"\"{text}\" is no pair of numbers");
        var whole = parent?.Size ?? Vector2.Zero;
        return new(Part(x, whole.X), Part(y, whole.Y));

        // What follows the star is added, not multiplied: with a parent 200 wide, "*-16" gives 184
        // and "*8" gives 208.
        static float Part(string text, float whole) => text.Trim() is ['*', .. var more] ? whole + (more == "" ? 0 : Number(more)) : Number(text);
    }

    public static object List(IEnumerable<object?> entries, Type type, Type entry)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(entry))!;
        foreach (var it in entries) list.Add(it);
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(entry, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    /// <summary>"1, 2, 3" for numbers, "0,0 10,0" for points, "one | two" for texts and pictures.</summary>
    static string[] Entries(string text, Type entry)
    {
        const StringSplitOptions tidy = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;
        // Texts split only at "|", so they may hold spaces and commas. Points keep their comma, so
        // "0, 0" with a space would break into "0," and "0" and fail.
        return text.Split(!entry.IsValueType ? ['|'] : entry == typeof(Vector2) ? [' ', '\n'] : [' ', '\n', ','], tidy);
    }
}
