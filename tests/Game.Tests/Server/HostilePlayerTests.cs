using System.Text;
using GameServer;

namespace Game.Tests.Server;

/// <summary>What one player sends must not harm another, nor the server.</summary>
public sealed class HostilePlayerTests : ServerStage
{
    readonly string stranger, strangerCode;

    public HostilePlayerTests()
    {
        LogIn();
        (stranger, strangerCode) = ($"user_hash={So[Secret]}", Manager.FriendHash);
        Manager.RemoveAllKey();
        LogIn();
    }

    string Me => $"user_hash={So[Secret]}";

    [Theory]
    [InlineData("\"999.0.0\"", true)]
    [InlineData("999", true)]
    [InlineData("\"999.x\"", true)]
    [InlineData("\"4.1.0\"", false)]
    public void No_version_above_the_servers_is_passed_on(string claimed, bool isLowered)
    {
        string bare = claimed.Trim('"'), told = isLowered ? MainEngine.AppVersion : bare;
        Assert.Equal("OK1", SendProfile($$"""{ "AppVer": {{claimed}} }"""));
        Assert.Equal(told, Call("find_user", $"{Me}&friend_hash={strangerCode}").GetProperty("profile").GetProperty("AppVer").GetString());

        using var http = new HttpClient { BaseAddress = Server.BaseAddress };
        http.Send(new(HttpMethod.Get,
            $"v1/feeding_tank.php?v_no={bare}&{stranger}&friend_hash={Manager.FriendHash}&bait_id=0&msg_id1=1&msg_id2=2&msg_id3=3&msg_id4=4"));
        Assert.Equal(told, Call("get_feeding_list", Me).GetProperty("feeding")[0].GetProperty("app_ver").GetString());
    }

    [Fact]
    public void What_is_too_large_or_malformed_is_the_callers_fault()
    {
        Assert.Equal("NG0", SendProfile($$"""{ "Comment": "{{new string('x', 100_000)}}" }"""));
        Assert.Equal("NG0", SendProfile("{}", name: new string('x', 1000)));
        Assert.Equal("NG0", SendProfile("""{ "Lv": 1, "Lv": 2 }"""));
        Assert.Equal("NG0", SendProfile("""{ "Comment": "\ud800" }"""));
        foreach (string type in (string[])["multipart/form-data", "multipart/form-data; boundary=x"])
            Assert.Equal("NG0", Result("send_msg", $"{Me}&category=1", new ByteArrayContent([1, 2, 3]) { Headers = { { "Content-Type", type } } }));
    }

    [Fact]
    public void Guessing_a_transfer_password_gets_slow()
    {
        string right = new('a', 32);
        Result("password_regist", $"{Me}&password={right}");
        for (int i = 0; i < 5; i++) Assert.Equal("NG4", Fetch(new('b', 32)));
        Assert.Equal("NG4", Fetch(right));
        Server.Clock.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal("NG10", Fetch(right));            // the password is taken; there is no backup yet

        string Fetch(string password) => Result("get_so2", $"sys_hash={Manager.SystemHash}&password={password}");
    }

    [Fact]
    public async Task The_servers_file_holds_no_secret_outside_of_backups()
    {
        Grant(DiaAdd.Fountain);
        await Server.Stop();
        Assert.DoesNotContain((string)So[Secret]!, File.ReadAllText(Path.Combine(Folder, "server", "server.db"), Encoding.Latin1));
    }

    [Fact]
    public async Task Only_the_server_inside_a_game_sets_damaged_data_aside()
    {
        var options = new ServerOptions { DataFolder = Directory.CreateDirectory(Path.Combine(Folder, "damaged")).FullName };
        File.WriteAllText(Path.Combine(options.DataFolder, "server.db"), new string('x', 5000));
        await Assert.ThrowsAnyAsync<Exception>(() => LocalServer.Start(options));

        await using var builtIn = await LocalServer.Start(options with { RenewsDamagedData = true });
        Assert.True(builtIn.WasRenewed);
        Assert.Equal(5000, new FileInfo(Path.Combine(options.DataFolder, "server.damaged-1.db")).Length);
    }

    string SendProfile(string json, string name = "a") => Result("send_profile", $"{stranger}&name={name}&body_skin=5001", new StringContent(json));
}
