using Game.Save;

namespace Game.Server;

/// <summary>The settings in the main save table that the server's parts keep.</summary>
static class Settings
{
    const string Prefix = "System.";

    static SaveData Data => MySqlLiteManager.so.data;

    public static bool HasKey(string key) => Data.ContainsKey(Prefix + key);

    public static T Get<T>(string key, T absent) => Data.Get(Prefix + key, absent);

    public static void Set<T>(string key, T value) => Data[Prefix + key] = value;

    public static void Save() => UserData.SaveSoon();
}
