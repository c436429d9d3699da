namespace GameServer;

/// <summary>
/// What players are sending. It is held in memory until all of it has come, so a new upload of an account ends its older one of the
/// same kind, and none may take longer than any game waits.
/// </summary>
sealed class Uploads
{
    static readonly TimeSpan longest = TimeSpan.FromMinutes(2);

    readonly Dictionary<(long Account, string Script), CancellationTokenSource> running = [];

    /// <exception cref="OperationCanceledException">A newer one has come, or it has taken too long.</exception>
    public async Task Take(Call call, Func<CancellationToken, Task> read)
    {
        using var end = new CancellationTokenSource(longest);
        var kind = (call.Account, call.Script);
        if (call.Account != 0) lock (running)
        {
            _ = running.GetValueOrDefault(kind)?.CancelAsync();
            running[kind] = end;
        }
        try { await read(end.Token); }
        finally
        {
            lock (running) if (running.GetValueOrDefault(kind) == end) running.Remove(kind);
        }
    }
}
