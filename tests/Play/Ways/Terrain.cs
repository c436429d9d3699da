using System.Numerics;
using Engine;
using Game.World;

namespace Play;

/// <summary>The ground of an area in squares, and where a traveller has room. A square is looked at when it is first asked for.</summary>
sealed class Terrain
{
    public enum Ground : byte { Unknown, None, Land, Sand, Water, Bridge }

    /// <summary>How far beyond the island's drawing he would row.</summary>
    const float OpenSea = 600;

    /// <summary>Half the edge of the largest room.</summary>
    const float RoomReach = 3400;

    static Terrain? island;

    readonly AreaBase area;
    readonly CellGrid bridge;
    readonly Ground[] ground;
    readonly Vector2 origin;
    readonly float walker, foot;

    Terrain(AreaBase area)
    {
        this.area = area;
        bool isIsland = area is OutsideArea;
        var view = isIsland ? Maps.Island.View.Grow(OpenSea) : new Rect(AreaManager.INSIDE_POS, AreaManager.INSIDE_POS).Grow(RoomReach);
        (Edge, walker, foot) = isIsland ? (area.GetTileSize() / 2f, 35, 10) : (area.GetTileSize() / 4f, 25, 0);
        bridge = isIsland ? new(Maps.Island.Shapes("bridge"), Maps.Island.Cell) : CellGrid.Empty;
        origin = area.GetAreaPos(view.Min.X, view.Min.Y) - new Vector2(area.GetTileSize() / 2f);
        (Width, Height) = ((int)(view.Size.X / Edge), (int)(view.Size.Y / Edge));
        ground = new Ground[Width * Height];
    }

    /// <summary>Of the area in which the player is. Only the island's is kept: the story changes the water of rooms.</summary>
    public static Terrain Here => World.m_areaManager.GetNowArea() switch
    {
        OutsideArea outside => island?.area == outside ? island : island = new(outside),
        var room => new(room!),
    };

    public float Edge { get; }
    public int Width { get; }
    public int Height { get; }

    public Ground this[int square] => ground[square] is not Ground.Unknown and var known ? known : ground[square] = Look(square);

    /// <summary>The square at a place; the nearest one, for a place that lies outside.</summary>
    public int SquareAt(Vector2 at) => Row(at.Y) * Width + Column(at.X);

    public Vector2 Middle(int square) => origin + new Vector2(square % Width + 0.5f, square / Width + 0.5f) * Edge;

    public IEnumerable<int> SquaresIn(Rect box)
    {
        for (int y = Row(box.Min.Y), top = Row(box.Max.Y); y <= top; y++)
            for (int x = Column(box.Min.X), right = Column(box.Max.X); x <= right; x++) yield return y * Width + x;
    }

    public Ground GroundAt(Vector2 at) => OutsideArea.CellOf(at) is var (x, y) && bridge.Has(x, y) ? Ground.Bridge : area.GetAreaTag(at.X, at.Y) switch
    {
        TileTag.BASE => Ground.Land,
        TileTag.SAND => Ground.Sand,
        TileTag.SEA => Ground.Water,
        _ => Ground.None,
    };

    /// <summary>Land and water meet on sand only.</summary>
    public static bool Meet(Ground a, Ground b) => b is not Ground.None && (a, b) is not ((Ground.Land, Ground.Water) or (Ground.Water, Ground.Land));

    int Column(float x) => Math.Clamp((int)((x - origin.X) / Edge), 0, Width - 1);
    int Row(float y) => Math.Clamp((int)((y - origin.Y) / Edge), 0, Height - 1);

    Ground Look(int square)
    {
        const float boatMore = 10;
        var (column, row, at) = (square % Width, square / Width, Middle(square));
        if (column == 0 || row == 0 || column == Width - 1 || row == Height - 1) return Ground.None;
        var own = GroundAt(at);
        float reach = walker + (own is Ground.Water ? boatMore : 0);
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++)
                if (!Meet(own, GroundAt(at + new Vector2(x * reach, y * reach - foot)))) return Ground.None;
        return own;
    }
}
