using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>A cell of the picture book. Its ground tells the stars; of a fish that was never caught it shows the shape.</summary>
public sealed class ZukanNode : Component, INode
{
    public const int AllStars = 3;

    [Wired] ZukanPop zukan;
    [Wired] Image backImage;
    [Wired] Fitted fishImage;
    [Wired] Label fishNo;
    [Wired] GameObject noticeIcon, rareRect;

    public void OnUpdateData(int index, int range)
    {
        RowTap.Presses(Object, (int)ZukanPop.BtnState.Open, index);
        var (kinds, caught) = (GameMasterData.Instance.fishData, UserData.Instance.fishData);
        var fish = kinds.GetFishData(zukan.GetFishID(index));
        Active = fish is not null;
        if (fish is null) return;

        int stars = caught.GetFishStar(fish.id);
        backImage.Sprite = Content.Sprite(stars == 0 ? "book-cell-0" : $"図鑑_星{stars}");
        fishImage.Show(kinds.GetFishIconSprite(fish.id), isKnown: stars > 0);
        fishNo.Text = $"{fish.referenceNo}";
        fishNo.Alpha = stars > 0 ? 1 : 0.6f;
        noticeIcon.Active = caught.GetNoticeFlag(fish.id) == (int)NOTICE_FLAG.READY;
        rareRect.Active = stars == AllStars;
    }
}
