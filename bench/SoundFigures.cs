using System.Diagnostics;
using Engine;
using Engine.Synthesis;

namespace Bench;

/// <summary>What sound costs while a piece of music and five effects are heard.</summary>
static class SoundFigures
{
    const int Seconds = 20;

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        Content.FindRoots();
        yield return ("one piece and five effects, share of a core", "3 %", $"{Share():0.0} %");
        yield return ("from call to sound", "30 ms", Delay() is { } ms ? $"{ms:0} ms" : "no device");
        yield return ("memory held by the largest piece", "5 MB", $"{Memory() / 1e6:0.0} MB");
    }

    /// <summary>The music works on its own thread in the game; here all of it is added up.</summary>
    static double Share()
    {
        string[] effects = ["SE03_reel", "SE12_crit", "SE41_wave", "SE01_basha", "SE72_good"];
        var mixer = new Mixer(live: false);
        mixer.Start(Content.Sound("bgm09_battle_1014213")!, loop: true, 1);
        foreach (string name in effects) mixer.Start(Content.Sound(name)!, loop: true, 1);
        var second = new float[Basics.Rate * 2];
        mixer.Read(second);
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Seconds; i++) mixer.Read(second);
        return 100 * watch.Elapsed.TotalSeconds / Seconds;
    }

    static double? Delay()
    {
        var heard = new Listener();
        using var speaker = Speaker.Open(heard);
        if (speaker is null) return null;
        return Enumerable.Range(0, 50).Max(_ => heard.Wait());
    }

    /// <summary>Notes when the first sample of a sound goes to the device.</summary>
    sealed class Listener : StereoStream
    {
        readonly Mixer mixer = new(live: true);
        readonly SoundClip clip = Content.Sound("SE33_message")!;
        readonly AutoResetEvent began = new(false);
        bool silent = true;

        /// <summary>Milliseconds from a call to its sound; the device still plays what it took before.</summary>
        public double Wait()
        {
            clip.Prepare();
            Thread.Sleep(203);
            long called = Stopwatch.GetTimestamp();
            mixer.Start(clip, loop: false, 1);
            began.WaitOne();
            return Stopwatch.GetElapsedTime(called).TotalMilliseconds + 1000.0 * Speaker.Frames / Basics.Rate;
        }

        protected override void Work(Span<float> stereo)
        {
            mixer.Read(stereo);
            bool now = stereo.IndexOfAnyExcept(0f) < 0;
            if (silent && !now) began.Set();
            silent = now;
        }
    }

    static long Memory() => SoundLibrary.Names(SoundLibrary.Music).Max(name =>
    {
        long before = GC.GetTotalMemory(true);
        var stream = new MusicStream(SoundLibrary.ReadMusic(name));
        stream.Read(new float[Basics.Rate * 10]);
        long held = GC.GetTotalMemory(true) - before;
        GC.KeepAlive(stream);
        return held;
    });
}
