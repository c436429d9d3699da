using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace GameServer;

/// <summary>How a server runs. The defaults are those of a player alone: loopback, a free port, the real time.</summary>
public sealed record ServerOptions
{
    const string PasswordVariable = "REELO_CERTIFICATE_PASSWORD";

    /// <summary>Where the server keeps its data.</summary>
    public string DataFolder { get; init; } = ".";

    public IslandClock Clock { get; init; } = new();

    /// <summary>The seed of all the server's random numbers.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>Damaged data are set aside and it begins anew. For the server inside a game, which nobody else could mend.</summary>
    public bool RenewsDamagedData { get; init; }

    /// <summary>Address and port to listen on; port 0 takes a free one.</summary>
    public string Listen { get; init; } = "127.0.0.1:0";

    /// <summary>A PFX file with certificate and key: without one the server only speaks on loopback.</summary>
    public string? Certificate { get; init; }

    public string? CertificatePassword { get; init; }

    /// <summary>Opens the certificate; null when there is none.</summary>
    /// <exception cref="FormatException">It cannot be used. The message says why.</exception>
    internal X509Certificate2? LoadCertificate()
    {
        if (Certificate is not { } file) return null;
        if (!File.Exists(file)) throw new FormatException($"--certificate: there is no file {file}");
        try
        {
            var certificate = X509CertificateLoader.LoadPkcs12FromFile(file, CertificatePassword);
            return certificate.HasPrivateKey ? certificate : throw new FormatException($"--certificate: {file} has no private key");
        }
        catch (CryptographicException)
        {
            throw new FormatException($"--certificate: {file} cannot be opened. It must be a PFX file, and its password stand in {PasswordVariable}");
        }
        catch (UnauthorizedAccessException e) { throw new FormatException($"--certificate: {e.Message}"); }
    }

    /// <summary>Reads the program's options, such as <c>--data DIR --listen 0.0.0.0:8443</c>.</summary>
    public static ServerOptions Parse(string[] arguments)
    {
        var options = new ServerOptions { CertificatePassword = Environment.GetEnvironmentVariable(PasswordVariable) };
        for (int i = 0; i < arguments.Length; i += 2)
        {
            string name = arguments[i];
            string value = i + 1 < arguments.Length ? arguments[i + 1] : throw new FormatException($"{name} needs a value");
            options = name switch
            {
                "--data" => options with { DataFolder = value },
                "--listen" => options with { Listen = value },
                "--clock" => options with { Clock = new IslandClock(DateTime.Parse(value)) },
                "--seed" => options with { Seed = int.Parse(value) },
                "--certificate" => options with { Certificate = value },
                _ => throw new FormatException($"unknown option {name}"),
            };
        }
        return options;
    }
}
