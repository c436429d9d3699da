using Engine;

namespace Game.World;

/// <summary>One kind of weather: small pictures in the air, and a tint over the whole view.</summary>
public sealed class WeatherParticle : Component
{
    /// <summary>The emitter; null for a weather that is a tint alone.</summary>
    public Emitter? m_particle;

    /// <summary>Where its drops land; null unless it rains.</summary>
    public RainRings? m_rings;

    public Image m_base = null!;

    Color m_color;
    float m_rate;
    bool initFlag;
    Tween? m_sequence;

    /// <summary>Notes the weather's full tint, and hides it.</summary>
    public void Init()
    {
        if (initFlag) return;
        initFlag = true;
        Active = false;
        (m_color, m_base.Color) = (m_base.Color, Color.Clear);
        if (m_particle is not null) m_rate = m_particle.Rate;
    }

    public void SetRate(float rate)
    {
        if (m_particle is not null) m_particle.Rate = m_rate * rate;
    }

    public Color GetBaseColor() => m_color;

    /// <param name="alphaChangeFlg">Another weather fades out at the same time: until the end this one has half its strength.</param>
    public void Play(float fade, bool alphaChangeFlg)
    {
        Active = true;
        m_particle?.Play();
        m_rings?.IsRaining = true;
        TintTo(alphaChangeFlg ? Half(m_color) : m_color, fade, () => m_base.Color = m_color);
    }

    /// <summary>Fades the weather out; particles that are in the air still come down.</summary>
    public void Stop(float fade) => Fade(m_base.Color with { A = 0 }, fade);

    /// <summary>Fades into the tint of the weather that follows.</summary>
    public void StopColor(float fade, Color color) => Fade(Half(color), fade);

    void Fade(Color color, float fade)
    {
        m_particle?.Stop();
        m_rings?.IsRaining = false;
        TintTo(color, fade, () =>
        {
            m_base.Color = Color.Clear;
            Active = false;
            SetRate(1);
        });
    }

    void TintTo(Color color, float fade, Action end)
    {
        m_sequence?.Kill();
        if (fade > 0) m_sequence = m_base.ColorTo(color, fade).OnEnd(end);
        else end();
    }

    static Color Half(Color color) => color with { A = color.A / 2 };
}
