using Engine;

namespace Game.Popups.Aquarium.Tank;

/// <summary>Hours, minutes and seconds until a time of the server's clock.</summary>
public sealed class Countdown : Component
{
    [Wired] Label timeText;

    DateTime nextTime;
    Action? over;
    int shownSeconds;

    /// <param name="onOver">Told once, if the time comes while this shows.</param>
    public void CountTo(DateTime time, Action onOver)
    {
        (nextTime, over, shownSeconds) = (time, onOver, -1);
        Write();
    }

    protected override void Step()
    {
        Write();
        if (shownSeconds > 0 || over is not { } told) return;
        over = null;
        told();
    }

    void Write()
    {
        int left = (int)Math.Max(0, Math.Ceiling((nextTime - ServerClock.Now).TotalSeconds));
        if (left == shownSeconds) return;
        shownSeconds = left;
        timeText.Text = GameUtils.TimeLeftText(left);
    }
}
