using Engine;
using static Game.MasterData.AchieveData;

namespace Game.Popups.SocialQuest;

/// <summary>The picture of an achievement, as large as its object has room for.</summary>
public sealed class Sticker : Component
{
    /// <summary>Tints of stickers that are not earned: an ordinary one shows a hint, secrets and trophies only their shape.</summary>
    static readonly Color[] silColor = [new(0.1f, 0.1f, 0.1f), Color.Black];

    /// <summary>Opacity of stickers that are not earned yet; kept low, so that a page of them is not gloomy.</summary>
    const float ShadowAlpha = 0.22f;

    [Wired] Image image;

    static AchieveData Achievements => GameMasterData.Instance.achieveData;

    /// <summary>Its number in the catalogue, which counts each category by itself.</summary>
    public static string NumberOf(AchieveParam achievement) =>
        $"{GAME_DEF.ZUKAN_NUMBER_TEXT}{Achievements.GetCategoryAchieveDataList(achievement.category).IndexOf(achievement.id) + 1:D3}";

    public static Sprite? MarkOf(AchieveCategory category) => Content.Sprite("称号_ポップ_タブ_" + NameOf(category));

    /// <summary>A category's name as it stands in the names of pictures.</summary>
    public static string NameOf(AchieveCategory category) => category switch
    {
        AchieveCategory.SECRET => "シークレット",
        AchieveCategory.TROPHY => "トロフィー",
        _ => "ノーマル",
    };

    /// <param name="id">0: the place where one could be.</param>
    public void Show(int id, bool isAchieved = true)
    {
        image.Sprite = Achievements.GetSprite(id) ?? Content.Sprite("釣りカード_実績空白");
        image.SetNativeSize();
        Pro.ChangeRectSize(image.Object, Object, SIZE_CHANGE.BOTH);
        image.Color = isAchieved ? Color.White : silColor[Achievements.GetAchieveData(id)?.category is AchieveCategory.DEFAULT ? 0 : 1];
        image.Alpha = isAchieved ? 1 : ShadowAlpha;
    }
}
