/*
 * Puts a player's save through disk damage, lost keys, failed writes and files of an earlier
 * edition, and checks what is reported and what survives. Damage goes in through the data of
 * MySqlLiteManager's areas followed by a save, or into the closed file as bytes or SQL.
 * SaveStart.Open then gives the verdict, GoOn carries on after Changed or Earlier, and
 * SetAsideAndOpen starts afresh after Damaged. CloseAllDB has to come before the live file is read
 * or altered as bytes. The areas, the stores behind User and App.DataFolder are shared state, so
 * the order of saving, closing and opening matters throughout.
 */
using Engine;
using Game.Save;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Save;

public sealed class DamagedSaveTests : PlayerSave
{
    /// <summary>
    /// The snapshot is taken after a first restart and save, so whatever loading settles is already
    /// in it and a second round has to leave it alone.
    /// </summary>
    [Fact]
    public void Opening_a_save_changes_nothing_in_it()
    {
        User.SetFishingData(1, 20);
        Restart();
        User.Save();
        var before = Dump();
        Restart();
        User.Save();
        Assert.Equal(before, Dump());
    }

    /// <summary>
    /// A null text removes the key. Otherwise a plus stands for the text already stored: "+,1" adds
    /// one entry too many at the end, "x+" spoils the first one.
    /// </summary>
    [Theory]
    [InlineData("EventState.State", null, SaveTrouble.Damaged)]
    [InlineData("QuestState.ID", null, SaveTrouble.Changed)]
    [InlineData("ItemState.Count", "+,1", SaveTrouble.Damaged)]
    [InlineData("ItemState.NoticeFlag", "+,1", SaveTrouble.Changed)]
    [InlineData("ItemState.GatFlg", null, SaveTrouble.Changed)]
    [InlineData("SeasonalState.NewsFlag", null, SaveTrouble.Changed)]
    [InlineData("LogState.ID", "5,6", SaveTrouble.Changed)]
    [InlineData("ItemState.Count", "x+", SaveTrouble.Changed)]
    [InlineData("AquaState.UID", "\0\0\0", SaveTrouble.Changed)]
    [InlineData("SeasonalState.PopFlag", null, SaveTrouble.None)]      // older saves lack it
    [InlineData("AquaState.Name", "+,b", SaveTrouble.None)]            // and did not mind a comma in a name
    [InlineData("TankData.TimeList", "1,abc", SaveTrouble.None)]
    [InlineData("TankData.AccePos", "1\t2", SaveTrouble.None)]
    [InlineData("AchieveState.AchieveCount", "1,abc", SaveTrouble.None)]
    [InlineData("SystemState.Stickers", "1,abc", SaveTrouble.None)]
    public void Only_what_he_owns_and_the_story_have_to_be_whole(string key, string? text, SaveTrouble expected)
    {
        User.SetFishingData(1, 20);
        User.itemData.AddItem(201, 7);
        User.Save();
        var data = MySqlLiteManager.Areas.Single(area => area.data.ContainsKey(key)).data;
        if (text is null) data.Remove(key);
        else data[key] = text.Replace("+", (string?)data[key]);
        // This save has to carry the altered text to the file. If the stores wrote their own lists
        // again here, Open would find nothing wrong.
        User.Save();
        var trouble = SaveStart.Open();
        Assert.Equal(expected, trouble);
        if (trouble is SaveTrouble.Damaged) return;
        // GoOn is for a save with trouble; one that opened with None is loaded already.
        if (trouble is not SaveTrouble.None) Assert.Equal(SaveTrouble.None, SaveStart.GoOn(trouble));
        Assert.Equal((7, true), (User.itemData.GetItemCount(201), User.itemData.IsGetItem(201)));
        // The newest fish is still found in the first aquarium by its uid, also where
        // AquaState.UID was overwritten with zero bytes.
        Assert.Equal(0, User.aquaData.GetAquaIdx(User.fishItemData.GetIFishItemList()[^1].m_uid));
        Assert.Equal(SaveTrouble.None, SaveStart.Open());       // he is told once
    }

