using Engine;
using Game.Save;
using Game.Server;

namespace Game.Popups.Aquarium.Tank;

/// <summary>A postcard with the tank, its owner and his friend code. It is laid out only to have its picture taken.</summary>
public sealed class FeedInvitation : Component
{
    /// <summary>The index of the upright one among a rod's pictures.</summary>
    const int HeldRod = 3;

    [Wired] Image tankImage, playerImage, rodImage;
    [Wired] MainFishCard favourite;
    [Wired] Label myName, hash;

    public static void Take(Picture tank, Action<Picture> done)
    {
        var card = Content.Make(nameof(FeedInvitation), null)!.Get<FeedInvitation>()!;
        card.SetDLImage(tank);
        card.Active = false;
        Capture.Take(picture =>
        {
            card.Object.Destroy();
            done(picture);
        }, only: card.Object, show: [card.Object]);
    }

    void SetDLImage(Picture tank)
    {
        var player = UserData.Instance.systemData;
        tankImage.Sprite = tank.ToSprite();
        playerImage.Sprite = player.GetBodySkinFrontSprite();
        rodImage.Sprite = player.GetRodSkinSpriteList()[HeldRod];
        favourite.SetFish(UserData.Instance.tankData.GetFavoriteFishID());
        myName.Text = Label.Plain(player.GetPlayerName());
        hash.Text = ServerAccessManager.Instance.FriendHash;
    }
}
