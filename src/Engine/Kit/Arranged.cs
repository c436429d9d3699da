namespace Engine;

/// <summary>
/// Keeps something in its place that depends on a text, a picture or a value. It is arranged at the end of every
/// step, so nothing is ever drawn as it was before a change.
/// </summary>
public abstract class Arranged : Component
{
    static readonly List<Arranged> all = [];

    private protected Arranged() { }

    internal abstract void Arrange();

    protected sealed override void OnEnable() => all.Add(this);
    protected sealed override void OnDisable() => all.Remove(this);

    internal static void ArrangeAll()
    {
        for (int i = 0; i < all.Count; i++) all[i].Arrange();
    }
}
