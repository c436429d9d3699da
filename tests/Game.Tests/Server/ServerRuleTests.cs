/*
 * Calls the server's scripts by bare address, past the checks of the game's own manager, and
 * compares the result codes. LogIn and Grant first set up an account with a known balance, and
 * User then names that account in the queries. Both ways work on the same server data, so the
 * order of the calls matters.
 */
using Game.Server;

namespace Game.Tests.Server;

/// <summary>What the server refuses, whoever asks.</summary>
public sealed class ServerRuleTests : ServerStage
{
    /// <summary>
    /// Read from the save at each use, so after RemoveAllKey and LogIn it names the new account.
    /// </summary>
    string User => $"user_hash={So[Secret]}";

    [Fact]
    public void Only_what_is_wrong_is_refused()
    {
        LogIn();
        Grant(DiaAdd.Fountain, "1&daiya_add_id=107");       // a value stays a value
        Assert.Equal(100, FreeDia);

        var stranger = "user_hash=stranger";
        // The rows run in order on a balance of 100. The purchase for 100 succeeds only because
        // the refused ones before it took nothing. The largest count, 2147483647 at 100000 each,
        // gives a sum that does not fit into 32 bits and must still be refused. Script and query
        // are compared too, so that a failure shows its row.
        foreach (var (code, script, query) in ((string, string, string)[])
        [
            ("NG0", "user_regist", stranger),
            ("NG4", "get_userdata", stranger),
            ("NG0", "get_friend_list", ""),
            ("NG3", "daiya_use", $"{User}&daiya_use_id=1&num=1&daiya=50"),
            ("NG0", "daiya_use", $"{User}&daiya_use_id=1&num=-1&daiya=-100"),
            ("NG0", "daiya_use", $"{User}&daiya_use_id=36&num=1&daiya=0"),
            ("NG2", "daiya_use", $"{User}&daiya_use_id=109&num=2147483647&daiya=214748364700000"),
            ("OK1", "daiya_use", $"{User}&daiya_use_id=1&num=1&daiya=100"),
            ("NG0", "daiya_add", $"{User}&key=0&daiya_add_id=107"),
            ("NG0", "daiya_add_info", $"{User}&key=0&info_no=0&info_div=all&info_date=2023-02-14"),
            ("NG0", "password_regist", $"{User}&password=umiushi12"),
            ("NG4", "use_so", "sys_hash=x"),
            ("NG4", "follow_user", $"{User}&friend_hash=x"),
            ("NG16", "friend_reward_clear", $"{User}&friend_hash=x"),
            ("NG0", "feeding_tank", $"{User}&friend_hash=OsanpoDaijin&bait_id=0&msg_id1=1&msg_id2=2&msg_id3=3&msg_id4='"),
            ("OK1", "feeding_tank", $"{User}&friend_hash=OsanpoDaijin&bait_id=0&msg_id1=1&msg_id2=2&msg_id3=3&msg_id4=4"),
        ]) Assert.Equal((script, query, code), (script, query, Result(script, query)));

        Assert.Equal("NG0", Result("send_so", $"{User}&type=auto", new StringContent("no save")));
        Assert.Equal("NG0", Result("send_profile", $"{User}&name=a&body_skin=5001", new StringContent("[]")));
        Assert.Equal("NG4", Result("get_so2", $"sys_hash={Manager.SystemHash}&password=0"));
    }

    [Fact]
    public void Nobody_follows_more_than_forty()
    {
        List<string> others = [];
        for (int i = 0; i < 41; i++)
        {
            // Forgets the account, so that the next login makes a new one; 41 are needed, one
            // above the limit.
            Manager.RemoveAllKey();
            LogIn();
            Result("send_profile", $"{User}&name=a&body_skin=5001", new StringContent(new UserProfile().ToJson()));
            others.Add(Manager.FriendHash);
        }
        Manager.RemoveAllKey();
        LogIn();
        // This check also does the following: 40 of the 41, with the first held back to be the one
        // too many.
        Assert.All(others[1..], friend => Assert.Equal("OK1", Result("follow_user", $"{User}&friend_hash={friend}")));
        Assert.Equal("NG15", Result("follow_user", $"{User}&friend_hash={others[0]}"));
        Result("follow_cancel_user", $"{User}&friend_hash={others[1]}");
        Assert.Equal("OK1", Result("follow_user", $"{User}&friend_hash={others[0]}"));
        Assert.Equal(40, Call("get_friend_list", User).GetProperty("follow").GetArrayLength());
    }
}
