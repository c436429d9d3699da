/*
 * Carries the scenes of SEASON_2_EVENT into the second year with data alone: the base does the
 * staging, and this class supplies the new event ids and the scenery.
 */
using Game.World;

namespace Game.Story;

/// <summary>The rainy season, a year later: they have all taken care to forget their umbrellas.</summary>
public sealed class SEASON_9_EVENT : SEASON_2_EVENT
{
    protected override bool IsSecondYear => true;

    protected override (int First, int Second)[] Renumbered { get; } =
    [
        (TETORA_TALK_1, 108111), (POD_TALK_1, 108112), (SIO_TALK_1, 108113), (UMI_TALK_1, 108114),
        (TETORA_TALK_AFTER, 108211), (POD_TALK_AFTER, 108212), (SIO_TALK_AFTER, 108213), (UMI_TALK_AFTER, 108214),
    ];

    /// <summary>
    /// The copy of newDolls has its While emptied, so like the snail it is tied to no event.
    /// </summary>
    protected override Decor[] Scenery { get; } =
    [
        dolls, newDolls with { While = [] }, new("snail-on-the-wall", -3120, -3422) { Layer = MapLayer.FRONT },
        new("clouds-on-a-line", -3440, -3545, TETORA_TALK_1), new("rain-band", -3150, -3570, POD_TALK_1, POD_TALK_AFTER),
    ];
}
