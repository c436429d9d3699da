using System.Numerics;
using Engine;
using Game.Battle;
using Game.Save;
using Game.World;
using EventState = Game.Battle.SpawnArea.EventState;

namespace Game.Tests.Battle;

/// <summary>The fish in the waters of the real island, and what follows their catch.</summary>
public sealed class WaterTests : IslandStage
{
    /// <summary>Spots of the home beach and of its bay, the first fish of the story, and a room with a spot.</summary>
    const int Shallows = 1, Bay = 3, FirstFish = 201, Hall = 1410, HallSpot = 235;

    const int Draws = 10_000;

    public WaterTests()
    {
        EnterIsland();
        Go(1050, 300);
    }

    SpawnerManager Water => world.m_battleManager.Current.Spawner;

    FishSpawner Spot(int id) => world.m_areaManager.Object.All<FishSpawner>().First(spot => spot.AreaID == id);

    static FishShadow[] FishIn(FishSpawner spot) => [.. spot.Object.All<FishShadow>().Where(fish => !fish.IsDestroy)];

    void Go(float x, float y)
    {
        world.player.SetPos(x, y);
        world.player.SetDirection(Direction.UP);
    }

    /// <summary>Casts, leads a fish of a spot to the line, and beats it at once.</summary>
    FishShadow Catch(FishSpawner spot)
    {
        User.mainData.SetRechargeHPPer(1);
        main.StartBattle();
        var fish = FishIn(spot)[0];
        fish.SetPos(world.player.GetCastPos());
        for (int i = 0; i < 600 && world.m_battleManager.GetTargetID() == -1; i++) Loop.Step();
        Assert.Equal(fish, Water.GetTarget);
        Seconds(2.5f);
        User.mainData.SetPower(100_000);
        for (int i = 0; i < 600 && GameObject.First<BattleUI>()!.GetHitRank() is HitRank.BAD; i++) Loop.Step();
        world.m_battleManager.OnTapBtn(null!);
        for (int i = 0; i < 600 && main.pops.Shown<TuriResultPop>() is null; i++) Loop.Step();
        return fish;
    }

    void CloseCard()
    {
        main.pops.Shown<TuriResultPop>()!.onButtonFlag = TuriResultPop.BtnClose;
        Seconds(0.5f);
    }

    /// <summary>Spots with narrow water or much shore in them.</summary>
    [Fact]
    public void No_fish_lies_on_the_bank()
    {
        var area = world.m_areaManager.GetNowArea()!;
        List<string> ashore = [];
        foreach (int id in (int[])[11, 12, 18, 25, 48, 49, 54, 56, 101, 114])
        {
            Go(Spot(id).Object.World.X, Spot(id).Object.World.Y);
            Seconds(1);
            foreach (var fish in FishIn(Spot(id)))
                foreach (var end in (Vector2[])[fish.GetPos(), 2 * fish.Object.World - fish.GetPos()])
                    if (area.GetAreaTag(end.X, end.Y) is not TileTag.SEA) ashore.Add($"{id} {end}");
        }
        Assert.Empty(ashore);
    }

    [Fact]
    public void Fish_come_as_often_as_their_weights_say()
    {
        var list = Master.fishAreaData.GetAreaFishesData(Bay)!.AreaFishList;
        float all = list.Sum(fish => fish.Percent);
        var drawn = Draw();
        foreach (var fish in list) Assert.Equal(fish.Percent / all, drawn.Count(one => one.ID == fish.ID) / (float)Draws, 0.02f);
        Assert.DoesNotContain(drawn, fish => fish.DeepFlag || fish.RainbowFlag);

        // The deep adds 3.5 % to what there is, and the rainbow another 1 %.
        User.eventData.ResetEventState(10015, UserEventData.EventState.COMPLETE);
        drawn = Draw();
        Assert.Equal(0.0338f, drawn.Count(fish => fish.DeepFlag) / (float)Draws, 0.01f);

        // Plain ground bait helps fish with a share of up to 15 %, by its power.
        float power = Master.itemData.GetItemValue(210) / 100;
        User.effectData.SetEffectState(210, 240, power * 100);
        float[] shares = [.. list.Select(fish => fish.Percent / all).Select(share => share <= 0.15f ? share + power : share)];
        drawn = [.. Draw().Where(fish => !fish.DeepFlag)];
        for (int i = 0; i < shares.Length; i++) Assert.Equal(shares[i] / shares.Sum(), drawn.Count(one => one.ID == list[i].ID) / (float)drawn.Length, 0.02f);

        static SpawnFishState[] Draw() => [.. Enumerable.Range(0, Draws).Select(_ => FishSpawner.SelectSpawnFish(Bay)!.Value)];
    }

