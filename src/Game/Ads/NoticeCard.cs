using Engine;
using Game.Ui;

namespace Game.Ads;

/// <summary>A notice of an islander. When it has hung for a while, the reward can be taken.</summary>
public sealed class NoticeCard : PopBase
{
    const float ReadSeconds = 4;

    static int last = -1;

    [Wired] Image ground;
    [Wired] Image figure;
    [Wired] Label title;
    [Wired] Label text;
    [Wired] Image time;
    [Wired] GameObject waiting;

    Action<RewardedAdResult>? ended;

    /// <summary>A notice shows, and its caller still waits for the end.</summary>
    public bool IsWatched => ended is not null;

    GameObject Reward => buttons[0];

    /// <param name="ended">Comes exactly once, also when the scene ends under the card.</param>
    public void Show(Action<RewardedAdResult> ended)
    {
        this.ended = ended;
        Write(Next());
        Reward.Active = false;
        time.Fill = 0;
        MyClickManager.Instance.addEventListener(Reward, _ => Take());
        Open();
        time.FillTo(1, ReadSeconds).Ease(Ease.Linear).OnEnd(() => (waiting.Active, Reward.Active) = (false, true));
    }

    protected override void Closed()
    {
        base.Closed();
        Object.Destroy();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        End(RewardedAdResult.Canceled);
    }

    void Take()
    {
        SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        Close();
        End(RewardedAdResult.Finished);
    }

    void End(RewardedAdResult result)
    {
        var told = ended;
        ended = null;
        told?.Invoke(result);
    }

    void Write(string[] notice)
    {
        figure.Sprite = Content.Sprite(notice[0] + "g");
        ground.Sprite = Content.Sprite("catch-back-" + notice[1]);
        title.Text = notice[2];
        text.Text = notice[3].Replace("@@", "\n");
    }

    /// <summary>The next notice: they come in turn, beginning at a random one.</summary>
    static string[] Next()
    {
        string[] rows = Content.Text("notices")!.Split('\n', StringSplitOptions.RemoveEmptyEntries)[1..];
        last = last < 0 ? Chance.Int(0, rows.Length - 1) : (last + 1) % rows.Length;
        return rows[last].Split('\t');
    }
}
