/*
 * Stages two encounters that follow the same pattern: a character appears, a big fish surfaces, a
 * photo is taken in white light, and the character comes back in a black suit. NpcHl1 has parts 1
 * and 2, NpcHl2 parts 3 and 4, and parts 5 and 6 lead on from there. The overrides of Stage pick
 * their step by event id, mark number or cue word. Props that a later step must remove are kept in
 * the fields lamp and camera, and both characters share ComesBackInBlack for the last step.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 49: two more for Sio's album: one who takes everybody's picture and is in none, and one who cannot wait ten seconds.</summary>
public sealed class MAIN_49_EVENT : Stage
{
    const int
        EventPart1 = 15901, EventPart2 = 15902, EventPart3 = 15903, EventPart4 = 15904, EventPart5 = 15905, EventPart6 = 15906,
        EventBossWin1 = 15911, EventBossWin2 = 15912, EventTalk1 = 15921, EventTalk2 = 15922, EventFlg = 15931, AreaBlock = 15998, CaveBlock = 15999;

    /// <summary>
    /// The numbers do not pair up throughout: part 2 shows photo SioItemId2 with NpcHl1, and part 4
    /// shows SioItemId1 with NpcHl2.
    /// </summary>
    const int NpcHl1 = 198, NpcHl2 = 200, NpcPostman = StoryCast.Yubi, RodID = StoryItem.HlRod, SioItemId1 = 86, SioItemId2 = 87;
    const int FishBossId1 = 937, FishBossId2 = 938, SpawnerBoss1 = 245, SpawnerBoss2 = 246, SpawnerNormal1 = 139;

    /// <summary>The suits at the first photo, and at the second.</summary>
    static readonly (Actor[] First, Actor[] Second) _kuroNpc =
    (
        [new(MONDAY_ID, -5881, 9463, LEFT), new(TUESDAY_ID, -5881, 9395, LEFT), new(WEDNESDAY_ID, -5881, 9327, LEFT)],
        [new(MONDAY_ID, 2982, 4960, RIGHT), new(TUESDAY_ID, 2914, 4960, RIGHT), new(WEDNESDAY_ID, 2846, 4960, RIGHT)]
    );

    /// <summary>
    /// Both are null until their prop is handed out, the lamp by WearsHerLamp and the camera by the
    /// cue "camera". That is why they are removed through a null check.
    /// </summary>
    Prop? lamp, camera;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventPart3:
                RodImage(NpcOf(NpcHl2), RodID);
                // The icon set here is switched off at the end of part 3. NpcOf can return null,
                // and then there is no icon to set.
                NpcOf(NpcHl2)?.SetEventIcon(EventCategory.MAIN);
                break;
            case EventBossWin1:
                Log.Debug("SpawnerBoss1を表示");
                MarkedSpawner(SpawnerBoss1);
                // The first fish shares its place with a normal spawner, which is put to INACTIVE
                // for it. The case for the second fish touches its boss spawner alone.
                Spawner(SpawnerNormal1, INACTIVE);
                break;
            case EventBossWin2: MarkedSpawner(SpawnerBoss2); break;
            case EventTalk1: RodImage(NpcOf(NpcHl1), RodID); break;
            case EventTalk2: RodImage(NpcOf(NpcHl2), RodID); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                // Part 2 makes room with the same point and size, and puts the player on the same
                // spot, so the two parts join without a jump.
                MakeRoom(new(-6300, 9400), 400);
                PlayerLooksLeftAt(new(-6566, 9395));
                Spawner(SpawnerNormal1, INACTIVE);
                break;
            case EventPart2:
                MakeRoom(new(-6300, 9400), 400);
                PlayerAt(new(-6566, 9395), RIGHT);
                Npc(NpcHl1, -6446, 9395, LEFT);
                CameraAt(new(-6466, 9395));
                Rod(NpcOf(NpcHl1), false);
                // Called again for this part, after NpcHl1 has been placed, because the lamp is
                // attached to whatever NpcOf finds.
                WearsHerLamp();
                break;
            case EventPart3:
                PlayerAt(new(3600, 5100), UP);
                Npc(NpcHl2, 3415, 5365, LEFT);
                Holds(NpcOf(NpcHl2), "megaphone", new(-44, 4));
                CameraAt(new(3450, 5230));
                break;
            case EventPart4:
                PlayerAt(new(3450, 5200), UP);
                Npc(NpcHl2, 3510, 5300, DOWN);
                CameraAt(new(3500, 5300));
                Rod(NpcOf(NpcHl2), false);
                break;
            case EventPart5:
                PlayerAt(new(3495, 5185), RIGHT);
                Npc(MONDAY_ID, 3580, 5220, DOWN);
                Put("pillar-box", new(3545, 5250));
                // The suit has to be placed first, since the envelope is attached to him.
                Holds(NpcOf(MONDAY_ID), "envelope", new(-18, -18));
                CameraAt(new(3560, 5180));
                break;
            case EventPart6:
                PlayerAt(new(5675, 6885), RIGHT);
                foreach (var place in (Vector2[])[new(6020, 7250), new(6100, 6950), new(6000, 6680)]) Put(Prop.Fog, place).OnLayer(MapLayer.FRONT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0):
                Npc(NpcHl1, -5981, 9395, LEFT);
                WearsHerLamp();
                RodImage(NpcOf(NpcHl1), RodID);
                break;
            case (EventPart1, 1):
                // The fish surfaces at a height of 9566.3 while the two stand at 9395, so they
                // look up towards it.
                Face([player, pig], UP);
                Run(LordSurfaces(FishBossId1, new(-6560.8f, 9566.3f)));
                break;

            case (EventPart2, 0):
                // The three suits form a column 68 apart, and the middle one stands at 9395, level
                // with the player and NpcHl1.
                Crowd(_kuroNpc.First);
                // Starts unseen and grows to full strength over 6, so evening falls slowly. The
                // cue "evening" puts its sunset up at once instead.
                Sunset(new(-6350, 9395)).Faded(0).Fade(1, 6);
                break;
            case (EventPart2, 1): Run(Photo(SioItemId2)); break;
            case (EventPart2, 2): Run(WhiteFadeOut()); break;
            case (EventPart2, 3):
                // Her camera goes before she changes into the suit. If the cue never handed it
                // out, the field is null and nothing happens.
                camera?.TakeAway();
                ComesBackInBlack(NpcHl1);
                break;

            case (EventPart3, _):
                // Camera and fish have different points here: the view stops at 3350, 5270, to the
                // right of the fish at 3150, 5350, which keeps NpcHl2 nearer to the middle.
                CameraTo(new(3350, 5270), blended: true);
                Run(LordSurfaces(FishBossId2, new(3150, 5350)));
                break;

            case (EventPart4, 0): Run(Photo(SioItemId1)); break;
            case (EventPart4, 1): Crowd(_kuroNpc.Second); break;
            case (EventPart4, 2): Run(WhiteFadeOut()); break;
            case (EventPart4, 3): ComesBackInBlack(NpcHl2); break;

            case (EventPart6, 0): Run(WhiteFadeOut(1.4f)); break;
            // The journey out of the fog happens inside this routine: mark 0 has whitened the
            // screen, and the player is moved before the picture returns.
            case (EventPart6, 1): Run(FinishFogFade(new(3070, 4941), UP)); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            // The prop is stored because mark 3 of part 2 has to find it again. The other cues
            // that put something down keep no hold of it.
            case "camera": camera = Holds(NpcOf(NpcHl1), "hand-camera", new(4, -16)); break;
            case "lampOff": lamp?.TakeAway(); break;
            case "evening": Sunset(new(3400, 5250)); break;
            case "phone": Put("phone-on-a-rock", new(3590, 5080)); break;
            case "photoAway": Run(direction.EndShineItem()); break;
            case "postman":
                Npc(NpcPostman, 3980, 5130, LEFT);
                Walk(NpcOf(NpcPostman), new(3690, 5170), 0.8f);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: ShadowGone(); break;
            case EventPart2: Spawner(SpawnerNormal1, NONE); break;
            case EventPart3:
                ShadowGone();
                // Takes back the icon that OnWait set for this event.
                NpcOf(NpcHl2)?.SetEventIconActive(false);
                break;
            case EventPart5: State(EventFlg, EventState.COMPLETE); break;
            case EventBossWin1: Spawner(SpawnerBoss1, INACTIVE); break;
            case EventBossWin2: Spawner(SpawnerBoss2, INACTIVE); break;
            // The two block events have no case but this one and the next: when they end, the
            // player is put at a fixed spot and turned to face a set way.
            case AreaBlock: PlayerAt(new(4700, 6906), LEFT, pig: 0); break;
            case CaveBlock: PlayerAt(In(0, 569), DOWN); break;
        }
    }

    void WearsHerLamp() => lamp = Holds(NpcOf(NpcHl1), "cap-lamp", new(-14, 36));

    void ComesBackInBlack(int npc)
    {
        // The skin changes while the photo is still up, so he or she is already in black when
        // PhotoGone clears it.
        Skin(npc, Skins.BlackSuit(npc));
        PhotoGone();
    }

    IEnumerator<Wait> FinishFogFade(Vector2 playerPos, Direction facing)
    {
        PlayerAt(playerPos, facing, pigFaces: true);
        // Leaves a wait of 1 between the move and the return of the picture. The fade is then
        // yielded as well, so this routine does not end before it.
        yield return 1f;
        yield return Run(WhiteFadeIn());
    }
}
