using System.Numerics;
using Game.Event;

namespace Game.Story;

/// <summary>Tetra, Umi and Sio each come to the player's door once, with a white outfit. The manor's dressmaker accepts any of them.</summary>
public sealed class TIME_EVENT : Stage
{
    const int WHITE_TET = 30021, WHITE_UMI = 30022, WHITE_SIO = 30023;

    static readonly Vector2 beforeHouse = new(0, -250);

    static readonly Dictionary<int, (int Visitor, int Outfit)> WDAY_NPC = new()
    {
        [WHITE_TET] = (3003, ItemData.WHITE_TET_SKIN),
        [WHITE_UMI] = (3002, ItemData.WHITE_UMI_SKIN),
        [WHITE_SIO] = (3004, ItemData.WHITE_SIO_SKIN),
    };

    protected override void OnStart(int eventID)
    {
        if (!WDAY_NPC.TryGetValue(eventID, out var visit)) return;
        PlayerAt(beforeHouse, DOWN, distance: 100);
        Npc(visit.Visitor, beforeHouse.X, beforeHouse.Y, UP);
        Rod(NpcOf(visit.Visitor), false);
    }

    protected override void OnEnd(int eventID)
    {
        if (WDAY_NPC.TryGetValue(eventID, out var visit)) Give(visit.Outfit);
    }
}
