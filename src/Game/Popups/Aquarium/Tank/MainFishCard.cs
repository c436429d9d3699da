using Engine;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>A tank's main fish and the best present that it gives, in as many parts as a window has room for.</summary>
public sealed class MainFishCard : Component
{
    [Wired] Fitted? fishIcon, fishImage, presentImage;
    [Wired] Label? fishName, presentName;

    /// <summary>What shows with a fish, and what in place of one.</summary>
    [Wired] GameObject? some, none;

    public void SetFish(int id)
    {
        var master = GameMasterData.Instance;
        var kind = master.fishData.GetFishData(id);
        some?.Active = kind is not null;
        none?.Active = kind is null;
        if (kind is null) return;
        int present = master.FishPresentData.GetPresentID(id, onlyData: true, isDecision: false);
        fishIcon?.Show(master.fishData.GetFishIconSprite(id));
        fishImage?.Show(master.fishData.GetFishSprite(id));
        fishName?.Text = kind.name;
        presentImage?.Show(master.itemData.GetItemSprite(present));
        presentName?.Text = master.itemData.GetItemData(present)?.name ?? "";
    }
}
