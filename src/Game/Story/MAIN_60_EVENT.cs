/*
 * Plays the building of the boat at the dock, the shark's attack in the strait and the passage
 * into fog. OnMark picks the next step by event and mark and leaves Part 3 to TheShark. Timed
 * steps are iterators started with Run; several call Resume when their part is done, and the
 * script's pace depends on that. The shark is a moving shadow in Part 3 and a prop in Part 4.
 * Scenery objects are swapped with Spot, one off and its successor on, and items change hands in
 * OnEnd.
 */
using System.Numerics;
using Engine;
using Game.Event;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;
using WeatherType = Game.MasterData.AreaData.WeatherType;

namespace Game.Story;

/// <summary>Chapter 60: Tetra builds a boat that comes back. Pod guards it against a shark that nobody lets rest.</summary>
public sealed class MAIN_60_EVENT : Stage
{
    const int
        EventPart1 = 17001, EventPart2 = 17002, EventPart3 = 17003, EventPart4 = 17004, EventPart5 = 17005, EventPart6 = 17006, EventPart7 = 17007,
        EventPart8 = 17008, EventItemLost1 = 17011, EventItemLost2 = 17012, EventBossWin = 17021, EventTalkPod = 17076, EventBlock = 17099;

    /// <summary>In the dock: the boat as frame, as hull and finished; the table before and after Neon's paint.</summary>
    const int EventAnimShip2 = 17045, EventAnimShip = 17044, EventAnimShip3 = 17049, EventObjPaint = 17046, EventObjPaint2 = 17047;

    /// <summary>The boat in the strait, the ship of long ago, and Tetra beside Pod: on her knees, then shouting.</summary>
    const int EventObjBoat = 17041, EventObjShip = 17042, EventObjTet = 17043, EventObjTet2 = 17048;

    /// <summary>
    /// NpcPod and NpcTet appear only in the scene of seven years ago; the present-day scenes use
    /// POD_ID and TETRA_ID.
    /// </summary>
    const int NpcHl = StoryCast.Konyachu, NpcPod = 257, NpcTet = 258, FishBossID = 944, SpawnerBoss = 252, SpawnerNormal = 16;
    const int ItemID = 90, ItemID2 = 91, ItemID3 = 92, RodID = StoryItem.HlRod, BoatID = StoryItem.ReturnBoat;
    const string SkinPodDrop = "pod07_";

    static readonly Vector2 atDock = new(-1714, -3250), beforeDock = new(-1714, -3350), atDoor = new(-1400, -3250), atStrait = new(2600, 1400);

    /// <summary>Where the shark takes its run-up, and where it hits the boat.</summary>
    static readonly Vector2 runUp = new(3118, 1467.5f), hit = new(3118, 1420.5f);

