/*
 * Tests how a save that arrives as bytes is checked, kept as a backup and then opened in place of
 * the current or a damaged save. One path runs from the helper Receive, which leaves a copy at
 * SaveRestore.ReceivedPath, over Take to Overwrite, which answers false when it fails. The other
 * runs from SaveStart.Open, which reports the damage, over FindNewest to ReplaceDamaged. Between
 * these calls the tests spoil a file or block a path, then ask which player name is open. User, So
 * and the open save are shared, so the order of the calls matters.
 */
using Game.Save;
using Game.Server;

namespace Game.Tests.Save;

public sealed class RestoreTests : IslandStage
{
    /// <summary>
    /// The cases remove a table, remove a single value, add a trigger, and put a view where a table
    /// of the same name stood, so finding the expected names in the file is not enough to accept
    /// it.
    /// </summary>
    [Theory]
    [InlineData("DROP TABLE etc_data_game_reelo_fish")]
    [InlineData("DELETE FROM etc_data_game_reelo WHERE key = 'MainState.Lv'")]
    [InlineData("CREATE TRIGGER wipe AFTER UPDATE ON etc_data_game_reelo BEGIN DELETE FROM etc_data_game_reelo_item; END")]
    [InlineData("DROP TABLE etc_data_game_reelo_log; CREATE VIEW etc_data_game_reelo_log AS SELECT * FROM etc_data_game_reelo")]
    public void A_file_that_is_no_whole_plain_save_is_refused_and_not_written_to(string spoiling)
    {
        Receive("ナギ");
        Change(SaveRestore.ReceivedPath, spoiling);
        // Read after the spoiling, so the bytes handed to Receive are those already lying at
        // ReceivedPath, and a refusal must leave them as they are.
        byte[] file = File.ReadAllBytes(SaveRestore.ReceivedPath);
        Assert.Throws<InvalidDataException>(() => SaveRestore.Receive(file));
        Assert.Equal(file, File.ReadAllBytes(SaveRestore.ReceivedPath));
    }

    [Fact]
    public void A_backup_that_does_not_load_leaves_the_old_save_open_and_written_to()
    {
        Receive("ナギ");
        // Emptied only after Receive has accepted the file, so the fault first shows when
        // Overwrite tries to load it.
        Change(SaveRestore.ReceivedPath, "DELETE FROM etc_data_game_reelo_item");
        SaveRestore.Take();
        User.systemData.SetPlayerName("いま", isFirst: true);
        Assert.False(SaveRestore.Overwrite());
        Assert.Equal("いま", User.systemData.GetPlayerName());
        User.systemData.SetPlayerName("そのあと", isFirst: true);
        // Nothing here calls SaveNow: the name has to reach the live file through these steps,
        // which proves that the old save is still connected after the failure.
        Steps(2);
        Assert.Equal("そのあと", SaveRestore.Check(MySqlLiteManager.LivePath).Name);
    }

    [Fact]
    public void After_a_disk_that_refused_the_restore_works_without_the_server_and_leaves_nothing_behind()
    {
        Receive("ナギ");
        SaveRestore.Take();
        User.systemData.SetPlayerName("いま", isFirst: true);
        // A folder with this name keeps a file from being created there, which makes Overwrite
        // fail as a refusing disk would.
        var obstacle = Directory.CreateDirectory(MySqlLiteManager.LivePath.Replace("DB.bytes", "DB_Backup.bytes"));
        Assert.False(SaveRestore.Overwrite());
        Assert.Equal("いま", User.systemData.GetPlayerName());

        obstacle.Delete();
        Assert.True(SaveRestore.Overwrite());
        // The received save held 7 for this key; 0 shows that the restore resets it, and a missing
        // key would give -1.
        Assert.Equal(("ナギ", 0), (User.systemData.GetPlayerName(), So.Get("AppServer.InfoAllLastNo", -1)));
        Assert.Empty(Directory.GetFiles(Engine.App.DataFolder, "reeloDB_*"));
    }

