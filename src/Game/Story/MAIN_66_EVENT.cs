using Game.Event;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 66: in the world's waiting room Umi, Tetra and Sio each wait where they always have, and none wants to be fetched.</summary>
public sealed class MAIN_66_EVENT : Stage
{
    const int EventPartUmi = 17601, EventPartTet = 17602, EventPartSio = 17603, EventPart4 = 17604, EventObjRod = 17611;

    /// <summary>「となりの力」: while it lasts, the player has a thousand HP more. It comes with the rod, and full.</summary>
    const int EventStrength = 17711;

    /// <summary>カラ's rod, which has no hook.</summary>
    public const int ItemRodId = StoryItem.HooklessRod;

    protected override void OnWait(int eventID) => FriendOf(eventID)?.SetEventIcon(EventCategory.MAIN);

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPartUmi: PlayerAt(In(2459, -1415), UP); break;
            case EventPartTet:
                PlayerAt(In(-1234, -975), DOWN);
                Face([player, pig], UP);
                break;
            case EventPartSio: PlayerAt(In(-1044, 1056), UP); break;
            case EventPart4: PlayerAt(In(650, -750), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPartUmi, _): PlayerAt(In(2459, -1565), DOWN); break;
            case (EventPartTet, 0):
                RodImage(Who(TETRA_ID), ItemRodId);
                Spot(EventObjRod, false);
                break;
            case (EventPartTet, 1):
                Rod(Who(TETRA_ID), false);
                RodSkin(ItemRodId);
                break;
            case (EventPartTet, 2): PlayerAt(In(-1234, -1225), DOWN); break;
            case (EventPartSio, _): PlayerAt(In(-1045, 488), DOWN); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        FriendOf(eventID)?.SetEventIconActive(false);
        if (eventID != EventPartTet) return;
        Give(ItemRodId);
        user.eventData.SetEventState(EventStrength, UserEventData.EventState.READY);
        user.mainData.SetRechargeHPPer(1);
    }

    Npc? FriendOf(int eventID) => eventID switch
    {
        EventPartUmi => NpcOf(UMI_ID),
        EventPartTet => NpcOf(TETRA_ID),
        EventPartSio => NpcOf(SIO_ID),
        _ => null,
    };
}
