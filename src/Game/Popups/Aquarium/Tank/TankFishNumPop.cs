/*
 * Lets the player step a number between 0 and a maximum for one kind of fish. SetInitData must
 * come first, as it stores the limit that AddNum clamps to; selectNum then holds the result for
 * the caller.
 */
using Engine;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>Asks how many of one kind go into the tank. The number counts when the window closes.</summary>
public sealed class TankFishNumPop : PopBase
{
    public const int BtnMinus = 2, BtnPlus = 3;

    [Wired] Fitted fishImage;
    [Wired] Image bgImage, rankImage;
    [Wired] Label fishName, engName, fishNo, fishNum;
    [Wired] Button minusButton, plusButton;
    [Wired] GameObject disableObj;

    int maxNum;

    public int selectNum { get; private set; }

    /// <summary>
    /// In here fishNum is the starting count and hides the label of that name, which AddNum writes.
    /// </summary>
    public void SetInitData(int fishID, int fishNum, int maxNum)
    {
        var kinds = GameMasterData.Instance.fishData;
        var kind = kinds.GetFishData(fishID)!;
        fishImage.Show(kinds.GetFishSprite(fishID));
        (bgImage.Sprite, rankImage.Sprite) = (kinds.GetFishBg(fishID), kinds.GetFishRankImage(fishID, false));
        (fishName.Text, engName.Text) = (kind.name, kind.scientific);
        fishNo.Text = kind.referenceNo == -1 ? "No.???" : $"No.{kind.referenceNo}";
        (selectNum, this.maxNum) = (fishNum, maxNum);
        disableObj.Active = maxNum == 0;
        // Adding nothing still clamps the starting number and sets the label and both buttons.
        AddNum(0);
    }

    public void AddNum(int num)
    {
        // With selectNum 4 and maxNum 5, adding 3 gives 5 and plusButton goes dead.
        selectNum = Math.Clamp(selectNum + num, 0, maxNum);
        fishNum.Text = $"{selectNum}";
        (minusButton.IsDead, plusButton.IsDead) = (selectNum == 0, selectNum == maxNum);
    }

    protected override void Init() => SetButtons(BtnMinus, BtnPlus, BtnClose);
}
