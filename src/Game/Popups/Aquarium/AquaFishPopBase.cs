using System.Numerics;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium;

public enum AquaSortType { Rare, Obtain, Size, Price }

/// <summary>The fish of one pond as a list. It sorts them, locks them, and knows which are chosen.</summary>
public abstract class AquaFishPopBase : PopBase
{
    public const int BtnOk = 2, BtnAllSel = 3, BtnOrder = 4, BtnDir = 5, BtnSelect = 6, BtnLock = 7;

    /// <summary>Steps between two updates of the sizes of growing fish.</summary>
    const int GrowSteps = 360;

    [Wired] MyInfiniteScroller fishSc;
    [Wired] GameObject sortArrow, noFishObj;
    [Wired] Label sortText;

    protected List<int> fishUIDs { get; private set; } = [];
    protected AquaSortType sortType { get; private set; } = AquaSortType.Obtain;

    /// <summary>The direction of the order: 1 rises, -1 falls.</summary>
    protected int orderFlag { get; private set; } = 1;

    int timeCount;

    protected static UserFishItemData Fish => UserData.Instance.fishItemData;

    public int aquaNo { get; private set; }

    /// <summary>The chosen fish, in the order in which they were chosen.</summary>
    public List<int> selectUIDs { get; private set; } = [];

    /// <summary>The pond has a snack, so its fish grow.</summary>
    public bool IsUseFood => UserData.Instance.aquaData.GetAquaData(aquaNo) is { IsUseFood: true };

    /// <param name="selected">Fish that have been chosen before.</param>
    public void SetInitData(int aquaNo, IEnumerable<int>? selected = null)
    {
        (this.aquaNo, selectUIDs) = (aquaNo, [.. selected ?? []]);
        var ponds = UserData.Instance.aquaData;
        foreach (int uid in ponds.GetAquaData(aquaNo)?.uid ?? [])
        {
            if (Fish.GetFishItem(uid) is not null) continue;
            Log.Warn($"UIDの不整合を修正 {uid}");
            ponds.RemoveAquaState(uid);
        }
        fishUIDs = ponds.GetAquaData(aquaNo)?.uid ?? [];
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        Sort();
        fishSc.Reset(fishUIDs.Count, toTop: true);
        SetCountProcess();
    }

    public void SetSortType(AquaSortType type)
    {
        sortType = type;
        Sort();
        SetCountProcess();
    }

    public void SetOrderDir()
    {
        orderFlag = -orderFlag;
        Sort();
        SetCountProcess();
    }

    /// <summary>Toggles whether the pressed fish is chosen.</summary>
    public void SelectFish()
    {
        int uid = GetFishUID(onButtonNo);
        if (uid != -1 && !selectUIDs.Remove(uid)) selectUIDs.Add(uid);
        SetCountProcess();
    }

    /// <summary>Chooses all fish that can be chosen; pressed again, none.</summary>
    public void AllSelect()
    {
        if (IsAllSelect()) selectUIDs.Clear();
        else selectUIDs.AddRange(fishUIDs.Where(uid => !IsLocked(uid) && !selectUIDs.Contains(uid)));
        SetCountProcess();
    }

    public bool IsAllSelect() => selectUIDs.Count > 0 && selectUIDs.Count == fishUIDs.Count(uid => !IsLocked(uid));

    /// <summary>Toggles the pressed fish's lock; a locked fish can't be chosen.</summary>
    public void LockFish()
    {
        int uid = GetFishUID(onButtonNo);
        if (uid == -1) return;
        Fish.LockFishItem(uid, !IsLocked(uid));
        if (IsLocked(uid)) selectUIDs.Remove(uid);
        SetCountProcess();
    }

    /// <summary>The fish in a row; -1: there is no such row.</summary>
    public int GetFishUID(int row) => row >= 0 && row < fishUIDs.Count ? fishUIDs[row] : -1;

    /// <summary>The mark on the button that chooses all.</summary>
    protected Sprite? AllSelectSprite => Content.Sprite(IsAllSelect() ? "いけす_魚一覧_選択ボタン_全選択" : "いけす_魚一覧_選択ボタン_全選択_未");

    public bool IsSelectFish(int uid) => selectUIDs.Contains(uid);

    public static bool IsLocked(int uid) => Fish.GetFishItem(uid) is { m_isLock: 1 };

