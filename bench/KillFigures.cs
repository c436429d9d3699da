using System.Diagnostics;
using Engine;
using Game.MasterData;
using Game.Save;

namespace Bench;

/// <summary>
/// Plays games that book catches, sales and harvests, kills each at a random moment, and looks at what its save still holds:
/// it must open, all keys of a store must have as many records, and only the last step may be missing.
/// </summary>
static class KillFigures
{
    const int Kills = 200, Games = 8;

    /// <summary>Both are counted up in every step, in areas of their own: who reads different numbers sees half a step.</summary>
    const int Thing = 401, CountedEvent = 99999;

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        Content.FindRoots();
        var folders = Enumerable.Range(0, Games).Select(_ => Directory.CreateTempSubdirectory("reelo-kill-").FullName).ToArray();
        List<string> faults = [];
        Log.Written += Collect;
        int steps = 0, lost = 0;
        for (int done = 0; done < Kills; done += Games)
        {
            var last = Task.WhenAll(folders.Select(PlayAndKill)).Result;
            for (int game = 0; game < Games; game++)
            {
                int kept = Kept(folders[game], faults);
                if (kept < last[game]) lost++;
                if (kept < last[game] - 1) faults.Add($"step {last[game]} had ended, the save holds {kept}");
            }
            steps = last.Sum();
        }
        Log.Written -= Collect;
        foreach (string folder in folders) Directory.Delete(folder, recursive: true);

        yield return ($"faults after {Kills} kills in {steps} steps", "0", $"{faults.Count}{string.Concat(faults.Take(5).Select(fault => $"; {fault}"))}");
        yield return ("saves without the last step that had ended", $"{Kills}", $"{lost}");

        void Collect(LogLevel level, string line)
        {
            if (level == LogLevel.Error) faults.Add(line);
        }
    }

    /// <summary>The child process: plays the game, and reports the end of each step.</summary>
    public static int Play(string folder)
    {
        SaveFigures.Begin(folder);
        var user = UserData.Instance;
        var fish = GameMasterData.Instance.fishData.GetFishIDList(ZukanType.Default);
        for (int step = user.itemData.GetItemCount(Thing); ;)
        {
            step++;
            user.itemData.AddItem(Thing, 1);
            user.eventData.AddCount(CountedEvent, 1);
            switch (step % 4)
            {
                case 0 or 1: user.SetFishingData(fish[Chance.Int(0, fish.Count - 1)], Chance.Float(1, 100)); break;
                case 2: user.SellFish(user.fishItemData.GetIFishItemList()[^1].m_uid); break;
                case 3: user.PickupHarvest(GameMasterData.Instance.harvestData.GetHarvestData(step % 20) is null ? 2001 : step % 20); break;
            }
            user.mainData.SetMoney(step);
            Loop.Step();
            Console.WriteLine(step);
        }
    }

    /// <summary>Kills a game at a random moment; answers the last step whose end it had reported.</summary>
    static async Task<int> PlayAndKill(string folder)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { typeof(KillFigures).Assembly.Location, "play-until-killed", folder },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        game.BeginErrorReadLine();
        string? line = await game.StandardOutput.ReadLineAsync();
        var killing = Task.Delay(Random.Shared.Next(1500)).ContinueWith(_ => game.Kill());
        int last = 0;
        for (; line is not null; line = await game.StandardOutput.ReadLineAsync()) last = int.TryParse(line, out int step) ? step : last;
        await killing;
        await game.WaitForExitAsync();
        return last;
    }

    static int Kept(string folder, List<string> faults)
    {
        App.DataFolder = folder;
        if (SaveStart.Open() is not SaveTrouble.None and var trouble) faults.Add($"{trouble}");
        var user = UserData.Instance;
        var (things, events, money) = (user.itemData.GetItemCount(Thing), user.eventData.GetCount(CountedEvent), user.mainData.GetMoney());
        if (things != events || things != money) faults.Add($"half a step: {things} things, {events} events, {money} coins");
        SaveFigures.End();
        return things;
    }
}
