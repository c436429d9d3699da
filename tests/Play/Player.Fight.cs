using System.Numerics;
using Engine;
using Game.Battle;
using Game.World;

namespace Play;

/// <summary>Commands for fights, which are a matter of good timing.</summary>
sealed partial class Player
{
    const string TapButton = "Fight/Tap";

    /// <summary>From the line to a fish that will bite.</summary>
    const float Reach = 150;

    static BattleManager Battle => World.m_battleManager;

    /// <summary>The player's place lies so far over his feet.</summary>
    const float Soles = 30;

    /// <summary>"stand X Y DIRECTION": puts the player there; "stand MONEY_TREE 2": before that point of the map.</summary>
    static IEnumerator<bool> Stand(Line line)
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

    /// <summary>"use ID": an item out of the bag; if there is none, one is put there before.</summary>
    static IEnumerator<bool> UseItem(Line line)
    {
        int id = (int)line.Float(0);
        var bag = Game.Save.UserData.Instance.itemData;
        if (!bag.IsExistItem(id)) bag.AddItem(id, 1);
        if (!World.UseItem(id)) throw new PlayFailed("cannot be used now");
        return Pass(0.1f);
    }

    /// <summary>"spot ID ACTIVE": opens a fishing spot, as the story does.</summary>
    static IEnumerator<bool> SwitchSpot(Line line)
    {
        World.SetSpawnerEventState((int)line.Float(0), Enum.Parse<SpawnArea.EventState>(line[1]));
        yield break;
    }

    /// <summary>"bite ID": a shadow comes near and bites, and is this fish.</summary>
    static IEnumerator<bool> Bite(Line line)
    {
        var (world, water) = (World, Battle.Current.Spawner);
        for (double latest = Clock.Now + Patience; water.GetTarget is null || !Battle.Current.IsFight; )
        {
            if (Clock.Now > latest) throw new PlayFailed("nothing bites");
            var fish = world.Object.All<FishShadow>().FirstOrDefault(fish => fish is { IsDestroy: false, Object.ActiveInHierarchy: true });
            if (fish is not null && Vector2.Distance(fish.GetPos(), world.player.GetCastPos()) > Reach) fish.SetPos(world.player.GetCastPos() + new Vector2(70, -60));
            yield return true;
        }
        water.GetTarget.ChangeID((int)line.Float(0));
    }

    /// <summary>
    /// "hit NICE", "GREAT", "CRITICAL" or "BAD": waits until a tap can be made and would be judged so, and taps. A gauge
    /// without such a place fails.
    /// </summary>
    static IEnumerator<bool> Hit(Line line)
    {
        var (screen, rank) = (GameObject.First<BattleUI>()!, Enum.Parse<HitRank>(line[0]));
        for (double latest = Clock.Now + Patience; Stage.Find(TapButton)?.Get<Button>() is not { Interactable: true } || screen.GetHitRank() != rank; )
        {
            if (Clock.Now > latest) throw new PlayFailed($"no tap would be {rank}");
            yield return true;
        }
        var at = Stage.Reach(TapButton);
        Input.PointerMoved(at);
        Input.PointerPressed(at);
        yield return true;
        Input.PointerReleased(at);
        yield return true;
    }
}
