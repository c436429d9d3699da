/*
 * Turns scene files into scenes, each a flat list of steps in the order of the file. Read finds
 * the headings, ReadLine picks out the lines that are a fork, branch, join or mark by themselves,
 * and ReadWindow takes apart the rest. Forks are not nested objects: Fork, Branch and Join only
 * delimit stretches of the list, and SceneCheck and SceneAssets pair them with a stack. A line
 * that is not understood is noted in Mistakes and reading goes on.
 */
using System.Text.RegularExpressions;

namespace Tables.Scenes;

/// <summary>One conversation as a writer wrote it.</summary>
sealed class Scene(int id, string file, int line, bool freePaths)
{
    public int Id => id;
    public string File => file;
    public int Line => line;

    /// <summary>Its stage marks depend on the way through; the table of marks does not hold for it.</summary>
    public bool FreePaths => freePaths;
    public List<Step> Steps { get; } = [];
}

/// <summary>What follows in a scene, one after the other.</summary>
abstract record Step(int Line);

/// <summary>A window, a command or both. <c>Moves</c> are the figures' actions, <c>Command</c> the command word with its window flags.</summary>
sealed record Window(int Line, string Speaker, string Name, string Text, string Moves, string Sound, string Command) : Step(Line);

/// <summary>The stage does its next thing; the letter says how the text waits for it.</summary>
sealed record Mark(int Line, char Kind) : Step(Line);

/// <summary>A fork: answered by the player, or decided by the event's script.</summary>
sealed record Fork(int Line, ForkKind Kind, string[] Answers) : Step(Line);

/// <summary>
/// Begins a branch of the innermost open fork; numbers count from 1.
/// </summary>
sealed record Branch(int Line, int Number) : Step(Line);

/// <summary>
/// Closes the innermost open fork, so the steps after it belong to all its branches again.
/// </summary>
sealed record Join(int Line) : Step(Line);

enum ForkKind { Answers, Two, Many }

/// <summary>Reads scene files; docs/tables.md describes their form.</summary>
static partial class SceneReader
{
    /// <summary>The prologue speaks before any figure exists, in a window of its own.</summary>
    public const int Prologue = 10000;

