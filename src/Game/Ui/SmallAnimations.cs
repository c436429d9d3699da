using System.Numerics;
using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>Two rows of clouds, the near one faster. Each row has two halves that follow one another without end.</summary>
public sealed class CloudAnime : Component
{
    const float CLOUD_1_MOVE_X = -20, CLOUD_2_MOVE_X = -10;
    const float CLOUD_1_X = 1700, CLOUD_2_X = 2300;

    [Wired] GameObject m_cloud_1_1;
    [Wired] GameObject m_cloud_1_2;
    [Wired] GameObject m_cloud_2_1;
    [Wired] GameObject m_cloud_2_2;

    protected override void Step()
    {
        Drift(m_cloud_1_1, CLOUD_1_MOVE_X, CLOUD_1_X);
        Drift(m_cloud_1_2, CLOUD_1_MOVE_X, CLOUD_1_X);
        Drift(m_cloud_2_1, CLOUD_2_MOVE_X, CLOUD_2_X);
        Drift(m_cloud_2_2, CLOUD_2_MOVE_X, CLOUD_2_X);
    }

    static void Drift(GameObject cloud, float speed, float width)
    {
        cloud.X += speed * Clock.Delta;
        if (cloud.X < -width) cloud.X += 2 * width;
    }
}

/// <summary>An arrow that goes back and forth.</summary>
public sealed class ArrowAnime : Component
{
    const float Way = -12;

    [Wired] GameObject m_sprite;

    Tween? m_sequence;

    public void AnimeStart()
    {
        AnimeEnd();
        m_sprite.Anchored = default;
        m_sequence = m_sprite.MoveXTo(Way, 1).Ease(Ease.Linear).Swing();
    }

    public void AnimeEnd() => m_sequence?.Kill();

    protected override void OnDisable() => AnimeEnd();
}

/// <summary>An arrow that pushes to the left, again and again.</summary>
public sealed class SlideArrowAnim : Component
{
    const float Way = 20;

    [Wired] GameObject arrowRect;

    Tween? arrowSeq;
    Vector2 basePos;

    public void StartAnim()
    {
        arrowSeq?.Kill();
        arrowRect.Anchored = basePos;
        arrowSeq = new Sequence(this).Append(arrowRect.MoveXBy(-Way, 0.5f)).Append(arrowRect.MoveXBy(Way, 0.8f)).Delay(1).Loop();
    }

    protected override void Awake() => basePos = arrowRect.Anchored;

    protected override void OnDisable() => arrowSeq?.Kill();
}

/// <summary>A hand that taps.</summary>
public sealed class TapAnim : Component
{
    /// <summary>The unit in which the animation's times are given.</summary>
    const float Frame = 1 / 30f;

    [Wired] GameObject handImage;
    [Wired] Image tapImage;
    [Wired] Image circleImage;

    Tween? tapSeq;

    public void StartTapAnim()
    {
        tapSeq?.Kill();
        tapSeq = new Sequence(this)
            .Call(0, Begin)
            .Insert(0, handImage.ScaleTo(0.9f, 8 * Frame)).Insert(0, tapImage.FadeTo(0.3f, 8 * Frame))
            .Insert(8 * Frame, handImage.ScaleTo(1.05f, 7 * Frame))
            .Insert(8 * Frame, tapImage.FadeTo(1, 0.6f)).Insert(8 * Frame, circleImage.ScaleTo(1.2f, 0.6f))
            .Insert(0.5f, handImage.ScaleTo(1, 2 * Frame))
            .Insert(20 * Frame, circleImage.FadeTo(0, 0.2f))
            .Pause(14 * Frame)
            .Loop();
        Begin();
    }

    protected override void OnDisable() => tapSeq?.Kill();

    void Begin()
    {
        handImage.Scale = Vector2.One;
        circleImage.Object.Scale = Vector2.Zero;
        (tapImage.Alpha, circleImage.Alpha) = (1, 0.5f);
    }
}

/// <summary>Something that rises and sinks over a thing, to be noticed.</summary>
public abstract class BobbingIcon : Component
{
    const float Way = 20;

    Tween? iconSeq;
    Vector2? pos;

    protected void Bob(bool isOn)
    {
        pos ??= Object.Anchored;
        iconSeq?.Kill();
        Object.Anchored = pos.Value;
        if (isOn) iconSeq = new Sequence(this).Pause(0.5f).Append(this.MoveYBy(Way, 1)).Pause(1.5f).Append(this.MoveYBy(-Way, 1)).Loop();
    }

    protected override void OnDisable() => iconSeq?.Kill();
}

/// <summary>The mark over the player's own tank.</summary>
public sealed class TankIcon : BobbingIcon
{
    public void SetActive() => Bob(true);
}

/// <summary>The mark over a friend's tank. It moves while the fish there are hungry.</summary>
public sealed class FriendTankIcon : BobbingIcon
{
    const string Hungry = "釣りトモ訪問_エサやり_水槽1", Fed = "釣りトモ訪問_エサやり_水槽2";

    [Wired] Image icon;

    public void SetActive(bool flag)
    {
        icon.Sprite = Content.Sprite(flag ? Hungry : Fed);
        Bob(flag);
    }
}

/// <summary>A stamp flies into the phone when achievements are reached; one stands for all since the last.</summary>
public sealed class NoticeAnimation : Component
{
    [Wired] Image achieveImage;
    [Wired] GameObject frame;
    /// <summary>The phone's button.</summary>
    [Wired] GameObject sumapo;

    Tween? animSeq;

    /// <summary>Set by the scene that has decided to show it, until it is over.</summary>
    public bool animFlag { get; set; }

    public void CheackAnim()
    {
        var achieved = UserData.Instance.achieveData;
        var ready = achieved.GetAnimReadyId();
        if (ready.Count == 0)
        {
            animFlag = false;
            return;
        }
        Reset();
        achieveImage.Sprite = GameMasterData.Instance.achieveData.GetSprite(ready[0]);
        foreach (int id in ready) achieved.CheckAnimFlag(id);
        Play();
    }

    protected override void OnEnable() => Reset();

    protected override void OnDisable() => animSeq?.Complete();

    /// <summary>The stamp goes with the phone, so that it lies over no conversation and no fight.</summary>
    protected override void Step()
    {
        if (animSeq is { IsOver: false } && !sumapo.ActiveInHierarchy) animSeq.Complete();
    }

    void Reset()
    {
        animSeq?.Complete();
        Object.GetOrAdd<Group>().Alpha = 0;
        achieveImage.Alpha = 0;
        achieveImage.Object.Scale = new(0.5f);
    }

    void Play()
    {
        var sound = SoundManager.Instance;
        animSeq = new Sequence(this)
            .Insert(0, sumapo.ScaleTo(0.9f, 0.1f))
            .Insert(0.1f, sumapo.ScaleTo(1, 0.2f)).Insert(0.1f, this.FadeTo(1, 0.2f)).Insert(0.1f, frame.ScaleTo(1.1f, 0.4f))
            .Call(0.1f, () => sound.playSE(GAME_DEF.SE_50_ZISSEKI))
            .Insert(0.5f, frame.ScaleTo(1, 0.06f))
            .Insert(0.7f, achieveImage.FadeTo(1, 0.2f)).Insert(0.7f, achieveImage.ScaleTo(0.2f, 0.5f))
            .Call(0.9f, () => sound.playSE(GAME_DEF.SE_51_HANKO))
            .Insert(1.2f, achieveImage.ScaleTo(0.23f, 0.06f))
            .Insert(3.3f, this.FadeTo(0, 0.3f))
            .Finally(() => animFlag = false);
    }
}
