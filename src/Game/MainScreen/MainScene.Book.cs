namespace Game.MainScreen;

// The picture book.
public sealed partial class MainScene
{
    public void ZukanCompletePopOpen() => GoOnWithout("picture book");
}
