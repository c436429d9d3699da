using Engine;

namespace Game.MainScreen;

/// <summary>An amount that counts up or down to what it has become, and beats once when it is there.</summary>
sealed class RunningNumber(Label label, int limit)
{
    const float RunTime = 0.5f, BeatTime = 0.15f, Beat = 1.12f;

    int? aim;
    float shown;
    Sequence? run;

    public void Show(int number)
    {
        if (number == aim) return;
        bool isFirst = aim is null;
        aim = number;
        run?.Kill();
        label.Object.Scale = new(1);
        if (isFirst) Write(number);
        else run = new Sequence(label)
            .Append(label.Number(shown, number, RunTime, Write))
            .Append(label.ScaleTo(Beat, BeatTime / 2)).Append(label.ScaleTo(1, BeatTime / 2));
    }

    void Write(float number)
    {
        shown = number;
        label.Text = Pro.FromNumberToStringWithLimit(number == aim ? aim.Value : (int)number, limit);
    }
}
