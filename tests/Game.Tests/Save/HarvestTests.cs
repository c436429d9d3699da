/*
 * Checks in the game's own table that all possible harvest items of animal 2001 come in threes.
 */
namespace Game.Tests.Save;

/// <summary>What animals give.</summary>
public sealed class HarvestTests : PlayerSave
{
    [Fact]
    public void Whatever_the_cow_picks_she_gives_the_three_that_her_scene_shows()
    {
        const int cow = 2001;
        Assert.All(GameMasterData.Instance.harvestData.GetHarvestData(cow)!.harvestItem, item => Assert.Equal(3, item.count));
    }
}
