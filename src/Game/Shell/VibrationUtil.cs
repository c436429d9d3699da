using System.Diagnostics.CodeAnalysis;
using Game.Server;

namespace Game.Shell;

/// <summary>The vibration setting. A desktop cannot shake, but the setting is kept for a save that moves to another device.</summary>
public static class VibrationUtil
{
    const string Setting = "Vibration";

    public static bool IsEnableVibration
    {
        get => Settings.Get(Setting, true);
        set
        {
            Settings.Set(Setting, value);
            Settings.Save();
        }
    }

    [SuppressMessage("Style", "IDE0060", Justification = "No device shakes yet; callers say how it should.")]
    public static void Vibrate(VibrationPattern pattern) { }
}
