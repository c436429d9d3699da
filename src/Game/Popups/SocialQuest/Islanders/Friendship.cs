using Engine;
using Game.Save;

namespace Game.Popups.SocialQuest;

/// <summary>How fond an islander is of the player: a heart for each stage, and the points that the next one takes.</summary>
public sealed class Friendship : Component
{
    [Wired] List<Image> hearts;
    [Wired] Label friendStage, friendPoint;

    /// <summary>Points missing to the next stage of a friendship; null at the last stage.</summary>
    public static int? PointsToNextStage(int points) =>
        GAME_DEF.Instance.NPC_FRIEND_POINT is var steps && UserNpcFriendData.CalcFriendStage(points) is var stage && stage < steps.Length
            ? steps.Take(stage + 1).Sum() - points
            : null;

    public void Show(int npcID)
    {
        var friends = UserData.Instance.npcFriendData;
        int stage = friends.GetFriendStage(npcID);
        foreach (var (i, heart) in hearts.Index()) heart.Sprite = Content.Sprite(i < stage ? "thing-heart" : "heart-place");
        friendStage.Text = $"{GAME_DEF.LV}{stage}";
        friendPoint.Text = PointsToNextStage(friends.GetFriendPoint(npcID)) is { } rest ? $"あと {rest}pt" : "<color=#F42867>MAX</color>";
    }
}
