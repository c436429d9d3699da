namespace Engine;

/// <summary>Pictures of the game. Each is drawn for itself: what is hidden or shown for it flashes nowhere.</summary>
public static class Capture
{
    static readonly List<Order> orders = [];

    /// <summary>
    /// Draws the canvas, or one object with all below it; <paramref name="done"/> runs at the end of a step. One
    /// pixel is one unit.
    /// </summary>
    public static void Take(Action<Picture> done, GameObject? only = null,
        IEnumerable<GameObject>? hide = null, IEnumerable<GameObject>? show = null) =>
        orders.Add(new(done, only, new([.. hide ?? []], [.. show ?? []])));

    internal static void Run()
    {
        if (orders.Count == 0) return;
        var now = orders.ToArray();
        orders.Clear();
        foreach (var order in now)
        {
            if (order.Only is { IsAlive: false }) continue;
            Guard.Run(order.Only, () => order.Done(Draw(order)));
        }
    }

    internal static void Reset() => orders.Clear();

    static Picture Draw(Order order)
    {
        Picture? picture = null;
        DrawOrder.Eye = order.Eye;
        try { Graphics.Run(() => picture = Renderer.DrawPicture(order.Only)); }
        finally { DrawOrder.Eye = null; }
        return picture!;
    }

    sealed record Order(Action<Picture> Done, GameObject? Only, Eye Eye);
}

/// <summary>The objects that one capture hides or shows, unlike the screen.</summary>
sealed class Eye(HashSet<GameObject> hide, HashSet<GameObject> show)
{
    public bool Sees(GameObject o) => !hide.Contains(o) && (o.Active || show.Contains(o));
}
