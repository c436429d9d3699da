using System.Text.RegularExpressions;

namespace Game.Server;

/// <summary>Replaces the account's secrets in an address or an answer with stars, for logs and windows.</summary>
static partial class Secrets
{
    public static string Mask(string text) => Values().Replace(text, "***");

    [GeneratedRegex("""
        (?<=[?&](?:user_hash|sys_hash|dev_hash|password|key|token|old_token|registration_id)=)[^&\s"]+|(?<="(?:user_hash|sys_hash)"\s*:\s*")[^"]+
        """)]
    private static partial Regex Values();
}
