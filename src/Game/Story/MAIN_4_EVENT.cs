/*
 * Stages the scenes of an early chapter: an engine on trial, a first visit at the player's house,
 * the rebuilding of Ken's room and the new home of NPCID_YADO. OnStart sets a scene up, OnMark and
 * OnCue change it as the talk goes on, and OnEnd gives the rewards and restores what was borrowed.
 * The fields link these calls: looks saved at the start are put back at the end, and props and the
 * engine's routine are kept so that a later mark can move or stop them.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 4: an engine without a boat, the first guest of the player's house, and a shell for a shy shopkeeper.</summary>
public sealed class MAIN_4_EVENT : Stage
{
    const int EVENT_BOAT_SHOP = 10401, EVENT_TANK_TUTORIAL = 10451, EVENT_REBUILD_KEN = 10452, EVENT_SHOP_PASS = 10455, EVENT_SHOP_FIN = 10456;
    const int NPCID_UMI = 3002, NPCID_KEN = KEN_ID, NPCID_YADO = 3008, MADAI_UROKO_ID = 50001, BLUE_PRINT_ID = 36;
    const int AREA_KEN = StoryRoom.Ken;

    /// <summary>
    /// Static fields are set in the order they are written, so enginePlace must stand before
    /// exhaust. The exhaust comes out at -968, -5100.
    /// </summary>
    static readonly Vector2 enginePlace = new(-1015, -5240), exhaust = enginePlace + new Vector2(47, 140), yadoPlace = new(-3590, 1650);

    /// <summary>What Umi and Ken wore before their scenes; empty for their own clothes.</summary>
    string skinUmi = "", skinKen = "";
    /// <summary>
    /// Saved and restored together with skinUmi, as Umi lays her rod aside for her visit.
    /// </summary>
    bool rodUmi;

    Prop? engine, chair, chest;
    /// <summary>
    /// Kept so that mark 1 can stop the engine, whose loop has no end of its own.
    /// </summary>
    Routine? running;

    protected override void OnWait(int eventID)
    {
        // The start position does not matter, because the chest is carried at 47 below
        // NPCID_YADO's own point. The field lets YadoMovesIn remove it in a later event.
        if (eventID == EVENT_SHOP_PASS) chest = PutIn(OUTSIDE, "walking-chest", default).CarriedBy(NpcOf(NPCID_YADO), new(0, -47));
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_BOAT_SHOP:
                PlayerAt(new(-1601, -5459.032f), UP);
                Npc(TETRA_ID, -1121, -5199, RIGHT);
                Npc(POD_ID, -1870.891f, -3213, DOWN);
                // Must be there before mark 0, which starts the routine that shakes it.
                engine = Put("engine", enginePlace);
                break;
            case EVENT_TANK_TUTORIAL:
                PlayerAndPigAt(In(-136, 203.5f), RIGHT, In(-68, 203.5f), LEFT);
                (skinUmi, rodUmi) = (NpcOf(NPCID_UMI)?.spriteName ?? "", NpcOf(NPCID_UMI)?.GetRodActive() ?? false);
                // Has to come after the line that saves her skin and rod; in the other order her
                // own clothes would be saved as the ones to go back to.
                OwnSkin(NPCID_UMI);
                Rod(NpcOf(NPCID_UMI), false);
                break;
            case EVENT_REBUILD_KEN:
                PlayerAt(In(-27.11f, 33.8f), UP, pig: 0);
                CameraFollows(player);
                PigAt(In(30.8f, 21.2f), UP);
                NpcIn(AREA_KEN, NPCID_KEN, 15.9f, 497.6f, RIGHT);
                // Stands between placing Ken and changing his clothes: before, NpcOf might not
                // find him, and afterwards the skin he came in would be lost.
                skinKen = NpcOf(NPCID_KEN)?.spriteName ?? "";
                OwnSkin(NPCID_KEN);
                Sit(NpcOf(NPCID_KEN));
                chair = Put("hugging-chair", In(4, 428)).Raised(-40);
                break;
            case EVENT_SHOP_PASS or EVENT_SHOP_FIN:
                PlayerAndPigAt(new(-3705.3f, 1654.4f), RIGHT, new(-3768.3f, 1669.4f), RIGHT);
                // Both events share the places of player and pig; the second one also swaps the
                // chest for the shell.
                if (eventID == EVENT_SHOP_FIN) YadoMovesIn();
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_BOAT_SHOP, 0):
                Bgm(GAME_DEF.BGM_17_MARINE);
                running = Run(EngineRuns());
                break;
            case (EVENT_BOAT_SHOP, 1):
                BgmStop();
                running?.Stop();
                break;
            case (EVENT_BOAT_SHOP, 2): Bgm(GAME_DEF.BGM_15_PIG); break;

            case (EVENT_TANK_TUTORIAL, 0):
                Place(player, In(-1.51f, 121.5f), DOWN);
                PigAt(In(-70, 128), DOWN);
                break;
            case (EVENT_TANK_TUTORIAL, 1): NpcIn(StoryRoom.Home, NPCID_UMI, -1.9f, -131.4f, UP); break;
            case (EVENT_TANK_TUTORIAL, 2):
                Place(player, In(-66, -49.3f), DOWN);
                PigAt(In(62, -61.9f), DOWN);
                Place(NpcOf(NPCID_UMI), In(-1.9f, -120.1f), UP);
                // Reads the position after the player has been moved, so the camera goes to the
                // new place. It is a single aim at that point.
                CameraTo(player.GetPos());
                break;
            case (EVENT_TANK_TUTORIAL, 3): Hide(NpcOf(NPCID_UMI)); break;
            case (EVENT_TANK_TUTORIAL, 4): HouseAtDusk(); break;
            case (EVENT_TANK_TUTORIAL, 5): CameraTo(player.GetPos()); break;

            case (EVENT_REBUILD_KEN, 0):
                Place(player, In(-82.16f, 405.6f), RIGHT);
                PigAt(In(-82.16f, 340.7f), RIGHT);
                Place(NpcOf(NPCID_KEN), In(118.5f, 382.8f), LEFT);
                // The chair moves along with Ken, who now stands at 118.5, 382.8, and is mirrored
                // because he has turned to the left.
                chair?.At(In(130, 313)).Mirrored();     // it still does not let go
                break;
            case (EVENT_REBUILD_KEN, 1): CameraStays(); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            // Uses the engine's own puff routine, and so the same exhaust point, with a black
            // picture that lasts 3 instead of 0.9.
            case "smoke": Run(Puff("puff-black", 3)); break;
            case "tea": Put("three-teacups", In(-2, -135)); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_BOAT_SHOP: screen.ReviewPopOpen(); break;
            case EVENT_TANK_TUTORIAL:
                Give(MADAI_UROKO_ID);
                WearsAgain(NPCID_UMI, skinUmi);
                // If Umi was not found at the start, rodUmi is false and the rod stays off.
                Rod(NpcOf(NPCID_UMI), rodUmi);
                break;
            case EVENT_REBUILD_KEN:
                Give(BLUE_PRINT_ID);
                WearsAgain(NPCID_KEN, skinKen);
                // The area changes before the player is placed, since the next position is one
                // outside and not in Ken's room.
                Area(OUTSIDE);
                PlayerAt(new(-5450, -164), DOWN, pig: 0);
                break;
        }
    }

    void WearsAgain(int npc, string skin)
    {
        // When no skin name was saved, as when NpcOf found nobody, the character keeps the clothes
        // of the scene.
        if (skin != "") Skin(npc, skin);
    }

    IEnumerator<Wait> EngineRuns()
    {
        while (true)
        {
            engine?.Object.Shake(0.3f, strength: 3, times: 6);
            // Started without waiting for it, so the puffs overlap. One leaves every 0.35 and
            // lasts 0.9, which puts up to three in the air: at 0.7 those from 0, 0.35 and 0.7.
            Run(Puff("puff", 0.9f));
            yield return 0.35f;
        }
    }

    IEnumerator<Wait> Puff(string picture, float sec)
    {
        var puff = Put(picture, exhaust).OnLayer(MapLayer.FRONT);
        // Rising and fading run side by side over the same time. The fade alone is waited for, and
        // the picture is removed once it is invisible.
        puff.Rise(110, sec);
        yield return puff.Fade(0, sec);
        puff.TakeAway();
    }

    void HouseAtDusk()
    {
        var house = new Vector2(0, 120);
        CameraTo(house);
        // One small picture scaled by 30 darkens the whole view; the windows are put on the same
        // layer after it and raised, so that they shine over the dusk.
        PutIn(OUTSIDE, "dusk", house).Scaled(30).OnLayer(MapLayer.FRONT);
        // Lights two windows, at -84 and 84 from the middle of the house, and both brighten over
        // 3.
        foreach (float x in (float[])[-84, 84])
            PutIn(OUTSIDE, "window-glow", house + new Vector2(x, 0)).OnLayer(MapLayer.FRONT).Raised(2000).Faded(0).Fade(1, 3);
    }

    /// <summary>He has left the chest for a shell of the size of a fist, and speaks from inside it.</summary>
    void YadoMovesIn()
    {
        // The chest is null if EVENT_SHOP_PASS has not waited on this object, and then just the
        // shell appears.
        chest?.TakeAway();
        Offstage(NPCID_YADO);
        Put("tiny-shell-house", yadoPlace - new Vector2(0, MapLayer.SOLES));
    }
}
