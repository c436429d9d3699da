using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// The game server. A game starts one inside itself and plays alone; started as a program it serves several players.
/// </summary>
public sealed class LocalServer : IAsyncDisposable
{
    const string DataFile = "server.db";

    /// <summary>Bytes a second. Whoever takes an answer more slowly is cut off; a slow line has three times as much.</summary>
    const int SlowestReader = 5_000;

    /// <summary>
    /// How many bytes of an answer the system may take over before they are read. By itself it takes up to 4 MB: a few hundred answers
    /// that nobody reads then fill the memory of all connections on the machine, and count as read meanwhile.
    /// </summary>
    const int SentAhead = 64 << 10;

    readonly Uploads uploads = new();
    readonly ServerOptions options;
    readonly IPEndPoint address;
    readonly X509Certificate2? certificate;
    Socket? door;
    WebApplication? app;
    Database? data;
    GameScripts? running;
    bool couldNotOpen;

    /// <summary>Reserves the address at once; requests that come before <see cref="Resume"/> has made the server ready wait.</summary>
    public LocalServer(ServerOptions options)
    {
        this.options = options;
        address = IPEndPoint.Parse(options.Listen);
        if (options.Certificate is null && !IPAddress.IsLoopback(address.Address))
            throw new FormatException($"{address} is not this machine's own address: a server for others needs --certificate");
        certificate = options.LoadCertificate();
        door = OpenDoor();
        address = (IPEndPoint)door.LocalEndPoint!;
    }

    /// <summary>The server's address; it stays the same after a stop.</summary>
    public Uri BaseAddress => new($"{(options.Certificate is null ? "http" : "https")}://{address}");

    public IslandClock Clock => options.Clock;

    public Faults Faults { get; } = new();

    /// <summary>The disk is full or refuses: at the last start, or at the last request.</summary>
    public bool CannotWrite => couldNotOpen || running is { CannotWrite: true };

    /// <summary>Its data were damaged, and lie beside the new ones under another name.</summary>
    public bool WasRenewed { get; private set; }

    public static async Task<LocalServer> Start(ServerOptions options)
    {
        var server = new LocalServer(options);
        await server.Resume();
        return server;
    }

    /// <summary>Whether the account with this secret is among the data in a folder; null when they cannot be read.</summary>
    public static bool? Knows(string dataFolder, string userHash)
    {
        try { return Ask(dataFolder, "SELECT 1 FROM account WHERE user_hash = $value", Accounts.Sealed(userHash)).Count > 0; }
        catch (SqliteException) { return null; }
    }

    /// <summary>
    /// The backups among the data in a folder, one for each of the last accounts; none when the data are damaged. Somebody waits for
    /// them, so another program that holds the file gets little time.
    /// </summary>
    /// <exception cref="IOException">The disk refuses, or the file is held: nobody knows whether there are any.</exception>
    public static IReadOnlyList<byte[]> ReadBackups(string dataFolder)
    {
        try { return [.. Ask(dataFolder, "SELECT file FROM backup ORDER BY account DESC LIMIT 10", patienceSec: 1).OfType<byte[]>()]; }
        catch (SqliteException e)
        {
            return Database.IsBusy(e) || Database.IsDiskTrouble(e) ? throw new IOException($"{DataFile} cannot be read: {e.Message}", e) : [];
        }
    }

