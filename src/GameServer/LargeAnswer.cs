namespace GameServer;

static class LargeAnswer
{
    const int PartBytes = 32 << 10;

    /// <summary>Sends a file at the pace at which it is read. In one piece, the server would hold a copy of it for everybody who asks.</summary>
    public static async Task SendInParts(this HttpResponse response, ReadOnlyMemory<byte> file)
    {
        for (; file.Length > PartBytes; file = file[PartBytes..]) await response.Body.WriteAsync(file[..PartBytes]);
        await response.Body.WriteAsync(file);
    }
}
