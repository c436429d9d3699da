/*
 * Opens and closes an SDL playback device that pulls its sound: SDL's thread calls the given
 * function pointer whenever its buffer needs filling.
 */
using System.Runtime.InteropServices;

namespace Engine;

static unsafe partial class Sdl
{
    const uint Audio = 0x10;
    const ushort Float32 = 0x8120;

    /// <summary>SDL_AudioSpec.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct AudioFormat
    {
        /// <summary>
        /// SDL reads this struct through a raw pointer, so the order and width of the fields must
        /// match its C layout.
        /// </summary>
        public int Rate;
        public ushort Samples;
        public byte Channels, Silence;
        public ushort Frames, Padding;
        public uint Bytes;
        public delegate* unmanaged[Cdecl]<nint, float*, int, void> Fill;
        public nint Data;
    }

    /// <summary>Opens the usual sound device. Its own thread calls for more whenever it has played what it had; 0: there is none.</summary>
    public static uint OpenSpeaker(int rate, int frames, delegate* unmanaged[Cdecl]<nint, float*, int, void> fill, nint data)
    {
        if (SDL_InitSubSystem(Audio) != 0) return 0;
        // Silence and Bytes stay zero because SDL works them out itself.
        var format = new AudioFormat { Rate = rate, Samples = Float32, Channels = 2, Frames = (ushort)frames, Fill = fill, Data = data };
        // With no room for a differing format and no changes allowed, SDL converts for the
        // hardware, so the callback can count on stereo floats at this rate.
        uint device = SDL_OpenAudioDevice(0, 0, &format, null, 0);
        // A device opens paused; without this call Fill would never run.
        if (device != 0) SDL_PauseAudioDevice(device, 0);
        return device;
    }

    public static void CloseSpeaker(uint device) => SDL_CloseAudioDevice(device);

    [LibraryImport(Library)]
    private static partial int SDL_InitSubSystem(uint system);
    [LibraryImport(Library)]
    private static partial uint SDL_OpenAudioDevice(nint name, int recording, AudioFormat* wanted, AudioFormat* given, int changes);
    [LibraryImport(Library)]
    private static partial void SDL_PauseAudioDevice(uint device, int on);
    [LibraryImport(Library)]
    private static partial void SDL_CloseAudioDevice(uint device);
}
