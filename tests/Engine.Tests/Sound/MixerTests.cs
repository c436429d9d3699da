/*
 * Compares what a live mixer plays with what a recording one gives, and checks the peak of many
 * loud sounds together. The recording mixer has the sound from its first read, while the live one
 * has to be read until it is ready. Both tests load sounds by name, so the constructor finds the
 * content roots first.
 */
using Engine.Synthesis;

namespace Engine.Tests;

public sealed class MixerTests
{
    public MixerTests() => Content.FindRoots();

    [Theory]
    [InlineData("bgm01_main_221080")]
    [InlineData("SE17_fanfare")]
    public void A_speaker_hears_what_a_recording_holds_from_its_first_sample(string name)
    {
        var recorded = new float[MusicAhead.Ahead];
        var recorder = new Mixer(live: false);
        recorder.Start(Content.Sound(name)!, loop: true, 1);
        recorder.Read(recorded);

        // A speaker does not wait: until the sound is ready, it gets silence.
        var mixer = new Mixer(live: true);
        var voice = mixer.Start(Content.Sound(name)!, loop: true, 1);
        var heard = new float[MusicAhead.Ahead];
        // Silence in the sound itself looks like waiting, so the comparison starts at the block
        // holding the first sound: with blocks of 1000 floats, a first sound at 2500 gives 2000.
        int block = Basics.Block * 2, first = recorded.AsSpan().IndexOfAnyExcept(0f) / block * block;
        do
        {
            Thread.Sleep(1);
            mixer.Read(heard.AsSpan(0, block));
        }
        while (heard.AsSpan(0, block).IndexOfAnyExcept(0f) < 0);
        mixer.Read(heard.AsSpan(block, heard.Length - first - block));
        voice.End();
        Assert.Equal(recorded[first..], heard[..^first]);
    }

    [Fact]
    public void Sixteen_loud_sounds_together_do_not_clip()
    {
        var mixer = new Mixer(live: false);
        for (int i = 0; i < 16; i++) mixer.Start(Content.Sound("SE78_den")!, loop: false, 1);
        var heard = new float[Basics.Rate];
        mixer.Read(heard);
        // The lower bound makes sure the peak is not kept down by making everything quiet.
        Assert.InRange(heard.Max(MathF.Abs), 0.5f, 0.985f);
    }
}
