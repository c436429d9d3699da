using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 13: Tetra has stood at a crane game for three days, to win something for a friend who lost.</summary>
public sealed class MAIN_13_EVENT : Stage
{
    const int EVENT_OIKAZE_START = 11301, EVENT_GAME_CATCH = 11302, EVENT_URA_BLOCK = 11304, EVENT_WAIT_POD = 11306, EVENT_WAIT_TETRA = 11307;
    const int EVENT_SHOOL_BLOCK1 = 11309, EVENT_SHOOL_BLOCK2 = 11310, EVENT_CAFE_BLOCK1 = 11311, EVENT_CAFE_BLOCK2 = 11312, EVENT_WAIT_TWO = 11313;
    const int GAMEBASAN_NPC_ID = StoryCast.Haisuko, GAMEGIRL_NPC_ID = 26, GAMECENTER_NPC_ID = StoryCast.Coin,
        CAFE_NPC_MEN = 27, CAFE_NPC_WOMEN = 28, NPC_TEACHER = StoryCast.Chime;
    const int AREA_GAME = StoryRoom.GameCentre, ITEM_ID_FISH_FIGURE = 19;
    const string SKIN_TETRA_1 = Skins.Tetra, SKIN_TETRA_2 = "tetra02_";

    /// <summary>Those who queue across the road to the wood, and do not know for what.</summary>
    public static readonly int[] BLOCK_ID = [41, 42, 43, 44];

    public static readonly Vector2[] BLOCK_POS = [new(3449, -2059), new(3517, -2059), new(3582, -2059), new(3643, -2059)];

    static readonly Vector2 inTheCrane = In(-654, 440), landing = inTheCrane + new Vector2(-52, -50);

    /// <summary>The players who are hidden while the two champions take their machines.</summary>
    static readonly int[] INVISIBLE_ID = [1151, 1152];

    /// <summary>The toy fish in the crane game, and what it lands on.</summary>
    Prop? prize, prizeFeet;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_URA_BLOCK:
                foreach (var (id, place) in BLOCK_ID.Zip(BLOCK_POS))
                {
                    Show(NpcOf(id));
                    Place(NpcOf(id), place, RIGHT);
                }
                break;
            case EVENT_WAIT_POD: NpcOf(POD_ID)?.SetSitFlg(true); break;
            case EVENT_WAIT_TETRA:
                Skin(TETRA_ID, SKIN_TETRA_1);
                NpcOf(TETRA_ID)?.SetSitFlg(true);
                NpcOf(POD_ID)?.SetSitFlg(true);
                break;
            case EVENT_WAIT_TWO:
                CrowdIn(AREA_GAME, [new(GAMEBASAN_NPC_ID, -484.5f, 688.5f, UP), new(GAMEGIRL_NPC_ID, -442, 688.5f, UP)]);
                NpcOf(GAMEGIRL_NPC_ID)?.SetEventIconActive(true);
                foreach (int id in INVISIBLE_ID) Hide(NpcOf(id));
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_OIKAZE_START:
                PlayerAndPigAt(new(1761, -3814), RIGHT, new(1763, -3873), RIGHT);
                Npc(POD_ID, 2249, -3852, LEFT);
                break;
            case EVENT_GAME_CATCH:
                Area(AREA_GAME);
                PlayerAndPigAt(In(-603.5f, 637.5f), RIGHT, In(-654.5f, 637.5f), RIGHT);
                NpcIn(AREA_GAME, TETRA_ID, -136, 688.5f, UP);
                Skin(TETRA_ID, SKIN_TETRA_2);
                NpcIn(AREA_GAME, GAMEBASAN_NPC_ID, -484.5f, 688.5f, UP);
                NpcIn(AREA_GAME, GAMEGIRL_NPC_ID, -442, 688.5f, UP);
                break;
            case EVENT_URA_BLOCK: PlayerAt(new(3480, -2150), UP); break;
            case EVENT_WAIT_TETRA:
                Npc(POD_ID, 3465, -3850, RIGHT);
                Sit(All(POD_ID, TETRA_ID));
                Put("asleep", default).CarriedBy(NpcOf(TETRA_ID), new(26, 44)).Raised(60);
                break;
            case EVENT_SHOOL_BLOCK1 or EVENT_SHOOL_BLOCK2:
                Face(NpcOf(NPC_TEACHER), LEFT);
                Face(NpcOf(MONDAY_ID), RIGHT);
                break;
            case EVENT_CAFE_BLOCK1 or EVENT_CAFE_BLOCK2:
                Face(NpcOf(CAFE_NPC_MEN), LEFT);
                Face(NpcOf(CAFE_NPC_WOMEN), RIGHT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_GAME_CATCH, 0):
                PlayerAndPigAt(In(-782, 298), RIGHT, In(-833, 298), RIGHT);
                NpcIn(AREA_GAME, TETRA_ID, -654.5f, 349, UP);
                NpcIn(AREA_GAME, GAMEBASAN_NPC_ID, -663, 289.5f, UP);
                NpcIn(AREA_GAME, GAMEGIRL_NPC_ID, -620.5f, 289.5f, UP);
                NpcIn(AREA_GAME, GAMECENTER_NPC_ID, -536, 323, LEFT);
                prize = Put($"{ITEM_ID_FISH_FIGURE}", inTheCrane).Scaled(0.55f).OnLayer(MapLayer.FRONT);
                CameraTo(In(-680, 360));
                break;
            case (EVENT_GAME_CATCH, 1):
                Area(OUTSIDE);
                MakeRoom(new(3600, -3850));
                prize?.TakeAway();
                prizeFeet?.TakeAway();
                PlayerAndPigAt(new(3638, -3817), LEFT, new(3640, -3876), LEFT);
                Npc(TETRA_ID, 3474, -3859, LEFT);
                Skin(TETRA_ID, SKIN_TETRA_1);
                Npc(GAMEBASAN_NPC_ID, 3381, -3817, RIGHT);
                Npc(GAMEGIRL_NPC_ID, 3383, -3876, RIGHT);
                break;
            case (EVENT_GAME_CATCH, 2):
                PlayerAndPigAt(new(3605, -3906), UP, new(3671.973f, -3906), UP);
                Npc(TETRA_ID, 3637.973f, -3817.968f, DOWN);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "nods": Tilt(NpcOf(POD_ID), 28, 0.3f); break;
            case "upright": Tilt(NpcOf(POD_ID), 0, 0.4f); break;
            case "lifted": prize?.Rise(40, 1.2f); break;
            case "falls":
                prize?.Object.TurnTo(170, 0.5f);
                prize?.Rise(-20, 0.5f);
                break;
            case "lands":
                prize?.Turned(0).Move(landing, 0.4f);
                prizeFeet = Put("toy-feet", landing - new Vector2(0, 16)).Scaled(0.7f).OnLayer(MapLayer.FRONT).Faded(0);
                prizeFeet.Fade(1, 0.4f);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_GAME_CATCH:
                Give(ITEM_ID_FISH_FIGURE);
                foreach (int id in INVISIBLE_ID) Show(NpcOf(id));
                break;
            case EVENT_URA_BLOCK: PlayerAt(new(3380, -2059), LEFT, pig: 0); break;
        }
    }
}
