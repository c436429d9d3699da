/*
 * Simulates players going through the story chapter by chapter and records what each holds at the
 * end of every one. The tables are loaded once and only read afterwards; what changes (the Angler,
 * the Random, the shop list and the queue of houses) is made anew by the public Play, so plays can
 * share one Road in parallel. A chapter fishes until its catches are won, meets its lords, takes
 * in the tree money, pays for the garden and only then shops, because all of these use one purse.
 */
namespace Tables.Balance;

/// <summary>Sends players down the story's road over the tables: where each chapter fishes, sells, opens gardens and meets lords.</summary>
sealed class Road(Sources sources)
{
    /// <summary>Seconds that the player spends outside fights: on a catch, looking elsewhere, a loss, meeting a lord.</summary>
    const double Catch = 17, LookElsewhere = 4, Lost = 20, MeetLord = 15;

    /// <summary>Money trees shaken in an hour; each gives 30 coins for a level.</summary>
    const double Trees = 2;

    /// <summary>The share of the treasure boxes that a player finds.</summary>
    const double BoxesFound = 0.7;

    /// <summary>
    /// DeepSea and Rainbow are looked up in Fish.Spots by Bite, in place of the spot itself.
    /// RainbowFrom is exclusive: with 8, chapter 9 is the first to have it.
    /// </summary>
    const int TriesAtLord = 6, LastFish = 956, DeepSea = 999, Rainbow = 900, RainbowFrom = 8;

    readonly Fish[] fish = sources["tables/fish"].Rows.Select(Fish.Read).ToArray();
    readonly Chapter[] chapters = sources["tables/chapters"].Rows.Select(Chapter.Read).ToArray();
    readonly Dictionary<int, (string Region, bool IsSea)> spots = sources["tables/spots"].Rows.Where(s => s["region"].Length > 0)
        .ToDictionary(s => s.Number("id"), s => (s["region"], s["habitat"] == "SEA"));
    readonly Rod[] rods = sources["tables/items"].Rows.Where(i => i["category"] == "ROD").Select(Rod.Read).ToArray();
    /// <summary>
    /// Keeps the order of the table, which is the order of buying, as Spend looks at the head of
    /// the queue only.
    /// </summary>
    readonly (int Chapter, int Coins)[] houses = sources["tables/houses"].Rows.Where(h => h["from_chapter"].Length > 0 && h.Number("coin") > 1)
        .Select(h => (h.Number("from_chapter"), h.Number("coin"))).ToArray();

    /// <summary>What one player has when a chapter ends.</summary>
    public sealed record Stand(double Hours, double Minutes, int Level, double Hp, int Power, int Species, double Wins, double Taps, double? Lords,
        double Earned, double Short, double Rest, int Coins, int[] Caught);

    public IReadOnlyList<Chapter> Chapters => chapters;

    /// <summary>
    /// One seeded Random serves the Angler and the bites, so a seed repeats its play; one more draw
    /// anywhere shifts all that follow. Chapters must run in order, since the player is carried
    /// over.
    /// </summary>
    public List<Stand> Play(double milliseconds, int seed)
    {
        var chance = new Random(seed);
        var player = new Angler(milliseconds, chance);
        // MinBy in Spend keeps the first of equals, so this order settles ties: the earlier
        // chapter, then the lower price.
        var shop = rods.Where(r => r.How == "MART" && r.Coins is > 0 and < 500_000).OrderBy(r => r.Chapter).ThenBy(r => r.Coins).ToList();
        var plans = new Queue<(int Chapter, int Coins)>(houses);
        return chapters.Select(chapter => Play(chapter, player, shop, plans, chance)).ToList();
    }

