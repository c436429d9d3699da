using System.Globalization;
using System.Text.Json;

namespace Protocol;

/// <summary>
/// Reads what servers send. Numbers may come as text or with decimals, and null reads as 0, an empty text or the
/// earliest date; a key that is missing or of another kind is an error.
/// </summary>
static class JsonReading
{
    public static int Int(this JsonElement item, string key) => item.GetProperty(key).AsInt();

    public static long Long(this JsonElement item, string key) => checked((long)Number(item.GetProperty(key)));

    public static float Float(this JsonElement item, string key) => (float)Number(item.GetProperty(key));

    public static string Text(this JsonElement item, string key) => item.GetProperty(key) switch
    {
        { ValueKind: JsonValueKind.Null } => "",
        { ValueKind: JsonValueKind.String } text => text.GetString()!,
        { ValueKind: JsonValueKind.Number } number => number.GetRawText(),
        var other => throw new FormatException($"{key} is no text but {other.ValueKind}"),
    };

    public static DateTime Date(this JsonElement item, string key) =>
        item.Text(key) is { Length: > 0 } text ? DateTime.Parse(text, CultureInfo.InvariantCulture) : default;

    /// <summary>The elements of an array.</summary>
    public static IEnumerable<JsonElement> List(this JsonElement item, string key) => item.GetProperty(key).EnumerateArray();

    public static List<int> Ints(this JsonElement item, string key) => [.. item.List(key).Select(AsInt)];

    static int AsInt(this JsonElement value) => checked((int)Math.Round(Number(value), MidpointRounding.ToEven));

    static decimal Number(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Null => 0,
        JsonValueKind.Number => decimal.Parse(value.GetRawText(), NumberStyles.Float, CultureInfo.InvariantCulture),
        JsonValueKind.String => decimal.Parse(value.GetString()!, NumberStyles.Float, CultureInfo.InvariantCulture),
        var other => throw new FormatException($"no number but {other}"),
    };
}
