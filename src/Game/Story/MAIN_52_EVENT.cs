/*
 * Stages a sunset by the diner, where a fish surfaces for NpcHl, and then the search for Tetra,
 * which leads through her house and out under the stars. The overrides of Stage set up a part,
 * change it at marks and cue words, and at its end give rewards and return what was lent. The
 * fields cupboard and paper keep props that a later mark has to change or remove. Most sights in
 * the sky and the distance come by cue, so they depend on the talk and not on the marks.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 52: an early riser sees his first sunset. Then everybody looks for Tetra without saying so.</summary>
public sealed class MAIN_52_EVENT : Stage
{
    const int
        EventPart1 = 16201, EventPart2 = 16202, EventPart3 = 16203, EventPart4 = 16204, EventPart5 = 16205,
        EventBossWin = 16211, EventTalk1 = 16221, EventTalk2 = 16222, EventBlock = 16299;

    const int NpcHl = 199, NpcStu1 = 192, NpcStu2 = 193, TetHouseId = StoryRoom.Tetra;
    const int FishBossId = 940, SpawnerBoss = 248, SpawnerNormal = 134, HlItemId = 63, RodID = StoryItem.HlRod, BoatID = StoryItem.FogBoat;

    /// <summary>
    /// Parts 1 and 2 both play at atDiner. The tower, the fog at its foot and its red light are all
    /// placed from farTower, so they move as one.
    /// </summary>
    static readonly Vector2 atDiner = new(7442, 10927), farTower = new(4190, 11830);

    Prop? cupboard, paper;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventBossWin:
                MarkedSpawner(SpawnerBoss);
                Spawner(SpawnerNormal, INACTIVE);
                break;
            // Both talks are with the same man, who holds his rod in each of them.
            case EventTalk1 or EventTalk2: RodImage(NpcOf(NpcHl), RodID); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(atDiner, UP);
                Npc(NpcHl, 7442, 11007, DOWN);
                RodImage(NpcOf(NpcHl), RodID);
                Spawner(SpawnerNormal, INACTIVE);
                // Part 1 stays at half strength. Part 2 starts from the same 0.5 and climbs to 1
                // over 6, so the evening goes on where it stopped.
                Sunset(atDiner).Faded(0.5f);
                break;
            case EventPart2:
                PlayerAt(atDiner, UP);
                Npc(NpcHl, 7442, 11007, DOWN);
                Rod(NpcOf(NpcHl), false);
                Sunset(atDiner).Faded(0.5f).Fade(1, 6);
                break;
            case EventPart3:
                PlayerAt(new(4393, 11700), LEFT);
                Lend(boat: BoatID);
                break;
            case EventPart4:
                MakeRoom(new(2300, -1800));
                PlayerLooksLeftAt(new(2180, -1849));
                break;
            case EventPart5:
                PlayerAt(In(0, 50), UP);
                NpcIn(TetHouseId, POD_ID, 0, 150, UP);
                CameraAt(In(0, 150));
                // Kept so that mark 0 can change its picture once the others are hiding.
                cupboard = Put("kitchen-cupboard", In(-160, 90));
                break;
            // The sign is set 150 to the left of where the player stands when the event starts;
            // OnEnd then puts him at a fixed place and turns him right, away from it.
            case EventBlock: Put("road-ends-here", player.GetPos() + new Vector2(-150, 20)); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, _):
                // The fish comes up at 10650, below the two at 10927, so they turn down to see it.
                Face([player, pig], DOWN);
                CameraTo(new(7430, 10780), blended: true);
                Run(LordSurfaces(FishBossId, new(7421, 10650)));
                break;
            case (EventPart2, _): PlayerAt(atDiner, UP, pigFaces: true); break;
            case (EventPart3, _): PlayerAt(new(4900, 11700), RIGHT); break;

            case (EventPart4, 0):
                Crowd([new(NpcStu1, 2410, -1489), new(NpcStu2, 2460, -1489)]);
                paper = Holds(NpcOf(NpcStu1), "school-paper", new(0, -22));
                break;
            case (EventPart4, 1):
                Hide(All(NpcStu1, NpcStu2));
                // The paper is a prop of its own and is removed along with the students; the note
                // on the ground takes its place in the story.
                paper?.TakeAway();
                Put("dropped-note", new(2380, -1790));
                break;

            // They hide from Noa, and do not know why.
            case (EventPart5, 0):
                // The three vanish, and the same cupboard changes to its full picture, so they
                // seem to be inside it.
                Hide([player, pig, .. All(POD_ID)]);
                cupboard?.Shows("kitchen-cupboard-full");
                break;
            case (EventPart5, 1): Hide(NpcOf(NOA_ID)); break;
            case (EventPart5, 2):
                // Undoes the hiding for player and pig. POD_ID was hidden with them but is sent
                // offstage below instead.
                Show([player, pig]);
                // Comes before the new places, because those are positions outside and not in the
                // house.
                Area(OUTSIDE);
                PlayerAndPigAt(new(-1400, -3254), DOWN, new(-1470, -3265), DOWN);
                Offstage(POD_ID, TETRA_ID);
                // Reads the position after the move, so the sunset lies over the place where the
                // player now stands.
                Sunset(player.GetPos());
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "plates": Put("two-plates", new(7421, 10735)).OnLayer(MapLayer.FISH).Faded(0).Fade(1, 1); break;
            case "tower":
                // The tower grows to 0.75 over 2 and stays pale, while the three banks of fog
                // round its foot are full after 1. It seems to come out of the fog.
                Put("white-tower", farTower).Faded(0).Fade(0.75f, 2);
                foreach (var bank in (Vector2[])[new(0, 70), new(-50, 40), new(40, 50)])
                    Put(Prop.Fog, farTower + bank).OnLayer(MapLayer.FRONT).Faded(0).Fade(1, 1);
                CameraTo(new(4320, 11800), blended: true);
                break;
            // Put at 4190, 12262, which is 432 above the tower's point. It is not faded first, so
            // it lights up at once and dies away over 3.
            case "blink": Put("red-light", farTower + new Vector2(0, 432)).OnLayer(MapLayer.FRONT).Fade(0, 3); break;
            // Brings Noa into the house, to be hidden again at mark 1 of part 5.
            case "noa": NpcIn(TetHouseId, NOA_ID, 0, -240, UP); break;
            case "stars": Night(player.GetPos()).Faded(0).Fade(1, 3); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: ShadowGone(); break;
            case EventPart2:
                Give(HlItemId);
                // The normal spawner was put to INACTIVE at the start of part 1 and stays so
                // through the sunset scenes up to this point.
                Spawner(SpawnerNormal, NONE);
                break;
            case EventPart3: GiveBack(); break;
            case EventBossWin: Spawner(SpawnerBoss, INACTIVE); break;
            case EventBlock: PlayerAt(new(5929, 11675), RIGHT); break;
        }
    }
}
