// The tables and the server's clock are one for the whole game.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Game.Tests;

/// <summary>Small tables for one test: a row a line, "|" between cells. Those not named are empty.</summary>
static class TestTables
{
    public static GameMasterData Of(params (string Asset, string Rows)[] assets) =>
        new(name => "head\n" + assets.FirstOrDefault(asset => asset.Asset == name).Rows?.Replace('|', '\t'));

    /// <summary>The same, in the place of the game's own until the end of the using block.</summary>
    public static IDisposable Use(params (string Asset, string Rows)[] assets)
    {
        GameMasterData.Instance = Of(assets);
        return new End();
    }

    sealed class End : IDisposable
    {
        public void Dispose()
        {
            GameMasterData.Instance = null!;
            ServerClock.Forget();
        }
    }
}
