using SkiaSharp;

namespace Art;

/// <summary>How a person looks: a row of looks/people.tsv or looks/outfits.tsv.</summary>
sealed record Person
{
    public string Body { get; init; } = "adult";
    public SKColor Skin { get; init; }
    public Style Hair { get; init; }
    public string Eyes { get; init; } = "oval";
    public string Mouth { get; init; } = "smile";
    public string? Brow { get; init; }
    public string? Beard { get; init; }
    public Style? Glasses { get; init; }
    public Style? Hat { get; init; }
    public Style Top { get; init; }
    public Style Bottom { get; init; }
    public Style Shoes { get; init; }

    /// <summary>The shoe of the left foot where the two differ.</summary>
    public Style? LeftShoe { get; init; }

    public Style? Accessory { get; init; }
    public Style? Hold { get; init; }

    /// <summary>Shows an outfit in a list, with what stands around there.</summary>
    public bool IsOnShow { get; init; }

    /// <summary>Stands in a boat. Those who come along on foot stay ashore.</summary>
    public bool IsInBoat { get; init; }

    /// <summary>Both hands are on the mouth.</summary>
    public bool IsHushed { get; init; }

    /// <summary>Small things by which one knows somebody: freckles, a whistle, pencils in the hair.</summary>
    public IReadOnlyList<Style> Marks { get; init; } = [];

    public static Person Read(Table.Row row) => new Person
    {
        Body = row["body"] ?? "adult",
        Skin = SKColor.Parse(row["skin"] ?? "#FFDDBD"),
        Hair = row.Style("hair") ?? Style.Parse("neat #7A4A2C"),
        Eyes = row["eyes"] ?? "oval",
        Mouth = row["mouth"] ?? "smile",
        Brow = row["brow"],
        Beard = row["beard"],
    }.In(row);

    /// <summary>The same person with another expression; null for a mood that has none. <c>SceneCheck</c> lists those that a scene may name.</summary>
    public Person? Feeling(string mood) => mood switch
    {
        "set" => this with { Eyes = "fierce", Mouth = "grit", Brow = null },
        "heaving" => this with { Eyes = "squeezed", Mouth = "shout", Brow = null },
        "startled" => this with { Eyes = "wide", Mouth = "shout", Brow = null },
        "glad" => this with { Eyes = "happy", Mouth = "laugh" },
        "moved" => this with { Eyes = "moved", Mouth = "laugh", Brow = "worry" },
        "grave" => this with { Eyes = OpenEyes, Mouth = "flat" },
        "sad" => this with { Eyes = Eyes == "keen" ? "oval" : OpenEyes, Mouth = "frown", Brow = "worry" },
        "hushed" => this with { Eyes = OpenEyes, IsHushed = true, Hold = null },
        "asleep" => this with { Eyes = "asleep", Mouth = "small", Brow = null },
        "spent" => this with { Eyes = "spent", Mouth = "wobble", Brow = "worry" },
        _ => null,
    };

    /// <summary>The person's own eyes, unless these are closed with laughing.</summary>
    string OpenEyes => Eyes == "happy" ? "oval" : Eyes;

    /// <summary>The same person making the face that goes with an outfit.</summary>
    public Person Acting(Table.Row clothes) => this with
    {
        Eyes = clothes["eyes"] ?? Eyes,
        Mouth = clothes["mouth"] ?? Mouth,
        Brow = clothes["brow"] ?? Brow,
        IsOnShow = true,
    };

    /// <summary>The same person in the clothes of another row.</summary>
    public Person In(Table.Row clothes) => this with
    {
        Glasses = clothes.Style("glasses"),
        Hat = clothes.Style("hat"),
        Top = clothes.Style("top") ?? Style.Parse("tee"),
        Bottom = clothes.Style("bottom") ?? Style.Parse("shorts"),
        Shoes = Style.Parse(clothes["shoes"]?.Split(" + ")[0] ?? "shoe"),
        LeftShoe = clothes["shoes"]?.Split(" + ") is [_, var left] ? Style.Parse(left) : null,
        Accessory = clothes.Style("accessory"),
        Hold = clothes.Style("hold"),
        Marks = [.. (clothes["marks"]?.Split(" + ") ?? []).Select(Style.Parse)],
    };
}
