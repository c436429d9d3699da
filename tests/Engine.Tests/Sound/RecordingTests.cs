/*
 * Records sounds to a WAV file while the loop steps, then checks the samples. Record starts the
 * recording, runs the given play, closes the file and returns the left channel. Each step yields
 * FramesAStep frames, so places in the sound are counted in steps. Loudest and Steepest measure
 * from the first step given up to, but not including, the last.
 */
using Engine.Synthesis;

namespace Engine.Tests;

public sealed class RecordingTests : Stage
{
    const int FramesAStep = Basics.Rate / 60;

    readonly string file = Path.GetTempFileName();

    public RecordingTests() => Content.FindRoots();

    [Fact]
    public void The_same_play_gives_the_same_file()
    {
        byte[] first = Bytes(), second = Bytes();
        // A header of 44 bytes, then 30 + 60 steps of frames, each with two channels of 16 bits.
        Assert.Equal(44 + 90 * FramesAStep * 4, first.Length);
        Assert.Equal(first, second);

        byte[] Bytes()
        {
            Record(() =>
            {
                var (music, effect) = (Source("bgm09_battle_1014213"), Source("SE12_crit"));
                music.Play();
                Steps(30);
                effect.Play();
                Steps(60);
            });
            return File.ReadAllBytes(file);
        }
    }

    [Fact]
    public void Sound_begins_in_the_step_of_its_call_and_stops_without_a_click()
    {
        float[] heard = Record(() =>
        {
            var rain = Source("SE110_alert");
            Steps(10);
            rain.Play();
            Steps(20);
            rain.Volume = 0.2f;
            Steps(20);
            rain.Stop();
            Steps(40);
        });
        Assert.Equal(0, Loudest(heard, 0, 10));
        Assert.True(Loudest(heard, 10, 11) > 0.001);
        // At a volume of 0.2 the sound must stay below a quarter. Steps 30 and 31 are left out,
        // which gives the change time to settle.
        Assert.True(Loudest(heard, 32, 50) < Loudest(heard, 12, 30) * 0.25);
        // An ambience dies away.
        Assert.True(Loudest(heard, 60, 70) > 0.001);
        // Stopped at step 50, the sound must be gone 26 steps later.
        Assert.Equal(0, Loudest(heard, 76, 90));
        // No change is steeper than the sound itself.
        Assert.True(Steepest(heard, 30, 90) <= Steepest(heard, 12, 30) * 1.05);
    }

    [Theory]
    [InlineData(0f, 2)]
    [InlineData(0.6f, 37)]
    public void Music_ends_at_once_or_dies_away(float seconds, int steps)
    {
        float[] heard = Record(() =>
        {
            var music = Source("bgm09_battle_1014213");
            music.Play();
            Steps(60);
            music.Stop(seconds);
            // The source counts as stopped at once, even while its sound is still dying away.
            Assert.False(music.IsPlaying);
            Steps(60);
        });
        // 0.6 seconds are 36 steps, with one to spare. In the short case this span would lie
        // before the stop and prove nothing.
        if (steps > 10) Assert.True(Loudest(heard, 60 + steps - 10, 60 + steps - 5) > 0.001);
        Assert.Equal(0, Loudest(heard, 60 + steps, 120));
    }

    [Fact]
    public void Rounds_of_an_ambience_join_without_a_gap()
    {
        float[] polled = Record(() =>
        {
            var rain = Source("SE110_alert");
            for (int i = 0; i < 240; i++)
            {
                // Asked once a step, yet the new round must join at the very sample where Loop
                // joins it.
                if (!rain.IsPlaying) rain.Play();
                Steps(1);
            }
        });
        float[] looped = Record(() =>
        {
            var rain = Source("SE110_alert");
            rain.Loop = true;
            rain.Play();
            Steps(240);
        });
        Assert.Equal(looped, polled);
    }

    static SoundSource Source(string name) => new() { Clip = Content.Sound(name) };

    /// <summary>What was heard on the left.</summary>
    float[] Record(Action play)
    {
        Sound.Record(file);
        play();
        // The file has to be finished before it is read back.
        Sound.Close();
        return [.. WavFile.Read(file).Where((_, i) => i % 2 == 0)];
    }

    static float Loudest(float[] heard, int fromStep, int toStep) =>
        heard[(fromStep * FramesAStep)..(toStep * FramesAStep)].Max(MathF.Abs);

    /// <summary>
    /// Begins with the second sample of the span, so that the one compared with it belongs to the
    /// span too.
    /// </summary>
    static float Steepest(float[] heard, int fromStep, int toStep) =>
        Enumerable.Range(fromStep * FramesAStep + 1, (toStep - fromStep) * FramesAStep - 1).Max(i => MathF.Abs(heard[i] - heard[i - 1]));
}
