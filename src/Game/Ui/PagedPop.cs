using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A window whose cells show a long list page by page. Two buttons turn the pages, and so does the wheel.</summary>
public abstract class PagedPop<TCell> : PopBase where TCell : Component
{
    [Wired] protected TCell nodeBase;
    [Wired] protected GameObject leftButton, rightButton;
    [Wired] protected Label pageNum;

    readonly List<TCell> nodeList = [];

    public int currentPage { get; protected set; }

    /// <summary>The entry whose cell was pressed last.</summary>
    public int selIndex => onButtonNo;

    /// <summary>Entries on all pages.</summary>
    protected abstract int Count { get; }

    int pageMax => Math.Max(0, Count - 1) / nodeList.Count;

    public void AddPage(int num)
    {
        currentPage += num;
        UpdateNodes();
    }

    protected abstract void Fill(TCell cell, int index);

    protected virtual void UpdateNodes()
    {
        currentPage = Math.Clamp(currentPage, 0, pageMax);
        leftButton.Active = currentPage > 0;
        rightButton.Active = currentPage < pageMax;
        pageNum.Text = $"{currentPage + 1} / {pageMax + 1}";
        foreach (var (i, cell) in nodeList.Index())
        {
            cell.Active = IndexOf(i) < Count;
            if (cell.Active) Fill(cell, IndexOf(i));
        }
    }

    /// <summary>Copies of the pattern, from its place to the right and down.</summary>
    /// <param name="flag">The number that a press on one of them sets.</param>
    protected void MakeCells(int columns, int rows, Vector2 pitch, int flag)
    {
        foreach (int i in Enumerable.Range(0, columns * rows))
        {
            var cell = nodeBase.Object.Clone(nodeBase.Object.Parent, $"Cell{i}");
            cell.Anchored += new Vector2(i % columns, -(i / columns)) * pitch;
            MyClickManager.Instance.addEventListener(cell, _ => (onButtonFlag, onButtonNo) = (flag, IndexOf(i)));
            buttons.Add(cell);
            nodeList.Add(cell.Get<TCell>()!);
        }
        nodeBase.Active = false;
    }

    /// <summary>One more button, behind those that the layout lists.</summary>
    protected void Join(GameObject button, int flag)
    {
        buttons.Add(button);
        MyClickManager.Instance.addEventListener(button, _ => onButtonFlag = flag);
    }

    protected override void Step()
    {
        if (Input.Wheel != 0 && Input.Hits(Input.Position) is [var front, ..] && front.Above<PopBase>() == this) AddPage(-Math.Sign(Input.Wheel));
    }

    int IndexOf(int cell) => currentPage * nodeList.Count + cell;
}
