/*
 * Sends the server what an honest client would not: false versions, oversized or malformed bodies,
 * unfinished uploads, repeated guesses and abandoned connections. The constructor opens two
 * accounts; stranger holds the query of the first, while Me and Manager stand for the second, so
 * one can misbehave and the other look at the result. Most requests go through Result, which gives
 * the server's code, such as OK1 or NG0. Raw sockets serve where a request must stay incomplete or
 * its answer unread. Time limits are passed by moving the server's clock.
 */
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Game.Server;
using GameServer;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Server;

/// <summary>What one player sends must not harm another, nor the server.</summary>
public sealed class HostilePlayerTests : ServerStage
{
    readonly string stranger, strangerCode;

    public HostilePlayerTests()
    {
        LogIn();
        (stranger, strangerCode) = ($"user_hash={So[Secret]}", Manager.FriendHash);
        // The first account's query and code are stored before this, because forgetting the keys
        // is what makes the second LogIn open another account.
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
        // The claim is JSON text, so 999 can be sent as a string and as a number. The query below
        // takes it without quotes. A version that is too high, or starts so and cannot be parsed,
        // becomes the server's own; 4.1.0 passes unchanged.
        string bare = claimed.Trim('"'), told = isLowered ? MainEngine.AppVersion : bare;
        Assert.Equal("OK1", SendProfile(Profile(("AppVer", claimed))));
        Assert.Equal(told, Call("find_user", $"{Me}&friend_hash={strangerCode}").GetProperty("profile").GetProperty("AppVer").GetString());

        // The version has a second way in, v_no in the query. The stranger feeds this player's
        // tank with it, and the player then reads it in his own feeding list.
        using var http = new HttpClient { BaseAddress = Server.BaseAddress };
        http.Send(new(HttpMethod.Get,
            $"v1/feeding_tank.php?v_no={bare}&{stranger}&friend_hash={Manager.FriendHash}&bait_id=0&msg_id1=1&msg_id2=2&msg_id3=3&msg_id4=4"));
        Assert.Equal(told, Call("get_feeding_list", Me).GetProperty("feeding")[0].GetProperty("app_ver").GetString());
    }

    [Fact]
    public void What_is_too_large_or_malformed_is_the_callers_fault()
    {
        string fine = Profile();
        Assert.Equal("OK1", SendProfile(fine));
        Assert.Equal("NG0", SendProfile(Profile(("Comment", $"\"{new string('x', 100_000)}\""))));
        Assert.Equal("NG0", SendProfile(fine, name: new string('x', 1000)));
        // Makes "Lv" appear twice in one object, which many JSON readers accept by taking one of
        // the two.
        Assert.Equal("NG0", SendProfile(fine.Replace("\"Lv\"", "\"Lv\": 1, \"Lv\"")));
        // The raw literal keeps the backslash, so the server receives an escape for half a
        // surrogate pair: correct JSON grammar, but no valid text. The search relies on the single
        // space that Profile's indented output puts after a colon; without it nothing would be
        // replaced and the answer would be OK1.
        Assert.Equal("NG0", SendProfile(fine.Replace("\"Comment\": \"\"", """
            "Comment": "\ud800"
            """)));
        // The first type names no boundary, the second names one that the three bytes of the body
        // do not contain. Both must be refused as the caller's fault.
        foreach (string type in (string[])["multipart/form-data", "multipart/form-data; boundary=x"])
            Assert.Equal("NG0", Result("send_msg", $"{Me}&category=1", new ByteArrayContent([1, 2, 3]) { Headers = { { "Content-Type", type } } }));
    }

    [Fact]
    public void A_profile_that_no_game_could_read_is_refused()
    {
        Forgive("データ生成に失敗");
        Assert.Equal("NG0", SendProfile("{}"));
        var whole = JsonNode.Parse(Profile())!.AsObject();
        // Crosses the keys of the profile and of its tank with eleven values. A C# null removes
        // the key, while the text "null" sets a JSON null.
        var cases = from part in (JsonObject[])[whole, whole["Tank"]!.AsObject()]
                    from key in part.Select(pair => pair.Key).Except(["AppVer", "FriendHash"])      // the server writes these itself
                    from value in (string?[])[null, "null", "4", "-1", "2.5", "1e20", "\"7\"", "\"x\"", "[1, \"x\"]", "[]", "{}"]
                    select (part == whole ? "" : "Tank.", key, value);
        foreach (var (within, key, value) in cases.ToList())
        {
            var changed = whole.DeepClone().AsObject();
            var part = within == "" ? changed : changed["Tank"]!.AsObject();
            if (value is null) part.Remove(key);
            else part[key] = JsonNode.Parse(value);
            string json = changed.ToJsonString();
            // The client's own reader is the measure: it gives the name 未登録 to a profile it cannot
            // read. The server must refuse exactly those and accept the rest, so a change to
            // either reader has to be matched in the other.
            bool canRead = UserProfile.Create(JsonDocument.Parse(json).RootElement).PlayerName != "未登録";
            // Both sides carry the key and value, so that a failure names its case.
            Assert.Equal($"{within}{key} {value}: {(canRead ? "OK1" : "NG0")}", $"{within}{key} {value}: {SendProfile(json)}");
        }
    }

