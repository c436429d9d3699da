namespace Game.MainScreen;

// The buttons of all windows, feature by feature. What a window's buttons do stands in the table of its feature.
public sealed partial class MainScene
{
    readonly PopButtons popButtons = new(
        []);
}
