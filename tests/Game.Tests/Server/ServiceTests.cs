/*
 * Checks the calls for installs, events, push tokens and attribution, with faults that make a
 * service fail for a while. What counts as done is written to the save only after the service has
 * accepted it, so the tests look at the save as well as at the requests. Sent counts requests in
 * the log since the test began, failed ones included. Seconds runs the game loop, whereas
 * Server.Clock.Advance moves the server's date, and a login follows before that date is relied on.
 */
using Engine;
using Game.Server;
using GameServer;

namespace Game.Tests.Server;

/// <summary>The maker's other servers: what they are told, and that a failure is never taken for success.</summary>
public sealed class ServiceTests : ServerStage
{
    [Fact]
    public void An_installation_counts_when_the_server_has_heard_of_it()
    {
        var app = new GameObject("app");
        // Only the first call fails, so the next Install can succeed without the fault being
        // removed.
        Server.Faults["reelo_install"] = new Fault { Status = 500, Times = 1 };
        Install();
        Assert.Null(So["System.install"]);
        LogIn();
        Install();
        Assert.Equal((1, "2026-12-07"), (So["System.install"], So["System.install_date_label"]));

        // A further Install on the same day must send nothing; the next day brings exactly one
        // more.
        int before = Sent("mode=act");
        Install();
        Assert.Equal(before, Sent("mode=act"));
        Server.Clock.Advance(TimeSpan.FromDays(1));
        LogIn();
        Install();
        Assert.Equal(before + 1, Sent("mode=act"));
        Assert.Equal("2026-12-08", So["System.active_label"]);

        void Install()
        {
            app.GetOrAdd<MyDB>().install();
            Steps(10);
        }
    }

    [Fact]
    public void Events_that_count_once_do_so_across_a_restart()
    {
        Forgive("使用不可の文字");
        Server.Faults["send_event_ver2"] = new Fault { Status = 500 };
        MyAnalytics.Instance.SendStageEvent(12, isClearedEvent: true);
        MyAnalytics.Instance.SendEventUnique("Fish_001");
        MyAnalytics.Instance.SendEvent("event 01");
        Steps(5);
        // Quitting writes the unsent events to the save. The underscore has become a hyphen, and
        // the event with a space was dropped.
        App.TellQuitting();
        Assert.Equal("*Fish-001,Stage-First-012-Clear", So["System.SendWaitingEvents"]);

        StartGame(Folder);
        Server.Faults["send_event_ver2"] = null;
        MyAnalytics.Instance.SendStageEvent(12, isClearedEvent: true);
        // Names the same event as Fish_001 did before the restart, so it must not be sent twice.
        MyAnalytics.Instance.SendEventUnique("Fish-001");
        Steps(30);
        Assert.Equal(("F012C", "Fish-001"), (So["System.SentUniqueStageEvents"], So["System.SentUniqueEvents"]));
        // The stage event went out twice, once in vain and once after the restart. The other had
        // waited behind it and went out once.
        Assert.Equal(2, Sent("prefix=Stage-First-012-Clear"));
        Assert.Equal(1, Sent("prefix=Fish-001"));
        Assert.Equal(0, Sent("prefix=event"));
    }

    [Fact]
    public void A_push_token_is_kept_once_it_is_registered()
    {
        Forgive("サーバー登録失敗");
        LogIn();
        Server.Faults["firebase_token"] = new Fault { Status = 500 };
        MyPushNotifications.Instance.TokenUpdateCheck("first");
        Seconds(60);
        // The token is tried three times within the minute and, as each try failed, is not saved.
        Assert.Equal((3, false), (Sent("firebase_token"), So.ContainsKey("System.FCMToken")));

        Server.Faults["firebase_token"] = null;
        // The numbers are totals: three failures and one success make 4. The same token again adds
        // nothing, a new one makes 5, and after seven days the known one is registered once more.
        Check("first", 4);
        Assert.Equal("first", So["System.FCMToken"]);
        Check("first", 4);
        Check("second", 5);
        Server.Clock.Advance(TimeSpan.FromDays(7));
        LogIn();
        Check("second", 6);

        void Check(string token, int sent)
        {
            MyPushNotifications.Instance.TokenUpdateCheck(token);
            Steps(10);
            Assert.Equal(sent, Sent("firebase_token"));
        }
    }

    [Fact]
    public void A_strange_answer_about_attribution_is_not_asked_for_again_at_once()
    {
        Forgive("受信データが不正");
        Server.Faults["get_tenjin_stat"] = new Fault { Code = "2", Times = 1 };
        MyTenjin.Instance.Connect();
        Seconds(5);
        // Null means undecided: the odd answer is not taken for a no. The second request comes
        // later than 5 but within 11 seconds.
        Assert.Equal((1, null), (Sent("get_tenjin_stat"), MyTenjin.Instance.IsSwitchedOn));
        Seconds(6);
        Assert.Equal((2, false), (Sent("get_tenjin_stat"), MyTenjin.Instance.IsSwitchedOn));
    }

    [Fact]
    public void Nothing_waits_for_what_the_desktop_need_not_ask()
    {
        var steps = new List<string>();
        // The handlers are attached first because the events come during the calls themselves,
        // without a step of the loop.
        MyFirebase.Instance.OnInitializeComplete += () => steps.Add("push");
        MyFirebase.Instance.Initialize();
        MyOptIn.Instance.OnOptInCompleted += () => steps.Add("offers");
        MyOptIn.Instance.Initialize();
        MyOptIn.Instance.Call();
        Assert.Equal(["push", "offers"], steps);
    }

    /// <summary>How many requests went out with this in their address.</summary>
    int Sent(string part) => LogText.Split('\n').Count(line => line.Contains("Send request") && line.Contains(part));
}
