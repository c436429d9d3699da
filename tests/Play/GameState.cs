using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace Play;

/// <summary>What the game knows, for plays to print and to look at.</summary>
static class GameState
{
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string ToJson() => Read().ToJsonString(readable);

    /// <summary>The value at a path such as "player/x", as text.</summary>
    public static string? At(string path)
    {
        JsonNode? at = Read();
        foreach (string part in path.Split('/')) at = at is JsonArray list && int.TryParse(part, out int i) ? list.ElementAtOrDefault(i) : (at as JsonObject)?[part];
        return at?.ToString();
    }

    /// <summary>What one hears, if there is music and the scene lets it be heard.</summary>
    static string Music => Game.Shell.SoundManager.Instance is { lastBgm: var name, volumeBGM.gain: > 0 } sound && sound.IsPlayingBGM() ? name : "none";

    static JsonObject Read() => new()
    {
        ["scene"] = Scenes.Current,
        ["time"] = Math.Round(Clock.Now, 2),
        ["music"] = Music,
    };
}
