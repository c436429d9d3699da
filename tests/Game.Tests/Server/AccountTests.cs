/*
 * Tests accounts against real local servers: registering, granting and spending diamonds,
 * switching servers, recovering after damage and moving to another device. LogIn, Grant and Spend
 * send requests through Manager, whose account lives in So, and the tests compare the secret and
 * the diamond balance afterwards. RemoveAllKey stands for the player's consent to begin anew, and
 * the next LogIn then registers. BuiltInServer.IsUsed and ServerAddresses decide which server is
 * meant, and a change of them takes effect for the account when the save is opened again. So tests
 * save first, switch, then restart.
 */
using System.Diagnostics;
using System.Text;
using Engine;
using Game.Save;
using Game.Server;
using GameServer;

namespace Game.Tests.Server;

/// <summary>The life of an account, from the first start to another device.</summary>
public sealed class AccountTests : ServerStage
{
    [Fact]
    public void A_new_player_is_registered_and_known_at_the_next_start()
    {
        Assert.Equal("未登録", Manager.FriendHash);
        Assert.Equal(ApiResult.Success, LogIn());
        var (secret, friend) = (So[Secret], Manager.FriendHash);
        Assert.Equal(12, friend.Length);
        Assert.Equal(new DateTime(2026, 12, 7, 9, 0, 0), ServerClock.Now, TimeSpan.FromSeconds(2));

        // The same folder is started again: the time is unknown until a server has answered, but
        // the secret comes back from the save.
        StartGame(Folder);
        Assert.False(ServerClock.IsKnown);
        Assert.Equal(ApiResult.Success, LogIn());
        Assert.Equal((secret, friend), (So[Secret], Manager.FriendHash));

        int requests = 0;
        // Any get_userdata request would now be answered with NG1, so success together with a
        // request count of 0 shows that a known account starts without it.
        Server.Faults["get_userdata"] = new Fault { Code = "NG1" };
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.AppStartRequest(() => requests++, success, failure, develop: true)));
        Assert.Equal(0, requests);

        Manager.RemoveAllKey();
        Assert.False(Manager.HasUserHash);
        Assert.Equal(ApiResult.Success, LogIn());
        Assert.NotEqual(friend, Manager.FriendHash);
    }

    [Fact]
    public void Codes_that_people_write_down_have_no_letters_that_look_alike()
    {
        // Codes differ from account to account, so a single one could miss a forbidden letter by
        // chance.
        for (int i = 0; i < 20; i++)
        {
            Manager.RemoveAllKey();
            LogIn();
            Assert.DoesNotMatch("[IlO0]", Manager.FriendHash + Manager.SystemHash);
        }
    }

    [Fact]
    public void Diamonds_are_granted_and_spent_by_the_servers_own_tables()
    {
        LogIn();
        Assert.Equal(ApiResult.Success, Grant(DiaAdd.ZukanCompReward, "23"));
        Assert.Equal(3000, FreeDia);
        // The same reward with the same key succeeds again but adds nothing. The Fountain gift has
        // no key and is paid both times, 100 each.
        Assert.Equal(ApiResult.Success, Grant(DiaAdd.ZukanCompReward, "23"));
        Assert.Equal(3000, FreeDia);
        Grant(DiaAdd.Fountain);
        Grant(DiaAdd.Fountain);
        Assert.Equal(3200, FreeDia);

        // Three baits cost 150, so 3200 becomes 3050. The two refusals after it must leave that
        // balance untouched.
        Assert.Equal(ApiResult.Success, Spend(DiaUse.BuyPremiumFishingBait, 3));
        Assert.Equal(3050, FreeDia);
        Assert.Equal(ApiResult.InvalidParams, Spend(DiaUse.HpRecharge, 2));
        Assert.Equal(ApiResult.NotEnoughDia, Spend(DiaUse.FanShop13));
        Assert.Equal(3050, FreeDia);
        Manager.RemoveAllKey();         // the next account has none, and the screen says so at once
        Assert.Equal(0, FreeDia);

        // Prices and gifts are written down both in the game and in the server; a change to one
        // table alone fails here.
        Assert.Equal(DiaUseExtension.DiaUseList.Values.ToDictionary(row => row.Id, row => row.Dia), Diamonds.Prices);
        Assert.Equal(DiaAddExtension.DiaAddList.Values.ToDictionary(row => row.Id, row => (row.PayDia, row.FreeDia)), Diamonds.Gifts);
    }

    [Fact]
    public void A_lost_answer_to_a_spend_is_asked_for_again_and_paid_once()
    {
        LogIn();
        Grant(DiaAdd.MiningBigBoss, "100");
        // The fault strikes once, so the first attempt ends as a network error and the game still
        // shows 1000. The retry must then reach the server.
        Server.Faults["daiya_use"] = new Fault { Drop = true, Times = 1 };
        Assert.Equal(ApiResult.NetworkError, Spend(DiaUse.PremiumRodGacha));
        Assert.Equal(1000, FreeDia);

        Screen.Error!.PressRetry();
        Steps(10);
        // The rod costs 300, so 700 means it was paid once, where a double payment would show 400.
        // The separate Spend below is a new purchase and does cost again.
        Assert.Equal(700, FreeDia);
        Spend(DiaUse.PremiumRodGacha);
        Assert.Equal(400, FreeDia);
    }

    [Fact]
    public async Task Each_server_has_an_account_of_its_own_and_hears_of_no_other()
    {
        await using var common = await LocalServer.Start(new ServerOptions { DataFolder = Path.Combine(Folder, "common"), Clock = Server.Clock });
        // Lets the game ask whether the built-in server's data hold a secret, without sending that
        // secret to another server.
        BuiltInServer.Knows = secret => LocalServer.Knows(Path.Combine(Folder, "server"), secret);
        PlayOn(Server);
        LogIn();
        Grant(DiaAdd.Fountain);
        string own = (string)So[Secret]!;

        PlayOn(common);
        // The common server has not met this player, so neither the secret nor the balance of the
        // built-in one may show, and the file's bytes must not hold the secret either.
        Assert.Equal((null, 0), (So[Secret], FreeDia));
        Assert.DoesNotContain(own, Backup());
        Assert.Equal(ApiResult.UserNotExists, LogIn());         // he is asked before he begins anew
        Manager.RemoveAllKey();
        Assert.Equal(ApiResult.Success, LogIn());
        Grant(DiaAdd.MapTreasure);
        string other = (string)So[Secret]!;

        PlayOn(Server);
        // Fountain gives 100 and MapTreasure 150, so the balance tells the two accounts apart. It
        // is right before LogIn, hence it comes with the account and not from a request.
        Assert.Equal((own, 100), (So[Secret], FreeDia));
        Assert.DoesNotContain(other, Backup());
        Assert.Equal(ApiResult.Success, LogIn());
        Assert.Equal(100, FreeDia);

        // Saves of older games do not say whose account they hold.
        So.Remove("AppServer.Server");
        // The loaded save holds the account of the server he is leaving, with no note of whose it
        // is. It must still be kept for that server and not be used on the next; both directions
        // are tried.
        PlayOn(common);
        Assert.Equal((other, 150), (So[Secret], FreeDia));
        So.Remove("AppServer.Server");
        PlayOn(Server);
        Assert.Equal((own, 100), (So[Secret], FreeDia));
        PlayOn(common);
        Assert.Equal((other, ApiResult.Success), (So[Secret], LogIn()));

        // A backup that he takes on one server may become the save when he plays on another.
        SaveRestore.Receive(MySqlLiteManager.ReadDBFile());
        // The backup was taken on the common server and holds that account, but it is opened while
        // the built-in one is in use. The progress may come from it, the account must not.
        SaveRestore.Take();
        PlayOn(Server);
        Assert.True(SaveRestore.Overwrite());
        Assert.Equal((own, 100), (So[Secret], FreeDia));
        PlayOn(common);
        Assert.Equal((other, 150), (So[Secret], FreeDia));

        void PlayOn(LocalServer server)
        {
            // Saved before the switch, so that the file still belongs to the server he leaves;
            // Restart then opens it for the new one.
            UserData.SaveNow();
            ServerAddresses.SetAll(server.BaseAddress);
            BuiltInServer.IsUsed = server == Server;
            Restart();
        }

        // Latin-1 turns each byte into one character, so a secret can be searched for in a binary
        // file.
        string Backup() => Encoding.Latin1.GetString(MySqlLiteManager.ReadDBFile());
    }

    /// <summary>His save has been on another computer, or the common server was started with other data.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_had_to_register_again_has_his_old_account_back_where_it_is_known(bool isBuiltIn)
    {
        BuiltInServer.IsUsed = isBuiltIn;
        LogIn();
        Grant(DiaAdd.Fountain);
        string old = (string)So[Secret]!;

        // The new server listens at the same address with other data, so only the answer
        // UserNotExists can tell the game that the account is unknown.
        await using var other = await Change(Server, "other");
        Assert.Equal(ApiResult.UserNotExists, StartAndLogIn());
        // The refusal alone must not drop the old secret; it stays until he agrees with
        // RemoveAllKey.
        Assert.Equal(old, So[Secret]);
        Manager.RemoveAllKey();
        StartGame(Folder);                                      // he has agreed, but was cut off
        // Cut off before registering, he still has the old account, so the question comes again.
        Assert.Equal(ApiResult.UserNotExists, StartAndLogIn());
        Manager.RemoveAllKey();
        Assert.Equal((ApiResult.Success, 0), (LogIn(), FreeDia));
        Grant(DiaAdd.MapTreasure);
        string present = (string)So[Secret]!;

        // Neither earlier account is known here, and both must survive a third registration.
        await using var third = await Change(other, "third");
        Assert.Equal(ApiResult.UserNotExists, StartAndLogIn());
        Assert.Equal(present, So[Secret]);
        Manager.RemoveAllKey();
        LogIn();

        await using var home = await Change(third, "server");
        // The data folder "server" is the first one, so LogIn must find the old account among
        // those kept, without asking. The next step does the same for the second account.
        Assert.Equal((ApiResult.Success, old, 100), (StartAndLogIn(), So[Secret], FreeDia));
        await using var again = await Change(home, "other");
        Assert.Equal((ApiResult.Success, present, 150), (StartAndLogIn(), So[Secret], FreeDia));
        Assert.DoesNotContain(old, LogText);

        // Another server's backup holds none of them.
        BuiltInServer.IsUsed = false;
        // With a different address the accounts of the old one must vanish from the file, since a
        // backup of it would go to that other server.
        ServerAddresses.SetAll(new("https://elsewhere:8443"));
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
        string backup = Encoding.Latin1.GetString(MySqlLiteManager.ReadDBFile());
        Assert.DoesNotContain(old, backup);
        Assert.DoesNotContain(present, backup);

        async Task<LocalServer> Change(LocalServer server, string data)
        {
            UserData.SaveNow();
            // Stopped before the next one starts, because both use the same port and a data folder
            // may come round again.
            await server.Stop();
            return await LocalServer.Start(new ServerOptions
            {
                DataFolder = Path.Combine(Folder, data), Clock = Server.Clock, Listen = $"127.0.0.1:{Server.BaseAddress.Port}",
            });
        }

        ApiResult StartAndLogIn()
        {
            StartGame(Folder);
            return LogIn();
        }
    }

    [Fact]
    public void Who_is_cut_off_while_he_registers_again_may_play_elsewhere_and_keeps_his_old_account()
    {
        LogIn();
        Grant(DiaAdd.Fountain);
        string old = (string)So[Secret]!;
        // Consent without the LogIn that would register: until a new account exists, the old one
        // must remain recoverable.
        Manager.RemoveAllKey();
        PlayOn(isBuiltIn: true);
        Assert.DoesNotContain(old, Encoding.Latin1.GetString(MySqlLiteManager.ReadDBFile()));
        PlayOn(isBuiltIn: false);
        Assert.Equal((ApiResult.Success, old, 100), (LogIn(), So[Secret], FreeDia));

        void PlayOn(bool isBuiltIn)
        {
            UserData.SaveNow();
            BuiltInServer.IsUsed = isBuiltIn;
            Restart();
        }
    }

    [Fact]
    public void A_disk_that_refuses_while_a_damaged_save_is_replaced_costs_no_account()
    {
        LogIn();
        string common = (string)So[Secret]!;
        // The common account is known first, then a backup is made on the built-in server. That
        // backup does not carry the common account, so replacing the save with it must not lose
        // the account.
        BuiltInServer.IsUsed = true;
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
        Manager.Initialize();
        LogIn();
        UserData.SaveNow();
        byte[] backup = MySqlLiteManager.ReadDBFile();
        MySqlLiteManager.CloseAllDB();
        File.WriteAllText(MySqlLiteManager.LivePath, "damaged");

        BuiltInServer.IsUsed = false;
        Assert.Equal(SaveTrouble.Damaged, SaveStart.Open());
        // The handler throws out of the logging call, which stops ReplaceDamaged at that very
        // point. It finds the point by the words of the log line, so they must stay in step.
        Log.Written += Refuse;
        bool isReplaced = SaveRestore.ReplaceDamaged(backup);
        Log.Written -= Refuse;
        // Both outcomes are allowed: the replacement went through, or it failed. If the save still
        // counts as damaged, a second attempt with the same backup must succeed.
        if (!isReplaced && SaveStart.Open() is SaveTrouble.Damaged) Assert.True(SaveRestore.ReplaceDamaged(backup));
        Assert.Equal(common, So[Secret]);

        static void Refuse(LogLevel level, string line)
        {
            if (line.Contains("the backup has loaded")) throw new IOException("the disk is full");
        }
    }

    [Fact]
    public void Killed_while_the_account_changes_the_game_sends_its_secret_to_no_other_server()
    {
        LogIn();
        string secret = (string)So[Secret]!;
        UserData.SaveNow();
        BuiltInServer.IsUsed = true;
        Log.Written += Kill;
        // Open is broken off just after the account has left the save and must report trouble
        // instead of None. After the restart the file may not hold the common server's secret.
        Assert.NotEqual(SaveTrouble.None, SaveStart.Open());
        Log.Written -= Kill;
        Restart();
        Assert.DoesNotContain(secret, Encoding.Latin1.GetString(MySqlLiteManager.ReadDBFile()));

        static void Kill(LogLevel level, string line)
        {
            if (line.Contains("the save holds no account any more")) throw new IOException("killed");
        }
    }

    /// <summary>One sector of the disk may hold all of it, and he is offered no backup on a common server.</summary>
    [Theory]
    [InlineData("AppServer.UserHash", "AppServer.Server", "AppServer.FriendHash", "System.FriendCodes")]
    [InlineData("AppServer.FriendHash", "AppServer.SystemHash")]
    public void Who_goes_on_after_a_damage_has_his_accounts_on_all_servers(params string[] lost)
    {
        BuiltInServer.IsUsed = true;
        LogIn();
        string own = (string)So[Secret]!;
        BuiltInServer.IsUsed = false;
        // The switch needs a restart, so that RemoveAllKey and LogIn act on the common server's
        // account and leave the built-in one alone.
        Restart();
        Manager.RemoveAllKey();
        LogIn();
        UserData.SaveNow();
        var account = Account();

        // The values are taken out of the loaded data and flushed directly, not by way of SaveNow,
        // and the next Open finds the file Changed.
        foreach (string key in lost) So.Remove(key);
        MySqlLiteManager.so_quest.data.Remove("QuestState.ID");
        MySQL.Flush(MySqlLiteManager.Areas);
        Assert.Equal(SaveTrouble.Changed, SaveStart.Open());
        Assert.Equal(SaveTrouble.None, SaveStart.GoOn(SaveTrouble.Changed));
        // Secret, friend code and transfer code must be as before even though their entries are
        // gone from the save, so they have to come from somewhere other than those entries.
        Assert.Equal(account, Account());
        BuiltInServer.IsUsed = true;
        Restart();
        Assert.Equal(own, So[Secret]);

        static (object?, object?, object?) Account() => (So[Secret], So["AppServer.FriendHash"], So["AppServer.SystemHash"]);
    }

    [Fact]
    public void Different_saves_in_one_folder_keep_their_own_accounts()
    {
        LogIn();
        Grant(DiaAdd.Fountain);
        string mine = (string)So[Secret]!, aside = Path.Combine(Folder, "aside");
        UserData.SaveNow();
        MySqlLiteManager.CloseAllDB();
        // The file can be moved only while the database is closed. With no save in its place,
        // LogIn registers at once instead of answering UserNotExists.
        File.Move(MySqlLiteManager.LivePath, aside);
        Restart();
        Assert.Equal((ApiResult.Success, 0), (LogIn(), FreeDia));       // a new beginning, without a question
        string visitor = (string)So[Secret]!;
        Assert.NotEqual(mine, visitor);
        Restart();
        // Two accounts have been registered from this folder, but the list shows only the one that
        // belongs to the opened save.
        Assert.Equal((visitor, 1), (So[Secret], ServerAccounts.All().Count));

        MySqlLiteManager.CloseAllDB();
        File.Move(aside, MySqlLiteManager.LivePath, overwrite: true);
        Restart();
        Assert.Equal((mine, 1), (So[Secret], ServerAccounts.All().Count));
    }

    /// <summary>A save has been copied to another computer, and he has registered on the common server from both.</summary>
    [Theory]
    [InlineData(DiaAdd.Fountain, DiaAdd.MapTreasure)]
    [InlineData(DiaAdd.MapTreasure, DiaAdd.Fountain)]
    public void Of_two_accounts_on_one_server_the_richer_counts_and_the_other_is_kept(DiaAdd here, DiaAdd there)
    {
        BuiltInServer.IsUsed = true;
        LogIn();
        UserData.SaveNow();
        byte[] save = MySqlLiteManager.ReadDBFile();
        BuiltInServer.IsUsed = false;
        // The elements run in order: the first registers in Folder, the second in the folder
        // "second", both from the same copied save.
        string[] secrets = [Register(Folder, here), Register(Path.Combine(Folder, "second"), there)];
        // Begin writes whatever this variable holds at the time, so the second computer's save is
        // now laid over the first one's folder, where the first account was registered.
        save = MySqlLiteManager.ReadDBFile();
        Begin(Folder);
        // MapTreasure gives 150 and Fountain 100, so the winner is the first secret or the second
        // depending on the case, while the count of 2 shows that the other is kept.
        string richer = secrets[here is DiaAdd.MapTreasure ? 0 : 1];
        Assert.Equal((richer, 150, 2), (So[Secret], FreeDia, ServerAccounts.All().Count));

        string Register(string folder, DiaAdd gift)
        {
            Begin(folder);
            Assert.Equal(ApiResult.UserNotExists, LogIn());
            Manager.RemoveAllKey();
            LogIn();
            Grant(gift);
            Steps(1);
            UserData.SaveNow();
            return (string)So[Secret]!;
        }

        void Begin(string folder)
        {
            // Closed before the folder changes, so that no open database is overwritten and
            // LivePath then points into the new folder.
            MySqlLiteManager.CloseAllDB();
            App.DataFolder = Directory.CreateDirectory(folder).FullName;
            File.WriteAllBytes(MySqlLiteManager.LivePath, save);
            Restart();
        }
    }

    /// <summary>Starts the game on the save that lies there, as the program does.</summary>
    static void Restart()
    {
        StartGame(App.DataFolder);
        // Opening comes before Initialize, which needs the loaded save to find its account.
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
        Manager.Initialize();
    }

    /// <summary>Another program may hold the file, and hundreds of accounts may have a save in it.</summary>
    [Fact]
    public async Task Where_a_save_is_damaged_the_servers_data_keep_nobody_waiting()
    {
        string folder = Path.Combine(Folder, "data");
        // Starting and stopping a server creates server.db with its tables and leaves the file
        // free for the test.
        await (await LocalServer.Start(new ServerOptions { DataFolder = folder })).DisposeAsync();
        using var data = Connect(Path.Combine(folder, "server.db"));
        using var command = data.CreateCommand();
        command.CommandText = """
            WITH RECURSIVE account(id) AS (SELECT 1 UNION ALL SELECT id + 1 FROM account WHERE id < 300)
            INSERT INTO backup SELECT id, 0, zeroblob(1000) FROM account
            """;
        command.ExecuteNonQuery();
        // Of 300 stored backups at most 20 may be read, which limits the wait, and at least one
        // must be found.
        Assert.InRange(LocalServer.ReadBackups(folder).Count, 1, 20);

        // An exclusive transaction shuts out other readers while this connection keeps it open.
        // ReadBackups must give up within five seconds and throw, as an empty list would say that
        // there is no backup.
        command.CommandText = "BEGIN EXCLUSIVE";
        command.ExecuteNonQuery();
        var watch = Stopwatch.StartNew();
        Assert.Throws<IOException>(() => LocalServer.ReadBackups(folder));      // there may be one: he can try again
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 5);
    }

    /// <summary>
    /// A positive number keeps that many bytes from the start, so 50 does not even leave the whole
    /// 100-byte SQLite header. A negative one cuts from the end: -1000 drops the last 1000 bytes.
    /// Null keeps the length but fills the file with zeros. For Knows, null means that the data
    /// cannot tell, while false means that the accounts were readable and this one is not among
    /// them.
    /// </summary>
    [Theory]
    [InlineData(50, null)]
    [InlineData(5000, null)]
    [InlineData(-1000, false)]      // the accounts stand in front
    [InlineData(null, null)]
    public async Task Damaged_data_of_the_server_have_no_backup(int? cutTo, bool? knows)
    {
        string folder = Path.Combine(Folder, "data"), path = Path.Combine(folder, "server.db");
        await (await LocalServer.Start(new ServerOptions { DataFolder = folder })).DisposeAsync();
        using (var connection = Connect(path))
        using (var command = connection.CreateCommand())
        {
            // A large backup makes the file long enough that cutting its end leaves the accounts
            // in front intact.
            command.CommandText = "INSERT INTO backup VALUES (1, 0, zeroblob(50000))";
            command.ExecuteNonQuery();
        }
        byte[] data = File.ReadAllBytes(path);
        File.WriteAllBytes(path, cutTo is { } length ? data[..(length < 0 ? ^-length : length)] : new byte[data.Length]);
        Assert.Empty(LocalServer.ReadBackups(folder));
        Assert.Equal(knows, LocalServer.Knows(folder, "somebody"));
    }

    [Fact]
    public void A_backup_moves_to_another_device_once()
    {
        LogIn();
        var (secret, transfer) = (So[Secret], Manager.SystemHash!);
        So["MainState.Money"] = 777;
        Grant(DiaAdd.MapTreasure, "5");
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.PasswordRegistrationRequest("umiushi12", null, success, failure)));
        Assert.True(Manager.IsRegisteredPassword);
        // The password exists but no backup has been sent yet, and that gives the same answer as
        // one already used.
        Assert.Equal(ApiResult.SaveDataAlreadyUsed, Fetch("umiushi12").Result);
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.SendSaveDataRequest(delay: false, null, success, failure)));

        StartGame(Path.Combine(Folder, "second"));
        Assert.Equal(ApiResult.UserNotExists, Fetch("umiushi13").Result);
        // Nobody takes over what was not fetched with the password.
        Assert.Equal(ApiResult.SaveDataAlreadyUsed, Use());
        var (result, file) = Fetch("umiushi12");
        // Fetching alone does not use the backup up; the Use that follows does, and after it both
        // requests are refused.
        Assert.Equal(ApiResult.Success, result);
        Assert.Equal(ApiResult.Success, Use());
        // The order matters: close the old database, write the fetched file, load it, then let
        // Manager take the account from it. Without the last step it would go on with the second
        // device's own state.
        MySqlLiteManager.CloseAllDB();
        File.WriteAllBytes(MySqlLiteManager.GetDBFilePath("SQLManager"), file);
        MySqlLiteManager.LoadSo();
        Manager.RefreshFromSo(forceReloadInfo: true);
        Assert.Equal((secret, 777), (So[Secret], So["MainState.Money"]));
        Assert.Equal(ApiResult.Success, LogIn());
        Assert.Equal(150, FreeDia);

        Assert.Equal(ApiResult.SaveDataAlreadyUsed, Fetch("umiushi12").Result);
        Assert.Equal(ApiResult.SaveDataAlreadyUsed, Use());

        // The word that all is well is no backup.
        Server.Faults["get_so2"] = new Fault { Code = "OK1" };
        // OK1 is a success code without a save, so treating it as a fetched file would replace the
        // player's save with nothing.
        Assert.Equal(ApiResult.InvalidResponse, Fetch("umiushi12").Result);

        (ApiResult Result, byte[] File) Fetch(string password)
        {
            // Stays empty unless the request succeeds. The tuple is built from left to right, so
            // bytes is read only after Ask has returned and the callback has filled it.
            byte[] bytes = [];
            return (Ask((success, failure) => Manager.GetSaveDataRequest(transfer, password, null, (end, raw) =>
            {
                bytes = raw;
                success(end);
            }, failure, enableErrorPop: false)), bytes);
        }

        ApiResult Use() => Ask((success, failure) => Manager.UseSaveDataRequest(transfer, null, success, failure, enableErrorPop: false));
    }
}
