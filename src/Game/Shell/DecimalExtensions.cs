using System.Globalization;

namespace Game.Shell;

public static class DecimalExtensions
{
    /// <summary>Rounds; a half goes away from zero.</summary>
    public static decimal RoundCommon(this decimal d, int decimals) => Math.Round(d, decimals, MidpointRounding.AwayFromZero);

    /// <summary>Reads a decimal and rounds it: "2.5" is 3.</summary>
    public static int ConvertStrToInt(this string text) => (int)decimal.Parse(text, CultureInfo.InvariantCulture).RoundCommon(0);
}
