namespace Game.MainScreen;

// The map of the world.
public sealed partial class MainScene
{
    public void MapPopOpen() => GoOnWithout("map");
}
