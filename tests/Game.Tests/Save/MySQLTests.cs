/*
 * Checks how values are stored in the SQLite save: their type marks and text forms, what a flush
 * writes, and how the file is backed up and replaced. The tests change data through
 * MySqlLiteManager and call flush, then look at the table with Row or alter it with Execute, past
 * the cache in memory. Reopen forces the next read to come from the file.
 */
using Game.Save;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Save;

public sealed class MySQLTests : SaveFolder
{
    /// <summary>
    /// Each row gives a value, its type mark and its text. Floats keep seven digits. List items
    /// each end in a line break, which tells an empty list from a list with one empty string; inner
    /// lists put a tab after each item. The string "null" has its own mark, PS, where a real null
    /// has P.
    /// </summary>
    public static TheoryData<object?, string, string?> Values => new()
    {
        { "null", "PS", "null" },
        { 0.1f, "PF", "0.1" },
        { 12345678f, "PF", "1.234568E+07" },
        { 0.00001f, "PF", "1E-05" },
        { 0.1, "PD", "0.1" },
        { -7, "PI", "-7" },
        { 7u, "PUI", "7" },
        { true, "PB", "True" },
        { 638_000_000_000_000_001L, "PL", "638000000000000001" },
        { new List<int> { 1, 2, 3 }, "VI", "1\n2\n3\n" },
        { new List<int>(), "VI", "" },
        { new List<string> { "" }, "VS", "\n" },
        { new List<float> { 0.5f }, "VN", "0.5\n" },
        { new List<List<int>> { new() { 1, 2 }, new() { 3 } }, "VVI", "1\t2\t\n3\t\n" },
        { new Dictionary<string, object?> { ["a"] = "1", ["b"] = "null" }, "A", "&key1=a&value=1\n&key1=b&value=null\n" },
        { new Dictionary<string, object?> { ["a"] = new Dictionary<string, object?> { ["x"] = "1" } }, "AA", "&key1=a&key2=x&value=1\t\n" },
    };

    [Theory, MemberData(nameof(Values))]
    public void A_value_stands_in_the_file_in_its_form_and_reads_back(object? value, string type, string? text)
    {
        MySqlLiteManager.LoadSo();
        MySqlLiteManager.so.data["key"] = value;
        MySqlLiteManager.so.flush();

        Assert.Equal((type, text), Row("key"));
        Reopen();
        // The text 1.234568E+07 has lost the last digit, so the value comes back as 12345680.
        if (value is 12345678f) value = 12345680f;
        Assert.Equal(value, MySqlLiteManager.so.data["key"]);
    }

    [Fact]
    public void Only_what_changed_is_written()
    {
        MySqlLiteManager.LoadSo();
        var so = MySqlLiteManager.so;
        (so.data["kept"], so.data["removed"], so.data["none"]) = (1, 1, null);
        so.flush();
        Assert.Equal(("P", "null"), Row("none"));

        // A mark that a needless write would overwrite.
        Execute("UPDATE etc_data_game_reelo SET value = 5 WHERE key = 'kept'");
        // An equal value is no change, so the flush leaves the 5 in the file alone.
        so.data["kept"] = 1;
        so.data.Remove("removed");
        so.flush();
        Assert.Equal(("PI", "5"), Row("kept"));
        Assert.Null(Row("removed"));

        // The number is the same but the type is not, and that counts as a change because the mark
        // has to become PL.
        so.data["kept"] = 1L;
        so.flush();
        Assert.Equal(("PL", "1"), Row("kept"));
    }

    [Fact]
    public void A_row_that_cannot_be_read_stays_until_its_key_is_set()
    {
        MySqlLiteManager.LoadSo();
        Execute("INSERT INTO etc_data_game_reelo VALUES ('odd', 'x', 'Q'), ('bad', 'x', 'PI')");
        Reopen();
        var so = MySqlLiteManager.so;
        // An unknown type mark keeps the row out of data, while a known one with unreadable text
        // gives 0.
        Assert.False(so.data.ContainsKey("odd"));
        Assert.Equal(0, so.data["bad"]);

        so.data["other"] = 1;
        so.flush();
        Assert.Equal(("Q", "x"), Row("odd"));
        so.data["odd"] = 2;
        so.flush();
        Assert.Equal(("PI", "2"), Row("odd"));
    }

    [Fact]
    public void Areas_are_written_together_or_not_at_all()
    {
        MySqlLiteManager.LoadSo();
        // Refuses writes to the item table and rolls back the whole transaction, so the money
        // already written to the other table must vanish too.
        Execute("CREATE TRIGGER full BEFORE INSERT ON etc_data_game_reelo_item BEGIN SELECT RAISE(ROLLBACK, 'disk is full'); END");
        MySqlLiteManager.so.data["money"] = 1;
        MySqlLiteManager.so_item.data["item"] = 1;
        Assert.Throws<SqliteException>(() => MySQL.Flush(MySqlLiteManager.Areas));
        Assert.Null(Row("money"));

        Execute("DROP TRIGGER full");
        // After the failure the values still count as unwritten; otherwise this flush would skip
        // them.
        MySQL.Flush(MySqlLiteManager.Areas);
        Assert.Equal(("PI", "1"), Row("money"));
    }

    [Fact]
    public void The_file_is_a_backup_while_it_is_open_and_can_be_replaced_when_closed()
    {
        Assert.Throws<FileNotFoundException>(MySqlLiteManager.ReadDBFile);
        MySqlLiteManager.LoadSo();
        var first = MySqlLiteManager.so;
        first.data["level"] = 3;
        first.flush();
        var backup = MySqlLiteManager.ReadDBFile();
        first.data["level"] = 4;
        first.flush();

        // The database must be closed before its file is overwritten. The load afterwards builds a
        // new object, so references such as first are out of date.
        MySqlLiteManager.CloseAllDB();
        File.WriteAllBytes(MySqlLiteManager.GetDBFilePath("SQLManager"), backup);
        MySqlLiteManager.LoadSo();
        Assert.NotSame(first, MySqlLiteManager.so);
        Assert.Equal(3, MySqlLiteManager.so.data["level"]);
    }

    (string Type, string? Text)? Row(string key)
    {
        // A connection of its own sees only what has really been committed to the file.
        using var connection = Connect(MySqlLiteManager.LivePath);
        using var query = connection.CreateCommand();
        query.CommandText = "SELECT type, value FROM etc_data_game_reelo WHERE key = $key";
        query.Parameters.AddWithValue("$key", key);
        using var reader = query.ExecuteReader();
        return reader.Read() ? (reader.GetString(0), reader.GetString(1)) : null;
    }

    static void Execute(string statement) => Change(MySqlLiteManager.LivePath, statement);
}
