/*
 * Upsets the server through Faults, Stop and Resume, then checks three things: the results that
 * reach the callbacks, whether the operation still counts as running, and what the error window
 * does. After a lost connection the request stays open behind the window until retry, closing or
 * the loss of the window settles it, while an answer that cannot be used ends it at once. Requests
 * are mostly just started and move on only in Steps; Ask does both and returns the first result.
 * The constructor logs in, since these requests need an account.
 */
using Game.Server;
using GameServer;

namespace Game.Tests.Server;

/// <summary>How requests end when something goes wrong.</summary>
public sealed class RequestTests : ServerStage
{
    public RequestTests() => LogIn();

    [Fact]
    public void A_second_request_for_a_running_operation_only_fails()
    {
        List<ApiResult> first = [], second = [];
        Manager.GetFriendListRequest(null, first.Add, first.Add);
        // No step lies between the two calls, so the first is still running. The refusal comes at
        // once, before the loop moves, and leaves the first request untouched.
        Manager.GetFriendListRequest(null, second.Add, second.Add);
        Assert.Equal([ApiResult.InvalidParams], second);
        Steps(5);
        Assert.Equal([ApiResult.Success], first);
    }

    [Fact]
    public async Task One_answer_settles_all_that_failed()
    {
        await Server.Stop();
        List<ApiResult> friends = [], reward = [];
        Manager.GetFriendListRequest(null, friends.Add, friends.Add);
        Manager.GetFriendRewardRequest(null, reward.Add, reward.Add);
        Steps(10);
        // Both requests have failed, but they share one window, which opened once. They still
        // count as running because the player has not answered yet.
        Assert.Equal((1, true), (Screen.Error!.TimesOpened, Screen.Error.IsOpen));
        Assert.True(Manager.IsRunning(Api.GetFriendReward));

        Screen.Error.PressRetry();
        Steps(10);
        // One press repeated both requests. Both failed again, which opened the window a second
        // time, not a third.
        Assert.Equal(2, Screen.Error.TimesOpened);

        await Server.Resume();
        Screen.Error.PressRetry();
        Steps(10);
        // Each failed attempt is reported, so a failure callback can be called several times for
        // one request before the success comes.
        Assert.Equal([ApiResult.NetworkError, ApiResult.NetworkError, ApiResult.Success], friends);
        Assert.Equal([ApiResult.NetworkError, ApiResult.NetworkError, ApiResult.Success], reward);
        Assert.False(Screen.Error.IsOpen);

        Server.Faults["get_friend_reward"] = Server.Faults["get_recommend_user_list"] = new Fault { Drop = true };
        Manager.GetFriendRewardRequest();
        Manager.GetRecommendUserListRequest();
        Steps(10);
        // Closing gives up both waiting requests, yet leads to the title only once.
        Screen.Error.PressClose();
        Assert.Equal(1, Screen.TimesToTitle);
        Assert.False(Manager.IsRunning(Api.GetFriendReward) || Manager.IsRunning(Api.GetRecommendUserList));
    }

