using System.Numerics;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Battle;

/// <summary>The player fishes better than before: a new level, with what it brings.</summary>
public sealed class TuriTecPop : PopBase
{
    /// <summary>The level stands in the middle, however many digits it has.</summary>
    const float LvMiddle = 71, HalfDigit = 18;

    const float LightTurn = 5, TitleTilt = 40, LevelDrop = 5, BoardRise = 15;

    [Wired] GameObject lightImage, tecUpRect, rodRect, boadRect, lvRect, tapAlpha;
    [Wired] Image rod;
    [Wired] NumFont font;
    [Wired] Label hpBefore, hpAfter, powerBefore, powerAfter;
    [Wired] TapAnim tapAnim;

    float lvPos, boadPos;
    int beforeLv, afterLv;
    Tween? animSeq, lightSeq;

    public void SetInitData(int lv, int add) => (beforeLv, afterLv) = (lv - add, lv);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        var player = UserData.Instance.mainData;
        font.SetNum(afterLv);
        lvRect.X = LvMiddle - HalfDigit * $"{afterLv}".Length;
        (hpBefore.Text, hpAfter.Text) = ($"{player.CalcMaxHP(beforeLv)}", $"{player.CalcMaxHP(afterLv)}");
        (powerBefore.Text, powerAfter.Text) = ($"{player.CalcPower(beforeLv)}", $"{player.CalcPower(afterLv)}");
        rod.Sprite = Content.Sprite($"{UserData.Instance.systemData.GetRodSkinID()}_イラスト");
        SoundManager.Instance.playSE(GAME_DEF.SE_9_STATEUP);
        Hide();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public override void Close()
    {
        base.Close();
        animSeq?.Kill();
        lightSeq?.Kill();
    }

    protected override void Init()
    {
        foreach (var part in Parts) part.GetOrAdd<Group>();
        (lvPos, boadPos) = (lvRect.Y, boadRect.Y);
        SetButtons(BtnClose);
    }

    /// <summary>Brings the parts in one after the other; only then can the window be closed.</summary>
    protected override void Opened()
    {
        animSeq = new Sequence(this)
            .Insert(0, tecUpRect.TurnTo(0, 0.3f)).Insert(0, tecUpRect.FadeTo(1, 0.3f))
            .Insert(0, rodRect.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Insert(0, rodRect.FadeTo(1, 0.3f))
            .Insert(0.2f, lvRect.MoveYTo(lvPos, 0.3f)).Insert(0.2f, lvRect.FadeTo(1, 0.15f))
            .Insert(0.5f, boadRect.MoveYTo(boadPos, 0.5f)).Insert(0.5f, boadRect.FadeTo(1, 0.3f))
            .Insert(1.5f, tapAlpha.FadeTo(1, 0.1f))
            .Call(1.6f, () =>
            {
                tapAnim.StartTapAnim();
                base.Opened();
            });
        lightSeq = lightImage.TurnBy(-360, LightTurn).Ease(Ease.Linear).Loop();
    }

    GameObject[] Parts => [tecUpRect, rodRect, boadRect, lvRect, tapAlpha];

    void Hide()
    {
        animSeq?.Kill();
        foreach (var part in Parts) part.Get<Group>()!.Alpha = 0;
        tecUpRect.Angle = TitleTilt;
        rodRect.Scale = Vector2.Zero;
        (lvRect.Y, boadRect.Y) = (lvPos + LevelDrop, boadPos - BoardRise);
    }
}
