using System.Numerics;
using Engine;
using Game.World;

namespace Play;

// Walking over the map: the pointer drags, as a hand would.
sealed partial class Player
{
    /// <summary>Where a finger rests: nothing to press is there.</summary>
    static readonly Vector2 Rest = new(-60, -200);

    const float LongestWalk = Patience * 4;

    static GameManager World => GameObject.First<GameManager>() ?? throw new PlayFailed("there is no world");

    /// <summary>walk X Y: goes there on foot or by boat, in a room from its middle. It waits while a scene plays.</summary>
    static IEnumerator<bool> WalkTo(Line given)
    {
        var (line, seconds) = given.Within(LongestWalk);
        var to = new Vector2(line.Float(0), line.Float(1));
        return WalkTo(World.IsOutSide ? to : to + AreaManager.INSIDE_POS, seconds);
    }

    static IEnumerator<bool> WalkTo(Vector2 to, float seconds = LongestWalk, bool stopsForScenes = false, Predicate<Vector2>? isClosed = null)
    {
        var world = World;
        double end = Clock.Now + seconds;
        do
        {
            if (stopsForScenes && !world.IsOperation) yield break;
            while (!world.IsOperation)
            {
                if (Clock.Now > end) throw new PlayFailed($"{world.m_eventManager.nowEventParam?.name ?? "something"} holds the player at {world.player.GetPos()}");
                yield return true;
            }
            var way = new Walker(world, isClosed).Find(world.player.GetPos(), to);
            if (way.Count == 0) throw new PlayFailed($"no way leads from {world.player.GetPos()} to {to}");
            to = way[^1];
            using var steps = Follow(world, way);
            while (steps.MoveNext())
            {
                if (Clock.Now > end) throw new PlayFailed($"came only to {world.player.GetPos()} on the way to {to}");
                yield return true;
            }
        }
        while (Vector2.Distance(world.player.GetPos(), to) > 12);
    }

    /// <summary>From point to point, until the last one, until a scene begins, or until something is in the way.</summary>
    static IEnumerator<bool> Follow(GameManager world, List<Vector2> way)
    {
        const float near = 24, there = 8, patience = 2;
        var (place, since) = (world.player.GetPos(), Clock.Now);
        Input.PointerPressed(Rest);
        yield return true;
        for (int next = 0; next < way.Count && world.IsOperation;)
        {
            var left = way[next] - world.player.GetPos();
            if (left.Length() < (next < way.Count - 1 ? near : there)) next++;
            else
            {
                if (Vector2.Distance(world.player.GetPos(), place) > near) (place, since) = (world.player.GetPos(), Clock.Now);
                if (Clock.Now - since > patience) break;
                Input.PointerMoved(Rest + Vector2.Normalize(left) * Math.Min(30, 6 + left.Length() / 2));
                yield return true;
            }
        }
        Input.PointerReleased(Rest);
        yield return true;
    }
}
