using System.Diagnostics;
using Game.MasterData;

namespace ContentTool;

/// <summary>Every table can be read, and no id stands in it twice.</summary>
sealed class TablesLoad : IContentRule
{
    static readonly Lazy<(GameMasterData? Data, MasterDataException? Error, TimeSpan Time)> loaded = new(Load);

    /// <summary>Null when a table is broken; this rule says which.</summary>
    public static GameMasterData? Data => loaded.Value.Data;

    public string About => Data is { Tables: var tables }
        ? $"{tables.Count} tables can be read, in {loaded.Value.Time.TotalMilliseconds:0} ms; their rows:{Counts(tables)}"
        : "all tables can be read";

    public IEnumerable<Problem> Check()
    {
        if (loaded.Value.Error is { } error) yield return new(error.Asset, error.Place, error.What);
        foreach (var table in Data?.Tables ?? [])
            foreach (string warning in table.Warnings) yield return new(table.FileName, "", warning);
    }

    static string Counts(IEnumerable<MasterDataBase> tables) =>
        string.Concat(tables.Chunk(5).Select(line => "\n    " + string.Concat(line.Select(table => $"{table.FileName,20} {table.Count,5}"))));

    static (GameMasterData?, MasterDataException?, TimeSpan) Load()
    {
        long start = Stopwatch.GetTimestamp();
        try
        {
            return (GameMasterData.Instance, null, Stopwatch.GetElapsedTime(start));
        }
        catch (MasterDataException e)
        {
            return (null, e, default);
        }
    }
}
