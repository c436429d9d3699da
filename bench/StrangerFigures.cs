using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Bench;

/// <summary>
/// Strangers try to stop a server that may open 1,024 files: with connections that they leave open, with downloads that they never read,
/// with backups that never end or come on and on, and with passwords. On each server somebody plays on meanwhile.
/// </summary>
static class StrangerFigures
{
    const int OpenFiles = 1024, Uploads = 200, UploadBytes = 2_000_000, Accounts = 460, PasswordConnections = 50, PasswordsOnEach = 100;
    static readonly TimeSpan length = TimeSpan.FromMinutes(3);
    static readonly byte[] save = [.. "SQLite format 3\0"u8, .. new byte[UploadBytes - 100]];

    /// <summary>How long the player stays. It is longer than the strangers get, since the place that he leaves lets a newcomer in.</summary>
    static readonly TimeSpan stay = length + TimeSpan.FromSeconds(30);

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        var besideEachOther = Task.WhenAll(
            LeaveOpen("connections are left open", 3000, "/logo.svg"),
            LeaveOpen("connections ask for the package 16 times and never read", 500, "/download/package.zip", times: 16),
            SendWithoutEnd());
        return [.. besideEachOther.Result.SelectMany(figures => figures), .. SendOnAndOn().Result, .. SetPasswords().Result];
    }

    static async Task<(string, string, string)[]> LeaveOpen(string what, int connections, string page, int times = 1)
    {
        using var server = new ServerProgram(OpenFiles);
        var playing = ErrorsOfPlayer(server);
        await Task.Delay(5000);

        var open = new List<Socket>();
        for (int i = 0; i < connections && await Begin(server, $"GET {page}", times: times) is { } socket; i++) open.Add(socket);
        var time = Stopwatch.StartNew();
        while (!await LetsIn(server) && time.Elapsed < length) await Task.Delay(1000);
        double seconds = time.Elapsed.TotalSeconds;
        string errors = await playing;
        open.ForEach(socket => socket.Dispose());
        return
        [
            ($"errors of a player while {open.Count:#,0} {what}", "0", errors),
            ("a newcomer gets in after", "180 s", $"{seconds:0} s"),
        ];
    }

    static async Task<(string, string, string)[]> SendWithoutEnd()
    {
        using var server = new ServerProgram(OpenFiles);
        var playing = ErrorsOfPlayer(server);
        using var http = server.Connect();
        var stranger = new ServerPlayer(http, 1);
        await stranger.Play(until: default);
        long before = server.Megabytes, most = before;

        var open = new List<Socket>();
        for (int i = 0; i < Uploads && await Begin(server, $"POST /v1/send_so.php?{stranger.User}&type=auto", UploadBytes) is { } socket; i++)
        {
            if (await Send(socket, save)) open.Add(socket);
        }
        var time = Stopwatch.StartNew();
        for (; open.Count > 0 && time.Elapsed < length; await Task.Delay(4000))
        {
            most = Math.Max(most, server.Megabytes);
            foreach (var socket in open.ToArray()) if (!await Send(socket, [0])) open.Remove(socket);
        }
        double seconds = time.Elapsed.TotalSeconds;
        return
        [
            ($"errors of a player while an account sends {Uploads} backups that never end", "0", await playing),
            ("memory that they take", "100 MB", $"{most - before} MB"),
            ("the last is cut off after", "180 s", $"{seconds:0} s"),
        ];
    }

    /// <summary>Somebody with many accounts sends a large backup from each, and again as soon as it is answered.</summary>
    static async Task<(string, string, string)[]> SendOnAndOn()
    {
        using var server = new ServerProgram(OpenFiles);
        using var http = server.Connect();
        var player = new ServerPlayer(http, 0);
        var playing = ErrorsOf(player, TimeSpan.FromMinutes(1));
        await Task.Delay(5000);

        var attack = Task.WhenAll(Enumerable.Range(1, Accounts).Select(Send));
        int newcomers = 0, keptOut = 0;
        for (; !playing.IsCompleted; await Task.Delay(1000), newcomers++) if (!await LetsIn(server)) keptOut++;
        await attack;
        return
        [
            ($"errors of a player while {Accounts} accounts send backups on and on", "0", await playing),
            ("his slowest answer", "10 s", $"{player.Times.Max() / 1000:0.0} s"),
            ($"of {newcomers} newcomers are kept out", "0", $"{keptOut}"),
        ];

        async Task Send(int number)
        {
            using var http = server.Connect();
            while (!playing.IsCompleted)
            {
                try
                {
                    var stranger = new ServerPlayer(http, number);
                    await stranger.Play(until: default);
                    while (!playing.IsCompleted) using (await http.PostAsync($"send_so.php?{stranger.User}&type=auto", new ByteArrayContent(save))) { }
                }
                catch (Exception e) when (e is HttpRequestException or TaskCanceledException) { await Task.Delay(10); }
            }
        }
    }

    /// <summary>An account sets its password on and on, as often at a time as the server lets it: HTTP/2 would allow all at once.</summary>
    static async Task<(string, string, string)[]> SetPasswords()
    {
        using var server = new ServerProgram(OpenFiles, isEncrypted: true);
        using var http = server.Connect();
        var player = new ServerPlayer(http, 0);
        var playing = ErrorsOf(player, TimeSpan.FromMinutes(1));
        await Task.Delay(5000);

        using var end = new CancellationTokenSource();
        var connections = Enumerable.Range(0, PasswordConnections).Select(_ => server.Connect()).ToList();
        var stranger = new ServerPlayer(connections[0], 1);
        await stranger.Play(until: default);
        var attack = Task.WhenAll(connections.SelectMany(connection => Enumerable.Repeat(connection, PasswordsOnEach)).Select(SetOnAndOn));

        using var own = server.Connect();
        double slowest = 0;
        for (; !playing.IsCompleted; await Task.Delay(1000))
        {
            var time = Stopwatch.StartNew();
            await Set(own, player);
            slowest = Math.Max(slowest, time.Elapsed.TotalSeconds);
        }
        end.Cancel();
        await attack;
        connections.ForEach(connection => connection.Dispose());
        return
        [
            ($"errors of a player while an account sets {PasswordConnections * PasswordsOnEach:#,0} passwords at a time", "0", await playing),
            ("his slowest answer", "2 s", $"{player.Times.Max() / 1000:0.0} s"),
            ("his own password is set within", "20 s", $"{slowest:0.0} s"),
        ];

        async Task SetOnAndOn(HttpClient connection)
        {
            while (!end.IsCancellationRequested) await Set(connection, stranger);
        }

        async Task Set(HttpClient connection, ServerPlayer player)
        {
            string query = $"password_regist.php?{player.User}&password={new string('a', 32)}";
            using var request = new HttpRequestMessage(HttpMethod.Get, query) { Version = HttpVersion.Version20 };
            try { using var answer = await connection.SendAsync(request, end.Token); }
            catch (Exception e) when (e is HttpRequestException or TaskCanceledException) { await Task.Delay(10); }
        }
    }

    static async Task<string> ErrorsOfPlayer(ServerProgram server)
    {
        using var http = server.Connect();
        return await ErrorsOf(new(http, 0), stay);
    }

    static async Task<string> ErrorsOf(ServerPlayer player, TimeSpan length)
    {
        try
        {
            await player.Play(DateTime.UtcNow + length);
            return $"{player.Errors}";
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException) { return $"thrown out: {e.Message}"; }
    }

    static async Task<bool> LetsIn(ServerProgram server)
    {
        using var http = server.Connect();
        try { return (await http.GetAsync(new Uri(server.Address, "logo.svg"))).IsSuccessStatusCode; }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException) { return false; }
    }

    /// <summary>Opens a connection and begins a request; null when nobody answers any more.</summary>
    static async Task<Socket?> Begin(ServerProgram server, string request, int length = 0, int times = 1)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        try
        {
            await socket.ConnectAsync(server.Address.Host, server.Address.Port).WaitAsync(TimeSpan.FromSeconds(5));
            string words = $"{request} HTTP/1.1\r\nHost: game\r\nContent-Length: {length}\r\n\r\n";
            await Send(socket, Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat(words, times))));
            return socket;
        }
        catch (Exception e) when (e is SocketException or TimeoutException)
        {
            socket.Dispose();
            return null;
        }
    }

    static async Task<bool> Send(Socket socket, byte[] bytes)
    {
        try { return await socket.SendAsync(bytes) == bytes.Length; }
        catch (SocketException) { return false; }
    }
}
