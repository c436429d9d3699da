/*
 * Plays SEASON_3_EVENT again for the second year, changing its pictures and one talk's number
 * through overridden properties. The two hooks let the base set the scene and then take away rods.
 */
namespace Game.Story;

/// <summary>July, a year later: the melon has wheels, and the little girl tells the truth.</summary>
public sealed class SEASON_10_EVENT : SEASON_3_EVENT
{
    protected override bool IsSecondYear => true;

    protected override (int First, int Second)[] Renumbered { get; } = [(TETORA_TALK_AFTER, 109213)];

    protected override Decor Melon { get; } = new("melon-on-wheels", -1600, -5665);

    protected override string Stick => "pillow-stick";

    protected override Decor[] Scenery => [.. base.Scenery, new("big-towel", -1965, -5735), new("big-towel", -1825, -5730)];

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        // Must follow the base call, which sets the scene first. FirstYear turns this year's
        // number into the one the constants hold.
        if (FirstYear(eventID) == DISPLAY_EVENT) Rod(All(NPC_TETRA_DUMMY, NPC_POD_DUMMY), false);
    }

    protected override void OnStart(int eventID)
    {
        base.OnStart(eventID);
        if (FirstYear(eventID) == SEASON_EVENT_1) Rod(NpcOf(NPC_POD_DUMMY), false);
    }
}
