using Engine;

namespace Game.Ui;

/// <summary>A row of a list: shows the entry with this number, or hides itself when there is none.</summary>
public interface INode
{
    void OnUpdateData(int index, int range);
}

/// <summary>A list that is dragged, with rows that fill themselves.</summary>
public class MyInfiniteScroller : ScrollList
{
    protected override void OnEnable()
    {
        var clicks = MyClickManager.Instance;
        clicks.addEventListenerDown(Object, e => Press(e.y));
        clicks.addEventListenerMove(Object, e => Drag(e.y));
        clicks.addEventListenerUp(Object, _ => Release());
        clicks.addEventListenerOut(Object, _ => Release());
    }

    protected override void OnDisable() => MyClickManager.Instance.removeEventListener(Object);

    protected override void Fill(GameObject row, int index) => row.Get<INode>()!.OnUpdateData(index, Count);
}
