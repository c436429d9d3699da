namespace Game.MainScreen;

// Capsule machines on the map, and the premium one behind the button.
public sealed partial class MainScene
{
    public void PreGachaPopOpen() => GoOnWithout("premium capsules");
}
