using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>Whose tank it is. The player's own card counts today's guests; that of a friend has his comment.</summary>
public sealed class TankProfileUI : Component
{
    const int CommentLength = 12, ManyVisitors = 100;

    [Wired] Label playerName, introText, visitorText;
    [Wired] Fitted playerImage;
    [Wired] MainFishCard favourite;

    /// <summary>The parts of the own card, and those of a friend's.</summary>
    [Wired] List<GameObject> switchObj;

    /// <summary>Somebody has fed since the player last read the log.</summary>
    [Wired] GameObject? notice;

    public static string Shortened(string comment) => comment.Length > CommentLength ? comment[..CommentLength] + "…" : comment;

    public static string VisitorText(int count) => count >= ManyVisitors ? $"{count}人＋" : $"{MyUtil.numberFormat(count)} 人";

    public void SetUI(TANK_TYPE type)
    {
        var (user, server) = (UserData.Instance, ServerAccessManager.Instance);
        var friend = type is TANK_TYPE.FRIEND ? user.profileData.GetUserProfile() : null;
        playerName.Text = Label.Plain(friend?.PlayerName ?? user.systemData.GetPlayerName());
        introText.Text = Label.Plain(Shortened(friend?.Comment ?? ""));
        visitorText.Text = VisitorText(server.FeedPlayerList.Count(visit => visit.Time.Date == ServerClock.Now.Date));
        playerImage.Show(friend is null ? user.systemData.GetBodySkinFrontSprite() : GameMasterData.Instance.itemData.GetItemSprite(friend.BodySkin));
        favourite.SetFish(friend?.FavoriteFish ?? user.tankData.GetFavoriteFishID());
        (switchObj[0].Active, switchObj[1].Active) = (friend is null, friend is not null);
        notice?.Active = type is TANK_TYPE.OWN && user.tankData.GetCheckLogNum() < server.BaitCountList.Sum();
    }
}
