using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>A deck on the open sea, past which waves run without end.</summary>
public sealed class InsideArea1702 : InsideArea
{
    const float WAVE_SIZE = 4000, MOVE_TIME = 8;

    GameObject wave1 = null!, wave2 = null!, firstWave = null!;
    Sequence? wave1Seq, wave2Seq, firstSeq;

    protected override void Furnish()
    {
        var things = MakeThings();
        things.PutAll();
        (firstWave, wave1, wave2) = (things.AddWave("first"), things.AddWave("1"), things.AddWave("2"));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (firstWave is null) return;
        firstWave.Local = Vector2.Zero;
        firstSeq = Run(firstWave, MOVE_TIME / 2, loops: false);
        wave1.Local = wave2.Local = new(-WAVE_SIZE, 0);
        wave1Seq = Run(wave1, MOVE_TIME, loops: true);
        // half a period behind; the delay ends with the room, so it never starts in an empty one
        wave2Seq = Run(wave2, MOVE_TIME, loops: true, delay: MOVE_TIME / 2);
    }

    protected override void OnDisable()
    {
        foreach (var sequence in (ReadOnlySpan<Sequence?>)[firstSeq, wave1Seq, wave2Seq]) sequence?.Kill();
    }

    static Sequence Run(GameObject wave, float time, bool loops, float delay = 0)
    {
        var sequence = new Sequence(wave).Append(wave.MoveXTo(WAVE_SIZE, time, Space.Local).Ease(Ease.Linear));
        if (loops) sequence.Loop();
        sequence.Delay(delay);
        return sequence;
    }
}
