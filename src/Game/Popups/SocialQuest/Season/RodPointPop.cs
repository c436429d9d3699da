using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The rods of the season. Each that the player has adds to the points of every catch.</summary>
public sealed class RodPointPop : PopBase
{
    [Wired] MyInfiniteScroller sc;
    [Wired] Label pointText;

    internal static IReadOnlyList<int> rodIDs => GameMasterData.Instance.SeasonalFishData.GetCurrentEventRod();

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        sc.Reset(rodIDs.Count, toTop: true);
        pointText.Text = $"{UserData.Instance.GetPointBonus() * 100 - 100:F0}";
        base.Open(willCloseCallback, didCloseCallback);
    }
}

/// <summary>A rod of the season and what it adds: in the list, and in the event's announcement.</summary>
public sealed class RodPointNode : Component, INode
{
    [Wired] ItemIcon itemImage;
    [Wired] Label itemName, itemRate;
    [Wired] Label? categoryText;
    [Wired] GameObject? isGet;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        int rod = RodPointPop.rodIDs[index];
        SetInitData(rod);
        bool isOwned = UserData.Instance.itemData.IsGetItem(rod);
        itemImage.SetOwned(isOwned);
        isGet?.Active = isOwned;
    }

    public void SetInitData(int rodID)
    {
        if (GameMasterData.Instance.itemData.GetItemData(rodID) is not { } rod) return;
        itemImage.SetItem(rodID);
        itemName.Text = rod.name;
        categoryText?.Text = GAME_DEF.ITEM_CATEGORY[(int)rod.category];
        itemRate.Text = $"{UserData.Instance.GetPointBonusFromID(rodID):F0}%";
    }
}
