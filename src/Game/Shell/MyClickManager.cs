using Engine;

namespace Game.Shell;

/// <summary>
/// Brings touches to the objects that listen to them. A touch goes from the front to the back: it ends at the first
/// thing that takes touches and does not listen, and at the first listener that does not pass it on.
/// </summary>
public sealed class MyClickManager : Singleton<MyClickManager>
{
    readonly HashSet<MyClick> listeners = [];

    /// <summary>What the running touch has pressed.</summary>
    readonly List<MyClick> pressed = [];

    protected override int StepOrder => -200;

    /// <summary>Each object has one callback for each kind of event: a new one takes the place of the old.</summary>
    public void addEventListener(MouseEventType type, GameObject obj, Action<MouseEvent> callback)
    {
        var click = obj.GetOrAdd<MyClick>();
        // What only listens, such as a row or a whole list, does not swell like a button.
        if (obj.Get<Button>() is null) obj.Add<Button>().PressScale = 1;
        if (obj.Get<Drawn>() is null) obj.Add<Image>();
        obj.Get<Drawn>()!.Hit = true;
        click.Listen(type, callback);
        listeners.Add(click);
    }

    public void addEventListener(GameObject obj, Action<MouseEvent> callback) => addEventListener(MouseEventType.CLICK, obj, callback);
    public void addEventListenerDown(GameObject obj, Action<MouseEvent> callback) => addEventListener(MouseEventType.MOUSE_DOWN, obj, callback);
    public void addEventListenerUp(GameObject obj, Action<MouseEvent> callback) => addEventListener(MouseEventType.MOUSE_UP, obj, callback);
    public void addEventListenerMove(GameObject obj, Action<MouseEvent> callback) => addEventListener(MouseEventType.MOUSE_MOVE, obj, callback);
    public void addEventListenerOver(GameObject obj, Action<MouseEvent> callback) => addEventListener(MouseEventType.MOUSE_OVER, obj, callback);
    public void addEventListenerOut(GameObject obj, Action<MouseEvent> callback) => addEventListener(MouseEventType.MOUSE_OUT, obj, callback);

    public void addEventListenerDownUp(GameObject obj, Action<MouseEvent> downFunc, Action<MouseEvent> upFunc)
    {
        addEventListenerUp(obj, upFunc);
        addEventListenerDown(obj, downFunc);
    }

    /// <summary>Removes one callback. The others stay, but none is called until the object registers one again.</summary>
    public void removeEventListener(MouseEventType type, GameObject obj) => obj.Get<MyClick>()?.Forget(type);

    public void removeEventListener(GameObject obj) => obj.Get<MyClick>()?.Forget();

    /// <summary>Removes all listeners, when a scene ends.</summary>
    public void removeEventListenerAll()
    {
        foreach (var click in listeners) click.Forget();
        listeners.Clear();
        pressed.Clear();
    }

    /// <summary>Sets whether touches pass on through an object, which must listen already.</summary>
    public void setIsBubbleEvent(GameObject obj, bool isBubble)
    {
        if (obj.Get<MyClick>() is { } click) click.isBubble = isBubble;
    }

    /// <summary>Two numbers for each object, so that one callback can serve many.</summary>
    public void setKey(GameObject obj, int key) => obj.GetOrAdd<MyClick>().Key = key;
    public void setKeySUB(GameObject obj, int key) => obj.GetOrAdd<MyClick>().KeySub = key;
    public int getKey(MouseEvent ev) => ev.target.Get<MyClick>()?.Key ?? 0;
    public int getKeySUB(MouseEvent ev) => ev.target.Get<MyClick>()?.KeySub ?? 0;

    /// <summary>Locks a button and unlocks it. A locked one still stops touches.</summary>
    public void SetMouseEnable(GameObject obj, bool isEnable)
    {
        if (obj.Get<Button>() is { } button) button.Interactable = isEnable;
    }

    protected override void Step()
    {
        switch (Input.Phase)
        {
            case Phase.Began: AppryDown(); break;
            case Phase.Held: AppryMove(); break;
            case Phase.Ended: AppryUp(); break;
        }
    }

    void AppryDown()
    {
        listeners.RemoveWhere(static click => !click.IsListening);
        pressed.Clear();
        foreach (var click in Touched())
        {
            click.Tell(MouseEventType.MOUSE_DOWN);
            if (!click.IsListening) continue;       // its own callback took it away
            pressed.Add(click);
            if (!click.isBubble) break;
        }
    }

    /// <summary>Tells the listeners of a move in every step while the touch is down, also at rest.</summary>
    void AppryMove()
    {
        var left = pressed.ToList();
        foreach (var click in Touched())
        {
            left.Remove(click);
            click.Tell(pressed.Contains(click) ? MouseEventType.MOUSE_MOVE : MouseEventType.MOUSE_OVER);
            if (click is { IsListening: true, isBubble: false }) break;
        }
        foreach (var click in left) TellOut(click);
    }

    void AppryUp()
    {
        foreach (var click in Touched())
        {
            if (!pressed.Contains(click)) continue;
            click.Tell(MouseEventType.CLICK);
            if (!click.IsListening) break;
            click.Tell(MouseEventType.MOUSE_UP);
            pressed.Remove(click);
            if (click is { IsListening: true, isBubble: false }) break;
        }
        foreach (var click in pressed.ToArray()) TellOut(click);
        pressed.Clear();
    }

    static void TellOut(MyClick click)
    {
        if (click.IsListening) click.Tell(MouseEventType.MOUSE_OUT);
    }

    /// <summary>The listeners under the pointer, front-most first, up to the first thing that does not listen.</summary>
    static IEnumerable<MyClick> Touched()
    {
        foreach (var hit in Input.Hits(Input.Position))
        {
            if (!hit.IsAlive) continue;             // a callback for one in front has destroyed it
            if (hit.Get<MyClick>() is not { IsListening: true } click) yield break;
            yield return click;
        }
    }
}
