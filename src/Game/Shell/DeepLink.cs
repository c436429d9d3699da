namespace Game.Shell;

/// <summary>A link that opens the game, such as "hl-reelo://feeding?friend=…".</summary>
public sealed record DeepLink(string Host, IReadOnlyDictionary<string, string> Params)
{
    public const string Scheme = "hl-reelo://";

    /// <summary>
    /// What stands between the first "?" and the next: pairs, the first of a name counting; or values alone, which are
    /// named "0", "1" and so on.
    /// </summary>
    public static DeepLink Parse(string url)
    {
        string[] parts = url.Split('?');
        string query = parts.Length > 1 ? parts[1] : "";
        Dictionary<string, string> found = [];
        if (query.Contains('='))
        {
            foreach (string item in query.Split('&'))
                if (item.Split('=') is [var key, var value, ..]) found.TryAdd(key, value);
        }
        else if (query != "")
        {
            foreach (string value in query.Split('&')) found.Add($"{found.Count}", value);
        }
        return new(parts[0].Replace(Scheme, ""), found);
    }
}