    public static List<Scene> Read(string file, Mistakes mistakes)
    {
        var scenes = new List<Scene>();
        string[] lines = System.IO.File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            // A remark behind text needs two spaces before its #; with one space, as in "No #1",
            // it stays part of the text.
            string text = lines[i].Split("  #")[0].Trim();
            if (text.Length == 0 || text[0] == '#') continue;
            if (Heading().Match(text) is { Success: true } heading)
                scenes.Add(new Scene(int.Parse(heading.Groups[1].Value), file, i + 1, heading.Groups[2].Value.Contains("!paths")));
            else if (scenes.Count == 0)
                mistakes.Add(file, i + 1, "text before the first '== id'");
            else
                ReadLine(scenes[^1], text, i + 1, mistakes);
        }
        return scenes;
    }

    static void ReadLine(Scene scene, string text, int line, Mistakes mistakes)
    {
        // The fixed forms are tried first because ReadWindow takes whatever is left. "*a" is not
        // among the lone marks, as it stands before the text of a window.
        if (text == "> /") scene.Steps.Add(new Join(line));
        else if (text == "?branch") scene.Steps.Add(new Fork(line, ForkKind.Two, []));
        else if (text == "?sections") scene.Steps.Add(new Fork(line, ForkKind.Many, []));
        else if (BranchLine().Match(text) is { Success: true } branch) scene.Steps.Add(new Branch(line, int.Parse(branch.Groups[1].Value)));
        else if (MarkLine().Match(text) is { Success: true } mark) scene.Steps.Add(new Mark(line, mark.Groups[1].Value[0]));
        else ReadWindow(scene, text, line, mistakes);
    }

    static void ReadWindow(Scene scene, string text, int line, Mistakes mistakes)
    {
        // The order of the cuts is the order of writing: "*a " before "? ", and at the end
        // [command] before {actions}. Both patterns hold to the end of the text, so in "1: Hi
        // [pause] {1_jump SE1}" the braces must go before the brackets can match.
        bool moves = Cut(ref text, "*a "), asks = Cut(ref text, "? ");
        string[] actions = Cut(ref text, Braces()).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // The first action that begins with SE and a digit is the sound; the others become the
        // moves.
        string sound = actions.FirstOrDefault(a => SoundName().IsMatch(a)) ?? "";
        string command = Cut(ref text, Brackets());
        string[] answers = [];
        if (asks)
        {
            // "1: Shall we go? | Yes | No" gives the spoken line first and then the two answers.
            string[] parts = text.Split('|', StringSplitOptions.TrimEntries);
            (text, answers) = (parts[0], parts[1..]);
            if (answers.Length != 2) mistakes.Add(scene.File, line, "a question has two answers");
        }

        string speaker = "0", name = "";
        // "- pause" keeps speaker 0 and "12 - pause" has speaker 12; the window has no text, and
        // the command replaces one in brackets.
        if (CommandLine().Match(text) is { Success: true } alone)
        {
            if (alone.Groups[1].Length > 0) speaker = alone.Groups[1].Value;
            (text, command) = ("", alone.Groups[2].Value);
        }
        else if (SpeakerLine().Match(text) is { Success: true } spoken)
        {
            (string who, name, text) = (spoken.Groups[1].Value, spoken.Groups[2].Value, spoken.Groups[3].Value);
            // These two are no speakers but window flags, put behind the command: "n: Rain.
            // [pause]" gives "pause messageOnly" with speaker 0.
            if (who is "n" or "sys") command = $"{command} {(who == "n" ? "messageOnly" : "system")}".Trim();
            else speaker = who;
        }
        else if (VoiceLine().Match(text) is { Success: true } voice) (name, text) = (voice.Groups[1].Value, voice.Groups[2].Value);
        else if (scene.Id != Prologue)
        {
            // Only the prologue may have bare text without a name or an id before it.
            mistakes.Add(scene.File, line, $"not understood: {text}");
            return;
        }

        // The window itself triggers the script here, so the mark added below gets no row of its
        // own in SceneAssets; it is there for the comparison of stage marks in SceneCheck.
        if (moves) command = "scriptEvent";
        scene.Steps.Add(new Window(line, speaker, name, text, string.Join(',', actions.Where(a => a != sound)), sound, command));
        if (moves) scene.Steps.Add(new Mark(line, 'a'));
        // The fork comes after its window, so that the question is shown before the answers.
        if (asks) scene.Steps.Add(new Fork(line, ForkKind.Answers, answers));
    }

    static bool Cut(ref string text, string start)
    {
        if (!text.StartsWith(start)) return false;
        text = text[start.Length..];
        return true;
    }

    /// <summary>
    /// Returns the first group of the match and drops everything from the match on, including the
    /// spaces before it. No match leaves the text as it is and gives "".
    /// </summary>
    static string Cut(ref string text, Regex end)
    {
        if (end.Match(text) is not { Success: true } match) return "";
        text = text[..match.Index];
        return match.Groups[1].Value;
    }

    [GeneratedRegex(@"^== (\d+) ?(.*)$")] private static partial Regex Heading();
    [GeneratedRegex(@"^> (\d+)$")] private static partial Regex BranchLine();
    [GeneratedRegex(@"^\*([ipzhbuec])$")] private static partial Regex MarkLine();
    [GeneratedRegex(@"\s*\{([^}]*)\}$")] private static partial Regex Braces();
    [GeneratedRegex(@"\s*\[([^\]]*)\]$")] private static partial Regex Brackets();
    [GeneratedRegex(@"^SE\d")] private static partial Regex SoundName();
    [GeneratedRegex(@"^(-?\d*) ?- (\S+)$")] private static partial Regex CommandLine();
    [GeneratedRegex(@"^(n|sys|-?\d+)(?:/([^:：]+))?: ?(.*)")] private static partial Regex SpeakerLine();
    /// <summary>
    /// A name without an id has at most 12 characters; the colon may be half or full width.
    /// </summary>
    [GeneratedRegex(@"^([^:：]{1,12}): ?(.*)")] private static partial Regex VoiceLine();
}
