/*
 * Drives a sound source through play, pause, resume and stop, and counts the game steps until it
 * falls silent. Time passes only through Steps, so playing time is measured in sixtieths of a
 * second and not by the clock. The content roots must be known before a clip is asked for, which
 * the constructor sees to before each test.
 */
namespace Engine.Tests;

public sealed class SoundSourceTests : Stage
{
    readonly SoundSource source = new();

    public SoundSourceTests() => Content.FindRoots();

    [Fact]
    public void What_is_not_there_is_silent()
    {
        source.Clip = Content.Sound("SE00_nothing");
        source.Play();
        source.Pause();
        source.Resume();
        source.Stop();
        Assert.Null(source.Clip);
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData("SE33_message")]
    [InlineData("SE62_door")]
    public void An_effect_plays_for_its_length(string name)
    {
        source.Clip = Content.Sound(name);
        source.Play();
        // A begun step counts whole; the 0.001 keeps a length of, say, 30.0001 steps from becoming
        // 31.
        Assert.Equal((int)Math.Ceiling(source.Clip!.Length * 60 - 0.001), StepsUntilSilent());
    }

    [Fact]
    public void A_pause_does_not_count_and_only_what_was_paused_resumes()
    {
        source.Clip = Content.Sound("SE62_door");
        source.Play();
        int whole = StepsUntilSilent();

        // The clip has run out, so nothing is paused that could resume.
        source.Resume();
        Assert.False(source.IsPlaying);
        source.Play();
        Steps(10);
        source.Pause();
        Assert.False(source.IsPlaying);
        Steps(500);
        source.Resume();
        Assert.Equal(whole - 10, StepsUntilSilent());

        source.Play();
        source.Pause();
        // Stop drops the pause too, so the resume after it does nothing.
        source.Stop();
        source.Resume();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_loop_ends_when_it_is_stopped_or_gets_another_clip()
    {
        source.Loop = true;
        source.Clip = Content.Sound("SE33_message");
        source.Play();
        Steps(1000);
        Assert.True(source.IsPlaying);
        source.Clip = Content.Sound("SE18_ok");
        Assert.False(source.IsPlaying);
    }

    /// <summary>
    /// Returns only once the source is silent, so it must not be called on a loop.
    /// </summary>
    int StepsUntilSilent()
    {
        int steps = 0;
        for (; source.IsPlaying; steps++) Steps(1);
        return steps;
    }
}
