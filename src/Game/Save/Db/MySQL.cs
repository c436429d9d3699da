using Engine;

namespace Game.Save;

/// <summary>
/// One save area: a table of keys and values that lives in memory. <see cref="flush"/> brings the file level with it.
/// </summary>
public sealed class MySQL
{
    readonly SaveDatabase manager;
    readonly string name;

    /// <summary>The rows as they were last read from the file or written to it.</summary>
    readonly Dictionary<string, SaveRow> dataLast = [];

    public MySQL(SaveDatabase manager, string name)
    {
        this.manager = manager;
        this.name = name;
        if (!manager.HasTable(name)) manager.CreateTable(name);
        Load();
    }

    public SaveData data { get; } = new();

    /// <summary>Writes what changed since the last time.</summary>
    public void flush() => Flush([this]);

    /// <summary>Writes what changed in several areas of a file: either all of it is there afterwards or nothing.</summary>
    public static void Flush(IReadOnlyCollection<MySQL> areas)
    {
        var changes = areas.SelectMany(area => area.Changes()).ToList();
        if (changes.Count == 0) return;

        changes[0].Area.manager.Transact(() =>
        {
            foreach (var (area, key, row) in changes)
            {
                if (row is { } put) area.manager.Put(area.name, put);
                else area.manager.Delete(area.name, key);
            }
        });

        // Only now: what a failed commit left out is still a change next time.
        foreach (var (area, key, row) in changes)
        {
            if (row is { } put) area.dataLast[key] = put;
            else area.dataLast.Remove(key);
        }
    }

    /// <summary>What the file itself holds for a key, whatever is in memory; null: nothing.</summary>
    public object? ReadFile(string key) =>
        manager.Read(name).Find(row => row.Key == key) is { Key: not null } row && SaveValue.TryDecode(row.Type, row.Value, out var value) ? value : null;

    void Load()
    {
        foreach (var row in manager.Read(name))
        {
            if (!SaveValue.TryDecode(row.Type, row.Value, out var value))
            {
                // Not in dataLast either, so it stays in the file until its key is set again.
                if (row.Type != "P") Log.Warn($"{row.Key}のデータ形式:{row.Type}は読み取れませんでした");
                continue;
            }
            dataLast[row.Key] = row;
            data[row.Key] = value;
        }
    }

    IEnumerable<(MySQL Area, string Key, SaveRow? Row)> Changes()
    {
        foreach (var (key, value) in data)
        {
            var (type, text) = SaveValue.Encode(value);
            var row = new SaveRow(key, type, text);
            if (!dataLast.TryGetValue(key, out var last) || last != row) yield return (this, key, row);
        }
        foreach (string key in dataLast.Keys)
            if (!data.ContainsKey(key)) yield return (this, key, null);
    }
}
