using Engine;
using Game.Event;
using Game.Popups.GachaShop;
using Game.Save;
using static Game.MasterData.GachaData;

namespace Game.MainScreen;

// Capsule machines on the map, and the premium one behind the button.
public sealed partial class MainScene
{
    static UserGachaData Gacha => UserGachaData.Instance;

    public void GachaPopOpen(GachaEvent machine)
    {
        Gacha.SelectedGachaId = machine.id;
        pops.Get<GachaPop>().SetGachaData(machine);
        Open<GachaPop>();
    }

    /// <summary>The player leaves the machine, from its front or from his prizes.</summary>
    public void GachaPopClose()
    {
        pops.Shown<GachaResultPop>()?.Close();
        pops.Get<GachaPop>().Close();
        GoOnBehindWindow();
    }

    public void PreGachaPopOpen()
    {
        User.GachaEventData.CheckGachaEvents();
        Open<PremiumGachaPop>();
    }

    public void PreGachaPopClose()
    {
        GoOnBehindWindow();
        pops.Get<PremiumGachaPop>().Close();
    }

    /// <summary>Draws from the selected machine. The prizes are the player's only when the server has taken his diamonds.</summary>
    public void PlayGacha(Action paid)
    {
        if (!TryDraw()) return;
        User.mainData.UseDia(Gacha.SelectedGachaDiaUse, 1, () =>
        {
            TakePrizes();
            if (Gacha.IsSelected10Ren && CountedAs(Gacha.SelectedCategory) is { } name) SysUtil.SendEvent(name, Gacha.SelectedGachaId);
            paid();
        }, goods: Gacha.Winnings(), counts: Gacha.Counts);

        static string? CountedAs(CapsuleCategory category) => category switch
        {
            CapsuleCategory.PREMIUM_ROD => "PreGacha",
            CapsuleCategory.PREMIUM_HOUSE => "PreHouseGacha",
            CapsuleCategory.PREMIUM_SKIN => "PreSkinGacha",
            _ => null,
        };
    }

    public void PlayGachaTicket(Action paid)
    {
        if (!TryDraw()) return;
        User.itemData.RemoveItem(GAME_DEF.GACHA_TICKET, 1);
        TakePrizes();
        paid();
    }

    /// <summary>The machine's window steps aside, and stays open, while the machine on the map does its turn.</summary>
    public void PlayGachaAnim()
    {
        var front = pops.Get<GachaPop>();
        front.Active = false;
        Run(Watch());

        IEnumerator<Wait> Watch()
        {
            yield return Run(front.gachaEvent.PlayAnim());
            Open<GachaResultPop>();
        }
    }

    public void PreGachaAnimOpen()
    {
        PlayBgm(GAME_DEF.BGM_11_GACHA, 0);
        Open<PremiumGachaAnimPop>();
    }

    public void OpenPreGachaResult()
    {
        pops.Get<PremiumGachaAnimPop>().Close();
        _gameManager.PlayAreaBGM(0);
        Open<PremiumGachaResultPop>();
    }

    /// <summary>Draws from the capsule machine; a draw that fails costs nothing.</summary>
    static bool TryDraw()
    {
        try
        {
            Gacha.PlayGacha();
            return true;
        }
        catch (InvalidOperationException e)
        {
            Log.Error($"ガチャの抽選処理でエラーが発生した。{e.Message}");
            return false;
        }
    }

    static void TakePrizes()
    {
        Gacha.SaveGachaResult();
        Server.SendSaveDataRequest(delay: true);
    }
}
