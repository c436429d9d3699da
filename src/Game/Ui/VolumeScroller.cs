using System.Globalization;
using Engine;

namespace Game.Ui;

/// <summary>A slider for a loudness, which is heard while it moves.</summary>
public sealed class VolumeScroller : Component
{
    [Wired] Label volumeNum;
    [Wired] GameObject cursor;
    [Wired] GameObject baseLine;
    [Wired] GameObject touchArea;

    SoundVolume sound = new();

    public void SetVolume(SoundVolume sound)
    {
        this.sound = sound;
        cursor.X = (sound.vol - 0.5f) * baseLine.Size.X;
        ShowNumber();
    }

    public float GetVolume() => sound.vol;

    protected override void Awake()
    {
        MyClickManager.Instance.addEventListenerDown(touchArea, Move);
        MyClickManager.Instance.addEventListenerMove(touchArea, Move);
        // The finger may slide off the line and still move the knob.
        MyClickManager.Instance.addEventListenerOut(touchArea, Move);
    }

    void Move(MouseEvent e)
    {
        float half = baseLine.Size.X / 2;
        cursor.X = Math.Clamp(e.x - baseLine.World.X, -half, half);
        sound.vol = cursor.X / baseLine.Size.X + 0.5f;
        ShowNumber();
    }

    void ShowNumber() => volumeNum.Text = MathF.Round(sound.vol * 100).ToString(CultureInfo.InvariantCulture);
}
