using Engine;

namespace Game.Battle;

/// <summary>A rice ball that takes one bad tap for the player.</summary>
public sealed class Onigiri : Component
{
    const string Clip = "Onigiri";

    /// <summary>The clip begins with a rest; a hit does not wait for that.</summary>
    const float ClipStart = 0.4f;

    [Wired] GameObject m_use, m_used;
    [Wired] Clip m_useAnime;

    /// <summary>The rice ball has absorbed its tap.</summary>
    public bool IsUse { get; private set; }

    public void Init()
    {
        Active = m_use.Active = true;
        m_used.Active = m_useAnime.Active = IsUse = false;
    }

    public void StartAnime()
    {
        IsUse = m_used.Active = m_useAnime.Active = true;
        m_use.Active = false;
        m_useAnime.Play(Clip, ClipStart);
    }
}
