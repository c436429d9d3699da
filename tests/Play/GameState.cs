using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Game.Save;
using Game.World;

namespace Play;

/// <summary>Where the game stands, for plays to print and to look at.</summary>
static class GameState
{
    static readonly JsonSerializerOptions readable =
        new() { WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string ToJson() => Read().ToJsonString(readable);

    /// <summary>The value at a path such as "player/area", as text.</summary>
    public static string? At(string path)
    {
        JsonNode? at = Read();
        foreach (string part in path.Split('/')) at = (at as JsonObject)?[part];
        return at?.ToString();
    }

    /// <summary>What one hears, if there is music and the scene lets it be heard.</summary>
    static string Music => Game.Shell.SoundManager.Instance is { lastBgm: var name, volumeBGM.gain: > 0 } sound && sound.IsPlayingBGM() ? name : "none";

    static JsonObject Read()
    {
        var state = new JsonObject { ["scene"] = Scenes.Current, ["time"] = Math.Round(Clock.Now, 2), ["music"] = Music };
        if (GameObject.First<GameManager>() is not { mainScene: not null } world) return state;
        var (at, main) = (world.player.GetPos(), UserData.Instance.mainData);
        state["event"] = world.m_eventManager.nowEventParam?.id;
        state["player"] = new JsonObject
        {
            ["area"] = world.nowAreaID, ["x"] = MathF.Round(at.X), ["y"] = MathF.Round(at.Y), ["looks"] = $"{world.player.direction}",
            ["level"] = main.GetLv(), ["hp"] = main.GetHP(), ["coins"] = main.GetMoney(),
        };
        return state;
    }
}
