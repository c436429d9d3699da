using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>A place in which one can be: the outdoor map, a room, a cave floor.</summary>
public abstract class AreaBase : Component
{
    public int m_id;

    public virtual void Init() { }

    public virtual void AddNpc(IPlaced npc) => npc.Object.SetParent(Object, keepWorld: true);

    /// <summary>Takes the room's water away from the angler, or gives it back.</summary>
    public virtual void ChangeFishAreaJudge(bool flag) { }

    /// <summary>Side length of a cell.</summary>
    public abstract int GetTileSize();

    public abstract TileTag GetAreaTag(float x, float y);

    /// <summary>Centre of the cell at a place.</summary>
    public abstract Vector2 GetAreaPos(float x, float y);

    /// <summary>The bounds of all that can be seen of a place with walls; null for other places.</summary>
    public virtual Rect? Frame => null;

    /// <summary>So far higher than elsewhere the camera looks here.</summary>
    public virtual float LookUp => 0;

    /// <summary>How far the sea carries a boat in a step.</summary>
    public virtual Vector2 Current(Vector2 at) => Vector2.Zero;

    /// <summary>Called every step while the player is here.</summary>
    public virtual void _update() { }

    /// <summary>The cells of a layer of this area's drawing.</summary>
    protected Tilemap MakeMap(MapDrawing drawing, string layer)
    {
        var map = new GameObject(layer, Object).Add<Tilemap>();
        map.Fill(drawing, layer);
        return map;
    }
}
