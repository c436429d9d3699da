namespace Game.Story;

/// <summary>August, a year later: the goldfish come up to the roof too.</summary>
public sealed class SEASON_11_EVENT : SEASON_4_EVENT
{
    const int IKA_TALK = 103035, SIO_TALK = 103039;

    /// <summary>The children who grill the squid this year.</summary>
    static readonly int[] hiredHands = [2036, 2043, 2044, 3019];

    /// <summary>The goldfish stall, whose roof hides the fireworks from the fish.</summary>
    static readonly Decor stall = new("prop/stall a=#4DB8F0", -2390, 185, SEASON_EVENT_1) { Scale = 0.8f };

    protected override bool IsSecondYear => true;

    protected override (int First, int Second)[] Renumbered { get; } =
        [(SEASON_EVENT_2_7, 110222), (SEASON_EVENT_2_9, 110221), (SEASON_EVENT_3_8, 110313), (SEASON_EVENT_3_9, 110311), (SEASON_EVENT_3_17, 110312)];

    protected override Decor[] Scenery =>
    [
        .. base.Scenery, stall,
        .. hiredHands.Select((child, i) => new Decor($"npc{child}_g", -3085 + i % 2 * 48 + i / 2 * 215, -668, IKA_TALK) { Scale = 0.8f }),
        new("npc13_g", -3058, -1110, SIO_TALK), new("npc14_g", -2985, -1110, SIO_TALK),
    ];

    protected override Thing[] Things { get; } = [new("trail", "goldfish-tracks", 205, -95, 0.45f), new("bucket", "goldfish-in-a-bucket", 160, -135)];

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        if (cue == "roof") PropOf(stall)?.Fade(0, 1.5f);
    }
}
