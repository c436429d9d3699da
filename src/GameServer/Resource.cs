using System.Text.Json;

namespace GameServer;

/// <summary>The tables and pages that are built into the server.</summary>
static class Resource
{
    public static T Read<T>(string name) => JsonSerializer.Deserialize<T>(Text(name), JsonSerializerOptions.Web)!;

    public static string Text(string name)
    {
        using var reader = new StreamReader(typeof(Resource).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }
}
