using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>What the book knows of a fish. Of one that was never caught it gives away the shape and where to look.</summary>
public sealed class ZukanPage : Component
{
    const string Hidden = "？？？", Waiting = "白いページはね、まだ会ってない子の\nいすなんだよ。　―― ラク", InSeason = "期間限定";
    const string Highlight = "0874B7";

    [Wired] Fitted fishImage;
    [Wired] Image bgImage, rankImage;
    [Wired] Label fishName, fishEngName, numText, fishText, areaText, sellText, fishCount, sizeSmall, sizeBig;

    /// <summary>For the largest size, and for the smallest.</summary>
    [Wired] List<GameObject> starobjs;

    public void SetFishData(int fishId)
    {
        var (kinds, caught) = (GameMasterData.Instance.fishData, UserData.Instance.fishData);
        var fish = kinds.Records[fishId];
        bool isKnown = caught.CheckFishState(fishId);

        fishImage.Show(kinds.GetFishSprite(fishId) is { } picture ? FishData.Large(picture) : null, isKnown);
        bgImage.Sprite = kinds.GetFishBg(fishId);
        rankImage.Sprite = kinds.GetFishRankImage(fishId, false);
        numText.Text = GAME_DEF.ZUKAN_NUMBER_TEXT + MyUtil.numberFormat(fish.referenceNo);
        (fishName.Text, fishEngName.Text) = isKnown ? (fish.name, fish.scientific) : (Hidden, "");
        fishText.Text = isKnown ? GameUtils.ReplaceText(fish.comment, color: Highlight) : Waiting;
        areaText.Text = GameMasterData.Instance.areaData.GetAreaData(fish.areaID)?.name
            ?? (fish.areaCategory is FISH_AREA.SEASON ? InSeason : GAME_DEF.AREA_UNKNOWN);
        sellText.Text = isKnown ? $"{Price(fish.sizeMin)} ～ {Price(fish.sizeMax)}" : Hidden;

        var (largest, smallest) = (caught.GetFishSizeMaxCount(fishId), caught.GetFishSizeMinCount(fishId));
        fishCount.Text = MyUtil.numberFormat(caught.GetFishCount(fishId)) + GAME_DEF.FISH_COUNTER;
        (sizeBig.Text, sizeSmall.Text) = ($"×{MyUtil.numberFormat(largest)}", $"×{MyUtil.numberFormat(smallest)}");
        (starobjs[0].Active, starobjs[1].Active) = (largest > 0, smallest > 0);

        string Price(float size) => MyUtil.numberFormat(kinds.CheckFishValue(fishId, size));
    }
}
