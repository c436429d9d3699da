using System.Text.Json;

namespace GameServer;

/// <summary>The tables that are built into the server.</summary>
static class Resource
{
    public static T Read<T>(string name)
    {
        using var stream = typeof(Resource).Assembly.GetManifestResourceStream(name)!;
        return JsonSerializer.Deserialize<T>(stream, JsonSerializerOptions.Web)!;
    }
}
