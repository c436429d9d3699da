using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Battle;

/// <summary>Asks at a floor's way out whether the player leaves the mine.</summary>
public class MiningQuitPop : PopBase
{
    public const int BtnLeave = 2;

    [Wired] Label titleText;

    public void SetInitData(int floor) => titleText.Text = $"{GAME_DEF.MINING_QUIT_TEXT_1}{floor}{GAME_DEF.MINING_QUIT_TEXT_2}";

    protected override void Init() => SetButtons(BtnClose, BtnLeave);
}

/// <summary>Asks a player who gives up a lost fight whether he leaves the mine.</summary>
public sealed class MiningQuitKakuninPop : MiningQuitPop;

/// <summary>Offers another try after losing to a stone.</summary>
public sealed class MiningRetryPop : RetryPop
{
    [Wired] Image hammerImage;

    public override (DiaUse Price, string Notice, AdErrorPop.AdState Fight) Terms => (DiaUse.MiningRetry, "MiningRetryAd", AdErrorPop.AdState.Mining);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        hammerImage.Sprite = Content.Sprite($"{UserData.Instance.systemData.GetHammerSkinID()}_a");
        base.Open(willCloseCallback, didCloseCallback);
    }
}

/// <summary>Mining has made the player stronger. It can be closed when he has seen by how much.</summary>
public sealed class MiningHpUpPop : PopBase
{
    const float BoardRise = 15;

    [Wired] Label hpBefore, hpAfter, playerName;
    [Wired] Group boadCg, tapAlpha;
    [Wired] TapAnim tapAnim;
    [Wired] PlayerFigure figure;

    float boadPos;
    Tween? animSeq;

    public void SetInitData(int afterHp, int add) => (hpBefore.Text, hpAfter.Text) = ($"{afterHp - add}", $"{afterHp}");

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        var looks = UserData.Instance.systemData;
        playerName.Text = Label.Plain(looks.GetPlayerName());
        figure.Wear(looks.GetBodySkinID());
        (boadCg.Alpha, tapAlpha.Alpha, boadCg.Object.Y) = (0, 0, boadPos - BoardRise);
        SoundManager.Instance.playSE(GAME_DEF.SE_9_STATEUP);
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init()
    {
        base.Init();
        boadPos = boadCg.Object.Y;
    }

    protected override void Opened()
    {
        figure.Greet();
        animSeq?.Kill();
        animSeq = new Sequence(this)
            .Insert(0.25f, boadCg.MoveYTo(boadPos, 0.5f)).Insert(0.25f, boadCg.FadeTo(1, 0.3f))
            .Append(tapAlpha.FadeTo(1, 0.1f))
            .Call(() =>
            {
                tapAnim.StartTapAnim();
                base.Opened();
            });
    }
}
