using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A window whose cells show a long list page by page. Two buttons turn the pages, and so does the wheel.</summary>
public abstract class PagedPop : PopBase
{
    public const int BtnCell = 100, BtnLeft = 101, BtnRight = 102;

    [Wired] GameObject nodeBase;
    [Wired] protected Button leftButton, rightButton;
    [Wired] Label pageNum;

    readonly List<GameObject> nodeList = [];

    public int currentPage { get; protected set; }

    /// <summary>The entry whose cell was pressed last.</summary>
    public int selIndex => onButtonNo;

    /// <summary>The number of entries on all pages.</summary>
    protected abstract int Count { get; }

    int pageMax => Math.Max(0, Count - 1) / nodeList.Count;

    public void AddPage(int num)
    {
        currentPage += num;
        UpdateNodes();
    }

    protected abstract void Fill(GameObject cell, int index);

    protected virtual void UpdateNodes()
    {
        currentPage = Math.Clamp(currentPage, 0, pageMax);
        (leftButton.IsDead, rightButton.IsDead) = (currentPage == 0, currentPage == pageMax);
        pageNum.Text = $"{currentPage + 1} / {pageMax + 1}";
        foreach (var (i, cell) in nodeList.Index())
        {
            cell.Active = IndexOf(i) < Count;
            if (cell.Active) Fill(cell, IndexOf(i));
        }
    }

    /// <summary>The cells are copies of the pattern, from its place to the right and down. Comes after the window's own buttons are set.</summary>
    protected void MakePages(int columns, int rows, Vector2 pitch)
    {
        Join(leftButton.Object, BtnLeft);
        Join(rightButton.Object, BtnRight);
        foreach (int i in Enumerable.Range(0, columns * rows))
        {
            var cell = nodeBase.Clone(nodeBase.Parent, $"Cell{i}");
            cell.Anchored += new Vector2(i % columns, -(i / columns)) * pitch;
            MyClickManager.Instance.addEventListener(cell, _ => PressRow(BtnCell, IndexOf(i)));
            nodeList.Add(cell);
        }
        nodeBase.Active = false;
    }

    protected override void Step()
    {
        if (Input.Wheel != 0 && Input.Hits(Input.Position) is [var front, ..] && front.Above<PopBase>() == this) AddPage(-Math.Sign(Input.Wheel));
    }

    int IndexOf(int cell) => currentPage * nodeList.Count + cell;
}
