using Engine;
using Game.Server;
using GameServer;

namespace Game.Tests.Server;

/// <summary>What the game sends by itself, some time after the last change.</summary>
public sealed class UploadTests : ServerStage, IServerPlayer
{
    public UploadTests()
    {
        Content.FindRoots();
        LogIn();
        ServerAccessManager.Player = this;
    }

    bool IServerPlayer.IsRecommendable => true;

    UserProfile IServerPlayer.CreateProfile() => new()
    {
        ProfileVer = UserProfile.CurrentVersion, PlayerName = "ノ ア", BodySkin = 5031, FriendHash = Manager.FriendHash,
        Tank = new() { Accessories = [new(10039, 214.3852f, 0)] }, UpdatedDate = new DateTime(2026, 4, 1, 9, 0, 0, DateTimeKind.Local),
    };

    void IServerPlayer.RaiseTotalDia(int total) { }

    [Fact]
    public void Many_changes_make_one_upload()
    {
        for (int i = 0; i < 5; i++)
        {
            Manager.SendProfileRequest();
            Manager.SendSaveDataRequest(delay: true);
            Seconds(1);
        }
        Assert.Equal((0, 0), (Sent("send_profile"), Sent("send_so")));
        Seconds(5);
        Assert.Equal((1, 1, 1), (Sent("send_profile"), Sent("add_recommend"), Sent("send_so")));
        Seconds(10);
        Assert.Equal((1, 1), (Sent("send_profile"), Sent("send_so")));

        var profile = Call("find_user", $"user_hash={So[Secret]}&friend_hash={Manager.FriendHash}").GetProperty("profile");
        Assert.Equal("ノ ア", profile.GetProperty("PlayerName").GetString());
        Assert.Equal("0.0", profile.GetProperty("Tank").GetProperty("Accessories")[0].GetProperty("Y").GetRawText());

        Manager.SendSaveDataRequest(delay: true);
        App.TellMinimised(true);
        Steps(5);
        Assert.Equal(2, Sent("send_so"));
    }

    [Fact]
    public void An_upload_that_fails_waits_for_the_next_change()
    {
        Server.Faults["send_so"] = new Fault { Status = 500 };
        Manager.SendSaveDataRequest(delay: true);
        Seconds(20);
        Assert.Equal((1, null), (Sent("send_so"), Screen.Error));
        Server.Faults["send_so"] = null;
        Manager.SendSaveDataRequest(delay: true);
        Seconds(6);
        Assert.Equal(2, Sent("send_so"));
    }

    int Sent(string script) => LogText.Split('\n').Count(line => line.Contains("Send request") && line.Contains(script));
}
