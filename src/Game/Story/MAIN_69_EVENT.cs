/*
 * Stages the rides as excursions: one mark takes the player and a friend onto the ride or into its
 * room, and a later one puts them back where the event began. People hidden for a ride are shown
 * again by OnEnd. The party in the castle runs instead on coroutines that time the poses and
 * rearrange the guests behind a white view. FriendOf ties a ride to its friend, whose icon OnWait
 * sets and OnEnd switches off, and EventFlgSio links the circus with the party.
 */
using Engine;
using Game.World;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>
/// Chapter 69: the park's last day staged as a holiday, with a ride for each friend. It serves the same events as chapter 62;
/// the tag of their rows decides which of the two is played.
/// </summary>
public sealed class MAIN_69_EVENT() : Parade(EventObjEd)
{
    const int
        EventPart1 = 17201, EventPart2 = 17202, EventPart3 = 17203, EventPart4 = 17204, EventPart5 = 17205, EventPart6 = 17206, EventPart7 = 17207,
        EventPart8 = 17208, EventFlgJet = 17221, EventFlgSio = 17222, EventTalk = 17231;

    /// <summary>The ring of fire, and what is left of it; the lights of the parade.</summary>
    const int EventObjRing = 17223, EventObjRing3 = 17224, EventObjEd = 17225;

    /// <summary>The clown, and the popcorn seller.</summary>
    const int NpcPierrot = StoryCast.Ochi, NpcBai = StoryCast.Uriko;

    const int AreaGondola = StoryRoom.Gondola, AreaCircus = StoryRoom.Circus;

    /// <summary>They queue for the big wheel.</summary>
    static readonly int[] wheelQueue = [1342, 1343, 1344];

    /// <summary>
    /// Maps event ids to NPC ids. OnWait hands over the whole table when EventTalk comes up, so
    /// that single case serves the entries from 17231 to 17245.
    /// </summary>
    static readonly Dictionary<int, int> _noIconEventList = new()
    {
        [EventTalk] = UMI_ID, [17232] = TETRA_ID, [17233] = SIO_ID, [17234] = POD_ID, [17235] = NOA_ID, [17236] = KEN_ID, [17237] = NAT_ID, [17238] = PELU_ID,
        [17239] = MONDAY_ID, [17240] = TUESDAY_ID, [17241] = WEDNESDAY_ID, [17242] = THURSDAY_ID, [17243] = FRIDAY_ID, [17244] = 1332, [17245] = 1333,
    };

    /// <summary>The clown, who stands, and his audience.</summary>
    static readonly Actor[] _circusData = MAIN_38_EVENT._circusData;

    /// <summary>The party in the castle, and where each looks when the pose is over.</summary>
    static readonly (int Npc, Direction Facing)[] _partyMobData =
    [
        (UMI_ID, UP), (TETRA_ID, UP), (POD_ID, UP), (NOA_ID, UP), (KEN_ID, UP), (NAT_ID, UP), (PELU_ID, UP),
        (MONDAY_ID, UP), (TUESDAY_ID, UP), (WEDNESDAY_ID, UP), (THURSDAY_ID, UP), (FRIDAY_ID, UP), (1332, DOWN), (1333, DOWN),
    ];

