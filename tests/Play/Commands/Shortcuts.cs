using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.World;

namespace Play;

/// <summary>What no player can do: be somewhere at once, choose what bites, open a fishing spot.</summary>
static class Shortcuts
{
    /// <summary>The distance from the line within which a fish will bite.</summary>
    const float Reach = 150;

    /// <summary>Height of the player's position over his feet.</summary>
    public const float Soles = 30;

    /// <summary>"stand X Y DIRECTION": puts the player there; "stand MONEY_TREE 2": before that point of the map.</summary>
    public static Doing Stand(Line line)
    {
        var player = World.player;
        if (Enum.TryParse(line[0], out Game.MasterData.EventData.EventType kind) && !line.IsNumber(0))
        {
            var at = World.m_eventManager.GetTouchEvent(kind, (int)line.Float(1))?.GetPos() ?? throw new PlayFailed("there is no such point");
            player.SetPos(at.X, at.Y + Soles);
            player.SetDirection(Game.Shell.Direction.UP);
            return Pass(0.3f);
        }
        player.SetPos(line.Float(0), line.Float(1));
        player.SetDirection(Enum.Parse<Game.Shell.Direction>(line[2], ignoreCase: true));
        return Pass(0.1f);
    }

    /// <summary>
    /// "hasty X Y KEY": runs from there into the scene that begins nearby and casts on the way, again and again and each
    /// time one step later, until the scene is first. While one runs no fight may, and afterwards he is free again.
    /// </summary>
    public static Doing CastOnTheWay(Line line)
    {
        const int longest = 60;
        float x = line.Float(0), y = line.Float(1);
        for (int steps = 1; steps < longest; steps++)
        {
            World.player.SetPos(x, y);
            yield return Pass(0.1f);
            var way = Of(Hand.Press(line[2], (steps + 10) / 60f)).GetEnumerator();
            bool sceneIsFirst = false;
            for (int step = 0; way.MoveNext(); step++)
            {
                if (step == steps)
                {
                    sceneIsFirst = World.IsEvent;
                    Input.KeyWentDown(Key.Space);
                }
                if (step == steps + 2) Input.KeyWentUp(Key.Space);
                yield return null;
            }
            yield return Pass(0.3f);
            if (World is { IsEvent: true, IsBattle: true }) throw new PlayFailed($"a fight goes on in the scene, after a cast in step {steps}");
            if (World.IsBattle) World.CanselBattle();
            yield return Reading.Talk(line with { Words = [] });
            yield return Pass(0.5f);
            if (World is not { IsOperation: true, IsBattle: false, IsEvent: false }) throw new PlayFailed($"he is not free after a cast in step {steps}");
            if (sceneIsFirst) yield break;
        }
        throw new PlayFailed("no scene begins there");
    }

    /// <summary>"use ID": an item out of the bag; if there is none, one is put there before.</summary>
    public static Doing UseItem(Line line)
    {
        int id = (int)line.Float(0);
        var bag = Game.Save.UserData.Instance.itemData;
        if (!bag.IsExistItem(id)) bag.AddItem(id, 1);
        if (!World.UseItem(id)) throw new PlayFailed("cannot be used now");
        return Pass(0.1f);
    }

    /// <summary>"spot ID ACTIVE": opens a fishing spot, as the story does.</summary>
    public static Doing SwitchSpot(Line line)
    {
        SaveChanges.HasSetStage = true;
        World.SetSpawnerEventState((int)line.Float(0), Enum.Parse<SpawnArea.EventState>(line[1]));
        yield break;
    }

    /// <summary>"bite ID": a shadow comes near and bites, and is this fish.</summary>
    public static Doing Bite(Line line)
    {
        var (world, water) = (World, Fights.Battle.Current.Spawner);
        for (double latest = Clock.Now + Patience; water.GetTarget is null || !Fights.Battle.Current.IsFight; )
        {
            if (Clock.Now > latest) throw new PlayFailed("nothing bites");
            var fish = world.Object.All<FishShadow>().FirstOrDefault(fish => fish is { IsDestroy: false, Object.ActiveInHierarchy: true });
            if (fish is not null && Vector2.Distance(fish.GetPos(), world.player.GetCastPos()) > Reach)
                fish.SetPos(world.player.GetCastPos() + new Vector2(70, -60));
            yield return null;
        }
        water.GetTarget.ChangeID((int)line.Float(0));
    }

    /// <summary>"stone": stands at the one that hides the stairs, or else at the first.</summary>
    public static Doing StandAtStone()
    {
        var stone = Fights.Battle.MineFloor.Stones.OrderByDescending(stone => stone.Laid.HidesStairs).FirstOrDefault()
            ?? throw new PlayFailed("there is no stone");
        Vector2[] sides = [new(0, -1), new(-1, 0), new(1, 0), new(0, 1)];
        World.player.SetPos(sides.Select(side => stone.GetPos() + side * (stone.GetSize() + 18)).First(at => World.GetAreaTileTag(at.X, at.Y) is TileTag.BASE));
        return Pass(0.2f);
    }

    /// <summary>"stairs": steps on them.</summary>
    public static Doing TakeStairs()
    {
        World.player.SetPos((Sight.FindAnywhere("Stairs")?.Get<MiningWarp>() ?? throw new PlayFailed("there are no stairs")).GetPos());
        return Pass(1.6f);
    }
}
