using Engine;
using Game.Save;
using Tables.Balance;

namespace Play;

/// <summary>What each chapter has cost the scripted player, through all lives of the game.</summary>
static class Diary
{
    /// <summary>One chapter. Times are seconds; what he has is noted when it ends.</summary>
    public sealed class Entry
    {
        public double Seconds { get; set; }
        public double Grinding { get; set; }
        public double Resting { get; set; }
        public int Catches { get; set; }
        public int Lost { get; set; }
        public bool HasHadLeisure { get; set; }
        public int[] Has { get; set; } = [];
    }

    sealed record Book(int Chapter, SortedDictionary<int, Entry> Pages);

    static Book book = Legacy.Recall<Book>() ?? new(0, []);

    static Diary() => Legacy.Leaving += () => Legacy.Note(book);

    public static Entry Page => book.Pages.TryGetValue(book.Chapter, out var page) ? page : book.Pages[book.Chapter] = new();

    /// <summary>What the balance simulation does in this chapter.</summary>
    public static Chapter? Plan => StorySave.Simulated.Chapters.ElementAtOrDefault(book.Chapter);

    public static int Catches => book.Pages.Values.Sum(page => page.Catches);
    public static int FightsLost => book.Pages.Values.Sum(page => page.Lost);

    /// <summary>He fishes only because the story wants more coins, species or strength.</summary>
    public static bool IsGrinding { get; set; }

    /// <summary>The play has asked for a report.</summary>
    public static bool IsWanted { get; set; }

    /// <summary>Notes that the player sets out for something in a chapter.</summary>
    /// <param name="chapter">Null between two quests.</param>
    public static void Begin(int? chapter)
    {
        IsGrinding = false;
        if (chapter is not { } next || next == book.Chapter) return;
        Close();
        book = book with { Chapter = next };
    }

    public static void Tick() => Spend(Clock.Delta);

    /// <summary>He leaves the game alone, and the server's clock runs on.</summary>
    public static Doing Rest(int seconds)
    {
        Host.Away(seconds);
        Page.Resting += seconds;
        Spend(seconds);
        return Pass(0.2f);
    }

    /// <summary>A table of all chapters beside the simulation's figures, which stand in brackets.</summary>
    public static void Report()
    {
        Close();
        Console.WriteLine("| chapter | hours | minutes | level | power | species | coins | catches | fights lost | grinding | resting | MB |");
        Console.WriteLine("|---|---|---|---|---|---|---|---|---|---|---|---|");
        double hours = 0;
        foreach (var (number, page) in book.Pages.Where(pair => pair.Value.Has.Length > 0 && pair.Key < StorySave.Stands.Count))
        {
            var model = StorySave.Stands[number];
            hours += page.Seconds / 3600;
            Console.WriteLine($"| {number} | {hours:0.0} ({model.Hours:0.0}) | {page.Seconds / 60:0} ({model.Minutes:0}) | {page.Has[0]} ({model.Level}) "
                + $"| {page.Has[1]} ({model.Power}) | {page.Has[2]} ({model.Species}) | {page.Has[3]} ({model.Coins}) | {page.Catches} | {page.Lost} "
                + $"| {page.Grinding / 60:0} | {page.Resting / 60:0} | {page.Has[4]} |");
        }
    }

    static void Spend(double seconds)
    {
        Page.Seconds += seconds;
        if (IsGrinding) Page.Grinding += seconds;
    }

    static void Close()
    {
        if (!IsWanted) return;
        Hindrances.Forget();        // the game's memory is to be measured, not his
        var main = UserData.Instance.mainData;
        Page.Has = [main.GetLv(), main.GetPower(), UserData.Instance.fishData.GetDefaultFishNum(), main.GetMoney(), (int)(GC.GetTotalMemory(true) >> 20)];
    }
}
