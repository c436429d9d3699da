using Engine;

namespace Game.Ui;

/// <summary>Tells that diamonds or coins have arrived.</summary>
public sealed class DiaCoinGetPop : PopBase
{
    [Wired] Label titleText, messageText, numText;
    [Wired] GameObject diaIcon, coinIcon;

    public void Set(bool isDia, int num, string? title = null, string? message = null)
    {
        titleText.Text = title ?? "受取完了";
        messageText.Text = message ?? $"{(isDia ? GAME_DEF.DIA : GAME_DEF.MONEY)}を受け取りました。";
        numText.Text = MyUtil.numberFormat(num);
        (diaIcon.Active, coinIcon.Active) = (isDia, !isDia);
    }
}
