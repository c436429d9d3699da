using Engine;

namespace Game.Battle;

/// <summary>One side's HP: a gauge, and under it a second one that follows more slowly, so that one sees what a hit took.</summary>
public class BattleStatus : Component
{
    /// <summary>Part of the gauge that shows at least while the side lives, and part from which on it is in danger.</summary>
    const float Sliver = 0.05f, Danger = 0.1f;

    /// <summary>Seconds in which the trailing gauge closes most of the gap.</summary>
    const float SPEED = 0.3f;

    static readonly Color LIFE_BLUE = Color.Parse("#32F7FC"), LIFE_RED = Color.Parse("#F42867");

    /// <summary>Colours of the trailing gauge, by hit rank.</summary>
    static readonly Color[] SUB_LIFE_COLOR = [Color.Parse("#169649"), Color.Parse("#FDC937"), Color.Parse("#F42867"), Color.Parse("#169649")];

    [Wired] protected Image m_icon, m_hpGauge;
    [Wired] protected Image? m_subGauge;
    [Wired] protected Label m_lvText;
    [Wired] Label? m_hpText;
    [Wired] Image? m_round;

    HitRank m_hitRank;
    Tween? flinching;
    protected float m_maxHP = 1, m_hp = 1, m_subHP = 1;

    /// <param name="lv">-1: unknown.</param>
    public virtual void Init(int lv, int hpMax)
    {
        SetText(lv == -1 ? "???" : $"Lv.{lv}");
        m_maxHP = m_hp = m_subHP = Math.Max(hpMax, 1);
        DisplayHP();
        DisplaySubHP();
    }

    public void SetHP(float hp, HitRank hitRank)
    {
        m_hitRank = hitRank;
        (m_subHP, m_hp) = (m_hp, hp);
        DisplayHP();
        DisplaySubHP();
    }

    public void SetSubHP()
    {
        m_subHP = m_hp;
        DisplaySubHP();
    }

    /// <summary>One step of the trailing gauge. True: it has arrived.</summary>
    public bool UpdateSubHP()
    {
        if (m_hp == m_subHP) return true;
        m_subHP -= (m_subHP - m_hp) * Clock.Delta / SPEED;
        if (m_hp >= m_subHP - 1) m_subHP = m_hp;
        DisplaySubHP();
        return false;
    }

    /// <summary>Shows that this side has taken damage.</summary>
    public void Flinch()
    {
        flinching?.Complete();
        flinching = this.Shake(0.35f, 9, 5);
    }

    public void SetText(string text) => m_lvText.Text = text;
    public void SetRound(Color color) => m_round?.Color = color;
    public void SetColor(Color color) => m_lvText.Color = color;

    public void SetIcon(Sprite? sprite, float scale)
    {
        if (sprite is null) return;
        m_icon.Sprite = sprite;
        m_icon.SetNativeSize();
        m_icon.Object.Scale = new(scale);
    }

    protected virtual void DisplayHP()
    {
        float part = m_hp / m_maxHP;
        if (m_hp > 0) part = Math.Max(part, Sliver);
        m_hpGauge.Fill = part;
        m_hpGauge.Color = part < Danger ? LIFE_RED : LIFE_BLUE;
        m_hpText?.Text = $"{m_hp:0}/{m_maxHP:0}";
    }

    void DisplaySubHP()
    {
        if (m_subGauge is null) return;
        m_subGauge.Active = m_hp != m_subHP;
        m_subGauge.Fill = m_subHP / m_maxHP;
        m_subGauge.Color = SUB_LIFE_COLOR[(int)m_hitRank];
    }
}
