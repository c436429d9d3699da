namespace Game.World;

/// <summary>What a cell of the map is for whoever moves there. Land and water meet on SAND only.</summary>
public enum TileTag
{
    /// <summary>Water, travelled by boat; the only place on which a cast may land.</summary>
    SEA,
    BASE,
    /// <summary>Beach or ladder: passable from land and from water.</summary>
    SAND,
    BLOCK,
}
