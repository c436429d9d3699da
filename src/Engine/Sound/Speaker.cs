using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Synthesis;

namespace Engine;

/// <summary>The sound device, which reads a stream on a thread of its own.</summary>
sealed unsafe class Speaker : IDisposable
{
    /// <summary>Samples that the device takes at once: 12 ms.</summary>
    public const int Frames = 512;

    readonly GCHandle sound;
    readonly uint device;

    Speaker(StereoStream sound)
    {
        this.sound = GCHandle.Alloc(sound);
        device = Sdl.OpenSpeaker(Basics.Rate, Frames, &Fill, GCHandle.ToIntPtr(this.sound));
    }

    /// <summary>Opens the sound device; null when this machine has none.</summary>
    public static Speaker? Open(StereoStream sound)
    {
        var speaker = new Speaker(sound);
        if (speaker.device != 0) return speaker;
        speaker.Dispose();
        Log.Warn("no sound device: the game is silent");
        return null;
    }

    public void Dispose()
    {
        if (device != 0) Sdl.CloseSpeaker(device);
        sound.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint data, float* samples, int bytes)
    {
        var target = new Span<float>(samples, bytes / sizeof(float));
        try
        {
            ((StereoStream)GCHandle.FromIntPtr(data).Target!).Read(target);
        }
        catch (Exception mistake)
        {
            // An exception must not pass through a callback from native code.
            target.Clear();
            Log.Error($"sound: {mistake}");
        }
    }
}
