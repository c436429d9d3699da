namespace Tables;

/// <summary>What is wrong in the sources. Collected, so that a writer sees all of it at once.</summary>
sealed class Mistakes
{
    readonly List<string> found = [];

    public int Count => found.Count;
    public IReadOnlyList<string> Texts => found;

    /// <summary>Notes a mistake, in the form that editors and the build turn into a link.</summary>
    public void Add(string file, int line, string text) => found.Add($"{file}({line}): error: {text}");

    public void Print() => found.ForEach(Console.Error.WriteLine);
}
