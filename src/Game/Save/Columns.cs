using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Game.Save;

/// <summary>A field of a record, to read and to set.</summary>
public delegate ref T Field<TRecord, T>(TRecord record);

/// <summary>Stands in a store's list of columns, and says without what the game can be played when a save is damaged.</summary>
public enum Loss
{
    /// <summary>Without the columns behind this. A record that has lost one of them keeps there what a new record has.</summary>
    Bearable,

    /// <summary>Without any record of the store: they are read as far as all columns go.</summary>
    OfRecords,
}

/// <summary>Stands in a store's list of columns before those that were added to it later: older saves lack them.</summary>
public enum Added { Later }

/// <summary>
/// How records stand in the save: one key for each field, holding that field of every record in their order.
/// All keys of a store have as many elements as it has records.
/// </summary>
public sealed class Columns<TRecord> : IEnumerable where TRecord : class, new()
{
    readonly List<Column> columns = [];

    /// <summary>How many columns the player cannot do without, and how many every save has.</summary>
    int? needed, first;

    /// <summary>In a damaged save only those records are read that all columns have.</summary>
    bool endsWithShortest;

    /// <summary>Some of what was last read was damaged.</summary>
    public bool IsTorn { get; private set; }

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

    public void Add(Loss kind) => (needed, endsWithShortest) = (columns.Count, kind is Loss.OfRecords);

    public void Add(Added _) => first = columns.Count;

    void Add<T>(string key, Field<TRecord, T> field, Func<string, List<T>> read, Func<IReadOnlyList<T>, string> write) =>
        columns.Add(new Column<T>(key, field, read, write));

    public void Write(SaveData data, IEnumerable<TRecord> records)
    {
        TRecord[] all = [.. records];
        foreach (var column in columns) column.Write(data, all);
    }

    /// <summary>
    /// The saved records. Where lists have not as many elements as their neighbours, what is left of them is read. Throws when one is torn
    /// without which the player cannot go on: then nobody knows which of its elements belong to which record.
    /// </summary>
    public List<TRecord> Read(SaveData data)
    {
        foreach (var column in columns) column.Read(data);
        IsTorn = columns.Exists(column => column.IsDamaged);
        var always = columns[..(first ?? columns.Count)];
        if (always.TrueForAll(column => column.Length is null)) return [];

        int count = always.CountBy(column => column.Length ?? 0).OrderByDescending(length => length.Value).ThenByDescending(length => length.Key).First().Key;
        foreach (var (index, column) in columns.Index())
        {
            // Names in an older save may hold commas.
            if (column.Length == count || column.IsText && column.Length > count || column.Length is null && index >= first) continue;
            IsTorn = true;
            int? found = column.Length;
            if (!column.Mend(data, count) && !(index >= needed))
                throw new InvalidDataException($"{column.Key} has {found?.ToString() ?? "no"} elements, its neighbours have {count}");
        }
        if (endsWithShortest) count = always.Min(column => column.Length ?? 0);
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

        /// <summary>How many records the key held when it was read; null when it was not there.</summary>
        public int? Length { get; protected set; }

        /// <summary>Some of what the key held could not be read.</summary>
        public bool IsDamaged { get; protected set; }

        public abstract void Read(SaveData data);

        /// <summary>Gives a list that was read with too few elements as many as there are records. False: some are lost.</summary>
        public abstract bool Mend(SaveData data, int count);
        public abstract void Fill(List<TRecord> records);
    }

    sealed class Column<T>(string key, Field<TRecord, T> field, Func<string, List<T>> read, Func<IReadOnlyList<T>, string> write) : Column(key)
    {
        /// <summary>Whether values can be compared with those written last. Lists cannot: they change inside.</summary>
        static readonly bool compares = typeof(T).IsValueType || typeof(T) == typeof(string);

        string text = "";
        List<T> written = [];   // what the text was made of
        int lostFrom, lostTo;   // records that keep what a new one has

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

        public override void Read(SaveData data)
        {
            bool isThere = data.ContainsKey(Key);
            string readable = SavedList.Readable(data, Key, read);
            IsDamaged = readable != data.Get(Key, "");
            Take(readable);
            if (!isThere) (written, Length) = ([], null);
        }

        public override bool Mend(SaveData data, int count)
        {
            if (SavedList.Mend(data.Get(Key, ""), typeof(T).IsAssignableTo(typeof(IList)) ? '\t' : ',', count, read) is not { } mended) return false;
            Take(mended.Text);
            (lostFrom, lostTo) = (mended.LostFrom, mended.LostTo);
            return lostFrom == lostTo;
        }

        void Take(string readable)
        {
            text = readable;
            written = read(text);
            Length = written.Count;
            lostFrom = lostTo = 0;
        }

        public override void Fill(List<TRecord> records)
        {
            for (int i = 0; i < records.Count && i < written.Count; i++)
                if (i < lostFrom || i >= lostTo) field(records[i]) = written[i];
        }

        int CountSame(TRecord[] records)
        {
            int same = 0, most = Math.Min(records.Length, written.Count);
            while (same < most && EqualityComparer<T>.Default.Equals(field(records[same]), written[same])) same++;
            return same;
        }
    }
}