    [Fact]
    public void Fish_live_where_the_player_is()
    {
        var near = Spot(Shallows);
        Seconds(2);
        Assert.Equal(4, FishIn(near).Length);
        Assert.All(FishIn(near), fish => Assert.Equal(TileTag.SEA, world.GetAreaTileTag(fish.Object.World.X, fish.Object.World.Y)));

        var far = Spot(59);                                 // at the western edge
        Assert.False(far.Active);
        Go(far.Object.World.X + 400, far.Object.World.Y);
        Seconds(2);
        Assert.False(near.Active);
        Assert.NotEmpty(FishIn(far));

        // All rooms lie at the same place. Only the fish of the one in which the player is show and bite.
        var room = Spot(HallSpot);
        Water.SetEventState(HallSpot, EventState.ACTIVE);
        Seconds(2);
        Assert.Empty(FishIn(room));
        world.ChangeArea(Hall);
        world.player.SetPos(room.Object.World.X, room.Object.World.Y);
        Seconds(4);
        Assert.NotEmpty(FishIn(room));
        Assert.Equal([room], world.m_areaManager.Object.All<FishSpawner>().Where(spot => spot.Object.ActiveInHierarchy && spot.Object.World.Y < -15000));
    }

    [Fact]
    public void A_shadow_that_is_used_again_shows_the_effects_of_its_new_fish_only()
    {
        Seconds(2);
        var shadow = FishIn(Spot(Shallows))[0];
        string[] Effects(SpawnFishState fish)
        {
            shadow.Init(fish, shadow.Object.World, null);
            shadow.EnemySpawnAnime();
            Seconds(1.2f);
            return [.. shadow.Object.All<Emitter>().Where(effect => effect.Object.ActiveInHierarchy).Select(effect => effect.Sprite!.Name)];
        }

        Assert.Equal(["air-bubble"], Effects(new(shadow.id, DeepFlag: true)));
        Assert.Equal(["stage-star"], Effects(new(shadow.id, RareFlag: true)));
        Assert.Empty(Effects(new(shadow.id)));
        Assert.Equal(["air-bubble"], Effects(new(shadow.id, DeepFlag: true)));
    }

    /// <summary>Where there is room for it, no part of a hooked fish thrashes about on the bank.</summary>
    [Theory]
    [InlineData(-1760, -8096, Direction.UP)]
    [InlineData(-4576, -544, Direction.DOWN)]
    [InlineData(2848, 3936, Direction.UP)]
    [InlineData(-3168, 8160, Direction.UP)]
    [InlineData(4384, 8544, Direction.DOWN)]
    public void A_hooked_fish_turns_away_from_the_bank(float x, float y, Direction facing)
    {
        Seconds(2);
        Go(x, y);
        world.player.SetDirection(facing);
        var (spot, cast) = (Spot(Shallows), world.player.GetCastPos());
        var fish = FishIn(spot)[0];
        fish.Init(new SpawnFishState(1), cast, spot);
        var body = fish.Hook(facing, cast);
        var side = Vector2.Normalize(new(-body.Y, body.X)) * 30;
        foreach (var at in (Vector2[])[cast, cast + body / 2 - side, cast + body / 2 + side, cast + body - side, cast + body + side])
            Assert.Equal(TileTag.SEA, world.GetAreaTileTag(at.X, at.Y));
    }

    [Fact]
    public void A_caught_fish_is_replaced_unless_the_story_wanted_it()
    {
        var spot = Spot(Shallows);
        Seconds(2);
        var caught = Catch(spot);
        Seconds(3);
        Assert.Equal(4, FishIn(spot).Length);
        Assert.False(caught.IsBattle);                      // it has come back as another, and swims
        CloseCard();

        var story = Spot(FirstFish);
        Water.SetEventState(FirstFish, EventState.ACTIVE);
        Seconds(2);
        Assert.Single(FishIn(story));
        story.Run(FishIn(story)[0].EnemyDestroyAnime(isEscape: true, isReplenish: true));
        Seconds(2);
        Assert.Single(FishIn(story));
        Catch(story);
        Seconds(4);
        Assert.Empty(FishIn(story));
    }

    [Fact]
    public void A_called_fish_stays_until_it_is_caught()
    {
        User.mainData.SetLv(200);
        Assert.True(Water.DeepFishSpawn());
        var spot = world.m_areaManager.Object.All<ItemDeepFishSpawner>().Single();
        var (fish, at) = (FishIn(spot).Single(), spot.Object.World);
        Water.AllEnemyDestroy();
        Seconds(3);
        Assert.Equal(at, fish.Object.World);
        fish.Run(fish.EnemyDestroyAnime(isEscape: true, isReplenish: true));
        Seconds(2);
        Assert.False(fish.IsDestroy);
        Assert.Equal(at, fish.Object.World);

        fish.EnemyDestroy();
        Assert.True(spot.IsDestroy);
        Go(1200, 300);
        Assert.True(Water.RainbowFishSpawn());              // in the same spot, which has moved
        Assert.Same(fish, FishIn(spot).Single());
        Assert.NotEqual(at, spot.Object.World);
    }

