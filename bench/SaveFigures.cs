using System.Diagnostics;
using Engine;
using Game.MasterData;
using Game.Save;
using Game.Shell;

namespace Bench;

/// <summary>What a large save costs.</summary>
static class SaveFigures
{
    const int Items = 2000, FishKept = 5000, Events = 1500, Catches = 300;

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        string folder = Directory.CreateTempSubdirectory("reelo-bench-").FullName;
        Begin(folder);
        Fill();
        End();

        // The first time also compiles the code, as a start of the game does.
        double first = Load(), later = Enumerable.Range(0, 5).Select(_ => Load()).Order().ElementAt(2);
        yield return ($"load {Items} items, {FishKept} fish, {Events} events", "150 ms", $"{first:0} ms, later {later:0} ms");

        MySqlLiteManager.LoadSo();
        var user = UserData.Instance;
        for (int step = 0; step < 200; step++, Thread.Sleep(5)) Loop.Step();    // until the first reports are off
        yield return ("step without a change", "nothing", Steps(1000, () => { }));

        var kinds = GameMasterData.Instance.fishData.GetFishDataList().Where(fish => fish.referenceNo > 0).ToList();
        int caught = 0;
        yield return ("step with a catch", "2 ms", Steps(Catches, () =>
        {
            var fish = kinds[caught++ * 7 % kinds.Count];
            user.SetFishingData(fish.id, Chance.Float(fish.sizeMin, fish.sizeMax));
        }));
        End();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The game without a window, on a save of its own.</summary>
    public static void Begin(string folder)
    {
        Content.FindRoots();
        ServerClock.Set(new(2026, 6, 1, 12, 0, 0));
        App.DataFolder = folder;
        MySqlLiteManager.LoadSo();
        _ = UserData.Instance;
        Loop.Step();
    }

    public static void End()
    {
        UserData.Instance.Object.Destroy();
        MySqlLiteManager.CloseAllDB();
    }

    static double Load()
    {
        long start = Stopwatch.GetTimestamp();
        MySqlLiteManager.LoadSo();
        _ = UserData.Instance;
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        End();
        return time;
    }

    static void Fill()
    {
        var user = UserData.Instance;
        var kinds = GameMasterData.Instance.fishData.GetFishDataList();
        for (int n = 0; n < FishKept; n++)
        {
            var fish = kinds[n % kinds.Count];
            float size = MathF.Round(Chance.Float(fish.sizeMin, fish.sizeMax), 2);
            user.fishData.SetFishState(fish.id, size);
            user.aquaData.AddAquaState(user.fishItemData.AddFishItem(fish.id, size), -1);
            while (user.aquaData.GetAquaFishMax() && user.aquaData.AddAqua()) { }
        }
        for (int id = 1; id <= Events; id++) user.eventData.SetEventState(10000 + id, UserEventData.EventState.COMPLETE);
        user.Save();

        // More things than there are: their records cost the same.
        var data = MySqlLiteManager.so_item.data;
        int held = MyUtil.StringToList(data.Get("ItemState.ID", "")).Count;
        foreach (string key in (string[])["ID", "Count", "GatFlg", "NoticeFlag"])
        {
            var more = Enumerable.Range(50000, Items - held).Select(id => key switch { "ID" => $"{id}", "GatFlg" => "True", _ => "1" });
            data[$"ItemState.{key}"] = $"{data[$"ItemState.{key}"]},{string.Join(",", more)}";
        }
        MySqlLiteManager.so_item.flush();
    }

    static string Steps(int count, Action change)
    {
        var times = new double[count];
        var bytes = new long[count];
        for (int step = 0; step < count; step++)
        {
            long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
            change();
            Loop.Step();
            times[step] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes[step] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(times);
        Array.Sort(bytes);
        return $"{times[count / 2]:0.000} ms, the quickest tenth {times[count / 10]:0.000} ms, {bytes[count / 2]} bytes allocated";
    }
}
