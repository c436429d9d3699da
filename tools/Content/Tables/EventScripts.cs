using Game.Event;

namespace ContentTool;

/// <summary>An event's script is the class named after its tag: a slip in the name, and the scene plays without its stage.</summary>
sealed class EventScripts : IContentRule
{
    const string Ending = "_EVENT";

    /// <summary>Another staging of chapter 62's events, for their rows to choose.</summary>
    const string Spare = "MAIN_69";

    static readonly Lazy<HashSet<string>> tags =
        new(() => [.. TablesLoad.Data?.eventData.Records.Values.Select(happening => happening.tag).Where(tag => tag != "") ?? []]);

    static readonly List<string> written =
        [.. typeof(EventBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(EventBase)) && !type.IsAbstract).Select(type => type.Name)];

    public string About => "events and scripts are named after each other";

    public IEnumerable<Problem> Check()
    {
        foreach (string name in written.Except(tags.Value.Append(Spare).Select(tag => tag + Ending)))
            yield return new($"{name}.cs", "", "no event has this tag");
        foreach (string tag in tags.Value.Where(tag => !written.Contains(tag + Ending)))
            yield return new("events.tsv", tag, $"there is no script {tag}{Ending}");
    }
}
