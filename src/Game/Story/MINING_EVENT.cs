using Game.Battle;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>The shaft of the mine, where one chooses a floor, and the yawn at its very bottom.</summary>
public sealed class MINING_EVENT : Stage
{
    const int EVENT_MINIG_START_1 = 5001, EVENT_MINIG_START_2 = 5004, EVENT_100F_BOSS = 19001, EventMining = 19201, QuestMining = 24;
    const int SHITAPPA_A_ID = StoryCast.Tsuru, SHITAPPA_B_ID = StoryCast.Hashi, BOSS_ID = StoryCast.Yofuka;

    /// <summary>The rock that yawns. It belongs to no area and is removed by hand, since all floors of the mine lie in one place.</summary>
    Prop? rock;

    protected override void OnStart(int eventID)
    {
        if (eventID != EVENT_100F_BOSS) return;
        world.ChangeMiningArea(CaveManager.LastFloor);
        Spawner(MiningSpawnerManager.SPAWNER_ID, INACTIVE);
        PlayerAt(In(2, 236.6f), UP);
        rock = Prop.Make($"採掘_ボス岩{MiningSpawner.BlockOf(CaveManager.LastFloor):00}a", In(2, 400), area: null);
        CameraAt(In(2, 330));
    }

    protected override void OnMark(int eventID, int mark)
    {
        if (eventID is EVENT_MINIG_START_1 or EVENT_MINIG_START_2)
        {
            screen.MiningStartPopOpen();
            return;
        }
        rock?.TakeAway();
        Spawner(MiningSpawnerManager.SPAWNER_ID, NONE);
        Area(CaveManager.CAVE_ID);
        PlayerAt(In(0, 400), DOWN);
        CameraAt(In(0, 250));
        NpcIn(CaveManager.CAVE_ID, SHITAPPA_A_ID, -58, 274, UP);
        NpcIn(CaveManager.CAVE_ID, SHITAPPA_B_ID, 58, 274, UP);
        NpcIn(CaveManager.CAVE_ID, BOSS_ID, 0, 210.9f, UP);
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID != EVENT_100F_BOSS || user.itemData.IsExistItem(ItemData.MINING_TROPHY_ID)) return;
        Befriend(BOSS_ID);
        Give(ItemData.MINING_TROPHY_ID);
        user.eventData.SetCount(EventMining, CaveManager.LastFloor);
        world.CheckChallengeEvent(EventMining, QuestMining);
    }
}
