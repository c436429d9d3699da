using Engine;
using Game.Save;
using Game.Ui;
using static Game.Save.UserTankData;

namespace Game.Popups.Aquarium.Tank;

/// <summary>Who is to swim in the tank: the main fish and thirty slots. Nothing of it is kept until the player says so.</summary>
public sealed class TankFishListPop : PagedPop
{
    public const int BtnOk = 2, BtnMainChange = 3, BtnShuffle = 4, BtnBatchChange = 5;

    [Wired] MainFishCard mainFish;
    [Wired] Label fishNum;

    /// <summary>The tutorial's two guides: one points at the main fish until it is chosen, the other then at the OK button.</summary>
    [Wired] GameObject tutorialObj, tutorialEndObj;

    public int mainTempID { get; private set; } = NoFish;

    /// <summary>The fish of the slots, not saved yet. The window that chooses fish changes this list in place.</summary>
    public List<int> subTempIDs { get; private set; } = [];

    /// <summary>Whether the main fish, which friends have fed, would be replaced.</summary>
    public bool IsMainChange => Own.GetFavoriteFishID() is var stored and not NoFish && stored != mainTempID;

    protected override int Count => subTempIDs.Count;

    static UserTankData Own => UserData.Instance.tankData;

    public static string FilledText(List<int> slots) => GAME_DEF.GetFractionText(slots.Count(id => id != NoFish), FISH_MAX);

    public void SetInitData(bool isTutorial)
    {
        (mainTempID, subTempIDs) = (Own.GetFavoriteFishID(), Own.GetFishIDList());
        (tutorialObj.Active, tutorialEndObj.Active) = (isTutorial, false);
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        mainFish.SetFish(mainTempID);
        UpdateNodes();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void SetTempData(int id)
    {
        mainTempID = id;
        if (tutorialObj.Active) (tutorialObj.Active, tutorialEndObj.Active) = (false, true);
    }

    /// <summary>Fills every slot with a random fish.</summary>
    public void SetRandumList()
    {
        if (UserData.Instance.fishData.GetThreeStarsFishIDs() is not { Count: > 0 } kinds) return;
        for (int slot = 0; slot < subTempIDs.Count; slot++) subTempIDs[slot] = kinds[Chance.Int(0, kinds.Count - 1)];
        UpdateNodes();
    }

    /// <param name="gaugeEmptied">For the tank's first main fish: called when the server has answered and the gauge is emptied.</param>
    public void SaveTempData(Action gaugeEmptied)
    {
        Own.SetFavoriteFishID(mainTempID, gaugeEmptied);
        Own.SetFishIDList(subTempIDs);
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnMainChange, BtnShuffle, BtnBatchChange, BtnOk);
        MakePages(columns: 4, rows: 3, pitch: new(134, 138));
    }

    protected override void UpdateNodes()
    {
        base.UpdateNodes();
        fishNum.Text = FilledText(subTempIDs);
    }

    protected override void Fill(GameObject cell, int index) => cell.Get<TankFishCell>()!.SetFish(subTempIDs[index]);
}
