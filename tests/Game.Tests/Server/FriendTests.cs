/*
 * Plays the client's friend functions against a real local server: recommended islanders,
 * following, feeding, and the reading of profiles. Requests go through Manager, as the game sends
 * them, or through Call and Result, which speak to the server's scripts directly and can act for
 * another account. The server clock is moved by hand, because visits and follow-backs come by
 * half-days. Since the client also spaces out its list requests, the helpers reset that interval
 * before asking again.
 */
using System.Text.Json;
using Engine;
using Game.Save;
using Game.Server;

namespace Game.Tests.Server;

/// <summary>The other players: whom one meets, what they show, how they feed one's fish.</summary>
public sealed class FriendTests : ServerStage
{
    public FriendTests()
    {
        Content.FindRoots();
        LogIn();
    }

    [Fact]
    public void The_islanders_are_at_home()
    {
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetFriendListRequest(null, success, failure)));
        Assert.InRange(Manager.RecommendList.Count, 12, 20);
        Assert.NotEmpty(Manager.FollowerList);
        Assert.Empty(Manager.FollowList);

        // All that they wear, own and keep is known to the game, or it would have been replaced.
        var sent = Call("get_recommend_user_list", $"user_hash={So[Secret]}").GetProperty("recommend").EnumerateArray().ToList();
        // The raw list is asked for separately and paired by position, so this holds only while
        // the server repeats the same islanders in the same order and the client keeps that order.
        foreach (var (profile, document) in Manager.RecommendList.Zip(sent))
        {
            var read = JsonDocument.Parse(profile.ToJson()).RootElement;
            // What was sent must survive the client's reading unchanged, since a replaced value
            // would betray an unknown id. Strings under names ending in "Date" are left out;
            // LoginDate is compared below by day.
            foreach (var property in document.EnumerateObject().Where(p => p.Value.ValueKind != JsonValueKind.String || !p.Name.EndsWith("Date")))
                Assert.True(JsonElement.DeepEquals(property.Value, read.GetProperty(property.Name)), $"{profile.PlayerName}: {property.Name}");
            Assert.Equal(ServerClock.Now.Date, profile.LoginDate.Date);
            Assert.True(profile.PlayerName.Length <= 6 && profile.Comment.Length <= 30, profile.PlayerName);
        }
    }

    [Fact]
    public void Every_half_day_one_to_three_of_them_feed_the_players_fish()
    {
        int seen = 0;
        // Starting one second before the hour does no harm to the count: a jump of twelve hours
        // crosses one half-day boundary wherever the boundaries lie.
        Server.Clock.Set(new DateTime(2026, 12, 7, 17, 59, 59));
        Feedings();
        // The first count comes from the visit list, later ones from the sum over baits. Both must
        // agree, which the comparison after the loop confirms.
        seen = Manager.FeedPlayerList.Count;
        for (int halfDay = 1; halfDay <= 6; halfDay++)
        {
            Server.Clock.Advance(TimeSpan.FromHours(12));
            Feedings();
            Assert.InRange(Manager.BaitCountList.Sum() - seen, 1, 3);
            seen = Manager.BaitCountList.Sum();
        }
        Assert.Equal(seen, Manager.FeedPlayerList.Count);
        Assert.Equal(Manager.FeedPlayerList.OrderByDescending(visit => visit.Time), Manager.FeedPlayerList);
        Assert.All(Manager.FeedPlayerList, visit => Assert.Equal(4, visit.MsgIDs.Count));

        Server.Clock.Advance(TimeSpan.FromDays(300));
        Feedings();
        // Three hundred days are 600 half-days, which at one visit each would bring at least 600.
        // The bounds of 28 and 90 show that a long absence is not made up in full.
        Assert.InRange(Manager.BaitCountList.Sum() - seen, 28, 90);

        static void Feedings()
        {
            Manager.ResetFeedingListInterval();
            Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetFeedingListRequest(null, success, failure)));
        }
    }

    [Fact]
    public void An_islander_who_is_followed_follows_back_by_the_next_half_day()
    {
        Friends();
        var shy = Manager.RecommendList.First(islander => !islander.IsFollower);
        Ask((success, failure) => Manager.FollowUserRequest(shy.FriendHash, null, success, failure));
        Friends();
        // Following alone changes nothing on the other side; the answer comes only once the clock
        // has passed a half-day.
        Assert.DoesNotContain(shy.FriendHash, Manager.FollowerHashList);
        Server.Clock.Advance(TimeSpan.FromHours(12));
        Friends();
        Assert.Contains(Manager.FollowList, friend => friend is { IsFollow: true, IsFollower: true });

        static void Friends()
        {
            Manager.ResetFriendListInterval();
            Ask((success, failure) => Manager.GetFriendListRequest(null, success, failure));
        }
    }

    [Fact]
    public void Following_and_feeding_reach_the_other_player()
    {
        // The first player's code and secret must be kept here, because RemoveAllKey makes the
        // next LogIn open a second account. From then on Manager is the second player, and the
        // first acts through raw calls with this secret.
        string friend = Manager.FriendHash, secret = (string)So[Secret]!;
        // The profile claims the code "forged". The lookup below must still give the first
        // player's real code, so the server does not take it from the document.
        Call("send_profile", $"user_hash={secret}&name=%E3%83%8E+%E3%82%A2&body_skin=5031",
            new StringContent(new UserProfile { FriendHash = "forged", PlayerName = "ノ ア" }.ToJson()));
        Manager.RemoveAllKey();
        Manager.SetInviteFriendHash(friend);
        LogIn();
        Assert.Equal("NG14", Result("find_user", $"user_hash={secret}&friend_hash={Manager.FriendHash}"));
        Assert.Equal(friend, Call("find_user", $"user_hash={So[Secret]}&friend_hash={friend}").GetProperty("profile").GetProperty("FriendHash").GetString());

        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.FollowUserRequest(friend, null, success, failure)));
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.FriendRewardClearRequest(null, success, failure)));
        // The four message ids must arrive in this order, with 2001 kept twice, and the visit must
        // be counted under bait 1.
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.FeedingTankRequest(friend, 1, [2001, 8020, 2001, 8018], null, success, failure)));
        Assert.Equal(ApiResult.UserNotExists, Ask((success, failure) => Manager.CheckFriendExistsRequest("nobody", null, success, failure)));

        // The invite code set before the second login ties the two players together, so the second
        // one's reward request shows up as 1 with the first.
        Assert.Equal(1, Call("get_friend_reward", $"user_hash={secret}").GetProperty("to_reward_clear_num").GetInt32());
        var fed = Call("get_feeding_list", $"user_hash={secret}");
        Assert.Equal(1, fed.GetProperty("bait_1_count").GetInt32());
        Assert.Equal("2001,8020,2001,8018", fed.GetProperty("feeding")[0].GetProperty("msg_id").GetString());

        // A special treat from a friend brings the rare present.
        Assert.Equal("OK1", Result("feeding_tank", $"user_hash={secret}&friend_hash={Manager.FriendHash}&bait_id=1&msg_id1=1&msg_id2=2&msg_id3=3&msg_id4=4"));
        Manager.ResetFeedingListInterval();
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetFeedingListRequest(null, success, failure)));
        var user = UserData.Instance;
        user.tankData.createPlayData();
        Assert.Contains(GameMasterData.Instance.FishPresentData.GetPresentID(user.tankData.GetFavoriteFishID(), onlyData: true, isDecision: true),
            user.ReceiveFeedReward());
    }

    [Fact]
    public void Lists_are_asked_for_again_only_after_a_while()
    {
        Assert.Equal(ApiResult.Success, Friends());
        Seconds(30);
        // No update at 30 seconds and success at 61 place the waiting time between the two. A
        // reset lifts it at once.
        Assert.Equal(ApiResult.NoUpdate, Friends());
        Seconds(31);
        Assert.Equal(ApiResult.Success, Friends());
        Manager.ResetFriendListInterval();
        Assert.Equal(ApiResult.Success, Friends());

        static ApiResult Friends() => Ask((success, failure) => Manager.GetFriendListRequest(null, success, failure));
    }

    [Fact]
    public void What_other_games_send_becomes_something_that_can_be_shown()
    {
        Forgive("データ生成に失敗");
        var document = JsonSerializer.Deserialize<Dictionary<string, object>>(Call("find_user", $"user_hash={So[Secret]}&friend_hash=OsanpoDaijin")
            .GetProperty("profile"))!;
        var odd = Read(new()
        {
            ["PlayerName"] = "<size=900%>王<color=#F00>さ<<b>b>ま", ["BodySkin"] = 6001, ["RodSkin"] = 99999, ["BoatSkin"] = "4005", ["PigSkin"] = null,
            ["CardDesign"] = 12, ["CardStickers"] = new[] { 19, 99999 }, ["FavoriteFish"] = -1, ["HouseExterior"] = 0,
            ["HousingItems"] = new[] { 20001, 99999, -1 }, ["Lv"] = 12.5, ["Comment"] = "上\n下" + new string('あ', 99),
            ["Tank"] = new { Theme = 1, Back = 7002, Floor = 8002, Accessories = new[] { new { Id = 99999, X = 1, Y = 2 } }, Fishes = new[] { 1, 99999, -1 } },
        });
        // Ids are checked by kind: 6001 is a valid tank theme below but no body skin, so 5001
        // replaces it. A number in quotes is accepted, a null takes the default, and the nested
        // "<<b>b>" leaves a plain b rather than a fresh tag.
        Assert.Equal(("王さbま", 5001, 3001, 4005, 9001), (odd.PlayerName, odd.BodySkin, odd.RodSkin, odd.BoatSkin, odd.PigSkin));
        Assert.Equal((0, FishData.TUTORIAL_MADAI_ID, 1, 12), (odd.CardDesign, odd.FavoriteFish, odd.HouseExterior, odd.Lv));
        // The line break becomes a space and the text is cut to 30 characters: three from "上 下"
        // and 27 of the 99 that follow.
        Assert.Equal("上 下" + new string('あ', 27), odd.Comment);
        Assert.Equal([19, 0, 0, 0, 0, 0], odd.CardStickers);
        Assert.Equal([20001, -1, -1], odd.HousingItems);
        Assert.Equal((6001, -1), (odd.Tank.Theme, odd.Tank.Accessories[0].Id));
        Assert.Equal([1, -1, -1], odd.Tank.Fishes);

        // Older documents know no skin for the pig; a newer or a broken one becomes a profile that says so.
        document.Remove("PigSkin");
        Assert.Equal("未登録", Read([]).PlayerName);
        Assert.Equal(9001, Read(new() { ["ProfileVer"] = 2 }).PigSkin);
        Assert.Equal("未登録", Read(new() { ["ProfileVer"] = 4 }).PlayerName);
        Assert.Equal("未登録", Read(new() { ["ProfileVer"] = 2, ["StartDate"] = "いつか" }).PlayerName);
        // He can still be left, and his code is not lost.
        Assert.Equal((30, 19, "OsanpoDaijin"), (Read([]).Tank.Accessories.Count, Read([]).HousingItems.Count, Read([]).FriendHash));

        // Lays the changes over a copy, so one case does not leak into the next. It reads document
        // at the time of the call, which is why the calls after the removal of PigSkin all lack
        // that key.
        UserProfile Read(Dictionary<string, object?> changes)
        {
            var changed = new Dictionary<string, object?>(document!);
            foreach (var (key, value) in changes) changed[key] = value;
            return UserProfile.Create(JsonSerializer.SerializeToElement(changed));
        }
    }
}
