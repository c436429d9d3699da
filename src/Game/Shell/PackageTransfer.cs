using System.IO.Compression;
using Engine;
using Game.Server;

namespace Game.Shell;

/// <summary>
/// Fetches the package of drawings and sounds that a small build leaves out, a piece at a time, and unpacks it where
/// content is looked up. A transfer that breaks off leaves what was there before.
/// </summary>
sealed class PackageTransfer(string folder) : IDisposable
{
    const int PieceSize = 128 << 10;
    const string Art = "art/", Sound = "sound/";

    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);
    static readonly HttpClient client = new() { Timeout = patience };

    readonly MemoryStream bytes = new();
    readonly byte[] piece = new byte[PieceSize];
    Stream? source;
    long total;

    /// <summary>The progress of the transfer, 0 to 1.</summary>
    public float Progress => total == 0 ? 0 : bytes.Length / (float)total;

    /// <summary>All has come, and is written to the disk.</summary>
    public bool IsStoring { get; private set; }

    /// <summary>How much there is to fetch, in bytes; 0 when nothing is missing here.</summary>
    public static async Task<long> Size()
    {
        if (IsWhole) return 0;
        string files = await client.GetStringAsync(new Uri(ServerAddresses.Service, "download/files")).ConfigureAwait(false);
        if (files.Split('\n', StringSplitOptions.RemoveEmptyEntries).All(Content.Has)) return 0;
        using var question = new HttpRequestMessage(HttpMethod.Head, Address);
        using var answer = await client.SendAsync(question).ConfigureAwait(false);
        return answer.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? throw new HttpRequestException("the package has no size");
    }

    /// <summary>Fetches the next piece; false when all is there and unpacked.</summary>
    public async Task<bool> Next()
    {
        source ??= await Open().ConfigureAwait(false);
        using var end = new CancellationTokenSource(patience);
        int read = await source.ReadAsync(piece, end.Token).ConfigureAwait(false);
        bytes.Write(piece, 0, read);
        if (read > 0) return true;
        IsStoring = true;
        Unpack();
        return false;
    }

    public void Dispose() => source?.Dispose();

    /// <summary>
    /// This build has something itself for every line of the list of what small ones leave out. Its server may be of another
    /// edition, so the names of that one's files don't tell.
    /// </summary>
    static bool IsWhole
    {
        get
        {
            string[] own = [.. Content.Roots.Where(root => root != InitialAssetsDownloader.Folder)];
            return own.Select(root => Path.Combine(root, "download.txt")).FirstOrDefault(File.Exists) is { } list
                && File.ReadLines(list).Where(line => line != "" && line[0] != '#').All(start => own.Any(root => HasAny(Path.Combine(root, start))));
        }
    }

    static bool HasAny(string start) => Path.GetDirectoryName(start) is { } place && Directory.Exists(place)
        && Directory.EnumerateFileSystemEntries(place, Path.GetFileName(start) + '*').Any();

    static Uri Address => new(ServerAddresses.Service, "download/package.zip");

    async Task<Stream> Open()
    {
        var answer = await client.GetAsync(Address, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
        total = answer.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? 0;
        return await answer.Content.ReadAsStreamAsync().ConfigureAwait(false);
    }

    /// <summary>Only pictures and sounds are taken: a package must not bring anything else into the game.</summary>
    void Unpack()
    {
        string fresh = folder + ".new";
        if (Directory.Exists(fresh)) Directory.Delete(fresh, recursive: true);
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Read, leaveOpen: true))
            foreach (var entry in archive.Entries)
            {
                string name = entry.FullName;
                if (name.Contains("..") || name.EndsWith('/') || !name.StartsWith(Art) && !name.StartsWith(Sound)) continue;
                string file = Path.Combine(fresh, name);
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                entry.ExtractToFile(file);
            }
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        Directory.Move(fresh, folder);
    }
}
