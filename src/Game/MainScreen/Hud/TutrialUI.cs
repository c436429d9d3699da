using Engine;
using Game.Ui;

namespace Game.MainScreen;

/// <summary>Overlays that dim the screen and point at one of its buttons.</summary>
public sealed class TutrialUI : Component
{
    [Wired] List<TutrialUIAnime> m_uiList;

    public void Init()
    {
        foreach (var overlay in m_uiList) overlay.Active = false;
    }

    /// <param name="type">The overlay's place in the layout; where there is none, nothing happens.</param>
    public void SetUIActive(int type, bool isActive)
    {
        if (isActive) m_uiList.ElementAtOrDefault(type)?.AnimeStart();
        else m_uiList.ElementAtOrDefault(type)?.AnimeEnd();
    }
}

/// <summary>One overlay: the dimming fades in, and its arrow moves.</summary>
public sealed class TutrialUIAnime : Component
{
    const float DimAlpha = 0.5f, DimSeconds = 0.5f;

    [Wired] ArrowAnime m_arrow;
    [Wired] Image m_bg;

    Tween? m_sequence;

    public void AnimeStart()
    {
        Active = true;
        m_arrow.AnimeStart();
        m_sequence?.Kill();
        m_bg.Alpha = 0;
        m_sequence = m_bg.FadeTo(DimAlpha, DimSeconds).Ease(Ease.Linear);
    }

    public void AnimeEnd()
    {
        m_arrow.AnimeEnd();
        Active = false;
    }
}
