/*
 * Stages chapter 62 by answering the hooks of its base class Parade. OnWait sets the castle,
 * fishing spawners and rods for the event at hand, OnStart places people and props, OnMark and
 * OnCue carry the scene on, and OnEnd clears up. Later steps build on earlier ones: the basin's
 * fish, the shadow, the office memory and the closing parade need their marks in rising order.
 * Longer steps run as coroutines, and those defined here call Resume when they are through.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 62: HL has put a white box in place of the castle and hurries its fish until they turn black. Everybody comes to help.</summary>
public sealed class MAIN_62_EVENT() : Parade(EventObjEd)
{
    /// <summary>
    /// The hooks switch on these numbers, apart from OnCue. A number without a case in a hook does
    /// nothing there, so a new event needs a case in each hook that should act on it.
    /// </summary>
    const int
        EventPart1 = 17201, EventPart2 = 17202, EventPart3 = 17203, EventPart4 = 17204, EventPart5 = 17205, EventPart6 = 17206, EventPart7 = 17207,
        EventPart9 = 17209, EventFish = 17221, EventBossWin = 17222, EventBlock = 17224, EventTalkHl1 = 17232, EventTalkHl2 = 17233, EventTalkNpc = 17249;

    /// <summary>
    /// Spot switches these scene objects on and off, except EventObjEd, which goes to Parade's
    /// constructor.
    /// </summary>
    const int EventObjResort = 17211, EventObjEd = 17212, EventObjSweets = 17213, EventObjNonSweets = 17214, EventObjNonSweets2 = 17215, EventObjCastle = 19997;

    /// <summary>トキタ; ワッ, キャッ and オット; the three who used to jump the queue; somebody who always sits.</summary>
    const int NpcHl = StoryCast.Tokita, NpcMob1 = 268, NpcMob2 = 269, NpcMob3 = 270, NpcOji1 = StoryCast.Gorio,
        NpcOji2 = StoryCast.Wari, NpcOji3 = StoryCast.Komi, NpcKal = StoryCast.Kal;

    /// <summary>The popcorn seller; a father who used to say "not long now", and his child.</summary>
    const int NpcSeller = StoryCast.Uriko, NpcFather = 1323, NpcChild = 1324;

    /// <summary>
    /// FishBossID1 serves both the shadow of part 4 and the display of part 6, so the two show the
    /// same fish.
    /// </summary>
    const int FishBossID1 = 953, SpawnerDarkFish = 256, SpawnerBoss = 257, SpawnerSio = 258, RodIdHl = StoryItem.HlRod,
        AreaHlResort = 1613, AreaHl = StoryRoom.HlOffice;

    /// <summary>The park's own fishing spots, shut while the dark fish are about.</summary>
    static readonly int[] _spawnerNormalList = [97, 98, 99, 137, 138];

    /// <summary>Who comes to fish along the moat, and with which rod; 0: as he is.</summary>
    static readonly (Actor Place, int Rod)[] _helperNpc =
    [
        (new(UMI_ID, 6656, -7328, UP), 3012), (new(1119, 6588, -7396, UP), 3016), (new(1118, 6656, -7396, UP), 3017), (new(1101, 6724, -7396, UP), 3018),
        (new(TETRA_ID, 7282, -5218, LEFT), 3013), (new(NOA_ID, 7358, -5512, LEFT), 3988), (new(NEON_ID, 7279, -5099, LEFT), 3019),
        (new(PELU_ID, 7419, -5408, UP), 3037), (new(POD_ID, 7419, -5303, LEFT), 3989), (new(1065, 7468, -5047), 0), (new(1049, 7400, -5047), 0),
        (new(SIO_ID, 6000, -5216, RIGHT), 3994), (new(180, 6039, -4975, RIGHT), 3067), (new(181, 6039, -5089, RIGHT), 3064),
        (new(NpcKal, 6032, -5391, RIGHT), 3068), (new(183, 5872, -5580), 3065),
        (new(WEDNESDAY_ID, 5883, -4947, LEFT), 3004), (new(1045, 5815, -4913, RIGHT), 0), (new(1051, 5815, -4981, RIGHT), 0),
        (new(THURSDAY_ID, 5725, -5437, LEFT), 3005), (new(1052, 5657, -5403, RIGHT), 0), (new(1066, 5657, -5471, RIGHT), 0),
        (new(NAT_ID, 5745, -5137, LEFT), 3010), (new(1061, 5677, -5103, RIGHT), 0), (new(1059, 5677, -5171, RIGHT), 0),
        (new(3008, 6667, -4492), 3007), (new(KEN_ID, 6354, -4619), 3110), (new(OTO_ID, 6540, -4493), 3025),
        (new(187, 6898, -4555), 3093), (new(155, 6830, -4555), 3093), (new(1080, 6506, -4342), 0), (new(1083, 6574, -4342), 0),
    ];

    /// <summary>The office years ago: who goes for cake at the first call, and who at the second.</summary>
    static readonly Actor[]
        _hlNpc1 = [new(137, 101, 824, UP), new(138, 375, 481, UP), new(139, -36, 1163, UP)],
        _hlNpc2 = [new(140, -36, 824, UP), new(141, 101, 481, UP), new(142, 238, 481, UP), new(143, 101, 1163, UP), new(144, 375, 1163, UP)];

    /// <summary>The four who join every queue.</summary>
    static readonly Actor[] queuers = [new(41, 7490, -6170, RIGHT), new(42, 7560, -6200, LEFT), new(43, 7490, -6270, RIGHT), new(44, 7560, -6300, LEFT)];

    /// <summary>
    /// OnStart uses moat and parkRoad to make room, and a later cue aims the camera at the same
    /// point, so moving one of them shifts both together.
    /// </summary>
    static readonly Vector2 seller = new(66, -252), moat = new(5900, -5620), parkRoad = new(6656, -6500);

    /// <summary>The props of the fish in the basin, until these get out.</summary>
    readonly List<Prop> inTheBasin = [];

    /// <summary>How many kinds of fish the player has met.</summary>
    public override string GetUniqueMessage() => $"{user.fishData.GetFishIDList().Count}";

    protected override void OnWait(int eventID)
    {
        // Stands before the switch because it holds for whichever event is waiting: the castle is
        // hidden once part 1 is over and until part 7 is. Inside part 7, mark 6 shows it again
        // ahead of the parade.
        if (IsOver(EventPart1) && !IsOver(EventPart7)) Spot(EventObjCastle, false);
        switch (eventID)
        {
            case EventPart4 or EventPart5 or EventPart6: DarkFishComes(EventCategory.INSTANT); break;
            // The same spawner as for the parts above, but marked MAIN instead of INSTANT.
            case EventFish: DarkFishComes(EventCategory.MAIN); break;
            case EventBossWin:
                // The boss's spawner comes on top of the dark fish, and OnEnd of this same event
                // shuts both.
                DarkFishComes(EventCategory.INSTANT);
                MarkedSpawner(SpawnerBoss);
                break;
            case EventTalkHl1 or EventTalkHl2: RodImage(Who(NpcHl), RodIdHl); break;
            // Renews only rods and posture; the helpers' places are set at mark 0 of part 5.
            case EventTalkNpc: HelpersTakeRods(); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(144, -130), DOWN);
                Npc(NpcSeller, seller.X, seller.Y, UP);
                // Placed relative to the seller, at 66 + 72 = 138 and -252 - 30 = -282, so the
                // tray follows if her point is changed.
                Put("event/popcorn-tray", seller + new Vector2(72, -30));
                break;
            case EventPart2:
                PlayerAt(new(6656, -6705), UP);
                MakeRoom(new(6656, -6900), 600);
                Crowd([new(NpcFather, 6632, -6570, RIGHT), new(NpcChild, 6704, -6570, LEFT)]);
                CameraAt(new(6656, -5000));
                break;
            case EventPart3: PlayerAt(In(0, -110), UP); break;
            case EventPart4:
                PlayerAt(new(6656, -5125), DOWN);
                MakeRoom(new(6656, -5125));
                // Room is made here too because the cue "moat" brings the player to (5700, -5560),
                // far from where the part opens.
                MakeRoom(moat, 450);
                Crowd([new(NpcMob1, 5818, -5640, RIGHT), new(NpcMob2, 5872, -5580), new(NpcMob3, 7496, -6011, LEFT)]);
                break;
            case EventPart5:
                PlayerAt(parkRoad, UP);
                MakeRoom(parkRoad);
                Npc(UMI_ID, 6656, -6390, DOWN);
                // OnEnd of part 4 switched this spawner off; part 5 turns it on again.
                Spawner(SpawnerSio, ACTIVE);
                break;
            case EventPart6:
                PlayerAt(In(-40, 790), DOWN);
                NpcIn(AreaHlResort, NpcHl, 90, 790, DOWN);
                CameraAt(In(0, 675));
                break;
            case EventPart7:
                PlayerAt(In(-130, 530), DOWN);
                NpcIn(AreaHlResort, NpcHl, 20, 530, DOWN);
                Put("lord/メガネモチノウオa", In(0, 290)).Scaled(0.6f);
                // Lies on the same spot as the fish above but raised by 5, and fades out, so that
                // the first one is left to be seen.
                Put("lord/せかせかのヌシa", In(0, 290)).Scaled(0.6f).Raised(5).Fade(0, 5).Delay(3);
                Snore(In(-90, 350));
                CameraAt(In(0, 322.5f));
                Rod(Who(NpcHl), false);
                BgmStop();
                break;
            case EventPart9: AtTheGate(); break;
        }
    }

    /// <summary>
    /// Marks count from 0 within each event. An underscore takes any mark, so the step of part 2 or
    /// part 6 would run again if a second mark came.
    /// </summary>
    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, _):
                Crowd([new(SIO_ID, 6656, -7234, UP), new(MONDAY_ID, 6588, -7302, UP), new(TUESDAY_ID, 6656, -7302, UP), new(WEDNESDAY_ID, 6724, -7302, UP)]);
                break;

            case (EventPart3, 0): NpcIn(AreaHlResort, NpcHl, 0, 730, UP); break;
            case (EventPart3, 1): Run(Reflection()); break;
            case (EventPart3, 2): Run(WhiteFadeOut()); break;
            case (EventPart3, 3):
                // The fish go while the screen is still white from mark 2; without that mark the
                // player would see them vanish.
                TakeAway(inTheBasin);
                Run(WhiteFadeIn());
                break;

            // FishAttackStart moves this shadow at mark 1 and OnEnd removes it, so it has to be
            // made first.
            case (EventPart4, 0): Run(FishShadow(FishBossID1, new(6000, -5630), rotation: 180)); break;
            case (EventPart4, 1): Run(FishAttackStart()); break;

            case (EventPart5, 0):
                // People are placed before HelpersTakeRods runs, since that looks each of them up
                // with Who.
                Crowd(_helperNpc.Select(helper => helper.Place));
                HelpersTakeRods();
                CameraAt(new(7370, -5300));
                break;
            case (EventPart5, 1):
                Place(player, new(7485, -6060), DOWN);
                PigAt(new(7553, -6060), DOWN);
                Crowd([new(NpcOji2, 7486, -6172, UP), new(NpcOji1, 7546, -6240, UP), new(NpcOji3, 7486, -6308, UP)]);
                RodImage(Who(NpcOji1), 3008);
                RodImage(All(NpcOji2, NpcOji3), 3007);
                break;
            case (EventPart5, 2):
                Crowd([new(MONDAY_ID, 5510, -5191, RIGHT), new(TUESDAY_ID, 5510, -5241, RIGHT)]);
                // Moves the three of mark 1 away before the queuers arrive, as both use the same
                // ground: NpcOji2 stood at (7486, -6172) and the first queuer comes to (7490,
                // -6170).
                Crowd([new(NpcOji1, 7898, -4730, UP), new(NpcOji2, 7966, -4730, UP), new(NpcOji3, 7830, -4730, UP)]);
                Sit(All(NpcOji1, NpcOji2, NpcOji3));
                Crowd(queuers);
                CameraAt(new(7540, -6180));
                break;

            case (EventPart6, _): Run(BossDisplayEvent()); break;

            // トキタ has eaten the cakes, and remembers a three o'clock that she did not hear.
            case (EventPart7, 0):
                Spot(EventObjSweets, false);
                Spot(EventObjNonSweets, true);
                CameraAt(In(40, 620));
                break;
            case (EventPart7, 1):
                // The area changes before the In calls below, whose numbers belong to the office:
                // 238, 824 is where トキタ is placed, where room is made and where the camera looks.
                Area(AreaHl);
                MakeRoom(In(238, 824), 1200);
                Hide([pig, player]);
                CrowdIn(AreaHl, [.. _hlNpc1, .. _hlNpc2, new(NpcHl, 238, 824, UP)]);
                CameraAt(In(238, 824));
                Weather(AreaData.WeatherType.MEMORY);
                SoundLoop(GAME_DEF.SE_89_KEYBOARD);
                break;
            // Three leave here and five at the next mark, so of the nine placed at mark 1 only トキタ
            // remains.
            case (EventPart7, 2): Hide(All(_hlNpc1)); break;
            case (EventPart7, 3): Hide(All(_hlNpc2)); break;
            case (EventPart7, 4):
                // The loop begun at mark 1 plays until this stop, so leaving out mark 4 would
                // carry the typing into the next scene.
                SoundStop(GAME_DEF.SE_89_KEYBOARD);
                NpcIn(AreaHl, NpcHl, 900, 1431, DOWN);
                CameraAt(In(900, 1431));
                Spot(EventObjNonSweets2, true);
                break;
            case (EventPart7, 5):
                // Takes back what mark 1 changed: area, weather and the hidden pair. The area
                // comes first, for the resort's own coordinates follow.
                Area(AreaHlResort);
                Weather(AreaData.WeatherType.NONE);
                NpcIn(AreaHlResort, NpcHl, 0, 520, UP);
                CameraAt(In(0, 600));
                Show([player, pig]);
                Face([player, pig], RIGHT);
                break;

            // The castle is back, and there is nothing more to do than a parade.
            case (EventPart7, 6):
                Spot(EventObjCastle, true);
                Spot(EventObjResort, false);
                Run(SetEndNpc());
                break;
            case (EventPart7, 7): AudienceJump(2); break;
            case (EventPart7, 8): AudienceJump(1); break;
            case (EventPart7, 9): JumpAnim(); break;
            case (EventPart7, 10): Run(Ending()); break;

            case (EventPart9, 0):
                PlayerAt(new(-500, -1400), UP);
                Dusk(new(0, 0));
                Lantern(new(-540, -1450));
                break;
            case (EventPart9, 1):
                PlayerAt(new(0, 0), DOWN);
                Face([player, pig], UP);
                Put("event/lamplight", new(0, 110)).OnLayer(MapLayer.FRONT).Scaled(1.5f).Raised(500).Lights();
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        // Only the word is compared and not the event, so a cue word must be unique within the
        // chapter. An unknown word does nothing.
        switch (cue)
        {
            case "leaves": Walk(Who(NpcSeller), new(30, -900), 3); break;
            case "enter":
                Face([player, pig], DOWN);
                // Each walks 410 up from where he stands, which keeps the formation of part 2's
                // mark: SIO_ID goes from -7234 to -6824, the other three from -7302 to -6892.
                foreach (var who in All(SIO_ID, MONDAY_ID, TUESDAY_ID, WEDNESDAY_ID)) Walk(who, who.GetPos() + new Vector2(0, 410), 2);
                break;
            case "near":
                PlayerAt(In(-90, 620), UP);
                Face(Who(NpcHl), DOWN);
                break;
            case "basin":
                foreach (var (who, x) in ((Character?, float)[])[(player, -150), (pig, -80), (Who(NpcHl), 20)]) Walk(who, In(x, 520), 1.2f);
                CameraAt(In(0, 340));
                // The remainder scatters the nine fish across the basin while each lies 26 higher
                // than the last. For i = 3, 390 % 340 = 50 gives x = -120 and y = 188, and being
                // odd it darts 70 to the left; even ones dart right by 60 up to 100.
                for (int i = 0; i < 9; i++) inTheBasin.Add(Restless(In(-170 + i * 130 % 340, 110 + i * 26), i % 2 == 0 ? 60 + 5 * i : -70));
                // This one does not move, but joins the list so that mark 3 of part 3 takes it
                // away with the others.
                inTheBasin.Add(Put("npc135_g", In(20, 350)).Turned(180).Faded(0.4f));
                break;
            case "moat":
                PlayerAt(new(5700, -5560), RIGHT);
                Npc(NpcMob3, 5740, -5670, RIGHT);
                Npc(NpcMob1, 5818, -5640, RIGHT);
                CameraAt(moat);
                break;
            case "popcorn": Put("event/spilt-popcorn", new(6000, -5660)).OnLayer(MapLayer.FISH); break;
            case "swarm":
                // These fish are not kept in inTheBasin, so the TakeAway of part 3 has no hold on
                // them.
                foreach (var place in (Vector2[])[new(5960, -5730), new(6030, -5690), new(6090, -5610), new(6130, -5540), new(6160, -5460)])
                    Restless(place, 50);
                break;
            case "402": Put("fish-402", new(6090, -5650)).Move(new(6010, -5700), 8); break;
            case "west": CameraAt(new(5900, -5180)); break;
            case "all":
                CameraAt(new(6600, -5200));
                // The wide view lasts until the cue "close" calls CameraSize without a number.
                CameraSize(1650);
                break;
            case "cheer": Jump(All(_helperNpc.Select(helper => helper.Place)), 3); break;
            case "close":
                CameraSize();
                CameraTo(parkRoad);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart4:
                ShadowGone();
                Spawner(SpawnerSio, INACTIVE);
                break;
            case EventPart5: SpawnerMark(SpawnerDarkFish, EventCategory.INSTANT); break;
            // Ends the display that BossDisplayEvent started at the mark of this part.
            case EventPart6: Run(direction.EndShineNushi(0)); break;
            case EventBossWin:
                Spawners(INACTIVE, SpawnerBoss, SpawnerDarkFish);
                // Undoes DarkFishComes: the park's own spots change from INACTIVE to NONE, the
                // state the dark fish's spawner had while in use.
                Spawners(NONE, _spawnerNormalList);
                break;
            case EventBlock: PlayerAt(new(4050, 10800), UP); break;
            case EventPart7:
                // The start position is set before LeaveThePark is called, so the new place is
                // already in the user's data by then.
                user.systemData.SetStartPos(6653, -5339.2f);
                LeaveThePark();
                break;
        }
    }

    protected override void OnParadeOver()
    {
        // Takes back the standing pose that SetEndNpc gave him for the parade.
        StaysSeated(NpcKal);
        OwnSkin(SIO_ID);
    }

    /// <summary>Puts a fish's shadow that darts to and fro without end.</summary>
    Prop Restless(Vector2 place, float way)
    {
        // Mirrored only for a way to the right, so the picture depends on the sign of way.
        var fish = Put("gyo_M_a", place).OnLayer(MapLayer.FISH).Mirrored(way > 0);
        // The time grows with the distance from a base of 0.25: a way of 50 takes 0.375, one of
        // -70 takes 0.425. MathF.Abs keeps a leftward way from shortening it.
        fish.Move(place + new Vector2(way, 0), 0.25f + MathF.Abs(way) / 400).Swing();
        return fish;
    }

    /// <summary>
    /// Opens the dark fish's spawner with the given mark and shuts the park's own, so the two kinds
    /// are not fished at once. OnWait calls it for each event of that stretch, and OnEnd of
    /// EventBossWin reverses it.
    /// </summary>
    void DarkFishComes(EventCategory mark)
    {
        Spawner(SpawnerDarkFish, NONE);
        SpawnerMark(SpawnerDarkFish, mark);
        Spawners(INACTIVE, _spawnerNormalList);
    }

    /// <summary>
    /// Makes every helper stand, even those with rod 0, who merely keep the rod image they have:
    /// 1065 only stands up, while UMI_ID also gets 3012.
    /// </summary>
    void HelpersTakeRods()
    {
        foreach (var (place, rod) in _helperNpc)
        {
            Sit(Who(place.Npc), false);
            if (rod > 0) RodImage(Who(place.Npc), rod);
        }
    }

    /// <summary>The shadow strikes the shore, twice.</summary>
    IEnumerator<Wait> FishAttackStart()
    {
        yield return 1f;
        for (int strike = 0; strike < 2; strike++)
        {
            // Move and shake start together, and the wait of 2 outlasts both. With the first 1,
            // two strikes of 2 + 1 make 7 before Resume.
            direction.MoveEventFishShadow(new(5921.948f, -5716.952f), 0.5f);
            CameraShake(1.5f);
            yield return 2f;
            direction.BackMoveEventFishShadow(new(5973.848f, -5660.352f), 0.5f);
            yield return 1f;
        }
        Resume();
    }

    IEnumerator<Wait> BossDisplayEvent()
    {
        yield return Run(DarkFlash());
        // Waits for the dark flash to finish before the fish appears, and for the fish before the
        // area's music returns.
        yield return Run(direction.StartShineNushi(In(0, 300), FishBossID1, 0, 250));
        yield return 1f;
        AreaBgm();
        Resume();
    }

    IEnumerator<Wait> SetEndNpc()
    {
        // LineUp goes first, so that rods are put away from the dancers and audience already in
        // their places.
        LineUp();
        Rod(All([.. _danceData, .. _audienceData]), false);
        // The flag is cleared before he is made to stand; the call is skipped when NpcOf finds
        // nobody.
        NpcOf(NpcKal)?.SetSitInitFlag(false);
        Sit(Who(NpcKal), false);
        yield return 1.5f;
        Resume();
    }
}
