/*
 * Stages the blossom season as a row of scenes with talks between them. OnWait gives the islanders
 * what they hold or how they sit while a talk is awaited; OnStart places everybody for a scene,
 * OnMark and OnCue change it on the way, and OnEnd gives the rewards and undoes what should not
 * last. Events are compared by their first-year number, so that a later year can run through the
 * same cases. The two balloons outlive single events and are therefore kept in fields and removed
 * in Destroy.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>Spring: everybody keeps a place under the blossoms, and the largest stays empty because its keeper leaves out two words.</summary>
public class SEASON_1_EVENT : SeasonStage
{
    /// <summary>
    /// First-year numbers. Compare them with FirstYear(eventID), not with eventID itself, or the
    /// case is missed in another year.
    /// </summary>
    protected const int
        EVENT_SEASON1_1 = 100101, EVENT_SEASON1_2 = 100201, EVENT_SEASON1_3 = 100301, EVENT_SEASON1_4 = 100401, EVENT_SEASON1_4_2 = 100404,
        EVENT_SEASON1_5 = 100501, EVENT_SEASON1_6 = 100601;

    // Talks between the scenes; the number is that of the scene before them.
    protected const int
        EVENT_TETORA_WAIT1 = 100111, EVENT_POD_WAIT1 = 100112, EVENT_PELLU_WAIT1 = 100113, EVENT_SIO_WAIT1 = 100114,
        EVENT_GIRL_WAIT1 = 100118, EVENT_OZISAN_WAIT1 = 100119, EVENT_ONISAN_WAIT1 = 100120, EVENT_PELLU_WAIT2 = 100211, EVENT_TETORA_WAIT2 = 100212,
        EVENT_TETORA_WAIT3 = 100311, EVENT_PELLU_WAIT3 = 100312, EVENT_POD_WAIT3 = 100313,
        EVENT_TETORA_WAIT4 = 100411, EVENT_PELLU_WAIT4 = 100412, EVENT_GIRL_WAIT4 = 100414, EVENT_TETORA_WAIT4_2 = 100415,
        EVENT_TETORA_WAIT5 = 100511, EVENT_PELLU_WAIT5 = 100512, EVENT_POD_WAIT5 = 100513,
        EVENT_SIO_WAIT6 = 100611, EVENT_KURO1_WAIT6 = 100612, EVENT_KURO2_WAIT6 = 100613,
        EVENT_TETORA_WAIT7 = 100701, EVENT_TETORA_TALK7 = 100702, EVENT_PELLU_WAIT7 = 100703, EVENT_PELLU_TALK7 = 100704, EVENT_POD_TALK7 = 100706,
        EVENT_TETORA_AFTER = 100711, EVENT_POD_AFTER = 100712, EVENT_PELLU_AFTER = 100713, EVENT_SIO_AFTER = 100714;

    /// <summary>
    /// The count is passed through ThisYear before use, while the quest is replaced by overriding
    /// ChoiceQuest.
    /// </summary>
    const int EVENT_COUNT_ID = 100700, QUEST_COUNT_ID = 2007;

    /// <summary>
    /// The first two are gifts for the player; the rods are only put into the islanders' hands by
    /// Carries.
    /// </summary>
    const int BALLOON_ID = 32, SAKURAMOTI_ID = 33, ROD_PELLU = StoryItem.RibbonRod, ROD_SIO = 3141, ROD_ONISAN = 3146, ROD_OZISAN = 3150;

    protected const int TURITEC_ZISAN = 46, NPCID_GIRL = 2036, NPCID_OZI = 2033, NPCID_ONISAN = 2034, NPCID_OZISAN = 2035, NPCID_LADY = 1014;

    /// <summary>Who can be asked to sit beside the player, and what is left where he sat.</summary>
    sealed record Neighbour(int Npc, string Choice, string Keepsake);

    /// <summary>
    /// Keyed by the first-year number of the talk. OnStart, OnMark, OnCue and OnEnd all look here,
    /// so another neighbour needs an entry and no new case.
    /// </summary>
    static readonly Dictionary<int, Neighbour> neighbours = new()
    {
        [EVENT_TETORA_TALK7] = new(NPC_TETRA_DUMMY, "ChooseTetora", "petal-boat"),
        [EVENT_PELLU_TALK7] = new(NPC_PELLU_DUMMY, "ChoosePellu", "one-slipper"),
        [EVENT_POD_TALK7] = new(NPC_POD_DUMMY, "ChoosePod", "ring-of-petals"),
    };

    /// <summary>
    /// Used twice: Crowd places the guests from it, and TeaParty finds the same characters again to
    /// seat them.
    /// </summary>
    static readonly Actor[] teaParty =
    [
        new(NPC_TETRA_DUMMY, -3126, 3310, RIGHT), new(NPC_POD_DUMMY, -3126, 3231, RIGHT), new(NPC_PELLU_DUMMY, -2783, 3205, UP),
        new(NPCID_ONISAN, -2725, 3383, LEFT), new(NPCID_OZISAN, -3069, 3431, RIGHT), new(NPCID_LADY, -3172, 3516, RIGHT),
        new(NPCID_GIRL, -2725, 3293, LEFT), new(NPCID_OZI, -2860, 3215, LEFT),
    ];

    /// <summary>
    /// Pictures without an event number belong to the park at large; the numbers at the end of the
    /// others name the talks during which they stand.
    /// </summary>
    protected static readonly Decor[] park =
    [
        new("prop/cherry", -2800, 3470), new("prop/cherry-pale", -3360, 3225) { Scale = 1.3f }, new("blue-sheet", -3070, 3080) { Layer = MapLayer.FISH },
        new("handkerchief", -3690, 3650) { Layer = MapLayer.FISH }, new("five-cushions", -3199, 3555, EVENT_SIO_WAIT1),
        new("door-note", -2800, 3505, EVENT_SEASON1_1) { Layer = MapLayer.FRONT },
    ];

    /// <summary>The park, and each stage of what Tetra builds there, from plank to boat.</summary>
    protected override Decor[] Scenery { get; } =
    [
        .. park, new("tetra-s-plank", -3540, 3650, EVENT_TETORA_WAIT1), new("tetra-s-walls", -3520, 3680, EVENT_TETORA_WAIT3, EVENT_TETORA_WAIT5),
        new("tetra-s-roof", -3520, 3680, EVENT_TETORA_WAIT4, EVENT_TETORA_WAIT4_2),
        new("tetra-s-boat", -3510, 3680, EVENT_TETORA_WAIT7, EVENT_TETORA_TALK7, EVENT_TETORA_AFTER),
        new("plank-question", -50, 2480, EVENT_TETORA_WAIT2), new("loose-roof", -3190, 3150, EVENT_PELLU_WAIT5),
        new("roof-with-sleepers", -2835, 3270, EVENT_PELLU_WAIT7, EVENT_PELLU_TALK7, EVENT_PELLU_AFTER),
    ];

    protected override Thing[] Things { get; } =
    [
        new("dandelion", "uprooted-dandelion", -48, -10), new("slipper", "one-slipper", -50, -10), new("lunch", "blossom-lunch", 0, -24, 0.8f),
        new("stamp", "blue-sheet", -62, -34, 0.04f), new("pocket", "place-keeper", -40, -14, 0.18f),
    ];

    /// <summary>The talks during which their islander sits.</summary>
    static readonly int[] seated = [EVENT_POD_WAIT1, EVENT_SIO_WAIT6, EVENT_KURO1_WAIT6, EVENT_KURO2_WAIT6, EVENT_POD_AFTER, EVENT_SIO_AFTER];

    /// <summary>
    /// Two kinds of values: inTheHand and rodRaised are offsets, from the carrier and for the rod,
    /// while inTheTree and besideThePlayer are places in the park. The last is the neighbour's
    /// seat, 68 to the right of the player's at x -3377.4, and the keepsake is later left there.
    /// </summary>
    static readonly Vector2 inTheHand = new(4, 35), inTheTree = new(-3314, 3335.7f), rodRaised = new(16.4f, 43.8f), besideThePlayer = new(-3309.4f, 3075.5f);

    /// <summary>The girl's balloon, and Tetra's.</summary>
    Prop? balloon, balloon2;

    /// <summary>The quest that the choice of a neighbour fulfils. It goes with its year's events, so each year has its own.</summary>
    protected virtual int ChoiceQuest => QUEST_COUNT_ID;

    /// <summary>
    /// Hidden halfway through the tea party and shown again at its end; both steps must mean the
    /// same three.
    /// </summary>
    protected Character[] Friends => All(NPC_TETRA_DUMMY, NPC_POD_DUMMY, NPC_PELLU_DUMMY);

    protected Character[] TeaParty => All(teaParty);

    /// <summary>
    /// Gives out rods and balloons anew for the awaited talk, so that they are right after a
    /// restart too.
    /// </summary>
    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        // The sitter is the islander to whom the event belongs. His record is looked up by this
        // year's own number, not the first year's, and has to exist.
        if (seated.Contains(FirstYear(eventID))) StaysSeated(GameMasterData.Instance.eventData.GetEventData(eventID)!.targetID);
        switch (FirstYear(eventID))
        {
            // Two labels for one body: the ribbon rod goes with Pellu through all of these talks.
            case EVENT_PELLU_WAIT1 or EVENT_PELLU_WAIT2 or EVENT_PELLU_WAIT3 or EVENT_PELLU_WAIT4 or EVENT_PELLU_WAIT5:
            case EVENT_PELLU_WAIT7 or EVENT_PELLU_TALK7 or EVENT_PELLU_AFTER:
                Carries(NPC_PELLU_DUMMY, ROD_PELLU);
                break;
            case EVENT_SIO_WAIT1 or EVENT_SIO_WAIT6 or EVENT_SIO_AFTER: Carries(NPC_SIO_DUMMY, ROD_SIO); break;
            case EVENT_OZISAN_WAIT1: Carries(NPCID_ONISAN, ROD_ONISAN); break;
            case EVENT_ONISAN_WAIT1: Carries(NPCID_OZISAN, ROD_OZISAN); break;
            // Before the balloon flies into the tree and after it is back, the girl has it in her
            // hand.
            case EVENT_GIRL_WAIT1 or EVENT_GIRL_WAIT4: GirlHoldsBalloon(); break;
            case EVENT_SEASON1_4: BalloonInTree(); break;
            case EVENT_TETORA_WAIT4_2: TetraHoldsBalloon(); break;
        }
    }

    /// <summary>
    /// Places everybody for the opening picture of a scene. Whoever enters or moves later is placed
    /// in OnMark or OnCue.
    /// </summary>
    protected override void OnStart(int eventID)
    {
        switch (FirstYear(eventID))
        {
            case EVENT_SEASON1_1: PlayerAndPig(new(-2923.9f, 3332), UP); break;
            case EVENT_SEASON1_2:
                PlayerAndPig(new(238.1f, 2186), DOWN);
                Npc(NPC_PELLU_DUMMY, 390, 2130, LEFT);
                Carries(NPC_PELLU_DUMMY, ROD_PELLU);
                break;
            case EVENT_SEASON1_3:
                PlayerAndPig(new(-3376.5f, 2974.3f), UP);
                Stand("blue-sheet-far", -3070, 3460).OnLayer(MapLayer.FISH).Raised(400);
                break;
            case EVENT_SEASON1_4:
                PlayerAndPigAt(new(-3169, 3172.4f), UP, new(-3230.4f, 3160.2f), UP);
                Crowd([new(NPC_TETRA_DUMMY, -3129.9f, 3254.9f), new(NPC_PELLU_DUMMY, -3200.4f, 3254.9f), new(NPC_POD_DUMMY, -3129.9f, 3427)]);
                Crowd([new(NPCID_GIRL, -3194, 3425.7f), new(NPCID_OZI, -2700.4f, 3393.1f)]);
                // OnWait has hung it up already; doing it again is harmless, as Renewed takes the
                // former one away first.
                BalloonInTree();
                break;
            case EVENT_SEASON1_4_2:
                PlayerAt(new(-3160, 3200), UP);
                Crowd([new(NPC_TETRA_DUMMY, -3110, 3311.7f, LEFT), new(NPCID_GIRL, -3220, 3311.7f, RIGHT), new(NPCID_OZI, -2700.4f, 3393.1f)]);
                // Only after Crowd has placed the girl, since the balloon is fastened to her.
                GirlHoldsBalloon();
                break;
            case EVENT_SEASON1_5:
                PlayerAndPigAt(new(-2816.9f, 3183), DOWN, new(-2748.9f, 3173), DOWN);
                Crowd([new(NPC_TETRA_DUMMY, -2748.5f, 3247), new(NPC_POD_DUMMY, -2909.9f, 3247)]);
                // Tetra's balloon was put up during an earlier event and would otherwise still be
                // in her hand here.
                balloon2?.TakeAway();
                break;
            case EVENT_SEASON1_6:
                PlayerAndPig(new(-2923.9f, 3332), UP);
                Crowd(teaParty);
                balloon?.TakeAway();
                // The guests have to be in their places before they are seated, hence after Crowd.
                Sit(TeaParty);
                Stand("blossom-tea", -3010, 3270);
                break;
            // Takes in all three talks with a neighbour; the guard looks the talk up and fills in
            // chosen at the same time. Talks not in the table match nothing and need no staging.
            case var talk when neighbours.TryGetValue(talk, out var chosen):
                PlayerAndPigAt(new(-3377.4f, 3075.5f), RIGHT, new(-3310.3f, 3244.7f), DOWN);
                Npc(chosen.Npc, besideThePlayer.X, besideThePlayer.Y, LEFT);
                Sit(player);
                break;
        }
    }

    /// <summary>
    /// Marks are counted from 0 within each event, so the pair of event and mark picks the step.
    /// </summary>
    protected override void OnMark(int eventID, int mark)
    {
        switch (FirstYear(eventID), mark)
        {
            case (EVENT_SEASON1_1, 0):
                Npc(NPC_PELLU_DUMMY, -2721.8f, 3253, LEFT);
                Crowd([new(NPC_TETRA_DUMMY, -3615.6f, 3657.5f, RIGHT), new(NPC_POD_DUMMY, -3684.1f, 3657.5f, RIGHT)]);
                Carries(NPC_PELLU_DUMMY, ROD_PELLU);
                Face([player, pig], RIGHT);
                // The cast line is seen in the first year only, and the plank has leaves on it in
                // the second.
                if (!IsSecondYear) Put("cast-line", new(-2800, 3310)).Scaled(0.55f).Mirrored().OnLayer(MapLayer.FRONT);
                Stand(IsSecondYear ? "plank-with-leaves" : "tetra-s-plank", -3540, 3650);
                break;
            case (EVENT_SEASON1_2, 0):
                // Away for this scene only: OnEnd takes him up again with SetEventParam.
                Hide(NpcOf(TURITEC_ZISAN));
                Crowd([new(NPC_TETRA_DUMMY, -114.5f, 2477, RIGHT), new(NPC_POD_DUMMY, -183, 2477, RIGHT)]);
                // Pod has been sitting since the talk before this scene, EVENT_POD_WAIT1, and has
                // to get up before walking off.
                Sit(NpcOf(NPC_POD_DUMMY), false);
                break;
            case (EVENT_SEASON1_3, 0): Npc(NPC_PELLU_DUMMY, -3178.1f, 3615.4f, DOWN); break;
            case (EVENT_SEASON1_4, 0):
                Place(player, new(-3300, 3164));
                PigAt(new(-3315.9f, 3286.4f), DOWN);
                // The pig hangs on the rod until mark 2 takes it down. Both calls are needed, or
                // its layer and the rod's shift would remain.
                PigOnTheRod(true);
                break;
            // Gone from the tree. Mark 2 shows a balloon again, but as a prop of the scene that
            // the field does not hold.
            case (EVENT_SEASON1_4, 1): balloon?.TakeAway(); break;
            case (EVENT_SEASON1_4, 2):
                PigOnTheRod(false);
                Place(player, new(-3398.8f, 3172.4f), RIGHT);
                PigAt(new(-3345, 3160.2f), DOWN);
                Crowd([new(NPC_PELLU_DUMMY, -3309.6f, 3172.4f, LEFT), new(NPCID_GIRL, -3210, 3172.4f, LEFT)]);
                Put(Prop.Balloon, new(-3350, 3170));
                CameraAt(new(-3300, 3200));
                break;
            case (EVENT_SEASON1_4_2, 0): TetraHoldsBalloon(); break;
            case (EVENT_SEASON1_5, 0):
                PlayerAndPig(new(-2849.4f, 3052.3f), DOWN);
                Crowd([new(NPC_TETRA_DUMMY, -3379.3f, 3165), new(NPC_PELLU_DUMMY, -3310.1f, 3165, RIGHT), new(NPC_POD_DUMMY, -2817.1f, 3136.8f)]);
                Npc(NPCID_OZI, -2700, 3060, LEFT);
                Sit([player, .. All(NPC_POD_DUMMY)]);
                break;
            case (EVENT_SEASON1_6, 0):
                // The friends leave the picture for the second half; OnEnd shows them again.
                Hide(Friends);
                foreach (int guest in (int[])[NPCID_GIRL, NPCID_LADY, NPCID_ONISAN, NPCID_OZISAN]) NpcOf(guest)?.SetEventParam();
                break;
            case (EVENT_SEASON1_6, 1):
                // The pig gets the seat at the player's side that a chosen neighbour takes in the
                // later talks.
                PlayerAndPigAt(new(-3377.4f, 3085.5f), RIGHT, besideThePlayer, LEFT);
                Npc(NPCID_OZI, -3210, 3085, LEFT);
                break;
            // The neighbour goes first, because the keepsake is put down where he sat.
            case (var talk, 0) when neighbours.TryGetValue(talk, out var chosen):
                Hide(NpcOf(chosen.Npc));
                LeaveBehind(chosen.Keepsake);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        switch (cue)
        {
            case "behind": SpreadsBlanket(NPCID_GIRL, -2940, 3190); break;
            case "around":
                SpreadsBlanket(NPCID_OZISAN, -3069, 3400);
                SpreadsBlanket(NPCID_ONISAN, -2690, 3383);
                break;
            case "over":
                Walk(NpcOf(NPC_TETRA_DUMMY), new(170, 2290), 1.2f);
                Walk(NpcOf(NPC_POD_DUMMY), new(100, 2300), 1.4f);
                break;
            case "evening":
                Sunset(player.GetPos());
                // An event that uses this cue has to let the player stand up again in OnEnd, as
                // the second and fifth scenes do.
                Sit([player, .. All(NPC_TETRA_DUMMY, NPC_POD_DUMMY)]);
                break;
            // The offset is subtracted, so the balloon ends 14 to the right of the pig and 30
            // below its position. Without a balloon in the field nothing happens.
            case "drift": balloon?.Move(pig.GetPos() - new Vector2(-14, 30), 1.5f); break;
            case "petal": Put("one-petal", new(-3140, 3640)).OnLayer(MapLayer.FRONT).Move(new(-2969, 3226), 3).Ease(Ease.InOutSine); break;
            case "sit":
                // Looked up without a check: this cue belongs only in the three talks of the
                // table, and in any other event the lookup would throw.
                var neighbour = NpcOf(neighbours[FirstYear(eventID)].Npc);
                Sit(neighbour);
                Face(neighbour, DOWN);
                Face(player, DOWN);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (FirstYear(eventID))
        {
            case EVENT_SEASON1_1: OpenSeason(); break;
            case EVENT_SEASON1_2:
                NpcOf(TURITEC_ZISAN)?.SetEventParam();
                // The player was seated during the scene and has to stand before play goes on; the
                // camera then glides back to him.
                Sit(player, false);
                CameraTo(player.GetPos(), blended: true);
                break;
            case EVENT_SEASON1_4: Give(BALLOON_ID); break;
            case EVENT_SEASON1_4_2:
                NpcOf(NPC_POD_DUMMY)?.SetEventParam();
                NpcOf(NPCID_OZI)?.SetEventParam();
                break;
            case EVENT_SEASON1_5:
                Sit(player, false);
                CameraTo(player.GetPos(), blended: true);
                break;
            case EVENT_TETORA_WAIT5: Face(NpcOf(NPC_POD_DUMMY), DOWN); break;
            case EVENT_POD_WAIT5: Face(NpcOf(NPC_TETRA_DUMMY), DOWN); break;
            case EVENT_SEASON1_6:
                Show(Friends);
                Give(SAKURAMOTI_ID);
                break;
            // Stands the player up and counts this neighbour as chosen. The choice is kept under
            // this year's count and goes towards this year's quest.
            case var talk when neighbours.TryGetValue(talk, out var chosen):
                Sit(player, false);
                CountChoice(chosen.Choice, ThisYear(EVENT_COUNT_ID), ChoiceQuest);
                break;
        }
    }

    public override void Destroy()
    {
        // Balloons are put in outside and handed on from event to event, so the stage removes them
        // itself. Either may be null if its event was never reached.
        balloon?.TakeAway();
        balloon2?.TakeAway();
        base.Destroy();
    }

    /// <summary>
    /// Puts the keepsake at the neighbour's seat, 10 further up. Another year may override it to
    /// leave the thing in its own way.
    /// </summary>
    protected virtual void LeaveBehind(string keepsake) => Stand(keepsake, besideThePlayer.X, besideThePlayer.Y + 10);

    /// <summary>Places the player, and the pig to his right and a little lower, whichever way they face.</summary>
    void PlayerAndPig(Vector2 place, Direction facing)
    {
        // The pig's offset does not turn with the facing. With the player at (238.1, 2186), the
        // pig stands at x 238.1 + BESIDE and y 2176.
        PlayerAndPigAt(place, facing, place + new Vector2(BESIDE, -10), facing);
    }

    void SpreadsBlanket(int npc, float x, float y)
    {
        // The blanket lies 30 below the islander's own position, on the layer that the park's blue
        // sheet uses too.
        Stand("prop/blanket", x, y - 30).OnLayer(MapLayer.FISH);
        Npc(npc, x, y, DOWN);
        Jump(NpcOf(npc), 1);
    }

    /// <summary>
    /// While it hangs, the pig is drawn on the front layer and the rod is shifted up; false puts
    /// back both the player's layer and the rod. Calls must come in pairs.
    /// </summary>
    void PigOnTheRod(bool hangs)
    {
        pig.SetLayer(hangs ? MapLayer.FRONT : MapLayer.PLAYER);
        player.ShiftRod(hangs ? rodRaised : Vector2.Zero);
    }

    /// <summary>
    /// The girl and the tree share one field, so the balloon is never in both places: each call
    /// takes away what the other put up. Tetra's has a field of its own and can be seen together
    /// with the girl's.
    /// </summary>
    void GirlHoldsBalloon() => balloon = Renewed(balloon, Prop.Balloon).CarriedBy(NpcOf(NPCID_GIRL), inTheHand);
    void BalloonInTree() => balloon = Renewed(balloon, Prop.Balloon).At(inTheTree).OnLayer(MapLayer.FRONT);
    void TetraHoldsBalloon() => balloon2 = Renewed(balloon2, "balloon-2").CarriedBy(NpcOf(NPC_TETRA_DUMMY), inTheHand);

    /// <summary>
    /// Takes the old prop away, if there is one, and returns a new one at the origin. The caller
    /// has to place it at once with At or CarriedBy and store it in the field it came from, or the
    /// next call cannot remove it.
    /// </summary>
    Prop Renewed(Prop? old, string picture)
    {
        old?.TakeAway();
        return PutIn(OUTSIDE, picture, Vector2.Zero);
    }
}
