using System.Runtime;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Sees to it that memory which the game no longer needs goes back to the system.</summary>
public static partial class Memory
{
    const string C = "libc.so.6";

    /// <summary>
    /// Options of the GNU C library's allocator: how much may lie free at a heap's end, from what size a block is mapped
    /// by itself, and how many heaps threads share.
    /// </summary>
    const int TrimThreshold = -1, MmapThreshold = -3, ArenaMax = -8;

    static readonly bool hasGnuAllocator = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(C, out _);

    /// <summary>Returns free memory to the system. It takes some hundredths of a second, so call it while the screen is covered.</summary>
    public static void GiveBack()
    {
        if (!Graphics.HasWindow) return;
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (hasGnuAllocator) _ = malloc_trim(0);
    }

    /// <summary>Tunes the C allocator, which would otherwise keep freed textures and painters' scratch memory for itself.</summary>
    internal static void Prepare()
    {
        if (!hasGnuAllocator) return;
        _ = mallopt(MmapThreshold, 256 << 10);
        // Software graphics take and free some megabytes in every frame. Giving them back each time would double the frame's time.
        _ = mallopt(TrimThreshold, 12 << 20);
        _ = mallopt(ArenaMax, 4);
    }

    [LibraryImport(C)]
    private static partial int mallopt(int option, int value);
    [LibraryImport(C)]
    private static partial int malloc_trim(nuint keep);
}
