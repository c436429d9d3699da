using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>A slot of the tank, or a kind of fish that may go into one.</summary>
public sealed class TankFishCell : Component
{
    [Wired] Fitted fishImage;
    [Wired] GameObject filled, selectFrame, numFrame;
    [Wired] Label selectNum;

    /// <param name="count">Slots that hold it; 0: not told.</param>
    public void SetFish(int fishID, bool isChosen = false, int count = 0)
    {
        (filled.Active, selectFrame.Active, numFrame.Active) = (fishID != UserTankData.NoFish, isChosen, count > 0);
        if (filled.Active) fishImage.Show(GameMasterData.Instance.fishData.GetFishIconSprite(fishID));
        selectNum.Text = $"×{count}";
    }
}
