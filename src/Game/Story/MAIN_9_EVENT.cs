/*
 * Runs the milk round: three bottles are handed out, three customers are visited, a scene with two
 * strangers is played, and the reward comes with the final report. OnWait marks the customer whose
 * event is waiting, OnStart and OnMark place the characters for each scene, and OnCue plays the
 * small effects. The third customer's borrowed skin runs through several of these callbacks: it is
 * put on in OnWait and OnStart and taken off by the cue "sip" or in OnEnd.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Story;

/// <summary>Chapter 9: three bottles of milk, a cow called Soon and a dog called Wait.</summary>
public sealed class MAIN_9_EVENT : Stage
{
    const int EVENT_MILK_START = 10901, EVENT_MILK_1 = 10911, EVENT_MILK_2 = 10913, EVENT_MILK_3 = 10931;
    const int EVENT_BLACK = 10921, EVENT_MILK_END = 10941, EVENT_MILK_REPORT = 10951;
    const int NPC_BOY_ID = StoryCast.Mugi, NPC_UNC_ID = StoryCast.Hoshiku, NPC_MILK_ID = StoryCast.Mori,
        NPC_BLACK_1 = NpcManager.MONDAY_ID, NPC_BLACK_2 = NpcManager.TUESDAY_ID;
    const int NPC_MILK_1 = 1074, NPC_MILK_2 = 1069, NPC_MILK_3 = 1077, NPC_COW = StoryCast.Cow;
    const int EVENT_MILK_ID = 30, ITEM_MILK_ID = 1013, ITEM_CHEESE_ID = 1014, ITEM_BUTTER_ID = 1015;

    /// <summary>The third customer before his first sip: the white moustache is milk.</summary>
    const string Shaven = "higeshiro01_";

    /// <summary>Who comes running when the cow is called: the dog, the goat and three from the next village. Where they stop.</summary>
    static readonly Actor[] answering =
        [new(StoryCast.Dog, 5200, 2835), new(1080, 5290, 2835), new(1089, 5310, 2915), new(1092, 5375, 2915), new(1094, 5440, 2915)];

    /// <summary>
    /// Added to each stopping place to get the starting place: the dog appears at (5530, 2895) and
    /// runs to (5200, 2835).
    /// </summary>
    static readonly Vector2 fromNextVillage = new(330, 60);

    Prop? breakfast;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_MILK_1:
                NpcOf(NPC_MILK_1)?.SetEventIcon(EventCategory.MAIN);
                breakfast = PutIn(OUTSIDE, "breakfast-table", new(4878, 3824));
                break;
            case EVENT_MILK_2: NpcOf(NPC_MILK_2)?.SetEventIcon(EventCategory.MAIN); break;
            case EVENT_MILK_3:
                NpcOf(NPC_MILK_3)?.SetEventIcon(EventCategory.MAIN);
                // Skin is set here and again in OnStart, so he has it both before the talk and
                // when it begins.
                Skin(NPC_MILK_3, Shaven);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_MILK_START:
                PlayerAt(new(5598.027f, 2178), UP);
                PigAt(new(5665, 2178), UP);
                Npc(NPC_BOY_ID, 4794, 2825.032f, DOWN);
                Npc(NPC_UNC_ID, 5056, 2641, DOWN);
                Put("half-built-fence", new(5170, 2590));
                break;
            case EVENT_MILK_1 or EVENT_MILK_2 or EVENT_MILK_3:
                // The start event gives three bottles, one for each customer. Should none be left,
                // one is given, so that a delivery always begins with a bottle in the bag.
                if (!Has(EVENT_MILK_ID)) Give(EVENT_MILK_ID);
                if (eventID == EVENT_MILK_3) Skin(NPC_MILK_3, Shaven);
                break;
            case EVENT_BLACK:
                MakeRoom(new(5100, 0));
                PlayerAndPigAt(new(4980, 90), RIGHT, new(4980, 20), RIGHT);
                Npc(NPC_BLACK_1, 5200, 90, DOWN);
                Npc(NPC_BLACK_2, 5200, 20, UP);
                break;
            case EVENT_MILK_END:
                PlayerAndPigAt(new(5155, 3250), RIGHT, new(5222, 3250), LEFT);
                Npc(StoryCast.Dog, 5680, 3250, LEFT);
                break;
            // Room is made at the start, before the mark places the farmer, the player and the pig
            // around this spot.
            case EVENT_MILK_REPORT: MakeRoom(new(5820, 3300)); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_MILK_START, 0): PlayerAndPigAt(new(4840, 2927), DOWN, new(4761.027f, 2927), DOWN); break;
            case (EVENT_MILK_START, 1):
                // The reset has to come first, or it would undo the new places. That is also why
                // NPC_UNC_ID is placed once more, at the very spot OnStart gave him.
                NpcsBack();
                Npc(NPC_MILK_ID, 5250, 2927, DOWN);
                Npc(NPC_COW, 5640, 3250, LEFT);
                Npc(NPC_UNC_ID, 5056, 2641, DOWN);
                break;
            case (EVENT_MILK_START, 2) or (EVENT_BLACK, _): NpcsBack(); break;
            case (EVENT_MILK_REPORT, _):
                Npc(NPC_MILK_ID, 5820, 3337, DOWN);
                PlayerAndPigAt(new(5787.027f, 3248.968f), UP, new(5854, 3248.968f), UP);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        // Only the cue's name is looked at, not the event, so a name must mean the same thing in
        // all events of this chapter.
        switch (cue)
        {
            case "answer":
                foreach (var (id, x, y, _, _) in answering)
                {
                    Npc(id, x + fromNextVillage.X, y + fromNextVillage.Y, LEFT);
                    Walk(NpcOf(id), new(x, y), 0.9f);
                }
                break;
            // The position given to Put does not matter, since the cats are carried along 56 below
            // the origin of the second customer, or above it, as the sign of y goes.
            case "cats": Put("seven-cats", default).CarriedBy(NpcOf(NPC_MILK_2), new(0, -56)); break;
            case "sip": OwnSkin(NPC_MILK_3); break;
            case "cow": Npc(NPC_COW, 5725, 3372, RIGHT); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_MILK_START:
                Give(EVENT_MILK_ID, 3);
                NpcsBack();
                break;
            // Takes the skin off even if the talk ended without the cue "sip".
            case EVENT_MILK_3: OwnSkin(NPC_MILK_3); break;
            case EVENT_MILK_REPORT:
                Give(ITEM_MILK_ID, 3);
                Give(ITEM_CHEESE_ID, 3);
                Give(ITEM_BUTTER_ID, 3);
                break;
        }
    }
}
