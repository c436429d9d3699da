using Game.MasterData;

namespace Play;

/// <summary>Follows a scene step by step: which lines come, and whether one sees who speaks them.</summary>
sealed class Audience(SceneView view)
{
    /// <summary>By line: why its speaker has not been seen so far; null once he has.</summary>
    readonly SortedDictionary<int, string?> unseen = [];

    public HashSet<int> Lines { get; } = [];

    public bool Misses(int line) => unseen.GetValueOrDefault(line) is not null;

    public void Watch()
    {
        if (view.Said is not { } said) return;
        Lines.Add(view.Line);
        // The question stays open while the conversation stands at its answers.
        int line = said.eventState == "choices" ? view.Line - 2 : view.Line;
        if (view.IsSpoken && !view.IsLoading && line >= 0 && HasFace(view.Talk[line]) && unseen.GetValueOrDefault(line, "") is not null)
            unseen[line] = view.IsCovered ? null : view.WhyUnseen(view.Talk[line].charaID);
    }

    /// <summary>What was wrong with the speakers' visibility, one fault for each speaker.</summary>
    public IEnumerable<string> Faults() =>
        from missed in unseen
        where missed.Value is not null
        group missed by view.Talk[missed.Key].charaID into lines
        let name = GameMasterData.Instance.npcData.GetNpcData(lines.Key)?.name
        let first = lines.First()
        select $"speaker {lines.Key} {name} {first.Value} (line {string.Join(' ', lines.Select(line => line.Key))}): {view.Talk[first.Key].text}";

    static bool HasFace(TextState line) => line is { charaID: not 0, text: not "" } && !line.action.Split(',').Contains(Tables.Scenes.SceneCheck.Voice);
}
