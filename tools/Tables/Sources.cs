namespace Tables;

/// <summary>The source tables under content/, each read once.</summary>
sealed class Sources(string folder, Mistakes mistakes)
{
    readonly Dictionary<string, Sheet> sheets = [];

    public string Folder => folder;

    public Sheet this[string name] =>
        sheets.TryGetValue(name, out Sheet? sheet) ? sheet : sheets[name] = Sheet.Read(Path.Combine(folder, name + ".tsv"), mistakes);
}
