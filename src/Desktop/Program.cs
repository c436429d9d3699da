using Desktop;
using Engine;

var options = new GameOptions();
for (int i = 0; i < args.Length; i += 2)
{
    if (i + 1 < args.Length && GameOptions.Read(args[i], args[i + 1], ref options)) continue;
    Console.Error.WriteLine(GameOptions.Usage);
    return 2;
}

try
{
    using var game = new GameProgram(options);
    Host.Run(game.Host, game.Start);
    return 0;
}
catch (IOException e)
{
    Console.Error.WriteLine($"The game is already open with this save, or its folder cannot be used: {e.Message}");
    return 1;
}
