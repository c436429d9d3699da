using Engine;
using Game.Save;
using Game.Server;

namespace Game.Ui;

/// <summary>A picture and its words, as friends will see them. The player looks before he keeps them.</summary>
public sealed class SharePop : PopBase
{
    public const int BtnShare = 2;

    public const string ShareTag = "\n#なみのこ #なみのこ島";

    /// <summary>Width of a photo's white edge.</summary>
    const float Mount = 14;

    /// <summary>The height that picture and words share, and what stays free around each.</summary>
    const float SharedHeight = 724, Margin = 18;

    [Wired] GameObject backing, room, mount, note;
    [Wired] Image shareImage;
    [Wired] Label shareText;

    Picture? capData;
    string shareString = "";

    /// <summary>A random one of the game's posters.</summary>
    public static Sprite? GetShareImage() => Content.Sprite($"シェア_汎用ランダム{MyUtil.xGetRandom(1, GAME_DEF.SHARE_IMAGE_NUM):00}");

    public string GetShareText() => shareString;

    /// <param name="exStr">Stands between the game's address and its tags.</param>
    public void SetShareImageData(Picture image, string exStr) => SetShareImageDataNoChange(image, MyUtil.getShareText() + exStr + ShareTag);

    /// <summary>Sets up a picture and link that ask others to come and feed the player's main fish.</summary>
    public void SetDeepLinkImageData(Picture image, string exStr)
    {
        string hungry = GameMasterData.Instance.fishData.GetFishData(UserData.Instance.tankData.GetFavoriteFishID()) is { } fish ? $"「{fish.name}」" : "生き物";
        SetShareImageDataNoChange(image, $"{hungry}にエサやりをお願いします！\n{MyUtil.GetFeedingDeepLinkText()}{exStr}{ShareTag}");
    }

    public void SetShareImageDataNoChange(Picture image, string exStr)
    {
        (capData, shareString) = (image, WithoutOwnLinks(exStr));
        shareText.Text = Label.Plain(shareString);
        float words = shareText.Preferred.Y;
        note.Size = note.Size with { Y = words + 2 * Margin };
        room.Size = room.Size with { Y = SharedHeight - words };
        shareImage.Sprite = image.ToSprite();
        shareImage.SetNativeSize();
        Pro.ChangeRectSize(shareImage.Object, room);
        mount.Size = shareImage.Object.Size + new System.Numerics.Vector2(2 * Mount);
        backing.Size = backing.Size with { Y = mount.Size.Y + 2 * Margin };
    }

    /// <summary>Shares the picture; the window stays open.</summary>
    public void Share()
    {
        if (capData is null) return;
        UserData.Instance.achieveData.AddAchieveCount(AchieveType.SHARE, 1);
        SysUtil.OpenShare(shareString, capData);
    }

    protected override void Init() => SetButtons(BtnClose, BtnShare);

    /// <summary>Drops the lines that link to the built-in server: they lead nowhere on a friend's machine.</summary>
    public static string WithoutOwnLinks(string text) => ServerAddresses.Service.IsLoopback
        ? string.Join('\n', text.Split('\n').Where(line => !line.Contains($"{ServerAddresses.Service}", StringComparison.Ordinal)))
        : text;
}
