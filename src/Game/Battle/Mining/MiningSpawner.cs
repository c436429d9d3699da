using System.Numerics;
using Engine;

namespace Game.Battle;

public enum StoneKind { Ordinary, Treasure, MidBoss, Boss }

/// <summary>A stone as it is laid on a floor.</summary>
/// <param name="Row">Which one it is, and how many pieces it breaks into.</param>
/// <param name="HidesStairs">The way down opens at its cell when it breaks.</param>
public readonly record struct LaidStone(StoneKind Kind, AreaStone Row, Vector2 Cell, bool HidesStairs);

/// <summary>Which stones lie on a floor of the mine. Every fifth floor has a master and nothing else.</summary>
public static class MiningSpawner
{
    public const int BOX_STONE_ID = 101;

    /// <summary>One floor in so many has a treasure stone.</summary>
    const int TreasureOdds = 12;

    /// <summary>The block of ten floors, from 1 on; each has its own stone and ores.</summary>
    public static int BlockOf(int floor) => (floor + 9) / 10;

    public static StoneKind KindOn(int floor) => (floor % 10) switch { 0 => StoneKind.Boss, 5 => StoneKind.MidBoss, _ => StoneKind.Ordinary };

    public static IReadOnlyList<AreaStone> StonesOn(int floor)
    {
        int row = BlockOf(floor) + KindOn(floor) switch { StoneKind.MidBoss => 100, StoneKind.Boss => 200, _ => 0 };
        return GameMasterData.Instance.miningAreaData.GetAreaStonesData(row)?.areaStones ?? [];
    }

    /// <summary>Lays stones on a quarter to a half of a floor's cells.</summary>
    public static List<LaidStone> Lay(int floor, IReadOnlyList<Vector2> cells)
    {
        var kind = KindOn(floor);
        int count = kind is StoneKind.Ordinary ? Chance.Int((cells.Count + 3) / 4, (cells.Count + 1) / 2) : 1;
        int treasures = count > 1 && Chance.Int(1, TreasureOdds) == 1 ? 1 : 0;
        return
        [
            .. cells.OrderBy(_ => Chance.Float(0, 1)).Take(count).Select((cell, i) => i < treasures
                ? new LaidStone(StoneKind.Treasure, new(BOX_STONE_ID, 1, 1, 0), cell, false)
                : new LaidStone(kind, Lot.Draw(StonesOn(floor), stone => stone.percent)!, cell, i == treasures && floor < World.CaveManager.LastFloor)),
        ];
    }
}
