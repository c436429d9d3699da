using Engine;

namespace Game.Shell;

public enum SIZE_CHANGE { DOWN, UP, BOTH }

/// <summary>Numbers and pictures as windows show them.</summary>
public static class Pro
{
    /// <summary>Fits a picture into a frame in its own shape. DOWN never enlarges it; UP enlarges it until the frame is full.</summary>
    public static void ChangeRectSize(GameObject originRect, GameObject baseRect, SIZE_CHANGE type = SIZE_CHANGE.DOWN)
    {
        var ratio = baseRect.Size / originRect.Size;
        originRect.Size *= type switch
        {
            SIZE_CHANGE.DOWN => Math.Min(1, Math.Min(ratio.X, ratio.Y)),
            SIZE_CHANGE.UP => Math.Max(1, Math.Max(ratio.X, ratio.Y)),
            _ => Math.Min(ratio.X, ratio.Y),
        };
    }

    /// <summary>"12,345", or the limit with a "＋" for more than that.</summary>
    public static string FromNumberToStringWithLimit(int num, int limit = 999) =>
        MyUtil.numberFormat(Math.Min(num, limit)) + (num > limit ? "＋" : "");

    /// <summary>Colours the last letter, which is the unit.</summary>
    public static string GetRichTextWithUnit(string valueStr, string unitColor = GAME_DEF.GAUGE_RED) =>
        $"{valueStr[..^1]}<color={unitColor}>{valueStr[^1]}</color>";
}
