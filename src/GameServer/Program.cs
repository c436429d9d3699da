using System.Net.Sockets;
using System.Runtime.InteropServices;
using GameServer;
using Microsoft.Data.Sqlite;

var end = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

try
{
    await using var server = await LocalServer.Start(ServerOptions.Parse(args));
    Console.WriteLine($"なみのこ島 is open at {server.BaseAddress}");
    await end.Task;
    return 0;
}
catch (Exception e) when (e is FormatException or IOException or SocketException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine($"""
        {(e is SqliteException ? "The data cannot be opened. " : "")}{e.Message}
        options: --data DIR  --listen ADDRESS:PORT  --certificate FILE.pfx  --clock TIME  --seed N
        """);
    return 1;
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;       // the data is closed first
    end.TrySetResult();
}
