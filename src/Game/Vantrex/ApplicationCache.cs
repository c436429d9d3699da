using Engine;

namespace Vantrex;

/// <summary>The one memory that outlives scenes. Any thread may ask for it; it is made on the game's own.</summary>
public sealed class ApplicationCache : Component, IMemory
{
    static volatile ApplicationCache? instance;

    readonly ConcurrentMemory memory = new();

    /// <summary>The cache; null only when the game is ending.</summary>
    public static ApplicationCache? Instance
    {
        get
        {
            if (instance is null) MainThreadDispatcher.SendAndWait(Create);
            return instance;
        }
    }

    public static new bool IsAlive => instance is not null;

    public T? Get<T>(string key) => memory.Get<T>(key);
    public T Get<T>(string key, T defaultValue) => memory.Get(key, defaultValue);
    public bool TryGet<T>(string key, out T? value) => memory.TryGet(key, out value);
    public bool Contains(string key) => memory.Contains(key);
    public bool ContainsKey(string key) => memory.ContainsKey(key);
    public void Set<T>(string key, T value) => memory.Set(key, value);
    public void Remove(string key) => memory.Remove(key);
    public void RemoveAll() => memory.RemoveAll();

    protected override void OnDestroy() => instance = null;

    static void Create()
    {
        if (instance is not null) return;
        var holder = new GameObject(nameof(ApplicationCache));
        holder.Keep();
        instance = holder.Add<ApplicationCache>();
    }
}
