using System.Collections;
using System.Globalization;
using Game.Save;

namespace Play;

/// <summary>Commands that read and change the save.</summary>
sealed partial class Player
{
    /// <summary>A saved value as text, lists with commas; null when there is no such key.</summary>
    static string? SavedValue(string key)
    {
        var area = MySqlLiteManager.Areas.FirstOrDefault(a => a.data.ContainsKey(key));
        return area?.data[key] switch
        {
            null => null,
            string text => text,
            IEnumerable list => string.Join(',', list.Cast<object>().Select(v => Convert.ToString(v, CultureInfo.InvariantCulture))),
            var value => Convert.ToString(value, CultureInfo.InvariantCulture),
        };
    }
}
