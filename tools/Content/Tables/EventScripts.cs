using Engine;
using Game.Event;

namespace ContentTool;

/// <summary>An event's script is the class named after its tag: a slip in the name, and the scene plays without its stage.</summary>
sealed class EventScripts : IContentRule
{
    const string Ending = "_EVENT";

    /// <summary>Another staging of chapter 62's events, for their rows to choose.</summary>
    const string Spare = "MAIN_69";

    static readonly Lazy<HashSet<string>> tags = new(() => [.. TablesLoad.Data?.eventData.Records.Values.Select(happening => happening.tag).Where(tag => tag != "") ?? []]);

    static readonly List<string> written = [.. typeof(EventBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(EventBase)) && !type.IsAbstract).Select(type => type.Name)];

    /// <summary>Tags whose scripts nobody has written yet, one in a line.</summary>
    static readonly string toCome = Path.Combine(Content.Roots[^1], "story", "scripts-to-come.txt");

    public string About => $"events and scripts are named after each other; {written.Count} of {tags.Value.Count} tags have theirs";

    public IEnumerable<Problem> Check()
    {
        HashSet<string> excused = [.. (File.Exists(toCome) ? File.ReadAllLines(toCome) : []).Where(line => line != "" && line[0] != '#')];
        HashSet<string> missing = [.. tags.Value.Where(tag => !written.Contains(tag + Ending))];
        foreach (string name in written.Except(tags.Value.Append(Spare).Select(tag => tag + Ending)))
            yield return new($"{name}.cs", "", "no event has this tag");
        foreach (string tag in missing.Except(excused)) yield return new("events.tsv", tag, $"there is no script {tag}{Ending}");
        foreach (string tag in excused.Except(missing)) yield return new(Path.GetFileName(toCome), tag, "is not missing any more: take its line out");
    }
}
