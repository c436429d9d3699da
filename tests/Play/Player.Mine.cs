using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.World;

namespace Play;

/// <summary>Commands for the mine, where everything lies somewhere else each time.</summary>
sealed partial class Player
{
    /// <summary>"stone": stands at the one that hides the stairs, or else at the first.</summary>
    static IEnumerator<bool> StandAtStone(Line line)
    {
        var stone = Battle.MineFloor.Stones.OrderByDescending(stone => stone.Laid.HidesStairs).FirstOrDefault() ?? throw new PlayFailed("there is no stone");
        Vector2[] sides = [new(0, -1), new(-1, 0), new(1, 0), new(0, 1)];
        World.player.SetPos(sides.Select(side => stone.GetPos() + side * (stone.GetSize() + 18)).First(at => World.GetAreaTileTag(at.X, at.Y) is TileTag.BASE));
        return Pass(0.2f);
    }

    /// <summary>"dig": critical hits, until the fight is over.</summary>
    static IEnumerator<bool> Dig(Line line)
    {
        while (Battle.Current.IsFight)
        {
            foreach (bool step in Steps(Hit(line with { Words = ["hit", nameof(HitRank.CRITICAL)] }))) yield return step;
            foreach (bool step in Steps(Pass(1.4f))) yield return step;
        }
    }

    /// <summary>"stairs": steps on them.</summary>
    static IEnumerator<bool> TakeStairs(Line line)
    {
        World.player.SetPos((Stage.Find("Stairs")?.Get<MiningWarp>() ?? throw new PlayFailed("there are no stairs")).GetPos());
        return Pass(1.6f);
    }
}
