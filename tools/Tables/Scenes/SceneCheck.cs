/*
 * Checks a scene before it is written and notes each fault with file and line. Check first looks
 * at every window by itself, its text, speaker, sound, actions and command. Ways then tests how
 * forks, branches and joins are paired and returns the ways through the scene, and CheckWay
 * follows each of them for what depends on order: stage marks, automatic play and fades. Find
 * reads a command by its word, and both the command check and the way check rely on it.
 */
using System.Text.RegularExpressions;

namespace Tables.Scenes;

/// <summary>Finds what would go wrong when a scene plays: lines too long for their window, unknown people and names, stage marks out of order.</summary>
sealed partial class SceneCheck(Mistakes mistakes, Names names)
{
    /// <summary>
    /// Counted in full-width characters, so 36 Latin letters fill a line.
    /// </summary>
    const int LinesInWindow = 3, CharactersInLine = 18;

    /// <summary>Command words in the order in which the conversation player looks for them, with the number of pieces they need.</summary>
    static readonly (string Word, int Pieces)[] Commands =
    [
        ("cue_", 2), ("choicesEnd", 1), ("choices", 1), ("fishImage", 2), ("itemImage", 2), ("illustImage", 2), ("fullImage", 2), ("imageEnd", 1),
        ("fishPass", 3), ("fishQuiz", 2), ("itemPass", 3), ("itemGet", 4), ("wait", 2), ("denP", 1), ("denNpc", 2), ("den", 1),
        ("npcCameraFollow", 2), ("npcCamera", 2), ("cameraFollow", 1), ("resetCamera", 1), ("vibeCamera_", 2), ("shakeCamera_", 2),
        ("camera_", 3), ("tutrialPop", 2), ("tankPop", 2), ("rebuildPop", 1), ("islandSelPop", 1), ("zukanCompletePop", 1), ("fadeIn", 2),
        ("fadeOut", 2), ("pause", 1), ("auto_start", 1), ("auto_end", 1), ("bgmStop", 1), ("bgm_", 2), ("scriptEvent", 1), ("branchEnd", 1),
        ("branch", 1), ("multiBranchEndAll", 1), ("multiBranchEnd", 1), ("multiBranch", 1), ("skipAll", 1), ("shop", 2), ("startLoop", 1),
        ("continueLoop", 1), ("endLoop", 1),
    ];

    /// <summary>
    /// These may stand beside a command, separated by spaces, and are taken out before it is read.
    /// </summary>
    static readonly HashSet<string> WindowFlags = ["system", "messageOnly", "replaceScriptVal"];

    /// <summary>Stands among the actions of a line whose speaker is meant to be heard only.</summary>
    public const string Voice = "voice";

    /// <summary>
    /// Looked for anywhere in an action, not just at its start.
    /// </summary>
    static readonly string[] Moves =
    [
        "jump", "roll", "sitFlag", "shakeHead", "shake", "hand", "direction", "up_", "down_", "left_", "right_", "player_", "pig_", "npc_",
        "faceP", "same", "pos_", "addMove_", "backMove_", "move_", "feels_",
    ];

    /// <summary>What may follow "feels_".</summary>
    static readonly HashSet<string> Moods = ["usual", "glad", "moved", "grave", "sad", "spent", "asleep", "set", "heaving", "startled", "hushed"];

    /// <summary>A line with one of these commands never shows its text.</summary>
    static readonly HashSet<string> Wordless =
    [
        "wait", "pause", "itemGet", "itemPass", "fishPass", "fishQuiz", "den", "denP", "denNpc", "auto_start", "auto_end", "tankPop",
        "rebuildPop", "islandSelPop", "tutrialPop", "shop", "startLoop", "continueLoop", "endLoop",
    ];

    public void Check(Scene scene)
    {
        foreach (Window window in scene.Steps.OfType<Window>())
        {
            CheckText(scene, window);
            CheckCommand(scene, window);
        }
        foreach (List<Step> way in Ways(scene)) CheckWay(scene, way);
    }

