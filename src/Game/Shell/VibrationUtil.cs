using Engine;
using Game.Server;

namespace Game.Shell;

/// <summary>What the player feels in his hand. A desktop cannot shake, so the picture does, unless he has switched that off.</summary>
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

    public static void Vibrate(VibrationPattern pattern)
    {
        if (IsEnableVibration && pattern is not VibrationPattern.None) Camera.Main.Hand.Shake(0.3f, strength: 8, times: 6);
    }
}
