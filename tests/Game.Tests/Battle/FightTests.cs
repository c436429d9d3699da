/*
 * Plays whole fights by stepping the game loop and pressing keys, then reads the outcome from the
 * player's data and the screen. Most tests go from Cast through Bite to Hook, which ends when a
 * tap is accepted, and then use Hit to tap at a chosen rank. Which fish bites is left to chance,
 * so it is turned into the wanted one at the bite. Power is set after Hook, and effects that take
 * time to show are waited for with Steps or Seconds.
 */
using System.Numerics;
using Engine;
using Game.Battle;
using Game.Save;
using Game.World;
using static Game.Battle.HitRank;
using Formulas = Tables.Balance.Formulas;
using Rank = Tables.Balance.Hand.Rank;

namespace Game.Tests.Battle;

/// <summary>Fishing on the home beach, through the real screen.</summary>
public sealed class FightTests : IslandStage
{
    /// <summary>A fish of level 12 with 90 HP, whose gauge has all ranks.</summary>
    const int Flounder = 45;

    readonly BattleUI screen;

    /// <summary>
    /// The screen can only be looked up once the island has been entered. Place and direction are
    /// set before each cast, because the line goes out from them.
    /// </summary>
    public FightTests()
    {
        EnterIsland();
        screen = GameObject.First<BattleUI>()!;
        world.player.SetPos(520, 300);
        world.player.SetDirection(Direction.RIGHT);
        Steps(2);
    }

    static UserMainData Main => User.mainData;

    BattleManager Battle => world.m_battleManager;
    GameObject TapButton => screen.Object.Find("Fight/Tap")!;

    /// <summary>
    /// A running total; tests compare it with 0 and 1 outright, so they count on user data that
    /// starts empty.
    /// </summary>
    static int Wins() => User.achieveData.GetAchieveCount(AchieveType.FISH_WIN);

    void Cast()
    {
        main.StartBattle();
        Steps(2);
    }

    /// <summary>A fish comes to the line and bites.</summary>
    Enemy Bite(int fishID)
    {
        // Gives up after 600 steps, so a fish that never bites fails the test instead of hanging
        // it.
        for (int i = 0; i < 600 && !Battle.Current.IsFight; i++)
        {
            // The first living, visible shadow is put where the line lies, again in each step,
            // since it would swim away otherwise.
            world.Object.All<FishShadow>().FirstOrDefault(fish => fish is { IsDestroy: false, Object.ActiveInHierarchy: true })
                ?.SetPos(world.player.GetCastPos());
            Loop.Step();
        }
        var fish = Battle.Current.Spawner.GetTarget!;
        // From here on the fight reckons with the wanted kind, whatever swam by.
        fish.ChangeID(fishID);
        return fish;
    }

    void Hook(int fishID)
    {
        Cast();
        Bite(fishID);
        // The bite alone is not enough: the button appears later, and a tap before that would be
        // lost.
        for (int i = 0; i < 600 && !CanTap; i++) Loop.Step();
    }

    /// <summary>
    /// The button must be both shown and enabled; one that is missing counts as no.
    /// </summary>
    bool CanTap => TapButton is { ActiveInHierarchy: true } button && button.Get<Button>()!.Interactable;

    void Hit(HitRank rank)
    {
        // The pointer runs on by itself, so this steps until it stands on the wanted rank. The
        // check after it tells a timeout from a wrong result.
        for (int i = 0; i < 600 && !(CanTap && screen.GetHitRank() == rank); i++) Loop.Step();
        Assert.Equal(rank, screen.GetHitRank());
        Press();
    }

    static void Press()
    {
        // The key has to be down while the step runs, or the game would not see it; letting it go
        // afterwards makes the next press a new one.
        Input.KeyWentDown(Key.Space);
        Loop.Step();
        Input.KeyWentUp(Key.Space);
    }

