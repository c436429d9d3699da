namespace Tables;

/// <summary>The source tables under content/, each read once.</summary>
sealed class Sources(string folder, Mistakes mistakes)
{
    readonly Dictionary<string, Sheet> sheets = [];

    public string Folder => folder;

    /// <summary>The names of all source tables, such as "tables/fish".</summary>
    public IEnumerable<string> Names =>
        from part in (string[])["tables", "story"]
        from file in Directory.GetFiles(Path.Combine(folder, part), "*.tsv").Order()
        select $"{part}/{Path.GetFileNameWithoutExtension(file)}";

    public Sheet this[string name] =>
        sheets.TryGetValue(name, out Sheet? sheet) ? sheet : sheets[name] = Sheet.Read(Path.Combine(folder, name + ".tsv"), mistakes);
}
