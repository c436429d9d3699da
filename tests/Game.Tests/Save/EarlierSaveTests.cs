/*
 * Checks that loading a save takes over what an older one left on disk, as an SQLite database or
 * as two binary files. The constructor points App.DataFolder at a new folder and lays the older
 * one beside it. Both tests fill the older folder before they call MySqlLiteManager.LoadSo, since
 * that load does the taking over.
 */
using System.Buffers.Binary;
using System.Text;
using Engine;
using Game.Save;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Save;

public sealed class EarlierSaveTests : SaveFolder
{
    readonly string earlier;

    public EarlierSaveTests()
    {
        App.DataFolder = Directory.CreateDirectory(Path.Combine(Folder, "now")).FullName;
        earlier = Directory.CreateDirectory(Path.Combine(Folder, "jp.harborleaf.reelo", "Local Store")).FullName;
    }

    [Fact]
    public void Tables_of_an_older_save_are_taken_over_once()
    {
        using var old = new SqliteConnection($"Data Source={Path.Combine(earlier, "reeloDB.db")};Pooling=False");
        old.Open();
        Execute("CREATE TABLE etc_data_game_reelo(key TEXT, value TEXT, type TEXT)");
        Execute("INSERT INTO etc_data_game_reelo VALUES ('a', '5', 'PI'), ('b', 'x', '?')");
        Execute("CREATE TABLE etc_data_game_reelo_item(key TEXT, value TEXT)");
        MySqlLiteManager.LoadSo();
        Assert.Equal(5, MySqlLiteManager.so.data["a"]);
        Assert.Empty(MySqlLiteManager.so_item.data);

        // The old database still says 5 for this key, so reading 6 after reopening shows that it
        // was not copied over the new save again.
        MySqlLiteManager.so.data["a"] = 6;
        MySqlLiteManager.so.flush();
        Reopen();
        Assert.Equal(6, MySqlLiteManager.so.data["a"]);

        void Execute(string statement)
        {
            using var command = old.CreateCommand();
            command.CommandText = statement;
            command.ExecuteNonQuery();
        }
    }

    [Fact]
    public void So_are_the_files_of_the_one_before()
    {
        // { money: 300, size: 1.5, name: "つり", on: true, none: null, list: ["つり", -1], inner: { money: 2 } }
        byte[] file =
        [
            0x0A, 0x0B, 0x01,
            .. Text("money"), 0x04, 0x82, 0x2C,
            .. Text("size"), 0x05, .. Double(1.5),
            .. Text("name"), 0x06, .. Text("つり"),
            .. Text("on"), 0x03,
            .. Text("none"), 0x01,
            .. Text("list"), 0x09, 0x05, 0x01, 0x06, 0x06, 0x04, 0xFF, 0xFF, 0xFF, 0xFF,
            .. Text("inner"), 0x0A, 0x01, 0x00, 0x04, 0x02, 0x01,
            0x01,
        ];
        File.WriteAllBytes(Path.Combine(earlier, "game_reelo_prim"), file);
        // Without its last nine bytes the data breaks off inside the key "inner". The entries
        // before the break are not kept either: so_item stays empty.
        File.WriteAllBytes(Path.Combine(earlier, "game_reelo_item_prim"), file[..^9]);
        MySqlLiteManager.LoadSo();
        var data = MySqlLiteManager.so.data;
        Assert.Equal((300, 1.5, "つり", true), (data["money"], data["size"], data["name"], data["on"]));
        // Values inside a list or an inner object arrive as text, so -1 becomes "-1", while those
        // at the top keep their types. List positions become keys.
        Assert.Equal(new Dictionary<string, object?> { ["0"] = "つり", ["1"] = "-1" }, data["list"]);
        Assert.Equal(new Dictionary<string, object?> { ["money"] = "2" }, data["inner"]);
        Assert.Empty(MySqlLiteManager.so_item.data);

        // One byte before the text holds its UTF-8 length as count * 2 + 1: "money" has 5 bytes
        // and gives 11.
        static byte[] Text(string text) => [(byte)(Encoding.UTF8.GetByteCount(text) << 1 | 1), .. Encoding.UTF8.GetBytes(text)];

        static byte[] Double(double number)
        {
            var bytes = new byte[8];
            BinaryPrimitives.WriteDoubleBigEndian(bytes, number);
            return bytes;
        }
    }
}
