using System.Numerics;
using Engine;

namespace Game.Battle;

// The staging of the card, and how the player cuts it short.
public sealed partial class TuriResultPop
{
    const float FrameTime = 0.25f, GlideTime = 0.7f, ShineAt = 1, RaysTurn = 6, FishFrame = 0.5f;

    /// <summary>The player has a moment to look before a tap can close the card.</summary>
    const float ClosableAfter = 1;

    const float HopHeight = 10, HopTime = 0.2f, HopPause = 2;
    const float FadeTime = 0.2f, RiseTime = 0.3f, DiveTime = 0.6f, RiseHeight = 100, RiseScale = 0.6f;
    const int Turns = 3;

    /// <summary>Where the fish comes from, measured from its place.</summary>
    static readonly Vector2 pos1 = new(600, 300);

    Vector2 defPos, framePos, getPos;
    float[] letters = [];
    int shownLv;

    Sequence? resultSequence, expSequence, buttonSeq;
    Tween? animSequence, fishSeq, raysSeq;

    GameObject[] Letters => [n, e, w, ext];

    void InitMotion()
    {
        (defPos, framePos, getPos) = (fishImage.Object.Anchored, frame!.Anchored, getUI.Anchored);
        letters = [.. Letters.Select(letter => letter.Y)];
        foreach (var part in (GameObject[])[getUI, lastFadeObj, closeRect, btnObj, hikari]) part.GetOrAdd<Group>();
    }

    protected override void OpenAnim()
    {
        EndMotion();
        bg!.Get<Group>()!.Alpha = frame!.Get<Group>()!.Alpha = lastFadeObj.Get<Group>()!.Alpha = 0;
        frame.Anchored = framePos - new Vector2(0, repositionY);
        getUI.Get<Group>()!.Alpha = 1;
        getUI.Anchored = getPos + new Vector2(0, 3 * repositionY);
        (fishImage.Object.Anchored, fishImage.Object.Angle, fishImage.Object.Scale, fishImage.Alpha) = (defPos + pos1, 0, Vector2.One, 1);
        foreach (var button in (GameObject[])[closeRect, btnObj]) (button.Scale, button.Get<Group>()!.Alpha) = (Vector2.Zero, 0);
        skipObj.Active = true;
        turiExpBar.Fill = prePos;
        ShowLevel(preLv);

        expSequence = FillBar();
        resultSequence = new Sequence(this)
            .Insert(0, bg.FadeTo(1, FadeTime))
            .Call(FadeTime, () => SoundManager.Instance.playSE(GAME_DEF.SE_76_ROD3))
            .Insert(FadeTime, frame.FadeTo(1, FrameTime))
            .Insert(FadeTime, frame.MoveYBy(repositionY + expositionY, FadeTime))
            .Insert(FadeTime + FrameTime, frame.MoveYBy(-expositionY, 0.05f))
            .Insert(0, getUI.MoveTo(getPos, FadeTime))
            .Insert(0, fishImage.MoveTo(defPos, GlideTime))
            .Call(GlideTime, NewAnim)
            .Insert(GlideTime, lastFadeObj.FadeTo(1, ShineAt - GlideTime))
            .Call(ShineAt, Shine);
    }

    /// <summary>The player has seen enough: everything stands at once where it would come to stand. Only level-ups are still told.</summary>
    public void AnimSkip()
    {
        if (!skipObj.Active) return;
        resultSequence?.Complete();
        expSequence?.Complete();
        NewAnim();
        EndBar();
        if (addLv > 0) return;
        buttonSeq?.Complete();
        Opened();
    }

    /// <summary>Ends the card's opening; from now on it can be closed.</summary>
    protected override void Opened()
    {
        skipObj.Active = false;
        base.Opened();
    }

