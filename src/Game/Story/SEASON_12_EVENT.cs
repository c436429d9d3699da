namespace Game.Story;

/// <summary>October, a year later: the whole town has hidden its sweets, in the hope of a ghost.</summary>
public sealed class SEASON_12_EVENT : SEASON_5_EVENT
{
    static readonly Actor[] townsfolk = [new(NPC_BAKER, -3630, -1270, RIGHT), new(NPC_PAINTER, -3350, -1300, UP), new(NPC_POSTWOMAN, -3530, -1150, DOWN)];

    protected override bool IsSecondYear => true;

    protected override void OnStart(int eventID)
    {
        base.OnStart(eventID);
        if (FirstYear(eventID) == EVENT_UMI1) Crowd(townsfolk);
    }

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        if (cue == "morning") Offstage(townsfolk.Select(one => one.Npc));
    }
}
