using Game.Event;

namespace ContentTool;

/// <summary>An event's script is the class named after its tag: a slip in the name, and the scene plays without its stage.</summary>
sealed class EventScripts : IContentRule
{
    const string Ending = "_EVENT";

    static readonly Lazy<HashSet<string>> tags = new(() => [.. TablesLoad.Data?.eventData.Records.Values.Select(happening => happening.tag).Where(tag => tag != "") ?? []]);

    static readonly List<string> written = [.. typeof(EventBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(EventBase)) && !type.IsAbstract).Select(type => type.Name)];

    public string About => $"scripts are named after events; {written.Count} of {tags.Value.Count} tags have theirs";

    public IEnumerable<Problem> Check() =>
        from name in written
        where !name.EndsWith(Ending, StringComparison.Ordinal) || !tags.Value.Contains(name[..^Ending.Length])
        select new Problem($"{name}.cs", "", "no event has this tag");
}
