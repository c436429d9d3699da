using Game.World;

namespace Game.Story;

/// <summary>The rainy season: four friends wait under one awning, and nobody says why they don't go home.</summary>
public class SEASON_2_EVENT : SeasonStage
{
    protected const int
        SEASON_EVENT_1 = 101101, SEASON_EVENT_2 = 101201,
        TETORA_TALK_1 = 101102, POD_TALK_1 = 101103, SIO_TALK_1 = 101104, UMI_TALK_1 = 101105,
        TETORA_TALK_AFTER = 101202, POD_TALK_AFTER = 101203, SIO_TALK_AFTER = 101204, UMI_TALK_AFTER = 101205;

    const int ROD_UMI = 3153, ROD_TETRA = 3154, ROD_SIO = 3155, ROD_POD = 3069, NPC_GARDENER = StoryCast.Mizuyari;

    protected static readonly Decor dolls = new("weather-dolls", -3213, -3395) { Layer = MapLayer.FRONT };
    protected static readonly Decor newDolls = new("three-more-dolls", -3010, -3395, UMI_TALK_AFTER) { Layer = MapLayer.FRONT };

    protected override Decor[] Scenery { get; } =
    [
        dolls, newDolls, new("dry-umbrellas", -2940, -3510), new("snail-on-the-wall", -3120, -3422) { Layer = MapLayer.FRONT },
        new("cloud-cleaner", -3325, -3560, TETORA_TALK_1), new("rain-band", -2988, -3615, POD_TALK_AFTER),
    ];

    protected override Thing[] Things { get; } = [new("letter", "soaked-letter", 30, -18), new("stars", "starry-umbrella", 22, 44)];

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        switch (FirstYear(eventID))
        {
            case TETORA_TALK_1 or TETORA_TALK_AFTER: Carries(NPC_TETRA_DUMMY, ROD_TETRA); break;
            case POD_TALK_1 or POD_TALK_AFTER: Carries(NPC_POD_DUMMY, ROD_POD); break;
            case SIO_TALK_1 or SIO_TALK_AFTER: Carries(NPC_SIO_DUMMY, ROD_SIO); break;
            case UMI_TALK_1 or UMI_TALK_AFTER or SEASON_EVENT_1 or SEASON_EVENT_2: Carries(NPC_UMI_DUMMY, ROD_UMI); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        if (FirstYear(eventID) is SEASON_EVENT_1 or SEASON_EVENT_2) PlayerAt(new(-3136, -3560), UP, distance: 120);
    }

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        switch (cue)
        {
            case "cleaner": Stand("cloud-cleaner", -3325, -3560).Faded(0).Fade(1, 0.3f); break;
            case "watered":
                Npc(NPC_GARDENER, -2990, -3660, LEFT);
                Stand(newDolls.Picture, newDolls.X, newDolls.Y).OnLayer(newDolls.Layer);
                break;
            case "butler":
                Npc(NpcManager.NAT_ID, -2960, -3680, LEFT);
                Stand("dry-umbrellas", -3000, -3660).Scaled(0.7f).Raised(60);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        if (FirstYear(eventID) == SEASON_EVENT_1) OpenSeason();
    }
}
