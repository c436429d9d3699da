using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;
using static Game.MasterData.NpcFriendData;

namespace Game.Popups.SocialQuest;

/// <summary>What to give to an islander: a dish or a material out of the bag.</summary>
public sealed class CpuPresentPop : PopBase
{
    public const int BtnPresent = 2, BtnCook = 6, BtnMat = 7;

    const int None = -1;

    /// <summary>The item category of each tab.</summary>
    static readonly ItemCategory[] kinds = [ItemCategory.EAT, ItemCategory.MATERIAL];

    [Wired] List<Image> tabs;
    [Wired] MyInfiniteScroller sc;
    [Wired] IslanderPicture picture;
    [Wired] Button giveButton;
    [Wired] Label question, itemName;
    [Wired] Friendship friendship;
    [Wired] GameObject noItemImage;

    List<int> itemIDs = [];

    public int npcID { get; private set; }
    public int selID { get; private set; } = None;

    /// <summary>There is something in the bag that could be given.</summary>
    public static bool HasPresent => Array.Exists(kinds, kind => Held(kind).Count > 0);

    static GameMasterData Master => GameMasterData.Instance;

    public int GetItemID(int i) => itemIDs[i];

    /// <summary>Sets the window up for an islander, on the first tab that has something.</summary>
    public void SetInitData(int npc)
    {
        npcID = npc;
        picture.Show(npc);
        question.Text = $"<color=#0874B7>{Master.npcData.GetNpcData(npc)?.name}</color>に、何をあげる？";
        friendship.Show(npc);
        SetTagData(kinds.FirstOrDefault(kind => Held(kind).Count > 0, kinds[0]));
        SetSelID(None);
    }

    public void SetTagData(ItemCategory kind)
    {
        tabs.ShowChosen(kinds.IndexOf(kind));
        itemIDs = Held(kind);
        sc.Reset(itemIDs.Count, toTop: true);
        noItemImage.Active = itemIDs.Count == 0;
    }

    public void SetSelID(int id)
    {
        selID = id;
        itemName.Text = Master.itemData.GetItemData(id)?.name ?? "<color=#5A6788>ひとつ、えらんでください</color>";
        giveButton.IsDead = id == None;
        sc.Reset(itemIDs.Count, toTop: false);
    }

    protected override void Init() => SetButtons(BtnClose, BtnPresent, BtnCook, BtnMat);

    static List<int> Held(ItemCategory kind) =>
        [.. UserData.Instance.itemData.GetItemList().Select(item => item.m_id).Where(id => Master.itemData.GetItemData(id)?.category == kind)];
}

/// <summary>An item to give. It is marked when the islander neither likes nor hates it.</summary>
public sealed class CpuPresentNode : Component, INode
{
    [Wired] CpuPresentPop pop;
    [Wired] ItemIcon itemImage;
    [Wired] Label itemNum;
    [Wired] GameObject categoryImage;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        int id = pop.GetItemID(index);
        itemImage.SetItem(id, id == pop.selID);
        itemNum.Text = "×" + Pro.FromNumberToStringWithLimit(UserData.Instance.itemData.GetItemCount(id));
        categoryImage.Active = GameMasterData.Instance.npcFriendData.GetNpcFriendParam(pop.npcID)?.GetItemFavRating(id) is NpcFriendItemCategory.NORMAL;
        RowTap.Listen(Object, () =>
        {
            pop.SetSelID(id);
            SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        });
    }
}

/// <summary>Asks once more before a present leaves the bag.</summary>
public sealed class PresentKakuninPop : PopBase
{
    public const int BtnPass = 2;

    const int passNum = 1;

    [Wired] Label topText, botText, beforeNum, afterNum;
    [Wired] ItemIcon itemImage;
    [Wired] Image playerImage, npcImage, npcColor;

    public int itemId { get; private set; }

    public void SetInitData(int item, int npc)
    {
        var (master, user) = (GameMasterData.Instance, UserData.Instance);
        int held = user.itemData.GetItemCount(item);
        itemId = item;
        itemImage.SetItem(item);
        topText.Text = $"{master.itemData.GetItemData(item)?.name} {GAME_DEF.ITEM_PASS_TEXT_WO}";
        botText.Text = $"{passNum} {GAME_DEF.ITEM_PASS_TEXT}";
        (beforeNum.Text, afterNum.Text) = (Pro.FromNumberToStringWithLimit(held), Pro.FromNumberToStringWithLimit(held - passNum));
        playerImage.Sprite = user.systemData.GetBodySkinFrontSprite();
        (npcImage.Sprite, npcColor.Color) = (master.npcData.GetSkinSprite(npc), IslanderPicture.ColorOf(npc));
    }

    protected override void Init() => SetButtons(BtnClose, BtnPass);
}
