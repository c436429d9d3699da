/*
 * Runs ten things over the same way in the same time, each with another easing curve, so that the
 * curves can be compared. Lane builds track, name and thing for a runner; Race counts down, starts
 * a Sequence for each and waits until they are over.
 */
using Engine;

namespace Play.TestScenes;

/// <summary>A race of curves: each thing crosses the water by its own, a routine gives the start and calls who arrives.</summary>
sealed class TestMotion : Component
{
    /// <summary>
    /// The place in this list sets the lane and also finds the curve again in Race.
    /// </summary>
    static readonly (string Name, Func<float, float> Curve, string Look)[] runners =
    [
        ("Linear", Ease.Linear, "thing-bag"),
        ("OutQuad", Ease.OutQuad, "thing-shirt"),
        ("InSine", Ease.InSine, "thing-book"),
        ("InCubic", Ease.InCubic, "thing-sofa"),
        ("InExpo", Ease.InExpo, "thing-horn"),
        ("InOutQuart", Ease.InOutQuart, "thing-camera"),
        ("InOutQuint", Ease.InOutQuint, "thing-medal"),
        ("OutQuint", Ease.OutQuint, "thing-map"),
        ("OutCirc", Ease.OutCirc, "thing-capsule"),
        ("OutBack", Ease.OutBack, "thing-heart"),
    ];

    [Wired] Label sign = null!;
    [Wired] GameObject lanes = null!;

    protected override void Start() => Run(Race());

    IEnumerator<Wait> Race()
    {
        // Made into a list at once: a lazy query would build the lanes anew each time it is read.
        var starters = runners.Select(Lane).ToList();
        foreach (string word in (string[])["3", "2", "1"])
        {
            sign.Text = word;
            sign.Object.Scale = new(1.6f);
            yield return sign.ScaleTo(1, 0.3f);
        }
        sign.Text = "スタート！";
        var races = starters.Select((o, i) => new Sequence(o)
            .Append(o.MoveXTo(230, 2).Ease(runners[i].Curve))
            .Append(o.Hop(24, 0.3f))).ToList();
        // Each run takes 2 seconds and a hop of 0.3, so they end together, whatever the curve.
        yield return Wait.Until(() => races.TrueForAll(r => r.IsOver));
        sign.Text = "みんな、いっしょについた";
        // Each starts 0.05 seconds after the one above it, the tenth at 0.45, which makes a wave.
        foreach (var o in starters) o.MoveYBy(8, 0.4f).Delay(0.05f * starters.IndexOf(o)).Swing(4);
    }

    GameObject Lane((string Name, Func<float, float> Curve, string Look) runner, int number)
    {
        // From 330 at the top down to 330 - 684 = -354 for the tenth.
        float y = 330 - 76 * number;
        var track = new GameObject("Track", lanes) { Anchored = new(0, y - 34), Size = new(560, 2) };
        track.Add<Image>().Sprite = Content.Sprite("line");
        var name = new GameObject("Name", lanes) { Anchored = new(0, y), Size = new(300, 30) }.Add<Label>();
        (name.Text, name.FontSize, name.Alpha, name.Color) = (runner.Name, 20, 0.6f, Color.Parse("#0F204A"));
        var o = new GameObject(runner.Name, lanes) { Anchored = new(-230, y) };
        o.Add<Image>().Sprite = Content.Sprite(runner.Look);
        return o;
    }
}
