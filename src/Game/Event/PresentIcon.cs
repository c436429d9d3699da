using Engine;

namespace Game.Event;

/// <summary>Over an islander to whom a present is given: it is pressed in and vanishes.</summary>
public sealed class PresentIcon : Component
{
    const float PUSH_SEC = 0.1f;

    Sequence? m_sequence;

    /// <summary>It never stays: whatever is asked for, it is hidden until it is pressed.</summary>
    public void SetActive(bool isActive)
    {
        m_sequence?.Kill();
        Active = false;
    }

    public void BtnPush()
    {
        m_sequence?.Kill();
        SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        m_sequence = new Sequence(this).Append(this.ScaleTo(0.8f, PUSH_SEC)).Append(this.ScaleTo(1, PUSH_SEC)).Call(() => Active = false);
    }
}
