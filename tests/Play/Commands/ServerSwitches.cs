using System.Globalization;
using Engine;
using GameServer;
using Microsoft.Data.Sqlite;

namespace Play;

/// <summary>Commands for the built-in server and the time away.</summary>
static class ServerSwitches
{
    /// <summary>"clock +13h"; "clock 2026/12/26" is the noon of that day.</summary>
    public static Doing MoveClock(Line line)
    {
        if (line[0].Contains('/')) SceneTrial.SetDate(DateTime.Parse(line[0], CultureInfo.InvariantCulture).AddHours(12));
        else Server?.Clock.Advance(Span(line[0]));
        yield break;
    }

    /// <summary>
    /// "server stop", "server start", "server slow SECONDS"; "server break SCRIPT" lets the next answer of one script break off;
    /// "server spoil" cuts all backups short; "server has WORDS" fails unless an inquiry with these words has arrived.
    /// </summary>
    public static Doing SwitchServer(Line line)
    {
        if (Server is not { } server) yield break;
        switch (line[0])
        {
            case "stop": server.Stop().Wait(); break;
            case "start": server.Resume().Wait(); break;
            case "slow": Engine.Wait.Lag = line.Float(1); break;
            case "break": server.Faults[line[1]] = new Fault { Drop = true, Times = 1 }; break;
            case "spoil": Ask("UPDATE backup SET file = substr(file, 1, 5000)"); break;
            case "has":
                if (Ask("SELECT 1 FROM inquiry WHERE instr(text, $words)", line[1]) is null) throw new PlayFailed("no inquiry says so");
                break;
            default: throw new PlayFailed($"a server does not {line[0]}");
        }
    }

    /// <summary>Runs a statement directly on the server's database.</summary>
    static object? Ask(string statement, string words = "")
    {
        using var data = new SqliteConnection($"Data Source={Path.Combine(Options.Game.DataFolder, "server.db")};Pooling=False");
        data.Open();
        using var command = new SqliteCommand(statement, data);
        command.Parameters.AddWithValue("$words", words);
        return command.ExecuteScalar();
    }

    /// <summary>hand URL: a link comes while the game runs.</summary>
    public static Doing HandLink(Line line)
    {
        App.HandLink(line[0]);
        yield return null;
    }

    public static Doing GoAway(Line line)
    {
        Host.Away(Span(line[0]).TotalSeconds);
        yield break;
    }

    /// <summary>Reads a span of time: "+13h", "+16m", "+2d", "+30s".</summary>
    static TimeSpan Span(string text)
    {
        if (text.Length < 2 || !double.TryParse(text[..^1], CultureInfo.InvariantCulture, out double n))
            throw new PlayFailed($"{text} is no time such as +13h");
        return text[^1] switch
        {
            'd' => TimeSpan.FromDays(n),
            'h' => TimeSpan.FromHours(n),
            'm' => TimeSpan.FromMinutes(n),
            's' => TimeSpan.FromSeconds(n),
            _ => throw new PlayFailed($"{text} is no time such as +13h"),
        };
    }
}