    void CheckText(Scene scene, Window window)
    {
        // Speakers 0 and -1 need no entry in the table of people.
        if (window.Speaker is not ("0" or "-1") && !names.People.Contains(window.Speaker))
            mistakes.Add(scene.File, window.Line, $"nobody has the id {window.Speaker}");
        // A line break is written either as a backslash with n or as @@.
        string[] lines = window.Text.Replace("\\n", "@@").Split("@@");
        if (lines.Length > LinesInWindow) mistakes.Add(scene.File, window.Line, $"{lines.Length} lines in one window, {LinesInWindow} fit");
        foreach (string line in lines.Where(l => Width(l) > CharactersInLine))
            mistakes.Add(scene.File, window.Line, $"{Width(line)} characters in a line, {CharactersInLine} fit: {line}");
        if (window.Sound.Length > 0 && !names.IsSound(window.Sound)) mistakes.Add(scene.File, window.Line, $"no sound {window.Sound}");
        foreach (string move in window.Moves.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            // Apart from "voice" and "with_3" or "without_3", an action needs an underscore and
            // one of the known words: "1_jump" passes, "jump" alone does not.
            if (move != Voice && !Presence().IsMatch(move) && (!move.Contains('_') || !Moves.Any(move.Contains)))
                mistakes.Add(scene.File, window.Line, $"no action {move}");
            if (move.Split('_') is ["feels", var mood, ..] && !Moods.Contains(mood)) mistakes.Add(scene.File, window.Line, $"no mood {mood}");
        }
    }

    void CheckCommand(Scene scene, Window window)
    {
        // Nothing left means a plain window, perhaps with flags, and there is no command to check.
        string command = WithoutFlags(window.Command);
        if (command.Length == 0) return;
        string[] pieces = command.Split('_');
        string? word = Find(command);
        // The first case that fits is the fault reported. Null has to come first because the next
        // case uses the word. pieces[1] exists where it is read, since Find gives those words only
        // with two pieces or more. Music is cut by length instead, so that "bgm_sea_2" is looked
        // up as "sea_2".
        string? fault = word switch
        {
            null => "is no command",
            _ when !command.StartsWith(word.TrimEnd('_')) => $"is read as {word}",
            _ when window.Text.Length > 0 && Wordless.Contains(word) => "does not show the text of its line",
            "bgm_" when !names.IsMusic(command[4..]) => "is no music",
            "itemGet" or "itemImage" or "itemPass" when !names.Items.Contains(pieces[1]) => "is no item",
            "fishImage" when !names.Fish.Contains(pieces[1]) => "is no fish",
            _ => null,
        };
        if (fault is not null) mistakes.Add(scene.File, window.Line, $"'{command}' {fault}");
    }

    void CheckWay(Scene scene, List<Step> way)
    {
        // Marks are joined in the order of the way, 'i' and then 'p' as "ip". A scene that the
        // table does not list is expected to have none.
        string marks = string.Concat(way.OfType<Mark>().Select(m => m.Kind)), expected = names.Marks.GetValueOrDefault(scene.Id, "");
        if (marks != expected && !scene.FreePaths && scene.Id != SceneReader.Prologue)
            mistakes.Add(scene.File, scene.Line, $"{scene.Id} has the stage marks '{marks}', its script '{expected}'");

        // The last such command on a way decides, so a fadeIn in one branch does not make up for
        // its absence in another.
        bool auto = false, dark = false;
        foreach (Window window in way.OfType<Window>())
        {
            string? word = Find(WithoutFlags(window.Command));
            auto = word switch { "auto_start" => true, "auto_end" => false, _ => auto };
            dark = word switch { "fadeOut" => true, "fadeIn" => false, _ => dark };
        }
        if (auto) mistakes.Add(scene.File, scene.Line, $"{scene.Id} has auto_start without auto_end");
        if (dark) mistakes.Add(scene.File, scene.Line, $"{scene.Id} ends in the dark: fadeOut without fadeIn");
    }

