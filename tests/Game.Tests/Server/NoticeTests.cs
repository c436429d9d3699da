/*
 * Follows news and letters from the server into the game's list, their gifts into the balance, and
 * the list through a restart. The constructor logs in with the install date set to the day on
 * which the server clock starts. Receive fetches what is new and Take claims a gift, both through
 * Ask, which runs the game loop until a callback comes. The list is stored in received.json, which
 * some tests damage or replace; one of them drives InfoData directly, without the manager.
 */
using System.Text.Json;
using Game.Save;
using Game.Server;
using GameServer;

namespace Game.Tests.Server;

public sealed class NoticeTests : ServerStage
{
    /// <summary>
    /// Hides System.IO.File inside this class, so the tests have to write that type out in full.
    /// </summary>
    string File => Path.Combine(Folder, "Messages", "received.json");

    public NoticeTests()
    {
        So["System.install_date_label"] = "2026-12-07";
        MySqlLiteManager.so.flush();
        LogIn();
    }

    [Fact]
    public void News_come_day_by_day_and_bring_their_gifts_once()
    {
        var campaign = Assert.Single(Manager.InfoMessages);
        Assert.Equal((0, 300, 1), (campaign.No, campaign.Dia, Manager.UnopenedMessageNum));
        Assert.Equal("2023/02/14", campaign.FormattedDateTime);
        Take(campaign);
        // The second claim must add nothing: the balance stays at 300 instead of reaching 600.
        Take(campaign);
        Assert.Equal(300, FreeDia);

        Receive();
        Assert.Equal(2, Manager.InfoMessages.Count);
        Server.Clock.Advance(TimeSpan.FromDays(3));
        Receive();
        Assert.Equal(4, Manager.InfoMessages.Count);
        var newest = Manager.InfoMessages[0];
        Assert.Equal("2026-12-10", newest.Date);
        newest.SaveOpened();
        newest.SaveOpened();
        Take(newest);
        newest.SaveDiaReceived();
        Assert.Equal(300 + newest.Dia, FreeDia);

        StartGame(Folder);
        // Claiming a gift does not open a notice: the campaign's gift was taken, yet it is among
        // the three unopened ones. The double SaveOpened above left the number in the list only
        // once.
        Assert.Equal((4, 3), (Manager.InfoMessages.Count, Manager.UnopenedMessageNum));
        Assert.True(Manager.InfoMessages[0] is { IsOpened: true, IsReceivedDia: true });
        Assert.Equal($"{newest.No}", So["AppServer.OpenedMessageNoList"]);

        // A notice that was withdrawn goes, and the player is told through the success callback.
        LogIn();
        Server.Faults["daiya_add_info"] = new Fault { Code = "NG12" };
        Assert.Equal(ApiResult.DeletedInfoMessage, Take(Manager.InfoMessages[1]));
        Assert.Equal(3, Manager.InfoMessages.Count);
    }

    [Fact]
    public void A_letter_to_the_maker_is_answered()
    {
        // The & and = would break up the request's parameters if the text went out unescaped.
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.SendMessageRequest(2, "魚&が=逃げた", Manager.DeviceInfo, null, success, failure)));
        Receive();
        var letter = Manager.InfoMessages[0];
        Assert.Equal(("only", 0), (letter.Div, letter.Dia));
        // A second fetch must not bring the answer again: the three are the campaign, the day's
        // news and this letter.
        Receive();
        Assert.Equal(3, Manager.InfoMessages.Count);
    }

    [Fact]
    public void Two_stored_notices_with_one_number_become_one()
    {
        Forgive("message load failed");
        var info = new InfoData();
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        System.IO.File.WriteAllText(File, $"[{Notice(7, "a")}, {Notice(7, "b")}, {Notice(5, "c")}]");
        info.Initialize(MySqlLiteManager.so);
        info.UpdateFromJson(JsonDocument.Parse($$"""
            { "info_all_last_no": 9, "info_all_num": 2, "info_only_last_no": null, "info_only_num": "0", "info": [{{Notice(9, "d")}}, {{Notice(5, "e")}}] }
            """).RootElement);
        // Of two stored notices numbered 7 the first stays, while the server's 5 replaces the
        // stored one. The highest number comes first.
        Assert.Equal([(9, "d"), (7, "a"), (5, "e")], info.Messages.Select(message => (message.No, message.Title)));
        Assert.Equal(3, JsonDocument.Parse(System.IO.File.ReadAllText(File)).RootElement.GetArrayLength());

        System.IO.File.WriteAllText(File, $"[{Notice(7, "a")}, {{");
        info.Initialize(MySqlLiteManager.so);
        Assert.Equal(0, Assert.Single(info.Messages).No);

        static string Notice(int no, string title) => $$"""
            {"info_no": {{no}}, "info_div": "all", "info_date": "2026-12-07", "info_hour": 0, "info_title": "{{title}}", "info_msg": null, "add_daiya": 50}
            """;
    }

    [Fact]
    public void What_was_not_kept_comes_again()
    {
        Forgive("message save failed");
        Forgive("message load failed");
        string folder = Path.GetDirectoryName(File)!;
        // A plain file where the folder belongs makes the saving fail. This needs the folder to be
        // absent so far.
        System.IO.File.WriteAllText(folder, "in the way");
        Receive();
        int all = Manager.InfoMessages.Count;
        System.IO.File.Delete(folder);
        Again();

        System.IO.File.WriteAllText(File, "[{");
        Again();

        void Again()
        {
            StartGame(Folder);
            LogIn();
            // With the list lost, the fetch must start over instead of trusting the last number
            // read.
            Assert.Equal(0, Assert.Single(Manager.InfoMessages).No);
            Receive();
            Assert.Equal((true, all), (all > 1, Manager.InfoMessages.Count));
        }
    }

    static ApiResult Take(InfoMessage notice) => Ask((success, failure) => Manager.GetInfoDiaRequest(notice, null, success, failure));

    static void Receive()
    {
        Manager.ResetGetInfoInterval();
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetInfoRequest(null, success, failure)));
    }
}
