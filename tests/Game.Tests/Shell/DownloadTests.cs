using Engine;
using Game.Tests.Server;

namespace Game.Tests.Shell;

/// <summary>What a build lacks and may fetch. The server has far more files than the builds here, as one of another edition has.</summary>
public sealed class DownloadTests : ServerStage
{
    readonly string[] own;
    readonly string build;

    public DownloadTests()
    {
        own = [.. Content.Roots];
        build = Path.Combine(Folder, "build");
        Write(build, "download.txt", "# a list\nart/ride/\nsound/bgm/bgm3");
        Write(build, "art/ride/own.svg", "own");
        Write(build, "sound/bgm/bgm31_own.txt", "own");
        foreach (string root in own) Content.RemoveRoot(root);
        Content.AddRoot(build);
    }

    public override void Dispose()
    {
        foreach (string root in Content.Roots.ToArray()) Content.RemoveRoot(root);
        foreach (string root in own) Content.AddRoot(root);
        base.Dispose();
    }

    [Fact]
    public async Task Only_a_build_that_leaves_something_out_asks_for_more()
    {
        Assert.Equal(0, await PackageTransfer.Size());
        File.Delete(Path.Combine(build, "sound/bgm/bgm31_own.txt"));
        Write(InitialAssetsDownloader.Folder, "sound/bgm/bgm31_own.txt", "fetched earlier");
        InitialAssetsDownloader.UseFetched();
        Assert.NotEqual(0, await PackageTransfer.Size());
    }

    [Fact]
    public void The_games_own_list_names_only_what_there_is()
    {
        string content = own[^1];
        string[] files = [.. Directory.GetFiles(content, "*", SearchOption.AllDirectories).Select(file => file[(content.Length + 1)..].Replace('\\', '/'))];
        var lines = File.ReadLines(Path.Combine(content, "download.txt")).Where(line => line[0] != '#');
        Assert.DoesNotContain(lines, line => !files.Any(file => file.StartsWith(line, StringComparison.Ordinal)));
    }

    [Fact]
    public void What_was_fetched_fills_gaps_and_replaces_nothing()
    {
        Write(InitialAssetsDownloader.Folder, "art/ride/own.svg", "fetched");
        Write(InitialAssetsDownloader.Folder, "art/ride/other.svg", "fetched");
        InitialAssetsDownloader.UseFetched();
        Assert.Equal(["own", "fetched"], new[] { "own", "other" }.Select(name => File.ReadAllText(Content.File($"art/ride/{name}.svg")!)));
    }

    static void Write(string folder, string name, string text)
    {
        string path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
