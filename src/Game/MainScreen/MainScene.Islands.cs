namespace Game.MainScreen;

// Trips to other islands.
public sealed partial class MainScene
{
    public void IslandSelPopOpen() => GoOnWithout("islands");
    public void TrialIslandPopOpen() => GoOnWithout("trial island");
}
