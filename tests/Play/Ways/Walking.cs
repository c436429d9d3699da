using System.Numerics;
using Engine;
using Game.Shell;
using Game.World;

namespace Play;

/// <summary>Goes over the ground: the pointer drags, as a hand would.</summary>
static class Walking
{
    /// <summary>Where a finger rests: nothing to press is there.</summary>
    public static readonly Vector2 Rest = new(-60, -200);

    const float LongestWalk = Patience * 4;

    /// <summary>No scene, window or fight holds the player.</summary>
    public static bool IsFree => SceneController.Instance is { IsSceneChanging: false, currentScene: Game.MainScreen.MainScene { popUpFlag: 0 } }
        && World is { IsOperation: true, IsEvent: false };

    /// <summary>walk X Y: goes there on foot or by boat, in a room from its middle. It waits while a scene plays.</summary>
    public static Doing WalkTo(Line given)
    {
        const float there = 12, beside = 130;
        var (line, seconds) = given.Within(LongestWalk);
        var to = new Vector2(line.Float(0), line.Float(1)) + (World.IsOutSide ? default : AreaManager.INSIDE_POS);
        double end = Clock.Now + seconds;
        do
        {
            while (!World.IsOperation)
            {
                if (Clock.Now > end)
                    throw new PlayFailed($"{World.m_eventManager.nowEventParam?.name ?? "something"} holds the player at {World.player.GetPos()}");
                yield return null;
            }
            // Where somebody or something stands, he stops beside it.
            var points = WayFinder.Find(Goal.Near(to, Terrain.Here.Edge)) is { Barrier: null } exact ? [.. exact.Points, to]
                : WayFinder.Find(Goal.Near(to, beside))?.Points ?? throw new PlayFailed($"no way leads from {World.player.GetPos()} to {to}");
            if (Vector2.Distance(points[^1], to) <= beside) to = points[^1];
            foreach (var step in Steps.Of(Follow(points)))
            {
                if (Clock.Now > end) throw new PlayFailed($"came only to {World.player.GetPos()} on the way to {to}");
                yield return step;
            }
        }
        while (Vector2.Distance(World.player.GetPos(), to) > there);
    }

    /// <summary>From point to point, until the last one, until a scene begins, until something is in the way, or until he has what he wants.</summary>
    public static Doing Follow(List<Vector2> way, Func<bool>? isEnough = null)
    {
        const float there = 6, patience = 2;
        var world = World;
        float near = world.IsOutSide ? 24 : 13;
        var (place, since) = (world.player.GetPos(), Clock.Now);
        Input.PointerPressed(Rest);
        yield return null;
        for (int next = 0; next < way.Count && world is { IsAlive: true, IsOperation: true } && isEnough?.Invoke() != true;)
        {
            var left = way[next] - world.player.GetPos();
            bool isLast = next == way.Count - 1;
            if (left.Length() < (isLast ? there : near)) next++;
            else
            {
                if (Vector2.Distance(world.player.GetPos(), place) > near) (place, since) = (world.player.GetPos(), Clock.Now);
                if (Clock.Now - since > patience)
                {
                    if (!isLast) yield return WriggleFree(way[next]);
                    break;
                }
                Input.PointerMoved(Rest + Vector2.Normalize(left) * (isLast ? Math.Min(30, 6 + left.Length() / 2) : 30));
                yield return null;
            }
        }
        Input.PointerReleased(Rest);
        yield return null;
    }

    /// <summary>Walks some way at random, and remembers where the player did not get through.</summary>
    static Doing WriggleFree(Vector2 unreached)
    {
        Log.Debug($"road: stuck at {World.player.GetPos()} in area {World.nowAreaID}");
        Hindrances.NoteSnag(unreached);
        float angle = Chance.Float(0, MathF.Tau);
        Input.PointerMoved(Rest + 30 * new Vector2(MathF.Cos(angle), MathF.Sin(angle)));
        return Pass(0.3f);
    }

    /// <summary>Turns the player, by a drag so short that he hardly moves.</summary>
    public static Doing Turn(Direction direction) => Hand.Touch(t => Rest + GameUtils.GetDirection(direction) * (t == 0 ? 0 : 7), 0.05f);
}
