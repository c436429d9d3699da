using Engine;

namespace Game.World;

/// <summary>Keeps a figure's signs just over its head, whether that is a chick's or wears a tall hat.</summary>
public sealed class OverHead : Component
{
    const float Gap = 8;

    /// <summary>By picture; all islanders together have some hundred.</summary>
    static readonly Dictionary<string, float> heads = [];

    Character? owner;
    Sprite? under;

    protected override void Start() => owner = Object.Above<Character>();

    protected override void Step()
    {
        // Measuring takes a moment, so only those in sight are measured.
        if (owner?.AtRest is not { } figure || figure == under || !MapView.Seen.Contains(Object.World)) return;
        under = figure;
        if (!heads.TryGetValue(figure.Name, out float top)) heads[figure.Name] = top = Picture.TopOf(figure);
        Object.Y = top + Gap;
    }
}
