using Engine;

namespace Game.Ui;

/// <summary>
/// Shows one of several things: the poses of a figure, the pictures in a balloon. Their numbers stay the same, also
/// when one is taken away.
/// </summary>
public class SwitchObj : Component
{
    [Wired] protected List<GameObject?> m_objList = [];

    /// <summary>Where the next one appears over the last; without it changes are sudden.</summary>
    [Wired] GameObject? m_fade;

    Tween? fading;

    public virtual void Init()
    {
        foreach (var o in m_objList) o?.Active = false;
    }

    /// <param name="idx">Beyond the ends: the first, the last.</param>
    /// <returns>False when there is nothing to show.</returns>
    public bool SwitchDisplay(int idx)
    {
        if (m_objList.Count == 0) return false;
        Init();
        At(idx)?.Active = true;
        return true;
    }

    public bool SwitchDisplayFade(int idx, float sec)
    {
        if (m_fade is null) return SwitchDisplay(idx);
        if (m_objList.Count == 0) return false;
        fading?.Complete(calls: true);
        if (At(idx) is not { } next) return true;
        var home = next.Parent;
        next.SetParent(m_fade);
        next.Active = true;
        m_fade.GetOrAdd<Group>().Alpha = 0;
        m_fade.Active = true;
        fading = m_fade.FadeTo(1, sec).OnEnd(() =>
        {
            next.SetParent(home);
            Init();
            next.Active = true;
            m_fade.Active = false;
        });
        return true;
    }

    /// <returns>The number by which it is shown.</returns>
    public int AddObj(GameObject obj)
    {
        obj.Active = false;
        m_objList.Add(obj);
        return m_objList.Count - 1;
    }

    public void RemoveObj(int idx)
    {
        m_objList[idx]?.Active = false;
        m_objList[idx] = null;
    }

    GameObject? At(int idx) => m_objList[Math.Clamp(idx, 0, m_objList.Count - 1)].Alive();
}
