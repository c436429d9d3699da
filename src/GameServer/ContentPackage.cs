using System.IO.Compression;

namespace GameServer;

/// <summary>
/// The drawings and sounds that a small build of the game leaves out, as one ZIP. The server takes them from the
/// content beside or above its program; where there is none, the package is empty.
/// </summary>
sealed class ContentPackage
{
    const string List = "download.txt", FilesPath = "/download/files", PackagePath = "/download/package.zip";

    readonly string folder;
    readonly string[] files;
    readonly Lazy<byte[]> zip;

    ContentPackage(string folder, string[] files)
    {
        (this.folder, this.files) = (folder, files);
        zip = new(Pack);
    }

    public static void Map(WebApplication app, Faults faults)
    {
        var package = new Lazy<ContentPackage>(Find);
        app.MapGet(FilesPath, async (HttpContext context) =>
        {
            if (faults.Next("files").Drop) context.Abort();
            else await context.Response.WriteAsync(string.Join('\n', package.Value.files));
        });
        app.MapMethods(PackagePath, [HttpMethods.Head, HttpMethods.Get], async (HttpContext context) =>
        {
            byte[] bytes = package.Value.zip.Value;
            context.Response.ContentLength = bytes.Length;
            if (HttpMethods.IsHead(context.Request.Method)) return;
            bool breaks = faults.Next("package").Drop;
            await context.Response.SendInParts(breaks ? bytes.AsMemory(0, bytes.Length / 2) : bytes);
            if (!breaks) return;
            await context.Response.Body.FlushAsync();
            context.Abort();
        });
    }

    static ContentPackage Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            string folder = Path.Combine(at.FullName, "content"), list = Path.Combine(folder, List);
            if (!File.Exists(list)) continue;
            string[] starts = [.. File.ReadLines(list).Where(line => line != "" && line[0] != '#')];
            return new(folder,
            [
                .. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
                    .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
                    .Where(file => starts.Any(start => file.StartsWith(start, StringComparison.Ordinal)))
                    .Order(StringComparer.Ordinal),
            ]);
        }
        return new("", []);
    }

    byte[] Pack()
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create))
            foreach (string file in files) archive.CreateEntryFromFile(Path.Combine(folder, file), file);
        return bytes.ToArray();
    }
}
