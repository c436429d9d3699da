using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Game.Save;

/// <summary>A field of a record, to read and to set.</summary>
public delegate ref T Field<TRecord, T>(TRecord record);

/// <summary>Stands in a store's list of columns before those that were added to it later: older saves lack them.</summary>
public enum Added { Later }

/// <summary>
/// How records stand in the save: one key for each field, holding that field of every record in their order.
/// All keys of a store have as many elements as it has records.
/// </summary>
public sealed class Columns<TRecord> : IEnumerable where TRecord : class, new()
{
    readonly List<Column> columns = [];

    /// <summary>How many columns every save has.</summary>
    int? first;

    public void Add(string key, Field<TRecord, int> field) => Add(key, field, MyUtil.StringToList, MyUtil.ListToString);
    public void Add(string key, Field<TRecord, long> field) => Add(key, field, MyUtil.StringToLongList, MyUtil.ListToString);
    public void Add(string key, Field<TRecord, float> field) => Add(key, field, MyUtil.StringToFloatList, MyUtil.ListToString);
    public void Add(string key, Field<TRecord, bool> field) => Add(key, field, MyUtil.StringToBoolList, MyUtil.ListToString);
    public void Add(string key, Field<TRecord, string> field) => Add(key, field, MyUtil.StringToStringList, MyUtil.ListToString);
    public void Add(string key, Field<TRecord, List<int>> field) => Add(key, field, MyUtil.StringToListList, MyUtil.ListListToString);
    public void Add(string key, Field<TRecord, List<Vector2>> field) => Add(key, field, MyUtil.StringToVector2ListList, MyUtil.ListListToString);

    /// <summary>Adds a column of an enumeration, which is stored as its number.</summary>
    public void Add<T>(string key, Field<TRecord, T> field) where T : struct, Enum =>
        Add(key, record => ref Unsafe.As<T, int>(ref field(record)));

    public void Add(Added _) => first = columns.Count;

    void Add<T>(string key, Field<TRecord, T> field, Func<string, List<T>> read, Func<IReadOnlyList<T>, string> write) =>
        columns.Add(new Column<T>(key, field, read, write));

    public void Write(SaveData data, IEnumerable<TRecord> records)
    {
        TRecord[] all = [.. records];
        foreach (var column in columns) column.Write(data, all);
    }

    /// <summary>
    /// The saved records. A column that an older save lacks leaves its field as a new record has it. Throws when another one is missing, or
    /// has not as many elements as its neighbours: then nobody knows which of them belong together.
    /// </summary>
    public List<TRecord> Read(SaveData data)
    {
        var lengths = columns.Select(column => column.Read(data)).ToList();
        if (lengths.TrueForAll(length => length is null)) return [];
        int counted = columns.FindIndex(column => !column.IsText), count = lengths[counted] ?? 0;
        foreach (var (index, column) in columns.Index())
        {
            // Names in an older save may hold commas.
            bool fits = lengths[index] is { } length ? length == count || column.IsText && length > count : index >= first;
            if (!fits) throw new InvalidDataException($"{column.Key} has {lengths[index]?.ToString() ?? "no"} elements, {columns[counted].Key} has {count}");
        }
        var records = Enumerable.Range(0, count).Select(_ => new TRecord()).ToList();
        foreach (var column in columns) column.Fill(records);
        return records;
    }

    IEnumerator IEnumerable.GetEnumerator() => columns.GetEnumerator();

    abstract class Column(string key)
    {
        public string Key => key;
        public abstract bool IsText { get; }

        public abstract void Write(SaveData data, TRecord[] records);

        /// <summary>How many records the key holds; null when it is not there.</summary>
        public abstract int? Read(SaveData data);
        public abstract void Fill(List<TRecord> records);
    }

    sealed class Column<T>(string key, Field<TRecord, T> field, Func<string, List<T>> read, Func<IReadOnlyList<T>, string> write) : Column(key)
    {
        /// <summary>Whether values can be compared with those written last. Lists cannot: they change inside.</summary>
        static readonly bool compares = typeof(T).IsValueType || typeof(T) == typeof(string);

        string text = "";
        List<T> written = [];   // what the text was made of

        public override bool IsText => typeof(T) == typeof(string);

        /// <summary>Writes the column. If records were only added, only they are encoded: a catch must not encode thousands of fish.</summary>
        public override void Write(SaveData data, TRecord[] records)
        {
            int same = compares && text != "" ? CountSame(records) : 0;
            if (same < written.Count)
            {
                written.Clear();
                same = 0;
            }
            if (same < records.Length || same == 0)
            {
                List<T> added = new(records.Length - same);
                foreach (var record in records.AsSpan(same)) added.Add(field(record));
                text = same == 0 ? write(added) : $"{text},{write(added)}";
                written.AddRange(added);
            }
            data[Key] = text;
        }

        public override int? Read(SaveData data)
        {
            bool isThere = data.ContainsKey(Key);
            text = SavedList.Readable(data, Key, read);
            written = isThere ? read(text) : [];
            return isThere ? written.Count : null;
        }

        public override void Fill(List<TRecord> records)
        {
            for (int i = 0; i < records.Count && i < written.Count; i++) field(records[i]) = written[i];
        }

        int CountSame(TRecord[] records)
        {
            int same = 0, most = Math.Min(records.Length, written.Count);
            while (same < most && EqualityComparer<T>.Default.Equals(field(records[same]), written[same])) same++;
            return same;
        }
    }
}
