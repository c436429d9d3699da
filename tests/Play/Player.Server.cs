using System.Globalization;
using Engine;

namespace Play;

/// <summary>Commands for the built-in server, the save and the time away.</summary>
sealed partial class Player
{
    /// <summary>The built-in server's clock, so that the next life goes on from it.</summary>
    public string ServerTime => (game.Server?.Clock.Now ?? default).ToString("s", CultureInfo.InvariantCulture);

    IEnumerator<bool> MoveClock(Line line)
    {
        game.Server?.Clock.Advance(Span(line[0]));
        yield break;
    }

    IEnumerator<bool> SwitchServer(Line line)
    {
        var change = line[0] == "stop" ? game.Server?.Stop() : game.Server?.Resume();
        change?.Wait();
        yield break;
    }

    static IEnumerator<bool> GoAway(Line line)
    {
        Host.Away(Span(line[0]).TotalSeconds);
        yield break;
    }

    /// <summary>"+13h", "+16m", "+2d", "+30s".</summary>
    static TimeSpan Span(string text)
    {
        if (text.Length < 2 || !double.TryParse(text[..^1], CultureInfo.InvariantCulture, out double n)) throw new PlayFailed($"{text} is no time such as +13h");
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
