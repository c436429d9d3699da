/*
 * Stages the scenes of the five exams: OnStart sets an event's opening picture, OnMark changes it
 * at numbered points, and OnCue answers named cues with small gestures and props. Marks also drive
 * the judging, through ChoicesCheck, KickOutHouse and ResetBoss, whose results in IsEventClear,
 * _isEndFlg and the event states decide what OnEnd does and which events can come again. Actors
 * that a scene brings in are placed before NpcOf looks them up to seat or hide them. The fields
 * dust and askedAbout keep a prop from the step that makes it for the cues that change it later.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

// Who stands where in the manor's scenes, and what happens between their lines.
public sealed partial class MAIN_46_EVENT
{
    /// <summary>
    /// HandOutInstruments reads this table too: the position places the instrument and the NPC
    /// number chooses it, so a new number here may change what is played.
    /// </summary>
    static readonly Actor[] _npcOrchestra =
    [
        new(1476, 951, 1463), new(1477, 1053, 1463), new(1478, 1121, 1463), new(1479, 1190, 1463), new(1480, 1156, 1362),
        new(1481, 1088, 1362), new(1482, 1667, 1463), new(1483, 1768, 1431), new(NpcTriangle, 1938, 1362),
    ];

    /// <summary>The audience. Those who face the stage have standing tickets; those at the sides sit.</summary>
    static readonly Actor[] _npcOrchestraMob =
    [
        new(1486, 886, 1066, UP), new(1487, 2099, 1116, LEFT), new(1488, 1451, 769, UP), new(1489, 1406, 769, UP),
        new(NpcSleeper, 720, 1116, RIGHT), new(1491, 1525, 930, UP), new(1492, 2101, 1294, LEFT), new(1493, 2101, 1248, LEFT),
        new(1494, 1087, 823, UP), new(NpcStanding, 1907, 881, UP), new(1496, 1663, 931, UP),
    ];

    /// <summary>
    /// Points that more than one step uses, so that a scene returns exactly to where it was: part 2
    /// starts and ends its visit at changingRoomDoor, and part 24 comes back from the memories to
    /// teaTable.
    /// </summary>
    static readonly Vector2 changingRoomDoor = In(-1768, 888), lakeLanding = In(0, -2045), hall = In(138.8f, 771.5f), teaTable = In(3196.1f, -793.75f);

    /// <summary>What the conductor conducts while he has nobody else.</summary>
    Prop? dust;

    /// <summary>What the questioner holds up while she asks about it.</summary>
    Prop? askedAbout;

    protected override void OnStart(int eventID)
    {
        // Parts 3 to 6 have consecutive IDs, 15603 to 15606, and are all played in the maid's
        // dress. It is put on here, before the switch, so none of their cases has to do it; mark 1
        // of part 6 ends it.
        if (eventID is >= EventPart3 and <= EventPart6) player.ChangeBodySkin(SkinIdMaid);
        switch (eventID)
        {
            case EventPart1: PlayerAt(In(-1020, 1845), UP); break;
            case EventPart2:
                PlayerAt(changingRoomDoor, UP, pigFaces: true);
                CrowdIn(AreaSioHouseBf, [new(NpcMaidRookie, -1888, 1882, DOWN, SkinIdCoat)]);
                break;
            case EventPart3:
                PlayerAt(In(88, 2000), RIGHT);
                CameraAt(In(88, 2034));
                break;
            case EventPart4:
                MakeRoom(In(880, 2027));
                PlayerAt(In(880, 2027), UP);
                break;
            case EventPart5: PlayerAt(In(-2925, -7), DOWN); break;
            case EventPart6:
                PlayerAt(In(-2790, 180), UP);
                InHouse(NpcMag, -2924, 180, RIGHT);
                break;

            case EventPart7:
                PlayerAt(In(-2785, 2630), UP);
                _isEndFlg = false;
                break;
            case EventPart8:
                PlayerAt(In(-2785, 2630), UP);
                InHouse(NpcCal, -2785, 2730, DOWN);
                break;

            case EventPart9:
                // Outdoor positions are given as they are, while those inside the house go through
                // In. Kal is tilted by 90 from the start, and the cue "pink" brings her back to 0.
                PlayerAt(new(-5030, 10250), LEFT, distance: 100);
                PigAt(new(-4870, 10250), LEFT);
                Tilt(NpcOf(NpcKal), 90, 0);
                break;
            case EventPart10: PlayerAt(In(135, 2160), UP); break;
            case EventPart11:
                PlayerAt(In(135, 2160), UP);
                InHouse(NpcKal, 135, 2260, DOWN);
                // ChoicesCheck only ever sets this flag. Left over from an earlier exam, it would
                // make mark 3 and OnEnd treat this tea as one that ended with the player thrown
                // out.
                _isEndFlg = false;
                break;
            case EventPart12: SitDownToTea(); break;

            case EventPart13:
                PlayerAt(In(1428, 1045), UP);
                Put("slanting-sunbeam", In(1550, 1110)).OnLayer(MapLayer.FRONT);
                dust = Put("orchestra-of-dust", In(1560, 1150)).OnLayer(MapLayer.FRONT);
                break;
            case PieceCheckEvent3:
                InHouse(NpcSleeper, 720, 1116, DOWN);
                Sit(NpcOf(NpcSleeper));
                break;
            case EventPart14: PlayerAt(In(1294, -60), UP, pigFaces: true); break;
            case EventPart15:
                PlayerAt(In(1294, -60), UP);
                // The count lives on in the object between attempts, so a retaken exam must start
                // from zero or old mistakes would add to the new ones.
                _questionWrongNum = 0;
                break;
            case EventPart16:
                PlayerAt(In(1428, 1045), UP);
                InHouse(NpcBer, 1428, 1247, DOWN);
                InHouse(NpcStanding, 1580, 1090, UP);
                break;
            case EventPart17:
                MakeRoom(In(1428, 1100), 750);
                PlayerAt(In(1325, 1405), RIGHT, pig: 0);
                Sit(player);
                Put("thing/stool f=#4A7FC8", In(1318, 1374)).Raised(-30);
                PigAt(In(1325, 1335), UP);
                InHouse(NpcBer, 1428, 1247, UP);
                CrowdIn(AreaSioHouse1F, _npcOrchestraMob);
                // Facing settles the seat as well: 1486 faces UP and stands, 1487 faces LEFT and
                // sits. Turning a guest in the table therefore also changes whether he sits.
                foreach (var guest in _npcOrchestraMob) Sit(NpcOf(guest.Npc), guest.Facing is not UP);
                CameraAt(In(1325, 1250));
                break;

            case EventPart18: PlayerAt(hall, UP, pigFaces: true); break;
            case EventPart19: PlayerAt(In(-1021, 926), UP, pigFaces: true); break;
            case EventPart20: PlayerAt(In(-1018, -300), UP); break;
            case EventPart21:
                PlayerAt(In(0, -700), UP);
                CameraAt(In(-34, -700));
                Face([player, pig], DOWN);
                PutCatch(In(104, -742));
                // ResetBoss sets this to true again when the fish goes back and the exam starts
                // over.
                world.ChangeFishAreaJudge(false);
                break;
            case EventPart22:
                PlayerAt(In(0, -700), DOWN);
                CameraAt(In(0, -1010));
                break;
            case EventPart23 or EventPart25: PlayerAt(In(0, 250), UP); break;
            case EventPart24:
                PlayerAt(In(3101, -837.5f), RIGHT, pig: 0);
                Sit(player);
                PigAt(In(3291.2f, -831.8f), LEFT);
                CameraAt(teaTable);
                InHouse(NAT_ID, 3197.3f, -750.8f, DOWN);
                break;
        }
    }

    /// <summary>
    /// An underscore takes any mark of that event, so a mark added to its text would repeat the
    /// same step. A pair without a case, or one whose condition fails, does nothing.
    /// </summary>
    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, 0): PlayerAt(In(-1888, 1762), UP); break;
            // The dress changes hands while the two stand face to face: the player puts on the
            // maid's outfit and the rookie goes from SkinIdCoat to SkinIdMob. OnEnd then gives the
            // matching item.
            case (EventPart2, 1):
                player.ChangeBodySkin(SkinIdMaid);
                Skin(NpcMaidRookie, SkinIdMob);
                Face(player, DOWN);
                break;
            case (EventPart2, 2): PlayerAt(changingRoomDoor, UP, pigFaces: true); break;
            case (EventPart3, _): ChoicesCheck(); break;
            case (EventPart6, 0): CrowdIn(AreaSioHouse1F, [new(NpcMaidRookie, -2924, 813.2f, DOWN, SkinIdMob)]); break;
            case (EventPart6, 1):
                player.SetBodySkin(null);
                Hide(NpcOf(NpcMaidRookie));
                break;

            case (EventPart7, 0):
                PlayerAt(In(-2618, 2832), UP);
                CrowdIn(AreaSioHouse1F, [new(NpcCal, -2618, 3019), new(NpcCock1, -2749, 2930, UP), new(NpcCock2, -2489, 2930, UP)]);
                break;
            // Branch 1 holds while the event's count is 0, and only then does the answer matter.
            // On a later visit the branch is 2, the choice is skipped and mark 2 sets the pass
            // itself.
            case (EventPart7, 1) when GetMessageBranch() != 2: ChoicesCheck(); break;
            case (EventPart7, 2):
                Area(OUTSIDE);
                PlayerAt(new(-4607, 8449), DOWN);
                if (GetMessageBranch() == 2) world.IsEventClear = true;
                // Cal comes outside only for a player who has passed. After a wrong answer on the
                // first visit IsEventClear is false, and the player stands there without him.
                if (world.IsEventClear) Npc(NpcCal, -4607, 8580, UP);
                break;

            case (EventPart9, _): Hide(NpcOf(NpcKal)); break;
            // Each mark of this event throws the player out and sets IsEventClear to false, so a
            // mark in the text for a passed outfit would undo the verdict.
            case (SkinCheckEvent, _): KickOutHouse(); break;
            case (EventPart10, _): PlayerAt(In(135, 2011), DOWN); break;
            case (EventPart11, 0): pig.SetBodySkinRibbon(); break;
            case (EventPart11, 1): SitDownToTea(); break;
            case (EventPart11, 2): ChoicesCheck(); break;
            // Being thrown out does not fail this event: KickOutHouse has set IsEventClear to
            // false, and this puts it back to true. The flag stays set, so OnEnd does not mark
            // part 12 as complete, and the tea can still be had there.
            case (EventPart11, 3) when _isEndFlg: world.IsEventClear = true; break;

            case (EventPart13, 0):
                InHouse(NpcBer, 1850, 1247, LEFT);
                Put("thing/scorescrap", In(1816, 1240)).OnLayer(MapLayer.FRONT);
                break;
            case (EventPart13, 1): PlayerAt(In(1428, 775), DOWN); break;
            // The right answer is 1 at marks 0, 2 and 5, and 2 at marks 1, 3 and 4. Giving the
            // same answer six times makes three mistakes, one more than QuestionWrongNum allows,
            // so it fails either way.
            case (EventPart15, 0 or 2 or 5) when Answer == 2: _questionWrongNum++; break;
            case (EventPart15, 1 or 3 or 4) when Answer == 1: _questionWrongNum++; break;
            case (EventPart15, 6): KickOutHouse(); break;

            case (EventPart17, 0): ChoicesCheck(); break;
            // The musicians must be there before they are seated and given instruments. The later
            // marks undo this one step at a time: mark 3 gets them up and mark 4 takes back the
            // zoom.
            case (EventPart17, 1):
                CrowdIn(AreaSioHouse1F, _npcOrchestra);
                Sit(All(_npcOrchestra));
                HandOutInstruments();
                Zoom(770);
                break;
            case (EventPart17, 2): Sit(player, false); break;
            case (EventPart17, 3): Sit(All(_npcOrchestra), false); break;
            case (EventPart17, 4): ZoomBack(); break;
            case (EventPart17, 5):
                PlayerAt(In(680, 800), LEFT, pigFaces: true);
                PigAt(In(750, 770), LEFT);
                break;

            case (EventPart19, 0): InHouse(NAT_ID, -621, 1026, LEFT); break;
            case (EventPart20, _):
                Area(AreaLastTest);
                PlayerAt(lakeLanding, UP);
                Put("lake-note", lakeLanding + new Vector2(130, -20));
                break;
            case (EventPart22, _): FishShadowStartImmediate(); break;
            case (EventPart23, 0):
                Area(AreaSioHouse1F);
                PlayerAt(In(-1018, -400), UP);
                InHouse(NAT_ID, -1018, -300, DOWN);
                break;
            case (EventPart23, 1):
                Hide(NpcOf(NAT_ID));
                CameraAt(In(-1018, -400));
                break;
            case (EventPart24, _): Remember(mark); break;

            // Mark 0 only shows the fish back in the lake. Mark 1 makes it true: ResetBoss resets
            // the event states, sets up the spawner again and calls ShadowGone to end the staged
            // shadow.
            case (EventPart25 or EventFishSellMessage, 0):
                if (world.nowAreaID != AreaLastTest) Area(AreaLastTest);        // the fish may have been sold anywhere
                PlayerAt(lakeLanding, UP);
                FishShadowStartImmediate();
                break;
            case (EventPart25 or EventFishSellMessage, 1): ResetBoss(); break;
        }
    }

    /// <summary>Natori tells of the party to which nobody came.</summary>
    void Remember(int mark)
    {
        // The marks lead through one continuous memory: 0 and 1 on the house's first floor, 2 in
        // Sio's room, 3 and 4 on the first floor again, and 5 back at the tea table. Where a mark
        // changes the area, it sets the MEMORY weather after that.
        switch (mark)
        {
            case 0:
                Weather(AreaData.WeatherType.MEMORY);
                CrowdIn(AreaSioHouse1F,
                [
                    new(NpcSioLolita, -1250, 2305), new(NpcMag, -1425, 2325), new(NpcCal, -1190, 2400), new(NpcCock1, -1140, 2400), new(NpcCock2, -1090, 2400),
                ]);
                CameraAt(In(-1250, 2305));
                break;
            case 1:
                MakeRoom(In(1326, 1415), 700);
                CrowdIn(AreaSioHouse1F, [new(NpcSioLolita, 1326, 1415, RIGHT), new(NpcBer, 1342, 1465)]);
                CameraAt(In(1326, 1415));
                break;
            case 2:
                Area(AreaSioRoom);
                Weather(AreaData.WeatherType.MEMORY);
                CrowdIn(AreaSioRoom, [new(NpcSioLolita, -134, 1140, UP), new(NpcKal, -90, 1090, UP)]);
                CameraAt(In(-134, 1140));
                break;
            case 3:
                Area(AreaSioHouse1F);
                Weather(AreaData.WeatherType.MEMORY);
                MakeRoom(In(136, 1150), 700);
                CrowdIn(AreaSioHouse1F, [new(NpcSioLolita, 136, 1250, UP), new(NAT_ID, 74, 1216, UP)]);
                CameraAt(In(136, 1250));
                Spot(EventObj2, false);
                break;
            // SIO_ID gets the very place and facing that mark 3 gave the little one, so she seems
            // to grow up on the spot.
            case 4:
                Hide(NpcOf(NpcSioLolita));
                InHouse(SIO_ID, 136, 1250, UP);
                break;
            // Puts back what the memories borrowed: the weather, the EventObj2 spot that mark 3
            // switched off, and Natori, who returns to the same seat that OnStart gave him.
            case 5:
                Weather(AreaData.WeatherType.NONE);
                InHouse(NAT_ID, 3197.3f, -750.8f, DOWN);
                CameraAt(teaTable);
                Hide(NpcOf(SIO_ID));
                Spot(EventObj2, true);
                break;
            case 6:
                PlayerAt(hall, DOWN);
                BothSit(false);
                InHouse(NAT_ID, 320, 780, LEFT);
                Put("laden-tray", In(256, 756)).Scaled(0.8f).OnLayer(MapLayer.FRONT);
                break;
        }
    }

    /// <summary>
    /// The event ID is not looked at, so a cue name has one meaning throughout the chapter. A name
    /// without a case does nothing.
    /// </summary>
    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "trips":
                Tilt(NpcOf(NpcMaidRookie), -50, 0.3f);
                Put("broken-plate", In(-2700, 260));
                break;
            case "steady": Tilt(NpcOf(NpcMaidRookie), 0, 0.3f); break;
            case "pink": Tilt(NpcOf(NpcKal), 0, 0.2f); break;
            // Only the start of part 13 makes this prop; without it the cue has no effect.
            case "softly": dust?.Rise(26, 2); break;
            case "tag": Put("price-tag", In(136, -716)).OnLayer(MapLayer.FRONT); break;
            case "cake": Put("beige-cake", In(136, 2530)).Raised(40); break;
            case "board": Put("price-board", In(1400, 20)); break;
            // Has to come before "plush" and "emptyHand", which change or remove this same prop
            // and do nothing while the field is null.
            case "cookie": askedAbout = Holds(NpcOf(NpcQuestioner), $"{StoryItem.SioCookie}", new(40, -8)).Scaled(0.6f); break;
            case "plush": askedAbout?.Shows($"{StoryItem.SharkPlush}"); break;
            case "emptyHand": askedAbout?.TakeAway(); break;
            case "egg": Put("broken-egg", In(-1290, 2230)); break;
        }
    }

    /// <summary>
    /// Takes bare house coordinates; the numbers must not be passed through In, as they are for
    /// PlayerAt or Put.
    /// </summary>
    void InHouse(int npc, float x, float y, Direction facing) => NpcIn(AreaSioHouse1F, npc, x, y, facing);

    /// <summary>The fish of the last exam looks at its catchers.</summary>
    void PutCatch(Vector2 place)
    {
        Put("fishbowl", place);
        PutFish(FishBossID, place + new Vector2(0, 48)).Scaled(0.45f).OnLayer(MapLayer.FRONT);
    }

    /// <summary>
    /// Shared by mark 1 of part 11 and the start of part 12, so both teas look alike. OnEnd of
    /// either event gets player and pig up again.
    /// </summary>
    void SitDownToTea()
    {
        PlayerAt(In(18, 2590), RIGHT);
        InHouse(NpcKal, 255, 2590, LEFT);
        CameraAt(In(135, 2560));
        BothSit(true);
        Sit(NpcOf(NpcKal));
    }

    void HandOutInstruments()
    {
        foreach (var musician in _npcOrchestra)
        {
            // The triangle is tested first because 1484 is even and would otherwise get a trumpet.
            // Of the others, 1476 gets a trumpet, 1477 a violin and so on, which makes four of
            // each.
            var (picture, scale) = musician.Npc == NpcTriangle ? ("triangle", 0.8f) : (musician.Npc % 2 == 0 ? "thing/trumpet" : "thing/violin", 0.55f);
            Put(picture, In(musician.X + 22, musician.Y - 22)).Scaled(scale).OnLayer(MapLayer.FRONT);
        }
    }

    /// <summary>The smallest lord of all, and still there. Its shadow alone would be lost in so large a lake.</summary>
    void FishShadowStartImmediate()
    {
        // Shadow, glow and fish share this one point so that they read as a single creature. Both
        // users end it with ShadowGone: part 22 in OnEnd, part 25 and the sale through ResetBoss.
        Vector2 place = In(0, -1060);
        Run(direction.StartEventFishShadowImmediate(FishBossID, place, inside: true));
        Glow(place).Faded(0.5f);
        PutFish(FishBossID, place).Scaled(1.3f).OnLayer(MapLayer.FRONT).Object.TurnTo(9, 0.35f).Ease(Ease.InOutSine).Swing();
    }
}
