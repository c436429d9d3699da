using System.Numerics;
using Engine;
using Game.Ui;
using static Game.MasterData.AchieveData;

namespace Game.Popups.SocialQuest;

/// <summary>The picture of an achievement, as large as its object has room for.</summary>
public sealed class Sticker : Component
{
    /// <summary>Of an ordinary one a hint shows through; of secrets and trophies only the shape.</summary>
    static readonly Color[] silColor = [new(0.1f, 0.1f, 0.1f), Color.Black];

    /// <summary>A page of shadows at full strength would be a gloomy one.</summary>
    const float ShadowAlpha = 0.22f;

    [Wired] Image image;

    static AchieveData Achievements => GameMasterData.Instance.achieveData;

    /// <summary>Its number in the catalogue, which counts each category by itself.</summary>
    public static string NumberOf(AchieveParam achievement) =>
        $"{GAME_DEF.ZUKAN_NUMBER_TEXT}{Achievements.GetCategoryAchieveDataList(achievement.category).IndexOf(achievement.id) + 1:D3}";

    public static Sprite? MarkOf(AchieveCategory category) => Content.Sprite("称号_ポップ_タブ_" + NameOf(category));

    /// <summary>As in the names of pictures.</summary>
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

/// <summary>Stickers in rows of five, page by page.</summary>
public sealed class StickerGrid : Component
{
    const int Columns = 5;

    /// <summary>All cells are copies of this one, which stands in the middle of the first row.</summary>
    [Wired] GameObject pattern;
    [Wired] GameObject left, right;
    [Wired] Label page;

    int range, currentPage;

    public int Rows { get; set; }
    public Vector2 Pitch { get; set; }

    List<INode> Cells => field ??= [.. Enumerable.Range(0, Rows * Columns).Select(MakeCell)];

    int MaxPage => Math.Max(0, range - 1) / Cells.Count;

    /// <summary>The first page of so many.</summary>
    public void Reset(int count)
    {
        (range, currentPage) = (count, 0);
        Redraw();
    }

    public void AddPage(int by)
    {
        currentPage = Math.Clamp(currentPage + by, 0, MaxPage);
        Redraw();
    }

    public void Redraw()
    {
        foreach (var (place, cell) in Cells.Index()) cell.OnUpdateData(currentPage * Cells.Count + place, range);
        (left.Active, right.Active) = (currentPage > 0, currentPage < MaxPage);
        page.Text = $"{currentPage + 1} / {MaxPage + 1}";
    }

    INode MakeCell(int place)
    {
        pattern.Active = false;
        var cell = pattern.Clone(pattern.Parent, $"Cell{place}");
        cell.Anchored = pattern.Anchored + Pitch * new Vector2(place % Columns - Columns / 2, -(place / Columns));
        return cell.Get<INode>()!;
    }
}
