using Engine;
using Game.Save;

namespace Game.Popups.Aquarium;

/// <summary>A fish of a pond, as large as it has grown.</summary>
public sealed class FishNode : Swimmer
{
    /// <summary>The range in which fish begin: to the sides, in height and depth; creatures that don't swim keep to the floor.</summary>
    const int Side = 190, High = 300, Deep = -221, Floor = -190;

    [Wired] GameObject oyatuAnim;

    FishMovingList sc = null!;
    UserAquaState aquaData = null!;
    int fishNum, ikesuNum;

    /// <summary>Place of the fish in the list of its pond.</summary>
    public int nodeNum { get; private set; }

    /// <param name="row">This swimmer's number in the list.</param>
    /// <param name="fish">The fish's place in the list of its pond.</param>
    /// <returns>False: there is nothing to show.</returns>
    public bool OnUpdateData(FishMovingList list, int row, int fish, int pond)
    {
        Hide();
        var kinds = GameMasterData.Instance.fishData;
        if (UserData.Instance.aquaData.GetAquaData(pond) is not { } home || home.uid.ElementAtOrDefault(fish) is not (> 0 and var uid)) return false;
        if (UserData.Instance.fishItemData.GetFishItem(uid) is not { } record || kinds.GetFishData(record.m_id) is not { } kind) return false;

        (sc, fishNum, nodeNum, ikesuNum, aquaData) = (list, row, fish, pond, home);
        float grown = kind.Grown(record.m_size, ofOneSize: 0.5f);
        fishImage.Object.Scale = new(1 + (2 * grown - 1) / 10);
        oyatuAnim.Active = home.IsUseFood;
        Begin(kind, Chance.Int(30, 120),
            () => new(Chance.Int(-Side, Side), Walks ? Chance.Int(Deep, Floor) : Rests ? Chance.Int(-320, Floor) : Chance.Int(Deep, High)), list.Swimmers);
        return true;
    }

    protected override void Left() => sc.DeleteObj(fishNum, nodeNum, ikesuNum);

    protected override void Step()
    {
        if (oyatuAnim.Active != aquaData.IsUseFood) oyatuAnim.Active = aquaData.IsUseFood;
        base.Step();
    }
}
