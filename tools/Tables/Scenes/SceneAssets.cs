/*
 * Writes scenes as tab-separated rows for the conversation player and lists which scene files go
 * into which asset. Write puts the header before the rows of all scenes; for each scene, Rows lays
 * out the columns while Windows turns the steps into windows and bare commands. Windows needs
 * forks that are properly opened and closed, the order that SceneCheck tests, because its stack
 * throws when a branch or join has no fork.
 */
namespace Tables.Scenes;

/// <summary>Scenario texts as the conversation player reads them: one row for each window or command.</summary>
static class SceneAssets
{
    /// <summary>
    /// The tabs must match those in Rows, empty columns included.
    /// </summary>
    const string Header = "\tid\t\tspeaker\t\tname\ttext\tmoves\tsound\tcommand";

    /// <summary>After these marks the stage's own routine, or a window of the game, lets the text go on.</summary>
    const string Resumed = "pzue";

    /// <summary>Every scenario asset that the game opens, with the scene files in it. Some hold nothing yet.</summary>
    public static IEnumerable<(string Asset, string[] Files)> All()
    {
        foreach (string asset in (string[])["Event", "Mob", "Check", "Main4_5", "Main4_5_2", "Main5_5", "Block", "Time"])
            yield return ("textData" + asset, []);
        yield return ("textDataOpening", ["00"]);
        // The asset has the plain number and the file two digits: textDataMain7 is made from "07".
        for (int chapter = 1; chapter <= 68; chapter++) yield return ($"textDataMain{chapter}", [$"{chapter:00}"]);
        yield return ("textEnding1", ["credits"]);
        yield return ("textDataSub", ["side"]);
        yield return ("textDataNpc", ["people"]);
        yield return ("textDataShop", ["counters"]);
        yield return ("textDataSeasonal1_1", ["season-1"]);
        for (int part = 2; part <= 7; part++) yield return ($"textDataSeasonal1_{part}", []);
        for (int season = 2; season <= 10; season++) yield return ($"textDataSeasonal{season}", [$"season-{season}"]);
        yield return ("textDataSeasonal11", ["season-11", "season-12"]);
    }

    public static IEnumerable<string> Write(IEnumerable<Scene> scenes) => scenes.SelectMany(Rows).Prepend(Header);

    static IEnumerable<string> Rows(Scene scene)
    {
        string id = scene.Id.ToString();
        foreach (Window w in Windows(scene))
        {
            yield return $"\t{id}\t\t{w.Speaker}\t\t{w.Name}\t{w.Text}\t{w.Moves}\t{w.Sound}\t{w.Command}";
            // Only the first row of a scene carries its id.
            id = "";
        }
    }

    static IEnumerable<Window> Windows(Scene scene)
    {
        var forks = new Stack<ForkKind>();
        for (int i = 0; i < scene.Steps.Count; i++)
        {
            switch (scene.Steps[i])
            {
                case Window window:
                    yield return window;
                    break;
                // An 'a' mark yields nothing, since its window already has the scriptEvent. Of the
                // others, 'p' gives scriptEvent and pause, 'i' only scriptEvent.
                case Mark mark when mark.Kind != 'a':
                    yield return Command("scriptEvent");
                    if (Resumed.Contains(mark.Kind)) yield return Command("pause");
                    break;
                case Fork fork:
                    foreach (string answer in fork.Answers) yield return Command("choices") with { Text = answer };
                    if (fork.Kind != ForkKind.Answers) yield return Command(fork.Kind == ForkKind.Two ? "branch" : "multiBranch");
                    if (scene.Steps.ElementAtOrDefault(i + 1) is Branch) forks.Push(fork.Kind);
                    else
                    {
                        // A question without branches is closed at once, with one end for each of
                        // its two answers. It is not pushed, so no join may follow for it.
                        yield return Command("choicesEnd");
                        yield return Command("choicesEnd");
                    }
                    break;
                // Branch 1 needs no row, as the fork's own command opens it; each later branch
                // first ends the one before. A question with two branches thus gives choices,
                // choices, the first branch, choicesEnd, the second branch, choicesEnd.
                case Branch { Number: > 1 }:
                    yield return Command(End(forks.Peek()));
                    break;
                case Join:
                    // The last branch of a Many fork ends with a word of its own; the other kinds
                    // repeat the word that stands between branches.
                    yield return Command(forks.Pop() is var kind && kind == ForkKind.Many ? "multiBranchEndAll" : End(kind));
                    break;
            }
        }
    }

    static Window Command(string command) => new(0, "", "", "", "", "", command);

    static string End(ForkKind kind) => kind switch
    {
        ForkKind.Answers => "choicesEnd",
        ForkKind.Two => "branchEnd",
        _ => "multiBranchEnd",
    };
}
