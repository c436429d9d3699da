using System.Runtime.InteropServices;
using Engine.Synthesis;

namespace Engine;

/// <summary>The sound device. Its own thread asks for the next 12 ms whenever it has played the last ones.</summary>
sealed unsafe class Speaker : IDisposable
{
    public const int Frames = 512;
    const uint AudioSubsystem = 0x10;
    const ushort Float32 = 0x8120;

    /// <summary>SDL_AudioSpec.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Format
    {
        public int Rate;
        public ushort Samples;
        public byte Channels, Silence;
        public ushort Frames, Padding;
        public uint Bytes;
        public delegate* unmanaged[Cdecl]<nint, float*, int, void> Fill;
        public nint Data;
    }

    static readonly nint sdl = Load();
    static readonly delegate* unmanaged[Cdecl]<uint, int> start = (delegate* unmanaged[Cdecl]<uint, int>)Find("SDL_InitSubSystem");
    static readonly delegate* unmanaged[Cdecl]<nint, int, Format*, Format*, int, uint> open =
        (delegate* unmanaged[Cdecl]<nint, int, Format*, Format*, int, uint>)Find("SDL_OpenAudioDevice");
    static readonly delegate* unmanaged[Cdecl]<uint, int, void> pause = (delegate* unmanaged[Cdecl]<uint, int, void>)Find("SDL_PauseAudioDevice");
    static readonly delegate* unmanaged[Cdecl]<uint, void> close = (delegate* unmanaged[Cdecl]<uint, void>)Find("SDL_CloseAudioDevice");

    readonly uint device;
    readonly GCHandle sound;

    Speaker(uint device, GCHandle sound) => (this.device, this.sound) = (device, sound);

    /// <summary>Null when this machine has none.</summary>
    public static Speaker? Open(StereoStream sound)
    {
        if (start(AudioSubsystem) != 0)
            return None();
        var handle = GCHandle.Alloc(sound);
        var format = new Format { Rate = Basics.Rate, Samples = Float32, Channels = 2, Frames = Frames, Fill = &Fill, Data = GCHandle.ToIntPtr(handle) };
        uint device = open(0, 0, &format, null, 0);
        if (device == 0)
        {
            handle.Free();
            return None();
        }
        pause(device, 0);
        return new Speaker(device, handle);

        static Speaker? None()
        {
            Log.Warn("no sound device: the game is silent");
            return null;
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static void Fill(nint data, float* samples, int bytes)
    {
        var target = new Span<float>(samples, bytes / sizeof(float));
        try
        {
            ((StereoStream)GCHandle.FromIntPtr(data).Target!).Read(target);
        }
        catch (Exception mistake)
        {
            // An exception must not leave a call from outside.
            target.Clear();
            Log.Error($"sound: {mistake}");
        }
    }

    public void Dispose()
    {
        close(device);
        sound.Free();
    }

    /// <summary>The library that MonoGame's window already uses.</summary>
    static nint Load()
    {
        string name = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(name, typeof(Speaker).Assembly, null);
    }

    static nint Find(string name) => NativeLibrary.GetExport(sdl, name);
}
