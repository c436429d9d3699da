using System.Globalization;

namespace Bench;

/// <summary>Five hundred players on one server process for a minute, each asking for something about once a second.</summary>
static class ServerLoad
{
    const int Players = 500;
    static readonly TimeSpan length = TimeSpan.FromMinutes(1);

    public static IEnumerable<(string What, string Bar, string Found)> Measure() => Run().Result;

    static async Task<(string, string, string)[]> Run()
    {
        using var server = new ServerProgram();
        using var http = server.Connect(Players);
        var end = DateTime.UtcNow + length;
        var players = Enumerable.Range(0, Players).Select(i => new ServerPlayer(http, i)).ToArray();
        await Task.WhenAll(players.Select(player => player.Play(end)));

        var times = players.SelectMany(player => player.Times).Order().ToArray();
        return
        [
            ($"errors in {times.Length:#,0} requests of {Players} players in a minute", "0", $"{players.Sum(player => player.Errors)}"),
            ("players whose diamonds do not add up", "0", $"{players.Count(player => !player.IsBalanced)}"),
            ("half of the answers within", "", Milliseconds(times[times.Length / 2])),
            ("99 of 100 answers within", "", Milliseconds(times[times.Length * 99 / 100])),
            ("processor time of the server", "", $"{server.ProcessorSeconds:0} s"),
            ("memory of the server", "", $"{server.Megabytes} MB"),
        ];
    }

    static string Milliseconds(double value) => string.Create(CultureInfo.InvariantCulture, $"{value:0.0} ms");
}
