namespace Game.Save;

/// <summary>A store of records by their id, in the order in which they were made.</summary>
/// <param name="id">The field that tells a record from the others.</param>
public abstract class RecordStore<TRecord>(Field<TRecord, int> id, Columns<TRecord> columns) : UserDataStateBase where TRecord : class, new()
{
    protected readonly OrderedDictionary<int, TRecord> records = [];

    protected abstract MySQL Area { get; }

    public override void createPlayData()
    {
        records.Clear();
        Save();
    }

    public override void Save()
    {
        columns.Write(Area.data, records.Values);
        base.Save();
    }

    public override void Load()
    {
        records.Clear();
        foreach (var record in Read(columns, Area.data))
        {
            if (id(record) == -1) break;    // marks the end
            records[id(record)] = record;
        }
    }

    protected TRecord? Find(int key) => records.GetValueOrDefault(key);

    /// <summary>The record of an id, made when there is none.</summary>
    protected TRecord Make(int key)
    {
        if (records.TryGetValue(key, out var record)) return record;
        record = new();
        id(record) = key;
        records[key] = record;
        m_isUpdated = true;
        return record;
    }
}
