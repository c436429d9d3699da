using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 14: a lesson on thunder, a riddle for homework, and a charm that the whole class has knitted.</summary>
public sealed class MAIN_14_EVENT : Stage
{
    const int EVENT_SCHOOL = 11401, EVENT_QUIZ = 11402, EVENT_CLEAR = 11403, QUEST_MAP_ICON = 3011, PASS_FISH_ID = 504, OMAMORI_ID = 20;
    const int AREA_SCHOOL = 1403, NPC_TEACHER = 1117, NPC_MAN = 1120, NOMAL_SPAWNER_ID = 39, EVENT_SPAWNER_ID = 215;

    protected override void OnWait(int eventID)
    {
        bool hasHomework = IsOver(EVENT_SCHOOL);
        Spawner(NOMAL_SPAWNER_ID, hasHomework ? NONE : INACTIVE);
        Spawner(EVENT_SPAWNER_ID, hasHomework ? INACTIVE : ACTIVE);
        if (eventID == EVENT_QUIZ) SpawnerMark(NOMAL_SPAWNER_ID, EventCategory.MAIN);
    }

    protected override void OnStart(int eventID)
    {
        if (eventID != EVENT_SCHOOL) return;
        NpcIn(AREA_SCHOOL, NPC_TEACHER, 77, 680, DOWN);
        NpcIn(AREA_SCHOOL, NPC_MAN, 0, -60, DOWN);
        NpcIn(AREA_SCHOOL, UMI_ID, 0, 680, DOWN);
        PlayerAt(In(0, -172), UP);
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_SCHOOL, 0): Sit(player); break;
            case (EVENT_SCHOOL, 1): Sit(player, false); break;
            case (EVENT_SCHOOL, 2):
                Area(OutsideArea.OUTSIDE_AREA_ID);
                PlayerAt(new(2430, -1829), UP, pigFaces: true);
                break;
        }
    }

    /// <summary>2: he has the fish of the riddle with him.</summary>
    public override int GetMessageBranch() => user.fishItemData.GetFishUID(PASS_FISH_ID) == -1 ? 1 : 2;

    protected override void OnEnd(int eventID)
    {
        if (eventID != EVENT_CLEAR) return;
        SpawnerMark(NOMAL_SPAWNER_ID, EventCategory.INSTANT);
        user.questData.SetQuestStart(QUEST_MAP_ICON);
        Give(OMAMORI_ID);
    }
}
