using System.Globalization;
using Game.MasterData;

namespace Play;

/// <summary>Plays scenes of the story one by one, each from a save of its own, and tells of all that fail.</summary>
static class StoryTrial
{
    static readonly string[] options = ["answer", "keep", "unstaged", "shots", "sheets", "with", "afresh"];

    /// <summary>
    /// story WHICH … [answer N …] [keep] [unstaged] [shots] [sheets [all] [close]] [with "COMMAND" …]; docs/plays.md says what each does.
    /// WHICH is an event, a range FIRST-LAST, a tag, or "untagged".
    /// </summary>
    public static Doing Play(Line line)
    {
        string[] which = [.. line.Words.Skip(1).TakeWhile(word => !options.Contains(word))];
        int[] answers = [.. After("answer").Select(Number)];
        Line[] changes = [.. After("with").Select(text => Script.Parse(line.Number, text))];
        var asked = new Take(0, answers, line.Words.Contains("keep"), line.Words.Contains("unstaged"), line.Words.Contains("afresh"), changes);
        using var sheets = line.Words.Contains("sheets") ? new SceneSheets(which[0], After("sheets").Contains("all"), After("sheets").Contains("close")) : null;

        var (failures, played) = (new List<string>(), 0);
        foreach (var take in which.SelectMany(word => Takes(word, asked)))
        {
            var trial = new SceneTrial(take, sheets, line.Words.Contains("shots"));
            yield return trial.Play();
            played++;
            failures.AddRange(trial.Faults.Select(fault => $"{take.Event}: {fault}").Except(failures).ToList());
        }
        sheets?.Save();
        if (played == 0) throw new PlayFailed("there is no such scene");
        if (failures.Count > 0) throw new PlayFailed($"{failures.Count} faults in {played} scenes played\n  {string.Join("\n  ", failures)}");

        IEnumerable<string> After(string option) => line.Words.SkipWhile(word => word != option).Skip(1).TakeWhile(word => !options.Contains(word));
    }

    /// <summary>A single event as it is asked for; of several, each that has a scene, in every way that a player can take.</summary>
    static IEnumerable<Take> Takes(string which, Take asked)
    {
        if (which.All(char.IsDigit))
        {
            yield return asked with { Event = Number(which) };
            yield break;
        }
        var master = GameMasterData.Instance;
        int[]? range = char.IsDigit(which[0]) ? [.. which.Split('-').Select(Number)] : null;
        string tag = which == "untagged" ? "" : which;
        foreach (int id in master.eventData.GetEventIDList())
        {
            bool isMeant = range is null ? master.eventData.GetEventData(id)!.tag == tag : id >= range[0] && id <= range[^1];
            if (!isMeant || id == Tables.Scenes.SceneReader.Prologue || master.textData.GetTextData(id) is not { states: var talk }) continue;
            var take = asked with { Event = id };
            yield return take;
            if (asked.Answers.Length == 0 && talk.Any(said => said.eventState == "choices")) yield return take with { Answers = [2] };
            if (!asked.Keeps && talk.Any(HandOver.Asks)) yield return take with { Keeps = true };
        }
    }

    static int Number(string word) => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : throw new PlayFailed($"{word} is no number");
}

/// <summary>One way to play a scene.</summary>
/// <param name="Answers">In turn; the last holds for all further questions. None: always the first.</param>
/// <param name="Keeps">He does not hand over what is asked for.</param>
/// <param name="IsUnstaged">Only the conversation counts: the scene need not have its script.</param>
/// <param name="IsCompared">Afterwards the map is built anew, and must be the same.</param>
/// <param name="Changes">Commands that change the save before the scene.</param>
sealed record Take(int Event, int[] Answers, bool Keeps, bool IsUnstaged, bool IsCompared, Line[] Changes);