    protected override void CloseAnim()
    {
        resultSequence?.Complete();
        buttonSeq?.Complete();
        var away = new Sequence(this).Insert(0, bg!.FadeTo(0, FadeTime)).Insert(0, frame!.FadeTo(0, FadeTime)).Insert(0, getUI.FadeTo(0, FadeTime));
        if (animFlag && Pond is { } pond)
        {
            away.Insert(0, fishImage.MoveTo(pond.World + new Vector2(0, RiseHeight), RiseTime, Space.World))
                .Insert(0, fishImage.ScaleTo(RiseScale, RiseTime))
                .Insert(RiseTime, fishImage.MoveTo(pond.World, DiveTime, Space.World))
                .Insert(RiseTime, fishImage.TurnBy(-360 * Turns, DiveTime))
                .Insert(RiseTime, fishImage.ScaleTo(0, DiveTime).Ease(Ease.InExpo))
                .OnEnd(() => new Sequence(pond).Append(pond.ScaleTo(0.95f, 0.1f)).Append(pond.ScaleTo(1, 0.1f)));
        }
        else away.Insert(0, fishImage.FadeTo(0, FadeTime));
        away.OnEnd(Closed);
        resultSequence = away;
    }

    protected override void Closed()
    {
        EndMotion();
        base.Closed();
    }

    protected override void Step()
    {
        if (expSequence is { IsOver: false }) SetExpText((long)MathF.Round((1 - turiExpBar.Fill) * Save.UserMainData.CalcExp(shownLv)));
    }

    void EndMotion()
    {
        foreach (var running in (Tween?[])[resultSequence, expSequence, buttonSeq, animSequence, fishSeq, raysSeq]) running?.Kill();
        for (int i = 0; i < letters.Length; i++) Letters[i].Y = letters[i];
    }

    /// <summary>Once the catch is on the card: lets it move and shine, and counts up the experience.</summary>
    void Shine()
    {
        raysSeq = hikari.TurnBy(-360, RaysTurn).Ease(Ease.Linear).Loop();
        if (fishSprite.Count > 1)
        {
            int fishAnimCount = 0;
            fishSeq = new Sequence(this).Pause(FishFrame).Call(() => fishImage.Sprite = fishSprite[++fishAnimCount % fishSprite.Count]).Loop();
        }
        SoundManager.Instance.playSE(seName);
        expSequence!.Play();
    }

    /// <summary>Fills the experience bar, level by level.</summary>
    Sequence FillBar()
    {
        Log.Debug($"レベルアップ量は{addLv}");
        var bar = new Sequence(this);
        for (int lv = preLv + 1; lv <= nowLv; lv++)
        {
            int reached = lv;
            bar.Append(turiExpBar.FillTo(1, 1f / addLv)).Call(() =>
            {
                turiExpBar.Fill = 0;
                ShowLevel(reached);
            });
        }
        bar.Append(turiExpBar.FillTo(nowPos, 0.5f)).Call(EndBar).Hold();
        return bar;
    }

    void EndBar()
    {
        ShowLevel(nowLv);
        SetExpText((long)MathF.Round((1 - nowPos) * Save.UserMainData.CalcExp(nowLv)));
        float from = 0;
        buttonSeq = new Sequence(this);
        if (addLv > 0)
        {
            from = 0.5f;
            buttonSeq.Call(from, OpenLevelUp);
        }
        var button = isMystery ? btnObj : closeRect;
        buttonSeq
            .Insert(from, button.ScaleTo(1.05f, 0.3f)).Insert(from + 0.3f, button.ScaleTo(1, 0.1f)).Insert(from + 0.3f, button.FadeTo(1, 0.2f))
            .Call(ClosableAfter, Opened);
    }

    void OpenLevelUp()
    {
        tecUpPop.SetInitData(nowLv, addLv);
        tecUpPop.Open();
    }

    void ShowLevel(int lv)
    {
        shownLv = lv;
        turiTecLv.Text = $"Lv.{lv:#,0}";
    }

    /// <summary>Lets the letters of the "new" mark hop one after the other.</summary>
    void NewAnim()
    {
        animSequence?.Kill();
        if (!newFlag) return;
        var hops = new Sequence(this);
        for (int i = 0; i < letters.Length; i++)
        {
            hops.Insert(i * HopTime, Letters[i].MoveYTo(letters[i] + HopHeight, HopTime));
            hops.Insert((i + 1) * HopTime, Letters[i].MoveYTo(letters[i], HopTime));
        }
        animSequence = hops.Pause(HopPause).Loop();
    }
}
