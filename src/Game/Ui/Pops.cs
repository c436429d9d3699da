using Engine;

namespace Game.Ui;

/// <summary>The windows of a scene. Each is built from the layout of its name when it is first asked for.</summary>
public sealed class Pops(GameObject layer)
{
    readonly Dictionary<Type, PopBase> made = [];

    /// <summary>The window of a type, built at the first call; it is not opened.</summary>
    public T Get<T>() where T : PopBase, new()
    {
        if (made.TryGetValue(typeof(T), out var pop)) return (T)pop;
        var built = Content.Make(typeof(T).Name, layer)?.Get<T>() ?? new GameObject(typeof(T).Name, layer).Add<T>();
        built.Active = false;
        made[typeof(T)] = built;
        return built;
    }

    public T Open<T>() where T : PopBase, new()
    {
        var pop = Get<T>();
        pop.Open();
        return pop;
    }

    /// <summary>The window of a type if it is open; else null.</summary>
    public T? Shown<T>() where T : PopBase => made.GetValueOrDefault(typeof(T)) is T { Active: true } pop ? pop : null;

    /// <summary>Closes all windows, as when the player goes somewhere else.</summary>
    public void CloseAll()
    {
        foreach (var pop in made.Values.Where(pop => pop.Active).ToList()) pop.Close();
    }

    /// <summary>
    /// Which buttons were pressed since the last call. The scene asks once a step and acts:
    /// <c>foreach (var press in pops.TakePressed()) switch (press) { case (ErrorPop pop, ErrorPop.BtnClose): pop.Close(); break; }</c>
    /// </summary>
    public List<(PopBase Pop, int Button)> TakePressed()
    {
        var pressed = new List<(PopBase, int)>();
        foreach (var pop in made.Values)
        {
            if (pop.onButtonFlag == 0) continue;
            if (pop is { Active: true }) pressed.Add((pop, pop.onButtonFlag));
            pop.onButtonFlag = 0;
        }
        return pressed;
    }
}
