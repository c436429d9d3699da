namespace Game.Story;

/// <summary>August, a year later: the goldfish come up to the roof too.</summary>
public sealed class SEASON_11_EVENT : SEASON_4_EVENT
{
    protected override bool IsSecondYear => true;

    protected override (int First, int Second)[] Renumbered { get; } =
        [(SEASON_EVENT_2_7, 110222), (SEASON_EVENT_2_9, 110221), (SEASON_EVENT_3_8, 110313), (SEASON_EVENT_3_9, 110311), (SEASON_EVENT_3_17, 110312)];
}
