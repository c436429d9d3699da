using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>Whoever walks in a bath stands in the water up to the waist: its surface lies round him, before his legs.</summary>
public sealed class Wading : Component
{
    /// <summary>Seconds after which it is looked again who is there.</summary>
    const float Interval = 0.5f;

    readonly Dictionary<Character, GameObject> rings = [];
    IReadOnlyList<Character> figures = [];
    double looked = double.MinValue;

    /// <summary>Whether a place, counted from this object, is water that one can stand in.</summary>
    public Func<Vector2, bool>? IsWater { get; set; }

    /// <summary>The picture of the surface around somebody, in the colour of this water.</summary>
    public string Surface { get; set; } = "waded";

    protected override void LateStep()
    {
        if (Clock.Now - looked > Interval)
        {
            looked = Clock.Now;
            figures = Object.Above<GameManager>()?.Object.All<Character>() ?? [];
            foreach (var (gone, ring) in rings.Where(pair => !pair.Key.Object.IsAlive).ToList())
            {
                ring.Destroy();
                rings.Remove(gone);
            }
        }
        foreach (var figure in figures)
        {
            if (!figure.Object.IsAlive) continue;
            var soles = figure.Object.World - new Vector2(0, MapLayer.SOLES);
            bool wades = figure.Object.ActiveInHierarchy && IsWater?.Invoke(soles - Object.World) == true;
            if (!rings.TryGetValue(figure, out var ring))
            {
                if (!wades) continue;
                rings[figure] = ring = Make();
            }
            ring.Active = wades;
            ring.World = soles;
        }
    }

    GameObject Make()
    {
        var ring = new GameObject("Waded", Object);
        var sort = ring.Add<Sort>();
        (sort.Layer, sort.Foot) = (MapLayer.PLAYER, -1);
        ring.Add<Image>().Sprite = Content.Sprite(Surface);
        return ring;
    }
}
