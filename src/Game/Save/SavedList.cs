using System.Text.RegularExpressions;
using Engine;

namespace Game.Save;

/// <summary>Reads a list of the save so that one element that cannot be read does not take the others with it: it reads as 0.</summary>
public static partial class SavedList
{
    public static List<int> Ints(SaveData data, string key) => Read(data, key, MyUtil.StringToList);

    /// <param name="read">One of the readers of <see cref="MyUtil"/>.</param>
    public static T Read<T>(SaveData data, string key, Func<string, T> read) => read(Readable(data, key, read));

    /// <summary>The key's text without the elements that the reader refuses.</summary>
    public static string Readable<T>(SaveData data, string key, Func<string, T> read)
    {
        string text = data.Get(key, "");
        if (CanRead(text, read)) return text;
        Log.Warn($"{key} holds something that cannot be read");
        string mended = Without(Element());
        return CanRead(mended, read) ? mended : Without(ElementWithTab());

        string Without(Regex element) => element.Replace(text, match => CanRead(match.Value, read) ? match.Value : "");
    }

    /// <summary>
    /// Gives a list that has lost separators as many elements as its neighbours have. Those before the damage keep their places from the
    /// beginning, those behind it from the end. Where only one separator was hit, both elements beside it are still there.
    /// </summary>
    /// <returns>The list, and which of its elements are lost; null when nothing in it shows where the damage is.</returns>
    public static (string Text, int LostFrom, int LostTo)? Mend<T>(string text, char separator, int count, Func<string, T> read)
    {
        string[] pieces = text.Split(separator);
        int first = Array.FindIndex(pieces, IsDamaged), last = Array.FindLastIndex(pieces, IsDamaged);
        int missing = count - first - (pieces.Length - 1 - last);      // as many elements stood where the damage is
        if (first < 0 || missing < 1) return null;
        string[] found = first == last && missing == 2 ? Halve(pieces[first]) : [];
        string[] between = found is [] ? [.. Enumerable.Repeat("", missing)] : found;
        return (string.Join(separator, [.. pieces[..first], .. between, .. pieces[(last + 1)..]]), first + found.Length, first + missing);

        bool IsDamaged(string piece) => !CanRead(piece, read);

        string[] Halve(string piece)
        {
            for (int at = 0; at < piece.Length; at++)
                if (!char.IsAsciiDigit(piece[at]) && CanRead(piece[..at], read) && CanRead(piece[(at + 1)..], read)) return [piece[..at], piece[(at + 1)..]];
            return [];
        }
    }

    /// <summary>Number readers take zeros behind a number, as a disk leaves them where it has lost something.</summary>
    static bool CanRead<T>(string part, Func<string, T> read)
    {
        try
        {
            read(part);
            return !part.Contains('\0');
        }
        catch (Exception e) when (e is FormatException or OverflowException) { return false; }
    }

    [GeneratedRegex("[^,\t]+")]
    private static partial Regex Element();

    /// <summary>An element where a TAB separates nothing.</summary>
    [GeneratedRegex("[^,]+")]
    private static partial Regex ElementWithTab();
}
