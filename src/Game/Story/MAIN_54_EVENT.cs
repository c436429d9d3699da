using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 54: a motor, a lens and a white cloth for Pelu's projector. For once he leaves out 「たぶん」.</summary>
public sealed class MAIN_54_EVENT : Stage
{
    const int
        EventPart1 = 16401, EventPart2 = 16402, EventPart3 = 16403, EventPart4 = 16404, EventPart5 = 16405, EventPart6 = 16406,
        EventPart7 = 16407, EventPart8 = 16408, EventPart9 = 16409, EventPart10 = 16410, EventLostItem = 16412,
        EventBossWin = 16413, EventBossWin2 = 16414, EventTalk1 = 16435, EventTalk2 = 16436, EventBlock = 16498, EventBlock2 = 16499, EventBlock3 = 16497;

    /// <summary>The onion machine; the meeting on the rock, before and after the catch.</summary>
    const int EventObjMotor = 16421, EventObjHl = 16422, EventObjHlWin = 16424;

    const int NpcHl1 = 236, NpcHl2 = 237, NpcHl3 = 238, NpcHl4 = 239, AreaHouseId = StoryRoom.Tetra, AreaLabId = 1611;
    const int FishBossId = 941, FishBossId2 = 942, SpawnerBoss = 250, SpawnerBoss2 = 249, SpawnerNormal = 101, SpawnerNormal2 = 117;
    const int RodID = StoryItem.HlRod, ItemPartsId1 = 76, ItemPartsId2 = 79, ItemPartsId3 = 80;

    const int FriendFish = 142;

    static readonly Vector2 atCape = new(2575, -5880), friendInWater = new(2385, -5890), onRock = new(-8030, 12172);

    static readonly Actor[] meeting = [new(NpcHl1, -8227, 12240, LEFT), new(NpcHl2, -8227, 12172, LEFT), new(NpcHl3, -8227, 12104, LEFT)];

    Prop? flag;

