using Engine;
using Game.Save;

namespace Game.Popups.Aquarium;

/// <summary>Up to ten of a pond's fish swim about. When one leaves, another one of the pond comes.</summary>
public sealed class FishMovingList : Component
{
    public const int maxFishNum = 10;

    [Wired] AquaPop ikesu;

    /// <summary>Two depths: one behind what stands in the pond, one before it.</summary>
    [Wired] List<GameObject> layers;

    readonly List<FishNode> fishList = [];

    /// <summary>The fish that show, by their place in the pond's list.</summary>
    readonly List<int> numList = [];

    public IEnumerable<Swimmer> Swimmers => fishList;

    static UserAquaData Ponds => UserData.Instance.aquaData;

    /// <summary>Draws anew, by lot, which of the pond's fish show.</summary>
    public void ReUpdateData()
    {
        MakeRows();
        numList.Clear();
        foreach (var fish in fishList) fish.Hide();
        for (int row = 0; row < fishList.Count; row++) Fill(row);
    }

    /// <summary>Removes a fish that has swum off; the next one may be the same.</summary>
    public void DeleteObj(int row, int fish, int pond)
    {
        if (!ikesu.Active) return;
        if (pond != ikesu.currentIkesu)
        {
            Log.Debug("例外検知");
            return;
        }
        numList.Remove(fish);
        Fill(row);
    }

    void MakeRows()
    {
        while (fishList.Count < maxFishNum)
            fishList.Add(Content.Make("PondFish", layers[fishList.Count % layers.Count])!.Get<FishNode>()!);
    }

    /// <summary>Fills a row with a fish that does not show yet, skipping those that can't be shown.</summary>
    void Fill(int row)
    {
        int count = Ponds.GetAquaData(ikesu.currentIkesu)?.uid.Count ?? 0;
        var rest = Enumerable.Range(0, count).Except(numList).ToList();
        while (rest.Count > 0)
        {
            int fish = rest[Chance.Int(0, rest.Count - 1)];
            rest.Remove(fish);
            if (!fishList[row].OnUpdateData(this, row, fish, ikesu.currentIkesu)) continue;
            numList.Add(fish);
            return;
        }
    }
}
