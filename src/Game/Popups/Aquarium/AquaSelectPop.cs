/*
 * Lets the player pick a pond as the new home for a set of fish. SetInitData takes the source pond
 * and the fish, and has to run before Open, which counts the fish, clears the choice and paints
 * the first page. A row passes its pond index to PressRow; SelectNode works on the index in
 * onButtonNo and repaints, and MoveAqua puts the fish into selNum. The rows keep no choice of
 * their own, but read sourceAqua, selNum and the fish count from the window when they are painted.
 */
using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium;

/// <summary>Asks which pond the chosen fish move to; ten ponds on a page.</summary>
public class AquaSelectPop : PopBase
{
    public const int BtnMove = 2, BtnRight = 3, BtnLeft = 4, BtnSelect = 5, BtnLock = 6;

    const int MaxNodeNum = 10, None = -1;

    [Wired] GameObject listObj;
    [Wired] Button moveButton, rightButton, leftButton;
    [Wired] Label countText;

    readonly List<MoveIkesuNode> nodeList = [];
    int currentPage;

    /// <summary>The fish that are to move.</summary>
    public IReadOnlyList<int> moveUIDs { get; private set; } = [];

    /// <summary>The pond in which those fish live now.</summary>
    public int sourceAqua { get; private set; } = None;

    /// <summary>The chosen pond; -1: none yet.</summary>
    public int selNum { get; private set; } = None;

    static UserAquaData Ponds => UserData.Instance.aquaData;

    /// <summary>
    /// Copies the IDs, so the list holds still while MoveAqua walks it, even if the caller's
    /// selection changes.
    /// </summary>
    public void SetInitData(int source, IEnumerable<int> uids) => (sourceAqua, moveUIDs) = (source, [.. uids]);

    public int GetFishCount() => moveUIDs.Count;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        selNum = None;
        countText.Text = GAME_DEF.GetFishCountUnit(GetFishCount());
        MovePage(0);
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Chooses the pressed pond; another press takes the choice back.</summary>
    public void SelectNode()
    {
        // The source pond is no target, so pressing it changes nothing. Otherwise, with selNum at
        // 3, pressing 3 gives -1 and pressing 4 gives 4.
        if (onButtonNo == sourceAqua) return;
        selNum = selNum == onButtonNo ? None : onButtonNo;
        UpdateNodes();
    }

    /// <summary>
    /// Each button names a fixed page instead of counting on, so the two reach indexes 0 to 19.
    /// </summary>
    public void PageRight() => MovePage(1);
    public void PageLeft() => MovePage(0);

    public void MovePage(int page)
    {
        currentPage = page;
        UpdateNodes();
    }

    /// <summary>
    /// Repaints rows and buttons from currentPage and selNum. The right button comes alive at ten
    /// open ponds, because the next one would have index 10 and so stand on page 1.
    /// </summary>
    public void UpdateNodes()
    {
        for (int i = 0; i < nodeList.Count; i++) nodeList[i].OnUpdateData(currentPage * MaxNodeNum + i, Ponds.GetAquaSize());
        moveButton.IsDead = selNum == None;
        (leftButton.IsDead, rightButton.IsDead) = (currentPage == 0, currentPage > 0 || Ponds.GetAquaSize() < MaxNodeNum);
    }

    public void MoveAqua()
    {
        // Needs a chosen pond; UpdateNodes keeps moveButton dead while selNum is None.
        foreach (int uid in moveUIDs) Ponds.ChangeAquaFish(uid, selNum);
    }

    protected override void Init()
    {
        for (int i = 0; i < MaxNodeNum; i++)
        {
            var row = Content.Make(nameof(MoveIkesuNode), listObj)!;
            row.Name = $"いけす{i + 1}";
            // Two columns, filled from left to right: i = 0 lies at (-136, -76), i = 3 at (136,
            // -210).
            row.Anchored = new(i % 2 == 0 ? -136 : 136, -76 - 134 * (i / 2));
            row.Get<MoveIkesuNode>()!.Init(this);
            nodeList.Add(row.Get<MoveIkesuNode>()!);
        }
        SetButtons(BtnClose, BtnMove, BtnRight, BtnLeft);
    }
}

/// <summary>A pond to choose, or the one that may be opened next.</summary>
public sealed class MoveIkesuNode : Component, INode
{
    [Wired] GameObject normalObj, lockObj, fullObj, sourceMark, selectMark, openButton;
    [Wired] Image backImage, themeImage;
    [Wired] Label ikesuName, ikesuNum, fishNum;

    AquaSelectPop pop = null!;
    int nodeIndex;

    public void Init(AquaSelectPop owner)
    {
        pop = owner;
        // The handlers read nodeIndex at the time of the press, so registering them once serves
        // both pages.
        MyClickManager.Instance.addEventListener(Object, _ => OnSelectButton());
        MyClickManager.Instance.addEventListener(openButton, _ => Tell(AquaSelectPop.BtnLock));
    }

    /// <param name="range">So many ponds are open. The next one shows too.</param>
    public void OnUpdateData(int index, int range)
    {
        nodeIndex = index;
        // With 3 ponds open, indexes 0 to 3 show and the rest hide; AQUA_MAX caps this.
        Active = index <= range && index < UserAquaData.AQUA_MAX;
        if (!Active) return;
        var pond = UserData.Instance.aquaData.GetAquaData(index);
        (normalObj.Active, lockObj.Active) = (pond is not null, pond is null);
        ikesuNum.Text = (index + 1).ToString("D2", CultureInfo.InvariantCulture);
        ikesuName.Text = pond?.name ?? $"いけす{index + 1}";
        sourceMark.Active = index == pop.sourceAqua;
        selectMark.Active = index == pop.selNum;
        // Full means that the whole group doesn't fit; a group that fills the pond exactly still
        // passes. The source pond is exempt, as its count already includes these fish.
        fullObj.Active = pond is not null && index != pop.sourceAqua && UserAquaData.AQUA_SIZE < pond.uid.Count + pop.GetFishCount();
        if (pond is null) return;
        fishNum.Text = GAME_DEF.GetFractionText(pond.uid.Count, UserAquaData.AQUA_SIZE);
        backImage.Sprite = Content.Sprite($"{pond.m_backID}_smn");
        themeImage.Sprite = GameMasterData.Instance.itemData.GetItemSprite(pond.m_themeID);
    }

    /// <summary>A pond can be chosen unless the fish live there or it lacks room.</summary>
    public void OnSelectButton()
    {
        // Judges by the flags that the last OnUpdateData left on the row.
        if (normalObj.Active && !sourceMark.Active && !fullObj.Active) Tell(AquaSelectPop.BtnSelect);
    }

    void Tell(int button) => pop.PressRow(button, nodeIndex);
}
