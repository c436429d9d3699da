using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A cover over the whole screen. <see cref="FadeOut"/> closes it, <see cref="FadeIn"/> lets one see again.</summary>
public class Fade : Component
{
    [Wired] protected Image m_image;

    protected Sequence? FadeSeq;

    /// <summary>A fade is running.</summary>
    public bool FadeFlag { get; private set; }

    public float FadeAlpha => m_image.Alpha;

    public void Init() => SetAlpha(0);

    // Both fades answer something to wait on for their end.

    public Wait FadeIn(float sec) => Begin(0, sec);
    public Wait FadeOut(float sec) => Begin(1, sec);

    /// <summary>Sets the opacity at once. A fade that runs goes on.</summary>
    public void SetAlpha(float alpha)
    {
        m_image.Alpha = alpha;
        Active = alpha != 0;
    }

    public void SetColor(Color color) => m_image.Color = color;

    Wait Begin(float alpha, float sec)
    {
        FadeSeq?.Kill();
        FadeFlag = Active = true;
        FadeSeq = new Sequence(this).Append(m_image.FadeTo(alpha, sec).Ease(Ease.Linear));
        FadeSeq.Finally(() =>
        {
            FadeFlag = false;
            if (alpha == 0) Active = false;
        });
        return Wait.Until(() => !FadeFlag);
    }
}

/// <summary>A cover with a hole that closes on a point of the world, or opens from it.</summary>
public sealed class UnmaskFade : Fade
{
    [Wired] GameObject m_unmask;

    public void FadeIn(float sec, Vector2 pos, float startScale, float endScale)
    {
        FadeIn(sec);
        MoveHole(sec, pos, startScale, endScale);
    }

    public void FadeOut(float sec, Vector2 pos, float startScale, float endScale)
    {
        FadeOut(sec);
        MoveHole(sec, pos, startScale, endScale);
    }

    void MoveHole(float sec, Vector2 pos, float startScale, float endScale)
    {
        m_unmask.World = Camera.Main.ToCanvas(pos);
        m_unmask.Scale = new(startScale);
        FadeSeq!.Insert(0, m_unmask.ScaleTo(endScale, sec).Ease(Ease.Linear));
    }
}
