namespace Game.MainScreen;

// The bag, what is handed over out of it, and what is worn.
public sealed partial class MainScene
{
    public void FishPassPopOpen(int fishID, int count, float under, float over) => GoOnWithout($"fish {fishID} × {count}");
    public void ItemPassPopOpen(int itemID, int count) => GoOnWithout($"item {itemID} × {count}");
    public void KisekaePopOpen() => GoOnWithout("dress-up");
}
