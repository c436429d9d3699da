using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Options;

namespace GameServer;

/// <summary>
/// Keeps the open files that a system allows a program, often a thousand, from running out: every connection takes one. When enough
/// are open, the next is closed before another one is accepted. The web server's own limit closes it later, and in a rush that is too late.
/// </summary>
sealed class Doorkeeper(IOptions<SocketTransportOptions> options, ILoggerFactory loggers) : IConnectionListenerFactory
{
    const int Most = 500;

    readonly SocketTransportFactory sockets = new(options, loggers);
    int inside;

    public async ValueTask<IConnectionListener> BindAsync(EndPoint place, CancellationToken end) => new Door(this, await sockets.BindAsync(place, end));

    /// <summary>Serves a connection, and counts it until it is over.</summary>
    public ConnectionDelegate Count(ConnectionDelegate serve) => async connection =>
    {
        try { await serve(connection); }
        finally { Interlocked.Decrement(ref inside); }
    };

    sealed class Door(Doorkeeper keeper, IConnectionListener door) : IConnectionListener
    {
        public EndPoint EndPoint => door.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken end)
        {
            while (await door.AcceptAsync(end) is { } connection)
            {
                if (Interlocked.Increment(ref keeper.inside) <= Most) return connection;
                Interlocked.Decrement(ref keeper.inside);
                await connection.DisposeAsync();
            }
            return null;
        }

        public ValueTask UnbindAsync(CancellationToken end) => door.UnbindAsync(end);
        public ValueTask DisposeAsync() => door.DisposeAsync();
    }
}
