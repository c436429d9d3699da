using System.Globalization;
using System.Numerics;
using System.Text;

namespace Game.Shell;

/// <summary>
/// The text form of every saved list: "," between elements, TAB between the lists of a list.
/// Nothing is escaped, and an empty text reads back as one zero element: saves rely on both.
/// </summary>
public static partial class MyUtil
{
    static readonly CultureInfo invariant = CultureInfo.InvariantCulture;

    public static string ListToString<T>(IReadOnlyCollection<T>? list) => Write(new(), list).ToString();

    /// <summary>Points as text: all x, then all y.</summary>
    public static string ListToString(IReadOnlyList<Vector2>? list) => Write(new(), Columns(list)).ToString();

    public static List<int> StringToList(string text) => Read<int>(text);
    public static List<long> StringToLongList(string text) => Read<long>(text);
    public static List<float> StringToFloatList(string text) => Read<float>(text);
    public static List<bool> StringToBoolList(string text) => Read<bool>(text);
    public static List<string> StringToStringList(string text) => Read<string>(text);

    /// <summary>Reads points. Never empty: without a pair of numbers the list holds one (0, 0).</summary>
    public static List<Vector2> StringToVector2List(string text) =>
        Pairs(text) is { Count: > 0 } list ? list : [Vector2.Zero];

    public static string ListListToString<T>(IEnumerable<IReadOnlyCollection<T>?>? lists) => WriteAll(lists);
    public static string ListListToString(IEnumerable<IReadOnlyList<Vector2>?>? lists) => WriteAll(lists?.Select(Columns));
    public static string ListListToString(IEnumerable<IReadOnlyList<Vector3>?>? lists) => WriteAll(lists?.Select(Columns));

    public static List<List<int>> StringToListList(string text) => ReadAll(text, ReadFilled<int>);
    public static List<List<float>> StringToFloatListList(string text) => ReadAll(text, ReadFilled<float>);
    public static List<List<bool>> StringToBoolListList(string text) => ReadAll(text, ReadFilled<bool>);
    public static List<List<string>> StringToStringListList(string text) => ReadAll(text, ReadFilled<string>);
    public static List<List<Vector2>> StringToVector2ListList(string text) => ReadAll(text, Pairs);

    /// <summary>Unlike the other lists of lists, an empty text gives no inner list.</summary>
    public static List<List<Vector3>> StringToVector3ListList(string text) => text == "" ? [] : ReadAll(text, Triples);

    public static string Vector3ToString(Vector3 v) => ListToString<float>([v.X, v.Y, v.Z]);

    public static Vector3 StringToVector3(string text) =>
        ReadFilled<float>(text) is [var x, var y, var z, ..] ? new(x, y, z) : Vector3.Zero;

    public static int Int(string? text) => text is null ? 0 : int.Parse(text, invariant);
    public static int Int(int number) => number;
    public static int Int(float number) => (int)MathF.Floor(number);

    static float[] Columns(IReadOnlyList<Vector2>? list) =>
        list is null ? [] : [.. list.Select(v => v.X), .. list.Select(v => v.Y)];

    static float[] Columns(IReadOnlyList<Vector3>? list) =>
        list is null ? [] : [.. list.Select(v => v.X), .. list.Select(v => v.Y), .. list.Select(v => v.Z)];

    static List<Vector2> Pairs(ReadOnlySpan<char> text)
    {
        var numbers = ReadFilled<float>(text);
        int half = numbers.Count / 2;
        List<Vector2> list = [];
        for (int i = 0; half > 0 && half + i < numbers.Count; i++) list.Add(new(numbers[i], numbers[half + i]));
        return list;
    }

    static List<Vector3> Triples(ReadOnlySpan<char> text)
    {
        var numbers = ReadFilled<float>(text);
        int third = numbers.Count / 3;
        List<Vector3> list = [];
        for (int i = 0; third > 0 && 2 * third + i < numbers.Count; i++) list.Add(new(numbers[i], numbers[third + i], numbers[2 * third + i]));
        return list;
    }

    static string WriteAll<T>(IEnumerable<IReadOnlyCollection<T>?>? lists)
    {
        StringBuilder text = new();
        bool first = true;
        foreach (var list in lists ?? [])
        {
            if (!first) text.Append('\t');
            first = false;
            Write(text, list);
        }
        return text.ToString();
    }

    static StringBuilder Write<T>(StringBuilder text, IReadOnlyCollection<T>? list)
    {
        bool first = true;
        foreach (var element in list ?? [])
        {
            if (!first) text.Append(',');
            first = false;
            // A float keeps 7 digits: sizes of fish are compared with the tables after they were saved.
            if (typeof(T) == typeof(float)) text.Append(invariant, $"{element:G7}");
            else text.Append(invariant, $"{element}");
        }
        return text;
    }

    delegate List<T> Reader<T>(ReadOnlySpan<char> text);

    static List<List<T>> ReadAll<T>(ReadOnlySpan<char> text, Reader<T> read)
    {
        List<List<T>> lists = [];
        foreach (var piece in text.Split('\t')) lists.Add(read(text[piece]));
        return lists;
    }

    static List<T> ReadFilled<T>(ReadOnlySpan<char> text) where T : ISpanParsable<T> => text.IsEmpty ? [] : Read<T>(text);

    static List<T> Read<T>(ReadOnlySpan<char> text) where T : ISpanParsable<T>
    {
        List<T> list = new(text.Count(',') + 1);
        foreach (var range in text.Split(','))
        {
            var piece = text[range];
            list.Add(piece.IsEmpty && typeof(T).IsValueType ? default! : T.Parse(piece, invariant));
        }
        return list;
    }
}
