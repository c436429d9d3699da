using System.Globalization;
using Game.Server;
using Game.Shell;

namespace Desktop;

/// <summary>What the program is told when it starts.</summary>
public sealed record GameOptions
{
    public const string Usage = """
        --data DIR      folder of the save
        --server URL    another game server than the built-in one
        --clock TIME    start of the built-in server's clock
        --seed N        makes chance repeatable
        --link URL      a link that opens the game; hl-reelo://… alone does too
        --help          shows these lines
        """;

    public string DataFolder { get; init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Reelo");

    public Uri? Server { get; init; }
    public DateTime? Clock { get; init; }
    public int? Seed { get; init; }
    public string? Link { get; init; }

    /// <exception cref="FormatException">It names the option that is wrong.</exception>
    public static GameOptions Parse(string[] args)
    {
        var options = new GameOptions();
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            if (name.StartsWith(DeepLink.Scheme, StringComparison.Ordinal)) options = options with { Link = name };
            else if (!Read(name, args.ElementAtOrDefault(++i) ?? "", ref options)) throw new FormatException($"There is no option {name}.");
        }
        return options;
    }

    /// <summary>Takes in one option; false when it is none of these.</summary>
    /// <exception cref="FormatException">Its value is not what it takes.</exception>
    public static bool Read(string name, string value, ref GameOptions options)
    {
        GameOptions? read = name switch
        {
            "--data" => options with { DataFolder = value != "" ? Path.GetFullPath(value) : throw Wrong("a folder") },
            "--server" => options with
            {
                Server = Uri.TryCreate(value, UriKind.Absolute, out var address) && ServerAddresses.IsSafe(address)
                    ? address : throw Wrong("an address that begins with https://"),
            },
            "--clock" => options with { Clock = DateTime.TryParse(value, CultureInfo.InvariantCulture, out var time) ? time : throw Wrong("a date and time") },
            "--seed" => options with { Seed = int.TryParse(value, CultureInfo.InvariantCulture, out int seed) ? seed : throw Wrong("a whole number") },
            "--link" => options with { Link = value != "" ? value : throw Wrong("a link") },
            _ => null,
        };
        options = read ?? options;
        return read is not null;

        FormatException Wrong(string wanted) => new($"{name} takes {wanted}, not \"{value}\".");
    }
}
