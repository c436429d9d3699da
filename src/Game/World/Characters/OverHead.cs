using Engine;

namespace Game.World;

/// <summary>Keeps a figure's signs just over its head, whether that is a chick's or wears a tall hat.</summary>
public sealed class OverHead : Component
{
    const float Gap = 8;

    Character? owner;
    Sprite? under;

    protected override void Start() => owner = Object.Above<Character>();

    protected override void Step()
    {
        // Only those in sight are measured: a first look at a picture takes a moment.
        if (owner?.AtRest is not { } figure || figure == under || !MapView.Seen.Contains(Object.World)) return;
        under = figure;
        Object.Y = figure.Silhouette.Top + Gap;
    }
}
