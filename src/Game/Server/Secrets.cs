using System.Text.RegularExpressions;

namespace Game.Server;

/// <summary>What an address or an answer says of the account is for the server alone: logs and windows show stars.</summary>
static partial class Secrets
{
    public static string Mask(string text) => Values().Replace(text, "***");

    [GeneratedRegex("""
        (?<=[?&](?:user_hash|sys_hash|dev_hash|password|key|token|old_token|registration_id)=)[^&\s"]+|(?<="(?:user_hash|sys_hash)"\s*:\s*")[^"]+
        """)]
    private static partial Regex Values();
}
