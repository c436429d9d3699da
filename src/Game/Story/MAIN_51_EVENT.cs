/*
 * Stages a passage through fog and the meeting with NpcHl, whose fish surfaces and whose photo is
 * taken before he puts on a black suit. Part 1 lends the player a boat and lays fog banks that
 * part again at a mark; parts 2 and 3 hold the meeting and the photo. The overrides of Stage share
 * the array fog, filled at the start of part 1 and read by its mark 1. The normal fish spawner is
 * held back from part 2 until part 3 ends.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 51: a man who answers before he is asked, and a photo exposed for five minutes that shows who has been sitting still.</summary>
public sealed class MAIN_51_EVENT : Stage
{
    const int EventPart1 = 16101, EventPart2 = 16102, EventPart3 = 16103, EventBossWin = 16111, EventTalk1 = 16121;
    const int NpcHl = StoryCast.Sokutou, NpcKuro = MONDAY_ID, FishBossId = 939, SpawnerBoss = 247, SpawnerNormal = 128,
        SioItemId = 89, BoatID = StoryItem.FogBoat, RodID = StoryItem.HlRod;

    /// <summary>
    /// The three stand in one column at 4669, about 70 apart, with Monday in front at 9077.6.
    /// </summary>
    static readonly Actor[] _kuroNpc = [new(NpcKuro, 4669, 9077.6f, UP), new(TUESDAY_ID, 4669, 9010, UP), new(WEDNESDAY_ID, 4669, 8939.3f, UP)];

    /// <summary>The fog banks above and below the boat; a lane opens between them.</summary>
    (Prop Bank, float Side)[] fog = [];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventBossWin:
                MarkedSpawner(SpawnerBoss);
                Spawner(SpawnerNormal, INACTIVE);
                break;
            case EventTalk1: RodImage(NpcOf(NpcHl), RodID); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(5675, 6885), RIGHT);
                // The boat is on loan for this part alone; OnEnd gives it back.
                Lend(boat: BoatID);
                // FogBank compares a bank's height with the player's, so the player has to be
                // placed first. With him at 6885, the banks at 7130 and 7030 get side 1, those at
                // 6780 and 6620 get -1.
                fog = [FogBank(new(5560, 7130)), FogBank(new(5930, 7030)), FogBank(new(5960, 6780)), FogBank(new(5600, 6620))];
                break;
            case EventPart2:
                PlayerAt(new(5096.6f, 9010), RIGHT, pigFaces: true);
                Npc(NpcHl, 5590, 9010, DOWN);
                CameraAt(new(5590, 9010));
                // Set to INACTIVE here and left so through part 3, whose end sets it to NONE.
                Spawner(SpawnerNormal, INACTIVE);
                RodImage(NpcOf(NpcHl), RodID);
                break;
            case EventPart3:
                PlayerAt(new(5164.6f, 9010), RIGHT);
                Npc(NpcHl, 5289.3f, 9010, LEFT);
                Rod(NpcOf(NpcHl), false);
                CameraAt(new(5289.3f, 9010));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0): Run(WhiteFadeOut(1.4f)); break;
            case (EventPart1, 1):
                Run(WhiteFadeIn());
                // Side times 170 sends the upper banks up and the lower ones down over 4, which
                // opens the lane while the white clears. A bank level with the player would have
                // side 0 and stay where it is.
                foreach (var (bank, side) in fog) bank.Rise(side * 170, 4);
                break;

            case (EventPart2, _):
                // The view goes a little beside the fish, which surfaces at 5281, 8825.
                CameraTo(new(5260, 8900), blended: true);
                Run(LordSurfaces(FishBossId, new(5281, 8825)));
                break;

            case (EventPart3, 0):
                Crowd(_kuroNpc);
                Put("camera-on-legs", new(5050, 8950));
                break;
            case (EventPart3, 1): Run(Photo(SioItemId)); break;
            case (EventPart3, 2): Run(WhiteFadeOut()); break;
            case (EventPart3, 3):
                // He is in black before the photo is cleared, so the change itself is not on show.
                Skin(NpcHl, Skins.BlackSuit(NpcHl));
                PhotoGone();
                break;
            case (EventPart3, 4):
                PlayerAt(new(4858, 8383), RIGHT, pigFaces: true);
                // NpcKuro is also the Monday of the row, now placed straight above the player, at
                // the same 4858, and looking down at him.
                Npc(NpcKuro, 4858, 8940, DOWN);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: GiveBack(); break;
            case EventPart2: ShadowGone(); break;
            case EventPart3: Spawner(SpawnerNormal, NONE); break;
            // Ends what OnWait began for this event, when it marked the boss spawner.
            case EventBossWin: Spawner(SpawnerBoss, INACTIVE); break;
        }
    }

    (Prop, float) FogBank(Vector2 place) => (Put(Prop.Fog, place).OnLayer(MapLayer.FRONT), MathF.Sign(place.Y - player.GetPos().Y));
}
