using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>A house as one sees it from outside, in the design that its owner chose.</summary>
public sealed class HouseExterior : Component
{
    /// <summary>The door stands a little above the ground line of the house.</summary>
    const float Sill = 2;

    Image houseImage = null!, doorImage = null!;

    protected override void Awake()
    {
        Object.GetOrAdd<Sort>().Layer = MapLayer.PLAYER;
        houseImage = new GameObject("Walls", Object).Add<Image>();
        doorImage = new GameObject("Door", Object) { Local = new Vector2(0, Sill) }.Add<Image>();
    }

    /// <summary>Shows the design of the player's own house.</summary>
    public void SetHouseExterior() => Show(UserData.Instance.systemData.GetHouseExteriorID());

    public void Show(int id)
    {
        houseImage.Sprite = GameMasterData.Instance.HouseData.GetHouseExteriorSprite(id);
        doorImage.Sprite = GameMasterData.Instance.HouseData.GetDoorSprite(id);
    }
}
