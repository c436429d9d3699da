using System.Globalization;

namespace Game.Server;

/// <summary>What the maker's servers are told of the machine.</summary>
static class Device
{
    public const int AppId = 199;

    /// <summary>The system's language by its English name, such as Japanese.</summary>
    public static string Language =>
        CultureInfo.InstalledUICulture is var culture && (culture.IsNeutralCulture ? culture : culture.Parent) is { Name: not "" } language
            ? language.EnglishName
            : "Japanese";

    /// <summary>The server's time as soon as it is known, so that a play always finds the same day.</summary>
    public static DateTime Now => ServerClock.IsKnown ? ServerClock.Now : DateTime.Now;
}
