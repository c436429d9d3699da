namespace Engine;

public sealed partial class GameObject
{
    /// <summary>Cached components: drawing asks every object for them in every frame.</summary>
    internal Group? Group { get; private set; }
    internal Sort? Sort { get; private set; }
    internal bool IsDrawn { get; private set; }

    /// <summary>The object takes part in contacts, which must be told when it moves.</summary>
    internal bool IsMet { get; private set; }

    /// <summary>Something here or below takes hits, or once did. A touch need not look into the others, which are most of a map.</summary>
    internal bool HasHits { get; private set; }

    internal void NoteHits()
    {
        for (var o = this; o is not null; o = o.Parent) o.HasHits = true;
    }

    /// <summary>Updates the cached components after one was added.</summary>
    static void Noted(Component component)
    {
        var o = component.Object;
        o.Group ??= component as Group;
        o.Sort ??= component as Sort;
        o.IsDrawn |= component is Drawn;
        o.IsMet |= component is Collider;
        if (component is Drawn { Hit: true }) o.NoteHits();
    }
}