    /// <summary>
    /// Levels, rests of experience and looks are spoilt one at a time in the stored data. Opening
    /// and saving has to bring back the very same dump, which also means that each round starts
    /// from the same state.
    /// </summary>
    [Fact]
    public void What_follows_from_other_values_is_made_of_them()
    {
        User.mainData.AddExp(UserMainData.CalcTotalExp(40));
        User.mainData.AddMiningExp(15);     // just the third level
        User.itemData.AddItem(2026, 1);
        User.itemData.AddItem(2025, 1);
        User.Save();
        // Opened once before the snapshot, so that values worked out on loading are part of it.
        SaveStart.Open();
        var before = Dump();
        foreach (string number in (string[])["MaxHp", "Lv", "Exp", "MiningLv", "MiningExp"]) Change($"MainState.{number}", 0);
        foreach (string look in (string[])["BodySkin", "RodSkin", "BoatSkin", "HammerSkin", "PigSkinID", "HouseExterior"])
        {
            Change($"SystemState.{look}", 0);
            // 201 is an item he has not got here, so it may not stay as a look any more than 0
            // may.
            Change($"SystemState.{look}", 201);
        }

        // Hides the inherited Change, which runs SQL on a file; this one sets a value in the main
        // area and goes through a whole save and load.
        void Change(string key, int wrong)
        {
            MySqlLiteManager.so.data[key] = wrong;
            User.Save();
            Assert.Equal(SaveTrouble.None, SaveStart.Open());
            User.Save();
            Assert.Equal(before, Dump());
        }
    }

    [Theory]
    [InlineData("QuestState.")]
    [InlineData("QuestState.ID")]
    [InlineData("QuestState.State")]
    public void A_quest_that_was_done_stays_done_when_the_list_of_quests_is_lost(string key)
    {
        var quests = GameMasterData.Instance.questData;
        // A quest with several events, so that its state has to be worked out from more than a
        // single one.
        int quest = quests.GetQuestIDList().First(id => quests.GetQuestData(id)!.eventIDList.Count > 1);
        foreach (int id in quests.GetQuestData(quest)!.eventIDList) User.eventData.SetEventState(id, UserEventData.EventState.COMPLETE);
        User.questData.SetQuestState(quest, UserQuestData.QuestState.COMPLETE);
        User.Save();
        var data = MySqlLiteManager.so_quest.data;
        // The names are copied to a list first, because entries are removed from the same data
        // that is being searched. The key is a prefix: "QuestState." takes everything about
        // quests.
        foreach (string lost in data.Select(entry => entry.Key).Where(name => name.StartsWith(key, StringComparison.Ordinal)).ToList()) data.Remove(lost);
        User.Save();
        Assert.Equal(SaveTrouble.None, SaveStart.GoOn(SaveStart.Open()));
        User.questData.CheckAllQuestState();
        // The finished events show that the quest was done, but not that it was closed. It
        // therefore comes back as CLEAR, the state from which SetQuestComplete can still be
        // called.
        Assert.Equal(UserQuestData.QuestState.CLEAR, User.questData.GetQuestState(quest));
    }

    /// <summary>
    /// The characters differ from the comma, 0x2C, in a single bit: the full stop is 0x2E, the
    /// hyphen 0x2D, the l 0x6C and the bracket 0x28.
    /// </summary>
    [Theory]
    [InlineData("EventState.State", ",", ".")]
    [InlineData("ItemState.ID", ",", "-")]
    [InlineData("FishState.Count", ",", "l")]
    [InlineData("ItemState.GatFlg", ",", "(")]
    public void Where_the_disk_has_hit_one_comma_nothing_is_lost(string key, string comma, string hit)
    {
        // The lists need several entries, since the comma is looked for from the middle of the
        // text on; without one the index would be -1 and the slice would throw.
        for (int id = 1; id < 5; id++)
        {
            User.itemData.AddItem(200 + id, id);
            User.eventData.SetEventState(10000 + id, UserEventData.EventState.COMPLETE);
            User.SetFishingData(id, 20);
        }
        User.Save();
        SaveStart.Open();
        var before = Dump();
        var data = MySqlLiteManager.Areas.Single(area => area.data.ContainsKey(key)).data;
        string text = (string)data[key]!;
        int at = text.IndexOf(comma, text.Length / 2, StringComparison.Ordinal);
        // One character takes the place of one, so two neighbouring entries run together and the
        // list seems an entry short.
        data[key] = text[..at] + hit + text[(at + 1)..];
        User.Save();
        Assert.Equal(SaveTrouble.Changed, SaveStart.Open());
        Assert.Equal(SaveTrouble.None, SaveStart.GoOn(SaveTrouble.Changed));
        // Equal dumps mean that the comma itself is back, not just that the two entries were
        // dropped or left blank.
        Assert.Equal(before, Dump());
    }

