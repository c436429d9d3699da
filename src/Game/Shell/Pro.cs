using System.Globalization;

namespace Game.Shell;

/// <summary>Numbers as windows show them.</summary>
public static class Pro
{
    /// <summary>"12,345", or the limit with a "＋" for more than that.</summary>
    public static string FromNumberToStringWithLimit(int num, int limit = 999) =>
        Math.Min(num, limit).ToString("#,0", CultureInfo.InvariantCulture) + (num > limit ? "＋" : "");

    /// <summary>Colours the last letter, which is the unit.</summary>
    public static string GetRichTextWithUnit(string valueStr, string unitColor = GAME_DEF.GAUGE_RED) =>
        $"{valueStr[..^1]}<color={unitColor}>{valueStr[^1]}</color>";
}
