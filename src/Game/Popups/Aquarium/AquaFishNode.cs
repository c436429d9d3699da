using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium;

/// <summary>A fish in a list: what it is, how large, what it brings, and whether it is kept.</summary>
public sealed class AquaFishNode : Component, INode
{
    [Wired] Image fishImage, fishRank, lockImage;
    [Wired] GameObject baseRect, checkMark, noticeMark;
    [Wired] Label fishName, fishSizeNum, fishPrice, foodTime;
    [Wired] Image sizeFill;

    /// <summary>Two displays, of which one shows: the fish's size, or during a snack the time until it is full-grown.</summary>
    [Wired] List<GameObject> sizeObj;

    int nodeIndex = -1;

    /// <summary>The window whose list holds this row.</summary>
    AquaFishPopBase pop => field ??= Object.Above<AquaFishPopBase>()!;

    public void OnUpdateData(int index, int range)
    {
        nodeIndex = index;
        int uid = pop.GetFishUID(index);
        Active = index < range && uid != -1;
        var fishes = GameMasterData.Instance.fishData;
        if (!Active || UserData.Instance.fishItemData.GetFishItem(uid) is not { } fish || fishes.GetFishData(fish.m_id) is not { } kind) return;
        fishImage.Sprite = fishes.GetFishIconSprite(fish.m_id);
        fishImage.SetNativeSize();
        Pro.ChangeRectSize(fishImage.Object, baseRect);
        fishRank.Sprite = fishes.GetFishRankImage(fish.m_id, true);
        fishName.Text = kind.name;
        fishSizeNum.Text = GAME_DEF.GetSizeUnit(fish.m_size);
        float grown = kind.Grown(fish.m_size);
        sizeFill.Fill = grown;
        foodTime.Text = GAME_DEF.GetTimeCountUnit((int)MathF.Ceiling((1 - grown) * GAME_DEF.GROW_MAX_TIME / 60));
        (sizeObj[0].Active, sizeObj[1].Active) = (!pop.IsUseFood, pop.IsUseFood);
        fishPrice.Text = fishes.CheckFishValue(fish.m_id, fish.m_size).ToString(CultureInfo.InvariantCulture);
        lockImage.Sprite = Content.Sprite(fish.m_isLock == 1 ? "いけす_ロック中" : "いけす_ロックなし");
        noticeMark.Active = fish.m_noticeFlag is NOTICE_FLAG.READY;
        checkMark.Active = pop.IsSelectFish(uid);
    }

    protected override void Awake()
    {
        RowTap.Listen(lockImage.Object, () => Tell(AquaFishPopBase.BtnLock));
        if (pop is AquaFishListPop or ListFishScreen) return;       // only to look at
        RowTap.Listen(Object, () =>
        {
            // The lock lies on the row, which hears of its touches too.
            if (pop.onButtonFlag == 0 && !AquaFishPopBase.IsLocked(pop.GetFishUID(nodeIndex))) Tell(AquaFishPopBase.BtnSelect);
        });
    }

    void Tell(int button) => pop.PressRow(button, nodeIndex);
}
