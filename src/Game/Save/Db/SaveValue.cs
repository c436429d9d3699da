/*
 * Turns a value in memory into the type code and text of a save row, and back. Encode picks the
 * form from the runtime type and TryDecode from the stored code; both look up single values and
 * list elements in the same kinds table. Lists and dictionaries become flat text in which a
 * separator ends each piece: a newline for an element or entry, a tab for an item of an inner list
 * or dictionary. MySQL compares freshly encoded rows with those last read or written, so a change
 * of format makes untouched values count as changes.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Game.Save;

/// <summary>
/// How a value stands in a save table: a type code and a text. Single values have the code P and a letter;
/// lists have one V for each level and a line for each element; dictionaries have A.
/// </summary>
static class SaveValue
{
    /// <summary>
    /// The first code follows P, the second V or VV. They differ for float only: PF alone, but VN
    /// in a list. The turn of "null" and "undefined" into null reaches list elements only, because
    /// TryDecode answers PS before it looks here.
    /// </summary>
    static readonly Kind[] kinds =
    [
        new Kind<string?>("S", "S", text => text is "null" or "undefined" ? null : text),
        Number<float>("F", "N"),
        Number<int>("I", "I"),
        Number<bool>("B", "B"),
        Number<uint>("UI", "UI"),
        Number<double>("D", "D"),
        Number<long>("L", "L"),
    ];

    /// <summary>
    /// A type without a kind is stored as PS and so reads back as a string: a decimal 1.5 becomes
    /// "1.5".
    /// </summary>
    public static (string Type, string? Text) Encode(object? value) => value switch
    {
        null => ("P", "null"),
        string text => ("PS", text),
        IDictionary<string, object?> dictionary => EncodeDictionary(dictionary),
        IList list => EncodeList(list),
        _ => ("P" + (kinds.FirstOrDefault(k => k.Type == value.GetType())?.Single ?? "S"), Text(value)),
    };

    /// <summary>False when the code is unknown. A text that does not parse reads as 0 or false.</summary>
    public static bool TryDecode(string type, string? text, out object? value)
    {
        // The order counts: if V came before VV, "VVI" would be searched as element "VI" and not
        // be found.
        value = type switch
        {
            "PS" => text,
            "A" => DecodeDictionary(text ?? ""),
            "AA" => DecodeNestedDictionary(text ?? ""),
            ['P', .. var single] => kinds.FirstOrDefault(k => k.Single == single)?.Parse(text ?? ""),
            ['V', 'V', .. var element] => kinds.FirstOrDefault(k => k.Element == element)?.ParseLists(Pieces(text, '\n').Select(line => Pieces(line, '\t'))),
            ['V', .. var element] => kinds.FirstOrDefault(k => k.Element == element)?.ParseList(Pieces(text, '\n')),
            _ => null,
        };
        // Only PS may hold null as a real value. The bare P that Encode writes for null gives
        // false, so Load leaves the key out, and SaveData reads a missing key as null.
        return value is not null || type == "PS";
    }

    /// <summary>A value as text, with at most 7 digits for a float and 15 for a double, so that a size of 12.3 reads back as 12.3.</summary>
    static string Text(object? value) => value switch
    {
        null => "null",
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        double number => number.ToString("G15", CultureInfo.InvariantCulture),
        IFormattable other => other.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };

    /// <summary>
    /// Example: [[1, 2], [3]] gets the code VVI and the text "1\t2\t\n3\t\n".
    /// </summary>
    static (string, string?) EncodeList(IList list)
    {
        // The list's type decides, not its items, so an empty List<int> still gets VI and reads
        // back as one.
        var element = ElementType(list);
        bool nested = element is not null && element != typeof(string) && element.IsAssignableTo(typeof(IList));
        if (nested) element = ElementType(element!);
        // A List<int?> shares the code VI; a null in it is written as "null" and reads back as 0.
        element = element is null ? null : Nullable.GetUnderlyingType(element) ?? element;

        string levels = nested ? "VV" : "V";
        if (kinds.FirstOrDefault(k => k.Type == element) is not { } kind) return (levels, null);

        var text = new StringBuilder();
        foreach (var item in list)
        {
            // An inner list that is null is written as "null" without a tab. Pieces drops what no
            // tab ends, so it reads back as an empty list.
            if (nested && item is IList inner)
                foreach (var value in inner) text.Append(Text(value)).Append('\t');
            else
                text.Append(Text(item));
            // The last element gets its newline too: "\n" is a list with one empty string, "" a
            // list with none.
            text.Append('\n');
        }
        return (levels + kind.Element, text.ToString());
    }

    static Type? ElementType(object list) => ElementType(list.GetType());

    static Type? ElementType(Type list) => list.IsArray ? list.GetElementType() : list.GenericTypeArguments.FirstOrDefault();

    static (string, string) EncodeDictionary(IDictionary<string, object?> dictionary)
    {
        string type = "A";
        var text = new StringBuilder();
        // Sorted, so that the order of insertion does not make an equal dictionary look changed.
        // Inner dictionaries keep their own order.
        foreach (var (key, value) in dictionary.OrderBy(entry => entry.Key, StringComparer.InvariantCulture))
        {
            if (value is IDictionary<string, object?> inner)
            {
                // One inner dictionary makes the whole row AA. Plain entries in it still have no
                // tab, by which DecodeNestedDictionary knows them.
                type = "AA";
                foreach (var (innerKey, innerValue) in inner)
                    text.Append($"&key1={key}&key2={innerKey}&value={Text(innerValue)}\t");
            }
            else
            {
                text.Append($"&key1={key}&value={Text(value)}");
            }
            text.Append('\n');
        }
        return (type, text.ToString());
    }

    /// <summary>
    /// Values come back as strings: 5 under "a" is stored as "&amp;key1=a&amp;value=5" and read as
    /// "5". Encoded again it gives the same text, so loading alone causes no write.
    /// </summary>
    static Dictionary<string, object?> DecodeDictionary(string text)
    {
        var result = new Dictionary<string, object?>();
        foreach (var (number, line) in Pieces(text, '\n').Index())
        {
            var keys = Fields("key1", line);
            var values = Fields("value", line);
            // A line without key1 is kept whole under its number, counted from 0.
            if (keys.Count == 0) result[Text(number)] = line;
            foreach (var (key, value) in keys.Zip(values)) result[key] = value;
        }
        return result;
    }

    /// <summary>Beside dictionaries, such a row may hold plain entries, which stand in it as in a plain one.</summary>
    static Dictionary<string, object?> DecodeNestedDictionary(string text)
    {
        var result = new Dictionary<string, object?>();
        foreach (var (number, line) in Pieces(text, '\n').Index())
        {
            var entries = Pieces(line, '\t').ToList();
            if (entries.Count == 0)
            {
                // The newline that Pieces cut off is put back, else the line would be dropped as
                // unended.
                foreach (var (key, value) in DecodeDictionary(line + "\n")) result[key] = value;
                continue;
            }
            // The first entry names the outer key for the whole line. Without one, the line's
            // number and each entry's index serve as keys.
            string? outer = Fields("key1", entries[0]).FirstOrDefault();
            var inner = new Dictionary<string, object?>();
            foreach (var (index, entry) in entries.Index())
                inner[outer is null ? Text(index) : Fields("key2", entry).FirstOrDefault("")] =
                    outer is null ? entry : Fields("value", entry).FirstOrDefault("");
            result[outer ?? Text(number)] = inner;
        }
        return result;
    }

    /// <summary>The values that follow each "&amp;name=", up to the next "&amp;".</summary>
    static List<string> Fields(string name, string text) =>
        text.Split($"&{name}=").Skip(1).Select(piece => piece.Split('&')[0]).ToList();

    /// <summary>Every piece ends with the separator; what stands after the last one is dropped.</summary>
    static IEnumerable<string> Pieces(string? text, char separator) =>
        (text ?? "").Replace("\r\n", "\n").Split(separator).SkipLast(1);

    /// <summary>
    /// What does not fit T also gives the default: "1.5" read as an int is 0.
    /// </summary>
    static Kind Number<T>(string single, string element) where T : struct, IParsable<T> =>
        new Kind<T>(single, element, text => T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : default);

    abstract class Kind(Type type, string single, string element)
    {
        public Type Type => type;
        public string Single => single;
        public string Element => element;

        public abstract object? Parse(string text);
        public abstract IList ParseList(IEnumerable<string> texts);
        public abstract IList ParseLists(IEnumerable<IEnumerable<string>> texts);
    }

    /// <summary>
    /// Lists are built as List&lt;T&gt;, also where an array was saved, so that ElementType finds T
    /// again and the next Encode gives the same code.
    /// </summary>
    sealed class Kind<T>(string single, string element, Func<string, T> parse) : Kind(typeof(T), single, element)
    {
        public override object? Parse(string text) => parse(text);
        public override IList ParseList(IEnumerable<string> texts) => texts.Select(parse).ToList();
        public override IList ParseLists(IEnumerable<IEnumerable<string>> texts) =>
            texts.Select(inner => inner.Select(parse).ToList()).ToList();
    }
}
