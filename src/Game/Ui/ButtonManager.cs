using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>
/// Buttons that sound, repeat while they are held, or give way when the finger begins to drag the list below them.
/// Others listen to <see cref="MyClickManager"/> directly.
/// </summary>
public static class ButtonManager
{
    /// <param name="seName">Sounds with every call; empty: silent.</param>
    /// <param name="key">From 1 on: tells this button from others with the same callback.</param>
    public static void AddEventListener(GameObject obj, Action<MouseEvent> callback, string seName = GAME_DEF.SE_18_OK, int key = -1)
    {
        var clicks = MyClickManager.Instance;
        var param = obj.GetOrAdd<ButtonParam>();
        (param.Callback, param.SeName) = (callback, seName);
        clicks.addEventListenerDownUp(obj, param.OnBtn, param.OffBtn);
        clicks.addEventListenerOut(obj, param.OutBtn);
        clicks.addEventListenerMove(obj, param.MoveBtn);
        if (key >= 1) clicks.setKey(obj, key);
    }

    /// <param name="value">The square of the distance that the pointer may move before the press is given up.</param>
    public static void SetLimitDistance(GameObject obj, float value) => obj.Get<ButtonParam>()?.LimitDistance = value;

    /// <summary>Makes a held button repeat: first after so many seconds, then faster and faster.</summary>
    public static void SetInterval(GameObject obj, float seconds) => obj.Get<ButtonParam>()?.Interval = seconds;
}

/// <summary>What <see cref="ButtonManager"/> knows of a button.</summary>
sealed class ButtonParam : Component
{
    const float MinInterval = 0.1f;

    Vector2 startPos, curPos;
    double lastActTime;
    int actCount;
    bool pressingFlag;

    public Action<MouseEvent> Callback = null!;
    public string SeName = "";
    public float LimitDistance, Interval;

    public void OnBtn(MouseEvent e)
    {
        (pressingFlag, actCount) = (true, 1);
        lastActTime = Clock.Now;
        startPos = curPos = new(e.x, e.y);
    }

    public void MoveBtn(MouseEvent e) => curPos = new(e.x, e.y);

    /// <summary>The pointer has left the button: coming back is no press.</summary>
    public void OutBtn(MouseEvent _) => pressingFlag = false;

    public void OffBtn(MouseEvent e)
    {
        if (pressingFlag) Act(e);
        pressingFlag = false;
    }

    protected override void OnDisable() => pressingFlag = false;

    protected override void Step()
    {
        if (!pressingFlag) return;
        if (LimitDistance > 0 && Vector2.DistanceSquared(curPos, startPos) > LimitDistance) pressingFlag = false;
        if (!pressingFlag || Interval <= 0) return;
        float wait = Math.Max(MinInterval, Math.Min(Interval, MathF.Pow(Interval, actCount)));
        if (Clock.Now - lastActTime < wait - Clock.Delta / 2) return;          // the nearest step
        Act(new(0, 0, Object));
        lastActTime = Clock.Now;
        actCount++;
    }

    void Act(MouseEvent e)
    {
        if (SeName != "") SoundManager.Instance.playSE(SeName);
        Callback(e);
    }
}