    /// <summary>The first column of what a question finds in data that a server may be using; nothing where there are none.</summary>
    static List<object> Ask(string dataFolder, string question, string value = "", int patienceSec = 30)
    {
        List<object> found = [];
        string path = Path.Combine(dataFolder, DataFile);
        if (!File.Exists(path)) return found;
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path, Mode = SqliteOpenMode.ReadOnly, Pooling = false,
        }.ToString());
        connection.Open();
        using var query = connection.CreateCommand();
        query.CommandText = question;
        query.CommandTimeout = patienceSec;
        query.Parameters.AddWithValue("$value", value);
        using var reader = query.ExecuteReader();
        while (reader.Read()) found.Add(reader.GetValue(0));
        return found;
    }

    /// <summary>Starts again after <see cref="Stop"/>, at the same address and with the same data.</summary>
    public async Task Resume()
    {
        if (app is not null) return;
        door ??= OpenDoor();

        // Nothing comes from settings files or variables of the machine: it would meet the game's own.
        var builder = WebApplication.CreateEmptyBuilder(new());
        // Addresses carry the players' secrets, and below this level the framework logs addresses.
        builder.Logging.AddSimpleConsole().SetMinimumLevel(LogLevel.Warning);
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, Guest>();
        builder.WebHost.UseKestrelCore().UseKestrelHttpsConfiguration().UseSockets(sockets => sockets.CreateBoundListenSocket = _ => door);
        builder.Services.AddSingleton<Doorkeeper>().AddSingleton<IConnectionListenerFactory>(services => services.GetRequiredService<Doorkeeper>());
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = 0;          // each script allows what it needs
            kestrel.Limits.MinResponseDataRate = new(SlowestReader, TimeSpan.FromSeconds(5));
            kestrel.Listen(address, listen =>
            {
                listen.Protocols = HttpProtocols.Http1;     // HTTP/2 would let one connection ask for a hundred things at a time
                listen.Use(kestrel.ApplicationServices.GetRequiredService<Doorkeeper>().Count);
                if (certificate is not null) listen.UseHttps(certificate);
            });
        });

        data = OpenData();
        app = builder.Build();
        var scripts = running = new GameScripts(data, options.Clock, options.Seed, app.Logger);
        app.Map("/v1/{script}.php", (HttpContext context, string script) => Play(context, scripts, script));
        ContentPackage.Map(app, Faults);
        ServicePages.Map(app, Faults);
        WebPages.Map(app);
        await app.StartAsync();
    }

    public async Task Stop()
    {
        if (app is not null)
        {
            // A request that has begun may end: the game can be closed while it logs in.
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(2));
            await app.StopAsync(patience.Token);
            await app.DisposeAsync();
        }
        data?.Dispose();
        door?.Dispose();
        (app, data, door) = (null, null, null);
    }

    public async ValueTask DisposeAsync() => await Stop();

    Database OpenData()
    {
        string path = Path.Combine(options.DataFolder, DataFile);
        try
        {
            Directory.CreateDirectory(options.DataFolder);
            var opened = new Database(path,
                string.Concat(Accounts.Schema, Diamonds.Schema, Backups.Schema, Friends.Schema, Feeding.Schema, Notices.Schema, Inquiries.Schema));
            couldNotOpen = false;
            return opened;
        }
        catch (Exception e) when (Database.IsDamage(e) && options.RenewsDamagedData && !WasRenewed)
        {
            string aside = Enumerable.Range(1, int.MaxValue).Select(n => Path.ChangeExtension(path, $".damaged-{n}.db")).First(name => !File.Exists(name));
            foreach (string part in (string[])["", "-wal", "-shm"])
                if (File.Exists(path + part)) File.Move(path + part, aside + part, overwrite: true);
            WasRenewed = true;
            return OpenData();
        }
        catch (Exception e) when (Database.IsDiskTrouble(e))
        {
            couldNotOpen = true;
            throw;
        }
    }

    Socket OpenDoor()
    {
        var socket = SocketTransportOptions.CreateDefaultBoundListenSocket(address);
        socket.SendBufferSize = SentAhead;      // connections inherit it
        socket.Listen();
        return socket;
    }

    async Task Play(HttpContext context, GameScripts scripts, string script)
    {
        if (!scripts.Has(script))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        var fault = Faults.Next(script);
        await Task.Delay(fault.Delay);
        // The advice to update comes with a complete answer; every other forced code comes alone.
        var answer = fault.Code is null or Code.OptionalUpdate ? await Answer(context, scripts, script) : [];
        if (fault.Code is { } code) answer["result"] = code;
        if (fault.Drop) context.Abort();
        else if (fault.Status is { } status) context.Response.StatusCode = status;
        else if (answer.File is { } file) await context.Response.SendInParts(file);
        else await context.Response.WriteAsJsonAsync(answer, GameScripts.Json);
    }

    async Task<Answer> Answer(HttpContext context, GameScripts scripts, string script)
    {
        var request = context.Request;
        var call = new Call(script, request.QueryString.Value ?? "", request.Query);
        if (scripts.Admit(call) is { } refusal) return refusal;
        context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = scripts.BodyMost(script);
        return await Read(request, call) ? await scripts.Run(call, context.RequestAborted) : new Answer(Code.BadParameters);
    }

    /// <summary>Reads the body. False: it is no form, too much, or does not end.</summary>
    async Task<bool> Read(HttpRequest request, Call call)
    {
        try
        {
            await uploads.Take(call, async end =>
            {
                if (request.HasFormContentType) call.Fields = await request.ReadFormAsync(end);
                else
                {
                    using var body = new MemoryStream();
                    await request.Body.CopyToAsync(body, end);
                    call.Body = body.ToArray();
                }
            });
            return true;
        }
        catch (OperationCanceledException)
        {
            request.HttpContext.Abort();
            return false;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException) { return false; }
    }

    /// <summary>Leaves the signals that end a program to the program: the server may be a guest in a game.</summary>
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken end) => Task.CompletedTask;
        public Task StopAsync(CancellationToken end) => Task.CompletedTask;
    }
}
