using Game.Popups.ItemsMap;
using Game.Ui;

namespace Game.MainScreen;

// The bag, what is handed over out of it, and what is worn.
public sealed partial class MainScene
{
    /// <param name="id">With <see cref="ItemTiming.Pass"/>: what is asked for.</param>
    public ItemPop ItemPopOpen(ItemTiming timing, int id = -1, int count = -1)
    {
        pops.Get<ItemPop>().SetData(timing, id, count);
        return Open<ItemPop>();
    }

    /// <summary>Uses an item. False: not now, and it stays in the bag.</summary>
    public bool UseItem(int itemID)
    {
        if (!_gameManager.UseItem(itemID)) return false;
        itemUI.SetItemID(itemID);
        return true;
    }

    public void ItemPassPopOpen(int itemID, int count) => ItemPopOpen(ItemTiming.Pass, itemID, count);

    public void FishPassPopOpen(int fishID, int count, float under, float over)
    {
        pops.Get<PassFishPop>().SetPassData(fishID, count, under, over);
        Open<PassFishPop>();
        Sound.playSE(GAME_DEF.SE_18_OK);
    }

    public void KisekaePopOpen() => Open<KisekaePop>();

    /// <summary>Opens the bag, except in the fight with the last lord.</summary>
    void OpenBag()
    {
        if (_gameManager.GetFishTargetID() is StoryFish.Megalodon or StoryFish.MegalodonAgain) Refuse(ERROR_TYPE.Scenario67);
        else ItemPopOpen(_gameManager.IsBattle ? ItemTiming.Fishing : ItemTiming.Main);
    }

    public void TakeOffBait()
    {
        itemUI.OnCloseAction();
        _gameManager.CancelBait();
    }
}
