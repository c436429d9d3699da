/*
 * Checks when the profile, the save and the house picture go to the server without the player
 * asking. A delayed request waits some seconds so that several changes share one upload, and it
 * goes out early when the game is minimised or closed. Sent counts requests in the log, and where
 * a test has had uploads before, it compares with counts taken beforehand. Time passes only
 * through Seconds and Steps, at 60 steps to the second.
 */
using Engine;
using Game.Save;
using Game.Server;
using GameServer;

namespace Game.Tests.Server;

/// <summary>What the game sends by itself, some time after the last change.</summary>
public sealed class UploadTests : ServerStage
{
    public UploadTests()
    {
        Content.FindRoots();
        LogIn();
    }

    [Fact]
    public void Many_changes_make_one_upload()
    {
        var user = UserData.Instance;
        user.eventData.SetEventState(10451, UserEventData.EventState.COMPLETE);
        user.achieveData.UpdateAchieveMaxCount(AchieveType.FISH_WIN, 1000, true);
        // Lets the uploads caused by this preparation go out before the counts are taken.
        Seconds(10);
        var (profiles, saves) = (Sent("send_profile"), Sent("send_so"));
        for (int i = 0; i < 5; i++)
        {
            user.systemData.SetPlayerName(i % 2 == 0 ? "ノ ア" : "ケン", isFirst: false);
            Manager.SendSaveDataRequest(delay: true);
            Seconds(1);
        }
        // Five changes in five seconds have sent nothing yet. The next five seconds bring one
        // upload of each kind, and the ten after that no more.
        Assert.Equal((profiles, saves), (Sent("send_profile"), Sent("send_so")));
        Seconds(5);
        Assert.Equal((profiles + 1, saves + 1), (Sent("send_profile"), Sent("send_so")));
        Seconds(10);
        Assert.Equal((profiles + 1, saves + 1), (Sent("send_profile"), Sent("send_so")));
        Assert.NotEqual(0, Sent("add_recommend"));

        var seen = UserProfile.Create(Call("find_user", $"user_hash={So[Secret]}&friend_hash={Manager.FriendHash}").GetProperty("profile"));
        // The last of the five changes, with i at 4, set this name, so the server holds the latest
        // state with the space intact.
        Assert.Equal(("ノ ア", Manager.FriendHash, 19, 30), (seen.PlayerName, seen.FriendHash, seen.HousingItems.Count, seen.Tank.Fishes.Count));

        Manager.SendSaveDataRequest(delay: true);
        // Minimising sends the waiting save within five steps, far sooner than the usual delay.
        App.TellMinimised(true);
        Steps(5);
        Assert.Equal(saves + 2, Sent("send_so"));
    }

    [Fact]
    public void What_is_wanted_before_there_is_an_account_waits_for_it()
    {
        // A fresh folder holds no account, so nothing can be sent until the login below.
        StartGame(Path.Combine(Folder, "new"));
        var (profiles, saves) = (Sent("send_profile"), Sent("send_so"));
        _ = UserData.Instance;      // the player whose profile it is
        Manager.SendProfileRequest();
        Manager.SendSaveDataRequest(delay: true);
        // Longer than the usual delay, which shows that the requests are held back and not just
        // late.
        Seconds(10);
        Assert.Equal((profiles, saves), (Sent("send_profile"), Sent("send_so")));
        LogIn();
        Seconds(1);
        Assert.Equal((profiles + 1, saves + 1), (Sent("send_profile"), Sent("send_so")));
    }

    [Fact]
    public void An_upload_that_fails_waits_for_the_next_change()
    {
        Server.Faults["send_so"] = new Fault { Status = 500 };
        Manager.SendSaveDataRequest(delay: true);
        Seconds(20);
        // A background upload fails quietly: one try in 20 seconds and no error window.
        Assert.Equal((1, null), (Sent("send_so"), Screen.Error));
        Server.Faults["send_so"] = null;
        Manager.SendSaveDataRequest(delay: true);
        Seconds(6);
        Assert.Equal(2, Sent("send_so"));
    }

    [Fact]
    public void What_still_waits_is_sent_when_the_game_is_closed()
    {
        Ask((success, failure) => Manager.PasswordRegistrationRequest("umiushi12", null, success, failure));
        // Shows that no save can be fetched yet, so the later success must come from the upload at
        // closing.
        Assert.NotEqual(ApiResult.Success, Fetch());
        Manager.SendSaveDataRequest(delay: true);
        App.Close();
        Assert.Equal(ApiResult.Success, Fetch());

        ApiResult Fetch() =>
            Ask((success, failure) => Manager.GetSaveDataRequest(Manager.SystemHash!, "umiushi12", null, (end, _) => success(end), failure, false));
    }

    [Fact]
    public void House_and_tank_go_in_one_picture()
    {
        var house = new Picture(100, 200);
        Array.Fill(house.Pixels, (byte)255);
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Path.Combine(Folder, "Images")).FullName, "HouseThumb.png"), house.ToPng());
        var both = Picture.Read(HouseImage.Make())!;
        // The house fills the left half. In the first row, pixel 99 is its last white one, and
        // pixel 100 is empty because there is no tank picture. Each pixel takes four bytes.
        Assert.Equal((200, 200, 255, 0), (both.Width, both.Height, both.Pixels[99 * 4], both.Pixels[100 * 4]));

        Manager.SendHouseImageRequest();
        Seconds(59);
        Assert.Equal(0, Sent("send_house_img"));
        Seconds(2);
        Assert.Equal(1, Sent("send_house_img"));
    }

    int Sent(string script) => LogText.Split('\n').Count(line => line.Contains("Send request") && line.Contains(script));
}
