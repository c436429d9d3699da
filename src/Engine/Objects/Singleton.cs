namespace Engine;

/// <summary>
/// A manager of which there is one. The first access makes it, and what an access makes outlives all scenes.
/// It stands in its slot before its <see cref="Component.Awake"/> runs; the slot empties when it is destroyed.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    static T? instance;

    public static T Instance
    {
        get
        {
            if (instance is { IsAlive: true }) return instance;
            if (GameObject.First<T>() is { } placed) return instance = placed;
            var holder = new GameObject("__" + typeof(T).FullName);
            holder.Keep();
            return holder.Add<T>();
        }
    }

    /// <summary>The instance, or null; asking does not create it.</summary>
    public static T? Current => instance.Alive();

    protected override int StepOrder => -100;

    internal override void Register()
    {
        if (instance is not { IsAlive: true }) instance = (T)this;
    }

    internal override void Unregister()
    {
        if (ReferenceEquals(instance, this)) instance = null;
    }
}
