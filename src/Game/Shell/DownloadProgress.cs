using Engine;

namespace Game.Shell;

/// <summary>The gauge of a download. It lies over everything and takes all touches.</summary>
public sealed class DownloadProgress : BaseLoading
{
    const float FadeDuration = 0.2f;

    [Wired] Label percentage;
    [Wired] Image progressBar;

    public override void Show(float alpha)
    {
        base.Show(0);
        UpdateProgress(0);
        this.FadeTo(alpha, FadeDuration);
    }

    public override void UpdateProgress(float progress)
    {
        percentage.Text = $"{MathF.Round(progress * 100)}%";
        progressBar.Fill = progress;
    }
}
