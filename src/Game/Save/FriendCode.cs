using System.Diagnostics.CodeAnalysis;

namespace Game.Save;

/// <summary>
/// The code by which players find each other. It comes from links and from typing, and goes into addresses and saved lists.
/// </summary>
public static class FriendCode
{
    public const int Length = 12;

    public static bool IsValid([NotNullWhen(true)] string? code) => code?.Length == Length && code.All(char.IsAsciiLetterOrDigit);
}