    [Fact]
    public void Around_a_hole_everything_keeps_its_place()
    {
        for (int id = 1; id < 9; id++) User.SetFishingData(id, 10 + id);
        User.Save();
        var data = MySqlLiteManager.so_fish.data;
        var sizes = ((string)data["FishState.MaxSize"]!).Split(',');
        // The eight sizes are 11 to 18. The entries for 14 to 17 become a single one, made of a 1,
        // zero bytes and 17, so three commas are gone as well.
        data["FishState.MaxSize"] = string.Join(',', [.. sizes[..^5], "1\0\0\0\0\0\0" + sizes[^2], sizes[^1]]);
        User.Save();
        Assert.Equal(SaveTrouble.Changed, SaveStart.Open());
        SaveStart.GoOn(SaveTrouble.Changed);
        // Four blanks stand for 14 to 17, and 18 is still the eighth fish's. Closing the gap would
        // give its size to another fish.
        Assert.EndsWith("13,,,,,18", (string?)MySqlLiteManager.so_fish.data["FishState.MaxSize"]);
    }

    /// <summary>A table's index is gone, and a table with it.</summary>
    [Fact]
    public void What_is_left_of_a_damaged_database_is_played_on_with()
    {
        User.itemData.AddItem(201, 7);
        User.Save();
        MySqlLiteManager.CloseAllDB();
        string path = MySqlLiteManager.LivePath, aside = SaveStart.AsidePath();
        // A false root page cuts SQLite off from the contents without touching their pages. The
        // LIKE pattern is for the index that SQLite makes by itself for a table's key, named
        // sqlite_autoindex, the table and a number.
        Change(path, """
            PRAGMA writable_schema = ON;
            UPDATE sqlite_master SET rootpage = 9999 WHERE name = 'etc_data_game_reelo_log' OR name LIKE '%reelo_item_1'
            """);
        byte[] damaged = File.ReadAllBytes(path);

        Assert.Equal(SaveTrouble.Changed, SaveStart.Open());
        // Open may look but not write: until the player goes on, the file has to stay the same
        // byte for byte.
        Assert.Equal(damaged, File.ReadAllBytes(path));
        Assert.Equal(SaveTrouble.None, SaveStart.GoOn(SaveTrouble.Changed));
        // GoOn has to put the copy aside before it writes a mended save, or the only full record
        // of the damage would be lost.
        Assert.Equal(damaged, File.ReadAllBytes(aside));
        Assert.Equal(7, User.itemData.GetItemCount(201));
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
    }

    [Fact]
    public void What_the_disk_has_changed_is_told_and_a_copy_kept_before_the_player_goes_on()
    {
        string path = MySqlLiteManager.LivePath, aside = SaveStart.AsidePath();
        // Seven digits that are easy to find in the raw file, where the value is stored as text.
        MySqlLiteManager.so.data["MainState.Money"] = 1234567;
        User.Save();
        MySqlLiteManager.CloseAllDB();
        byte[] file = File.ReadAllBytes(path);
        // One digit changes and the length does not, so the database stays readable and 1234567
        // turns into 9234567. Only a check on the contents can notice that.
        file[file.AsSpan().IndexOf("1234567"u8)] = (byte)'9';
        File.WriteAllBytes(path, file);

        Assert.Equal(SaveTrouble.Changed, SaveStart.Open());
        Assert.Equal(file, File.ReadAllBytes(path));
        Assert.Equal(SaveTrouble.None, SaveStart.GoOn(SaveTrouble.Changed));
        Assert.Equal(file, File.ReadAllBytes(aside));
        // The changed number is what he plays on with, as nothing tells what it was before.
        Assert.Equal(9234567, User.mainData.GetMoney());
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
    }