    protected override void OnWait(int eventID)
    {
        if (eventID is EventPart9 or EventBossWin2) HoistFlag();
        switch (eventID)
        {
            case EventBossWin:
                MarkedSpawner(SpawnerBoss);
                Spawner(SpawnerNormal, INACTIVE);
                break;
            case EventBossWin2:
                MarkedSpawner(SpawnerBoss2);
                Spawner(SpawnerNormal2, INACTIVE);
                break;
            case EventTalk1: RodImage(NpcOf(NpcHl1), RodID); break;
            case EventTalk2: RodImage(NpcOf(NpcHl4), RodID); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1 or EventPart2:
                PlayerAt(In(680, 781.5f), UP);
                Put("pinned-note", In(680, 950)).OnLayer(MapLayer.FRONT);
                CameraAt(In(610, 820));
                break;
            case EventPart3: PlayerAt(In(-158, 100), UP); break;
            case EventPart4: PlayerAt(In(185, 100), UP); break;
            case EventPart5: PlayerAt(In(0, -20), UP); break;
            case EventPart6:
                PlayerAt(atCape, UP);
                Spawner(SpawnerNormal, INACTIVE);
                break;
            case EventPart7:
                PlayerAt(atCape, DOWN);
                Npc(NpcHl4, 2575, -5980, UP);
                Rod(NpcOf(NpcHl4), false);
                Spawner(SpawnerNormal, INACTIVE);
                // the one that he has written to
                Put("water-ring", friendInWater - new Vector2(0, 22)).OnLayer(MapLayer.GROUND);
                PutFish(FriendFish, friendInWater).Mirrored().OnLayer(MapLayer.FISH).Rise(8, 1.4f).Ease(Ease.InOutSine).Swing();
                break;
            case EventPart8:
                PlayerLooksLeftAt(onRock);
                Crowd(meeting);
                HoistFlag();
                Spot(EventObjHl, false);
                Spawner(SpawnerNormal2, INACTIVE);
                break;
            case EventPart9:
                PlayerLooksLeftAt(onRock);
                Crowd(meeting.Select((actor, row) => actor with { X = actor.X + 40 * (row % 2), Facing = RIGHT }));
                Rod(All(meeting), false);
                CameraAt(new(-8120, 12172));
                Spot(EventObjHlWin, true);
                break;
            case EventPart10:
                PlayerAt(In(-495, 70), DOWN);
                NpcIn(AreaHouseId, PELU_ID, -495, -30, UP);
                Put(Prop.Projector, In(-400, -60));
                CameraAt(In(-380, 30));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, _):
                Area(AreaLabId);
                PlayerAt(In(0, -20), UP);
                NpcIn(AreaLabId, PELU_ID, 120, 60, LEFT);
                Spot(EventObjMotor, true);
                break;
            case (EventPart5, _):
                Spot(EventObjMotor, false);
                Put("peeled-onion", In(10, 130));
                break;

            case (EventPart6, 0):
                Npc(NpcHl4, 3053, -6235, LEFT);
                RodImage(NpcOf(NpcHl4), RodID);
                break;
            case (EventPart6, 1):
                CameraTo(new(2470, -5900), blended: true);
                Run(LordSurfaces(FishBossId2, new(2330, -5900)));
                break;

            case (EventPart8, 0):
                Npc(NpcHl1, -8227, 12172, RIGHT);
                RodImage(NpcOf(NpcHl1), RodID);
                Hide(All(NpcHl2, NpcHl3));
                break;
            case (EventPart8, 1):
                CameraTo(new(-7400, 11880), blended: true);
                Run(LordComesToRock());
                break;

            case (EventPart10, _):
                NpcIn(AreaHouseId, NOA_ID, -95, -30, LEFT);
                Holds(NpcOf(NOA_ID), "small-portrait", new(-30, -10));
                break;
        }
    }

    /// <summary>The lord appears far out, then swims up to those who speak of it.</summary>
    IEnumerator<Wait> LordComesToRock()
    {
        yield return Run(FishShadow(FishBossId, new(-7400, 11880)));
        direction.MoveEventFishShadow(onRock + new Vector2(205, 20), 1.8f);
        yield return 1.8f;
        Surfaces(FishBossId, onRock + new Vector2(225, 10));
    }

    /// <summary>Pelu's hint fits the parts that the player has found.</summary>
    public override int GetMessageBranchMulti() => (Motor: IsOver(EventPart5), Lens: IsOver(EventPart7), Cloth: IsOver(EventLostItem)) switch
    {
        (false, false, false) => 1,
        (true, false, false) => 2,
        (true, true, false) => 3,
        (true, false, true) => 4,
        (false, true, false) => 5,
        (false, true, true) => 6,
        (false, false, true) => 7,
        (true, true, true) => 8,
    };

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart5: Give(ItemPartsId1); break;
            case EventPart6 or EventPart8: ShadowGone(); break;
            case EventPart7: Give(ItemPartsId2); break;
            case EventPart9: flag?.TakeAway(); break;
            case EventPart10:
                Take(ItemPartsId1);
                Take(ItemPartsId2);
                Take(ItemPartsId3);
                break;
            case EventLostItem: Give(ItemPartsId3); break;
            case EventBossWin:
                Spawner(SpawnerBoss, INACTIVE);
                Spawner(SpawnerNormal, NONE);
                break;
            case EventBossWin2:
                Spawner(SpawnerBoss2, INACTIVE);
                Spawner(SpawnerNormal2, NONE);
                break;
            case EventBlock3: PlayerAt(new(-7132, 7615), UP); break;
            case EventBlock: PlayerAt(onRock, LEFT); break;
            case EventBlock2: PlayerAt(new(-8200, 9400), DOWN); break;
        }
    }

    /// <summary>The flag of truce flies until the meeting is over. Before and after that it is a spot of the map.</summary>
    void HoistFlag() => flag = PutIn(OUTSIDE, "pole-with-a-white-cloth", new(-8120, 12246));
}
