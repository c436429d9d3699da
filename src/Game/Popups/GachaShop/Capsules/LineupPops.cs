using Engine;
using Game.Ui;
using static Game.MasterData.GachaData;

namespace Game.Popups.GachaShop;

/// <summary>What lies in a machine, and on the next tab how likely it is to come out.</summary>
public abstract class PrizeTabsPop : PopBase
{
    public const int BtnLineup = 2, BtnRate = 3, BtnNotes = 4;

    public enum Tab { Lineup, Rate, Notes }

    [Wired] List<GameObject> objs;
    [Wired] List<Image> buttonImage;
    [Wired] Label gachaTitle;
    [Wired] GachaRateList rateList;

    public void SetGachaID(int id)
    {
        var gacha = GameMasterData.Instance.gachaData.GetGachaData(id)!;
        gachaTitle.Text = gacha.name;
        SetTab(Tab.Lineup);
        ShowLineup(gacha);
        rateList.SetInitData(id);
    }

    public void SetTab(Tab tab)
    {
        buttonImage.ShowChosen((int)tab);
        foreach (var (i, page) in objs.Index()) page.Active = i == (int)tab;
    }

    protected abstract void ShowLineup(GachaParam gacha);

    /// <summary>There is a tab for each page that the layout has.</summary>
    protected override void Init() => SetButtons([BtnClose, .. ((int[])[BtnLineup, BtnRate, BtnNotes]).Take(objs.Count)]);
}

/// <summary>All prizes of a machine on the map: clothes by series, furniture below its two show pieces, things for ponds in a row.</summary>
public sealed class LineupList : PrizeTabsPop
{
    [Wired] GameObject skinObj, acceObj, houseObj;
    [Wired] PrizeList skinSc, acceSc, houseSc;
    [Wired] List<Prize> featured;

    protected override void ShowLineup(GachaParam gacha)
    {
        var prizes = gacha.gachaItem;
        skinObj.Active = gacha.category is CapsuleCategory.SKIN;
        acceObj.Active = gacha.category is CapsuleCategory.ACCESSORY;
        houseObj.Active = gacha.category is CapsuleCategory.HOUSE;
        if (skinObj.Active) skinSc.Show([.. prizes.Chunk(LineupNodeS.Series)], (LineupNodeS row, GachaItemParam[] series) => row.Show(series));
        else if (acceObj.Active) acceSc.Show(prizes);
        else
        {
            foreach (var (place, prize) in featured.Zip(prizes)) place.Show(prize.id);
            houseSc.Show(prizes.Skip(featured.Count));
        }
    }
}

/// <summary>One outfit in its five colours.</summary>
public sealed class LineupNodeS : Component
{
    public const int Series = 5;

    [Wired] Label seriesName;
    [Wired] List<Prize> nodeList;

    public void Show(GachaItemParam[] series)
    {
        seriesName.Text = Prize.Of(series[0].id).name + GAME_DEF.GACHA_SERIES_TEXT;
        foreach (var (index, node) in nodeList.Index())
        {
            node.Active = index < series.Length;
            if (node.Active) node.Show(series[index].id);
        }
    }
}

/// <summary>The pick-ups of a premium machine, furniture as the rooms that it makes; and its small print.</summary>
public sealed class PremiumGachaDetailPop : PrizeTabsPop
{
    [Wired] Image logoImage;
    [Wired] GameObject lineupObj, houseObj;
    [Wired] PrizeList lineupSc, lineupHouseSc;
    /// <summary>The notes on rods, on furniture and on clothes.</summary>
    [Wired] List<GameObject> notes;

    protected override void ShowLineup(GachaParam gacha)
    {
        logoImage.Sprite = GameMasterData.Instance.gachaData.GetGachaLogoSprite(gacha.category);
        foreach (var (index, note) in notes.Index()) note.Active = index == gacha.category - CapsuleCategory.PREMIUM_ROD;

        var shown = gacha.gachaItem.Where(prize => prize.isPickup || gacha.id == GAME_DEF.TUTORIAL_GACHA_ID);
        houseObj.Active = gacha.category is CapsuleCategory.PREMIUM_HOUSE;
        lineupObj.Active = !houseObj.Active;
        if (lineupObj.Active) lineupSc.Show(shown);
        else lineupHouseSc.Show([.. shown.Select(prize => Prize.Of(prize.id).seriesID).Distinct()],
            (PreGachaHouseDetailNode row, int series) => row.Show(series));
    }
}

public sealed class PreGachaHouseDetailNode : Component
{
    [Wired] HouseUI houseUI;
    [Wired] Label seriesName;

    public void Show(int series)
    {
        houseUI.UpdateVisual(series);
        seriesName.Text = GameMasterData.Instance.itemData.GetSeriesName(series);
    }
}