    Stand Play(Chapter chapter, Angler player, List<Rod> shop, Queue<(int Chapter, int Coins)> plans, Random chance)
    {
        double start = player.Seconds, rest = player.SecondsOfRest, earned = player.Earned;
        // Chapter 5 gives (int)(1 + 5.5) = 6; earlier chapters leave the level as it is.
        if (chapter.Number >= 5) player.MiningLevel = Math.Min(100, (int)(1 + chapter.Number * 1.1));
        player.Reserve = chapter.Garden;
        // A box rod adds 0.7 of its value to every player, an average instead of a draw, so Rods
        // need not be whole.
        player.Rods += rods.Where(r => r.Chapter == chapter.Number).Sum(r => r.How switch
        {
            "BOX" => r.Value * BoxesFound,
            "EVENT" when r.Chapter > 0 => r.Value,
            "PREMIUM" when r.IsFirstDraw => r.Value,
            _ => 0,
        });

        // Must not be empty when the chapter asks for catches, or the index below throws.
        int[] water = spots.Where(s => chapter.Fishing.Contains(s.Value.Region)).Select(s => s.Key).ToArray();
        int fights = 0, wins = 0, taps = 0;
        while (wins < chapter.Catches)
        {
            Fish bite = Bite(water[chance.Next(water.Length)], chapter.Number, chance);
            // Each bite takes this time, even one that is lost or left alone. With 30 minutes and
            // 20 catches it is 17 + 90 = 107 seconds.
            player.Pass(Catch + chapter.Minutes * 60.0 / chapter.Catches);
            // A player of level 20 fights fish up to 32 and leaves one of 33, which counts as no
            // fight.
            if (bite.Level > player.Level + 12)
            {
                player.Pass(LookElsewhere);
                continue;
            }
            player.Eat(0.3);
            (bool won, int needed) = player.Fight(bite, prepared: false);
            fights++;
            taps += needed;
            if (won)
            {
                wins++;
                player.Enter(bite);
                player.Sell(bite);
            }
            else player.Pass(Lost);
        }

        // Null, not 0, without lords, so that averages over players pass it by.
        double? lords = chapter.Lords.Length == 0 ? null : chapter.Lords.Average(id => Meet(fish.First(f => f.Id == id), player) ? 1 : 0);
        // Comes after the lords so that their time counts too: two hours at level 10 give 2 * 2 *
        // 30 * 10 = 1200 coins.
        if (chapter.Number > 0) player.Coins += (int)((player.Seconds - start) / 3600 * Trees * 30 * player.Level);
        // Must be taken before the purse is emptied: 300 coins against a garden of 500 leave 200
        // missing and a purse of 0.
        double missing = Math.Max(0, chapter.Garden - player.Coins);
        player.Coins = Math.Max(0, player.Coins - chapter.Garden);
        player.Reserve = 0;
        Spend(chapter.Number, player, shop, plans);

        // Hours count from the start of the road, Minutes for this chapter alone. Species are
        // copied because the player's own go on growing.
        return new Stand(player.Seconds / 3600, (player.Seconds - start) / 60, player.Level, Formulas.MaxHp(player.Level, player.MiningLevel), player.Power,
            player.Species.Count(id => fish.First(f => f.Id == id).Book == "default"), (double)wins / fights, (double)taps / fights, lords,
            player.Earned - earned, missing, (player.SecondsOfRest - rest) / 60, (int)player.Coins, [.. player.Species]);
    }

    /// <summary>Fights a lord. True when it is caught at the first try.</summary>
    static bool Meet(Fish lord, Angler player)
    {
        // Later tries still catch the lord and enter it, but only the first makes the result true.
        for (int attempt = 1; attempt <= TriesAtLord; attempt++)
        {
            player.Eat(0.95);
            player.Pass(MeetLord);
            if (!(lord.Id == LastFish ? player.FightTheLast(lord) : player.Fight(lord, prepared: true)).Won) continue;
            player.Enter(lord);
            player.Species.Add(lord.Picture);
            return attempt == 1;
        }
        return false;
    }

    /// <summary>The best rod for its price first, as long as a tenth of the purse stays; then the next house.</summary>
    static void Spend(int chapter, Angler player, List<Rod> shop, Queue<(int Chapter, int Coins)> plans)
    {
        // The purse shrinks with each rod, so the limit is reckoned anew: 10,000 coins allow
        // 9,000, and after that rod only 900.
        while (shop.Where(r => r.Chapter <= chapter && r.Coins <= player.Coins * 0.9).MinBy(r => r.Coins / r.Value) is { } rod)
        {
            shop.Remove(rod);
            player.Coins -= rod.Coins;
            player.Rods += rod.Value;
        }
        // One house a chapter at most; a head that is too dear holds back those behind it.
        if (plans.TryPeek(out var house) && house.Chapter <= chapter && house.Coins <= player.Coins * 0.9) player.Coins -= plans.Dequeue().Coins;
    }

    Fish Bite(int spot, int chapter, Random chance)
    {
        // Of bites at sea after chapter 0, 3.3% come from DeepSea and the next 1% from Rainbow;
        // through chapter 8 that 1% stays with the spot.
        double visitor = spots[spot].IsSea && chapter > 0 ? chance.NextDouble() : 1;
        int list = visitor < 0.033 ? DeepSea : visitor < 0.043 && chapter > RainbowFrom ? Rainbow : spot;
        Fish[] swimmers = fish.Where(f => f.Spots.Contains(list)).ToArray();
        double draw = chance.NextDouble() * swimmers.Sum(f => f.Weight);
        // Takes weights off the draw until nothing is left: with weights 3 and 1, a draw of 2.5 is
        // the first fish and 3.5 the second. The last fish stands in if rounding leaves a rest.
        return swimmers.FirstOrDefault(f => (draw -= f.Weight) <= 0) ?? swimmers[^1];
    }
}

sealed record Chapter(int Number, string[] Fishing, double Minutes, int Catches, int[] Lords, int Garden, int? Gate)
{
    public static Chapter Read(Row row) =>
        new(row.Number("chapter"), row["fishing"].Split(' '), row.Number("minutes"), row.Number("catches"),
            row.Entries("lords").Select(e => int.Parse(e.Id)).ToArray(), row.Number("garden"), row["gate"].Length > 0 ? row.Number("gate") : null);
}

sealed record Rod(int Chapter, string How, double Value, double Coins, bool IsFirstDraw)
{
    public static Rod Read(Row row) =>
        new(row.Number("from_chapter"), row["how"], row.Number("value"), row.Number("coin"), row["source"].EndsWith("1999"));
}
