using Game.Event;
using static Game.Save.UserEventData;
using static Game.World.NpcManager;
using WeatherType = Game.MasterData.AreaData.WeatherType;

namespace Game.Story;

/// <summary>Chapter 56: the projector does not stop, and the night does not end. The pig is away, and nobody reads the player's silence.</summary>
public sealed class MAIN_56_EVENT : Stage
{
    const int EventPart1 = 16601, EventPart2 = 16602, EventPart3 = 16603, EventPart4 = 16604, EventPart5 = 16605, EventPig = 16624;
    const int NpcMother = 114, NpcMob = 155, ItemLunch = 85, AreaPodHouse = 1256;

    protected override void OnWait(int eventID)
    {
        if (eventID == EventPig) PigLeaves();
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: PlayerAt(new(-1714, -3250), UP); break;
            case EventPart2 or EventPart5: PlayerAt(In(0, 500), UP, pig: 0); break;
            case EventPart3:
                PlayerAt(new(220, 6415), LEFT, pig: 0);
                Npc(NpcMob, 120, 6415, RIGHT);
                break;
            case EventPart4: PlayerAt(new(-830, 6238), DOWN, pig: 0); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0): Npc(TETRA_ID, -1400, -3250, DOWN); break;
            case (EventPart1, 1):
                PlayerAt(new(-1400, -3350), UP);
                Npc(PELU_ID, -1300, -3300, LEFT);
                Hide(All(POD_ID, TETRA_ID));
                Weather(WeatherType.MAIN_NIGHT, enforce: true);
                break;
            case (EventPart1, 2): Npc(TETRA_ID, -1400, -3240, DOWN); break;
            case (EventPart1, 3):
                Offstage(PELU_ID);
                PigLeaves();
                break;

            case (EventPart2, 0):
                PlayerAt(In(170.3f, 236.9f), UP, pig: 0);
                NpcIn(AreaPodHouse, NpcMother, 170.3f, 473.8f, DOWN);
                Sit(player);
                Sit(NpcOf(NpcMother));
                break;
            case (EventPart2, 1):
                Area(OUTSIDE);
                PlayerAt(new(-1110, -9657.5f), DOWN, pig: 0);
                Sit(player, false);
                break;
        }
    }

    /// <summary>Dora takes the fish once the player has been to the lake.</summary>
    public override int GetMessageBranch() => StateOf(EventPart4) == EventState.COMPLETE ? 2 : 1;

    protected override void OnEnd(int eventID)
    {
        if (eventID == EventPart5) Give(ItemLunch);
    }

    void PigLeaves()
    {
        PigStays();
        Place(pig, new(0, -30000));
    }
}
