using Engine;
using static Game.Save.UserTankData;

namespace Game.Popups.Aquarium.Tank;

/// <summary>The fish that show in a tank: the main one, and ten of the others by lot. When one leaves, another one comes.</summary>
public sealed class TankShoal : Component
{
    public const int ShowMaxNum = 10;

    /// <summary>Two depths: one behind what stands in the tank, one before it.</summary>
    [Wired] List<GameObject> layers;
    [Wired] TankFishBase mainFish;

    readonly List<TankFishBase> fishList = [];

    /// <summary>For each swimmer that shows, the slot of the tank from which its fish is.</summary>
    readonly List<int> indexList = [];

    List<int> tankFishList = [];
    int mainID = NoFish;

    public IEnumerable<Swimmer> Swimmers => fishList.Append(mainFish);

    /// <summary>The slots whose fish show now.</summary>
    public IReadOnlyList<int> ShownSlots => indexList;

    public void ReUpdateData(List<int> slots, int main)
    {
        (tankFishList, mainID) = (slots, main);
        while (fishList.Count < ShowMaxNum)
            fishList.Add(Content.Make("TankFish", layers[fishList.Count % layers.Count])!.Get<TankFishBase>()!);
        mainFish.Object.Index = int.MaxValue;       // nobody swims before it
        foreach (var fish in Swimmers) fish.Hide();

        indexList.Clear();
        for (int left = Math.Min(ShowMaxNum, slots.Count(id => id != NoFish)); left > 0; left--) indexList.Add(AnyUnseenSlot());
        ChangeFish(0, isMain: true);
        for (int i = 0; i < fishList.Count; i++) fishList[i].OnUpdateData(this, i, indexList.Count, false);
    }

    public int GetFishID(int index, bool isMain) => isMain ? mainID : tankFishList[indexList[index]];

    /// <summary>Replaces a fish that has swum off; the main one always comes back.</summary>
    public void ChangeFish(int index, bool isMain)
    {
        if (isMain)
        {
            mainFish.OnUpdateData(this, 0, mainID == NoFish ? 0 : 1, true);
            return;
        }
        indexList[index] = -1;
        indexList[index] = AnyUnseenSlot();
        fishList[index].OnUpdateData(this, index, indexList.Count, false);
    }

    int AnyUnseenSlot()
    {
        List<int> unseen = [.. Enumerable.Range(0, tankFishList.Count).Where(slot => tankFishList[slot] != NoFish).Except(indexList)];
        return unseen[Chance.Int(0, unseen.Count - 1)];
    }
}
