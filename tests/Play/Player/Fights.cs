using Engine;
using Game.Battle;
using Game.MasterData;
using Game.Save;
using Fish = Tables.Balance.Fish;
using Simulation = Tables.Balance.Simulation;

namespace Play;

/// <summary>Fights with fish and stones, which are a matter of good timing.</summary>
static class Fights
{
    public const string TapButton = "Fight/Tap";

    /// <summary>By fish: how often it has beaten him, and at which level last.</summary>
    static readonly Dictionary<int, (int Count, int Level)> defeats = [];

    /// <summary>The scripted player taps like an ordinary person, who misses; else he never does.</summary>
    public static bool IsOrdinary { get; set; }

    /// <summary>The kind of fish for which the player has cast, and which he never lets go.</summary>
    public static int Sought { get; set; }

    public static BattleManager Battle => World.m_battleManager;

    /// <summary>
    /// "hit NICE", "GREAT", "CRITICAL" or "BAD": waits until a tap can be made and would be judged so, and taps. A gauge
    /// without such a place fails.
    /// </summary>
    public static Doing Hit(Line line)
    {
        var (screen, rank) = (GameObject.First<BattleUI>()!, Enum.Parse<HitRank>(line[0]));
        for (double latest = Clock.Now + Patience; !CanStrike || screen.GetHitRank() != rank; )
        {
            if (Clock.Now > latest) throw new PlayFailed($"no tap would be {rank}");
            yield return null;
        }
        yield return Press();
    }

    /// <summary>From the cast to the end: he strikes as well as his hand can. A fish that is far too strong he lets go.</summary>
    public static Doing Fight()
    {
        const float biteWait = 6, longest = 400;
        var (world, began) = (World, Clock.Now);
        var (screen, before) = (Battle.Object.All<BattleUI>()[0], UserData.Instance.mainData.GetExp());
        FishParam? fish = null;
        while (world.IsAlive && IsOn && !Reading.IsGoingOn && Answers.TopWindow() is null)
        {
            if (Clock.Now > began + longest) throw new PlayFailed("the fight does not end");
            fish ??= GameMasterData.Instance.fishData.GetFishData(world.GetFishTargetID());
            bool letsGo = Battle.Current.IsFight || world.IsEvent ? fish is not null && fish.id != Sought && IsTooStrong(fish) : Clock.Now > began + biteWait;
            if (letsGo && Sight.Find("ReelIn") is { } back && Sight.CanReach(back)) yield return Hand.Tap(back);
            else if (CanStrike) yield return Strike(screen, fish);
            yield return null;
        }
        if (UserData.Instance.mainData.GetHP() == 0 && fish is not null)
        {
            Diary.Page.Lost++;
            defeats[fish.id] = (defeats.GetValueOrDefault(fish.id).Count + 1, UserData.Instance.mainData.GetLv());
        }
        while (world is { IsAlive: true, IsOperation: false, IsEvent: false } && Answers.TopWindow() is null && !Reading.IsGoingOn
            && Clock.Now < began + longest)
            yield return null;
        if (UserData.Instance.mainData.GetExp() > before) Diary.Page.Catches++;
    }

    /// <summary>By what he knows of fights. One without a critical bar is meant to be lost.</summary>
    public static bool IsTooStrong(FishParam? fish)
    {
        const int levelsAbove = 12, lordLevelsAbove = 25, tries = 3;
        if (fish is null or { power: >= BattleUI.NoCritical }) return false;
        int level = UserData.Instance.mainData.GetLv();
        return fish.lv > level + (fish.areaCategory is FISH_AREA.NONE ? lordLevelsAbove : levelsAbove)
            || defeats.TryGetValue(fish.id, out var defeat) && defeat.Count % tries == 0 && defeat.Level == level;
    }

    /// <summary>The line is out, or a fight runs; also the second half of one, which a scene has begun.</summary>
    public static bool IsOn => World.IsBattle || Sight.Find(TapButton) is not null;

    static bool CanStrike => Sight.Find(TapButton)?.Get<Button>() is { Interactable: true };

    /// <summary>A sure hand hits the critical bar. An ordinary one aims as in the balance simulation, and comes a little early or late.</summary>
    static Doing Strike(BattleUI screen, FishParam? fish)
    {
        const float gaugeHalf = 250;
        float? critical = Sight.Below(screen.Object, "Critical")?.X;
        float last = screen.GetPointerPos().X, aim = critical ?? 0;
        yield return null;
        if (IsOrdinary)
        {
            float speed = Math.Abs(screen.GetPointerPos().X - last) / Clock.Delta;
            if (fish is not null && Sight.Below(screen.Object, "Nice") is not null) aim = BestAim(fish, critical);
            aim = Math.Clamp(aim + Gauss() * (float)Simulation.AverageHand / 1000 * speed, -gaugeHalf, gaugeHalf);
        }
        for (double latest = Clock.Now + 4; CanStrike && Clock.Now < latest && Answers.TopWindow() is null; last = screen.GetPointerPos().X)
        {
            yield return null;
            float now = screen.GetPointerPos().X;
            if (Math.Abs(now - aim) > Math.Abs(now - last) * 0.6f + 1 || !CanStrike || !Sight.CanReach(TapButton)) continue;
            yield return Press();
            yield break;
        }

        static float Gauss() => MathF.Sqrt(-2 * MathF.Log(Chance.Float(1e-6f, 1))) * MathF.Cos(Chance.Float(0, MathF.Tau));
    }

    static float BestAim(FishParam fish, float? critical)
    {
        var main = UserData.Instance.mainData;
        var model = new Fish(fish.id, "", fish.lv, fish.hp, fish.exp, fish.sell, fish.rank, Battle.Current.GetEnemyPower(), 0, [], 0);
        var hand = new Tables.Balance.Hand(Simulation.AverageHand, Random.Shared);
        return (float)hand.Aim(model, critical, drink: false, main.GetLv(), main.GetPower(), main.GetMaxHP()).At;
    }

    /// <summary>Presses the fight's button in this very step.</summary>
    static Doing Press()
    {
        var at = Sight.Reach(TapButton);
        Input.PointerMoved(at);
        Input.PointerPressed(at);
        yield return null;
        Input.PointerReleased(at);
        yield return null;
    }

    /// <summary>"dig": critical hits, until the fight is over.</summary>
    public static Doing Dig(Line line)
    {
        while (Battle.Current.IsFight)
        {
            yield return Hit(line with { Words = ["hit", nameof(HitRank.CRITICAL)] });
            yield return Pass(1.4f);
        }
    }
}
