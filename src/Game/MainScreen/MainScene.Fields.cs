using Engine;
using Game.Event;
using Game.Popups;
using static Game.Save.UserHarvestData;

namespace Game.MainScreen;

// Money trees, fountains, fields and boxes, and what the player gets there. Their event ends when he has closed the last window.
public sealed partial class MainScene
{
    public void MoneyTreePopOpen(MoneyTreeEvent tree) => Show<CoinTreePop>(tree, RipeningPop.ShowNow);

    public void DiaFountainPopOpen(DiaFountainEvent fountain) => Show<DiaFountainPop>(fountain, RipeningPop.ShowNow);

    public void HarvestPopOpen(HarvestEvent field)
    {
        pops.Get<VegetablePop>().SetVegeData(field);
        Open<VegetablePop>();
    }

    public void MapBoxPopOpen() => Open<BoxPop>();

    /// <summary>Closes the money tree's window and lets the coins fall.</summary>
    /// <param name="got">When the player has them.</param>
    public void MoneyTreePopClose(CoinTreePop pop, Action got)
    {
        User.harvestData.Pickup(pop.eve.id, HarvestType.MONEY_TREE);
        User.mainData.AddMoney(pop.gain);
        got();
        ShowGain(pop);
    }

    /// <summary>
    /// Asks the server for the fountain's diamonds. If that fails, the player tries again or goes back to the title. The server pays
    /// once for each half day; who meets the same one again, as on a journey westwards, finds the fountain dry and pays nothing.
    /// </summary>
    public void DiaFountainPopClose(DiaFountainPop pop, Action got)
    {
        int before = User.mainData.GetDia();
        User.mainData.AddDia(DiaAdd.Fountain, FountainKey(pop.eve.id), () =>
        {
            User.harvestData.Pickup(pop.eve.id, HarvestType.DIA_FOUNTAIN);
            if (User.mainData.GetDia() == before)
            {
                ShowPicked(pop, RipeningPop.ShowWait);
                return;
            }
            got();
            Server.SendSaveDataRequest(delay: true);
            ShowGain(pop);
        });
    }

    public void HarvestPopClose(VegetablePop pop) => Run(Harvest(pop));

    IEnumerator<Wait> Harvest(VegetablePop pop)
    {
        pop.Active = false;                 // it closes when the crop has flown; until then nothing can be pressed
        User.harvestData.Pickup(pop.eve.id, HarvestType.HAVEST);
        User.itemData.AddItem(pop.GetVegeID(), pop.GetVegeNum());
        yield return Run(pop.eve.PlayAnim());
        pop.Close();
        UpdateMinimapIcon();
        GoOnBehindWindow();
    }

    void ShowGain<T>(T pop) where T : RipeningPop, new()
    {
        Sound.playSE(GAME_DEF.SE_11_COIN);
        ShowPicked(pop, RipeningPop.ShowAfter);
    }

    void ShowPicked<T>(T pop, int show) where T : RipeningPop, new()
    {
        pop.eve.SetActive(false);
        UpdateMinimapIcon();
        Show<T>(pop.eve, show);
    }

    void Show<T>(RipeningEvent point, int show) where T : RipeningPop, new()
    {
        pops.Get<T>().SetData(point, show);
        Open<T>();
    }
}
