namespace Game.Shell;

/// <summary>The system that the game runs on.</summary>
public static class OSInfo
{
    public static bool IsWindows { get; } = OperatingSystem.IsWindows();
    public static bool IsAndroid { get; } = OperatingSystem.IsAndroid();
    public static bool IsIos { get; } = OperatingSystem.IsIOS();
}