    [Fact]
    public void Who_has_an_unreadable_profile_from_earlier_can_be_followed_and_left()
    {
        Forgive("データ生成に失敗");
        using var data = new SqliteConnection($"Data Source={Path.Combine(Folder, "server", "server.db")};Pooling=False");
        data.Open();
        using var spoil = data.CreateCommand();
        // Writes past the server's checks, straight into its file, a profile that holds nothing
        // but the code. The count of one row below proves that the stranger was really hit.
        spoil.CommandText = $$"""UPDATE account SET profile = '{"FriendHash":"{{strangerCode}}"}' WHERE friend_hash = '{{strangerCode}}'""";
        Assert.Equal(1, spoil.ExecuteNonQuery());

        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.FollowUserRequest(strangerCode, null, success, failure)));
        Ask((success, failure) => Manager.GetFriendListRequest(null, success, failure));
        var followed = Assert.Single(Manager.FollowList);
        Assert.True(followed.IsFollow);
        // The code comes from the followed entry itself, so this also shows that an unreadable
        // profile still yields a usable one.
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.FollowCancelUserRequest(followed.FriendHash, null, success, failure)));
    }

    /// <summary>The body is announced and never comes: who answers has not waited for it.</summary>
    [Fact]
    public void Only_a_save_may_be_large_and_only_from_somebody_with_an_account()
    {
        byte[] save = [.. "SQLite format 3\0"u8, .. new byte[1 << 20]];
        Assert.Equal("OK1", Result("send_so", $"{Me}&type=auto", new ByteArrayContent(save)));
        // Three refusals before any body: no such account, a script that takes no large body, and
        // one asked without an account.
        Assert.Contains("NG4", Announce("send_so", "user_hash=nobody&type=auto"));
        Assert.Contains("NG0", Announce("send_msg", $"{Me}&category=1"));
        Assert.Contains("NG0", Announce("check_friend_exists", "friend_hash=OsanpoDaijin"));

        string Announce(string script, string query)
        {
            // A server that waited for the announced megabyte would answer nothing, and the
            // receive would fail after ten seconds.
            using var line = new TcpClient(Server.BaseAddress.Host, Server.BaseAddress.Port) { ReceiveTimeout = 10_000 };
            line.Client.Send(Encoding.ASCII.GetBytes($"POST /v1/{script}.php?{query} HTTP/1.1\r\nHost: x\r\nContent-Length: {save.Length}\r\n\r\n"));
            byte[] answer = new byte[4000];
            int length = 0, more;
            // An answer may come in pieces, so it reads on until the closing brace of the JSON or
            // the end of the connection.
            do length += more = line.Client.Receive(answer, length, answer.Length - length, SocketFlags.None);
            while (more > 0 && !answer.Contains((byte)'}'));
            return Encoding.ASCII.GetString(answer, 0, length);
        }
    }

    [Fact]
    public void A_new_upload_ends_one_that_never_does()
    {
        using var endless = new TcpClient(Server.BaseAddress.Host, Server.BaseAddress.Port) { ReceiveTimeout = 10_000 };
        // Announces 1000 bytes and sends six, so the upload stays open. The pause after it gives
        // the server time to begin reading.
        endless.Client.Send(Encoding.ASCII.GetBytes($"POST /v1/send_so.php?{Me}&type=auto HTTP/1.1\r\nHost: x\r\nContent-Length: 1000\r\n\r\nSQLite"));
        Thread.Sleep(200);
        Assert.Equal("OK1", Result("send_profile", $"{Me}&name=a&body_skin=5001", new StringContent(Profile())));
        // Poll counts in microseconds and reports data or a closed connection alike. Silence for
        // 0.2 seconds means the upload was neither answered nor cut off.
        Assert.False(endless.Client.Poll(200_000, SelectMode.SelectRead));         // another kind: both go on
        Assert.Equal("OK1", Result("send_so", $"{Me}&type=auto", new ByteArrayContent([.. "SQLite format 3\0"u8, 1])));
        Assert.True(endless.Client.Poll(5_000_000, SelectMode.SelectRead));
    }

    [Fact]
    public void One_player_sends_thirty_letters_a_day_at_most()
    {
        for (int i = 0; i < 30; i++) Assert.Equal("OK1", Write("やあ"));
        Assert.Equal("NG0", Write("やあ"));
        Server.Clock.Advance(TimeSpan.FromHours(25));
        // A day later the count is free again, but 3000 characters are still too many for one
        // letter.
        Assert.Equal("NG0", Write(new string('x', 3000)));
        Assert.Equal("OK1", Write("やあ"));

        string Write(string text) =>
            Result("send_msg", $"{Me}&category=1&xram={Guid.NewGuid()}", new FormUrlEncodedContent([new("message", text), new("device_info", "")]));
    }

    [Fact]
    public void Guessing_a_transfer_password_gets_slow()
    {
        string right = new('a', 32);
        Result("password_regist", $"{Me}&password={right}");
        for (int i = 0; i < 5; i++) Assert.Equal("NG4", Fetch(new('b', 32)));
        // After five wrong guesses even the right password gets the same NG4, so the answer does
        // not tell a guesser that he has found it. Three seconds on the server's clock lift the
        // delay.
        Assert.Equal("NG4", Fetch(right));
        Server.Clock.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal("NG10", Fetch(right));            // the password is taken; there is no backup yet

        string Fetch(string password) => Result("get_so2", $"sys_hash={Manager.SystemHash}&password={password}");
    }

    /// <summary>Passwords wait for their turn. Those of somebody who has gone must give it back.</summary>
    [Fact]
    public void Passwords_that_nobody_waits_for_hold_up_no_other()
    {
        string query = $"password_regist.php?{stranger}&password={new string('a', 32)}";
        // Sixty requests to store a password are sent and dropped unread. The other player's
        // request must still get its turn, which fails if abandoned ones keep their places.
        var lines = Enumerable.Range(0, 60).Select(_ => new TcpClient(Server.BaseAddress.Host, Server.BaseAddress.Port)).ToList();
        lines.ForEach(line => line.Client.Send(Encoding.ASCII.GetBytes($"GET /v1/{query} HTTP/1.1\r\nHost: x\r\n\r\n")));
        Thread.Sleep(200);
        lines.ForEach(line => line.Dispose());
        Assert.Equal("OK1", Result("password_regist", $"{Me}&password={new string('b', 32)}"));
    }

    [Fact]
    public async Task The_servers_file_holds_no_secret_outside_of_backups()
    {
        Grant(DiaAdd.Fountain);
        await Server.Stop();
        // Latin1 turns each byte into one character, so the secret can be searched for in a binary
        // file without losing any of it.
        Assert.DoesNotContain((string)So[Secret]!, File.ReadAllText(Path.Combine(Folder, "server", "server.db"), Encoding.Latin1));
    }

    [Fact]
    public async Task Only_the_server_inside_a_game_sets_damaged_data_aside()
    {
        var options = new ServerOptions { DataFolder = Directory.CreateDirectory(Path.Combine(Folder, "damaged")).FullName };
        File.WriteAllText(Path.Combine(options.DataFolder, "server.db"), new string('x', 5000));
        // By default a damaged file stops the start. It must also stay untouched, since the second
        // start is expected to set aside all 5000 bytes.
        await Assert.ThrowsAnyAsync<Exception>(() => LocalServer.Start(options));

        await using var builtIn = await LocalServer.Start(options with { RenewsDamagedData = true });
        Assert.True(builtIn.WasRenewed);
        Assert.Equal(5000, new FileInfo(Path.Combine(options.DataFolder, "server.damaged-1.db")).Length);
    }

    /// <summary>A whole profile, with other JSON under some of its keys.</summary>
    static string Profile(params (string Key, string Json)[] changes)
    {
        var profile = JsonNode.Parse(new UserProfile { ProfileVer = UserProfile.CurrentVersion, AppVer = "1.0.0" }.ToJson())!.AsObject();
        foreach (var (key, json) in changes) profile[key] = JsonNode.Parse(json);
        return profile.ToJsonString(new() { WriteIndented = true });
    }

    string SendProfile(string json, string name = "a") => Result("send_profile", $"{stranger}&name={name}&body_skin=5001", new StringContent(json));
}
