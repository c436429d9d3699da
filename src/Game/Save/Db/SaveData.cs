using System.Collections;
using System.Globalization;

namespace Game.Save;

/// <summary>The keys and values of a save area. A key that is not there reads as null.</summary>
public sealed class SaveData : IEnumerable<KeyValuePair<string, object?>>
{
    readonly Dictionary<string, object?> values = [];

    public object? this[string key]
    {
        get => values.GetValueOrDefault(key);
        set => values[key] = value;
    }

    /// <summary>
    /// The value as the kind that its reader expects. A number of another kind, as older saves may hold it,
    /// is converted; anything else reads as <paramref name="absent"/>.
    /// </summary>
    public T Get<T>(string key, T absent)
    {
        if (!values.TryGetValue(key, out var value) || value is null) return absent;
        if (value is T expected) return expected;
        try
        {
            return (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is InvalidCastException or FormatException or OverflowException)
        {
            return absent;
        }
    }

    public bool ContainsKey(string key) => values.ContainsKey(key);

    public bool Remove(string key) => values.Remove(key);

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
