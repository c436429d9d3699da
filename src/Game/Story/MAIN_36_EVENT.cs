/*
 * Stages a theme-park chapter in eight main scenes, with talk, block and flag events around them.
 * OnWait sets what should hold while an event is waiting, OnStart builds a scene, OnMark and OnCue
 * move it along, and OnEnd settles what remains. The follower concerns them all: OnStart saves his
 * skin in _spriteName and sends him away, and OnEnd calls him back before its own cases run. Two
 * of those cases then dismiss him again.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 36: a theme park whose best attraction is the queue. The pig joins the circus, Umi and Noa try the rides.</summary>
public sealed class MAIN_36_EVENT : Stage
{
    const int
        EventPart1 = 14601, EventPart2 = 14602, EventPart3 = 14603, EventPart4 = 14604, EventPart5 = 14605, EventPart6 = 14606,
        EventPart7 = 14607, EventPart8 = 14608, EventKuro = 14621, EventStudent = 14633, TalkPig = 14641, TalkCircus = 14642,
        FlagSioPig = 14622, FlagPigNpc = 14651, FlagUmiFollow = 14652, FlagNoaFollow = 14653, BlockGate = 14662, BlockGate2 = 14663;

    const int NpcHlA = ANKE_ID, NpcHlB = ETO_ID, NpcCircus = StoryCast.Ochi, NpcGirl1 = 1352, NpcGirl2 = 1353,
        NpcCafe = 1350, NpcLeader = 256, NpcWhisperer = 255;
    const int EventTrade = 11;

    /// <summary>
    /// Shared by the mark in part 2, the start position saved at its end, and BlockGate, so that
    /// the three agree on one spot.
    /// </summary>
    static readonly Vector2 insideGate = new(6660, -8650);

    /// <summary>
    /// Eight students in three columns face left toward the leader, who stands at x 6437 and faces
    /// them. The leader and the whisperer get other places when EventStudent starts.
    /// </summary>
    static readonly Actor[] _studentData =
    [
        new(248, 6523, -3922, LEFT), new(249, 6523, -3990, LEFT), new(250, 6523, -4058, LEFT),
        new(251, 6589, -3923, LEFT), new(252, 6591, -3990, LEFT), new(253, 6591, -4057, LEFT),
        new(254, 6659, -3956, LEFT), new(NpcWhisperer, 6659, -4024, LEFT), new(NpcLeader, 6437, -3956, RIGHT),
    ];

    static readonly Actor[] _npcBlack =
        [new(MONDAY_ID, 6805, -9305, LEFT), new(TUESDAY_ID, 6805, -9355, LEFT), new(WEDNESDAY_ID, 6805, -9405, LEFT), new(THURSDAY_ID, 6805, -9455, LEFT)];

    /// <summary>The end of the queue that the park is proud of.</summary>
    static readonly Actor[] queue =
        [new(1354, 6660, -6510, UP), new(1355, 6674, -6440, UP), new(1349, 6650, -6370, UP), new(1346, 6668, -6300, UP), new(1347, 6652, -6230, UP)];

    /// <summary>
    /// Maps the event to the character it belongs to, in the form that OnWait hands to MarkPlayed.
    /// </summary>
    static readonly Dictionary<int, int> _noIconEventList = new() { [TalkPig] = NpcData.PIG_ID };

    /// <summary>The skin of the follower while a scene has sent him away.</summary>
    string _spriteName = "";

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            // OnEnd of part 7 switches the same trade point on again.
            case EventPart7: Point(EventType.TRADE, EventTrade, false); break;
            case FlagSioPig: pig.SetBodySkinSio(); break;
            case FlagPigNpc:
                PigStays();
                MarkPlayed(_noIconEventList);
                break;
            case FlagUmiFollow: Follows(Skins.Umi); break;
            case FlagNoaFollow: Follows("noah01_"); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        // Holds for whichever event starts. With Umi following, for example, part 6 saves her
        // skin, removes the follower and places her as an NPC; otherwise she would be on the stage
        // twice. With nobody following, _spriteName stays empty and OnEnd has nobody to bring
        // back.
        if (follower.Active)
        {
            _spriteName = follower.spriteName;
            NobodyFollows();
        }
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(-3800, -8690), UP, distance: 100);
                Npc(NpcHlB, -3730, -8690, DOWN);
                break;
            case EventPart2:
                MakeRoom(new(6690, -9380));
                PlayerAt(new(6620, -9380), UP, distance: 75);
                Npc(NAT_ID, 6705, -9380, LEFT);
                Crowd(_npcBlack);
                Spot(EventKuro, false);
                CameraAt(new(6690, -9420));
                break;
            case EventPart3:
                MakeRoom(new(6660, -7000), 400);
                pig.SetDefaultBodySkin();
                PlayerAt(new(6660, -6850), UP);
                // Comes after PlayerAt, which would otherwise undo it. Player and pig end up 60 to
                // the left and 60 to the right of Sio at x 6660, facing each other.
                Place(player, new(6600, -7100), RIGHT);
                PigAt(new(6720, -7100), LEFT);
                Npc(SIO_ID, 6660, -7100, UP);
                Hide(All(NpcGirl1, NpcGirl2));
                CameraAt(new(6660, -7080));
                break;
            case EventPart4:
                PlayerAt(new(7956.1f, -6260.7f), UP, distance: 100);
                Npc(NpcCircus, 7956.1f, -6260.7f, DOWN);
                break;
            case EventPart5:
                MakeRoom(new(6520, -4080));
                PlayerAt(new(6437, -4092), UP, pig: 0);
                // Switches off the spot while the students themselves are on the stage; OnEnd
                // switches it on again.
                Spot(EventStudent, false);
                Crowd(_studentData);
                Rod(All(_studentData), false);
                Sit(All(_studentData), false);
                CameraAt(new(6540, -4010));
                TeacherWatchesSlug();
                break;
            case EventPart6:
                MakeRoom(new(5715, -5200));
                PlayerAt(new(5749, -5051), DOWN, pig: 0);
                Npc(UMI_ID, 5681, -5051, DOWN);
                CameraAt(new(5715, -5224.9f));
                break;
            case EventPart7:
                PlayerAt(new(5009, -5764.6f), UP, pig: 0);
                Npc(UMI_ID, 4941, -5768.4f, UP);
                CameraAt(new(4975, -5764.6f));
                Hide(NpcOf(NpcCafe));
                Put("sign-resting", new(4985, -5690));
                break;
            case EventPart8:
                MakeRoom(new(8000, -5650));
                PlayerAt(new(7890, -5620), UP, distance: 100);
                break;
            case TalkCircus: Face(NpcOf(NpcCircus), RIGHT); break;

            // At these two spots the talkers take the places of their pictures.
            case EventKuro: Crowd(_npcBlack); break;
            case EventStudent: Crowd([new(NpcLeader, 6500, -3900, LEFT), new(NpcWhisperer, 6560, -3900, LEFT)]); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, _):
                PlayerAt(insideGate, UP);
                pig.SetBodySkinSio();
                Face([player, pig], DOWN);
                // Takes back the tilt of -12 that ThursdayLeans gave him.
                Tilt(NpcOf(THURSDAY_ID), 0, 0);
                break;

            case (EventPart3, 0):
                MakeRoom(new(6660, -6400));
                Crowd([new(NpcHlA, 6660, -6180, DOWN, "hl_01"), new(NpcHlB, 6710, -6150, DOWN, "hl_02")]);
                break;
            case (EventPart3, 1):
                Crowd([new(SIO_ID, 6660, -6650), new(NpcHlA, 6610, -6620), new(NpcHlB, 6710, -6620), .. queue]);
                PlayerAt(new(6660, -6750), UP);
                Show(All(NpcGirl1, NpcGirl2));
                Put("sign-180-minutes", new(6500, -6560)).Raised(120);
                CameraAt(new(6660, -6650));
                break;

            // The teacups
            case (EventPart6, 0):
                CameraTo(new(5250, -5250));
                world.StartTeacupAnim(true);
                // While the ride is animated, the two riders are parked at ANOTHER_POS; mark 1
                // sets them down again, 68 apart.
                Each([player, .. All(UMI_ID)], rider => Place(rider, AreaManager.ANOTHER_POS));
                break;
            case (EventPart6, 1):
                world.StartTeacupAnim(false);
                PlayerAt(new(5734.9f, -5224.9f), LEFT);
                Npc(UMI_ID, 5666.9f, -5224.9f, RIGHT);
                CameraAt(new(5715, -5224.9f));
                break;

            // Half a rice ball on a bench
            case (EventPart7, 0):
                MakeRoom(new(5712, -6819));
                PlayerAt(new(5737.2f, -6817.8f), DOWN);
                Sit(player);
                Npc(UMI_ID, 5686.8f, -6817.8f, DOWN);
                Sit(NpcOf(UMI_ID));
                CameraAt(new(5712, -6819));
                Put("prop/bench a=#8FD0F0", new(5712, -6838)).Scaled(1.25f);
                // Bench and rice ball share one position, so the FRONT layer is what brings the
                // rice ball out on top.
                Put("thing/riceball", new(5712, -6838)).Scaled(0.36f).OnLayer(MapLayer.FRONT);
                break;
            case (EventPart7, 1):
                MakeRoom(new(5420.8f, -6193), 400);
                PlayerAt(new(5420.8f, -6193), LEFT, distance: 68);
                // Both sat down at mark 0 and have to be raised here, or they would go on sitting
                // in the new place.
                Sit(player, false);
                Npc(UMI_ID, 5420.8f, -6193, RIGHT);
                Sit(NpcOf(UMI_ID), false);
                break;

            // The swinging ship. Noa keeps the log between its swings.
            case (EventPart8, 0) when Answer is 1 or 2:
                // Only answers 1 and 2 board the ship; with any other, no case fits mark 0 and
                // nothing changes. Answer 1 sets both isDouble and isBeside, answer 2 neither.
                Each([player, .. All(NOA_ID)], rider => Place(rider, AreaManager.ANOTHER_POS));
                CameraTo(new(8125, -5250));
                world.SetVikingVisual(true, isDouble: Answer == 1);
                world.m_areaManager.SeatVikingGuest(Content.Sprite("npc7_r"), isBeside: Answer == 1);
                world.StartVikingAnim(true);
                break;
            case (EventPart8, 8):
                // Mark 8 lies inside the range 1 to 11 below, so its case has to stand before that
                // one. It runs the same WaitMessage and adds a camera shake of 10, which mark 12
                // sets back to 0.
                CameraShake(10);
                Run(WaitMessage());
                break;
            case (EventPart8, >= 1 and <= 11): Run(WaitMessage()); break;
            case (EventPart8, 12):
                world.SetVikingVisual(false, true);
                world.StartVikingAnim(false);
                CameraShake(0);
                PlayerAt(new(8070, -5650), LEFT, distance: 100);
                Npc(NOA_ID, 8070, -5650, RIGHT);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "leans": Run(ThursdayLeans()); break;
            case "sways": Run(NoaSways()); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        // Has to come before the switch: part 7 and FlagNoaFollow call NobodyFollows there, and a
        // later restore would bring the follower back. The skin is then emptied, so that the next
        // event does not restore an old one.
        if (_spriteName != "") Follows(_spriteName);
        _spriteName = "";
        switch (eventID)
        {
            case EventPart2: user.systemData.SetStartPos(insideGate.X, insideGate.Y); break;
            case EventPart5: Spot(EventStudent, true); break;
            // A time of 0 sets Noa upright at once, whichever way the last sway leaned.
            case EventPart8: Tilt(NpcOf(NOA_ID), 0, 0); break;
            case EventPart7:
                Point(EventType.TRADE, EventTrade, true);
                NobodyFollows();
                Show(NpcOf(NpcCafe));
                break;
            case FlagNoaFollow: NobodyFollows(); break;
            case BlockGate: PlayerAt(insideGate, UP); break;
            case BlockGate2: PlayerAt(new(6660, -9315), DOWN); break;
        }
    }

    /// <summary>Against the gate's tower: he cannot do without a wall.</summary>
    IEnumerator<Wait> ThursdayLeans()
    {
        // The walk takes 0.9 and the wait 1, so he has arrived before he turns and tilts.
        Walk(NpcOf(THURSDAY_ID), new(6872, -9246), 0.9f);
        yield return 1f;
        Face(NpcOf(THURSDAY_ID), LEFT);
        Tilt(NpcOf(THURSDAY_ID), -12, 0.3f);
    }

    /// <summary>The ship has stopped; its captain has not.</summary>
    IEnumerator<Wait> NoaSways()
    {
        // Ten tilts of 0.5 take 5 in all: 7 for even i, -7 for odd. The last, i = 9, leaves Noa at
        // -7, and the tilt after the loop brings the body upright from there.
        for (int i = 0; i < 10; i++)
        {
            Tilt(NpcOf(NOA_ID), i % 2 == 0 ? 7 : -7, 0.5f);
            yield return 0.5f;
        }
        Tilt(NpcOf(NOA_ID), 0, 0.3f);
    }

    /// <summary>Umi crouches behind the message window until she speaks.</summary>
    void TeacherWatchesSlug()
    {
        // She faces left because the slug lies 65 to the left of her; move the two together.
        Npc(UMI_ID, 6490, -4300, LEFT);
        Sit(NpcOf(UMI_ID));
        Put("slug", new(6425, -4340));
    }
}
