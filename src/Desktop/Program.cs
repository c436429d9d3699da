using Desktop;
using Engine;

const int Failed = 1, WrongUse = 2;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(GameOptions.Usage);
    // On Windows the game has no console.
    if (Console.OpenStandardOutput() == Stream.Null) Host.ShowMessage(GameProgram.Title, GameOptions.Usage);
    return 0;
}

GameOptions options;
try { options = GameOptions.Parse(args); }
catch (FormatException e) { return Refuse(WrongUse, $"{e.Message} --help lists the options."); }

try
{
    using var game = new GameProgram(options);
    using var log = new ErrorLog(options.DataFolder);
    Host.Run(game.Host, game.Start);
    return 0;
}
catch (AlreadyPlayingException) when (options.Link is { } link)
{
    LinkDrop.Leave(options.DataFolder, link);
    return 0;
}
catch (AlreadyPlayingException) { return Refuse(Failed, "ゲームは、もう開いています。\nThe game is already open."); }
catch (NoScreenException e) { return Refuse(Failed, $"画面をひらけません。\nThe game cannot open a window: {e.Message}"); }
catch (Exception e) when (e is IOException or UnauthorizedAccessException)
{
    return Refuse(Failed, $"セーブのフォルダに書きこめません。\nThe game cannot write to {options.DataFolder}.");
}

// Says why the game cannot start, also to a player who has no terminal. Answers the exit code.
static int Refuse(int code, string words)
{
    Console.Error.WriteLine(words);
    // The last line is the English one. A message box of X11 turns Japanese into garbage where the system lacks a font for it.
    var (title, text) = OperatingSystem.IsLinux() ? ("Naminoko", words.Split('\n')[^1]) : (GameProgram.Title, words);
    if (Console.IsErrorRedirected) Host.ShowMessage(title, text);
    return code;
}