    /// <summary>
    /// Here the value is changed through SQLite, not in the raw bytes. Such a write is a proper one
    /// and must not be taken for damage, though its author did not keep the check sum.
    /// </summary>
    [Fact]
    public void An_edition_that_knows_no_check_sum_may_write_to_the_save()
    {
        User.Save();
        MySqlLiteManager.CloseAllDB();
        Change(MySqlLiteManager.LivePath, "UPDATE etc_data_game_reelo SET value = 5 WHERE key = 'MainState.Money'");
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
        Assert.Equal(5, User.mainData.GetMoney());
    }

    [Fact]
    public void A_save_that_could_only_be_read_is_written_when_that_has_been_put_right()
    {
        using var file = new SaveDatabase(MySqlLiteManager.LivePath);
        var area = new MySQL(file, MySqlLiteManager.Tables[0]);
        // Makes SQLite refuse writes on this connection.
        file.Run("PRAGMA query_only = ON");
        area.data["MainState.Money"] = 5;
        Assert.Throws<SqliteException>(area.flush);
        // Nothing in the test turns query_only off or sets the value again. The failed flush has
        // to leave the connection writable and the change still waiting.
        area.flush();
        Assert.Equal(5, area.ReadFile("MainState.Money"));
    }

    [Fact]
    public void A_damaged_save_of_the_earlier_edition_is_told_of_before_there_is_a_new_one()
    {
        MySqlLiteManager.CloseAllDB();
        // The new folder is empty and lies beside the earlier edition's, so Open finds no save of
        // its own and has to look there.
        App.DataFolder = Directory.CreateDirectory(Path.Combine(Folder, "now")).FullName;
        string earlier = Directory.CreateDirectory(Path.Combine(Folder, "jp.harborleaf.reelo", "Local Store")).FullName;
        File.WriteAllBytes(Path.Combine(earlier, "game_reelo_log_prim"), [0x0A, 0x0B]);
        // Two starts without going on: the first may not leave a new save behind, or the second
        // would open that and say nothing of the earlier one.
        for (int start = 0; start < 2; start++)
        {
            Assert.Equal(SaveTrouble.Earlier, SaveStart.Open());
            Assert.False(File.Exists(MySqlLiteManager.LivePath));
        }
        Assert.Equal(SaveTrouble.None, SaveStart.GoOn(SaveTrouble.Earlier));
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
    }

    /// <summary>
    /// The first damage gives one list an entry too many and makes the log unreadable. The second
    /// rebuilds the main table by CREATE TABLE AS, which copies no key or other constraint, and so
    /// gets a row with a null key in.
    /// </summary>
    [Theory]
    [InlineData("""
        UPDATE etc_data_game_reelo_item SET value = value || ',1' WHERE key = 'ItemState.NoticeFlag';
        PRAGMA writable_schema = ON;
        UPDATE sqlite_master SET rootpage = 9999 WHERE name = 'etc_data_game_reelo_log'
        """)]
    [InlineData("""
        CREATE TABLE main AS SELECT * FROM etc_data_game_reelo;
        INSERT INTO main(key) VALUES (NULL);
        DROP TABLE etc_data_game_reelo;
        ALTER TABLE main RENAME TO etc_data_game_reelo
        """)]
    public void What_can_be_read_of_the_earlier_editions_save_is_taken_over(string damage)
    {
        User.itemData.AddItem(201, 7);
        User.mainData.SetMoney(300);
        User.Save();
        MySqlLiteManager.CloseAllDB();
        string earlier = Path.Combine(Directory.CreateDirectory(Path.Combine(Folder, "jp.harborleaf.reelo", "Local Store")).FullName, "reeloDB.db");
        File.Copy(MySqlLiteManager.LivePath, earlier);
        Change(earlier, damage);
        // LivePath follows DataFolder, so the copy has to be made before this; afterwards it names
        // a save that must not exist yet.
        App.DataFolder = Directory.CreateDirectory(Path.Combine(Folder, "now")).FullName;
        Assert.Equal(SaveTrouble.Earlier, SaveStart.Open());
        Assert.False(File.Exists(MySqlLiteManager.LivePath));
        Assert.Equal(SaveTrouble.None, SaveStart.GoOn(SaveTrouble.Earlier));
        Assert.Equal((7, 300), (User.itemData.GetItemCount(201), User.mainData.GetMoney()));
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
    }

