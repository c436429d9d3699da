using System.Globalization;

namespace Desktop;

/// <summary>What the program is told when it starts.</summary>
public sealed record GameOptions
{
    public const string Usage = """
        --data DIR      folder of the save
        --server URL    another game server than the built-in one
        --clock TIME    start of the built-in server's clock
        --seed N        makes chance repeatable
        --link URL      a link that opens the game
        """;

    public string DataFolder { get; init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Reelo");

    public Uri? Server { get; init; }
    public DateTime? Clock { get; init; }
    public int? Seed { get; init; }
    public string? Link { get; init; }

    /// <summary>Takes in one option; false when it is none of these.</summary>
    public static bool Read(string name, string value, ref GameOptions options)
    {
        GameOptions? read = name switch
        {
            "--data" => options with { DataFolder = Path.GetFullPath(value) },
            "--server" => options with { Server = new Uri(value) },
            "--clock" => options with { Clock = DateTime.Parse(value, CultureInfo.InvariantCulture) },
            "--seed" => options with { Seed = int.Parse(value, CultureInfo.InvariantCulture) },
            "--link" => options with { Link = value },
            _ => null,
        };
        options = read ?? options;
        return read is not null;
    }
}
