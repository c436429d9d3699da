/*
 * Stages four events of one chapter, each known by its id. OnStart sets the first picture, OnMark
 * changes it at numbered points, OnCue answers named cues, and OnEnd moves the player after two of
 * the events. The nine people in NPC_HL_IDS serve twice: ToHisDesk places them in the office, and
 * Stream draws them as passing props. Stream and Whirl are routines that run beside the event
 * until their own loops end.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>Chapter 34: nine people have been thanking each other by mail since Tuesday, and cannot stop.</summary>
public sealed class MAIN_34_EVENT : Stage
{
    const int EVENT_PART_1 = 14401, EVENT_PART_2 = 14402, EVENT_PART_3 = 14403, EVENT_HL_BLOCK = 14411;
    const int NPC_HL_T = StoryCast.Tokita, NPC_HL_Y = 136, AREA_EVENT1 = StoryRoom.HlOffice, AREA_EVENT2 = StoryRoom.HlTopFloor;

    /// <summary>What lies in the office when they have gone, and while they write.</summary>
    const int EVENT_AFTER_WARS = 14404, EVENT_BEFORE_WARS = 14405;

    /// <summary>
    /// Stream derives a walker's lane from id % 3, so these ids decide positions as well as people.
    /// Nine in a row, 137 to 145, fill three lanes evenly.
    /// </summary>
    static readonly int[] NPC_HL_IDS = [137, 138, 139, 140, 141, 142, 143, 144, 145];

    /// <summary>Who looks up when no answer comes, and where to.</summary>
    static readonly (int Id, Direction Facing)[] NPC_HL_DATA = [(137, UP), (138, DOWN), (140, LEFT), (141, DOWN), (142, LEFT), (143, UP), (145, LEFT)];

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_1:
                PlayerAt(In(0, 420), UP);
                break;
            case EVENT_PART_2:
                PlayerAt(In(375.6f, 668.8f), UP);
                NpcIn(AREA_EVENT1, NPC_HL_Y, 470, 770, LEFT);
                foreach (int id in NPC_HL_IDS) ToHisDesk(id);
                CameraAt(In(373, 808));
                break;
            case EVENT_PART_3:
                PlayerAt(In(-0.7f, 113), UP);
                NpcIn(AREA_EVENT2, NPC_HL_T, -0.7f, 222.1f, UP);
                Put("stopwatch", default).CarriedBy(NpcOf(NPC_HL_T), new(40, 12)).Raised(60);
                break;
            case EVENT_HL_BLOCK: Run(Stream()); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PART_1, 0):
                Area(AREA_EVENT1);
                PlayerAt(In(615, 390), UP);
                NpcIn(AREA_EVENT1, NPC_HL_Y, 373, 808, DOWN);
                Walk(NpcOf(NPC_HL_Y), In(500, 790), 0.4f);
                Walk(NpcOf(NPC_HL_Y), In(590, 500), 1);
                break;
            case (EVENT_PART_2, 0):
                NpcIn(AREA_EVENT1, NPC_HL_T, 899.8f, 1403.1f, DOWN);
                Spot(EVENT_AFTER_WARS, false);
                Spot(EVENT_BEFORE_WARS, true);
                foreach (int id in NPC_HL_IDS) ToHisDesk(id);
                CameraAt(In(900, 1450));
                break;
            case (EVENT_PART_2, 1): SoundLoop(GAME_DEF.SE_89_KEYBOARD); break;
            case (EVENT_PART_2, 2):
                // Ends the loop begun at mark 1, which would otherwise go on under the rest of the
                // scene. 139 and 144 are not in NPC_HL_DATA and keep the facing from their desks.
                SoundStop(GAME_DEF.SE_89_KEYBOARD);
                foreach (var (id, facing) in NPC_HL_DATA) Face(NpcOf(id), facing);
                break;
            case (EVENT_PART_2, 3):
                Spot(EVENT_AFTER_WARS, true);
                Spot(EVENT_BEFORE_WARS, false);
                Hide(All(NPC_HL_IDS));
                CameraAt(In(373, 808));
                break;
            case (EVENT_PART_2, 4): Hide(NpcOf(NPC_HL_Y)); break;
            case (EVENT_PART_3, _): Hide(NpcOf(NPC_HL_T)); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "calendar": Put("blank-calendar", default).CarriedBy(NpcOf(NPC_HL_Y), new(66, 14)); break;
            case "chairTurns": Run(Whirl(Put("spin-lines", In(0, 195)).OnLayer(MapLayer.FRONT))); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_3:
                Area(OUTSIDE);
                PlayerAt(new(3005, -7094), DOWN);
                break;
            case EVENT_HL_BLOCK: PlayerAt(In(-26, 1022), RIGHT); break;
        }
    }

    /// <summary>
    /// Reads position, facing and seat from the person's row in the master data, so a desk is moved
    /// there and not here. With no row for the id nothing is placed, and the loop goes on to the
    /// next person.
    /// </summary>
    void ToHisDesk(int id)
    {
        if (GameMasterData.Instance.npcData.GetNpcData(id) is not { } row) return;
        NpcIn(AREA_EVENT1, id, row.pos.X, row.pos.Y, row.direction);
        Sit(NpcOf(id), row.isSit);
    }

    /// <summary>Staff hurry through the corridor, one behind the other.</summary>
    IEnumerator<Wait> Stream()
    {
        foreach (int id in NPC_HL_IDS)
        {
            if (!world.IsEvent) yield break;
            // Starts 480 to the left of the player, whose position is read anew for each walker.
            // The lane is id % 3 * 36 - 36: 137 gives 36, 138 gives -36, 139 gives 0.
            var from = player.GetPos() + new Vector2(-480, id % 3 * 36 - 36);
            Put($"npc{id}_k", from).Move(from + new Vector2(1000, 0), 2).Ease(Ease.Linear);
            yield return 0.35f;
        }
    }

    static IEnumerator<Wait> Whirl(Prop lines)
    {
        // The loop asks IsAlive before each flip and ends once the prop is gone, so no other code
        // has to stop it. It begins mirrored and is back to the same side every 0.3.
        for (bool isMirrored = true; lines.IsAlive; isMirrored = !isMirrored)
        {
            lines.Mirrored(isMirrored);
            yield return 0.15f;
        }
    }
}
