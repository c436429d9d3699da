using Engine;

namespace Game.Ui;

/// <summary>A row of a list: shows the entry with this number, or hides itself when there is none.</summary>
public interface INode
{
    void OnUpdateData(int index, int range);
}

/// <summary>A list that is dragged, with rows that fill themselves. Its bar can be dragged too.</summary>
public class MyInfiniteScroller : ScrollList
{
    /// <summary>Width of the area that grabs the scroll bar, which itself is thin.</summary>
    const float GripWidth = 32;

    GameObject? grip;
    bool isBarHeld;

    protected override void OnEnable()
    {
        var clicks = MyClickManager.Instance;
        clicks.addEventListenerDown(Object, e => Press(e.y));
        clicks.addEventListenerMove(Object, e => Drag(e.y));
        clicks.addEventListenerUp(Object, _ => Release());
        clicks.addEventListenerOut(Object, _ => Release());
    }

    protected override void OnDisable()
    {
        MyClickManager.Instance.removeEventListener(Object);
        Release();      // a list that hides hears no more of the finger on it
    }

    /// <summary>The bar follows the pointer until that lets go, also when it strays from the track.</summary>
    protected override void Step()
    {
        if (Track?.Find("bar") is not { } bar) return;
        grip ??= MakeGrip(Track);
        grip.Size = new(GripWidth, Track.Size.Y);
        isBarHeld &= bar.Active && Input.Phase is (Phase.Began or Phase.Held);
        float way = Track.Size.Y - bar.Size.Y;
        if (isBarHeld && way > 0) Percent = 0.5f - (Input.Position.Y - Track.Bounds.Centre.Y) / way;
    }

    GameObject MakeGrip(GameObject track)
    {
        var made = new GameObject("grip", track);
        made.Add<Image>().Hit = true;
        MyClickManager.Instance.addEventListenerDown(made, _ => isBarHeld = true);
        return made;
    }

    protected override void Fill(GameObject row, int index) => row.Get<INode>()!.OnUpdateData(index, Count);
}
