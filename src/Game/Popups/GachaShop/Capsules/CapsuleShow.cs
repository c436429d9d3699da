using Engine;
using Game.Save;

namespace Game.Popups.GachaShop;

/// <summary>What a machine on the map does when it has been paid: it swells, rattles and throws up a capsule. A tap hurries it.</summary>
public sealed class CapsuleShow : Component
{
    const float Hurried = 5;

    [Wired] CapsuleMachine machine;
    [Wired] Image capsule, cup;

    Clip Clip => Object.Get<Clip>()!;

    public bool IsPlaying => Clip.IsPlaying;

    public void Play()
    {
        int colour = PremiumGachaAnimPop.AnyColour();
        machine.SetKind(UserGachaData.Instance.SelectedCategory);
        (capsule.Sprite, cup.Sprite) = (Content.Sprite($"capsule{colour}"), Content.Sprite($"capsuleOpen{colour}"));
        Clip.Play();
    }

    protected override void Step()
    {
        if (Input.Phase is Phase.Began || Input.Pressed(Key.Space) || Input.Pressed(Key.Enter)) Clip.Speed = Hurried;
    }

    // Called by the clip

    void Turn() => machine.Turn();

    void Spill()
    {
        if (UserGachaData.Instance.IsSelected10Ren) machine.Spill();
    }
}
