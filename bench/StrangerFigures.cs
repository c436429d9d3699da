using System.Diagnostics;
using System.Net.Sockets;
using System.Text;

namespace Bench;

/// <summary>
/// Strangers try to stop a server that may open 1,024 files: one with connections that he leaves open, one with backups that never end.
/// On each somebody plays on meanwhile.
/// </summary>
static class StrangerFigures
{
    const int OpenFiles = 1024, Connections = 3000, Uploads = 200, UploadBytes = 4_000_000;
    static readonly TimeSpan length = TimeSpan.FromMinutes(3);

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        var (idle, endless) = (LeaveOpen(), SendWithoutEnd());
        return [.. idle.Result, .. endless.Result];
    }

    static async Task<(string, string, string)[]> LeaveOpen()
    {
        using var server = new ServerProgram(OpenFiles);
        var playing = ErrorsOfPlayer(server);
        await Task.Delay(5000);

        var open = new List<Socket>();
        for (int i = 0; i < Connections && await Begin(server, "GET /logo.svg") is { } socket; i++) open.Add(socket);
        var time = Stopwatch.StartNew();
        while (!await LetsIn(server) && time.Elapsed < length) await Task.Delay(1000);
        double seconds = time.Elapsed.TotalSeconds;
        string errors = await playing;
        open.ForEach(socket => socket.Dispose());
        return
        [
            ($"errors of a player while {open.Count:#,0} connections are left open", "0", errors),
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
        byte[] save = [.. "SQLite format 3\0"u8, .. new byte[UploadBytes - 100]];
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
        return
        [
            ($"errors of a player while an account sends {Uploads} backups that never end", "0", await playing),
            ("memory that they take", "100 MB", $"{most - before} MB"),
            ("the last is cut off after", "180 s", $"{time.Elapsed.TotalSeconds:0} s"),
        ];
    }

    static async Task<string> ErrorsOfPlayer(ServerProgram server)
    {
        using var http = server.Connect();
        var player = new ServerPlayer(http, 0);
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
    static async Task<Socket?> Begin(ServerProgram server, string request, int length = 0)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        try
        {
            await socket.ConnectAsync(server.Address.Host, server.Address.Port).WaitAsync(TimeSpan.FromSeconds(5));
            await Send(socket, Encoding.ASCII.GetBytes($"{request} HTTP/1.1\r\nHost: game\r\nContent-Length: {length}\r\n\r\n"));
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
