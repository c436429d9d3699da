/*
 * Runs the table tool from the command line: it prints the help, plays the simulation or builds
 * the tables into an output folder. The build gathers its mistakes in one list, which is printed
 * after the run, and a single entry is enough to make the exit code 1. An IO or data exception
 * ends the run with its message and the same code.
 */
using Tables;
using Tables.Balance;

const string Help = """
    Makes the game's tables from the sources under content/tables and content/story.

      dotnet run --project tools/Tables                     builds them; every build of the game does the same
      dotnet run --project tools/Tables -- CONTENT OUTPUT   the same with other folders
      dotnet run --project tools/Tables -- simulate [MS]    plays the story's road over the tables: hours, levels, fights, coins.
                                                            MS is the timing error of the player: 30 good, 50 average, 80 slow
    """;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(Help);
    return 0;
}

string root = Root();

try
{
    var mistakes = new Mistakes();
    if (args is ["simulate", ..])
        return Simulation.Run(new Sources(Path.Combine(root, "content"), mistakes), args.Length > 1 ? double.Parse(args[1]) : Simulation.AverageHand);

    // Arguments count by position, so OUTPUT can only be given after CONTENT.
    string content = args.ElementAtOrDefault(0) ?? Path.Combine(root, "content");
    string output = args.ElementAtOrDefault(1) ?? Path.Combine(root, "artifacts", "content", "text", "TEXT");
    new Build(content, mistakes).Run(output);
    mistakes.Print();
    return mistakes.Count > 0 ? 1 : 0;
}
catch (Exception e) when (e is IOException or InvalidDataException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

static string Root()
{
    // Climbs from the current folder to the one with the solution file; at the top of the drive
    // the parent is null and that folder is returned.
    string folder = Directory.GetCurrentDirectory();
    while (!File.Exists(Path.Combine(folder, "Reelo.slnx")) && Path.GetDirectoryName(folder) is { } parent) folder = parent;
    return folder;
}
