using Engine;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>Shows a beginner what to press, with a hand that taps or an arrow that slides. It moves whenever it is shown.</summary>
public sealed class TutorialGuideObj : Component
{
    [Wired] TapAnim? anim;
    [Wired] SlideArrowAnim? slide;

    protected override void OnEnable()
    {
        anim?.StartTapAnim();
        slide?.StartAnim();
    }
}
