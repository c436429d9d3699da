using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.World;

namespace Play;

/// <summary>A player without a plan: everything that walking, rowing and doors can do to the game in a long time.</summary>
static class Wanderer
{
    /// <summary>A scene may stand at one line for so long; and wherever he is, he must be able to go somewhere.</summary>
    const float LongestScene = 30, LongestRest = 40;

    /// <summary>wander SECONDS: walks, rows, talks and enters at random. Fails inside a solid, or stuck.</summary>
    public static Doing Wander(Line line)
    {
        var world = World;
        double end = Clock.Now + line.Float(0), free = Clock.Now, moved = Clock.Now;
        long before = 0;
        int entered = 0, area = world.nowAreaID, said = -1;
        var place = world.player.GetPos();
        var idea = Steps.Of(Reading.Talk(line with { Words = ["talk"] })).GetEnumerator();
        while (Clock.Now < end)
        {
            if (!idea.MoveNext()) idea = Steps.Of(NextIdea()).GetEnumerator();
            yield return null;

            var at = world.player.GetPos();
            if (world.IsOperation) free = Clock.Now;
            else moved = Clock.Now;
            if (world.messageControl.Line != said) (said, free) = (world.messageControl.Line, Clock.Now);
            if (Vector2.Distance(at, place) > 100) (place, moved) = (at, Clock.Now);
            if (world.nowAreaID != area) (area, entered) = (world.nowAreaID, entered + 1);
            if (Contacts.At(at).FirstOrDefault(c => !c.Trigger && c.Object != world.player.Object && c.Object.Layer != Follower.PIG_LAYER) is { } solid)
                throw new PlayFailed($"the player is inside {solid.Object.Path} at {at} in {area}");
            if (Clock.Now - free > LongestScene) throw new PlayFailed($"nothing ends the scene at {at} in {area}");
            if (Clock.Now - moved > LongestRest) throw new PlayFailed($"the player is stuck at {at} in {area}, beside {string.Join(", ", Beside(at))}");
            if (before == 0 && Clock.Now > end - line.Float(0) * 0.8f) before = GC.GetTotalMemory(true);
        }
        Console.WriteLine($"{line.Float(0):0} s, {entered} changes of area, memory {before >> 20} MB, then {GC.GetTotalMemory(true) >> 20} MB");

        Doing NextIdea() => !world.IsOperation ? Reading.Talk(line with { Words = ["talk"] }) : Chance.Int(0, 2) == 0 ? GoToDoor(world) : Roam(world);
    }

    static IEnumerable<string> Beside(Vector2 at) => Scenes.Roots.SelectMany(root => root.All<Collider>())
        .Where(c => !c.Trigger && c.Object.ActiveInHierarchy && c.Bounds.Grow(60).Contains(at)).Select(c => $"{c.Object.Path} {c.Bounds}");

    /// <summary>Drags some way, then perhaps presses the large button.</summary>
    static Doing Roam(GameManager world)
    {
        float angle = Chance.Int(0, 1) == 0 ? Chance.Int(0, 7) * MathF.PI / 4 : Chance.Float(0, MathF.Tau);
        var drag = Walking.Rest + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Chance.Float(10, 60);
        double end = Clock.Now + Chance.Float(0.3f, 4);
        Input.PointerPressed(Walking.Rest);
        yield return null;
        Input.PointerMoved(drag);
        while (Clock.Now < end && world.IsOperation) yield return null;
        Input.PointerReleased(drag);
        yield return null;
        if (Chance.Int(0, 2) != 0) yield break;
        yield return PressButton(world);
    }

    /// <summary>Walks to one of the nearest doors, and through it.</summary>
    public static Doing GoToDoor(GameManager world)
    {
        var at = world.player.GetPos();
        var doors = world.m_eventManager.touchEventManager.Object.Parent!.Parent!.All<WarpEvent>()
            .Where(door => door.Object.ActiveInHierarchy && door.areaID == world.nowAreaID).OrderBy(door => Vector2.Distance(door.Object.World, at)).Take(6)
                .ToList();
        if (doors.Count == 0) yield break;
        var door = doors[Chance.Int(0, doors.Count - 1)].Object.World;
        using var steps = Steps.Of(Walking.Follow(WayFinder.Find(Goal.Near(door, 50), most: 100_000) is { } way ? [.. way.Points, door] : [])).GetEnumerator();
        double end = Clock.Now + 60;
        while (Clock.Now < end && steps.MoveNext()) yield return null;
        Input.PointerReleased(Walking.Rest);
        yield return null;
        yield return PressButton(world);
    }

    /// <summary>Presses the large button for whatever it offers but fishing, which has plays of its own.</summary>
    static Doing PressButton(GameManager world)
    {
        if (world.actionsSwitchEvent is EventData.EventType.FISHING) yield break;
        Input.KeyWentDown(Key.Space);
        yield return null;
        yield return null;
        Input.KeyWentUp(Key.Space);
        yield return null;
    }
}
