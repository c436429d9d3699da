using System.Numerics;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Battle;

/// <summary>The end of a visit: how deep the player has come, and what he brings out.</summary>
public sealed class MiningResultPop : PopBase
{
    public const int BtnShare = 2, BtnDetail = 3;

    /// <summary>From one find to the next on the belt, and how far that runs in a second when they do not all fit.</summary>
    const float Pitch = 100, BeltSpeed = 70;

    /// <summary>Seconds from the opening to the finds and the buttons.</summary>
    const float ShowTime = 1.8f;

    const float BannerRise = 48, Bounce = 13;

    [Wired] Image playerImage, hammerImage;
    [Wired] Label floorText;
    [Wired] GameObject charObj, numObj, recObj, belt, noItems, captureArea, logo;
    [Wired] Group compCg, popCg;

    readonly List<MinigResultItemNode> items = [];
    Tween? uiSeq, playerSeq;
    float defPosY, bannerPosY, run;

    public IReadOnlyDictionary<int, int> itemDatas { get; private set; } = new Dictionary<int, int>();

    public void SetResultData(int floor, IReadOnlyDictionary<int, int> itemList)
    {
        var looks = UserData.Instance.systemData;
        playerImage.Sprite = looks.GetBodySkinFrontSprite();
        hammerImage.Sprite = Content.Sprite($"{looks.GetHammerSkinID()}_b");
        (floorText.Text, itemDatas, run) = ($"B{floor}F", itemList, 0);
        noItems.Active = itemList.Count == 0;

        foreach (var item in items) item.Object.Destroy();
        items.Clear();
        foreach (var (id, count) in itemList)
        {
            items.Add(Content.Make("MiningFind", belt)!.Get<MinigResultItemNode>()!);
            items[^1].Show(id, count);
        }
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        (numObj.Scale, recObj.Scale) = (Vector2.Zero, Vector2.Zero);
        (compCg.Alpha, popCg.Alpha, compCg.Object.Y, charObj.Y) = (0, 0, bannerPosY - BannerRise, defPosY);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public override void Close()
    {
        uiSeq?.Kill();
        playerSeq?.Kill();
        base.Close();
    }

    /// <summary>Takes a picture of the card, with the game's name in place of its buttons.</summary>
    public void CaptureResult(Action<Picture> done) => Capture.Take(picture => done(picture.Cut(captureArea)), hide: [.. buttons], show: [logo]);

    public string GetShareText() => floorText.Text + GAME_DEF.SHARE_STR[4];

    protected override void Init()
    {
        SetButtons(BtnShare, BtnDetail, BtnClose);
        (defPosY, bannerPosY) = (charObj.Y, compCg.Object.Y);
    }

    protected override void Opened()
    {
        uiSeq = new Sequence(this)
            .Insert(0, compCg.MoveYTo(bannerPosY, 0.3f)).Insert(0, compCg.FadeTo(1, 0.3f))
            .Insert(0.5f, numObj.ScaleTo(1, 0.43f).Ease(Ease.OutBack))
            .Insert(1, recObj.ScaleTo(1, 0.43f).Ease(Ease.OutBack))
            .Insert(ShowTime, popCg.FadeTo(1, 0.4f))
            .Call(base.Opened);
        playerSeq = new Sequence(this).Pause(0.25f).Append(charObj.Hop(Bounce, 0.34f)).Append(charObj.Hop(Bounce, 0.34f)).Loop();
    }

    /// <summary>Moves the belt of finds; a few stand still in the middle.</summary>
    protected override void Step()
    {
        float length = items.Count * Pitch;
        if (length > belt.Size.X + Pitch / 2) run += BeltSpeed * Clock.Delta;
        foreach (var (i, item) in items.Index()) item.Object.X = ((i + 0.5f) * Pitch + length - run % length) % length - length / 2;
    }
}

/// <summary>All finds of a visit, with their names.</summary>
public sealed class MiningResultDetailPop : PopBase
{
    [Wired] MyInfiniteScroller sc;

    public List<KeyValuePair<int, int>> Finds { get; private set; } = [];

    public void SetResultData(IReadOnlyDictionary<int, int> itemList)
    {
        Finds = [.. itemList];
        sc.Reset(Finds.Count, toTop: true);
    }
}

/// <summary>A find and its count, on the belt or in the list.</summary>
public sealed class MinigResultItemNode : Component, INode
{
    [Wired] MiningResultDetailPop? resultPop;
    [Wired] ItemIcon itemImage;
    [Wired] Label itemCount;
    [Wired] Label? itemName;

    public void Show(int id, int count)
    {
        itemImage.SetItem(id);
        itemCount.Text = $"×{count}";
        itemName?.Text = GameMasterData.Instance.itemData.GetItemData(id)?.name ?? "";
    }

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (Active) Show(resultPop!.Finds[index].Key, resultPop.Finds[index].Value);
    }
}
