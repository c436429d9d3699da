using Game.MasterData;

namespace ContentTool;

/// <summary>Every table can be read, and no id stands in it twice.</summary>
sealed class TablesLoad : IContentRule
{
    static readonly Lazy<(GameMasterData? Data, MasterDataException? Error)> loaded = new(Load);

    /// <summary>The loaded tables; null when one is broken, and this rule then says which.</summary>
    public static GameMasterData? Data => loaded.Value.Data;

    public string About => "all tables can be read";

    public IEnumerable<Problem> Check()
    {
        if (loaded.Value.Error is { } error) yield return new(error.Asset, error.Place, error.What);
        foreach (var table in Data?.Tables ?? [])
            foreach (string warning in table.Warnings) yield return new(table.FileName, "", warning);
    }

    static (GameMasterData?, MasterDataException?) Load()
    {
        try
        {
            return (GameMasterData.Instance, null);
        }
        catch (MasterDataException e)
        {
            return (null, e);
        }
    }
}
