using Engine;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>An upright slider for the scale of a picture. Its knob also follows the wheel.</summary>
public sealed class ZoomSlider : Component
{
    [Wired] GameObject cursor, track, touchArea;

    MultiDraggable md = null!;

    public void Init(MultiDraggable picture)
    {
        md = picture;
        MyClickManager.Instance.addEventListenerDown(touchArea, Move);
        MyClickManager.Instance.addEventListenerMove(touchArea, Move);
        MyClickManager.Instance.addEventListenerOut(touchArea, Move);
    }

    protected override void LateStep() => cursor.Y = ((md.lastScale - md.SCALE_MIN) / (md.SCALE_MAX - md.SCALE_MIN) - 0.5f) * Length;

    /// <summary>The track is a bar that lies on its side.</summary>
    float Length => track.Size.X - cursor.Size.Y / 2;

    void Move(MouseEvent e) => md.setScale(float.Lerp(md.SCALE_MIN, md.SCALE_MAX, (e.y - track.World.Y) / Length + 0.5f));
}
