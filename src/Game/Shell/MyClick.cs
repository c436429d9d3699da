using Engine;

namespace Game.Shell;

/// <summary>What listens to touches of its object. <see cref="MyClickManager"/> puts it there and tells it of them.</summary>
public sealed class MyClick : Component
{
    readonly Dictionary<MouseEventType, Action<MouseEvent>> callbacks = [];

    /// <summary>Passes touches on to what lies behind; otherwise they end here.</summary>
    public bool isBubble { get; set; }

    /// <summary>While this is false the callbacks stay registered, but are not called.</summary>
    internal bool IsListening { get; private set; }

    internal int Key { get; set; }
    internal int KeySub { get; set; }

    internal void Listen(MouseEventType type, Action<MouseEvent> callback)
    {
        callbacks[type] = callback;
        IsListening = true;
    }

    internal void Forget(MouseEventType type)
    {
        callbacks.Remove(type);
        IsListening = false;
    }

    internal void Forget()
    {
        callbacks.Clear();
        IsListening = false;
    }

    /// <summary>Calls the listeners for a touch, unless the button is locked or dead.</summary>
    internal void Tell(MouseEventType type)
    {
        if (!IsAlive || Object.Get<Button>() is { TakesPresses: false } || !callbacks.TryGetValue(type, out var callback)) return;
        callback(new(Input.Position.X, Input.Position.Y, Object));
    }

    protected override void OnDestroy() => Forget();
}
