using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>The last question before something leaves the bag: what it is, and how many will be left.</summary>
public abstract class ItemQuestionPop : PopBase
{
    public const int BtnOk = 2;

    [Wired] ItemIcon icon;
    [Wired] Label itemName, itemText;
    [Wired] protected Label question, buttonText, beforeNum;
    [Wired] Label? afterNum;

    public int itemId { get; private set; } = -1;

    /// <param name="count">So many would go.</param>
    protected ItemParam Show(int id, int count)
    {
        var (item, held) = (GameMasterData.Instance.itemData.GetItemData(id)!, UserData.Instance.itemData.GetItemCount(id));
        itemId = id;
        icon.SetItem(id);
        itemName.Text = item.name;
        itemText.Text = GameUtils.ReplaceText(item.text);
        beforeNum.Text = Pro.FromNumberToStringWithLimit(held);
        afterNum?.Text = Pro.FromNumberToStringWithLimit(held - count);
        return item;
    }

    protected override void Init() => SetButtons(BtnClose, BtnOk);
}

public sealed class UseItemPop : ItemQuestionPop
{
    public void SetItemID(int id) => question.Text = Show(id, 1).name + GAME_DEF.ITEM_USE_TEXT;
}

/// <summary>Asks before bait is put on the hook. It stays in the bag until a fish takes it.</summary>
public sealed class UseEsaPop : ItemQuestionPop
{
    const string AskText = "<color=#0F204A>をつけますか？</color>";

    public void SetItemId(int id) => question.Text = Show(id, 0).name + AskText;
}

public sealed class PassItemPop : ItemQuestionPop
{
    const string CountColor = "#F42867";

    public int passNum { get; private set; }

    public void SetInitData(int id, int num)
    {
        passNum = num;
        bool isUsed = ItemUse.IsUsedOnRequest(id);
        string verb = isUsed ? GAME_DEF.ITEM_USE_EVENT_TEXT : GAME_DEF.ITEM_PASS_TEXT;
        question.Text = $"{Show(id, num).name}{GAME_DEF.ITEM_PASS_TEXT_WO}\n<color={CountColor}>{num}</color> {verb}";
        buttonText.Text = isUsed ? GAME_DEF.ITEM_BUTTON_USE : GAME_DEF.ITEM_BUTTON_PASS;
    }
}
