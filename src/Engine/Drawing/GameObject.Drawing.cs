namespace Engine;

public sealed partial class GameObject
{
    Drawn? only;                        // the object's picture, if it has just one

    /// <summary>Cached components: drawing asks every object for them in every frame.</summary>
    internal Group? Group { get; private set; }
    internal Sort? Sort { get; private set; }
    internal bool IsDrawn { get; private set; }

    /// <summary>Something here or below is drawn, or once was. Drawing need not look into the others, which are most of a map.</summary>
    internal bool HasDrawn { get; private set; }

    /// <summary>All that the object shows, if that is one picture with nothing below it: most things of a map are such.</summary>
    internal Drawn? OnlyDrawn => children.Count == 0 && Group is null ? only : null;

    /// <summary>The object takes part in contacts, which must be told when it moves.</summary>
    internal bool IsMet { get; private set; }

    /// <summary>Something here or below takes hits, or once did. A touch need not look into the others, which are most of a map.</summary>
    internal bool HasHits { get; private set; }

    internal void NoteHits()
    {
        for (var o = this; o is not null; o = o.Parent) o.HasHits = true;
    }

    internal void NoteDrawn()
    {
        for (var o = this; o is { HasDrawn: false }; o = o.Parent) o.HasDrawn = true;
    }

    /// <summary>Updates the cached components after one was added.</summary>
    static void Noted(Component component)
    {
        var o = component.Object;
        o.Group ??= component as Group;
        o.Sort ??= component as Sort;
        o.IsMet |= component is Collider;
        if (component is not Drawn drawn) return;
        o.only = o.IsDrawn ? null : drawn;
        o.IsDrawn = true;
        o.NoteDrawn();
        if (drawn.Hit) o.NoteHits();
    }
}
