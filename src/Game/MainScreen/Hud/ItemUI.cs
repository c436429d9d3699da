using Engine;
using Game.Save;

namespace Game.MainScreen;

/// <summary>What is in use on the water: bait, what was sprinkled, and the radar.</summary>
public sealed class ItemUI : Component
{
    static readonly int[] radarList = [214, 213], esaList = [209, 208, 207, 219];
    static readonly List<int> sprList = [212, 211, 210, .. GameMasterData.Instance.SeasonalFishData.GetSeasonalSprIDs()];

    [Wired] ItemUINode turiesaNode, sprinkleUI, radarUI;
    [Wired] public GameObject closeButton;

    /// <summary>Opens the slot of an item that was just used. Items that have none are ignored.</summary>
    public void SetItemID(int id)
    {
        if (esaList.Contains(id)) turiesaNode.Open(id);
        else if (sprList.Contains(id)) sprinkleUI.Open(id);
        else if (radarList.Contains(id)) radarUI.Open(id);
    }

    /// <summary>Updates the count after a bait was used, maybe the last.</summary>
    public void CheckNextEsa() => turiesaNode.UpdateEsaNum();

    public void OnCloseAction() => turiesaNode.Close();

    /// <summary>Shows a ground bait or radar that still works, also one from before the game was closed.</summary>
    protected override void Step()
    {
        var running = UserData.Instance.effectData;
        OpenRunning(sprinkleUI, running.IsSprinkle(), sprList);
        OpenRunning(radarUI, running.IsRadar(), radarList);

        void OpenRunning(ItemUINode slot, bool isRunning, IReadOnlyList<int> ids)
        {
            if (!isRunning || slot.Active) return;
            foreach (int id in ids)
            {
                if (running.GetEffectTime(id) <= 0) continue;
                slot.Open(id);
                return;
            }
        }
    }
}

/// <summary>One item in use, with what is left of it: a number or a time.</summary>
public sealed class ItemUINode : Component
{
    const int NumLimit = 99;

    [Wired] Image itemImage;
    [Wired] Label? itemTimer, itemNum;

    int itemID = -1, shownSeconds = -1;

    public void Open(int id)
    {
        itemID = id;
        itemImage.Sprite = GameMasterData.Instance.itemData.GetItemSprite(id);
        Active = true;
        shownSeconds = -1;
        UpdateEsaNum();
    }

    public void UpdateEsaNum()
    {
        if (itemNum is null) return;
        int left = itemID == -1 ? 0 : UserData.Instance.itemData.GetItemCount(itemID);
        if (left < 1) Close();
        else itemNum.Text = Pro.FromNumberToStringWithLimit(left, NumLimit);
    }

    public void Close()
    {
        Active = false;
        itemID = -1;
    }

    protected override void Step()
    {
        if (itemTimer is null) return;
        int seconds = (int)UserData.Instance.effectData.GetEffectTime(itemID);
        if (seconds <= 0) Close();
        else if (seconds != shownSeconds) itemTimer.Text = $"{seconds / 60:00}:{seconds % 60:00}";
        shownSeconds = seconds;
    }
}
