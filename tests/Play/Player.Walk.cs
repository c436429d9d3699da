using System.Numerics;
using Engine;
using Game.World;

namespace Play;

// Walking over the map: the pointer drags, as a hand would.
sealed partial class Player
{
    /// <summary>Where a finger rests: nothing to press is there.</summary>
    static readonly Vector2 Rest = new(-60, -200);

    static GameManager World => GameObject.First<GameManager>() ?? throw new PlayFailed("there is no world");

    /// <summary>walk X Y: goes there on foot or by boat, in a room from its middle. It waits while a scene plays.</summary>
    static IEnumerator<bool> Walk(Line given)
    {
        var (line, seconds) = given.Within(Patience * 4);
        var (world, to) = (World, new Vector2(line.Float(0), line.Float(1)));
        if (!world.IsOutSide) to += AreaManager.INSIDE_POS;
        double end = Clock.Now + seconds;
        bool isThere = false;
        while (!isThere)
        {
            while (!world.IsOperation) yield return true;
            var way = new Walker(world).Find(world.player.GetPos(), to);
            if (way.Count == 0) throw new PlayFailed($"no way leads from {world.player.GetPos()} to {to}");
            Input.PointerMoved(Rest);
            yield return true;
            Input.PointerPressed(Rest);
            yield return true;
            for (int next = 0; next < way.Count && world.IsOperation;)
            {
                if (Clock.Now > end) throw new PlayFailed($"came only to {world.player.GetPos()} on the way to {way[next]}");
                var left = way[next] - world.player.GetPos();
                isThere = next == way.Count - 1 && left.Length() < 8;
                if (isThere || next < way.Count - 1 && left.Length() < 24) next++;
                else
                {
                    Input.PointerMoved(Rest + Vector2.Normalize(left) * Math.Min(30, 6 + left.Length() / 2));
                    yield return true;
                }
            }
            Input.PointerReleased(Rest);
            yield return true;
        }
    }
}
