namespace Game.MainScreen;

// The house, inside and out.
public sealed partial class MainScene
{
    public void RebuildPopOpen() => GoOnWithout("rebuilding");
}
