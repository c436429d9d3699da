using System.Numerics;
using Game.Event;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Tests.MainScreen;

/// <summary>The arrows on the ground, which lead through the opening.</summary>
public sealed class GuideTests : IslandStage
{
    static readonly Vector2 WakesAt = new(460, 32);

    public GuideTests()
    {
        foreach (int id in Master.eventData.GetEventIDList()) User.eventData.ResetEventState(id, UserEventData.EventState.DELET);
        foreach (int id in Master.areaUnlockData.Records.Keys) User.areaUnlockData.SetUnlock(id);
        EnterIsland();
    }

    /// <summary>From each goal to the next: whoever walks from arrow to arrow gets there, past fences, beds, houses and water.</summary>
    [Fact]
    public void Whoever_follows_the_arrows_reaches_every_goal()
    {
        const float near = 300;             // a cast, and the four arrows that are left out
        var (line, player, legs) = (main.guideMarker, world.player, new Sidestep(world.player.Go));
        player.SetPos(WakesAt);
        line.SetActive(true);
        var steps = Master.questData.GetQuestData(1)!.eventIDList.Select(id => Master.eventData.GetEventData(id)!);
        List<(string Name, Vector2 At)> goals = [.. from step in steps let at = GoalOf(step) where at is not null select (step.name, at.Value)];
        Assert.Equal(10, goals.Count);
        foreach (var (name, goal) in goals)
        {
            line.SetTarget(goal.X, goal.Y);
            for (int idle = 0; idle < 120; idle++)
            {
                Steps(1);
                line._update();
                var arrows = line.Object.Below.Where(arrow => arrow.Active).Select(arrow => arrow.World + new Vector2(0, MapLayer.SOLES)).ToList();
                if (arrows.Count == 0) continue;
                var (at, next) = (player.GetPos(), arrows.MinBy(arrow => Vector2.Distance(arrow, player.GetPos())));
                var reached = legs.Step(at, Vector2.Normalize(next - at) * 7);
                player.SetPos(reached);
                if (Vector2.Distance(at, reached) > 1) idle = 0;
            }
            Assert.True(Vector2.Distance(player.GetPos(), goal) < near, $"{name}: he gets only to {player.GetPos()}, not to {goal}");
        }
    }

    Vector2? GoalOf(EventParam step) => step.triggerType is TriggerType.BATTLE
        ? world.m_battleManager.Spots.First(spot =>
            Master.fishAreaData.GetAreaFishesData(spot.AreaID)?.AreaFishList.Any(fish => fish.ID == step.targetID) == true).Object.World
        : QuestPlaces.Of(world, step);
}
