using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 4: an engine without a boat, the first guest of the player's house, and a shell for a shy shopkeeper.</summary>
public sealed class MAIN_4_EVENT : Stage
{
    const int EVENT_BOAT_SHOP = 10401, EVENT_TANK_TUTORIAL = 10451, EVENT_REBUILD_KEN = 10452, EVENT_SHOP_PASS = 10455, EVENT_SHOP_FIN = 10456;
    const int NPCID_UMI = 3002, NPCID_KEN = 9, MADAI_UROKO_ID = 50001, BLUE_PRINT_ID = 36;
    const int AREA_HOME = 1001, AREA_KEN = 1101;

    /// <summary>What Umi and Ken wore before their scenes; empty for their own clothes.</summary>
    string skinUmi = "", skinKen = "";
    bool rodUmi;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_BOAT_SHOP:
                PlayerAt(new(-1601, -5459.032f), UP);
                Npc(TETRA_ID, -1121, -5199, RIGHT);
                Npc(POD_ID, -1870.891f, -3213, DOWN);
                break;
            case EVENT_TANK_TUTORIAL:
                PlayerAt(In(-136, 203.5f), RIGHT, pig: 0);
                PigAt(In(-68, 203.5f), LEFT);
                (skinUmi, rodUmi) = (NpcOf(NPCID_UMI)?.spriteName ?? "", NpcOf(NPCID_UMI)?.GetRodActive() ?? false);
                OwnSkin(NPCID_UMI);
                Rod(NpcOf(NPCID_UMI), false);
                break;
            case EVENT_REBUILD_KEN:
                PlayerAt(In(-27.11f, 33.8f), UP, pig: 0);
                CameraFollows(player);
                PigAt(In(30.8f, 21.2f), UP);
                NpcIn(AREA_KEN, NPCID_KEN, 15.9f, 497.6f, RIGHT);
                skinKen = NpcOf(NPCID_KEN)?.spriteName ?? "";
                OwnSkin(NPCID_KEN);
                Sit(NpcOf(NPCID_KEN));
                break;
            case EVENT_SHOP_PASS or EVENT_SHOP_FIN:
                PlayerAt(new(-3705.3f, 1654.4f), UP, pig: 0);
                PigAt(new(-3768.3f, 1669.4f), UP);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_BOAT_SHOP, 0): Bgm("bgm17_marine"); break;
            case (EVENT_BOAT_SHOP, 1): BgmStop(); break;
            case (EVENT_BOAT_SHOP, 2): Bgm("bgm15_pig_963159"); break;

            case (EVENT_TANK_TUTORIAL, 0):
                Place(player, In(-1.51f, 121.5f), DOWN);
                PigAt(In(75.9f, 108.9f), DOWN);
                break;
            case (EVENT_TANK_TUTORIAL, 1): NpcIn(AREA_HOME, NPCID_UMI, -1.9f, -131.4f, UP); break;
            case (EVENT_TANK_TUTORIAL, 2):
                PlayerAt(In(-28.2f, -49.3f), DOWN);
                PigAt(In(29.71f, -61.9f), DOWN);
                Place(NpcOf(NPCID_UMI), In(-1.9f, -120.1f), UP);
                CameraTo(player.GetPos());
                break;
            case (EVENT_TANK_TUTORIAL, 3): Hide(NpcOf(NPCID_UMI)); break;
            case (EVENT_TANK_TUTORIAL, 4): CameraTo(new(0, 120)); break;        // the house from outside
            case (EVENT_TANK_TUTORIAL, 5): CameraTo(player.GetPos()); break;

            case (EVENT_REBUILD_KEN, 0):
                PlayerAt(In(-82.16f, 405.6f), RIGHT);
                PigAt(In(-82.16f, 340.7f), RIGHT);
                Place(NpcOf(NPCID_KEN), In(118.5f, 382.8f), LEFT);
                break;
            case (EVENT_REBUILD_KEN, 1): CameraStays(); break;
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
                Rod(NpcOf(NPCID_UMI), rodUmi);
                break;
            case EVENT_REBUILD_KEN:
                Give(BLUE_PRINT_ID);
                WearsAgain(NPCID_KEN, skinKen);
                Area(OutsideArea.OUTSIDE_AREA_ID);
                PlayerAt(new(-5450, -164), DOWN, pig: 0);
                break;
        }
    }

    void WearsAgain(int npc, string skin)
    {
        if (skin != "") Skin(npc, skin);
    }
}
