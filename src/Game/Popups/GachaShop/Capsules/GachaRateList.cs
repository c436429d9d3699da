using System.Globalization;
using Engine;
using Game.Save;

namespace Game.Popups.GachaShop;

/// <summary>The odds of every prize. A premium machine lists them twice, because its tenth draw is never a plain one.</summary>
public sealed class GachaRateList : Component
{
    const string FixedTitle = "つぎの10本が、かならず出ます";

    [Wired] PrizeList sc;

    /// <summary>A title, or a prize with its odds in percent.</summary>
    public readonly record struct Line(string? Title, int ItemID = 0, decimal Rate = 0);

    public void SetInitData(int id) => sc.Show(LinesOf(GameMasterData.Instance.gachaData.GetGachaData(id)!), (GachaRateNode row, Line line) => row.Show(line));

    public static List<Line> LinesOf(GachaParam gacha)
    {
        if (gacha.id == GAME_DEF.TUTORIAL_GACHA_ID) return [new(FixedTitle), .. gacha.gachaItem.Select(prize => new Line(null, prize.id, 100))];
        if (!UserGachaData.IsPremium(gacha.category)) return [.. Odds(isTenth: false)];
        return [new(GAME_DEF.PREGACHA_TITLE[0]), .. Odds(isTenth: false), new(GAME_DEF.PREGACHA_TITLE[1]), .. Odds(isTenth: true)];

        IEnumerable<Line> Odds(bool isTenth) => gacha.gachaItem.Zip(UserGachaData.OddsOf(gacha, isTenth), (prize, rate) => new Line(null, prize.id, rate));
    }

    /// <summary>A rate as text, cut and not rounded, so that it never promises more than there is.</summary>
    public static string Percent(decimal rate) => (decimal.Floor(rate * 100) / 100).ToString("F2", CultureInfo.InvariantCulture) + "%";
}

public sealed class GachaRateNode : Component
{
    [Wired] Prize prize;
    [Wired] GameObject heading, isGet;
    [Wired] Label title, itemRate;

    public void Show(GachaRateList.Line line)
    {
        heading.Active = line.Title is not null;
        prize.Active = !heading.Active;
        if (line.Title is not null)
        {
            title.Text = line.Title;
            return;
        }
        prize.Show(line.ItemID);
        isGet.Active = UserData.Instance.itemData.IsGetItem(line.ItemID);
        itemRate.Text = GachaRateList.Percent(line.Rate);
    }
}
