/*
 * Stages the pool, the bait shop and above all the dance in EVENT_NUSHI_WIN. OnStart sets a scene,
 * OnMark and OnCue start its steps, and OnEnd takes back what must not outlast it. Timed steps are
 * coroutines handed to Run: FishShadowPop and FishEntrance end with Resume, the figures of the
 * dance with NextLine, and without that call the event would wait. TakePlaces at mark 3 must come
 * before the dance from mark 4 on. Some spots and spawners are switched in one event and back in
 * another, so the order of events counts.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 22: an apology so big that it becomes a dance.</summary>
public sealed class MAIN_22_EVENT : Stage
{
    const int EVENT_PATE_BACK = 13201, EVENT_BUY_AFTER = 13203, EVENT_PASS_COMP = 13205, EVENT_NUSHI_WIN = 13206, EVENT_HL_SURVEY = 13231;
    const int EVENT_BREAK_ROD = 13222, EVENT_DUST = 13291, EVENT_BLOCK = 13241, EVENT_BOSS_FLAG = 13290, EVENT_SPAWNER_BLOCK = 13292;
    const int NPC_ID_TURIOZI = StoryCast.Taiki, NPC_ID_WARU = StoryCast.Gorio, NPC_ID_SITAPPA1 = StoryCast.Wari,
        NPC_ID_SITAPPA2 = StoryCast.Komi, NPC_HL = ANKE_ID;
    /// <summary>
    /// The shadow, the entrance and the lord who watches the dance all take FISH_BOSS_ID, so they
    /// stay one fish.
    /// </summary>
    const int FISH_BOSS_ID = 922, SPAWNER_PRODUCT = 229, SPAWNER_BOSS = 230, SPAWNER_PATE_1 = 86, SPAWNER_PATE_2 = 87;
    const int ITEM_SUGOMAKI_ID = 35, ITEM_PIPO_ID = StoryItem.Pipo;
    const int EventShopQueue = 13202;

    /// <summary>Those of the queue who have followed the two to the pool.</summary>
    static readonly Actor[] NPC_MOB =
    [
        new(122, -2242, -7615, UP), new(123, -2056.2f, -7625, UP), new(124, -2125.2f, -7664.6f, UP),
        new(125, -2212.9f, -7696.9f, UP), new(127, -1987.4f, -7667.8f, UP),
    ];

    /// <summary>The two before the player at the bait shop.</summary>
    static readonly Actor[] shopQueue = [new(1213, 7365, 2215, UP), new(1215, 7290, 2215, RIGHT)];

    /// <summary>
    /// Player and pig are listed with the others because all ten dance the common steps. TakePlaces
    /// reads the places and Dancers the ids, so whoever is added here gets both a place and the
    /// steps.
    /// </summary>
    static readonly Actor[] NPC_DANCE =
    [
        new(NpcData.PLAYER_ID, -2171.8f, -7511.2f), new(NpcData.PIG_ID, -2111.8f, -7523.6f),
        new(NPC_ID_WARU, -2141.9f, -7425.9f), new(NPC_ID_SITAPPA2, -2081.9f, -7410.7f), new(NPC_ID_SITAPPA1, -2201.9f, -7410.7f),
        new(2055, -2261.1f, -7508.6f), new(2047, -2028.1f, -7508.6f), new(2050, -2201.9f, -7596), new(1213, -2141.9f, -7596), new(1215, -2080, -7596),
    ];

    /// <summary>
    /// Looked up anew at each use. The order counts: "lineUp" gives out its places by it,
    /// NPC_ID_WARU first.
    /// </summary>
    Character[] Three => All(NPC_ID_WARU, NPC_ID_SITAPPA1, NPC_ID_SITAPPA2);
    Character[] Dancers => All(NPC_DANCE);

    const string Candy = "wrapped-candy";

    /// <summary>
    /// Each is put up in one step and taken away in a later one: the rod from TwoComeBack to
    /// TakePlaces, the candy from "turnsRound" to "hisTurn".
    /// </summary>
    Prop? mendedRod, candy;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_BOSS_FLAG: MarkedSpawner(SPAWNER_BOSS); break;
            // The two stay shut until EVENT_NUSHI_WIN ends and sets them to NONE.
            case EVENT_SPAWNER_BLOCK: Spawners(INACTIVE, SPAWNER_PATE_1, SPAWNER_PATE_2); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PATE_BACK:
                PlayerAt(new(-2141.9f, -7488.1f), UP);
                ThreeAtThePool(UP);
                Put("flower-cup", new(-2010, -7500));
                break;
            case EventShopQueue:
                Crowd(shopQueue);
                PlayerAndPigAt(new(7215, 2215), RIGHT, new(7145, 2200), RIGHT);
                CameraAt(new(7330, 2230));
                break;
            case EVENT_BUY_AFTER:
                PlayerAt(new(7411.6f, 2226.8f), UP);
                Put($"{ITEM_SUGOMAKI_ID}", new(7510, 2210)).Scaled(0.7f);
                Face(pig, RIGHT);
                break;
            case EVENT_PASS_COMP:
                PlayerAt(new(-2141.9f, -7488.2f), UP);
                ThreeAtThePool(DOWN);
                Rod(Three, true);
                CameraAt(new(-2141.9f, -7340));
                break;
            case EVENT_NUSHI_WIN:
                PlayerAt(new(-2141.9f, -7379.3f), UP);
                Npc(NPC_ID_WARU, -2141.9f, -7520, UP);
                Rod(NpcOf(NPC_ID_WARU), false);
                CameraAt(new(-2141.9f, -7379.3f));
                break;
            case EVENT_HL_SURVEY:
                MakeRoom(new(-1800, -8913), 260);
                PlayerAt(new(-1700, -8913), RIGHT, distance: 100);
                Npc(NPC_HL, -1700, -8913, LEFT);
                Npc(ETO_ID, -1635, -8885, LEFT);
                break;
            case EVENT_BLOCK:
                PlayerAt(new(-1756, -8920), RIGHT);
                MakeRoom(player.GetPos(), 140);
                Npc(SHINGARI_ID, -1660, -8930, LEFT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PASS_COMP, 0): Run(FishShadowPop()); break;
            case (EVENT_PASS_COMP, 1): Run(FishShadowStart()); break;
            case (EVENT_PASS_COMP, 2):
                // Stays on into the next event, where TwoComeBack switches it off.
                Spot(EVENT_BREAK_ROD, true);
                Offstage(NPC_ID_SITAPPA1, NPC_ID_SITAPPA2);
                Rod(NpcOf(NPC_ID_WARU), false);
                PlayerAt(new(-2141.9f, -7686.2f), UP);
                CameraAt(new(-2141.9f, -7540));
                break;
            case (EVENT_NUSHI_WIN, 0): Run(FishEntrance()); break;
            case (EVENT_NUSHI_WIN, 1): TwoComeBack(); break;
            case (EVENT_NUSHI_WIN, 2): Spot(EVENT_DUST, false); break;
            case (EVENT_NUSHI_WIN, 3): TakePlaces(); break;
            // The dance fills marks 4 to 16, one figure to a mark. These two are rests before and
            // after the roll.
            case (EVENT_NUSHI_WIN, 4 or 6): Run(WaitSeconds()); break;
            case (EVENT_NUSHI_WIN, 5): Run(RollKowa()); break;
            case (EVENT_NUSHI_WIN, 7): Run(Dance1()); break;
            case (EVENT_NUSHI_WIN, 8): Run(Dance4()); break;
            case (EVENT_NUSHI_WIN, 9): Run(Dance2(backward: false)); break;
            case (EVENT_NUSHI_WIN, 10): Run(Dance2(backward: true)); break;
            case (EVENT_NUSHI_WIN, 11): Run(Dance3()); break;
            // The jump of one and the shake of the rest take turns, twice over, through marks 12
            // to 15.
            case (EVENT_NUSHI_WIN, 12 or 14): Run(JumpKowa()); break;
            case (EVENT_NUSHI_WIN, 13 or 15): Run(ShakeOther()); break;
            case (EVENT_NUSHI_WIN, 16): Run(AllDen()); break;
            case (EVENT_HL_SURVEY, 0):
                Offstage(NPC_HL, ETO_ID);
                Npc(POD_ID, -2222, -9020, RIGHT);
                Put(MAIN_21_EVENT.QueueSign, default).CarriedBy(NpcOf(POD_ID), new(6, -22)).Raised(10);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "turnsRound":
                Face(Who(shopQueue[^1].Npc), LEFT);
                // The last customer stands at x 7290, next to the player at 7215. The candy starts
                // at 7270 and flies to 7239, just short of the player.
                candy = Put(Candy, new(shopQueue[^1].X - 20, shopQueue[^1].Y)).OnLayer(MapLayer.FRONT);
                candy.Move(player.GetPos() + new Vector2(24, 4), 1.2f);
                break;
            case "hisTurn":
                candy?.TakeAway();
                foreach (var customer in All(shopQueue)) Walk(customer, customer.GetPos() + new Vector2(200, -70), 1);
                // This is the place of the first customer in shopQueue, who walks off in the same
                // moment; if that entry moves, this has to move with it.
                Walk(player, new(7365, 2215), 1);
                Walk(pig, new(7295, 2200), 1);
                break;
            case "shoal": Run(FishLeap()); break;
            case "faceThePool": Face(Three, UP); break;
            case "candy": Holds(NpcOf(NPC_ID_SITAPPA2), Candy, new(34, 0)); break;
            case "sign": Put(MAIN_21_EVENT.QueueSign, player.GetPos() + new Vector2(-85, 75)).Raised(40); break;
            case "lineUp":
                for (int i = 0; i < Three.Length; i++)
                {
                    // Puts the three one above the other at y -7425, -7370 and -7315. All face
                    // DOWN, so the first is at the front.
                    Walk(Three[i], new(-2171.8f, -7425 + i * 55), 0.8f);
                    Three[i].SetDirection(DOWN, 0);
                }
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PASS_COMP:
                ShadowGone();
                Bgm(GAME_DEF.BGM_27_MAIN);
                break;
            case EVENT_NUSHI_WIN:
                // TwoComeBack has already ended the light at mark 1; asked for again here, it is
                // also ended if the event closes before that mark.
                world.Run(direction.EndShineNushi(0));
                Spawners(NONE, SPAWNER_PATE_1, SPAWNER_PATE_2);
                break;
            case EVENT_HL_SURVEY: Give(ITEM_PIPO_ID); break;
            case EVENT_BLOCK: PlayerAt(new(-1756, -8920), LEFT); break;
            case EVENT_BOSS_FLAG: Spawner(SPAWNER_BOSS, INACTIVE); break;
        }
    }

    void ThreeAtThePool(Direction facing)
    {
        Npc(NPC_ID_WARU, -2141.9f, -7380, facing);
        Npc(NPC_ID_SITAPPA1, -2210, -7380, facing);
        Npc(NPC_ID_SITAPPA2, -2070.9f, -7380, facing);
    }

    /// <summary>The lord stays to watch, without the light that would lie over the dance.</summary>
    void TwoComeBack()
    {
        Run(direction.EndShineNushi(0));
        PutLord(FISH_BOSS_ID, new(-2020, -7150)).Scaled(0.75f);
        Place(player, new(-1968, -7489), LEFT);
        PigAt(new(-1968, -7569), LEFT);
        Npc(NPC_ID_WARU, -2141.9f, -7360, DOWN);
        Spot(EVENT_BREAK_ROD, false);
        Npc(NPC_ID_SITAPPA1, -2201.9f, -7470, DOWN);
        Npc(NPC_ID_SITAPPA2, -2081.9f, -7470, DOWN);
        Rod(NpcOf(NPC_ID_SITAPPA1), false);
        Rod(NpcOf(NPC_ID_SITAPPA2), false);
        Npc(POD_ID, -2171.9f, -7540, UP);
        Npc(NPC_ID_TURIOZI, -2111.9f, -7540, UP);
        Crowd(NPC_MOB);
        // Hangs at x -2141.9, midway between the two men at -2201.9 and -2081.9.
        mendedRod = Put("mended-rod", new(-2141.9f, -7450)).Raised(50);
        CameraAt(new(-2110, -7480));
    }

    void TakePlaces()
    {
        // The onlookers leave before the dancers are placed, which clears the ground by the pool.
        Offstage([.. NPC_MOB.Select(actor => actor.Npc), NPC_ID_TURIOZI]);
        foreach (var (id, x, y, _, _) in NPC_DANCE)
        {
            // Player and pig are in the scene already and are only moved; the rest are put up as
            // NPCs.
            if (id is NpcData.PLAYER_ID or NpcData.PIG_ID) Place(Who(id), new(x, y), DOWN);
            else Npc(id, x, y, DOWN);
        }
        CameraAt(new(-2141.9f, -7400));
        Npc(POD_ID, -1880, -7530, LEFT);
        mendedRod?.TakeAway();
    }

    /// <summary>The bait makes the pool boil with fish.</summary>
    IEnumerator<Wait> FishShadowPop()
    {
        // The spawner stays ACTIVE after this step, until FishShadowStart shuts it. The talk goes
        // on after 0.3 seconds, with the fish still there.
        Spawner(SPAWNER_PRODUCT, ACTIVE);
        yield return 0.3f;
        Resume();
    }

    IEnumerator<Wait> FishLeap()
    {
        // Eighteen fish leap, one every 0.12 seconds. Each is in the air for 0.7 and is not waited
        // for, so about six are up at once. The talk is not resumed from here; the shoal plays
        // beside it.
        for (int i = 0; i < 18; i++)
        {
            // The remainders scatter the fish without chance, the same way each time. Fish 3 gets
            // 330 % 250 = 80 and 150 % 130 = 20, so it starts at (-2180, -7180). Even numbers leap
            // to the right, odd ones to the left.
            var from = new Vector2(-2260 + i * 110 % 250, -7200 + i * 50 % 130);
            bool toTheRight = i % 2 == 0;
            var fish = Put("thing/fish", from).Scaled(0.5f).Mirrored(toTheRight).OnLayer(MapLayer.FRONT);
            Run(fish.Toss(from + new Vector2(toTheRight ? 60 : -60, 0), 90, 0.7f));
            yield return 0.12f;
        }
    }

    /// <summary>Shows the lord's shadow. The baited spot is shut first, or its fish would lie across it.</summary>
    IEnumerator<Wait> FishShadowStart()
    {
        // This method has no yield of its own, so the spawner is shut at once when it is called,
        // before Run takes the first step of the shadow.
        Spawner(SPAWNER_PRODUCT, INACTIVE);
        return FishShadow(FISH_BOSS_ID, new(-2142, -7154.9f), rotation: -90);
    }

    IEnumerator<Wait> FishEntrance()
    {
        yield return WhiteFlash();
        yield return 0.5f;
        // Waited for, unlike the leaping fish, so that the talk does not resume in the middle of
        // the entrance.
        yield return Run(direction.StartShineNushi(new(-2141.9f, -7250), FISH_BOSS_ID, 1, 150));
        yield return 1f;
        Resume();
    }

    // The dance. Each figure goes with one line of the song, and calls the next.

    IEnumerator<Wait> WaitSeconds()
    {
        yield return 1f;
        NextLine();
    }

    IEnumerator<Wait> RollKowa()
    {
        // The roll tells its own length, and one second is added. If the figure is missing the
        // length counts as 0, so the song still goes on after a second.
        yield return (Who(NPC_ID_WARU)?.StartRollAnime(2) ?? 0) + 1;
        NextLine();
    }

    IEnumerator<Wait> JumpKowa()
    {
        yield return (Who(NPC_ID_WARU)?.StartJumpAnime(1, false) ?? 0) + 1;
        NextLine();
    }

    IEnumerator<Wait> ShakeOther()
    {
        // Nine of the ten shake, all but the one who has just jumped. The wait is as long as the
        // shake, so the next line starts when they are still.
        foreach (var dancer in Dancers.Where(dancer => dancer != Who(NPC_ID_WARU))) Shake(dancer, 1.5f);
        yield return 1.5f;
        NextLine();
    }

    /// <summary>Hands out, to the left and to the right.</summary>
    IEnumerator<Wait> Dance1()
    {
        AllFace(LEFT, handsOut: true);
        yield return 0.7f;
        AllFace(RIGHT, handsOut: true);
        yield return 0.7f;
        AllFace(DOWN);
        yield return 1f;
        NextLine();
    }

    /// <summary>The dancers spin once.</summary>
    IEnumerator<Wait> Dance2(bool backward)
    {
        float sec = 0;
        // All are started in the same frame, and sec keeps the length told by the last. That
        // serves for all because each is asked for one turn.
        foreach (var dancer in Dancers) sec = backward ? dancer.StartBackrollAnime(1) : dancer.StartRollAnime(1);
        yield return sec + 1;
        NextLine();
    }

    /// <summary>The dancers look left and right, as for the end of the queue.</summary>
    IEnumerator<Wait> Dance3()
    {
        AllFace(LEFT);
        yield return 0.5f;
        AllFace(RIGHT);
        yield return 0.5f;
        AllFace(DOWN);
        yield return 1f;
        NextLine();
    }

    /// <summary>The dancers sway.</summary>
    IEnumerator<Wait> Dance4()
    {
        // Each wait is at least 0.1 seconds longer than its tilt, so one sway ends before the next
        // begins. The second goes from 10 to -10, twice as far in twice the time, which keeps the
        // pace.
        AllTilt(10, 0.5f);
        yield return 0.6f;
        AllTilt(-10, 1);
        yield return 1.1f;
        AllTilt(0, 0.3f);
        yield return 1f;
        NextLine();
    }

    /// <summary>The player and the pig strike the pose together with Pod.</summary>
    IEnumerator<Wait> AllDen()
    {
        // All ten of the list start the pose without being waited for. Pod is not in the list, so
        // he is started separately, and his pose is the one that holds up the next line.
        foreach (var dancer in NPC_DANCE) Run(world.StartDenAnime(dancer.Npc, false, false));
        yield return Run(world.StartDenAnime(POD_ID, true, true));
        yield return 2f;
        NextLine();
    }

    /// <summary>
    /// Without handsOut the hands are asked back in, which is how Dance1 ends its figure when it
    /// turns everyone DOWN.
    /// </summary>
    void AllFace(Direction facing, bool handsOut = false) => Each(Dancers, dancer => Pose(dancer, facing, handsOut));
    void AllTilt(float degrees, float sec) => Each(Dancers, dancer => Tilt(dancer, degrees, sec));
}
