using System.Diagnostics;
using Engine;
using Game.Save;

namespace Play;

/// <summary>A player with several computers, each with a data folder of its own, and all on one server.</summary>
static class Computers
{
    sealed record Place(string Folder, int SinceLife);

    sealed record Slip(string Text);

    /// <summary>The folder of the computer that the player sits at, below the play's own.</summary>
    public static string Current => Legacy.Recall<Place>()?.Folder ?? "";

    /// <summary>Whether the computer has just changed; the save then differs from that of the last life.</summary>
    public static bool HasJustChanged() => Legacy.Recall<Place>()?.SinceLife == Legacy.Lives;

    /// <summary>computer NAME: closes the game, and starts it on that one.</summary>
    public static Doing Change(Line line)
    {
        yield return null;
        Legacy.Note(new Place(line[0], Legacy.Lives + 1));
        throw new RestartAsked(killed: false);
    }

    /// <summary>carry NAME common, carry NAME own: closes the game, and goes on with the same save on that computer and that server.</summary>
    public static Doing Carry(Line line)
    {
        UserData.SaveNow();
        string folder = Directory.CreateDirectory(Path.Combine(Options.Game.DataFolder, line[0])).FullName;
        File.WriteAllBytes(Path.Combine(folder, Path.GetFileName(MySqlLiteManager.LivePath)), MySqlLiteManager.ReadDBFile());
        CommonServer.Choose(line[1]);
        return Change(line);
    }

    /// <summary>note NAME: writes down what a label says.</summary>
    public static Doing NoteDown(Line line)
    {
        Legacy.Note(new Slip(Sight.Find(line[0])?.Get<Label>()?.Text ?? throw new PlayFailed($"there is no label {line[0]}")));
        yield break;
    }

    /// <summary>retype: types what was written down.</summary>
    public static Doing Retype(Line _) => Hand.Type(Legacy.Recall<Slip>()?.Text ?? throw new PlayFailed("nothing is written down"));

    /// <summary>kill "…" COMMAND: does the command, and kills the game in the middle of a step, as the log says these words.</summary>
    public static Doing KillAt(Line line)
    {
        Legacy.Leave(line.Number + 1);
        Log.Written += (_, said) =>
        {
            if (said.Contains(line[0])) Process.GetCurrentProcess().Kill();
        };
        yield return CommandTable.Do(line with { Words = [.. line.Words.Skip(2)] });
        yield return Pass(Patience);
        throw new PlayFailed("the log has not said it");
    }
}
