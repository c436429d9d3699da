using System.Text.Json;
using Engine;
using Protocol;

namespace Game.Server;

/// <summary>One visit that fed the player's fish.</summary>
/// <param name="BaitID">0 the ordinary bait, 1 the special one.</param>
/// <param name="MsgIDs">The words of the greeting.</param>
public sealed record FeedPlayerProfile(string AppVer, DateTime Time, string FriendHash, string Name, int BodyID, int BaitID, List<int> MsgIDs)
{
    public static FeedPlayerProfile Create(JsonElement data) => new(
        AppVer: data.TryGetProperty("app_ver", out _) && data.Text("app_ver") is { Length: > 0 } version ? version : "1.0.0",
        Time: data.Date("datetime"),
        FriendHash: data.Text("friend_hash"),
        Name: Outside.Plain(data.Text("user_name"), Save.UserSystemData.PLAYER_NAME_MAX),
        BodyID: Outside.Skin(data.Int("body_skin"), ItemData.ItemCategory.SKIN),
        BaitID: data.Int("bait_id"),
        MsgIDs: Outside.Words(data.Text("msg_id").Split(',').Select(int.Parse)));
}

/// <summary>Who fed the player's fish, and how much.</summary>
public sealed record FeedData(List<int> BaitCountList, List<FeedPlayerProfile> FeedingList)
{
    const string LOG_TAG = "[FeedData]:";
    const int BaitKinds = 10;

    /// <summary>Null when anything in the answer is wrong: then what was known before stands.</summary>
    public static FeedData? Create(JsonElement answer)
    {
        try
        {
            return new([.. Enumerable.Range(0, BaitKinds).Select(i => answer.Int($"bait_{i}_count"))],
                [.. answer.List("feeding").Select(FeedPlayerProfile.Create)]);
        }
        catch (Exception e)
        {
            Log.Error($"{LOG_TAG} Create() @ データ生成に失敗しました。{e}");
            return null;
        }
    }
}
