using Engine;
using Game.Event;
using Game.Save;
using Game.Ui;
using static Game.MasterData.GachaData;

namespace Game.Popups.GachaShop;

/// <summary>The front of a machine on the map: its poster, and what a turn of the handle costs.</summary>
public sealed class GachaPop : PopBase
{
    public const int BtnLineup = 2, BtnGacha = 3, BtnGacha10Ren = 4;

    [Wired] Label targetName;
    [Wired] Image poster;
    [Wired] Fitted sample;
    [Wired] DrawPrices prices;

    public GachaEvent gachaEvent { get; private set; } = null!;

    /// <summary>"アバターカプセル". All premium machines go by one name.</summary>
    public static string NameOf(CapsuleCategory category) =>
        GAME_DEF.GACHA_CATEGORY_NAME[(int)(UserGachaData.IsPremium(category) ? CapsuleCategory.PREMIUM_ROD : category)] + "カプセル";

    public void SetGachaData(GachaEvent machine)
    {
        gachaEvent = machine;
        var gacha = GameMasterData.Instance.gachaData.GetGachaData(machine.id)!;
        var looks = UserData.Instance.systemData;
        targetName.Text = NameOf(gacha.category);
        poster.Sprite = GetGachaUI(gacha.id, GachaUIType.PREVIEW);
        sample.Show(looks.GetBodySkinIcon(gacha.category is CapsuleCategory.SKIN ? gacha.gachaItem[0].id : looks.GetBodySkinID()));
        prices.Show(gacha.category);
    }

    protected override void Init() => SetButtons(BtnClose, BtnLineup, BtnGacha, BtnGacha10Ren);
}

/// <summary>The prices on the buttons for one draw and for ten.</summary>
public sealed class DrawPrices : Component
{
    [Wired] Label diaNumSingle, diaNumMulti;

    public void Show(CapsuleCategory category)
    {
        diaNumSingle.Text = $"×{UserGachaData.CalcNeedDiaUse(category, is10Ren: false).Dia()}";
        diaNumMulti.Text = $"×{UserGachaData.CalcNeedDiaUse(category, is10Ren: true).Dia()}";
    }
}