    [Theory]
    [InlineData(2, Direction.RIGHT)]
    [InlineData(StoryFish.FirstLord, Direction.LEFT)]
    [InlineData(StoryFish.FirstLord, Direction.UP)]
    [InlineData(StoryFish.FirstLord, Direction.DOWN)]
    public void A_fight_shows_angler_and_fish_whole_above_the_gauge_and_leaves_the_view_as_it_was(int fishID, Direction facing)
    {
        world.player.SetPos(900, 600);
        world.player.SetDirection(facing);
        Steps(2);
        // Taken before the cast, so that the end of the test can compare with the untouched view.
        var (figure, view) = (world.player.Object.Find("Character/Figure/Body")!, world.m_virtualCamera.Size);
        Hook(fishID);
        Steps(60);

        var fish = Battle.Current.target!;
        var head = fish.GetPos() - new Vector2(0, MapLayer.SOLES);
        // The hooked fish has a sprite of its own; its middle together with the head gives the
        // other end.
        var middle = fish.Object.All<Image>().First(image => image.Sprite?.Name.StartsWith("hooked-") == true).Object.World;
        Rect free = new(new(-320, -156), new(320, 280));
        // 2 × middle - head is the head mirrored at the middle, so the tail: a head at 10 and a
        // middle at 30 give 50. Angler, head and tail must all lie in the free part of the canvas.
        Assert.All([world.player.GetPos(), head, 2 * middle - head], place => Assert.True(free.Contains(Camera.Main.ToCanvas(place))));
        Assert.NotEqual(0, figure.Angle);

        world.CanselBattle();
        Steps(120);
        // Lean, offset and zoom belong to the fight and have to be gone after it.
        Assert.Equal((0, default, view), (figure.Angle, figure.Anchored, world.m_virtualCamera.Size));
    }

    [Theory]
    [InlineData(Direction.LEFT)]
    [InlineData(Direction.DOWN)]
    [InlineData(Direction.RIGHT)]
    public void Rod_and_line_hang_out_of_a_boat_not_behind_its_near_wall(Direction facing)
    {
        // Out on the water, where the player sits in a boat and its near wall can be compared with
        // rod and line.
        world.player.SetPos(9400, 0);
        world.player.SetDirection(facing);
        Cast();
        int Order(string part) => world.player.Object.Find(part)!.Get<Image>()!.Order;
        int wall = Order("Character/Boat/NearWall"), rod = Order("Character/Figure/Body/FishingRod");
        var line = world.player.Object.All<FishingLine>().Single().Object.All<Image>().First(image => image.Sprite?.Name is "fishing-line");
        // What has the higher order is drawn in front: first the wall, then the line, then the
        // rod.
        Assert.True(wall < line.Order && line.Order < rod, $"wall {wall}, line {line.Order}, rod {rod}");
    }

    [Fact]
    public void A_tap_is_judged_in_its_own_step_by_the_pointer_that_was_seen()
    {
        Hook(Flounder);
        for (int i = 0; i < 400 && screen.GetHitRank() is not BAD; i++) Loop.Step();
        // The last moment in which it would be a bad one: the next picture shows the pointer on a bar.
        float seen = screen.GetPointerPos().X;
        // Next is asked only while the rank is BAD. The first time it sees no movement and so
        // finds BAD again; after that it knows how far the pointer runs in a step.
        for (int i = 0; i < 400 && !(screen.GetHitRank() is BAD && Next() is not BAD); i++) Loop.Step();
        int before = Main.GetHP();
        Press();
        // A bad tap costs 41 HP here. Judged one step later it would have met a bar and cost less.
        Assert.Equal(41, before - Main.GetHP());

        // The rank that a tap would get in the next step, if the pointer runs on as it did.
        HitRank Next()
        {
            float x = screen.GetPointerPos().X, step = x - seen;
            seen = x;
            var pointer = GameObject.First<BattleUI>()!.Object.Find("Fight/Timing/Opening/Pointer")!;
            // Moves the real pointer forward just to ask for the rank and puts it back below, so
            // the screen is left as it was.
            pointer.X += step;
            var rank = screen.GetHitRank();
            pointer.X -= step;
            return rank;
        }
    }

