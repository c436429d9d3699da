namespace Tables;

/// <summary>Assets that bring together what stands in several sources.</summary>
static class Derived
{
    /// <summary>By asset, the source that has a row for each of its records.</summary>
    public static readonly Dictionary<string, string> SourceOf = new()
    {
        ["areaPointData"] = "story/events",
        ["fishAreaData"] = "tables/spots",
        ["seasonalFishingData"] = "tables/seasons",
        ["tradeShopData"] = "tables/trades",
    };

    public static IEnumerable<(string Asset, IEnumerable<string> Rows)> All(Sources sources) =>
    [
        ("areaPointData", AreaPoints(sources)),
        ("fishAreaData", FishingSpots(sources)),
        ("seasonalFishingData", SeasonalFish(sources)),
        ("tradeShopData", Trades(sources)),
    ];

    /// <summary>Events name the place that begins them; several may share one.</summary>
    static IEnumerable<string> AreaPoints(Sources sources) =>
    [
        "\tid\tarea\tx\ty\toutline",
        .. from e in sources["story/events"].Rows.DistinctBy(e => (e["type"], e["target"]))
           where e["type"] == "AREA" && e["outline"].Length > 0
           select $"\t{e["target"]}\t{e["point_area"]}\t{e["point_x"]}\t{e["point_y"]}\t{e["outline"]}",
    ];

    /// <summary>Each fish names its spots. A spot that belongs to one scene names its fish instead.</summary>
    static IEnumerable<string> FishingSpots(Sources sources)
    {
        var fish = sources["tables/fish"].Rows.ToDictionary(f => f["id"]);
        var swimmers = fish.Values.SelectMany(f => f["spots"].Split(',').Select(spot => (spot, f)))
            .ToLookup(s => s.spot, s => (Fish: s.f, Weight: s.f["weight"]));

        yield return "\tid\thabitat\t\tshadows\tfish\tname\tweight\trare\ttype";
        foreach (Row spot in sources["tables/spots"].Rows)
        {
            string start = $"\t{spot["id"]}\t{Words.Number("Habitat", spot["habitat"])}\t\t{spot["shadows"]}";
            foreach ((Row f, string weight) in swimmers[spot["id"]].Concat(spot.Entries("fish").Select(e => (fish[e.Id], e.Count))))
            {
                bool rare = f.Number("rank") >= 4;
                yield return $"{start}\t{f["id"]}\t{f["name"]}\t{weight}\t{(rare ? 1 : 0)}\t{f["rank"]}";
                start = "\t\t\t\t";
            }
        }
    }

    /// <summary>A season's fish are those of its family; the rarest bite on its own ground bait only.</summary>
    static IEnumerable<string> SeasonalFish(Sources sources)
    {
        const string AllWaters = "1,2,3,4,5,6", AllSpots = "-1";
        int[] points = [0, 10, 20, 40, 80];
        ILookup<string, Row> families = sources["tables/fish"].Rows.ToLookup(f => f["region"]);

        yield return "\tid\tready\tbait\tlist\tfish\tgift\tpoints\twaters\tneeds_bait\tspots\trod";
        foreach (Row season in sources["tables/seasons"].Rows.Where(s => s["bait"].Length > 0))
        {
            string start = $"\t{season["id"]}\t{season["fish_event"]}\t{season["bait"]}\t{season["list"]}";
            List<Entry> rods = season.Entries("rods"), gifts = season.Entries("gifts");
            foreach ((Row fish, int i) in families["s" + season["family"]].Select((f, i) => (f, i)))
            {
                int rank = fish.Number("rank");
                string rod = i < rods.Count ? rods[i].Id : "", gift = gifts[Math.Min(GiftGroup(fish["swim"]), gifts.Count - 1)].Id;
                yield return $"{start}\t{fish["id"]}\t{gift}\t{points[rank]}\t{AllWaters}\t{(rank == 4 ? 1 : 0)}\t{AllSpots}\t{rod}";
                start = "\t\t\t\t";
            }
        }
    }

    /// <summary>The group of gifts for a way of swimming: quick, drifting or calm.</summary>
    static int GiftGroup(string swim) => swim switch { "ACTIVE" or "MAGURO" => 0, "FLOATING" or "WALK" => 1, _ => 2 };

    /// <summary>What an item costs at an exchange stands with the item: "1019x1+1018x1".</summary>
    static IEnumerable<string> Trades(Sources sources)
    {
        var items = sources["tables/items"].Rows.ToDictionary(i => i["id"]);

        yield return "\tid\tcategory\tname\tx\ty\titem\t\tcount\tgives\t\tcount";
        foreach (Row trade in sources["tables/trades"].Rows)
        {
            string start = $"\t{trade["id"]}\t{Words.Number("Trade", trade["category"])}\t{trade["name"]}\t{trade["x"]}\t{trade["y"]}";
            foreach (Entry item in trade.Entries("items"))
            {
                string price = string.Join('\t', Entry.Parse(items[item.Id]["made_of"].Replace('+', ' ')).Select(p => $"{p.Id}\t\t{p.Count}"));
                yield return $"{start}\t{item.Id}\t\t1\t{price}";
                start = "\t\t\t\t\t";
            }
        }
    }
}
