using System.Numerics;
using Engine;
using Game.Ui;

namespace Game.Popups.GachaShop.Shops;

/// <summary>The ground of a list that is no higher than its rows need: three wares do not stand in a window for thirty.</summary>
public sealed class Shelf : Component
{
    /// <summary>The margins above the first row and below the last, together.</summary>
    const float Margin = 20;

    [Wired] MyInfiniteScroller list;
    /// <summary>From one line to the next.</summary>
    [Wired] float pitch;
    [Wired] float most;

    public void Show(int count, bool toTop)
    {
        int lines = count == 0 ? 2 : (count + list.Columns - 1) / list.Columns;         // an empty list needs room for its notice
        var more = new Vector2(0, Math.Min(most, lines * pitch + Margin) - Object.Size.Y);
        foreach (var part in (GameObject[])[Object, list.Object, Object.Find("track")!]) part.Size += more;
        list.Reset(count, toTop);
    }
}
