using Engine;

namespace Game.Shell;

/// <summary>A few words that come, can be read, and go by themselves. They take no touches.</summary>
public sealed class PassingNote : Component
{
    const float MoveSeconds = 0.25f, ReadSeconds = 2.6f, LetterSeconds = 0.15f, Way = 40;

    static PassingNote? last;

    [Wired] Label text;

    public static void Show(string words)
    {
        last.Alive()?.Object.Destroy();
        last = Content.Make(nameof(PassingNote), SceneController.Instance.currentScene?.adLayer)?.Get<PassingNote>();
        last?.Say(words);
    }

    void Say(string words)
    {
        text.Text = words;
        Object.Get<Group>()!.Alpha = 0;
        Object.Y += Way;
        new Sequence(this)
            .Append(this.MoveYBy(-Way, MoveSeconds)).Join(this.FadeTo(1, MoveSeconds))
            .Pause(Math.Max(ReadSeconds, LetterSeconds * words.Length))
            .Append(this.FadeTo(0, MoveSeconds))
            .Call(Object.Destroy);
    }
}