    [Fact]
    public void Ranks_take_what_they_should_from_both_sides()
    {
        Main.SetLv(10);
        Hook(Flounder);
        Main.SetPower(50);
        int full = Main.GetHP();
        (HitRank Rank, int Mine, int Its)[] hits = [(NICE, 15, 5), (GREAT, 11, 8), (BAD, 31, 0), (CRITICAL, 0, 13)];
        // The fish loses 5 + 8 + 0 + 13 = 26 of its 90 HP, so it lives through all four hits and
        // the fight goes on.
        foreach (var (rank, mine, its) in hits)
        {
            Hit(rank);
            // Lowers the expected HP by this hit and compares in one go, so the losses add up over
            // the loop.
            Assert.Equal(full -= mine, Main.GetHP());
            Assert.Equal(its, screen.Object.Find("Fight/EnemyDamage")!.Get<DamagePop>()!.Shown);
            Press();                                        // too early: nothing
            Steps(30);
            Assert.Equal(full, Main.GetHP());
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(30)]
    [InlineData(160)]
    public void The_balance_simulation_reckons_as_the_game_does(int level)
    {
        var kind = MasterData.GameMasterData.Instance.fishData.GetFishData(Flounder)!;
        // Built from the game's own data for this fish, so that only the formulas can differ and
        // not the numbers put in.
        var model = new Tables.Balance.Fish(kind.id, "", kind.lv, kind.hp, kind.exp, kind.sell, kind.rank, 0, 0, [], 0);
        // The experience of all levels below brings the player to just this level.
        Main.AddExp(UserMainData.CalcTotalExp(level - 1));
        Main.SetRechargeHPPer(1);
        Assert.Equal(Formulas.NeededFor(level), UserMainData.CalcExp(level));
        Assert.Equal(Formulas.MaxHp(level, mining: 1), Main.GetMaxHP());
        Assert.Equal(Formulas.LevelPower(level), UserMainData.GetLvPower(level));
        // Halfway between the smallest and largest size is a fish that is half grown.
        Assert.Equal(Formulas.Price(model, grown: 0.5),
            MasterData.GameMasterData.Instance.fishData.CheckFishValue(Flounder, (kind.sizeMin + kind.sizeMax) / 2), 1.0);

        Hook(Flounder);
        Main.SetPower(60);
        // The two sides have their own rank types, so each pair has to be matched by hand.
        foreach (var (rank, its) in (ReadOnlySpan<(HitRank, Rank)>)[(NICE, Rank.Nice), (GREAT, Rank.Great), (BAD, Rank.Bad), (CRITICAL, Rank.Critical)])
        {
            int before = Main.GetHP();
            Hit(rank);
            Assert.Equal(Formulas.Taken(its, level, model), before - Main.GetHP(), 1.0);        // the game rounds in single precision
            Assert.Equal(Formulas.Dealt(its, 60, model), screen.Object.Find("Fight/EnemyDamage")!.Get<DamagePop>()!.Shown);
        }

        long learned = Main.GetExp();
        // Books a catch directly, which gives the experience without a won fight.
        User.SetFishingData(Flounder, kind.sizeMin);
        Assert.Equal(Formulas.Experience(level, model), Main.GetExp() - learned);
    }

    [Fact]
    public void A_beaten_fish_is_booked_and_the_player_walks_on()
    {
        var fish = User.fishData;
        Hook(Flounder);
        Main.SetPower(1000);
        int before = fish.GetFishCount(Flounder);
        // With this power a single hit takes more than the fish has.
        Hit(GREAT);
        Seconds(4);
        Assert.Equal(before + 1, fish.GetFishCount(Flounder));
        Assert.False(screen.Active);
        // -1 stands for no target.
        Assert.Equal(-1, world.GetFishTargetID());
    }

    [Fact]
    public void The_float_comes_along_when_a_scene_moves_the_player_in_mid_fight()
    {
        Hook(Flounder);
        world.player.SetPos(520, -400);
        world.player.FishingAnimeStart();
        Steps(2);
        var bob = world.player.Object.All<FishingLine>()[0].Object.Find("m_float")!;
        // The float need not hit the place exactly, but it must not stay behind where the player
        // stood before.
        Assert.InRange(System.Numerics.Vector2.Distance(bob.World, world.player.GetCastPos()), 0, 80);
    }

    [Fact]
    public void One_can_reel_in_at_any_time()
    {
        // While nothing bites, at the bite, while the fish swims, when it is struck, in the fight.
        (bool HasBite, float Wait, int Escapes)[] moments = [(false, 0.5f, 0), (true, 0.3f, 0), (true, 0.8f, 1), (true, 1.85f, 1), (true, 4, 1)];
        // Each moment starts with a new cast, so it also proves that the one before left nothing
        // behind. The third value is how many escapes are booked: none shortly after the bite, one
        // from 0.8 seconds on.
        foreach (var (hasBite, wait, expected) in moments)
        {
            // The total grows over the loop, so only the difference belongs to this moment.
            int escapes = User.achieveData.GetAchieveCount(AchieveType.FISH_ESCAPE);
            Cast();
            if (hasBite) Bite(Flounder);
            Seconds(wait);
            Assert.False(world.IsOperation);
            Input.KeyWentDown(Key.Escape);
            Loop.Step();
            Input.KeyWentUp(Key.Escape);
            Seconds(2);

            // Everything that a fight takes away must be back: control, recharging, the action
            // button, and a screen and target that are gone.
            Assert.True(world.IsOperation);
            Assert.False(world.IsBattle);
            Assert.True(Main.IsAutoRecharge);
            Assert.True(main.action.Object.ActiveInHierarchy);
            Assert.False(screen.Active);
            Assert.Null(Battle.Current.target);
            Assert.Equal(expected, User.achieveData.GetAchieveCount(AchieveType.FISH_ESCAPE) - escapes);
        }
    }

    [Fact]
    public void A_fish_that_goes_before_it_is_hooked_is_not_fought()
    {
        Cast();
        // The fish is removed between bite and hook, so the game has to notice by itself that
        // nobody is left to fight.
        Bite(Flounder).EnemyDestroy();
        Seconds(3);
        Assert.True(world.IsOperation);
        Assert.Equal(0, User.achieveData.GetAchieveCount(AchieveType.FISH_HIT));
    }

    [Fact]
    public void Another_try_refreshes_the_player_and_not_the_fish()
    {
        Hook(Flounder);
        Main.SetPower(200);
        Hit(GREAT);
        Steps(80);
        // Almost beaten, so that a full refill can be told from no change.
        Main.SetHP(1);
        Battle.FishingRetry();
        Assert.Equal(Main.GetMaxHP(), Main.GetHP());
        Assert.Equal(1, Battle.Current.RetryCnt);
        Main.SetPower(270);                                 // 52 of its 90 HP: enough only because 38 are gone
        // 38 + 52 = 90 beats it exactly. Had the retry healed the fish, 38 HP would remain and no
        // win would be booked.
        Hit(GREAT);
        Seconds(3);
        Assert.Equal(1, Wins());
    }

    /// <summary>Two fish of the story stay on the line when they are beaten, and are caught at the second attempt.</summary>
    [Theory]
    [InlineData(917, 918)]
    [InlineData(956, 957)]
    public void Some_fish_are_beaten_twice(int first, int second)
    {
        Hook(first);
        Main.SetPower(30_000);
        Main.SetHP(Main.GetMaxHP());
        // A critical hit costs the player nothing and beats the fish at once with this power.
        Hit(CRITICAL);
        Seconds(5);
        Assert.False(screen.Active);
        // The fish keeps its place as target although it is beaten, and no win is booked yet.
        Assert.Equal(first, Battle.Current.target?.id);
        Assert.Equal(0, Wins());

        // The second number only chooses which of the two retries to start.
        if (second == 918) world.CoelacanthRetry();
        else world.MegalodonRetry();
        Seconds(4);
        Assert.True(CanTap);
        // The second attempt cannot be called off, so the button for it is hidden.
        Assert.False(screen.Object.Find("ReelIn")!.Active);
        Hit(CRITICAL);
        Seconds(6);
        Assert.Equal(1, Wins());
        Assert.Null(Battle.Current.target);
        Assert.True(world.IsOperation);
    }

    [Fact]
    public void Rice_balls_take_bad_taps_until_they_are_eaten()
    {
        var bag = User.itemData;
        bag.AddItem(201, 2);
        Hook(Flounder);
        Assert.True(world.UseItem(201));
        Seconds(2);
        // One is still at work, so the second is refused and stays in the bag.
        Assert.False(world.UseItem(201));
        Assert.Equal(1, bag.GetItemCount(201));
        int full = Main.GetHP();
        // The first bad tap uses up the rice ball and costs nothing; the next one costs HP again.
        Hit(BAD);
        Assert.Equal(full, Main.GetHP());
        Hit(BAD);
        Assert.True(Main.GetHP() < full);
    }

    [Fact]
    public void Bait_decides_how_large_a_fish_is()
    {
        const int Casts = 400;
        var fish = Master.fishData.GetFishData(Flounder)!;
        foreach (var (bait, least, most) in ((int, float, float)[])[(-1, 20, 90), (207, 20, 90), (209, 90, 90), (219, 20, 20)])
        {
            // Exactly as many as there are casts: each size that is drawn uses up one, so the bag
            // is empty and the bait unset just after the loop.
            if (bait != -1) User.itemData.AddItem(bait, Casts);
            Battle.BaitID = bait;
            for (int i = 0; i < Casts; i++)
            {
                float size = ((FishingBattle)Battle.Current).GetSizeRandom(fish);
                Assert.InRange(size, least, most);
                // Sizes come in whole tenths; the tolerance allows for single precision.
                Assert.Equal(MathF.Round(size * 10), size * 10, 0.01f);
            }
            Assert.Equal(-1, Battle.BaitID);                // the last one is gone
            Assert.Equal(0, User.itemData.GetItemCount(bait));
        }

        // What was sold off the hook does nothing.
        foreach (int sold in (int[])[209, 219])
        {
            var sizes = new HashSet<float>();
            for (int i = 0; i < 5; i++)
            {
                // Set anew each time, because the call clears a bait that the bag does not hold.
                Battle.BaitID = sold;
                sizes.Add(((FishingBattle)Battle.Current).GetSizeRandom(fish));
                Assert.Equal(-1, Battle.BaitID);
            }
            // Both baits would fix the size, at 90 or at 20, so differing sizes show that they had
            // no effect.
            Assert.True(sizes.Count > 1);
        }
    }

    [Fact]
    public void Strong_fish_leave_little_room_and_drinks_make_some()
    {
        (float Power, float Drink, float Nice, float Great, bool HasCritical)[] gauges =
            [(0, 1, 507, 152.1f, true), (50, 1, 257, 77.1f, true), (99, 1, 50, 15, true), (115, 1, 50, 15, false), (50, 2, 507, 154.2f, true)];
        // The widths fit 507 less 5 for each point of power, never under 50: 50 gives 257, while
        // 99 would give 12 and gets 50. Great is three tenths of that. A drink of 2 doubles both,
        // but Nice stops at 507 instead of 514, while Great becomes 154.2.
        var bars = screen.Object.Find("Fight/Timing/Opening")!;
        foreach (var (power, drink, nice, great, hasCritical) in gauges)
        {
            // Sets the bars directly, so no fish and no cast are needed.
            screen.SetBattleRangeSize(power, 0, drink, 0);
            Assert.Equal(nice, bars.Find("Nice")!.Size.X, 0.01f);
            Assert.Equal(great, bars.Find("Great")!.Size.X, 0.01f);
            Assert.Equal(hasCritical, bars.Find("Critical")!.Active);
        }
    }
}
