using System.Numerics;
using Engine;

namespace Game.Popups.Aquarium.Tank;

/// <summary>A fish of the display tank. Every second one swims further back: smaller, paler, and higher on the floor.</summary>
public sealed class TankFishBase : Swimmer
{
    const int Side = 200, High = 300, Deep = -221;

    /// <summary>The depths at which creatures that don't swim stand, and how much these vary.</summary>
    const int FarFloor = -220, NearFloor = -300, Uneven = 10;

    /// <summary>The scale of fish behind the tank's glass.</summary>
    const float Magnified = 1.25f;

    const float FarPart = 0.9f;

    TankShoal shoal = null!;
    int nodeNum;
    bool mainFlag;

    /// <param name="index">Its place among those that show.</param>
    /// <param name="range">So many show; beyond that it hides.</param>
    public void OnUpdateData(TankShoal owner, int index, int range, bool isMain)
    {
        Hide();
        if (index < 0 || index >= range) return;
        (shoal, nodeNum, mainFlag) = (owner, index, isMain);
        if (GameMasterData.Instance.fishData.GetFishData(shoal.GetFishID(index, isMain)) is not { } kind)
        {
            Log.Warn($"参照した値がおかしい{index}");
            return;
        }
        float part = isMain || index % 2 == 1 ? 1 : FarPart;
        (fishImage.Object.Scale, fishImage.Alpha) = (new(part * Magnified), part);
        Begin(kind, Chance.Int(30, 90), AnyPlace, shoal.Swimmers);
    }

    protected override void Left() => shoal.ChangeFish(nodeNum, mainFlag);

    Vector2 AnyPlace() => new(Chance.Int(-Side, Side), Walks || Rests
        ? fishImage.Object.Size.Y * fishImage.Object.Scale.Y / 2 + (nodeNum % 2 == 0 ? FarFloor : NearFloor) + Chance.Int(0, Uneven)
        : Chance.Int(Deep, High));
}
