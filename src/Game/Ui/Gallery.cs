using Engine;

namespace Game.Ui;

/// <summary>A few things side by side, in lines about its middle; more than fit go on below it. The first object below it is their pattern.</summary>
public sealed class Gallery : Component
{
    public int Columns { get; set; } = 3;
    public float Gap { get; set; } = 12;

    /// <summary>Lays out a cell for each thing, and answers the height that they take.</summary>
    public float Show<T>(IReadOnlyList<T> things, Action<GameObject, T> fill)
    {
        var pattern = Object.Children[0];
        pattern.Active = false;
        foreach (var old in Object.Children.Skip(1)) old.Destroy();
        var pitch = pattern.Size + new System.Numerics.Vector2(Gap);
        float height = (things.Count + Columns - 1) / Columns * pitch.Y, top = Math.Max(0, Object.Size.Y - height + Gap) / 2;
        for (int i = 0; i < things.Count; i++)
        {
            var (line, column) = Math.DivRem(i, Columns);
            int beside = Math.Min(Columns, things.Count - line * Columns);
            var cell = pattern.Clone(Object);
            cell.Anchor = cell.Pivot = new(0.5f, 1);
            cell.Anchored = new((column - (beside - 1) / 2f) * pitch.X, -top - line * pitch.Y);
            cell.Active = true;
            fill(cell, things[i]);
        }
        return height;
    }

    /// <summary>Shows each picture in the <see cref="Fitted"/> of its cell.</summary>
    public void Show(IEnumerable<Sprite?> pictures) => Show([.. pictures.OfType<Sprite>()], (cell, picture) => cell.All<Fitted>()[0].Show(picture));
}
