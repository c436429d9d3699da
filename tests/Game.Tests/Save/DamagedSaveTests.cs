using Engine;
using Game.Save;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Save;

public sealed class DamagedSaveTests : PlayerSave
{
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

    [Fact]
    public void Of_keys_with_different_lengths_the_shortest_counts()
    {
        User.itemData.AddItem(201, 7);
        User.Save();
        var data = MySqlLiteManager.so_item.data;
        int held = MyUtil.StringToList(data.Get("ItemState.ID", "")).Count;
        data["ItemState.ID"] = data["ItemState.ID"] + ",202";
        data["ItemState.NoticeFlag"] = "x" + data["ItemState.NoticeFlag"];
        data["ItemState.Count"] = data["ItemState.Count"] + ",9,9";
        User.itemData.Load();
        Assert.Equal((7, 0), (User.itemData.GetItemCount(201), User.itemData.GetItemCount(202)));
        User.itemData.Save();
        Assert.Equal(held, MyUtil.StringToList(data.Get("ItemState.Count", "")).Count);
    }

    [Fact]
    public void What_could_not_be_written_is_written_later()
    {
        User.Save();
        using var other = new SqliteConnection($"Data Source={MySqlLiteManager.GetDBFilePath("SQLManager")};Pooling=False");
        other.Open();
        Execute("CREATE TRIGGER full BEFORE UPDATE ON etc_data_game_reelo_item BEGIN SELECT RAISE(FAIL, 'disk is full'); END");
        User.itemData.AddItem(ItemData.MONEY_ID, 5);
        User.itemData.AddItem(201, 1);
        Game.Server.Settings.Save();                // whoever saves a key of his own does not write half a step
        Steps(12 * 60);
        Assert.Single(errors);
        errors.Clear();
        Execute("DROP TRIGGER full");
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

        int Written(string key)
        {
            using var command = other.CreateCommand();
            command.CommandText = $"SELECT value FROM etc_data_game_reelo WHERE key = '{key}'";
            return int.Parse((string)command.ExecuteScalar()!);
        }
    }

    [Theory]
    [InlineData("TankData.TimeList")]
    [InlineData("TankData.AccePos")]
    [InlineData("AchieveState.AchieveCount")]
    [InlineData("SystemState.Stickers")]
    public void One_unreadable_element_of_a_list_does_not_end_the_loading(string key)
    {
        User.Save();
        MySqlLiteManager.Areas.Single(area => area.data.ContainsKey(key)).data[key] = "1,abc";
        User.Save();
        Assert.Equal(SaveTrouble.None, SaveStart.Open());
    }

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
        else
        {
            using var file = new SqliteConnection($"Data Source={path};Pooling=False");
            file.Open();
            using var command = new SqliteCommand(damage, file);
            command.ExecuteNonQuery();
        }
        byte[] damaged = File.ReadAllBytes(path);

        Assert.Equal(SaveTrouble.Damaged, SaveStart.Open());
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
        Assert.True(User.itemData.isUpdate);
        Assert.Single(errors);
        errors.Clear();

        MySqlLiteManager.LoadSo();      // another player's file, for all that the stores know
        User.Save();
        Assert.DoesNotContain(201, MyUtil.StringToList(MySqlLiteManager.so_item.data.Get("ItemState.ID", "")));
        User.LoadAllState();
        Assert.False(User.itemData.IsGetItem(201));
    }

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
        main["SystemState.TankTexture"] = BitConverter.ToString(new Picture(2, 2).ToPng());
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
        User.systemData.Load();
        User.systemData.Load();
        Assert.Equal("0,0,1,0,0,0,0,0,0,0,0", main["SystemState.InviteReceiveList"]);
        Assert.Equal((9003, 1, "1"), (User.systemData.GetPigSkinID(), User.systemData.GetHouseExteriorID(), main["SystemState.RegisterExterior"]));
        Assert.False(main.ContainsKey("SystemState.HouseTexture"));
    }

    [Theory]
    [InlineData("abcdef012345", true)]
    [InlineData("abcdef012345\n", false)]
    [InlineData("abcdef01234", false)]
    [InlineData("abcdef01234,", false)]
    [InlineData("ａbcdef012345", false)]
    [InlineData(null, false)]
    public void Only_friend_codes_get_into_requests_and_lists(string? code, bool isValid) => Assert.Equal(isValid, FriendCode.IsValid(code));

    static List<(string, string, string?)> Dump() =>
        [.. MySqlLiteManager.Areas.SelectMany(
            (area, n) => area.data.Select(entry => ($"{n}", entry.Key, entry.Value?.ToString())).OrderBy(entry => entry.Key))];
}
