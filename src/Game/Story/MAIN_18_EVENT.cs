/*
 * Stages the breakfast of the ghost fish, from catching them at marked spots to the cleaned tanks
 * and the party. OnWait and OnEnd switch fishing spots in opposite directions, so a spot opened
 * for an event is closed after it. The tanks are props shared by several events: SetWaterTank
 * places them, SetNewTank gives them the clean pictures, and RemoveTanks clears them. OnMark and
 * OnCue start the coroutines for fades and falling things, several of which call Resume when they
 * have finished.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>Chapter 18: the four ghost fish get their breakfast, and an old couple meet again after a long wait for a cake.</summary>
public sealed class MAIN_18_EVENT : Stage
{
    const int
        EVENT_18_CLEANER_READY = 11801, EVENT_18_FISHING_FIRST = 11802, EVENT_18_FISHING_END = 11803, EVENT_18_SOLVING = 11805, EVENT_18_2F_OPNE = 11806,
        EVENT_18_JOIN_ROOM = 11807, EVENT_18_OUT_YOUKAN = 11808, EVENT_18_CLEANER_USE = 11810, EVENT_18_FISHING_SECOND = 11821,
        EVENT_18_FISHING_FOURTH = 11823, EVENT_18_FISH_LIMIT_1 = 11880, EVENT_18_FISH_LIMIT_2 = 11881;

    /// <summary>Spots of the story that show the tanks: clean, and green.</summary>
    const int CHECK_SUISOU = StorySpot.MansionTanks, STONE_1 = 11706;

    const int INSIDE_ID_YOUKAN_1F = StoryRoom.Mansion, INSIDE_ID_PARTY = 1603, SPAWN_ID_PINK = 217, SPAWN_ID_PINK_DUMMY = 223;
    const int NPC_BASAN = StoryCast.Matsu, NPC_JISAN = 32;
    const int ITEM_ID_FISH_BONE = 21, ITEM_ID_CLEANING_TOOL = StoryItem.TankBrush, ITEM_ID_SIKOUROD = StoryItem.HlRod;
    const string SmilingStone = "洋館51";

    /// <summary>The ordinary spots of the wood. The yellow, green and blue ghost fish take the place of the last three.</summary>
    static readonly int[] LIMIT_DEF = [46, 49, 50, 62], SPAWN_ID = [224, 225, 226], SPAWN_ID_DUMMY = [218, 219, 220];

    /// <summary>
    /// The arrays for tanks, fish, clean pictures and ghost pictures share one index, so entry 2 is
    /// the same tank in each. Reordering one of them alone would put a fish or a picture in the
    /// wrong tank. Each fish point lies 34 above its tank point, as in 663 - 629.
    /// </summary>
    static readonly Vector2[] tankPos = [In(1530, 629), In(1802, 629), In(1530, 187), In(1802, 187)];
    static readonly Vector2[] fishPos = [In(1530, 663), In(1802, 663), In(1530, 221), In(1802, 221)];
    /// <summary>Where the other three light up on the lake when they are called.</summary>
    static readonly (string Colour, Vector2 Place)[] answeringFlames = [("yellow", new(4760, -861)), ("green", new(5619, -2842)), ("blue", new(6348, -1696))];

    static readonly Vector2 inTheWater = new(0, 30);
    static readonly string[] cleanTanks = ["洋館47", "洋館48", "洋館49", "洋館50"];

    static readonly string[] ghostFish = [Prop.GhostFish, "GhostFish-yellow", "GhostFish-green", "GhostFish-blue"];

    /// <summary>
    /// Null until their scene places them, hence the ?. at each later use.
    /// </summary>
    Prop? cleaningTool, cakeBox, fishStone;
    /// <summary>
    /// Empty arrays stand for "not placed", so loops over them do nothing and need no null check.
    /// </summary>
    Prop[] waterTank = [], ghost = [], bones = [];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_18_CLEANER_READY: Spot(CHECK_SUISOU, false); break;
            case EVENT_18_CLEANER_USE:
                Spot(CHECK_SUISOU, false);
                SetWaterTank();
                break;
            case EVENT_18_SOLVING:
                Spot(CHECK_SUISOU, false);
                SetNewTank();
                break;
            // The range also takes in 11822, which has no constant of its own; the three IDs must
            // stay consecutive for SpotsOf to work.
            case >= EVENT_18_FISHING_SECOND and <= EVENT_18_FISHING_FOURTH:
                var (ghostSpot, ordinarySpot) = SpotsOf(eventID);
                MarkedSpawner(ghostSpot);
                // The ordinary spot gives way to the ghost fish that takes its place, and OnEnd
                // sets it back to NONE.
                Spawner(ordinarySpot, INACTIVE);
                break;
            // The two limits differ in the pink fish: this one leaves its dummy at NONE, while the
            // next makes the real spot active and marked.
            case EVENT_18_FISH_LIMIT_1:
                LimitFishing();
                Spawner(SPAWN_ID_PINK_DUMMY, NONE);
                break;
            case EVENT_18_FISH_LIMIT_2:
                LimitFishing();
                MarkedSpawner(SPAWN_ID_PINK, ACTIVE);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_18_FISHING_FIRST:
                PlayerAndPigAt(new(4485, -1460), LEFT, new(4487, -1519), LEFT);
                Put("flame-pink", new(4400, -1540));
                break;
            case EVENT_18_FISHING_END:
                PlayerAndPigAt(new(5475, -1491), RIGHT, new(5546, -1491), LEFT);
                Put("bucket-of-flames", new(5650, -1535));
                break;
            case EVENT_18_SOLVING:
                PlayerAndPigAt(In(1522, 407.5f), RIGHT, In(1522, 348.5f), RIGHT);
                CameraAt(In(1666, 440));
                break;
            case EVENT_18_2F_OPNE: PlayerAndPigAt(In(-34, 323), UP, In(34, 323), UP); break;
            case EVENT_18_JOIN_ROOM: PlayerAndPigAt(In(-34, -80), UP, In(34, -80), UP); break;
            case EVENT_18_OUT_YOUKAN: PlayerAndPigAt(new(6433, -2412), UP, new(6504, -2412), UP); break;
            case EVENT_18_CLEANER_USE:
                Area(INSIDE_ID_YOUKAN_1F);
                PlayerAndPigAt(In(1530, 527), UP, In(1598, 465.7f), UP);
                cleaningTool = Put(Prop.CleaningTool, In(1450, 540));
                // Does nothing if the tanks placed by OnWait are still alive, but fills them in if
                // they are not.
                SetWaterTank();
                fishStone = Put(Prop.StoneFigure, In(1938, 425));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_18_SOLVING, 0): Run(SetGhostFadeIn()); break;
            case (EVENT_18_SOLVING, 1): Run(SetGhostFadeOut()); break;

            // The surprise party: the door rattles, the light goes out, and the host springs out the wrong way round.
            case (EVENT_18_JOIN_ROOM, 0): SoundLoop(GAME_DEF.SE_62_DOOR); break;
            case (EVENT_18_JOIN_ROOM, 2):
                // Giving the player's own direction keeps the facing as it was while the pose is
                // set.
                Pose(player, player.direction);
                // Ends the loop begun at mark 0, which would otherwise rattle on through the
                // party.
                SoundStop(GAME_DEF.SE_62_DOOR);
                break;
            case (EVENT_18_JOIN_ROOM, 3): Run(BlackFadeStart()); break;
            case (EVENT_18_JOIN_ROOM, 4): Run(BlackFadeEnd()); break;
            case (EVENT_18_JOIN_ROOM, 5): NpcIn(INSIDE_ID_PARTY, NPC_JISAN, 0, -179, DOWN); break;
            case (EVENT_18_JOIN_ROOM, 6): Hand(player, 0.1f); break;
            case (EVENT_18_JOIN_ROOM, 7): NpcsBack(); break;

            case (EVENT_18_OUT_YOUKAN, 0): SetHaka(); break;
            case (EVENT_18_OUT_YOUKAN, 1):
                Npc(NPC_BASAN, 6390, -2633, LEFT);
                cakeBox = Put("cake-box", new(6358, -2662)).Scaled(0.8f).Raised(30);
                CameraTo(new(6440, -2520));
                break;
            case (EVENT_18_OUT_YOUKAN, 2): Run(FadeOutBasan()); break;

            case (EVENT_18_CLEANER_USE, 0):
                PlayerAndPigAt(In(1632, 408), UP, In(1700, 408), UP);
                CameraTo(In(1720, 430));
                SetNewTank();
                break;
            case (EVENT_18_CLEANER_USE, 1): Run(WhiteFadeStart()); break;
            case (EVENT_18_CLEANER_USE, 2): Run(WhiteFadeIn(1)); break;
            case (EVENT_18_CLEANER_USE, 3): PlayerAndPigAt(In(1615, 408), RIGHT, In(1683, 408), LEFT); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            // The cue itself completes the picture name, so "green" shows "flame-green". It starts
            // invisible 75 above the player and appears within 0.4 seconds.
            case "yellow" or "green" or "blue": Put($"flame-{cue}", player.GetPos() + new Vector2(0, 75)).OnLayer(MapLayer.FRONT).Faded(0).Fade(1, 0.4f); break;
            case "answers":
                foreach (var (colour, place) in answeringFlames) Put($"flame-{colour}", place - new Vector2(0, MapLayer.SOLES)).OnLayer(MapLayer.LIGHT);
                break;
            case "moon": Put("small-moon", player.GetPos() + new Vector2(60, 100)).OnLayer(MapLayer.FRONT); break;
            case "crumbs": Run(Feed()); break;
            case "confetti": Run(Confetti()); break;
            case "glass": Put("words-on-glass", In(1530, 650)).OnLayer(MapLayer.FRONT).Faded(0).Fade(1, 1.5f); break;
            case "bones":
                // The item number serves as the picture name. The four bones lie 34 apart, at x
                // 1479, 1513, 1547 and 1581, and agree with the four given in OnEnd.
                bones = [.. Enumerable.Range(0, 4).Select(i => Put($"{ITEM_ID_FISH_BONE}", In(1479 + 34 * i, 655)).Scaled(0.4f).OnLayer(MapLayer.FRONT))];
                break;
            case "bonesWrapped":
                foreach (var bone in bones) bone.Fade(0, 0.6f);
                break;
            case "rusu":
                NpcIn(INSIDE_ID_YOUKAN_1F, StoryCast.Rusu, 1290, 400, RIGHT);
                Walk(NpcOf(StoryCast.Rusu), In(1490, 400), 1.5f);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_18_CLEANER_READY: SetWaterTank(); break;
            // Reverses LimitFishing: the ordinary spots return to NONE and the dummies go
            // inactive, as does the pink fish's spot, whose event is over.
            case EVENT_18_FISHING_FIRST:
                Spawners(NONE, LIMIT_DEF);
                Spawners(INACTIVE, SPAWN_ID_DUMMY);
                Spawner(SPAWN_ID_PINK, INACTIVE);
                break;
            case EVENT_18_SOLVING:
                RemoveTanks();
                // Switches on again the spot that OnWait had turned off while the staged tanks
                // stood in the room.
                Spot(CHECK_SUISOU, true);
                break;
            case EVENT_18_JOIN_ROOM:
                Give(ITEM_ID_SIKOUROD);
                player.KillAnime();
                pig.KillAnime();
                break;
            // Takes back the four bones handed out at the end of EVENT_18_CLEANER_USE; the two
            // counts have to match.
            case EVENT_18_OUT_YOUKAN: Take(ITEM_ID_FISH_BONE, 4); break;
            case EVENT_18_CLEANER_USE:
                Give(ITEM_ID_FISH_BONE, 4);
                Take(ITEM_ID_CLEANING_TOOL);
                RemoveTanks();
                Spawner(SPAWN_ID_PINK_DUMMY, INACTIVE);
                MarkedSpawner(SPAWN_ID_PINK);
                break;
            // The mirror of the case in OnWait, using the same pair of spots: the ghost's closes
            // and the ordinary one is released.
            case >= EVENT_18_FISHING_SECOND and <= EVENT_18_FISHING_FOURTH:
                var (ghostSpot, ordinarySpot) = SpotsOf(eventID);
                Spawner(ghostSpot, INACTIVE);
                Spawner(ordinarySpot, NONE);
                break;
        }
    }

    /// <summary>
    /// Both indexes count from the second fishing event, and the ordinary one skips the first
    /// entry, 46, which has no ghost fish. Event 11822 gives SPAWN_ID[1] and LIMIT_DEF[2], that is
    /// 225 and 50. An ID outside 11821 to 11823 would run off the arrays, so callers check the
    /// range first.
    /// </summary>
    static (int Ghost, int Ordinary) SpotsOf(int eventID) => (SPAWN_ID[eventID - EVENT_18_FISHING_SECOND], LIMIT_DEF[1 + eventID - EVENT_18_FISHING_SECOND]);

    void LimitFishing()
    {
        Spawners(INACTIVE, LIMIT_DEF);
        Spawners(NONE, SPAWN_ID_DUMMY);
    }

    /// <summary>
    /// Can be called repeatedly: one living tank is enough to keep the present set, and a new set
    /// of four is built when none is left. This lets OnWait, OnStart and SetNewTank each ask for
    /// tanks without stacking a second set on the first.
    /// </summary>
    void SetWaterTank()
    {
        if (!waterTank.Any(tank => tank.IsAlive)) waterTank = [.. tankPos.Select(place => PutIn(INSIDE_ID_YOUKAN_1F, Prop.WaterTank, place))];
    }

    /// <summary>
    /// The tanks must exist before their pictures can change, so SetWaterTank comes first. The
    /// brush is taken away if the cleaning scene has put it there.
    /// </summary>
    void SetNewTank()
    {
        SetWaterTank();
        foreach (var (tank, picture) in waterTank.Zip(cleanTanks)) tank.Shows(picture);
        Spot(STONE_1, false);
        cleaningTool?.TakeAway();
    }

    void RemoveTanks()
    {
        TakeAway(waterTank);
        waterTank = [];
    }

    void SetHaka() => Put(Prop.Haka, new(6468, -2299));

    IEnumerator<Wait> SetGhostFadeIn()
    {
        // Each fish starts invisible, 30 above its fish point, and is kept in the field so that
        // SetGhostFadeOut can find it again.
        ghost = [.. fishPos.Zip(ghostFish, (place, picture) => Put(picture, place + inTheWater).Scaled(0.8f).Raised(80).Faded(0))];
        foreach (var fish in ghost) fish.Fade(1, 1);
        // The four fades run side by side, so a single wait of their common length covers them.
        yield return 1f;
        Resume();
    }

    IEnumerator<Wait> SetGhostFadeOut()
    {
        // Fading and rising are started without waiting, so all the fish drift up 20 together
        // during the two seconds below.
        foreach (var fish in ghost)
        {
            fish.Fade(0, 2);
            fish.Rise(20, 2);
        }
        yield return 2f;
        Resume();
    }

    /// <summary>Breakfast falls into all four tanks.</summary>
    IEnumerator<Wait> Feed()
    {
        // Forty crumbs at 0.08 seconds each make a rain of about 3.2 seconds.
        for (int i = 0; i < 40; i++)
        {
            // The remainder by 4 goes round the tanks, and the step of 37 scatters the crumbs
            // between -60 and 59 across each. Crumb 5 falls into tank 1 at -60 + 185 % 120 = 5.
            var crumb = Put("tank-crumb", fishPos[i % 4] + new Vector2(-60 + i * 37 % 120, 45)).OnLayer(MapLayer.FRONT);
            crumb.Rise(-50, 1);
            crumb.Fade(0, 1);
            yield return 0.08f;
        }
    }

    /// <summary>From the crackers of the host, who has hit the door with them.</summary>
    IEnumerator<Wait> Confetti()
    {
        var confetti = Put("cracker-confetti", In(0, -150)).OnLayer(MapLayer.FRONT);
        // The burst upwards is waited for; the fall and the fade after it are not, so they run
        // together.
        yield return confetti.Rise(50, 0.3f);
        confetti.Rise(-110, 2.5f);
        confetti.Fade(0, 2.5f);
    }

    IEnumerator<Wait> FadeOutBasan()
    {
        // The picture is placed before the figure is sent back, so she does not flicker out
        // between the two. The cake box fades over the same three seconds, and waiting for her
        // covers both.
        var basan = Put(Prop.GhostBasan, new(6390, -2613));
        NpcsBack();
        cakeBox?.Fade(0, 3);
        yield return basan.Fade(0, 3);
        Resume();
    }

    /// <summary>The stone figure changes its face while one sees nothing but white.</summary>
    IEnumerator<Wait> WhiteFadeStart()
    {
        yield return Run(WhiteFadeOut(1));
        fishStone?.Shows(SmilingStone);
    }

    IEnumerator<Wait> BlackFadeStart()
    {
        // The colour is set before the cover closes, because other scenes use the same cover in
        // white. The half second of full darkness follows before Resume.
        FadeColor(BACK, Color.Black);
        yield return FadeOut(BACK, 0.1f);
        yield return 0.5f;
        Resume();
    }

    IEnumerator<Wait> BlackFadeEnd()
    {
        yield return FadeIn(BACK, 0.5f);
        Resume();
    }
}
