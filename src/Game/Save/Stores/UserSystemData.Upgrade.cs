using System.Globalization;
using Engine;

namespace Game.Save;

// What saves of older versions lack. Each step has a key that tells that it was done.
public sealed partial class UserSystemData
{
    static readonly (string Marker, (string Key, object Value)[] Values)[] additions =
    [
        ("InviteReceiveList", [("InviteReceiveList", "0,0,0,0,0"), ("InvitedReceiveFlag", false)]),
        ("RegisterExterior", [("RegisterExterior", "1"), ("HouseExterior", 1)]),
        ("TrialIslandFlag", [("TrialIslandFlag", 0), ("AddRecommendFlag", 0)]),
        ("2024NewYearFlag", [("2024NewYearFlag", 0)]),
        ("2025NewYearFlag", [("2025NewYearFlag", 0)]),
        ("ShowNewChap", [("ShowNewChap", 0)]),
        ("PigSkinID", [("PigSkinID", 9001), ("FuwamonFlag", 0)]),
        ("NewProjectFlag", [("NewProjectFlag", 0), ("FuwamonFlag", 0), ("NewProject1Flag", 0)]),
    ];

    void Upgrade(bool isNew)
    {
        foreach (var (marker, values) in additions)
        {
            if (!isNew && Area.data.ContainsKey($"SystemState.{marker}")) continue;
            foreach (var (key, value) in values) Set($"SystemState.{key}", value);
        }

        // The list began with the reward for one friend; since then its places are the numbers of friends, and there are more.
        if (isNew || !Area.data.ContainsKey("SystemState.Fixed320"))
        {
            Set("SystemState.InviteReceiveList", MyUtil.ListToString((int[])[0, .. GetReceiveListData(), 0, 0, 0, 0, 0]));
            Set("SystemState.Fixed320", 1);
        }

        MovePictureOut("SystemState.HouseTexture", "HouseThumb");
        MovePictureOut("SystemState.TankTexture", "TankThumb");
    }

    /// <summary>Pictures once stood in the save, as the bytes of their file in hexadecimal. One leaves it when it has its own file.</summary>
    void MovePictureOut(string key, string fileName)
    {
        if (!Area.data.ContainsKey(key)) return;
        Picture? picture = null;
        try
        {
            picture = Picture.Read([.. Text(key).Split('-').Select(part => byte.Parse(part, NumberStyles.HexNumber, CultureInfo.InvariantCulture))]);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            Log.Warn($"[UserSystemData.SaveOldImgDataToPngFile]: PNGファイルの書き出しに失敗。{fileName} {e.Message}");
        }

        // What is no picture is lost already; one that only could not be written stays for the next start.
        if (picture is not null && !SysUtil.SaveImageFile(fileName, picture)) return;
        Area.data.Remove(key);
        m_isUpdated = true;
    }
}
