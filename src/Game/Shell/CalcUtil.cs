using System.Numerics;

namespace Game.Shell;

/// <summary>Sums that stop at the limits of their type in place of wrapping. True: a limit was hit.</summary>
public static class CalcUtil
{
    public static bool SafeAdd(int left, int right, out int result) => Clamp((long)left + right, out result);
    public static bool SafeSub(int left, int right, out int result) => Clamp((long)left - right, out result);
    public static bool SafeAdd(long left, long right, out long result) => Clamp((Int128)left + right, out result);
    public static bool SafeSub(long left, long right, out long result) => Clamp((Int128)left - right, out result);

    static bool Clamp<TWide, T>(TWide exact, out T result)
        where TWide : IBinaryInteger<TWide>
        where T : IBinaryInteger<T>
    {
        result = T.CreateSaturating(exact);
        return TWide.CreateTruncating(result) != exact;
    }
}