    /// <summary>
    /// The 0 goes straight into the stored data, so the getter has to cope with it by itself.
    /// </summary>
    [Fact]
    public void A_tank_whose_main_fish_cannot_be_read_has_none()
    {
        MySqlLiteManager.so_tank.data["TankData.FavFishID"] = 0;
        Assert.Equal(UserTankData.NoFish, User.tankData.GetFavoriteFishID());
    }

    /// <summary>
    /// Money and items are in different tables. With the item table refusing updates, the money may
    /// not be written alone, or a crash would leave half of what happened.
    /// </summary>
    [Fact]
    public void What_could_not_be_written_is_written_later()
    {
        User.Save();
        // A second connection sees only what has been committed.
        using var other = Connect(MySqlLiteManager.LivePath);
        Execute("CREATE TRIGGER full BEFORE UPDATE ON etc_data_game_reelo_item BEGIN SELECT RAISE(FAIL, 'disk is full'); END");
        User.itemData.AddItem(ItemData.MONEY_ID, 5);
        User.itemData.AddItem(201, 1);
        Game.Server.Settings.Save();                // whoever saves a key of his own does not write half a step
        Steps(12 * 60);
        // Sixty steps are a second. Twelve seconds of failing may put one error in the log, not
        // one for every try.
        Assert.Single(errors);
        errors.Clear();
        Execute("DROP TRIGGER full");
        // The way is free again, but writing is left to the loop, which has to try again within
        // the next six seconds.
        Assert.Equal(0, Written("MainState.Money"));
        Steps(6 * 60);
        Assert.Equal(5, Written("MainState.Money"));

        static void Steps(int count)
        {
            for (int i = 0; i < count; i++) Loop.Step();
        }

        void Execute(string statement)
        {
            using var command = other.CreateCommand();
            command.CommandText = statement;
            command.ExecuteNonQuery();
        }

        // A missing row gives null and makes the parse throw, so it cannot pass for 0.
        int Written(string key)
        {
            using var command = other.CreateCommand();
            command.CommandText = $"SELECT value FROM etc_data_game_reelo WHERE key = '{key}'";
            return int.Parse((string)command.ExecuteScalar()!);
        }
    }

    /// <summary>
    /// With a number the file is cut to that many bytes, 0 leaving it empty; with null the SQL is
    /// run instead.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(5000, "")]
    [InlineData(null, "DELETE FROM etc_data_game_reelo WHERE key = 'initFlg'")]
    [InlineData(null, "DROP TABLE etc_data_game_reelo_item")]
    public void A_save_that_does_not_load_is_kept_as_it_is(int? cutTo, string damage)
    {
        string path = MySqlLiteManager.LivePath, aside = SaveStart.AsidePath();
        MySqlLiteManager.CloseAllDB();
        if (cutTo is { } length) File.WriteAllBytes(path, File.ReadAllBytes(path)[..length]);
        else Change(path, damage);
        byte[] damaged = File.ReadAllBytes(path);

        Assert.Equal(SaveTrouble.Damaged, SaveStart.Open());
        // The game may run on and save after the failure, but nothing of that may reach the
        // damaged file, whose bytes are compared at the end.
        User.itemData.AddItem(201, 1);
        User.Save();
        Assert.Equal(SaveTrouble.None, SaveStart.SetAsideAndOpen());
        Assert.Equal(damaged, File.ReadAllBytes(aside));
    }

    [Fact]
    public void While_the_file_is_being_replaced_changes_wait()
    {
        User.itemData.AddItem(201, 1);
        MySqlLiteManager.CloseAllDB();
        User.Save();
        // With the database closed the save fails, and the flag has to stay up so that the change
        // is not forgotten.
        Assert.True(User.itemData.isUpdate);
        Assert.Single(errors);
        errors.Clear();

        MySqlLiteManager.LoadSo();      // another player's file, for all that the stores know
        // The stores still hold the former player's item. Until LoadAllState has run, saving must
        // not write it into the file that was just opened.
        User.Save();
        Assert.DoesNotContain(201, MyUtil.StringToList(MySqlLiteManager.so_item.data.Get("ItemState.ID", "")));
        User.LoadAllState();
        Assert.False(User.itemData.IsGetItem(201));
    }

