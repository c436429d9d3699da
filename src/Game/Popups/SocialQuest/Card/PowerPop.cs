using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>Where the player's power comes from: the level, and every rod that he owns.</summary>
public sealed class PowerPop : PopBase
{
    /// <summary>From the level, from the rods, together.</summary>
    [Wired] List<Label> powerNum;
    [Wired] Label rodNum;
    [Wired] MyInfiniteScroller sc;

    /// <summary>All rods that a player can own; those that the story only lends are not among them.</summary>
    public List<ItemParam> Rods => field ??=
        GameMasterData.Instance.itemData.GetCategoryItemDataList(ItemData.ItemCategory.ROD).FindAll(rod => !ItemData.NoGetItemList.Contains(rod.id));

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        var (status, items) = (UserData.Instance.mainData, UserData.Instance.itemData);
        status.UserPowerUpdate();
        int[] parts = [UserMainData.GetLvPower(status.GetLv()), items.GetRodPower(), status.GetPower()];
        foreach (var (label, part) in powerNum.Zip(parts)) label.Text = MyUtil.numberFormat(part);
        rodNum.Text = GAME_DEF.GetFractionText(items.GetCategoryItemCount(ItemData.ItemCategory.ROD), Rods.Count);
        sc.Reset(Rods.Count, toTop: true);
        base.Open(willCloseCallback, didCloseCallback);
    }
}

/// <summary>A rod and what it adds; a shadow until the player has it.</summary>
public sealed class PowerNode : Component, INode
{
    [Wired] PowerPop pop;
    [Wired] ItemIcon rod;
    [Wired] Label power;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        var item = pop.Rods[index];
        bool isOwned = UserData.Instance.itemData.IsExistItem(item.id);
        rod.SetItem(item.id);
        rod.SetOwned(isOwned);
        power.Text = $"+{item.value}";
        power.Color = Color.Parse(isOwned ? "#0F204A" : "#98A1B5");
    }
}