    /// <summary>Ways through a scene: the first branch everywhere, then every other branch by itself.</summary>
    List<List<Step>> Ways(Scene scene)
    {
        // Holds how many branches of each fork have been met so far. Records compare by value, so
        // the comparer makes each fork its own key.
        var branches = new Dictionary<Fork, int>(ReferenceEqualityComparer.Instance);
        var open = new Stack<Fork>();
        // Each step comes with the one after it, null for the last, because a question counts as a
        // fork only if a branch follows directly.
        foreach ((Step step, Step? next) in scene.Steps.Zip(scene.Steps.Skip(1).Append(null)))
        {
            string? fault = null;
            switch (step)
            {
                case Fork fork when next is Branch || fork.Kind != ForkKind.Answers:
                    // A question may stand inside ?branch or ?sections, but those two may not
                    // stand inside anything, nor a question inside a question.
                    if (open.Any(o => o.Kind == fork.Kind) || open.Count > 0 && fork.Kind != ForkKind.Answers) fault = "branches of one kind do not nest";
                    branches[fork] = 0;
                    open.Push(fork);
                    break;
                // The guard itself counts up, so numbers must run 1, 2, 3. With "> 3" right after
                // "> 1" the count is already 2, and the message says that branch 2 is expected.
                case Branch branch when open.Count == 0 || branch.Number != ++branches[open.Peek()]:
                    fault = open.Count == 0 ? "'> n' without a question" : $"branch {branches[open.Peek()]} expected";
                    break;
                // The guard also closes the fork: when it succeeds in popping, this case is
                // skipped and nothing more is to do.
                case Join when !open.TryPop(out _):
                    fault = "'> /' without a question";
                    break;
            }
            if (fault is null) continue;
            mistakes.Add(scene.File, step.Line, fault);
            // Without ways CheckWay does not run, so a scene with broken forks gets no further
            // messages about marks or fades.
            return [];
        }
        if (open.Count > 0)
        {
            mistakes.Add(scene.File, open.Peek().Line, "never closed with '> /'");
            return [];
        }
        // Forks are varied one at a time, not combined: two forks with 2 and 3 branches give 1 + 1
        // + 2 = 4 ways instead of 6. The way with a null fork takes branch 1 everywhere.
        return branches.SelectMany(b => Enumerable.Range(2, Math.Max(0, b.Value - 1)).Select(n => (Fork: (Fork?)b.Key, Number: n)))
            .Prepend((Fork: null, Number: 1)).Select(other => Walk(scene, branches, other.Fork, other.Number)).ToList();
    }

    static List<Step> Walk(Scene scene, Dictionary<Fork, int> branches, Fork? other, int number)
    {
        var way = new List<Step>();
        var open = new Stack<(Fork Fork, int Branch)>();
        foreach (Step step in scene.Steps)
        {
            // A fork starts at branch 0, which lies on no way, until its first Branch replaces the
            // entry. A step is kept only if all open forks stand at the chosen branch, which is 1
            // except for the fork being varied.
            if (step is Fork fork && branches.ContainsKey(fork)) open.Push((fork, 0));
            else if (step is Branch branch) open.Push((open.Pop().Fork, branch.Number));
            else if (step is Join) open.Pop();
            else if (open.All(o => o.Branch == (ReferenceEquals(o.Fork, other) ? number : 1))) way.Add(step);
        }
        return way;
    }

    /// <summary>
    /// Takes the first word of the list that the command contains, which is why longer words such
    /// as "choicesEnd" stand before "choices". If that word has too few pieces the result is null
    /// and no later word is tried: "wait" needs two, as in "wait_1".
    /// </summary>
    static string? Find(string command) =>
        Commands.FirstOrDefault(c => command.Contains(c.Word)) is { Word: { } word } found && command.Split('_').Length >= found.Pieces ? word : null;

    static string WithoutFlags(string command) => string.Join(' ', command.Split(' ').Where(w => !WindowFlags.Contains(w)));

    /// <summary>In full-width characters; a player's name counts six, any other inserted text four.</summary>
    static double Width(string line)
    {
        // The inserted texts are six and four characters long and are measured in place of the
        // real ones. The player's name must be replaced first, or the general pattern would take
        // it as four.
        line = Inserted().Replace(line.Replace("@player@", "六文字の名前"), "四文字分");
        // Tags take no room; characters up to code 255 count half, so "Hello" is 2.5 wide.
        return Tag().Replace(line, "").Sum(c => c > 255 ? 1 : 0.5);
    }

    /// <summary>Behind a line that depends on who is away.</summary>
    [GeneratedRegex("^with(out)?_[0-9]+$")] private static partial Regex Presence();

    [GeneratedRegex(@"@\w+@")] private static partial Regex Inserted();
    [GeneratedRegex("<[^>]+>")] private static partial Regex Tag();
}
