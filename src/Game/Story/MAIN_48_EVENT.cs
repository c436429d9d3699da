/*
 * Stages the scenes of one story chapter: the overrides of Stage place actors, props and camera,
 * switch fish spawners and run short routines. They choose their work by event id, by event id and
 * mark number, or by cue word, and an id or word that no case names does nothing. Two fields carry
 * state from one call to a later one: the answer stored during part 3 decides what
 * GetMessageBranch returns, and the props put out while EventTalk1 waits are removed when part 7
 * starts. Shop and spawner switches also span events, so a change to one case has to be checked
 * against the case that undoes it.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 48: the pig wants to be the first picture in Sio's album. It becomes that of a man whom nobody had told to stop.</summary>
public sealed class MAIN_48_EVENT : Stage
{
    const int
        EventPart1 = 15801, EventPart2 = 15802, EventPart3 = 15803, EventPart4 = 15804, EventPart5 = 15805, EventPart6 = 15806,
        EventPart7 = 15807, EventPart8 = 15808, EventPart9 = 15809, EventBossWin = 15811, EventPigOther = 15821, EventTalk1 = 15823;

    /// <summary>The talks with the men who wait on the sofa.</summary>
    const int TalkSofaFirst = 572, TalkSofaLast = 575;

    const int NpcShop = 189, NpcShop2 = 190, NpcHl = 196, NpcWaiting = 1547, NpcLostChild = 1552, NpcHat = StoryCast.ManInHat,
        NpcGlasses = StoryCast.ManInGlasses, NpcLady = StoryCast.Wife;
    const int FishBossID = 935, SpawnerBoss = 243, SpawnerNormal = 124, PhotoID = 49, RodID = 3230, RodIDHl = StoryItem.HlRod, ItemID = 82;
    const int AreaDepartment2F = 1470, AreaDepartment3F = 1471, AreaDepartmentB1F = 1472, ShopEventId = 13;

    /// <summary>
    /// Both points serve two scenes: atRodShop is the player's place in parts 3 and 9, atCape in
    /// parts 7 and 8. Moving one shifts both scenes.
    /// </summary>
    static readonly Vector2 atRodShop = In(75, 315), atCape = new(-2230, 11520);

    /// <summary>The suits in a row, and round the man in the photo.</summary>
    static readonly Actor[]
        _kuroNpc =
            [new(MONDAY_ID, -2325, 11250, UP), new(TUESDAY_ID, -2261, 11250, UP), new(WEDNESDAY_ID, -2197, 11250, UP), new(THURSDAY_ID, -2133, 11250, UP)],
        posing =
            [new(MONDAY_ID, -2294, 11350, RIGHT), new(TUESDAY_ID, -2261, 11286, UP), new(WEDNESDAY_ID, -2197, 11286, UP), new(THURSDAY_ID, -2166, 11350, LEFT)];

    /// <summary>
    /// Maps a talk's event id to the NPC who has it. OnWait hands the whole map to MarkPlayed and
    /// also indexes it directly, so the ids from TalkSofaFirst to TalkSofaLast must stay in it; a
    /// missing key would throw.
    /// </summary>
    static readonly Dictionary<int, int> _noIconEventList =
        new() { [571] = 1546, [572] = NpcWaiting, [573] = 1548, [574] = 1549, [575] = 1550, [576] = 1551, [577] = NpcLostChild };

    /// <summary>
    /// Starts at 1, so GetMessageBranch gives 1 until a mark of part 3 writes something else.
    /// </summary>
    int _choiceNum = 1;

    /// <summary>What stands round シメキリ until he has gone to the cape: his hole, his list, and the tears of yesterday and tomorrow.</summary>
    Prop[] hisThings = [];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: MarkPlayed(_noIconEventList); break;
            // Both ends count, so this takes 572, 573, 574 and 575. Event 573, for example, seats
            // NPC 1548.
            case >= TalkSofaFirst and <= TalkSofaLast:
                StaysSeated(_noIconEventList[eventID]);
                break;
            case EventPigOther: PigStays(); break;
            case EventPart5:
                PigStays();
                // This pig NPC stands at 536, 27 facing right, the same numbers that mark 0 of
                // part 5 gives to the player's own pig. Change the two together, or the pig will
                // seem to jump when it starts to follow again.
                NpcIn(AreaDepartmentB1F, NpcData.PIG_ID, 536, 27, RIGHT);
                break;
            // The normal spawner is put to INACTIVE here and again for EventBossWin; the end of
            // part 8 sets it to NONE.
            case EventPart7: Spawner(SpawnerNormal, INACTIVE); break;
            case EventBossWin:
                MarkedSpawner(SpawnerBoss);
                Spawner(SpawnerNormal, INACTIVE);
                break;
            case EventTalk1:
                RodImage(NpcOf(NpcHl), RodIDHl);
                // Keeps the two props of HisCorner and the jars in one array, so that the start of
                // part 7 can remove all three with one call.
                hisThings = [.. HisCorner(), PutIn(OUTSIDE, "tear-jars", new(-1935, 10340))];
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                MakeRoom(new(-2350, 10195));
                PlayerAt(new(-2450, 10195), RIGHT);
                Crowd([new(NpcHat, -2320, 10225, LEFT), new(NpcGlasses, -2255, 10190, LEFT)]);
                CameraAt(new(-2370, 10195));
                break;
            case EventPart2: PlayerAt(new(-1052.5f, 10390.4f), UP); break;
            case EventPart3:
                // The shop point is off while its keeper plays in the scene. OnEnd turns it on
                // again for the same event, so the two cases belong together.
                Point(EventType.SHOP, ShopEventId, false);
                NpcIn(AreaDepartment2F, NpcShop, 70.8f, 445.5f, DOWN);
                PlayerAt(atRodShop, UP);
                RodSkin(RodID);
                break;
            case EventPart4:
                PlayerAt(In(480, 400), LEFT);
                NpcIn(AreaDepartment3F, NpcLostChild, 367, 400, RIGHT);
                break;
            case EventPart5:
                PlayerAt(In(610, 409), LEFT, pig: 0);
                // The same camera point comes back at mark 0 and in the cue "wide", which ends the
                // close look at the pig.
                CameraAt(In(610, 42.3f));
                NpcIn(AreaDepartmentB1F, NpcLady, 450, -70, RIGHT);
                break;
            case EventPart6:
                PlayerAt(new(-1050, 10400), DOWN);
                Npc(NpcHl, -1800, 10400, RIGHT);
                RodImage(NpcOf(NpcHl), RodIDHl);
                HisCorner();
                break;
            case EventPart7:
                PlayerAt(atCape, UP);
                // If EventTalk1 has not waited on this object, the array is still empty rather
                // than null, and there is nothing to remove.
                TakeAway(hisThings);
                Npc(NpcHl, -2350, 11530, UP);
                break;
            case EventPart8:
                PlayerAt(atCape, UP);
                Rod(NpcOf(NpcHl), false);
                break;
            case EventPart9:
                PlayerAt(atRodShop, UP);
                CrowdIn(AreaDepartment2F, [new(NpcShop, 70.8f, 445.5f), new(NpcShop2, 215, 280, LEFT)]);
                HangPhoto(In(-130, 270));
                break;
        }
    }

    /// <summary>
    /// Matches the pair of event and mark. A case with a discard for the mark, as in part 7,
    /// answers to whatever mark number comes.
    /// </summary>
    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            // The rod suits everybody. Meanwhile the pig gets lost.
            case (EventPart3, 0):
                // The rod changes hands through the marks: player to NpcShop at 0, NpcShop to
                // NpcShop2 at 2, and back to the player at 3. It is taken from one holder before
                // the next one shows it, so it is not seen twice.
                Rod(player, false);
                RodImage(NpcOf(NpcShop), RodID);
                break;
            // Copies the answer at once, because mark 2 overwrites the field. Answer 1 leads to
            // branch 1 until then, any other answer to branch 2.
            case (EventPart3, 1): _choiceNum = Answer; break;
            case (EventPart3, 2):
                Rod(NpcOf(NpcShop), false);
                Hide(pig);
                NpcIn(AreaDepartment2F, NpcShop2, 612, 315, LEFT);
                RodImage(NpcOf(NpcShop2), RodID);
                // From here on GetMessageBranch returns 2, whatever the player answered before.
                _choiceNum = 0;
                break;
            case (EventPart3, 3):
                Rod(NpcOf(NpcShop2), false);
                Rod(player, true);
                RodSkin(RodID);
                Place(NpcOf(NpcShop2), In(215, 280), LEFT);
                Face(player, DOWN);
                break;
            case (EventPart3, 4): Hide(NpcOf(NpcShop2)); break;

            case (EventPart5, 0):
                PigFollows();
                PigAt(In(536, 27), RIGHT);
                CameraAt(In(610, 42.3f));
                break;
            case (EventPart7, _):
                // Camera and fish share this point, so the fish comes up in the middle of the
                // view. Move both together.
                CameraAt(new(-2915, 11771));
                Run(LordSurfaces(FishBossID, new(-2915, 11771)));
                break;

            case (EventPart8, 0):
                // The spread joins the row of four suits with the man they have come for, who
                // stands at -2230, 11350.
                Crowd([.. _kuroNpc, new(NpcHl, -2230, 11350)]);
                CameraAt(new(-2230, 11350));
                Face([player, pig], DOWN);
                break;
            // The same four ids close in on the man at -2230, 11350: Monday 64 to his left and
            // Thursday 64 to his right, both facing him, Tuesday and Wednesday 64 below him and
            // looking up.
            case (EventPart8, 1): Crowd(posing); break;
            case (EventPart8, 2): Run(Photo(PhotoID)); break;
            case (EventPart8, 3): Run(WhiteFadeOut()); break;
            case (EventPart8, 4): PhotoGone(); break;
            // The suit comes at the mark after PhotoGone, so the photo sequence of marks 2 to 4
            // runs with him in his own clothes.
            case (EventPart8, 5): Skin(NpcHl, Skins.BlackSuit(NpcHl)); break;
            case (EventPart8, 6):
                PlayerAt(new(-2239, 10985), UP);
                // The row and the posing group hold the same ids, so hiding the row's ids covers
                // the suits wherever mark 1 has put them.
                Hide([.. All(_kuroNpc), .. All(NpcHl, NpcHat, NpcGlasses)]);
                // Has to follow the Hide above, since Monday is among those hidden there and is
                // the one suit who stays to talk.
                Npc(MONDAY_ID, -2236, 11085, DOWN);
                break;
        }
    }

    /// <summary>
    /// Looks at the cue word alone and ignores the event id, so a word does the same in whichever
    /// event uses it. A new cue needs a word not yet taken here.
    /// </summary>
    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "regular":
                Npc(NpcWaiting, -950, 10400, LEFT);
                Sit(NpcOf(NpcWaiting), false);
                break;
            case "stare":
                CameraSize(240);
                // Aims 80 below the pig's position at this moment. The point is computed once, so
                // it does not move with the pig.
                CameraTo(pig.GetPos() - new Vector2(0, 80));
                break;
            case "blink": Run(Blink()); break;
            case "wide":
                CameraSize();
                CameraAt(In(610, 42.3f));
                break;
            case "tag": Put("price-tag", pig.GetPos() + new Vector2(-24, -6)).OnLayer(MapLayer.FRONT); break;
            case "closer":
                PlayerAt(new(-1790, 10270), UP);
                CameraAt(new(-1780, 10330));
                break;
            case "strangers":
                Crowd([new(NpcHat, -2230, 10760, UP), new(NpcGlasses, -2165, 10740, UP)]);
                // Both men walk 390 upwards, from 10760 to 11150 and from 10740 to 11130, with the
                // same last argument. They therefore keep their distance and arrive together.
                Walk(NpcOf(NpcHat), new(-2230, 11150), 1.5f);
                Walk(NpcOf(NpcGlasses), new(-2165, 11130), 1.5f);
                break;
        }
    }

    public override int GetMessageBranch()
    {
        Log.Debug($"メイン48：分岐チェック{_choiceNum}");
        // Just the value 1 gives branch 1. The 0 set at mark 2 of part 3 and any other answer give
        // branch 2.
        return _choiceNum == 1 ? 1 : 2;
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart3: Point(EventType.SHOP, ShopEventId, true); break;
            case EventPart5: Give(ItemID); break;
            case EventPart7: ShadowGone(); break;
            case EventPart8:
                Spawner(SpawnerNormal, NONE);
                Spawner(SpawnerBoss, INACTIVE);
                break;
        }
    }

    /// <summary>The mannequin shuts its eye for a moment.</summary>
    IEnumerator<Wait> Blink()
    {
        // The lid is laid over the pig's eye by an offset from where the pig stands now. The pig
        // must hold still until the wait of 0.3 is over, or the lid will hang beside it.
        var lid = Put("pig-eyelid", pig.GetPos() + new Vector2(18.4f, -19.4f)).OnLayer(MapLayer.FRONT);
        yield return 0.3f;
        lid.TakeAway();
    }

    /// <summary>
    /// Puts out new props at each call and returns them. A caller that wants to remove them later
    /// has to keep the array.
    /// </summary>
    Prop[] HisCorner() =>
        [PutIn(OUTSIDE, "ice-hole", new(-1725, 10350)).OnLayer(MapLayer.FISH), PutIn(OUTSIDE, "crossed-out-list", new(-1870, 10350))];

    /// <summary>Puts up a photo of the player, with the outfit and rod that he has now.</summary>
    void HangPhoto(Vector2 foot)
    {
        Put("photo-stand", foot);
        // The picture's name is built from the constant, which gives "3230_d" whatever rod the
        // player carries.
        Put($"{RodID}_d", foot + new Vector2(-26, 92)).Turned(-12).Raised(95);
        // Without a front sprite for the body the player's picture is left out, while the stand
        // and the rod still appear.
        if (user.systemData.GetBodySkinFrontSprite() is { } self) Put(self.Name, foot + new Vector2(-52, 112)).Scaled(1.1f).Raised(70);
    }
}
