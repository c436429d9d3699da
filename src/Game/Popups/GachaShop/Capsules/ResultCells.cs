using Engine;
using Game.Save;
using static Game.MasterData.ItemData;

namespace Game.Popups.GachaShop;

/// <summary>What the last draw has brought: one prize large, or ten that spring up one after the other.</summary>
public sealed class ResultCells : Component
{
    const float FirstAt = 0.1f, Gap = 0.04f, SpringTime = 0.25f;

    [Wired] ResultNode singleResult;
    [Wired] GameObject multiResult;
    [Wired] List<ResultNode> nodeList;

    Sequence? entrance;

    /// <summary>Fills the cells and lets them spring up. The window must show already: hidden cells do not animate.</summary>
    public void Show()
    {
        int count = UserGachaData.Instance.GetItemIds.Count;
        singleResult.Active = count == 1;
        multiResult.Active = count > 1;
        entrance?.Kill();
        entrance = new Sequence(this);
        foreach (var (index, node) in (count == 1 ? [singleResult] : nodeList).Index())
        {
            node.Show(index);
            node.Object.Scale = default;
            entrance.Insert(FirstAt + index * Gap, node.ScaleTo(1, SpringTime).Ease(Ease.OutBack));
        }
    }
}

/// <summary>One prize of a draw.</summary>
public sealed class ResultNode : Component
{
    [Wired] Prize prize;
    [Wired] GameObject newIcon, lightImage;
    [Wired] TicketTurns turns;
    /// <summary>The power that a new rod brings.</summary>
    [Wired] GameObject? arrow;
    [Wired] Label? addNum;

    public void Show(int index)
    {
        var draw = UserGachaData.Instance;
        var item = Prize.Of(draw.GetItemIds[index]);
        prize.Show(item.id);
        newIcon.Active = lightImage.Active = draw.NewItemIds[index];
        arrow?.Active = newIcon.Active && item.category is ItemCategory.ROD;
        addNum?.Text = $"+{Prize.PowerOf(item)}";
        turns.Show(index);
    }
}

/// <summary>Lets a prize that the player had already alternate with the tickets that he got for it.</summary>
public sealed class TicketTurns : Component
{
    [Wired] Image ticketImage;
    [Wired] Label ticketNum;

    public void Show(int index)
    {
        var draw = UserGachaData.Instance;
        ticketImage.Sprite = GameMasterData.Instance.itemData.GetItemSprite(draw.SelectedTicketID);
        ticketNum.Text = $"+{draw.TicketsFor(draw.GetItemIds[index])}";
        Object.Get<Clip>()!.Play(draw.ShowTicketFlags[index] ? "Ticket" : "Item");
    }
}
