using Engine;

namespace Game.Shell;

/// <summary>A few words that come, can be read, and go by themselves. They take no touches.</summary>
public sealed class PassingNote : Component
{
    const float MoveSeconds = 0.25f, ReadSeconds = 2.6f, LetterSeconds = 0.15f, Way = 40;

    static PassingNote? last;

    [Wired] Label text;

    Tween? course;

    public static void Show(string words)
    {
        last.Alive()?.Object.Destroy();
        last = Content.Make(nameof(PassingNote), SceneController.Instance.currentScene?.adLayer)?.Get<PassingNote>();
        last?.Say(words);
    }

    /// <summary>Lets the words go at once, before they lie over a window or a talk that begins.</summary>
    public static void MakeWay()
    {
        if (last.Alive() is not { } note) return;
        last = null;
        note.course?.Kill();
        new Sequence(note).Append(note.FadeTo(0, MoveSeconds)).Call(note.Object.Destroy);
    }

    void Say(string words)
    {
        text.Text = words;
        Object.Get<Group>()!.Alpha = 0;
        Object.Y += Way;
        course = new Sequence(this)
            .Append(this.MoveYBy(-Way, MoveSeconds)).Join(this.FadeTo(1, MoveSeconds))
            .Pause(Math.Max(ReadSeconds, LetterSeconds * words.Length))
            .Append(this.FadeTo(0, MoveSeconds))
            .Call(Object.Destroy);
    }
}
