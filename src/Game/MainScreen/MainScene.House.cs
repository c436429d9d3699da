using Game.Popups.ItemsMap;

namespace Game.MainScreen;

// The house, inside and out.
public sealed partial class MainScene
{
    public void HousingPopOpen() => Open<HousingPop>();

    public void RebuildPopOpen() => Open<HouseCatalogPop>();

    /// <summary>The talk with the builder ends, and he is done at once.</summary>
    internal void RebuildAnimation(int id)
    {
        pops.CloseAll();
        _gameManager.Run(_gameManager.PopClose());
        _gameManager.Run(_gameManager.RebuildAnim(id));
    }
}
