using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The certificate of somebody who has filled the picture book.</summary>
public sealed class ZukanCompletePop : PopBase
{
    public const int BtnShare = 2;

    const string ShareText = "やった～！生き物図鑑を完成させたよ！\n\n#なみのこ #なみのこ島";

    [Wired] Label nameText, dateText;

    /// <summary>What a shared picture shows: the sheet alone, without confetti and buttons.</summary>
    [Wired] GameObject capArea;

    public void ScreenShot() => Capture.Take(picture => SysUtil.OpenShare(ShareText, picture), only: capArea);

    protected override void Init()
    {
        SetButtons(BtnClose, BtnShare);
        nameText.Text = $"{Label.Plain(UserData.Instance.systemData.GetPlayerName())}さま";
        dateText.Text = GameUtils.DateTimeToString(ServerClock.Now);
    }
}
