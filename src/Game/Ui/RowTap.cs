using Engine;

namespace Game.Ui;

/// <summary>
/// A short touch on something that lies in a list. Whoever holds on or drags means the list, which hears of it too; a key
/// may take its time.
/// </summary>
public static class RowTap
{
    /// <summary>Lets a part of a row press a button of the window around it. A row calls this whenever it is filled.</summary>
    public static void Presses(GameObject part, int button, int row) => Listen(part, () => part.Above<PopBase>()!.PressRow(button, row));

    /// <summary>Sets what a tap on a part does, replacing what it did before.</summary>
    public static void Listen(GameObject part, Action tapped)
    {
        var (from, since) = (0f, double.MinValue);
        MyClickManager.Instance.addEventListenerDownUp(part, e => (from, since) = (e.y, Input.IsByKey ? double.MaxValue : Clock.Now), e =>
        {
            if (Clock.Now - since < GAME_DEF.SCROLL_CLICK_TIME && MathF.Abs(e.y - from) < GAME_DEF.SCROLL_MOVE_Y) tapped();
        });
        MyClickManager.Instance.setIsBubbleEvent(part, true);
    }
}
