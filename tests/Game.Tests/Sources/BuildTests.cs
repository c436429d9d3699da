using System.Diagnostics;
using System.Net;
using System.Text;
using Engine;

namespace Game.Tests.Sources;

/// <summary>What building the game meets on other machines.</summary>
public sealed class BuildTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>Advisories come at any time, for any package, and only some package sources tell of them.</summary>
    [Fact]
    public async Task A_published_advisory_for_a_package_is_told_and_stops_no_build()
    {
        using var advisories = new AdvisorySource("sqlitepclraw.lib.e_sqlite3");
        string config = Path.Combine(folder.FullName, "nuget.config");
        File.WriteAllText(config, $"""
            <configuration>
              <packageSources><clear /></packageSources>
              <auditSources>
                <clear />
                <add key="local" value="{advisories.Address}index.json" allowInsecureConnections="true" />
              </auditSources>
            </configuration>
            """);

        // As strictly as ./test builds. The packages themselves are on the machine, or this test would not run.
        var (code, said) = await Dotnet("restore", "src/Desktop", "--configfile", config, "--artifacts-path", Path.Combine(folder.FullName, "artifacts"),
            "-p:EnforceCodeStyleInBuild=true");

        Assert.True(code == 0, said);
        Assert.Contains("warning NU1903", said);
    }

    async Task<(int Code, string Said)> Dotnet(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", arguments)
        {
            WorkingDirectory = Content.HomeOf(AppContext.BaseDirectory)!,
            RedirectStandardOutput = true,
            Environment = { ["NUGET_HTTP_CACHE_PATH"] = Path.Combine(folder.FullName, "answers"), ["DOTNET_CLI_UI_LANGUAGE"] = "en" },
        };
        using var process = Process.Start(start)!;
        string said = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        return (process.ExitCode, said);
    }

    /// <summary>A package source without packages, with one advisory of high severity.</summary>
    sealed class AdvisorySource : IDisposable
    {
        readonly HttpListener listener = new();

        public AdvisorySource(string package)
        {
            // The listener takes no free port by itself.
            using (var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
            {
                probe.Start();
                Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
            }
            listener.Prefixes.Add(Address);
            listener.Start();
            _ = Answer(new()
            {
                ["/index.json"] = $$"""{"version":"3.0.0","resources":[{"@id":"{{Address}}pages.json","@type":"VulnerabilityInfo/6.7.0"}]}""",
                ["/pages.json"] = $$"""[{"@name":"all","@id":"{{Address}}all.json","@updated":"2026-01-01T00:00:00Z"}]""",
                ["/all.json"] = $$"""{"{{package}}":[{"url":"https://example.org/advisory","severity":2,"versions":"(, )"}]}""",
            });
        }

        public string Address { get; }

        public void Dispose() => listener.Close();

        async Task Answer(Dictionary<string, string> pages)
        {
            while (listener.IsListening)
            {
                HttpListenerContext request;
                try { request = await listener.GetContextAsync(); }
                catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
                bool known = pages.TryGetValue(request.Request.Url!.AbsolutePath, out string? page);
                request.Response.StatusCode = known ? 200 : 404;
                request.Response.Close(Encoding.UTF8.GetBytes(page ?? ""), willBlock: false);
            }
        }
    }
}
