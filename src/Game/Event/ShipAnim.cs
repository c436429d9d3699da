using Engine;

namespace Game.Event;

/// <summary>A ship in the dock, half finished. The scripts of the story let it be built and wait for the end.</summary>
public sealed class ShipMakeAnim : Component
{
    [Wired] public Clip mainAnim;
    [Wired] Image ship;

    public Clip GetAnim() => mainAnim;

    /// <summary>Sets the picture of the finished ship.</summary>
    public void SetShip(Sprite? picture) => ship.Sprite = picture;
}

/// <summary>What the building shows and sounds like, called by its clip.</summary>
public sealed class ShipAnimTrigger : Component
{
    [Wired] Clip lightAnim, kiraAnim, smokeAnim, hammerAnim;

    public void PlayLight() => lightAnim.Play();
    public void PlayKira() => kiraAnim.Play();
    public void PlaySmoke() => smokeAnim.Play();
    public void PlayHammer() => hammerAnim.Play();
    public void PlaySE(string seName) => SoundManager.Instance.playSE(seName);
}
