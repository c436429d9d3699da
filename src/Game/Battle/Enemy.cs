using System.Numerics;
using Engine;
using Game.Save;

namespace Game.Battle;

/// <summary>What one fights on the map: the shadow of a fish, a stone in the mine.</summary>
public abstract class Enemy : Component
{
    /// <summary>Shows its level while the player uses a radar. It lies in the panel that comes and goes.</summary>
    [Wired] protected Label m_lvText;
    [Wired] protected GameObject m_new;
    [Wired] protected Image m_spriteRenderer;

    protected bool m_initFlg, m_bossFlg, m_destroyFlg = true;
    protected int m_id = 1;
    int m_infoID = -1;

    public int id => m_id;

    /// <summary>The enemy is being fought.</summary>
    public bool IsBattle { get; set; }
    public bool IsBoss => m_bossFlg;

    /// <summary>The enemy is gone from the map, and its object can be reused.</summary>
    public bool IsDestroy => m_destroyFlg;

    /// <param name="fishFlag">Radars find it.</param>
    public void Init(int id, Vector2 startPos, bool fishFlag)
    {
        m_id = id;
        Object.World = startPos;
        IsBattle = m_destroyFlg = m_bossFlg = false;
        SetInfo(fishFlag && UserData.Instance.effectData.IsRadar());
        m_initFlg = true;
    }

    /// <summary>Turns the enemy into another kind, for the story.</summary>
    public void ChangeID(int id) => m_id = id;

    public void SetInfo(bool isShow)
    {
        m_lvText.Object.Parent!.Active = isShow;
        if (!isShow) return;
        m_new.Active = IsNew();
        if (m_id == m_infoID) return;
        m_lvText.Text = $"<size=70%>Lv.</size>{GetEnemyLv()}";
        m_infoID = m_id;
    }

    public abstract int GetEnemyLv();

    /// <summary>Whether the player has never caught or broken this kind.</summary>
    public abstract bool IsNew();
    public abstract float GetSize();

    public virtual void SetPos(Vector2 pos) => Object.World = pos;
    public virtual Vector2 GetPos() => Object.World;
    public virtual void SetMove(Vector2 pos, float sec) { }
    public virtual void EnemyDestroy() => m_destroyFlg = true;

    /// <param name="isReplenish">Another comes in its place.</param>
    public abstract IEnumerator<Wait> EnemyDestroyAnime(bool isEscape, bool isReplenish);
}
