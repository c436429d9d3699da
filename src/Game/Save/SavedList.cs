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
        if (CanRead(text)) return text;
        Log.Warn($"{key} holds something that cannot be read");
        string mended = Without(Element());
        return CanRead(mended) ? mended : Without(ElementWithTab());

        string Without(Regex element) => element.Replace(text, match => CanRead(match.Value) ? match.Value : "");

        bool CanRead(string part)
        {
            try
            {
                read(part);
                return true;
            }
            catch (Exception e) when (e is FormatException or OverflowException) { return false; }
        }
    }

    [GeneratedRegex("[^,\t]+")]
    private static partial Regex Element();

    /// <summary>An element where a TAB separates nothing.</summary>
    [GeneratedRegex("[^,]+")]
    private static partial Regex ElementWithTab();
}
