using System.Globalization;
using Desktop;

namespace Play;

sealed record PlayOptions
{
    public const string Usage = """
        dotnet run --project tests/Play -- SCRIPT [options]

        --window        shows the game while it plays
        --speed N       times real speed in a window (1)
        --out DIR       folder for pictures
        --scene NAME    starts in this scene in place of the title
        --wav FILE      writes the sound of the play
        --from N        begins at line N of the script
        """;

    public required string Script { get; init; }
    public bool Window { get; init; }
    public float Speed { get; init; } = 1;
    public string Out { get; init; } = "artifacts/plays";
    public string Scene { get; init; } = "TitleScene";
    public string? Wav { get; init; }
    public int From { get; init; } = 1;

    /// <summary>Another process waits for this one to end, and starts the game again if the play wants it.</summary>
    public bool IsOneLife { get; init; }

    /// <summary>Nobody has named a folder for it: it is removed when the play has passed.</summary>
    public bool HasTemporarySave { get; init; }

    /// <summary>A play begins on a quiet summer morning, unless it is told otherwise.</summary>
    public GameOptions Game { get; init; } = new() { Clock = new DateTime(2027, 6, 14, 10, 0, 0), Seed = 1, DataFolder = "" };

    public static PlayOptions? Parse(string[] args)
    {
        if (args.Length == 0 || args[0].StartsWith('-')) return null;
        var options = new PlayOptions { Script = args[0] };
        for (int i = 1; i < args.Length; i++)
        {
            if (args[i] is "--window" or "--one-life")
            {
                options = args[i] == "--window" ? options with { Window = true } : options with { IsOneLife = true };
                continue;
            }
            if (++i == args.Length) return null;
            var game = options.Game;
            if (GameOptions.Read(args[i - 1], args[i], ref game))
            {
                options = options with { Game = game };
                continue;
            }
            PlayOptions? read = args[i - 1] switch
            {
                "--speed" => options with { Speed = float.Parse(args[i], CultureInfo.InvariantCulture) },
                "--out" => options with { Out = args[i] },
                "--scene" => options with { Scene = args[i] },
                "--wav" => options with { Wav = args[i] },
                "--from" => options with { From = int.Parse(args[i], CultureInfo.InvariantCulture) },
                _ => null,
            };
            if (read is null) return null;
            options = read;
        }
        return options.Game.DataFolder != "" ? options
            : options with { HasTemporarySave = true, Game = options.Game with { DataFolder = Directory.CreateTempSubdirectory("play-").FullName } };
    }
}
