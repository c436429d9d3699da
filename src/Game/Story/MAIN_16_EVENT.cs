/*
 * Places the cast for two scenes, one before the mansion and one at the old lady's, each chosen by
 * event ID. The second begins in her room in OnStart, and its mark 0 moves the pair outside. The
 * first has no marks here and closes in OnEnd, which moves the pair away.
 */
using Game.Event;

namespace Game.Story;

/// <summary>Chapter 16: nobody is at home in the mansion, and an old lady in the wood knows the word that opens it.</summary>
public sealed class MAIN_16_EVENT : Stage
{
    const int EVENT_YOUKAN_TRY = 11601, EVENT_URAKAZE_BASAN = 11602, NPC_YOUKAN_ONISAN = StoryCast.Rusu, NPC_BASAN = StoryCast.Matsu, AREA_URAKAZE_BASAN = 1606;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_YOUKAN_TRY:
                PlayerAndPigAt(new(5444, -2601), RIGHT, new(5446, -2660), RIGHT);
                Npc(NPC_YOUKAN_ONISAN, 4878, -2638, RIGHT);
                break;
            case EVENT_URAKAZE_BASAN:
                Area(AREA_URAKAZE_BASAN);
                PlayerAndPigAt(In(172, 415), UP, In(240, 415), UP);
                NpcIn(AREA_URAKAZE_BASAN, NPC_BASAN, 70, 480, DOWN);
                Sit(NpcOf(NPC_BASAN));
                Put("rocking-chair", In(70, 420)).Raised(-40);
                Put("shopping-basket", In(25, 425));
                Face([player, pig], LEFT);
                CameraAt(In(120, 430));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        // The pattern lets one pair through, event 11602 with mark 0; any other combination leaves
        // the scene as it is.
        if ((eventID, mark) is not (EVENT_URAKAZE_BASAN, 0)) return;
        Area(OUTSIDE);
        PlayerAndPigAt(new(5984, -1338), RIGHT, new(6055, -1338), LEFT);
        Sit(NpcOf(NPC_BASAN), false);
        Put("tall-grass", new(6000, -1325));
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID != EVENT_YOUKAN_TRY) return;
        // Sets the player back 84 units, from x 5444 to 5360, and turns both to the left.
        PlayerAndPigAt(new(5360, -2605), LEFT, new(5360, -2668), LEFT);
    }
}
