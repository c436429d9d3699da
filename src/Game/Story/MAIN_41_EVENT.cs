/*
 * Runs the scenes of chapter 41 on the tower's top floor, where the man fishes before an audience
 * of four. OnStart lays out the two main parts, OnMark surfaces the lord or leads the player
 * outdoors, and OnEnd undoes what a part left behind, such as the shadow and the seated audience.
 * The boss's spawner is marked in OnWait and made inactive in OnEnd.
 */
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>Chapter 41: at the top of the tower a man fishes in no seconds at all, by not fishing.</summary>
public sealed class MAIN_41_EVENT : Stage
{
    const int EventPart1 = 15101, EventPart2 = 15102, EventTalk1 = 15211, FlagBoss = 15111, CaveBlock = 15199;
    const int NpcHl = StoryCast.Zero, NpcHl1 = StoryCast.Jippun, NpcHl2 = StoryCast.Gofun, NpcHl3 = 203, NpcHl4 = 204;
    const int BossID = 932, BossSpawner = 240, RodID = StoryItem.HlRod, AreaTower5F = 1424;

    /// <summary>The four from the floors below have come to watch.</summary>
    static readonly Actor[] audience = [new(NpcHl1, -240, -280, UP), new(NpcHl2, -175, -290, UP), new(NpcHl3, 40, -290, UP), new(NpcHl4, 105, -280, UP)];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case FlagBoss: MarkedSpawner(BossSpawner); break;
            case EventTalk1: RodImage(NpcOf(NpcHl), RodID); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(In(-68, -260), UP);
                // The audience must be placed before the next line, since All finds them by the
                // same list in order to seat them.
                CrowdIn(AreaTower5F, audience);
                Sit(All(audience));
                NpcIn(AreaTower5F, NpcHl, -68, 369, DOWN);
                Sit(NpcOf(NpcHl), false);
                RodImage(NpcOf(NpcHl), RodID);
                CameraAt(In(-68, -150));
                break;
            // The catch is already made: the man stands without his rod at y 75, and the fish lies
            // at 52, 23 below him, on the front layer.
            case EventPart2:
                PlayerAt(In(-68, -260), UP);
                CameraAt(In(-68, -106));
                NpcIn(AreaTower5F, NpcHl, -68, 75, DOWN);
                Sit(NpcOf(NpcHl), false);
                Rod(NpcOf(NpcHl), false);
                PutFish(BossID, In(-68, 52)).OnLayer(MapLayer.FRONT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID)
        {
            // The mark's number is ignored, so a second mark in this part would surface the lord
            // again.
            case EventPart1: Run(FishShadowStart()); break;
            case EventPart2:
                // Area comes first, because the position after it is an outdoor one, not wrapped
                // in In.
                Area(OUTSIDE);
                PlayerAt(new(733, 7635), DOWN);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                ShadowGone();
                // Stands the audience up again after OnStart seated them.
                Sit(All(audience), false);
                break;
            case FlagBoss: Spawner(BossSpawner, INACTIVE); break;
            case CaveBlock: PlayerAt(new(-2400, 5730), DOWN); break;
        }
    }

    /// <summary>
    /// Matches the call on the lower floors: same point, same -90 and same hold.
    /// </summary>
    IEnumerator<Wait> FishShadowStart() => LordSurfaces(BossID, In(-71, -106), -90, hold: 1);
}
