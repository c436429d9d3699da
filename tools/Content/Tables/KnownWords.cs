using System.Collections;
using Game.MasterData;

namespace ContentTool;

/// <summary>A number that stands for a kind is one of the kinds that the code knows.</summary>
sealed class KnownWords : IContentRule
{
    public string About => "every kind, category and direction in the tables is known to the code";

    public IEnumerable<Problem> Check() =>
        from table in TablesLoad.Data?.Tables ?? []
        from record in Records(table)
        from property in record.Value.GetType().GetProperties()
        where property.PropertyType.IsEnum && !IsKnown(property.GetValue(record.Value)!)
        select table.At(record.Key, $"has {property.GetValue(record.Value)} for {property.Name}, which is nothing");

    /// <summary>Whether a value is defined in its enumeration; -1 stands for none.</summary>
    static bool IsKnown(object value) => (int)value == -1 || Enum.IsDefined(value.GetType(), value);

    static IEnumerable<(int Key, object Value)> Records(MasterDataBase table) =>
        table.GetType().GetProperty("Records")?.GetValue(table) is IDictionary records
            ? records.Keys.Cast<int>().Select(id => (id, records[id]!))
            : [];
}
