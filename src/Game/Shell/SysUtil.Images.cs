using Engine;

namespace Game.Shell;

// Pictures that the game keeps beside the save: the player's house and tank.
public static partial class SysUtil
{
    static string ImagePath(string fileName) => Path.Combine(App.DataFolder, "Images", $"{fileName}.png");

    /// <summary>Saves a picture. False when it could not be written.</summary>
    public static bool SaveImageFile(string fileName, Picture picture)
    {
        try
        {
            string path = ImagePath(fileName);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, picture.ToPng());
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[UserSystemData.SaveImageFile]: 画像ファイルの保存に失敗した。ファイル名: {fileName} {e.Message}");
            return false;
        }
    }

    /// <summary>Loads a saved picture; null when there is none.</summary>
    public static Picture? LoadImageFile(string fileName)
    {
        string path = ImagePath(fileName);
        if (!File.Exists(path))
        {
            Log.Warn($"[UserSystemData.LoadImageFile]: 画像ファイルが見つからなかった。ファイル名: {fileName}");
            return null;
        }
        try { return Picture.Read(File.ReadAllBytes(path)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[UserSystemData.LoadImageFile]: 画像ファイルのロードに失敗した。ファイル名: {fileName} {e.Message}");
            return null;
        }
    }
}
