/*
 * Runs the festival scene of event 14501, with two small block events beside it. FestivalBegins
 * sets the stage and starts three routines that stop when isPreparing turns false. Mark 1 clears
 * that flag and swaps in the resting scene, mark 2 changes to the dance places behind a white
 * screen, and mark 5 runs the credits. The marks build on each other: restingPlace, sitNpcs and
 * dance are filled by one step and used by a later one to undo it.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 35: さんじ町 answers four o'clock with a festival of doing nothing, and dances through the second credits.</summary>
public sealed class MAIN_35_EVENT : Stage
{
    const int EVENT_PART_1 = 14501, EventObj = 14503, BLOCK_UZUKAZE = 14531, CAVE_BLOCK = 14532;
    const int NPC_HL_T = StoryCast.Tokita, NPC_HL_N = 139, NPC_ID_WARU = StoryCast.Gorio, NPC_WAITER = 2088;

    /// <summary>
    /// deckChair is the origin for Tokita, his chair, the watches, the pudding and the camera, so
    /// moving it moves that whole group.
    /// </summary>
    static readonly Vector2 square = new(-4300, -8800), deckChair = new(-4340, -8840);

    /// <summary>Sio's people have waited here for days.</summary>
    static readonly Actor[] household =
    [
        new(SIO_ID, -4107.6f, -8793.7f), new(NAT_ID, -4178.368f, -8723.687f),
        new(MONDAY_ID, -4054, -8879.601f, UP), new(TUESDAY_ID, -4106.9f, -8879.801f, UP), new(WEDNESDAY_ID, -4159, -8880, UP),
    ];

    /// <summary>The townspeople look up at the new clock.</summary>
    static readonly Actor[] MOB_DATA =
    [
        new(2082, -3840.332f, -8977.3f, UP), new(2071, -3928.595f, -8942.1f, UP), new(2072, -3863.595f, -8931.4f, UP),
        new(2073, -3791.232f, -8940.6f, UP), new(2074, -3905.595f, -8993.2f, UP), new(2075, -3781.732f, -9001.2f, UP),
    ];

    /// <summary>The people of the beach, who know how to do nothing.</summary>
    static readonly Actor[] RESORT_DATA =
    [
        new(2083, -4640, -8670), new(2084, -4583, -8670), new(2085, -4375.6f, -8621.3f, UP), new(2086, -4331.6f, -8664.3f, UP), new(2087, -4398, -8257),
        new(2088, -4286, -8263, LEFT), new(2089, -4294.7f, -8149.2f), new(2090, -4402, -8678, UP), new(2091, -4347, -8728, UP), new(2092, -4477, -8655, RIGHT),
    ];

    /// <summary>
    /// Some of these people stand elsewhere earlier, in household or MOB_DATA, and get their dance
    /// places here under the same ids. The jumps, RoundDance and the clearing afterwards all read
    /// this list, so a dancer added here is also cleared away.
    /// </summary>
    static readonly Actor[] DANCE_DATA =
    [
        new(NPC_HL_T, -4360, -8800), new(NPC_ID_WARU, -4360, -8710), new(119, -4415, -8755), new(120, -4305, -8755),
        new(UMI_ID, -4360, -8940), new(TETRA_ID, -4440, -8940), new(POD_ID, -4500, -8940), new(SIO_ID, -4250, -8860), new(KEN_ID, -4280, -8940),
        new(114, -4530, -8870), new(117, -4470, -8870), new(115, -4470, -8800), new(116, -4530, -8800),
        new(2071, -4500, -8720), new(2072, -4250, -8720), new(2073, -4220, -8790), new(2074, -4300, -9020), new(2075, -4610, -8822),
        new(NAT_ID, -4177.7f, -8723), new(MONDAY_ID, -4054, -8879.601f), new(TUESDAY_ID, -4106.9f, -8879.801f), new(WEDNESDAY_ID, -4159, -8880),
    ];

    /// <summary>Doing nothing takes preparation: one sets out chairs, one learns to sit, three agree on who yawns first.</summary>
    const int ChairBearer = 2079, Sitter = 1212;
    static readonly int[] yawners = [2080, 1184, 2081];

    /// <summary>Dancers who have got up for the dance.</summary>
    Character[] sitNpcs = [];

    Routine? dance;

    /// <summary>Tokita's deck chair and what lies about it, which is cleared away for the dance.</summary>
    readonly List<Prop> restingPlace = [];

    /// <summary>Until the clock has struck.</summary>
    bool isPreparing;

    /// <summary>Chairs that the town sets out meanwhile.</summary>
    readonly List<Prop> preparations = [];

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_1: FestivalBegins(); break;
            case BLOCK_UZUKAZE:
                // The player's facing times 125 puts the prop in front of him whichever way he
                // came; SOLES is then taken off the Y value.
                Put("three-second-works", player.GetPos() + GameUtils.GetDirection(player.direction) * 125 - new Vector2(0, MapLayer.SOLES));
                break;
            case CAVE_BLOCK: Npc(StoryCast.Dog, -2310, 5770, LEFT); break;
        }
    }

    void FestivalBegins()
    {
        MakeRoom(square, 600);
        PlayerAt(new(-4364.868f, -8793.887f), UP, distance: 70);
        Npc(NPC_HL_T, -4364.868f, -8793.887f, UP);
        Npc(NPC_HL_N, -4484.068f, -8793.887f, RIGHT);
        Crowd(household);
        // Set before the three routines start, since their loops test it first and would end at
        // once on false.
        isPreparing = true;
        Run(SetOutChairs());
        Run(LearnToSit());
        Run(YawnInTurn());

        // The new clock has been carried aside, to make room for doing nothing.
        Spot(StorySpot.NewClock, false);
        Put("area-14234", new(-3860, -8810));
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PART_1, 0): Crowd(MOB_DATA); break;
            case (EVENT_PART_1, 1):
                // The flag stops the routines from adding more, and the list removes what is
                // already there, including a chair still being carried. One without the other
                // would leave chairs in the next scene.
                isPreparing = false;
                TakeAway(preparations);
                Offstage([ChairBearer, Sitter, .. yawners]);
                Hide([.. All(MOB_DATA), .. All(NPC_HL_N, NPC_HL_T)]);
                Crowd(RESORT_DATA);
                Crowd(household);
                TokitaLiesDown();
                break;
            case (EVENT_PART_1, 2): Run(SetEndNpc()); break;

            // トキタ does not know yet what a jump is good for.
            case (EVENT_PART_1, 3 or 4): Jump([.. All(DANCE_DATA.Where(dancer => dancer.Npc != NPC_HL_T)), pig, player], 1); break;
            case (EVENT_PART_1, 5): Run(Ending()); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "hand":
                CameraAt(deckChair);
                // The waiter is 2088, who also belongs to RESORT_DATA, so SetEndNpc hides him
                // together with the people of the beach.
                Npc(NPC_WAITER, -4300, -8560, DOWN);
                Walk(Who(NPC_WAITER), new(-4255, -8800), 2);
                Who(NPC_WAITER)?.SetDirection(LEFT, 0.1f);
                Shake(Who(NPC_HL_T), 0.6f);
                break;
            case "watches": restingPlace.Add(Put("event/wrist-watches", deckChair + new Vector2(70, -70)).Scaled(0.7f)); break;
            case "pudding": restingPlace.Add(Put("thing/pudding", deckChair + new Vector2(0, -44)).Scaled(0.6f).Raised(20)); break;
            case "teacher":
                Npc(NPC_ID_WARU, -4760, -8800, RIGHT);
                Walk(Who(NPC_ID_WARU), new(-4420, -8820), 1);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_1:
                // EndEnding left the BACK fade closed; this opens it again.
                FadeIn(BACK, 0.8f);
                Spot(EventObj, false);
                OwnSkin(SIO_ID);
                OwnSkin(KEN_ID);
                break;
            case BLOCK_UZUKAZE: PlayerAt(new(-2100, 5200), LEFT, distance: 100); break;
            case CAVE_BLOCK: PlayerAt(new(-2400, 5730), DOWN); break;
        }
    }

    /// <summary>
    /// Carries up to five chairs from the pile. Their places run from x -4400 to -4592 in steps of
    /// 48, toward the pile at -4630, so the walks grow shorter while the time stays 1.6. The waits
    /// are 0.1 longer than the walks, so the bearer has arrived before the next step.
    /// </summary>
    IEnumerator<Wait> SetOutChairs()
    {
        var pile = new Vector2(-4630, -8665);
        Npc(ChairBearer, pile.X, pile.Y, RIGHT);
        for (int i = 0; i < 5 && isPreparing; i++)
        {
            var place = new Vector2(-4400 - i * 48, -8640);
            var bearer = Who(ChairBearer);
            var chair = Put("folding-chair", default).Scaled(0.8f).CarriedBy(bearer, new(20, 34)).Raised(50);
            preparations.Add(chair);
            Walk(bearer, place, 1.6f);
            yield return 1.7f;
            // The scene may have changed during the wait. Without this test a chair would be put
            // down after mark 1 has cleared the place.
            if (!isPreparing) yield break;
            // The carried chair gives way to a new one on the ground at place plus (24, 22); the
            // first stands at (-4376, -8618).
            chair.TakeAway();
            preparations.Add(Put("folding-chair", place + new Vector2(24, 22)).Scaled(0.8f));
            Walk(bearer, pile, 1.2f);
            yield return 1.3f;
        }
    }

    IEnumerator<Wait> LearnToSit()
    {
        Npc(Sitter, -4265, -8740, DOWN);
        for (bool sits = true; isPreparing; sits = !sits)
        {
            Sit(Who(Sitter), sits);
            yield return sits ? 1.4f : 0.7f;
        }
    }

    IEnumerator<Wait> YawnInTurn()
    {
        for (int i = 0; i < yawners.Length; i++) Npc(yawners[i], -4302 + i * 50, -8940, DOWN);
        // turn % 3 sends the yawn round: turns 0, 1, 2, then the first person again. A yawn of 0.9
        // and a pause of 0.2 make 1.1, so the same person yawns every 3.3.
        for (int turn = 0; isPreparing; turn++)
        {
            var yawner = Who(yawners[turn % yawners.Length]);
            yawner?.Feel(Moods.Heaving);
            yield return 0.9f;
            yawner?.Feel(null);
            yield return 0.2f;
        }
    }

    void TokitaLiesDown()
    {
        PlayerAt(new(-4480, -8920), UP);
        CameraAt(deckChair);
        restingPlace.Add(Put("thing/deckChair", deckChair + new Vector2(4, -34)).Scaled(1.3f).Raised(-30));
        Npc(NPC_HL_T, deckChair.X, deckChair.Y, DOWN);
        Sit(Who(NPC_HL_T));
    }

    /// <summary>
    /// The white is waited for before anything is moved, so the change from beach to dance is not
    /// seen. Camera and places then have 1.5 to settle before the white lifts.
    /// </summary>
    IEnumerator<Wait> SetEndNpc()
    {
        yield return FadeToWhite();
        Hide(All(RESORT_DATA));
        TakeAway(restingPlace);
        Crowd(DANCE_DATA);
        Sit(Who(NPC_HL_T), false);
        // The people who got up are kept, so that EndEnding can seat the same ones again.
        sitNpcs = StandUp(DANCE_DATA);
        PlayerAt(new(-4360, -8860), DOWN);
        CameraAt(new(-4360, -8700));
        yield return 1.5f;
        yield return Run(WhiteFadeIn());
    }

    IEnumerator<Wait> Ending()
    {
        Bgm(GAME_DEF.BGM_32_DANCE);
        CameraAt(new(-4340, -8690));        // the lines glide over their heads
        yield return 1.5f;
        // The dance runs beside the credits and is not waited for; its routine is kept in a field
        // so that EndEnding can stop it. EndEnding itself is handed to StartEnding2nd as a
        // callback.
        dance = Run(RoundDance(All(DANCE_DATA), Who(NPC_ID_WARU)));
        yield return Run(direction.StartEnding2nd(() => Run(EndEnding())));
    }

    /// <summary>Ends the credits and the dance in the dark, where the conversation goes on.</summary>
    IEnumerator<Wait> EndEnding()
    {
        BgmStop(1);
        yield return FadeOut(BACK, 2);
        StopDance(dance, All(DANCE_DATA));
        Hide(All(DANCE_DATA));
        Sit(sitNpcs);
        direction.SetEndingActive2nd(false);
        // Comes last because the conversation goes on from here: dancers, seats and the credits
        // flag must be settled by then.
        Resume();
    }
}
