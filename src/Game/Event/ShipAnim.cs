using Engine;

namespace Game.Event;

/// <summary>How a ship is built in the dock. The scripts of the story play it and wait for its end.</summary>
public sealed class ShipMakeAnim : Component
{
    [Wired] public Clip mainAnim;

    public Clip GetAnim() => mainAnim;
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
