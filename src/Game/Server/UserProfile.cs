/*
 * Turns a player's profile from JSON into an object and back. What the server sends goes through
 * Create(JsonElement), where Read passes names, items and skins through Outside; if that throws, a
 * placeholder built from the Unregistered text takes its place. Create(int, string) deserializes a
 * document without those checks, and ToJson writes one with the same options. The follow flags are
 * not part of the document: SetFriendship derives them from FriendHash and the lists of
 * ServerAccessManager.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;
using Game.Save;
using Protocol;
using static Game.MasterData.ItemData;

namespace Game.Server;

/// <summary>
/// What a player shows to others. It travels as one JSON document whose keys are the names of these properties,
/// in this order.
/// </summary>
public sealed class UserProfile
{
    /// <summary>The version that this game writes.</summary>
    public const int CurrentVersion = 3;

    const string LOG_TAG = "[UserProfile]:";

    static readonly JsonSerializerOptions document = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new FloatWithPoint() },
    };

    public int ProfileVer { get; set; }
    public string? AppVer { get; set; }
    public string FriendHash { get; set; } = "";
    public DateTime StartDate { get; set; }
    public DateTime UpdatedDate { get; set; }
    public string PlayerName { get; set; } = "";
    public string Comment { get; set; } = "";
    public int Lv { get; set; }
    public int ZukanCount { get; set; }
    public int BodySkin { get; set; }
    public int RodSkin { get; set; }
    public int BoatSkin { get; set; }
    public int HammerSkin { get; set; }
    public int FavoriteFish { get; set; }
    public int CardDesign { get; set; }

    /// <summary>The card's six achievements, 0 for an empty place.</summary>
    public List<int> CardStickers { get; set; } = [];

    public int HouseExterior { get; set; }

    /// <summary>The furniture, slot by slot, -1 for an empty one.</summary>
    public List<int> HousingItems { get; set; } = [];

    public UserProfileTank Tank { get; set; } = new();
    public int PigSkin { get; set; }

    /// <summary>
    /// Stays out of the document, like the two flags below. Only Read sets it, from the same key as
    /// UpdatedDate, so a profile made from text has the default date here.
    /// </summary>
    [JsonIgnore] public DateTime LoginDate { get; private init; }
    [JsonIgnore] public bool IsFollow { get; private set; }
    [JsonIgnore] public bool IsFollower { get; private set; }

    /// <summary>Reads a profile that the server sent. Whatever cannot be read becomes a profile that says so.</summary>
    public static UserProfile Create(JsonElement data)
    {
        // One exception anywhere in Read, for instance because "Tank" is missing, gives up the
        // whole profile and not just that value.
        try { return Read(data); }
        catch (Exception e)
        {
            Log.Error($"{LOG_TAG} Create() @ データ生成に失敗しました。{e}");
            return Unreadable(data);
        }
    }

    /// <summary>Stands for a profile that cannot be read. With the player's real code he can still be fed, followed and left.</summary>
    static UserProfile Unreadable(JsonElement data)
    {
        // The 1 chooses the plain deserialization. Each call builds a new object, so the code set
        // below does not leak into other placeholders.
        var profile = Create(1, Unregistered);
        // The kind is tested first, because TryGetProperty throws on anything but an object.
        // Without a code in string form the placeholder keeps its asterisks and both flags stay
        // false.
        if (data.ValueKind is not JsonValueKind.Object || !data.TryGetProperty(nameof(FriendHash), out var code) || code.ValueKind is not JsonValueKind.String)
            return profile;
        profile.FriendHash = code.GetString()!;
        profile.SetFriendship();
        return profile;
    }

    /// <summary>
    /// Needs FriendHash to be set already. The flags show the lists as they are at this moment and
    /// do not follow later changes.
    /// </summary>
    void SetFriendship()
    {
        var server = ServerAccessManager.Instance;
        (IsFollow, IsFollower) = (server.FollowHashList.Contains(FriendHash), server.FollowerHashList.Contains(FriendHash));
    }

    /// <summary>Reads a whole document as it stands.</summary>
    public static UserProfile Create(int version, string text) => version == 1
        ? JsonSerializer.Deserialize<UserProfile>(text, document)!
        : throw new NotSupportedException($"Unsupported UserProfile Json version. ver:{version}");

    /// <summary>
    /// Writes ProfileVer as the object holds it; it is not raised to CurrentVersion here.
    /// </summary>
    public string ToJson() => JsonSerializer.Serialize(this, document);

    /// <summary>
    /// Builds a profile from the server's data and throws on what it cannot accept; Create turns
    /// that into the placeholder.
    /// </summary>
    static UserProfile Read(JsonElement data)
    {
        int version = data.Int("ProfileVer");
        // Versions 0 to 3 pass. A 4, from a newer game, throws and so ends as a placeholder.
        if (version is < 0 or > CurrentVersion) throw new NotSupportedException($"Unsupported UserProfile Json version. ver:{version}");
        // Read ahead of the others because the value is both tested and used below: 0 or less
        // gives way to the tutorial fish.
        int favorite = Outside.Fish(data.Int("FavoriteFish"));
        // Older documents lack some keys. Without "AppVer" the version counts as 1.0.0, and below
        // version 3 the pig is 9001 without a look at "PigSkin": a document of version 2 gets 9001
        // even if it has that key. The furniture is converted one for one, so each piece keeps its
        // slot.
        var profile = new UserProfile
        {
            ProfileVer = version,
            AppVer = data.TryGetProperty("AppVer", out _) ? data.Text("AppVer") : "1.0.0",
            FriendHash = data.Text("FriendHash"),
            StartDate = data.Date("StartDate"),
            UpdatedDate = data.Date("UpdatedDate"),
            LoginDate = data.Date("UpdatedDate"),
            PlayerName = Outside.Plain(data.Text("PlayerName"), UserSystemData.PLAYER_NAME_MAX),
            Comment = Outside.Plain(data.Text("Comment"), UserSystemData.INTRO_TEXT_MAX),
            Lv = data.Int("Lv"),
            ZukanCount = data.Int("ZukanCount"),
            BodySkin = Outside.Skin(data.Int("BodySkin"), ItemCategory.SKIN),
            RodSkin = Outside.Skin(data.Int("RodSkin"), ItemCategory.ROD),
            BoatSkin = Outside.Skin(data.Int("BoatSkin"), ItemCategory.BOAT),
            HammerSkin = Outside.Skin(data.Int("HammerSkin"), ItemCategory.HAMMER),
            // Card and tank always have a fish to show.
            FavoriteFish = favorite <= 0 ? FishData.TUTORIAL_MADAI_ID : favorite,
            CardDesign = Outside.CardDesign(data.Int("CardDesign")),
            CardStickers = Outside.Stickers(data.Ints("CardStickers")),
            HouseExterior = Outside.House(data.Int("HouseExterior")),
            HousingItems = [.. data.Ints("HousingItems").Select(Outside.Item)],
            Tank = UserProfileTank.Create(data.GetProperty("Tank")),
            PigSkin = Outside.Skin(version < 3 ? 9001 : data.Int("PigSkin"), ItemCategory.PIG),
        };
        // Only possible after the initializer, since it looks up the FriendHash set there.
        profile.SetFriendship();
        return profile;
    }

    /// <summary>
    /// The doubled dollar sign makes single braces plain text, so only the part in double braces is
    /// computed. It adds 27 empty accessories to the three written out, which makes 30. Each of
    /// them brings its own leading comma, so the third entry must stand without one behind it. The
    /// keys must match the property names exactly, or their values are ignored.
    /// </summary>
    static readonly string Unregistered = $$"""
        {
          "ProfileVer": 1, "FriendHash": "**********", "StartDate": "2023-01-01", "UpdatedDate": "2023-01-01",
          "PlayerName": "未登録", "Comment": "未登録", "Lv": 1, "ZukanCount": 0,
          "BodySkin": 5001, "RodSkin": 3001, "BoatSkin": 4001, "HammerSkin": 2025, "FavoriteFish": 10001,
          "CardDesign": 0, "CardStickers": [0, 0, 0, 0, 0, 0], "HouseExterior": 1,
          "HousingItems": [20001, 23001, 22001, 21001, 24001, 25001, 26001, 27001, 28001, 29001, -1, -1, -1, -1, -1, 31001, -1, 30001, 32001],
          "Tank": {
            "Theme": 6005, "Back": 7001, "Floor": 8007,
            "Accessories": [
              { "Id": 10039, "X": 214.3852, "Y": -249.4663 }, { "Id": 10004, "X": -153.3179, "Y": 275.4524 }, { "Id": 10010, "X": -237.7726, "Y": -326.1252 }
              {{string.Concat(Enumerable.Repeat(""", { "Id": -1, "X": 0.0, "Y": 0.0 }""", 27))}}
            ],
            "Fishes": [1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1]
          }
        }
        """;

    /// <summary>Writes 0 as 0.0, as older games expect it.</summary>
    sealed class FloatWithPoint : JsonConverter<float>
    {
        /// <summary>
        /// Takes a number in either form, so 0 and 0.0 read the same.
        /// </summary>
        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetSingle();

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options)
        {
            // The invariant culture keeps the point where the system's language would write a
            // comma, which would break the JSON.
            string text = value.ToString(System.Globalization.CultureInfo.InvariantCulture);
            // Raw output is needed because the writer's own number methods would drop the ".0". So
            // 0 becomes 0.0 and 12 becomes 12.0, while 214.3852 and 1E+10 already show that they
            // are floats and stay as they are.
            writer.WriteRawValue(text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0");
        }
    }
}

/// <summary>A display tank as others see it.</summary>
public sealed class UserProfileTank
{
    public int Floor { get; set; }
    public int Back { get; set; }
    public int Theme { get; set; }
    public List<UserProfileTankAccessory> Accessories { get; set; } = [];

    /// <summary>The tank's thirty slots, -1 for an empty one.</summary>
    public List<int> Fishes { get; set; } = [];

    /// <summary>
    /// Take cuts lists that are too long before their entries are converted; shorter ones are not
    /// filled up, so a reader cannot count on thirty fish. Each entry is converted in place, which
    /// keeps the slots in order. A missing key may throw, and then the whole profile becomes the
    /// placeholder.
    /// </summary>
    internal static UserProfileTank Create(JsonElement data) => new()
    {
        Floor = Outside.Skin(data.Int("Floor"), ItemCategory.IKESU_FLOOR),
        Back = Outside.Skin(data.Int("Back"), ItemCategory.IKESU_BACK),
        Theme = Outside.Skin(data.Int("Theme"), ItemCategory.IKESU_THEME),
        Accessories =
        [
            .. from item in data.List("Accessories").Take(UserTankData.ACCE_MAX)
               select new UserProfileTankAccessory(Outside.Item(item.Int("Id")), item.Float("X"), item.Float("Y")),
        ],
        Fishes = [.. data.Ints("Fishes").Take(UserTankData.FISH_MAX).Select(Outside.Fish)],
    };
}

/// <param name="Id">The item, -1 or 0 for none.</param>
public sealed record UserProfileTankAccessory(int Id, float X, float Y);