    /// <summary>
    /// Null until OnStart makes them, the shark in Part 4 and the gull in EventTalkPod. The cues
    /// use ?. and so do nothing before that.
    /// </summary>
    Prop? shark, gull;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            // Held inactive from here until the end of Part 4 sets NONE. EventBossWin makes it
            // inactive on its own account.
            case EventPart3: Spawner(SpawnerNormal, INACTIVE); break;
            case EventBossWin:
                Spawner(SpawnerNormal, INACTIVE);
                MarkedSpawner(SpawnerBoss);
                break;
            case EventTalkPod: StaysSeated(POD_ID); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1 or EventPart2 or EventPart6:
                PlayerAt(atDock, UP);
                Npc(POD_ID, -1850, -3250, UP);
                Sit(NpcOf(POD_ID), false);
                CameraAt(new(-1700, -3150));
                break;
            case EventPart3:
                PlayerAt(atStrait, RIGHT);
                Crowd([new(PELU_ID, 2500, 1400, RIGHT), new(NOA_ID, 2500, 1332, RIGHT)]);
                Npc(POD_ID, 3125, 1313, UP);
                CameraAt(new(2860, 1400));
                break;
            case EventPart4:
                PlayerAt(atStrait, RIGHT);
                shark = PutLord(FishBossID, new(2880, 1430)).Scaled(0.7f);
                CameraAt(new(2760, 1400));
                break;
            case EventPart5:
                MakeRoom(new(4030, 1510));
                PlayerAt(new(4030, 1510), DOWN);
                CameraAt(new(4064, 1510));
                break;
            case EventPart7:
                PlayerAt(beforeDock, UP);
                Crowd([new(TETRA_ID, -1714, -3150), new(POD_ID, -1590, -3340, UP)]);
                break;
            // Only lent for this event: OnEnd calls GiveBack, and the two belong together.
            case EventPart8: Lend(boat: BoatID); break;
            case EventTalkPod: gull = Put("gull", new(-1740, -3270)); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0):
                Spot(EventObjPaint, false);
                Spot(EventObjPaint2, true);
                break;
            case (EventPart2, 0):
                // The boat passes through three objects: EventAnimShip2 gives way to EventAnimShip
                // here, and mark 3 of Part 6 replaces that with EventAnimShip3.
                Spot(EventAnimShip2, false);
                Spot(EventAnimShip, true);
                break;
            case (EventPart2, 1):
                PlayerAt(new(2397, 2690), DOWN);
                CameraAt(new(2560, 2660));
                break;

            // Takes whatever mark Part 3 sends. TheShark handles 0 to 15 and ignores other
            // numbers.
            case (EventPart3, _): TheShark(mark); break;

            case (EventPart6, 0): Run(BuildShip(EventAnimShip)); break;
            case (EventPart6, 1): Face([player, pig, .. All(TETRA_ID, POD_ID)], DOWN); break;
            case (EventPart6, 2): Run(Den(POD_ID)); break;
            case (EventPart6, 3):
                Spot(EventAnimShip, false);
                Spot(EventAnimShip3, true);
                break;

            case (EventPart7, 0):
                Run(MoveHouseTet());
                CameraAt(new(-1399, -3261));
                break;
            case (EventPart7, 1): Run(GoesHome(POD_ID, 2)); break;

            // The screen goes white first, so that the change of weather and place at mark 1 is
            // covered. Part 8 keeps the player's position, while EventBlock moves the player to
            // (4900, 11700).
            case (EventPart8 or EventBlock, 0): Run(WhiteFadeOut()); break;
            case (EventPart8, 1): FinishFogFade(player.GetPos(), LEFT); break;
            case (EventBlock, 1): FinishFogFade(new(4900, 11700), RIGHT); break;
        }
    }

    /// <summary>
    /// The fish moves name a target but no start, so the marks have to come in order. The shadow
    /// appears at (2820, 1415), goes over (2922, 1573), (3010, 1661) and (3010, 1601) to runUp,
    /// rams the boat at mark 6 and swims on at 8 to 10.
    /// </summary>
    void TheShark(int mark)
    {
        switch (mark)
        {
            case 0:
                Npc(NpcHl, 3000, 2000, DOWN);
                RodImage(NpcOf(NpcHl), RodID);
                break;
            // Mark 15 brings the shadow back after mark 12 has removed it with ShadowGone.
            case 1 or 15: Run(SharkComes()); break;
            case 2: Run(FishMove(new(2922, 1573))); break;
            case 3: Run(FishMove(new(3010, 1661))); break;
            case 4: Run(FishMove(new(3010, 1601))); break;
            case 5: Run(FishMove(runUp)); break;
            case 6: Run(FishAttackStart()); break;
            case 7:
                // Puts Pod back at y 1313 in the other skin, after the second charge has walked
                // him to 1390.
                Crowd([new(POD_ID, 3125, 1313, UP, SkinPodDrop)]);
                Tilt(NpcOf(POD_ID), 70, 0.3f);
                break;
            case 8: Run(FishMove(new(3249, 1393))); break;
            case 9: Run(FishMove(new(3189, 1371))); break;
            case 10: Run(AttackedByShark()); break;

            // Seven years ago.
            case 11:
                BgmStop();
                SoundLoop(GAME_DEF.SE_41_WAVE);
                Crowd([new(NpcPod, -7225, -7500, RIGHT), new(NpcTet, -7125, -7500, UP)]);
                CameraAt(new(-7175, -7500));
                // The ship, the memory weather and the wave sound last until mark 12, which undoes
                // them one by one. An effect added here needs its undoing there.
                Spot(EventObjShip, true);
                Weather(WeatherType.MEMORY, enforce: true);
                break;

            // On the beach, without his helmet.
            case 12:
                Spot(EventObjShip, false);
                Weather(WeatherType.NONE);
                Spot(EventObjTet, true);
                // EventObjTet already shows Tetra beside Pod, so without this she would be there
                // twice.
                Hide(NpcOf(TETRA_ID));
                Crowd([new(POD_ID, 2620, 1268), new(PELU_ID, 2500, 1190, RIGHT), new(NOA_ID, 2500, 1290, RIGHT)]);
                NpcOf(POD_ID)?.SetPodSkin();
                Tilt(NpcOf(POD_ID), 90, 0.1f);
                PlayerAt(new(2550, 1358), DOWN);
                PigAt(new(2655, 1365), DOWN);
                Put("cracked-helmet", new(2620, 1140));
                CameraAt(new(2600, 1200));
                ShadowGone();
                SoundStop(GAME_DEF.SE_41_WAVE);
                break;
            case 13:
                // The new picture goes on before the old one goes off, which leaves no moment
                // without Tetra.
                Spot(EventObjTet2, true);
                Spot(EventObjTet, false);
                break;
            case 14: Tilt(NpcOf(POD_ID), 0, 1); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "neon":
                Npc(NEON_ID, -1300, -3330, LEFT);
                Walk(NpcOf(NEON_ID), new(-1480, -3250), 0.7f);
                break;
            case "cough": Put("eyes-in-a-bush", new(2470, 2540)); break;
            case "sinks":
                // Sinking and fading share the same 2 seconds, so the shark is out of sight when
                // it has sunk by 40.
                shark?.Rise(-40, 2);
                shark?.Fade(0, 2);
                break;
            case "light":
                // Faded(0) lets darkness and glow begin unseen. The dark reaches 0.8 after 2
                // seconds, the glow its full strength after 3.
                Night(atDoor).Faded(0).Fade(0.8f, 2);
                Glow(new(-1268, -3140)).Faded(0).Fade(1, 3);
                CameraTo(atDoor, blended: true);
                break;
            case "gull": gull?.Turned(90); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        // The items form a chain: EventItemLost1 and EventItemLost2 give the two that Part 2
        // takes, and Part 5 gives the one that Part 6 exchanges for the boat.
        switch (eventID)
        {
            case EventPart2:
                Take(ItemID2);
                Take(ItemID);
                break;
            case EventPart3:
                ShadowGone();
                Spot(EventObjTet2, false);
                break;
            case EventPart4: Spawner(SpawnerNormal, NONE); break;
            case EventPart5: Give(ItemID3); break;
            case EventPart6:
                Take(ItemID3);
                Give(BoatID);
                BoatSkin(BoatID);
                PlayerAt(beforeDock, UP);
                break;
            case EventPart8: GiveBack(); break;
            case EventItemLost1: Give(ItemID); break;
            case EventItemLost2: Give(ItemID2); break;
            case EventBossWin: Spawner(SpawnerBoss, INACTIVE); break;
        }
    }

    IEnumerator<Wait> SharkComes()
    {
        // Waits for the shadow first, since the fin is hung on it.
        yield return Run(FishShadow(FishBossID, new(2820, 1415), 180, scale: 1.5f));
        OnShadow("fin-with-a-clock", new(0, -38));
    }

    IEnumerator<Wait> FishMove(Vector2 to)
    {
        // The move and the wait below are both 1 second. Change them together, or Resume no longer
        // falls on the shadow's arrival.
        direction.MoveEventFishShadow(to, 1);
        yield return 1f;
        Resume();
    }

    /// <summary>The shark rams the boat twice. The second time Pod goes overboard.</summary>
    IEnumerator<Wait> FishAttackStart()
    {
        // A charge lasts 3 seconds, 2 for the blow and 1 for falling back, so Resume comes after
        // 6. runUp lies 47 above hit at the same x, which makes the run a straight line.
        for (int charge = 1; charge <= 2; charge++)
        {
            direction.MoveEventFishShadow(hit, 0.5f);
            // If no such point is found, the boat does not shake but the rest of the charge goes
            // on.
            PointOf(EventType.AREA, EventObjBoat)?.StartShakeAnime(2);
            Shake(NpcOf(POD_ID), 2);
            if (charge == 2) WalkBack(NpcOf(POD_ID), new(3125, 1390), 2);
            yield return 2f;
            direction.BackMoveEventFishShadow(runUp, 0.5f);
            yield return 1f;
        }
        Resume();
    }

    IEnumerator<Wait> AttackedByShark()
    {
        direction.MoveEventFishShadow(new(3142, 1329), 0.8f);
        // Shorter than the 0.8 seconds of the move: the camera cuts away and Resume is called
        // while the shadow is still under way.
        yield return 0.3f;
        CameraAt(new(2600, 1298));
        Resume();
    }

    /// <summary>
    /// Walks Tetra round by two corner points to the door. With the last leg in GoesHome this takes
    /// 1 + 1.5 + 2 + 1 + 0.5 = 6 seconds. GoesHome calls Resume, so this method must not do it as
    /// well.
    /// </summary>
    IEnumerator<Wait> MoveHouseTet()
    {
        yield return 1f;
        Walk(NpcOf(TETRA_ID), new(-1540, -3050), 1.5f);
        yield return 1.5f;
        Walk(NpcOf(TETRA_ID), new(-1540, -3250), 2);
        yield return 2f;
        yield return Run(GoesHome(TETRA_ID, 1));
    }

    /// <summary>
    /// sec is both the walking time and the wait, so the turn to the door comes on arrival. Half a
    /// second later the figure is hidden, as if it had gone in.
    /// </summary>
    IEnumerator<Wait> GoesHome(int npc, float sec)
    {
        Walk(NpcOf(npc), atDoor, sec);
        yield return sec;
        Face(NpcOf(npc), UP);
        yield return 0.5f;
        Hide(NpcOf(npc));
        Resume();
    }

    /// <summary>
    /// Expects the white screen from mark 0. Weather and position change first and the fade-in
    /// starts last, so that neither change shows.
    /// </summary>
    void FinishFogFade(Vector2 playerPos, Direction facing)
    {
        Weather(WeatherType.FOG, enforce: true);
        PlayerAt(playerPos, facing);
        Run(WhiteFadeIn());
    }
}
