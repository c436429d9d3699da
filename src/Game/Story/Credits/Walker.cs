using Game.Save;
using Game.World;

namespace Game.Story.Credits;

/// <summary>The player or the pig in the final credits: a figure that walks on the spot and has nothing to do with the map.</summary>
public sealed class Walker : Character
{
    public bool IsWalking { get; set; }

    public void DressAsPlayer()
    {
        var worn = UserData.Instance.systemData;
        Dress(worn.GetBodySkinSpriteList());
        SetRodImage(worn.GetRodSkinID());
    }

    public void DressAsPig() => Dress(Pig.Frames(GameMasterData.Instance.itemData.GetPigSkinSpriteList(UserData.Instance.systemData.GetPigSkinID())));

    protected override void Step()
    {
        if (IsWalking) Walk();
    }
}
