using Game.Event;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;
using static Game.Story.StoryCast;

namespace Game.Story;

/// <summary>Chapter 14: a lesson on thunder, a riddle for homework, and a charm that the whole class has knitted.</summary>
public sealed class MAIN_14_EVENT : Stage
{
    const int EVENT_SCHOOL = 11401, EVENT_QUIZ = 11402, EVENT_CLEAR = 11403, QUEST_MAP_ICON = 3011, PASS_FISH_ID = 504, OMAMORI_ID = StoryItem.Charm;
    const int AREA_SCHOOL = StoryRoom.School, NPC_TEACHER = StoryCast.Chime, NPC_MAN = 1120, NOMAL_SPAWNER_ID = 39, EVENT_SPAWNER_ID = 215;

    static readonly Actor[] atTheirDesks = [new(Nande, -163, 51, UP), new(Haihai, 163, 51, UP), new(Kyoro, -163, -60, UP), new(Wasure, 163, -60, UP)];

    static readonly Actor[] aroundThePlatform =
        [new(Nande, -60, 610, RIGHT), new(Haihai, -115, 560, RIGHT), new(Kyoro, -170, 620, RIGHT), new(Wasure, 200, 540, LEFT), new(NPC_MAN, 265, 520, LEFT)];

    Prop? freeSeat;

    protected override void OnWait(int eventID)
    {
        bool hasHomework = IsOver(EVENT_SCHOOL);
        Spawner(NOMAL_SPAWNER_ID, hasHomework ? NONE : INACTIVE);
        Spawner(EVENT_SPAWNER_ID, hasHomework ? INACTIVE : ACTIVE);
        if (eventID == EVENT_QUIZ) MarkUntilCaught(PASS_FISH_ID, NOMAL_SPAWNER_ID);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_SCHOOL:
                NpcIn(AREA_SCHOOL, NPC_TEACHER, 77, 680, DOWN);
                NpcIn(AREA_SCHOOL, NPC_MAN, 0, -60, DOWN);
                NpcIn(AREA_SCHOOL, UMI_ID, 0, 680, DOWN);
                OwnSkin(UMI_ID);
                CrowdIn(AREA_SCHOOL, atTheirDesks);
                Sit(All(atTheirDesks));
                freeSeat = Put("thing/stool f=#A98BF0", In(-66, -226)).Raised(-40);
                PlayerAndPigAt(In(0, -172), UP, In(75, -185), UP);
                CameraAt(In(40, 600));
                break;
            case EVENT_QUIZ or EVENT_CLEAR:
                Area(AREA_SCHOOL);
                NpcIn(AREA_SCHOOL, NPC_TEACHER, 77, 680, DOWN);
                CrowdIn(AREA_SCHOOL, aroundThePlatform);
                Sit(All(aroundThePlatform), false);
                PlayerAt(In(77, 570), UP);
                CameraAt(In(50, 570));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_SCHOOL, 0):
                freeSeat?.At(In(0, -238));
                Sit(player);
                break;
            case (EVENT_SCHOOL, 1): Sit(player, false); break;
            case (EVENT_SCHOOL, 2):
                Area(OUTSIDE);
                MakeRoom(new(2430, -1829));
                PlayerAt(new(2430, -1829), UP, pigFaces: true);
                break;
        }
    }

    /// <summary>Branch 2 when the player carries the fish that the riddle asks for, else 1.</summary>
    public override int GetMessageBranch() => user.fishItemData.Keeps(PASS_FISH_ID) ? 2 : 1;

    protected override void OnEnd(int eventID)
    {
        if (eventID != EVENT_CLEAR) return;
        SpawnerMark(NOMAL_SPAWNER_ID, EventCategory.INSTANT);
        user.questData.SetQuestStart(QUEST_MAP_ICON);
        Give(OMAMORI_ID);
    }
}
