namespace Game.MainScreen;

// The tank at home, and those of friends.
public sealed partial class MainScene
{
    public void TankPopOpen(int type) => GoOnWithout($"tank {type}");
}