    [Fact]
    public void A_copy_that_the_player_has_named_like_the_old_save_is_left_alone()
    {
        Receive("ナギ");
        string copy = MySqlLiteManager.LivePath.Replace("DB.bytes", "DB_Backup.bytes");
        File.WriteAllText(copy, "older");
        User.systemData.SetPlayerName("いま", isFirst: true);
        UserData.SaveNow();
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
        Assert.Equal("いま", User.systemData.GetPlayerName());

        SaveRestore.Take();
        Assert.True(SaveRestore.Overwrite());
        Assert.Equal("ナギ", User.systemData.GetPlayerName());
        Assert.Equal("older", File.ReadAllText(copy));
    }

    [Fact]
    public void In_place_of_a_damaged_save_comes_the_newest_backup_that_is_whole()
    {
        // The last backup has the newest date but is cut to its first 9000 bytes, so the choice
        // must fall back to the one of 2026-12-09.
        byte[][] backups = [Backup("むかし", "2026-12-07"), Backup("きのう", "2026-12-09"), Backup("きょう", "2026-12-10")[..9000]];
        MySqlLiteManager.CloseAllDB();
        string aside = SaveStart.AsidePath();
        File.WriteAllText(MySqlLiteManager.LivePath, "damaged");
        Assert.Equal(SaveTrouble.Damaged, SaveStart.Open());

        var found = SaveRestore.FindNewest(backups)!.Value;
        Assert.Equal(new("2026-12-09", "きのう", 1, 0), found.Summary);
        Assert.True(SaveRestore.ReplaceDamaged(found.File));
        Assert.Equal(("きのう", "damaged"), (User.systemData.GetPlayerName(), File.ReadAllText(aside)));
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
        Assert.Equal("きのう", User.systemData.GetPlayerName());

        static byte[] Backup(string name, string savedAt)
        {
            User.systemData.SetPlayerName(name, isFirst: true);
            So["AppServer.SavedAt"] = savedAt;
            UserData.SaveNow();
            return MySqlLiteManager.ReadDBFile();
        }
    }

    [Fact]
    public void A_disk_that_refuses_does_not_hide_that_there_is_a_backup()
    {
        UserData.SaveNow();
        byte[] backup = MySqlLiteManager.ReadDBFile();
        // A folder in place of the file makes writing fail. FindNewest must throw then, because
        // null would mean that no backup exists.
        Directory.CreateDirectory(SaveRestore.ReceivedPath);
        Assert.ThrowsAny<Exception>(() => SaveRestore.FindNewest([backup]));
    }

    /// <summary>While he plays on a common server, the last backup of his own may be months old.</summary>
    [Theory]
    [InlineData(SaveTrouble.Damaged, false, true)]
    [InlineData(SaveTrouble.Changed, true, true)]
    [InlineData(SaveTrouble.Changed, false, false)]
    public void Who_can_go_on_with_a_damaged_save_is_offered_the_backup_of_the_server_on_which_he_plays(SaveTrouble trouble, bool isBuiltIn, bool isOffered)
    {
        User.Save();
        byte[] backup = MySqlLiteManager.ReadDBFile();
        var before = (BuiltInServer.IsUsed, BuiltInServer.Backups);
        (BuiltInServer.IsUsed, BuiltInServer.Backups) = (isBuiltIn, () => [backup]);
        Assert.Equal(isOffered, SaveStart.FindBackup(trouble) is not null);
        (BuiltInServer.IsUsed, BuiltInServer.Backups) = before;
    }

    static void Receive(string name)
    {
        // The live save keeps this name too, which is why the tests set another one before they
        // restore.
        User.systemData.SetPlayerName(name, isFirst: true);
        So["AppServer.InfoAllLastNo"] = 7;
        UserData.SaveNow();
        Assert.Equal(name, SaveRestore.Receive(MySqlLiteManager.ReadDBFile()).Name);
    }
}
