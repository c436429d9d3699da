using System.Diagnostics;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Bench;

/// <summary>A game server as a program of its own, with empty data that go when it ends.</summary>
sealed class ServerProgram : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("reelo-load-").FullName;
    readonly Process process;

    /// <param name="openFiles">How many files and connections the system allows it; 0: as many as it likes.</param>
    /// <param name="isEncrypted">It has a certificate, as a server for others must.</param>
    public ServerProgram(int openFiles = 0, bool isEncrypted = false)
    {
        string[] command = ["dotnet", "exec", Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), "--data", folder];
        if (isEncrypted) command = [.. command, "--certificate", MakeCertificate()];
        if (openFiles > 0) command = ["bash", "-c", $"ulimit -n {openFiles}; exec \"$0\" \"$@\"", .. command];
        process = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true })!;
        Address = new Uri(process.StandardOutput.ReadLine()!.Split(' ')[^1]);
    }

    public Uri Address { get; }

    public bool IsRunning => !process.HasExited;

    public double ProcessorSeconds => process.TotalProcessorTime.TotalSeconds;

    public long Megabytes
    {
        get
        {
            process.Refresh();
            return IsRunning ? process.WorkingSet64 >> 20 : 0;
        }
    }

    /// <param name="most">Connections at the same time.</param>
    public HttpClient Connect(int most = 1) => new(new SocketsHttpHandler
    {
        MaxConnectionsPerServer = most,
        SslOptions = { RemoteCertificateValidationCallback = (_, _, _, _) => true },        // its own, made a moment ago
    })
    {
        BaseAddress = new Uri(Address, "v1/"), Timeout = TimeSpan.FromSeconds(20),
    };

    string MakeCertificate()
    {
        using var key = RSA.Create(2048);
        using var certificate = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        string file = Path.Combine(folder, "certificate.pfx");
        File.WriteAllBytes(file, certificate.Export(X509ContentType.Pfx));
        return file;
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
