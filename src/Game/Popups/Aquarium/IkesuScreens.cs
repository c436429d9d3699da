using Engine;
using Game.Save;

namespace Game.Popups.Aquarium;

/// <summary>
/// The fish of the pond that shows, as a whole page. Unlike the lists in windows it follows the pond's own order, and stays
/// open when fish have gone.
/// </summary>
public abstract class IkesuScreen : AquaFishPopBase
{
    public AquaPop ikesuPop { get; private set; } = null!;

    public void Open(AquaPop pond)
    {
        ikesuPop = pond;
        SetInitData(pond.currentIkesu);
        Open();
    }

    protected override void Step()
    {
        base.Step();
        if (ikesuPop is null) return;           // built, and not opened yet
        if (sortType != ikesuPop.sortNum) SetSortType(ikesuPop.sortNum);
        if (orderFlag < 0 != (ikesuPop.orderNum == 1)) SetOrderDir();
    }

    /// <summary>Ties are sorted by kind (not when sorting by price), then by the order of catching. Falling order reverses it all.</summary>
    protected override IEnumerable<int> Sorted()
    {
        var rising = fishUIDs.OrderBy(Key).ThenBy(uid => sortType is AquaSortType.Price ? 0 : Fish.GetFishItem(uid)?.m_id).ThenBy(uid => uid);
        return orderFlag < 0 ? rising.Reverse() : rising;
    }

    /// <summary>Renews the list after fish have left, and clears the choice.</summary>
    protected void ListAnew()
    {
        SetInitData(aquaNo);
        SetSortType(sortType);
    }
}

/// <summary>The page of a pond's fish, only to look at.</summary>
public sealed class ListFishScreen : IkesuScreen
{
    public const int BtnSort = 2, BtnDirection = 3;

    protected override void Init() => SetButtons(BtnClose, BtnSort, BtnDirection);
}

/// <summary>A page of a pond's fish from which some are chosen.</summary>
public abstract class IkesuChoiceScreen : IkesuScreen
{
    public const int BtnAll = 2, BtnSort = 3, BtnDirection = 4, BtnAct = 5;

    [Wired] Button actButton;
    [Wired] Image allSelImage;
    [Wired] Label countText;

    protected abstract string GetCountText();

    protected override void Init() => SetButtons(BtnClose, BtnAll, BtnSort, BtnDirection, BtnAct);

    protected override void SetCountProcess()
    {
        (actButton.IsDead, allSelImage.Sprite, countText.Text) = (selectUIDs.Count == 0, AllSelectSprite, GetCountText());
        base.SetCountProcess();
    }
}

/// <summary>The page from which fish are chosen to move to another pond.</summary>
public sealed class MoveFishScreen : IkesuChoiceScreen
{
    public void MoveAction(int target)
    {
        foreach (int uid in selectUIDs) UserData.Instance.aquaData.ChangeAquaFish(uid, target);
        ListAnew();
    }

    protected override string GetCountText() => GAME_DEF.GetFractionText(selectUIDs.Count, fishUIDs.Count);
}

/// <summary>The page from which fish are chosen for sale.</summary>
public sealed class MoveSellScreen : IkesuChoiceScreen
{
    public int GetPrice() => selectUIDs.Sum(ValueOf);

    public void SellAction()
    {
        foreach (int uid in selectUIDs) UserData.Instance.SellFish(uid);
        ListAnew();
    }

    protected override string GetCountText() => MyUtil.numberFormat(GetPrice());
}

/// <summary>The page on which the fish of a <see cref="MoveFishScreen"/> get their new pond.</summary>
public sealed class MoveAquaScreen : AquaSelectPop
{
    MoveFishScreen fishScreen = null!;

    public void Open(MoveFishScreen chosen)
    {
        fishScreen = chosen;
        SetInitData(chosen.aquaNo, chosen.selectUIDs);
        Open();
    }

    public void FishMoveing() => fishScreen.MoveAction(selNum);
}
