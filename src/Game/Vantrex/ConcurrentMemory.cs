using System.Collections.Concurrent;

namespace Vantrex;

/// <summary>Values of any type under text keys.</summary>
public interface IMemory
{
    T? Get<T>(string key);

    /// <exception cref="InvalidCastException">The key holds a value of another type.</exception>
    T Get<T>(string key, T defaultValue);

    bool TryGet<T>(string key, out T? value);

    /// <summary>Whether the key is there and its value is not null.</summary>
    bool Contains(string key);

    bool ContainsKey(string key);
    void Set<T>(string key, T value);
    void Remove(string key);
    void RemoveAll();
}

/// <summary>A memory that any thread may read and write.</summary>
public sealed class ConcurrentMemory(IDictionary<string, object?> entries) : IMemory
{
    readonly ConcurrentDictionary<string, object?> dict = new(entries);

    public ConcurrentMemory() : this(new Dictionary<string, object?>()) { }

    public T? Get<T>(string key) => Get<T?>(key, default);

    public T Get<T>(string key, T defaultValue) => dict.GetValueOrDefault(key) is { } value ? (T)value : defaultValue;

    public bool TryGet<T>(string key, out T? value)
    {
        bool isThere = dict.TryGetValue(key, out object? stored);
        value = stored is T typed ? typed : default;
        return stored is T || isThere && stored is null && default(T) is null;
    }

    public bool Contains(string key) => dict.GetValueOrDefault(key) is not null;
    public bool ContainsKey(string key) => dict.ContainsKey(key);
    public void Set<T>(string key, T value) => dict[key] = value;
    public void Remove(string key) => dict.TryRemove(key, out _);
    public void RemoveAll() => dict.Clear();
}
