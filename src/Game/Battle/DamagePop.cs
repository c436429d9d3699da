using Engine;
using Game.Ui;

namespace Game.Battle;

/// <summary>What a tap took from one side, in large digits.</summary>
public sealed class DamagePop : Component
{
    [Wired] Clip m_anime;
    [Wired] NumFont m_criticalFont, m_damageFont;

    /// <summary>The damage that was shown last.</summary>
    public int Shown { get; private set; }

    public void Show(int damage, bool isCritical)
    {
        Shown = damage;
        m_criticalFont.Active = isCritical;
        m_damageFont.Active = !isCritical;
        (isCritical ? m_criticalFont : m_damageFont).SetNum(damage);
        m_anime.Active = true;
        m_anime.Play();
    }

    protected override void Awake() => m_anime.Active = false;
}
