using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>So many fish of one kind, no larger than <paramref name="Under"/> and no smaller than <paramref name="Over"/>.</summary>
public readonly record struct FishWish(int Id, int Count, float Under = FishWish.NO_SIZE_DESIGN, float Over = FishWish.NO_SIZE_DESIGN)
{
    /// <summary>Stands for the size when any size will do.</summary>
    public const float NO_SIZE_DESIGN = -1;

    public bool Fits(UserFishItemState fish) => fish.m_id == Id && (Under == NO_SIZE_DESIGN || fish.m_size <= Under) && fish.m_size >= Over;
}

/// <summary>Somebody asks for fish. The player ticks exactly as many, out of all his ponds.</summary>
public sealed class PassFishPop : PopBase
{
    public const int BtnPass = 2, BtnSel = 3, BtnLock = 4;

    [Wired] MyInfiniteScroller sc;
    [Wired] GameObject noFish;
    [Wired] Label lastNum;
    [Wired] Button passButton;
    [Wired] WishCard wishCard;

    readonly List<int> selected = [];
    List<UserFishItemState> uids = [];

    public FishWish wish { get; private set; }

    public IReadOnlyList<int> selectList => selected;

    bool IsReady => selected.Count == wish.Count;

    public void SetPassData(int id, int count, float under, float over) => wish = new(id, count, under, over);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        uids = UserData.Instance.fishItemData.GetIFishItemList().FindAll(wish.Fits);
        selected.Clear();
        noFish.Active = uids.Count == 0;
        wishCard.SetFish(wish, uids.Count);
        Show(toTop: true);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public UserFishItemState? GetFishUid(int index) => uids.ElementAtOrDefault(index);

    /// <summary>Ticks a fish while more are needed, or takes its tick away.</summary>
    public void Select(int index)
    {
        if (GetFishUid(index) is not { m_isLock: 0 } fish) return;
        if (!selected.Remove(fish.m_uid) && !IsReady) selected.Add(fish.m_uid);
        Show(toTop: false);
    }

    /// <summary>Toggles a fish's lock; a locked fish loses its tick.</summary>
    public void Lock(int index)
    {
        if (GetFishUid(index) is not { } fish) return;
        UserData.Instance.fishItemData.LockFishItem(fish.m_uid, fish.m_isLock == 0);
        selected.Remove(fish.m_uid);
        Show(toTop: false);
    }

    protected override void Init() => SetButtons(BtnClose, BtnPass);

    void Show(bool toTop)
    {
        lastNum.Text = GAME_DEF.GetFishCountUnit(wish.Count - selected.Count);
        passButton.IsDead = !IsReady;
        sc.Reset(uids.Count, toTop);
    }
}

/// <summary>A fish that could be handed over.</summary>
public sealed class PassFishNode : Component, INode
{
    [Wired] PassFishPop pop;
    [Wired] ItemIcon icon;
    [Wired] Image fishRank, sizeFill, lockImage;
    [Wired] Label fishName, sizeText;
    [Wired] GameObject checkMark;

    int nodeIndex;

    public void OnUpdateData(int index, int range)
    {
        var (fish, fishes) = (pop.GetFishUid(index), GameMasterData.Instance.fishData);
        Active = fish is not null;
        if (fish is null || fishes.GetFishData(fish.m_id) is not { } kind) return;

        nodeIndex = index;
        icon.SetPicture(fishes.GetFishIconSprite(kind.id));
        fishRank.Sprite = fishes.GetFishRankImage(kind.id, true);
        fishName.Text = kind.name;
        sizeText.Text = string.Create(CultureInfo.InvariantCulture, $"{fish.m_size:f1}<size=76%>cm</size>");
        sizeFill.Fill = kind.Grown(fish.m_size);
        lockImage.Sprite = Content.Sprite(fish.m_isLock == 0 ? "いけす_ロックなし" : "いけす_ロック中");
        checkMark.Active = pop.selectList.Contains(fish.m_uid);
    }

    protected override void Awake()
    {
        RowTap.Listen(lockImage.Object, () => pop.PressRow(PassFishPop.BtnLock, nodeIndex));
        RowTap.Listen(Object, () =>
        {
            // The lock lies on the row, which hears of its touches too.
            if (pop.onButtonFlag == 0 && pop.GetFishUid(nodeIndex) is { m_isLock: 0 }) pop.PressRow(PassFishPop.BtnSel, nodeIndex);
        });
    }
}
