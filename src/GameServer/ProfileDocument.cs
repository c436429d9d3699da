using System.Text.Json;
using System.Text.Json.Nodes;

namespace GameServer;

/// <summary>
/// What a player shows of himself, as one JSON document. It goes out to everybody who meets him, so one that a game could
/// not read is refused when it comes in.
/// </summary>
static class ProfileDocument
{
    /// <summary>The newest version that games read, and the one since which the pig has a skin.</summary>
    const int Newest = 3, WithPigSkin = 3;

    static readonly string[] texts = ["FriendHash", "PlayerName", "Comment"], dates = ["StartDate", "UpdatedDate"],
        numbers = ["Lv", "ZukanCount", "BodySkin", "RodSkin", "BoatSkin", "HammerSkin", "FavoriteFish", "CardDesign", "HouseExterior"],
        lists = ["CardStickers", "HousingItems"];

    /// <summary>A profile as others get it. Whose it is and how new its game can be is decided here, whatever the document says.</summary>
    /// <exception cref="Refusal">No game could read it.</exception>
    public static string Vetted(byte[] body, string? owner)
    {
        try
        {
            var profile = JsonNode.Parse(body, documentOptions: new() { AllowDuplicateProperties = false }) as JsonObject ?? throw new JsonException();
            profile["FriendHash"] = owner;
            if (profile["AppVer"] is { } version) profile["AppVer"] = Versions.AtMostOwn(version.ToString());
            string json = profile.ToJsonString(GameScripts.Json);
            using var document = JsonDocument.Parse(json);
            Read(document.RootElement);
            return json;
        }
        // A lone surrogate in a text throws only when the document is written out again.
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException
            or KeyNotFoundException or FormatException or OverflowException) { throw new Refusal(Code.BadParameters); }
    }

    /// <summary>Reads all that a game reads, in the same way; throws where that would.</summary>
    static void Read(JsonElement profile)
    {
        int version = profile.Int("ProfileVer");
        if (version is < 0 or > Newest) throw new FormatException();
        foreach (string key in texts) profile.Text(key);
        foreach (string key in dates) profile.Date(key);
        foreach (string key in numbers) profile.Int(key);
        foreach (string key in lists) profile.Ints(key);
        if (version >= WithPigSkin) profile.Int("PigSkin");

        var tank = profile.GetProperty("Tank");
        foreach (string key in (string[])["Floor", "Back", "Theme"]) tank.Int(key);
        foreach (var item in tank.List("Accessories")) _ = (item.Int("Id"), item.Float("X"), item.Float("Y"));
        tank.Ints("Fishes");
    }
}