    /// <summary>
    /// No save is called for: 120 steps make two seconds, and the step after Quit has to write
    /// them. The user is then destroyed and the file opened anew, so the value is read from disk.
    /// </summary>
    [Fact]
    public void The_last_step_saves_the_time_that_was_played()
    {
        float before = User.systemData.GetPlayTime();
        for (int step = 0; step < 120; step++) Loop.Step();
        App.Quit();
        Loop.Step();
        Loop.Reset();
        User.Object.Destroy();
        Reopen();
        Assert.Equal(before + 2, MySqlLiteManager.so.data.Get("SystemState.PlayTime", 0f), 0.1);
    }

    /// <summary>
    /// The hour passes between the pause and the last count, with no return in between, and adds
    /// nothing.
    /// </summary>
    [Fact]
    public void Time_in_the_background_is_no_play_time_when_the_game_is_closed_there()
    {
        float before = User.systemData.GetPlayTime();
        User.systemData.PausePlayTime();
        Clock.Skip(3600);
        User.systemData.AddPlayTime();
        Assert.Equal(before, User.systemData.GetPlayTime());
    }

    [Fact]
    public void An_old_picture_leaves_the_save_when_it_has_its_own_file()
    {
        var main = MySqlLiteManager.so.data;
        // The old form is the PNG as hexadecimal pairs joined by hyphens.
        main["SystemState.TankTexture"] = BitConverter.ToString(new Picture(2, 2).ToPng());
        // A file of that name keeps the folder from being made, so the picture cannot be written
        // and its key has to stay, being the only copy.
        File.WriteAllText(Path.Combine(Folder, "Images"), "in the way of the folder");
        User.systemData.Load();
        Assert.True(main.ContainsKey("SystemState.TankTexture"));
        errors.Clear();

        File.Delete(Path.Combine(Folder, "Images"));
        User.systemData.Load();
        Assert.False(main.ContainsKey("SystemState.TankTexture"));
        Assert.Equal(2, SysUtil.LoadImageFile("TankThumb")!.Width);
    }

    [Fact]
    public void Older_saves_get_what_they_lack_once()
    {
        var main = MySqlLiteManager.so.data;
        foreach (string key in (string[])["Fixed320", "PigSkinID", "NewProjectFlag", "RegisterExterior"]) main.Remove($"SystemState.{key}");
        (main["SystemState.InviteReceiveList"], main["SystemState.PigSkinID"]) = ("0,1,0,0,0", 9003);
        main["SystemState.HouseTexture"] = "no picture";
        // Loaded twice, because the conversion must not be repeated: the five flags move up one
        // place and are filled to eleven, and a second move would put the 1 in the fourth place.
        User.systemData.Load();
        User.systemData.Load();
        Assert.Equal("0,0,1,0,0,0,0,0,0,0,0", main["SystemState.InviteReceiveList"]);
        Assert.Equal((9003, 1, "1"), (User.systemData.GetPigSkinID(), User.systemData.GetHouseExteriorID(), main["SystemState.RegisterExterior"]));
        // Text that is no picture is dropped, as there is nothing in it to keep for later.
        Assert.False(main.ContainsKey("SystemState.HouseTexture"));
    }

    /// <summary>
    /// Twelve plain letters or digits. The newline has a case of its own because $ in a .NET
    /// pattern also matches before a final one, and a comma would split a stored list.
    /// </summary>
    [Theory]
    [InlineData("abcdef012345", true)]
    [InlineData("abcdef012345\n", false)]
    [InlineData("abcdef01234", false)]
    [InlineData("abcdef01234,", false)]
    [InlineData("ａbcdef012345", false)]
    [InlineData(null, false)]
    public void Only_friend_codes_get_into_requests_and_lists(string? code, bool isValid) => Assert.Equal(isValid, FriendCode.IsValid(code));

    /// <summary>
    /// Sorted by key within an area, so the order of insertion does not count, and values are
    /// compared as text, so 5 and "5" are equal.
    /// </summary>
    static List<(string, string, string?)> Dump() =>
        [.. MySqlLiteManager.Areas.SelectMany(
            (area, n) => area.data.Select(entry => ($"{n}", entry.Key, entry.Value?.ToString())).OrderBy(entry => entry.Key))];
}
