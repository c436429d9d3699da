using System.Numerics;
using Engine;
using Game.Battle;
using Game.Ui;
using Game.World;
using static Game.Battle.HitRank;

namespace Game.Tests.Battle;

/// <summary>The mine, in the real world.</summary>
public sealed class MineTests : IslandStage
{
    const int BestHammer = 2036;

    public MineTests() => EnterIsland();

    MiningSpawnerManager Floor => world.m_battleManager.MineFloor;

    [Fact]
    public void Hammer_and_level_decide_what_a_tap_takes()
    {
        HitRank[] ranks = [NICE, GREAT, CRITICAL, BAD];
        Assert.Equal([25, 20, 0, 45], ranks.Select(rank => MiningBattle.DamageTaken(rank, level: 10, hammer: 5, stamina: 1)));
        Assert.Equal([11, 15, 30, 0], ranks.Select(rank => MiningBattle.DamageDealt(rank, level: 10, hammer: 5)));
        Assert.Equal([1, 1, 0, 1], ranks.Select(rank => MiningBattle.DamageTaken(rank, level: 1, hammer: 154, stamina: 1)));
        Assert.Equal([1, 1, 1, 0], ranks.Select(rank => MiningBattle.DamageDealt(rank, level: 100, hammer: 5)));
    }

    [Fact]
    public void Every_floor_but_the_last_has_one_way_down_and_it_never_lies_under_the_treasure()
    {
        for (int floor = 1; floor <= CaveManager.LastFloor; floor++)
        {
            world.ChangeMiningArea(floor);
            var cells = ((CaveArea)world.m_areaManager.GetNowArea()!).StoneCells;
            Assert.All(cells, cell => Assert.Equal(TileTag.BASE, world.GetAreaTileTag(cell.X, cell.Y)));
            for (int i = 0; i < 30; i++)
            {
                var stones = MiningSpawner.Lay(floor, cells);
                Assert.Equal(floor == CaveManager.LastFloor ? 0 : 1, stones.Count(stone => stone is { HidesStairs: true, Kind: not StoneKind.Treasure }));
                Assert.InRange(stones.DistinctBy(stone => stone.Cell).Count(), cells.Count / 4f, floor % 5 == 0 ? 1 : (cells.Count + 1) / 2);
            }
        }
    }

    [Fact]
    public void A_master_gives_the_ore_of_his_own_row_and_his_box_only_once()
    {
        Break(floor: 10, StoneKind.Boss);
        Assert.InRange(User.itemData.GetItemCount(1106), 5, 8);
        Assert.Equal((300, 1), (FreeDia, User.itemData.GetItemCount(2003)));

        Break(floor: 10, StoneKind.Boss);
        Assert.Equal((300, 1, false), (FreeDia, User.itemData.GetItemCount(2003), Floor.m_caveBox.Active));
    }

    [Fact]
    public void Nobody_opens_the_box_behind_a_master_who_still_stands()
    {
        world.ChangeMiningArea(5);
        world.player.SetPos(Floor.m_caveBox.GetPos() + new Vector2(0, 40));
        Steps(10);
        Assert.True(Floor.m_caveBox.isBoxSet);
        Assert.Null(world.m_eventManager.GetNearTarget());
    }

    [Fact]
    public void A_box_whose_diamonds_did_not_come_can_be_opened_later()
    {
        Server.Faults["daiya_add"] = new() { Status = 500 };
        Break(floor: 5, StoneKind.MidBoss);
        Assert.Equal((true, 0), (Floor.m_caveBox.isBoxSet, User.itemData.GetItemCount(2002)));

        Server.Faults["daiya_add"] = null;
        world.player.SetPos(Floor.m_caveBox.GetPos());
        Steps(10);
        world.TargetEventStart();
        TapThrough();
        Assert.Equal((300, 1), (FreeDia, User.itemData.GetItemCount(2002)));
    }

    [Fact]
    public void A_box_waits_with_the_player_while_he_is_asked_to_try_the_network_again()
    {
        Server.Faults["daiya_add"] = new() { Drop = true };
        Break(floor: 5, StoneKind.MidBoss, until: () => Screen.Error is { IsOpen: true });
        Seconds(1);
        Assert.False(world.IsOperation);

        Server.Faults["daiya_add"] = null;
        Screen.Error!.PressRetry();
        TapThrough();
        Assert.Equal((300, 1), (FreeDia, User.itemData.GetItemCount(2002)));
    }

    [Fact]
    public void A_treasure_stone_leaves_a_box_that_opens_by_itself()
    {
        Break(floor: 37, StoneKind.Treasure);
        var (item, count) = Assert.Single(world.m_areaManager.GetCaveResultItem());
        Assert.Contains(new(item, count), Master.mapBoxData.GetBoxData(1004)!.mapBoxItem);
        Assert.True(User.itemData.GetItemCount(item) >= count);
    }

    [Fact]
    public void A_fishing_spot_that_the_story_closes_leaves_the_stones_alone()
    {
        world.ChangeMiningArea(1);
        world.SetSpawnerEventState(236, SpawnArea.EventState.INACTIVE);
        Assert.All(Floor.Stones, stone => Assert.True(stone.Object.ActiveInHierarchy));
    }

    /// <summary>Enters the floor until such a stone lies there, and plays until the player may walk again.</summary>
    void Break(int floor, StoneKind kind, Func<bool>? until = null)
    {
        User.itemData.AddItem(BestHammer, 1);
        do world.ChangeMiningArea(floor);
        while (!Floor.Stones.Any(stone => stone.Kind == kind));
        var stone = Floor.Stones.First(stone => stone.Kind == kind);
        world.player.SetPos(stone.GetPos() - new Vector2(0, stone.GetSize() + 16));
        Steps(3);
        main.StartBattle();
        TapThrough(until);
        Assert.True(stone.IsDestroy);
    }

    /// <summary>Strikes at the right moments, and reads away all that follows.</summary>
    void TapThrough(Func<bool>? until = null)
    {
        until ??= () => world.IsOperation;
        var screen = GameObject.First<BattleUI>()!;
        for (int i = 0; i < 20_000 && !until(); i++)
        {
            var key = world.IsBattle ? Key.Space : main.pops.Shown<ServerErrorPop>() is null ? Key.Enter : Key.Escape;
            if (!world.IsBattle || screen.GetHitRank() is CRITICAL) Input.KeyWentDown(key);
            Loop.Step();
            Input.KeyWentUp(key);
            Loop.Step();
        }
        Assert.True(until());
    }
}
