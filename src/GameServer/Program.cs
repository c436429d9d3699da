using GameServer;

try
{
    await using var server = await LocalServer.Start(ServerOptions.Parse(args));
    Console.WriteLine($"なみのこ島 is open at {server.BaseAddress}");
    await server.Ended;
    return 0;
}
catch (Exception e) when (e is FormatException or IOException)
{
    Console.Error.WriteLine($"""
        {e.Message}
        options: --data DIR  --listen ADDRESS:PORT  --certificate FILE.pfx  --clock TIME  --seed N
        """);
    return 1;
}
