using Engine;

namespace Game.Ads;

/// <summary>A notice of an islander. When it has hung for a while, the reward can be taken.</summary>
public sealed class NoticeCard : Component
{
    const float FadeSeconds = 0.25f, ReadSeconds = 4;

    static int last = -1;

    [Wired] Image ground;
    [Wired] Image figure;
    [Wired] Label title;
    [Wired] Label text;
    [Wired] Image time;
    [Wired] GameObject waiting;
    [Wired] GameObject reward;

    Action<RewardedAdResult>? closed;

    /// <param name="closed">Comes exactly once, also when the scene ends under the card.</param>
    public void Show(Action<RewardedAdResult> closed)
    {
        this.closed = closed;
        Write(Next());
        reward.Active = false;
        time.Fill = 0;
        MyClickManager.Instance.addEventListener(reward, _ => Take());
        Object.Get<Group>()!.Alpha = 0;
        new Sequence(this)
            .Append(this.FadeTo(1, FadeSeconds))
            .Append(time.FillTo(1, ReadSeconds).Ease(Ease.Linear))
            .Call(() => (waiting.Active, reward.Active) = (false, true));
    }

    protected override void OnDestroy() => Close(RewardedAdResult.Canceled);

    void Take()
    {
        SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        Close(RewardedAdResult.Finished);
        Object.Destroy();
    }

    void Close(RewardedAdResult result)
    {
        var told = closed;
        closed = null;
        told?.Invoke(result);
    }

    void Write(string[] notice)
    {
        figure.Sprite = Content.Sprite(notice[0] + "g");
        ground.Sprite = Content.Sprite("catch-back-" + notice[1]);
        title.Text = notice[2];
        text.Text = notice[3].Replace("@@", "\n");
    }

    /// <summary>One after the other, beginning anywhere.</summary>
    static string[] Next()
    {
        string[] rows = Content.Text("notices")!.Split('\n', StringSplitOptions.RemoveEmptyEntries)[1..];
        last = last < 0 ? Chance.Int(0, rows.Length - 1) : (last + 1) % rows.Length;
        return rows[last].Split('\t');
    }
}
