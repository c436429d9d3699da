using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Popups.ItemsMap;

/// <summary>The islands to which the captain sails, and the tickets that the player has for them.</summary>
public sealed class IslandSelectPop : PopBase
{
    public const int BtnSelect = 2, BtnDetail = 3, BtnShop = 4;

    static readonly int[] tickets = [RaindowIslandTicket, RED_ISLAND_TICKET, GREEN_ISLAND_TICKET];

    [Wired] MyInfiniteScroller sc;
    [Wired] List<Label> ticketNums;

    List<int> islandIDs = [];

    /// <summary>The island whose button was pressed last.</summary>
    public int islandID => onButtonNo;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        ResetData();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void ResetData()
    {
        islandIDs = UserData.Instance.islandData.GetIslandList();
        foreach (var (label, ticket) in ticketNums.Zip(tickets)) label.Text = Pro.FromNumberToStringWithLimit(UserData.Instance.itemData.GetItemCount(ticket));
        sc.Reset(islandIDs.Count, toTop: true);
    }

    public int GetIslandID(int index) => islandIDs[index];

    protected override void Init() => SetButtons(BtnClose, BtnShop);
}

/// <summary>An island in the list. One may look at its fish even while it is closed.</summary>
public sealed class MysteryIslandNode : Component, INode
{
    [Wired] IslandSelectPop pop;
    [Wired] IslandUI islandUI;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        int id = pop.GetIslandID(index);
        islandUI.SetIslandID(id, true);
        RowTap.Presses(islandUI.detailButton, IslandSelectPop.BtnDetail, id);
        RowTap.Presses(islandUI.okButton.Object, IslandSelectPop.BtnSelect, id);
    }
}