    protected static int ValueOf(int uid) => Fish.GetFishItem(uid) is { } fish ? GameMasterData.Instance.fishData.CheckFishValue(fish.m_id, fish.m_size) : 0;

    protected virtual void SetCountProcess()
    {
        noFishObj.Active = fishUIDs.Count == 0;
        fishSc.Reset(fishUIDs.Count, toTop: false);
    }

    protected override void Step()
    {
        if (++timeCount % GrowSteps == 0 && IsUseFood) SetCountProcess();
    }

    /// <summary>On closing, all fish of the list count as seen.</summary>
    protected override void Closed()
    {
        foreach (int uid in fishUIDs) Fish.NoticeConfirmation(uid);
        base.Closed();
    }

    /// <summary>The fish in the chosen order; equal ones keep theirs.</summary>
    protected virtual IEnumerable<int> Sorted() => fishUIDs.OrderBy(uid => orderFlag * Key(uid));

    void Sort()
    {
        sortText.Text = GAME_DEF.AQUA_SORT_TEXT[(int)sortType];
        sortArrow.Scale = new Vector2(1, orderFlag);
        fishUIDs = [.. Sorted()];
    }

    protected double Key(int uid) => Fish.GetFishItem(uid) is not { } fish ? 0 : sortType switch
    {
        AquaSortType.Rare => GameMasterData.Instance.fishData.GetFishData(fish.m_id)?.rank ?? 0,
        AquaSortType.Obtain => uid,
        AquaSortType.Size => fish.m_size,
        _ => ValueOf(uid),
    };
}

/// <summary>The list of a pond's fish, only to look at.</summary>
public sealed class AquaFishListPop : AquaFishPopBase
{
    protected override void Init() => SetButtons(BtnClose, BtnOrder, BtnDir);
}

/// <summary>A list of a pond's fish from which some are chosen.</summary>
public abstract class AquaFishChoicePop : AquaFishPopBase
{
    [Wired] Button okButton;
    [Wired] Image allImage;
    [Wired] Label countText;

    /// <summary>Until a fish is chosen, a hint on how to do that stands in place of the count.</summary>
    [Wired] GameObject chooseHint, countObj;

    protected abstract string CountText { get; }

    protected override void Init() => SetButtons(BtnClose, BtnOk, BtnAllSel, BtnOrder, BtnDir);

    protected override void SetCountProcess()
    {
        okButton.IsDead = chooseHint.Active = selectUIDs.Count == 0;
        countObj.Active = !chooseHint.Active;
        allImage.Sprite = AllSelectSprite;
        countText.Text = CountText;
        base.SetCountProcess();
    }
}

/// <summary>The list from which fish are chosen for sale.</summary>
public sealed class AquaFishSellPop : AquaFishChoicePop
{
    protected override string CountText => MyUtil.numberFormat(GetFishesPrice());

    public int GetFishesPrice() => selectUIDs.Sum(ValueOf);
}

/// <summary>The list from which fish are chosen to move to another pond.</summary>
public sealed class AquaFishMovePop : AquaFishChoicePop
{
    protected override string CountText => GAME_DEF.GetFractionText(selectUIDs.Count, fishUIDs.Count);
}

/// <summary>How a list of fish is sorted.</summary>
public sealed class SortPop : PopBase
{
    public const int BtnFirst = 2;

    [Wired] List<Image> buttonImage;

    public AquaSortType sortNum { get; private set; } = AquaSortType.Obtain;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        SetSortNum(sortNum);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void SetSortNum(AquaSortType type)
    {
        sortNum = type;
        buttonImage.ShowChosen((int)type);
    }

    protected override void Init() => SetButtons(BtnClose, BtnFirst, BtnFirst + 1, BtnFirst + 2, BtnFirst + 3);
}

/// <summary>The last question before fish are sold.</summary>
public sealed class FishSellConfirmPop : PopBase
{
    public const int BtnSell = 2;

    [Wired] Label priceText, numText;

    public IReadOnlyList<int> sellUIDs { get; private set; } = [];

    public void SetInitData(int price, IReadOnlyList<int> uids)
    {
        sellUIDs = [.. uids];
        priceText.Text = MyUtil.numberFormat(price);
        numText.Text = GAME_DEF.GetFishCountUnit(uids.Count);
    }

    public void SellFish()
    {
        foreach (int uid in sellUIDs) UserData.Instance.SellFish(uid);
    }

    protected override void Init() => SetButtons(BtnClose, BtnSell);
}
