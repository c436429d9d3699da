using Engine;
using Game.Save;
using static Game.MasterData.GachaData;

namespace Game.Popups.GachaShop;

/// <summary>The shop window of a premium machine: its three best prizes or a room of its furniture, and until when it stays.</summary>
public sealed class PreGachaScreen : Component
{
    const string SeasonBack = "期間イベント背景";

    /// <summary>A floor as a background is paler than the same floor in the room before it.</summary>
    const float PatternAlpha = 0.55f;

    /// <summary>All but the background.</summary>
    [Wired] public GameObject front;

    [Wired] Image bg, logo;
    [Wired] Label title, timeText, limitText;
    [Wired] GameObject infoObj, prizeObj, houseObj;
    [Wired] List<Prize> prizes;
    [Wired] HouseUI houseUI;

    static GameMasterData Master => GameMasterData.Instance;

    public void OnUpdateData(int id)
    {
        var gacha = Master.gachaData.GetGachaData(id)!;
        int season = Master.seasonalEventData.CheckSeasonalGacha(id);
        ShowBackground(id, season);
        logo.Sprite = Master.gachaData.GetGachaLogoSprite(gacha.category);
        title.Text = gacha.name;

        var best = gacha.gachaItem.OrderByDescending(prize => prize.isPickup).ThenByDescending(prize => Prize.Of(prize.id).rarity).ToList();
        houseObj.Active = gacha.category is CapsuleCategory.PREMIUM_HOUSE;
        prizeObj.Active = !houseObj.Active;
        if (houseObj.Active) houseUI.UpdateVisual(Prize.Of(best[0].id).seriesID);
        else foreach (var (place, prize) in prizes.Zip(best)) place.Show(prize.id);

        var end = Master.GachaDateData.GetCurrentGachaID(id)?.endDate ?? (season >= 1 ? Master.seasonalEventData.GetCurrentSeasonalData()?.endDate : null);
        infoObj.Active = end is not null;
        timeText.Text = end is { } last ? GameUtils.DateText(last) + "まで" : "";
        limitText.Text = UserGachaData.PaysRodCoins() ? "開催＆コイン期限" : "開催期間";
    }

    /// <summary>A machine's own background, outside its season.</summary>
    static string BackgroundOf(int id) => id switch
    {
        1001 => "7002",
        1002 or 1014 or 1027 => "7001",
        1008 => SeasonBack + 1,
        1009 => SeasonBack + 2,
        1011 => "21005",
        1012 => "7020",
        1016 => SeasonBack + 7,
        1017 => "釣り結果背景_海",
        1019 or 1023 => "7006",
        1021 => "釣り結果背景_雪",
        1022 => "7004",
        1025 => "21028",
        1026 => "21023",
        _ => "7009",
    };

    void ShowBackground(int id, int season)
    {
        bg.Sprite = Content.Sprite(season >= 1 ? SeasonBack + Master.seasonalEventData.GetCurrentSeasonalData()!.parentId : BackgroundOf(id));
        bg.Color = Color.Parse(id == GAME_DEF.PreGachaFuwamo2 ? "#AAF3FF" : "#FFFFFF");
        bg.Tiled = id is GAME_DEF.PreGachaHouse1 or GAME_DEF.PreGachaFuwamo1 or GAME_DEF.PreGachaFuwamo2;
        bg.Alpha = bg.Tiled ? PatternAlpha : 1;
        bg.SetNativeSize();
        if (bg.Tiled) bg.Object.Size = Object.Size;
        else Pro.ChangeRectSize(bg.Object, Object, SIZE_CHANGE.UP);
    }
}
