using Game.Battle;
using Game.MasterData;
using Game.Save;

namespace Play;

/// <summary>What somebody does who wants to fill the picture book.</summary>
static class Collecting
{
    static UserFishData Book => UserData.Instance.fishData;
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>collect KIND KIND …: fishes at open spots until he has caught each of these kinds, also if he had it before.</summary>
    public static Doing Collect(Line line)
    {
        var before = line.Words.Skip(1).Select(int.Parse).ToDictionary(kind => kind, Book.GetFishCount);
        return Road.Pursue(new($"the catch of {string.Join(" ", before.Keys)}", () => !Wanted().Any() && Walking.IsFree, Errand: () =>
        {
            int[] wanted = [.. Wanted()];
            var spot = Angling.Nearest(Angling.Spots(spot => wanted.Any(kind => Has(spot, kind))));
            return Angling.FishAt(spot, wanted.First(kind => Has(spot, kind)));
        }), line);

        IEnumerable<int> Wanted() => before.Keys.Where(kind => Book.GetFishCount(kind) == before[kind]);
    }

    /// <summary>The kinds that the picture book still lacks and that no open spot has.</summary>
    public static IEnumerable<FishParam> OutOfReach()
    {
        var open = Angling.Spots(_ => true);
        return
            from kind in Master.fishData.GetFishIDList(ZukanType.Default)
            where Book.GetFishCount(kind) == 0 && !open.Exists(spot => Has(spot, kind))
            select Master.fishData.GetFishData(kind);
    }

    static bool Has(FishSpawner spot, int kind) =>
        Master.fishAreaData.GetAreaFishesData(spot.AreaID) is { } own
        && FishSpawner.GuestLists(own).Select(list => Master.fishAreaData.Records[list]).Prepend(own)
            .Any(list => list.AreaFishList.Any(fish => fish.ID == kind));
}
