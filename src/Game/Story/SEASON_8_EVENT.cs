/*
 * Restages the first-year scenes of the base class for a second spring, by replacing its tables
 * and adding to its hooks. OnWait, OnStart, OnMark and OnCue let the base place everybody first
 * and only then move those who stand elsewhere, so the base call has to stay in front. The first
 * three turn the running id back with FirstYear, so their cases are written with the ids of the
 * first year. OnCue goes by the cue alone, and LeaveBehind compares the running event with
 * ThisYear instead.
 */
using Game.World;

namespace Game.Story;

/// <summary>Spring, a year later. Each scene is set as in the first year, and then those are moved who stand elsewhere.</summary>
public sealed class SEASON_8_EVENT : SEASON_1_EVENT
{
    /// <summary>
    /// Its digits are also the name of the picture that the cue "gone" puts down.
    /// </summary>
    const int PinkShell = 1043;

    protected override bool IsSecondYear => true;

    protected override int ChoiceQuest => 2008;

    /// <summary>
    /// Pairs the first-year id with the one that this year uses in its place.
    /// </summary>
    protected override (int First, int Second)[] Renumbered { get; } = [(EVENT_SEASON1_4_2, 107403)];

    /// <summary>The plank that Tetra forgot has taken root.</summary>
    protected override Decor[] Scenery { get; } =
    [
        .. park, new("place-keeper", -2850, 3235, EVENT_PELLU_WAIT1), new("plank-exclamation", -50, 2480, EVENT_TETORA_WAIT2),
        new("place-keeper", -3335, 3330, EVENT_PELLU_WAIT5) { Layer = MapLayer.FRONT, Scale = 0.25f },
        new("sleeping-bird", -3335, 3362, EVENT_PELLU_WAIT5) { Layer = MapLayer.FRONT },
        new("plank-with-leaves", -3540, 3650, EVENT_TETORA_WAIT1), new("plank-with-branch", -3540, 3650, EVENT_TETORA_WAIT3),
        new("plank-with-buds", -3540, 3650, EVENT_TETORA_WAIT4, EVENT_TETORA_WAIT4_2),
        new("plank-with-blossom", -3540, 3650, EVENT_TETORA_WAIT5, EVENT_TETORA_WAIT7, EVENT_TETORA_TALK7, EVENT_TETORA_AFTER),
    ];

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        if (FirstYear(eventID) == EVENT_KURO2_WAIT6) Tilt(NpcOf(NPC_TUESDAY), -80, 0);       // he lies on the ground
    }

    protected override void OnStart(int eventID)
    {
        base.OnStart(eventID);
        switch (FirstYear(eventID))
        {
            case EVENT_SEASON1_1 or EVENT_SEASON1_6: PlayerAt(new(-2892, 3411), UP, distance: 100); break;
            case EVENT_SEASON1_2: PlayerAt(new(300, 2100), DOWN, distance: 100); break;
            case EVENT_SEASON1_3: PlayerAt(new(-3344.8f, 2965.8f), UP); break;
            case EVENT_SEASON1_4:
                PlayerAt(new(-3200.4f, 3134.9f), UP);
                Crowd([new(NPC_TETRA_DUMMY, -3129.9f, 3234.9f, LEFT), new(NPC_PELLU_DUMMY, -3200.4f, 3234.9f, LEFT)]);
                Crowd([new(NPC_POD_DUMMY, -3129.9f, 3407), new(NPCID_GIRL, -3194, 3407)]);
                break;
            case EVENT_SEASON1_4_2:
                // Y grows upwards: the three stand in a row at 3311.7 and look up at the girl, who
                // faces them from 3425.
                Crowd([new(NPC_PELLU_DUMMY, -3192, 3311.7f, UP), new(NPC_TETRA_DUMMY, -3110, 3311.7f, UP), new(NPC_POD_DUMMY, -3030, 3311.7f, UP)]);
                Npc(NPCID_GIRL, -3160, 3425, DOWN);
                break;
            case EVENT_SEASON1_5:
                PlayerAt(new(-2782.9f, 3183), DOWN);
                Npc(NPC_PELLU_DUMMY, -2920, 3080, UP);
                break;
            case EVENT_POD_WAIT5: Face(NpcOf(NPC_POD_DUMMY), LEFT); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        base.OnMark(eventID, mark);
        switch (FirstYear(eventID), mark)
        {
            case (EVENT_SEASON1_1, 0):
                PlayerAt(new(-3215.9f, 3385), UP, pigFaces: true);
                Npc(NPC_PELLU_DUMMY, -2721.8f, 3233, LEFT);
                Stand("place-keeper", -2960, 3290).Scaled(1.7f);
                break;
            case (EVENT_SEASON1_2, 0):
                Crowd([new(NPC_TETRA_DUMMY, -114.5f, 2457, RIGHT), new(NPC_POD_DUMMY, -183, 2457, RIGHT)]);
                Sit(NpcOf(NPC_POD_DUMMY), false);
                break;
            case (EVENT_SEASON1_3, 0):
                Npc(NPC_PELLU_DUMMY, -3178.1f, 3538, DOWN);
                Place(player, new(-3410.5f, 3045.5f), RIGHT);
                PigAt(new(-3372.1f, 2999.8f), UP);
                // The camera keeps to x -3344.8, where the player began this scene, while he now
                // stands 65.7 to the left of it.
                CameraAt(new(-3344.8f, 3045.5f));
                break;
            case (EVENT_SEASON1_4, 0):
                Place(pig, new(-3313.4f, 3286.4f));
                Place(player, new(-3314.5f, 3164));
                break;
            case (EVENT_SEASON1_4, 2):
                PlayerAt(new(-3345, 3134.9f), UP);
                // PlayerAt has just put him at -3345, so this has to follow it. Player, pig and
                // Pellu end up in a row, 74 apart: -3419, -3345 and -3271.
                Place(player, new(-3419, 3134.9f), RIGHT);
                PigAt(new(-3345, 3134.9f), DOWN);
                Npc(NPC_PELLU_DUMMY, -3271, 3140.2f, LEFT);
                break;
        }
    }

    /// <summary>While all look up into the blossoms, Umi comes after all, drinks her tea and goes.</summary>
    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        switch (cue)
        {
            case "up": Face([player, pig, .. TeaParty], UP); break;
            case "comes":
                Npc(NPC_UMI_DUMMY, -2970, 2880, UP);
                // The later cues look her up again with NpcOf, so "comes" has to be played before
                // "goes"; "gone" takes her away wherever she is by then.
                Walk(NpcOf(NPC_UMI_DUMMY), new(-2970, 3200), 1.5f);
                break;
            case "goes": Walk(NpcOf(NPC_UMI_DUMMY), new(-3500, 3130), 2); break;
            case "gone":
                Offstage(NPC_UMI_DUMMY);
                Put($"{PinkShell}", new(-2969, 3232)).Scaled(0.3f).Raised(60);
                Face([player, pig, .. TeaParty], DOWN);
                break;
        }
    }

    /// <summary>This year Pod's keepsake is a handkerchief, and every other keepsake is there twice.</summary>
    protected override void LeaveBehind(string keepsake)
    {
        // The keepsake passed in is ignored here, and the early return keeps the handkerchief from
        // getting a second copy.
        if (m_nowEventID == ThisYear(EVENT_POD_TALK7))
        {
            base.LeaveBehind("handkerchief");
            return;
        }
        base.LeaveBehind(keepsake);
        Stand(keepsake, -3270, 3095);
    }
}
