using Engine;

namespace Game.MainScreen;

/// <summary>The strip that says what to do next while the player learns the game, with the switch of the guide line.</summary>
public sealed class TutrialQuestUI : Component
{
    /// <summary>How far the panel slides in, and how far it bounces back.</summary>
    const float MOVE_X = 194, BOUNCE_X = -7;

    [Wired] Label questText;
    [Wired] Group cg;
    [Wired] public GameObject guideButton;
    [Wired] Image buttonImage;

    Sequence? animSeq;
    float? standX;
    bool visibleFlag = true;

    public void SetText(string text)
    {
        if (text == questText.Text) return;
        SetFlag(visibleFlag);
        questText.Text = text;
        SoundManager.Instance.playSE(GAME_DEF.SE_10_TUTORIAL);
        OpenAnim();
    }

    /// <summary>Shows whether the guide line is on.</summary>
    public void SetFlag(bool flag)
    {
        visibleFlag = flag;
        buttonImage.Sprite = Content.Sprite(flag ? "チュートリアル_ガイドボタン" : "チュートリアル_ガイドボタン_非");
    }

    /// <summary>Switches the guide line and answers how it is now.</summary>
    public bool GetVisible() => visibleFlag = !visibleFlag;

    void OpenAnim()
    {
        animSeq?.Complete();
        standX ??= Object.X;
        Object.X = standX.Value;
        cg.Alpha = 0;
        animSeq = new Sequence(this).Append(this.MoveXTo(standX.Value + MOVE_X + BOUNCE_X, 0.84f)).Insert(0.28f, cg.FadeTo(1, 0.23f));
    }
}
