using Engine;
using Game.Save;
using Game.Ui;
using static Game.Save.UserTankData;

namespace Game.Popups.Aquarium.Tank;

/// <summary>The kinds with three stars, of which the player chooses the main fish, the fish of one slot, or many at once.</summary>
public sealed class TankFishSelectPop : PagedPop
{
    public const int BtnOk = 2, BtnRemove = 3;
    public const int StateMain = 0, StateBatch = 1, StateSub = 3;

    [Wired] GameObject subObj, batchObj, noFish, okButton, tutorialObj, tutorialEndObj;
    [Wired] MainFishCard mainObj;
    [Wired] Label hint, selNum;

    List<int> fishList = [], subTempList = [];

    /// <summary>The one slot that is being filled.</summary>
    int setIndex = -1;
    bool isTutorial;

    public int state { get; private set; }
    public int mainTempID { get; private set; } = NoFish;

    protected override int Count => fishList.Count;

    /// <param name="num">The slot, where one is being filled.</param>
    public void SetInitState(int state, int num)
    {
        (this.state, setIndex) = (state, num);
        (mainObj.Active, subObj.Active, batchObj.Active) = (state is StateMain, state is not StateMain, state is StateBatch);
        hint.Text = state is StateBatch ? "生き物をおして、数を決めます。" : "この場所に入れる生き物をえらびます。";
    }

    /// <param name="sub">Is changed in place.</param>
    public void SetInitData(int main, List<int> sub, bool isTutorial) => (mainTempID, subTempList, this.isTutorial) = (main, sub, isTutorial);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        (fishList, currentPage) = (UserData.Instance.fishData.GetThreeStarsFishIDs(), 0);
        noFish.Active = fishList.Count == 0;
        UpdateNodes();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public int GetSelectFishID() => fishList[selIndex];

    /// <summary>How many slots hold the kind that was pressed.</summary>
    public int GetSelectFishNum() => CountOf(GetSelectFishID());

    /// <summary>How many slots could hold the kind that was pressed.</summary>
    public int GetMaxNum() => GetSelectFishNum() + CountOf(NoFish);

    public void SetMainFish()
    {
        mainTempID = GetSelectFishID();
        UpdateNodes();
    }

    /// <summary>Puts the pressed kind into a slot; a second press takes it out again.</summary>
    public void SetSubFish()
    {
        subTempList[setIndex] = subTempList[setIndex] == GetSelectFishID() ? NoFish : GetSelectFishID();
        UpdateNodes();
    }

    /// <summary>Sets how many slots hold the pressed kind: more take the first free slots, fewer leave the last ones.</summary>
    public void SetSubFishNum(int num)
    {
        int kind = GetSelectFishID();
        num = Math.Clamp(num, 0, GetMaxNum());
        while (CountOf(kind) > num) subTempList[subTempList.LastIndexOf(kind)] = NoFish;
        while (CountOf(kind) < num) subTempList[subTempList.IndexOf(NoFish)] = kind;
        UpdateNodes();
    }

    public void SubListRemove()
    {
        for (int slot = 0; slot < subTempList.Count; slot++) subTempList[slot] = NoFish;
        UpdateNodes();
    }

    protected override void Init()
    {
        SetButtons(BtnRemove, BtnClose, BtnOk);
        MakePages(columns: 5, rows: 4, pitch: new(120, 140));
    }

    protected override void UpdateNodes()
    {
        base.UpdateNodes();
        mainObj.SetFish(mainTempID);
        selNum.Text = TankFishListPop.FilledText(subTempList);
        okButton.Active = state is not StateMain || mainTempID != NoFish;
        tutorialObj.Active = isTutorial && !okButton.Active;
        tutorialEndObj.Active = isTutorial && okButton.Active;
    }

    protected override void Fill(GameObject place, int index)
    {
        var (cell, kind) = (place.Get<TankFishCell>()!, fishList[index]);
        if (state is StateBatch) cell.SetFish(kind, count: CountOf(kind));
        else cell.SetFish(kind, isChosen: kind == (state is StateMain ? mainTempID : subTempList[setIndex]));
    }

    int CountOf(int kind) => subTempList.Count(id => id == kind);
}
