using Game.Server;

namespace Game.Shell;

/// <summary>A desktop has nothing that could shake; the player's wish is kept all the same, for a save that moves on.</summary>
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

    public static void Vibrate(VibrationPattern pattern) { }
}
