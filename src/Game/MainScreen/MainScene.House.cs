using Game.Popups.ItemsMap;

namespace Game.MainScreen;

// The house, inside and out.
public sealed partial class MainScene
{
    public void HousingPopOpen() => Open<HousingPop>();

    public void RebuildPopOpen() => Open<HouseCatalogPop>();

    /// <summary>Ends the talk with the builder, and shows the house being rebuilt.</summary>
    internal void RebuildAnimation(int id)
    {
        pops.CloseAll();
        _gameManager.Run(_gameManager.PopClose());
        _gameManager.Run(_gameManager.RebuildAnim(id));
    }
}