    [Fact]
    public void Only_the_title_mends_what_no_retry_can()
    {
        Server.Faults["get_friend_list"] = new Fault { Drop = true };
        Server.Faults["get_friend_reward"] = new Fault { Code = "NG8" };
        Manager.GetFriendListRequest();
        // The dropped request has to be waiting in the window before the second one fails, since
        // the test is about the second taking over that window.
        Steps(10);
        Manager.GetFriendRewardRequest();
        Steps(10);
        // The window now shows the failure that a retry cannot mend. That request has ended, while
        // the dropped one goes on waiting behind it.
        Assert.Equal(ApiResult.RebootRequest, Screen.Error!.Request!.ApiResult);
        Assert.False(Manager.IsRunning(Api.GetFriendReward));
        Assert.True(Manager.IsRunning(Api.GetFriendList));

        // The scene goes and takes the window with it.
        Screen.Error.Object.Destroy();
        // Without its window nobody could answer for the waiting request, so the loop has to end
        // it.
        Steps(2);
        Assert.False(Manager.IsRunning(Api.GetFriendList));
        Server.Faults["get_friend_list"] = null;
        // If the old request still counted as running, this one would be refused with
        // InvalidParams.
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetFriendListRequest(null, success, failure)));
    }

    /// <summary>
    /// Unlike a dropped connection, none of these answers leaves the operation running, though the
    /// window opens for each.
    /// </summary>
    [Theory]
    [InlineData("XX1", ApiResult.InvalidResponse)]
    [InlineData("NG15", ApiResult.FollowLimit)]
    [InlineData("OK1", ApiResult.RebootRequest)]        // the profile is missing
    [InlineData(null, ApiResult.OtherError)]            // HTTP 500
    public void Every_odd_answer_ends_the_request(string? code, ApiResult result)
    {
        Forgive("受信データの処理でエラー");
        Server.Faults["follow_user"] = code is null ? new Fault { Status = 500 } : new Fault { Code = code };
        Assert.Equal(result, Ask((success, failure) => Manager.FollowUserRequest("OsanpoDaijin", null, success, failure)));
        Assert.True(Screen.Error!.IsOpen);
        Assert.False(Manager.IsRunning(Api.Follow));
    }

    [Fact]
    public void A_callback_that_throws_ends_its_request()
    {
        Forgive("InvalidOperationException: test");
        List<ApiResult> failed = [];
        // The server's answer is good here; it is the success callback that fails. The request
        // must then end through the failure callback and not stay running.
        Manager.GetFriendRewardRequest(null, _ => throw new InvalidOperationException("test"), failed.Add);
        Steps(10);
        Assert.Equal([ApiResult.RebootRequest], failed);
        Assert.True(Screen.Error!.IsOpen);
        Assert.False(Manager.IsRunning(Api.GetFriendReward));
    }

    [Fact]
    public void An_update_is_forced_or_put_off()
    {
        Server.Faults["get_userdata"] = new Fault { Code = "NG9" };
        Assert.Equal(ApiResult.ForceUpdateRequest, LogIn());
        Assert.Equal((true, true, null), (Screen.Update!.IsOpen, Screen.Update.IsForce, Screen.Error));

        Server.Faults["get_userdata"] = new Fault { Code = "NG13" };
        List<ApiResult> ends = [];
        // Not through Ask: neither callback comes until the player chooses to put the update off,
        // so Ask would run its 600 steps and throw.
        Manager.GetUserDataRequest(null, ends.Add, ends.Add);
        Steps(10);
        Assert.Equal((false, 0), (Screen.Update.IsForce, ends.Count));
        Screen.Update.Later!(ApiResult.Success);
        Assert.Equal([ApiResult.Success], ends);

        // A missing account is reported to the caller alone, without an error window.
        Server.Faults["get_userdata"] = new Fault { Code = "NG4" };
        Assert.Equal(ApiResult.UserNotExists, LogIn());
        Assert.Null(Screen.Error);
    }

    [Fact]
    public async Task Operations_that_were_open_when_the_server_went_work_after_it_is_back()
    {
        Grant(DiaAdd.MiningBigBoss, "100");
        int done = 0;
        var operations = new Action<Action<ApiResult>>[]
        {
            success => Manager.UseDiaRequest(DiaUse.BuyMusicBox, 2, null, success),
            success => Manager.AddDiaRequest(DiaAdd.Fountain, null, null, success),
            success => Manager.GetFriendListRequest(null, success),
            success => Manager.GetFeedingListRequest(null, success),
            success => Manager.SendSaveDataRequest(delay: false, null, success, null, enableErrorPop: true),
        };
        // All five start before the server stops and no step runs in between, so none can have
        // reported success by then.
        foreach (var operation in operations) operation(_ => done++);
        await Server.Stop();
        Steps(10);
        int before = done;
        await Server.Resume();
        // The window is pressed only if it is open, because the requests may also recover without
        // it.
        if (Screen.Error is { IsOpen: true }) Screen.Error.PressRetry();
        Steps(20);
        Assert.Equal((0, operations.Length), (before, done));
        // The balance comes out at 1000 only if the purchase and the fountain's gift each count
        // exactly once, however often they were sent.
        Assert.Equal(1000, FreeDia);
    }

    [Fact]
    public void The_accounts_secrets_stand_in_no_log()
    {
        // Gives the error window a failed request to describe, as its text must keep the secrets
        // too.
        Server.Faults["get_friend_reward"] = new Fault { Status = 500 };
        Manager.GetFriendRewardRequest();
        Grant(DiaAdd.Fountain);
        Spend(DiaUse.FishingRetry);
        Ask((success, failure) => Manager.PasswordRegistrationRequest("umiushi12", null, success, failure));
        Ask((success, failure) => Manager.SendSaveDataRequest(delay: false, null, success, failure));
        Ask((success, failure) => Manager.GetSaveDataRequest(Manager.SystemHash!, "umiushi12", null, (end, _) => success(end), failure, false));
        MyPushNotifications.Instance.Initialize();
        Steps(10);
        string device = File.ReadAllText(Path.Combine(Folder, "device.id"));
        string window = $"{Screen.Error!.Request!.GetLastRequestInfo(maskUrlDomain: true)}";

        Assert.Contains("get_friend_reward", window);
        Assert.DoesNotContain(Server.BaseAddress.Host, window);
        // The masked names must appear, which proves that these parameters were logged at all.
        // Otherwise the search for secrets below could pass on a log that lacks them.
        foreach (string name in (string[])["user_hash", "sys_hash", "password", "key", "dev_hash", "token"]) Assert.Contains($"{name}=***", LogText);
        foreach (string secret in (string[])[(string)So[Secret]!, Manager.SystemHash!, device, "umiushi12"])
            Assert.DoesNotContain(secret, LogText + window);
    }
}
