using Engine;

namespace Game.World;

/// <summary>Warps and changes of area.</summary>
public sealed partial class GameManager : Component
{
    public AreaManager m_areaManager = null!;
}