    /// <summary>Minutes of catching: the waters stay as full as they were, and everything in them keeps moving.</summary>
    [Fact]
    public void Fish_still_swim_after_many_catches()
    {
        var spot = Spot(Shallows);
        Seconds(2);
        for (int i = 0; i < Catches; i++)
        {
            Catch(spot);
            CloseCard();
        }
        Seconds(35);
        foreach (var open in world.m_areaManager.Object.All<FishSpawner>().Where(open => open.Active && FishIn(open).Length > 1))
        {
            var fish = FishIn(open);
            Assert.Equal(Master.fishAreaData.GetAreaFishesData(open.AreaID)!.SpawnMax, fish.Length);
        }
        Vector2[] before = [.. FishIn(spot).Select(fish => fish.GetPos())];
        Seconds(35);
        Assert.All(FishIn(spot).Zip(before), pair => Assert.NotEqual(pair.Second, pair.First.GetPos()));
    }

    static int Catches => int.TryParse(Environment.GetEnvironmentVariable("CATCHES"), out int n) ? n : 5;

    [Fact]
    public void The_card_locks_only_the_fish_that_it_shows()
    {
        var kept = User.fishItemData;
        kept.AddFishItem(1, 20);
        var card = Show(902, 30);                           // lords are not kept
        Assert.False(card.Object.All<Button>().First(button => button.Object.Name == "Lock").Active);

        kept.AddFishItem(5, 12.5f);
        card = Show(5, 12.5f);
        card.SetLockFlag();
        Assert.Equal([12.5f], kept.GetIFishItemList().Where(fish => fish.m_isLock == 1).Select(fish => fish.m_size));

        TuriResultPop Show(int id, float size)
        {
            main.FishingResultPopOpen(id, size, 0, 5, animFlag: false, isMysteryIsland: false);
            Steps(2);
            return main.pops.Shown<TuriResultPop>()!;
        }
    }

    [Fact]
    public void Levels_are_told_also_to_those_who_cut_the_card_short()
    {
        foreach (bool isSkipped in (bool[])[false, true])
        {
            main.FishingResultPopOpen(1, 20, 5, 60, animFlag: true, isMysteryIsland: false);
            Steps(30);
            var card = main.pops.Shown<TuriResultPop>()!;
            if (isSkipped) card.onButtonFlag = TuriResultPop.BtnSkip;
            Seconds(isSkipped ? 0.7f : 3);
            var told = main.pops.Shown<TuriTecPop>();
            Assert.NotNull(told);
            Seconds(2.5f);
            told.onButtonFlag = TuriTecPop.BtnClose;
            Seconds(0.5f);
            CloseCard();
            Seconds(1);
            Assert.Equal((null, 0, 0), (main.pops.Shown<TuriResultPop>(), main.popUpFlag, main.uiBlockFlag));
        }
    }

    [Fact]
    public void A_trip_ends_with_its_catch()
    {
        world.ChangeArea(AreaManager.MYSTERY_ISLAND);
        Assert.Null(FishSpawner.SelectSpawnFish(FishSpawner.MYSTERY_AREA));     // nobody has been drawn for this one
        main.FishingResultPopOpen(136, 200, 0, 5, animFlag: true, isMysteryIsland: true);
        Seconds(3);
        CloseCard();
        Seconds(4);
        Assert.True(world.IsOutSide);
    }

    [Fact]
    public void Who_is_not_tired_pays_nothing_for_rest()
    {
        User.itemData.AddItem(ItemData.ADSKIP_ID, 1);
        main.HpPopOpen();
        Seconds(0.5f);
        var pop = main.pops.Shown<HpPop>()!;
        Press("Ticket");
        Assert.True(pop.Active);
        User.mainData.SetDamage(40);
        Steps(2);
        Press("Ticket");
        Seconds(0.5f);
        Assert.Equal((false, 0, User.mainData.GetMaxHP()), (pop.Active, User.itemData.GetRvSkipTicketNum(), User.mainData.GetHP()));

        void Press(string name)
        {
            var at = pop.Object.All<Button>().First(button => button.Object.Name == name).Object.Bounds.Centre;
            Input.PointerMoved(at);
            Input.PointerPressed(at);
            Steps(2);
            Input.PointerReleased(at);
            Steps(3);
        }
    }
}
