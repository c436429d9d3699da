using Engine;

namespace Game.MasterData;

/// <summary>Reads text assets by name. A missing one stops the loading.</summary>
public sealed class TextLoader(Func<string, string?> read)
{
    public TextAsset Load(string name) =>
        new(name, read(name) ?? throw new MasterDataException(name, "", "this text asset is missing"));
}

/// <summary>One of the game's static tables. It is filled once and only read afterwards.</summary>
public abstract class MasterDataBase(string fileName)
{
    readonly List<string> warnings = [];

    /// <summary>The table's name, and that of its asset where it has only one.</summary>
    public string FileName => fileName;

    public abstract int Count { get; }

    /// <summary>What loading found odd, but could live with: ids that occur twice.</summary>
    public IReadOnlyList<string> Warnings => warnings;

    /// <summary>The assets that the table reads, in this order.</summary>
    protected virtual IEnumerable<string> Assets => [fileName];

    internal void Load(TextLoader loader)
    {
        foreach (string name in Assets) Load(loader.Load(name));
    }

    protected abstract void Load(TextAsset asset);

    protected void Warn(string line)
    {
        warnings.Add(line);
        Log.Warn(line);
    }
}

/// <summary>Which rows can begin a record.</summary>
public enum Begins { AtAnyRow, AtFilledId, AtNonZeroId }

/// <summary>Which of the following rows belong to the same record.</summary>
public enum Continues { Never, WhileIdIsEmpty, WhileIdIsEmptyOrSame }

/// <summary>Records by id, in the order in which the ids first appear in the assets.</summary>
/// <param name="duplicate">The warning for an id that occurs twice; {0} is the id, {1} the asset.</param>
public abstract class Table<T>(string fileName, string duplicate, Begins begins, Continues continues = Continues.Never)
    : MasterDataBase(fileName) where T : class
{
    protected readonly OrderedDictionary<int, T> records = [];

    public IReadOnlyDictionary<int, T> Records => records;

    public override int Count => records.Count;

    protected virtual int IdColumn => 1;

    /// <summary>A row whose cell here reads 0 is the last of its record, whatever follows.</summary>
    protected virtual int? EndColumn => null;

    /// <summary>Whether the first record of an id stays; else the last one takes its place.</summary>
    protected virtual bool FirstWins => false;

    /// <summary>Makes a record of its rows; the first carries the record's own columns. Null: they make none.</summary>
    /// <param name="rows">Lent for this call only.</param>
    protected abstract T? Read(int id, IReadOnlyList<Row> rows);

    protected T? Find(int id) => records.TryGetValue(id, out var record) ? record : null;

    protected List<int> IdsWhere(Func<T, bool> condition) => [.. records.Where(r => condition(r.Value)).Select(r => r.Key)];

    /// <summary>A random record; each has the same chance.</summary>
    protected T? AnyRecord() => Count == 0 ? null : records.GetAt(MyUtil.xGetRandom(0, Count - 1)).Value;

    protected override void Load(TextAsset asset)
    {
        List<Row> rows = [];
        for (int next = 1; next < asset.RowCount;)
        {
            var first = asset[next];
            int id = first.Int(IdColumn);
            if (begins == Begins.AtFilledId && first.IsEmpty(IdColumn) || begins == Begins.AtNonZeroId && id == 0)
            {
                next++;
                continue;
            }

            rows.Clear();
            do rows.Add(asset[next++]);
            while (next < asset.RowCount && !IsLast(rows[^1]) && IsSame(asset[next], id));

            if (Read(id, rows) is { } record) Add(id, record, asset);
        }
    }

    protected virtual void WarnTwice(int id, T earlier, T later, TextAsset asset) => Warn(string.Format(duplicate, id, asset.Name));

    bool IsLast(Row row) => EndColumn is { } column && row.Int(column) == 0;

    bool IsSame(Row row, int id) => continues switch
    {
        Continues.WhileIdIsEmpty => row.IsEmpty(IdColumn),
        Continues.WhileIdIsEmptyOrSame => row.IsEmpty(IdColumn) || row.Is(IdColumn, id),
        _ => false,
    };

    void Add(int id, T record, TextAsset asset)
    {
        if (records.TryGetValue(id, out var earlier))
        {
            WarnTwice(id, earlier, record, asset);
            if (FirstWins) return;
        }
        records[id] = record;
    }
}

/// <summary>A table with one row for each record.</summary>
public abstract class RowTable<T>(string fileName, string duplicate, Begins begins) : Table<T>(fileName, duplicate, begins) where T : class
{
    protected abstract T? Read(int id, Row row);

    protected sealed override T? Read(int id, IReadOnlyList<Row> rows) => Read(id, rows[0]);
}

public static class RowsExtensions
{
    /// <summary>The numbers in a column, from the rows that have one there.</summary>
    public static List<int> Filled(this IReadOnlyList<Row> rows, int column) => [.. rows.Select(row => row.Int(column)).Where(number => number != 0)];
}