    protected override void OnWait(int eventID)
    {
        // FriendOf gives null for an event without a friend, and ?. then leaves the icons alone.
        // The four ride events need nothing more and have no case below.
        FriendOf(eventID)?.SetEventIcon(EventCategory.MAIN);
        switch (eventID)
        {
            // The end of EventPart6 completes this flag as well. The guard passes over a flag that
            // is already over; otherwise it is completed here, so EventPart7 finds it set either
            // way.
            case EventPart7 when !IsOver(EventFlgSio): State(EventFlgSio, EventState.COMPLETE); break;
            case EventFlgJet: world.SetJetVisual(false); break;
            case EventTalk: MarkPlayed(_noIconEventList); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                Area(OUTSIDE);
                PlayerAt(new(0, -100), UP);
                Face([player, pig], DOWN);
                break;
            case EventPart2: PlayerAt(new(6660, -6750), UP); break;
            case EventPart3:
                PlayerAt(new(8121, -5700), UP);
                // Has to stay paired with the Show in OnEnd, or the popcorn seller would be
                // missing after the ride.
                Hide(Who(NpcBai));
                break;
            case EventPart4: PlayerAt(new(7133, -4293), UP); break;
            case EventPart5: PlayerAt(new(5940, -4280), UP); break;
            case EventPart6: PlayerAt(new(7907, -6364), RIGHT); break;
            case EventPart7:
                PlayerAt(In(0, -200), UP);
                CameraAt(In(0, -60));
                // The wait for EventFlgJet hides the jet too; repeated here, the party does not
                // depend on that event having come up.
                world.SetJetVisual(false);
                break;
            case EventPart8: AtTheGate(); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            // The swinging ship, which leaves its frame with Ken on board.
            case (EventPart3, 0): Crowd([new(PELU_ID, 7687, -5734, RIGHT), new(NOA_ID, 7687, -5666, RIGHT)]); break;
            case (EventPart3, 1):
                // Noa and Ken are moved to ANOTHER_POS while the ship swings, and Pelu stays
                // behind and looks up at it. Crowd at mark 20 gives all three their places on the
                // ground.
                Each(All(NOA_ID, KEN_ID), rider => Place(rider, AreaManager.ANOTHER_POS));
                Npc(PELU_ID, 8121, -5768, UP);
                CameraTo(new(8125, -5250));
                world.SetVikingVisual(true, true);
                world.StartVikingAnim(true);
                break;
            // Eighteen marks share one step, WaitMessage, and a few add something before it: mark
            // 9 sets the shake to 30, mark 15 starts the full round, and marks 18 and 19 bring the
            // shake down to 1. Mark 10, for example, just runs the message. Mark 20 sets the shake
            // to 0.
            case (EventPart3, >= 2 and <= 19):
                if (mark == 9) CameraShake(30);
                if (mark == 15) world.StartVikingRound();
                if (mark >= 18) CameraShake(1);
                Run(WaitMessage());
                break;
            case (EventPart3, 20):
                world.SetVikingVisual(false, true);
                world.StartVikingAnim(false);
                CameraShake(0);
                PlayerAt(new(8121, -5700), UP);
                Crowd([new(NOA_ID, 7987, -5666, RIGHT), new(KEN_ID, 8121, -5600), new(PELU_ID, 7987, -5734, RIGHT)]);
                break;

            // A round in the big wheel with Sio.
            case (EventPart5, 0):
                Area(AreaGondola);
                Place(player, In(-28.5f, 7.5f), UP);
                PigAt(In(-28.5f, 63.5f), UP);
                NpcIn(AreaGondola, SIO_ID, -107.7f, 29.6f, UP);
                // PLAYER_ID lets the player go through All like an NPC, so one call seats both.
                // Mark 1 makes the same call with false; without it they would still be sitting
                // outside.
                Sit(All(NpcData.PLAYER_ID, SIO_ID));
                CameraAt(In(-68, 76));
                break;
            case (EventPart5, 1):
                Area(OUTSIDE);
                PlayerAt(new(5940, -4280), UP);
                Crowd([new(SIO_ID, 5940, -4180), new(NAT_ID, 6410, -4180, LEFT)]);
                Sit(All(NpcData.PLAYER_ID, SIO_ID), false);
                // The queue is gone when the two step out, and OnEnd shows it again from the same
                // array.
                Hide(All(wheelQueue));
                break;

            // The circus with Umi, and the pig in the ring.
            case (EventPart6, 0): Npc(NpcPierrot, 7957, -6230, DOWN); break;
            case (EventPart6, 1):
                Area(AreaCircus);
                PlayerAndPigAt(In(-79.2f, 121.9f), UP, In(-80, 360), DOWN);
                CrowdIn(AreaCircus, [new(UMI_ID, -126.9f, 121.9f, UP), .. _circusData]);
                // The second argument is false for the clown alone, so he stands in the ring while
                // the player, Umi and the audience sit.
                Each([.. All(NpcData.PLAYER_ID, UMI_ID), .. All(_circusData)], who => Sit(who, who != Who(NpcPierrot)));
                CameraAt(In(65, 250));
                break;
            case (EventPart6, 2): Place(pig, In(220, 360)); break;
            // The pig performs twice. It poses at x = 220, where mark 2 has put it, then the
            // burning ring is exchanged for its remains at mark 4, and mark 5 brings the pig back
            // to x = -80 for the second pose.
            case (EventPart6, 3 or 6): Run(PigDen()); break;
            case (EventPart6, 4):
                Spot(EventObjRing, false);
                Spot(EventObjRing3, true);
                break;
            case (EventPart6, 5): Place(pig, In(-80, 360)); break;
            case (EventPart6, 7):
                Area(OUTSIDE);
                PlayerAt(new(7907, -6364), RIGHT);
                Npc(UMI_ID, 8007, -6364, LEFT);
                Sit(All(NpcData.PLAYER_ID, UMI_ID), false);
                break;

            // The party in the castle, and the parade.
            case (EventPart7, 0):
                // The skin is changed before the pose is started, so that Sio is already wearing
                // it there.
                Skin(SIO_ID, SkinNameSio);
                Run(StartSioDen());
                break;
            case (EventPart7, 1): Run(StartAllDen()); break;
            case (EventPart7, 2): Run(SetEndNpc()); break;
            case (EventPart7, 3): AudienceJump(2); break;
            case (EventPart7, 4): AudienceJump(1); break;
            case (EventPart7, 5): JumpAnim(); break;
            case (EventPart7, 6): Run(Ending()); break;

            case (EventPart8, _): PlayerAt(new(-500, -1400), UP); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        FriendOf(eventID)?.SetEventIconActive(false);
        switch (eventID)
        {
            case EventPart3: Show(Who(NpcBai)); break;
            case EventPart5: Show(All(wheelQueue)); break;
            case EventPart6: State(EventFlgSio, EventState.COMPLETE); break;
            case EventPart7: LeaveThePark(); break;
            case EventPart8: PlayerAt(new(0, 0), DOWN); break;
        }
    }

    /// <summary>Who waits for the player at that ride.</summary>
    Npc? FriendOf(int eventID) => eventID switch
    {
        EventPart3 => NpcOf(KEN_ID),
        EventPart4 => NpcOf(TETRA_ID),
        EventPart5 => NpcOf(SIO_ID),
        EventPart6 => NpcOf(UMI_ID),
        _ => null,
    };

    IEnumerator<Wait> StartSioDen()
    {
        // Sio turns to the viewer and poses alone a second later: Den is told to leave out both
        // the pig and the player, who join in at the next mark.
        Face(Who(SIO_ID), DOWN);
        yield return 1f;
        yield return Run(Den(SIO_ID, pig: false, player: false));
    }

    IEnumerator<Wait> StartAllDen()
    {
        // The guests' poses are started without a yield and so run side by side. Sio's alone is
        // waited for, and the one-second pause counts from its end; a yield inside the loop would
        // make the guests pose one after another.
        foreach (var (guest, _) in _partyMobData)
        {
            Face(Who(guest), DOWN);
            Run(world.StartDenAnime(guest, false, false));
        }
        yield return Run(world.StartDenAnime(SIO_ID, true, true));
        yield return 1f;
        // Here the second column of the table counts: twelve guests turn UP again, while 1332 and
        // 1333 stay DOWN. Sio is not in the table and needs a line of his own before Resume.
        foreach (var (guest, facing) in _partyMobData) Face(Who(guest), facing);
        Face(Who(SIO_ID), UP);
        Resume();
    }

    IEnumerator<Wait> SetEndNpc()
    {
        // LineUp runs at full white, so nobody is seen jumping to a new place, and the view stays
        // white for another 1.5 seconds before it clears.
        yield return FadeToWhite();
        LineUp();
        yield return 1.5f;
        yield return Run(WhiteFadeIn());
    }
}
