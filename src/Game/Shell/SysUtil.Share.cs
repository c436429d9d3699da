using Engine;
using Game.Server;

namespace Game.Shell;

// What players show to their friends.
public static partial class SysUtil
{
    const string FailedText = "写真をほぞんできませんでした。\n文章はコピーしてあります。";

    /// <summary>
    /// A desktop has no sheet for sharing: the picture goes to the player's pictures, the text to the clipboard, and
    /// the player is told.
    /// </summary>
    public static void OpenShare(string message, Picture image)
    {
        App.Clipboard = message.ReplaceLineEndings();
        PassingNote.Show(Save(image) ? $"写真をほぞんしました。\n<size=80%>場所：{ShareFolder.Name}</size>\n文章はコピーしてあります。" : FailedText);
    }

    static bool Save(Picture image)
    {
        try
        {
            string folder = Directory.CreateDirectory(ShareFolder.Path).FullName;
            File.WriteAllBytes(Path.Combine(folder, $"{Device.Now:yyyy-MM-dd HH.mm.ss}.png"), image.ToPng());
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[SysUtil]: OpenShare() @ {e.Message}");
            return false;
        }
    }

    /// <summary>Where the pictures go, and what the player is told it is. Plays keep their hands off his own folders.</summary>
    static (string Path, string Name) ShareFolder =>
        !App.IsPlay && Environment.GetFolderPath(Environment.SpecialFolder.MyPictures) is { Length: > 0 } pictures
            ? (Path.Combine(pictures, "なみのこ島"), "ピクチャの「なみのこ島」")
            : (Path.Combine(App.DataFolder, "Shared"), "セーブのフォルダの「Shared」");
}
