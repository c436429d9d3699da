using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>Chapter 33: at HL's there is a pond where fish jump into the bucket by themselves, and nobody smiles.</summary>
public sealed class MAIN_33_EVENT : Stage
{
    const int EVENT_PART_1 = 14301, EVENT_PART_2 = 14302, EVENT_PART_3 = 14303, EVENT_HL1 = 14311, FLAG_NUSHI = 14321;
    const int BLOCK_2F = 14313, BLOCK_MUSEUM = 14399, NUSHI_FISH = 927, NUSHI_SPAWNER = 235, AREA_HL1 = StoryRoom.HlHall, ROD_ID = StoryItem.HlRod;

    /// <summary>The cleaner, Tokita, and the two who show how one fishes here.</summary>
    const int HL_S = StoryCast.Hiruma, HL_T = StoryCast.Tokita, HL_1 = 2093, HL_2 = 2094;

    static readonly Vector2 Pond = In(0, 320), Bucket = In(115, 480);

    Prop? mop, lord;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_HL1: RodImage(NpcOf(HL_1), ROD_ID); break;
            case FLAG_NUSHI: MarkedSpawner(NUSHI_SPAWNER); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_1:
                Npc(HL_T, 3005, -7260, UP);
                CameraAt(new(3005, -7250));
                break;
            case EVENT_PART_2: PlayerAndPigAt(In(-160, 322), LEFT, In(-225, 270), LEFT); break;
            case EVENT_PART_3:
                Area(AREA_HL1);
                PlayerAt(In(0, 140), UP);
                NpcIn(AREA_HL1, HL_2, 40, 510, DOWN);
                Put("thing/bucket", Bucket - new Vector2(0, 25));
                lord = PutLord(NUSHI_FISH, Pond).Scaled(0.55f);
                CameraAt(In(0, 270));
                RodImage(NpcOf(HL_1), ROD_ID);
                break;
            case BLOCK_MUSEUM:
                PlayerAt(new(2000, -7300), RIGHT);
                Npc(StoryCast.Junbi, 2110, -7290, LEFT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PART_1, 0): Hide(NpcOf(HL_T)); break;
            case (EVENT_PART_2, 0):
                PlayerAt(In(0, 140), UP);
                NpcIn(AREA_HL1, HL_S, -315, 320, RIGHT);
                mop = Put("mop", In(-272, 272));
                CameraAt(In(-70, 270));
                break;
            case (EVENT_PART_2, 1):
                NpcIn(AREA_HL1, HL_1, -40, 510, DOWN);
                NpcIn(AREA_HL1, HL_2, 40, 510, DOWN);
                RodImage(NpcOf(HL_1), ROD_ID);
                RodImage(NpcOf(HL_2), ROD_ID);
                Put("thing/bucket", Bucket - new Vector2(0, 25));
                break;
            case (EVENT_PART_2, 2): Run(FishSpawn()); break;
            case (EVENT_PART_3, 0):
                Hide(NpcOf(HL_1));
                Hide(NpcOf(HL_2));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "mopMoves": mop?.Move(In(-225, 272), 0.8f); break;
            case "intoTheBucket": Hop(Pond, Bucket); break;
            case "backToThePond": Hop(Bucket, Pond); break;
            case "lordLeaves": lord?.Fade(0, 1.5f); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_2:
                ShadowGone();
                MarkedSpawner(NUSHI_SPAWNER);
                break;
            case FLAG_NUSHI: Spawner(NUSHI_SPAWNER, INACTIVE); break;
            case BLOCK_2F: PlayerAt(In(0, 190), UP, distance: 100); break;
            case BLOCK_MUSEUM: PlayerAt(new(2045, -7300), DOWN); break;
        }
    }

    void Hop(Vector2 from, Vector2 to) => Run(Put("thing/fish", from).Scaled(0.55f).OnLayer(MapLayer.FRONT).Toss(to, 120, 0.8f));

    IEnumerator<Wait> FishSpawn() => LordSurfaces(NUSHI_FISH, In(0, 300), 270, inside: true, hold: 1);
}
