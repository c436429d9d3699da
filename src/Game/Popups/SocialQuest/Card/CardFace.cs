using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>What the player's own card and those of friends have in common: the design, the figure, the stickers.</summary>
public sealed class CardFace : Component
{
    const int ColorMax = 3, DesignMax = 4;

    public const int Types = ColorMax * DesignMax;

    static readonly Color white = Color.White, pale = new(0.921f, 0.949f, 1);

    /// <summary>Each design comes in three colours. Either the design takes them, or the ground that shines through it.</summary>
    static readonly (Color Design, Color Ground)[] tints =
    [
        (new(0.415f, 0.807f, 0.992f), white), (new(0.992f, 0.839f, 0.337f), white), (new(1, 0.674f, 0.788f), white),
        (white, new(0.172f, 0.905f, 0.054f)), (white, new(0.427f, 0.054f, 0.905f)), (white, new(1, 0.701f, 0)),
        (white, new(0.18f, 0.87f, 0.925f)), (white, new(0.898f, 0.8f, 0.67f)), (white, new(0.768f, 0.694f, 1)),
        (new(0.298f, 0.298f, 0.301f), pale), (new(0.117f, 0.333f, 0.752f), pale), (new(1, 0.682f, 0), pale),
    ];

    [Wired] Image baseImage, cardDesign;
    [Wired] public Angler angler;
    [Wired] public List<Sticker> stickers;

    public void SetDesign(int cardType)
    {
        cardType = Math.Abs(cardType % Types);
        (cardDesign.Color, baseImage.Color) = tints[cardType];
        cardDesign.Sprite = Content.Sprite($"釣りカード_{cardType / ColorMax}");
    }

    /// <param name="ids">Achievements, 0 for an empty place.</param>
    /// <param name="showsPlaces">Whether empty places show, as they do on the player's own card.</param>
    public void SetStickers(IReadOnlyList<int> ids, bool showsPlaces)
    {
        foreach (var (place, sticker) in stickers.Index())
        {
            int id = ids.ElementAtOrDefault(place);
            sticker.Active = id != 0 || showsPlaces;
            sticker.Show(id);
        }
    }
}

/// <summary>A player with rod, pig and boat. Outfit and pig are seen as lists show them, since no map needs the room.</summary>
public sealed class Angler : Component
{
    /// <summary>Places in the lists of pictures: upright, from the side.</summary>
    const int Upright = 3, Side = 3;

    /// <summary>How far within the outline of the player and his things the hand holds the rod.</summary>
    const float Hand = 18;

    [Wired] Fitted player, pig;
    [Wired] Image rodImage, shipImage;

    static ItemData Items => GameMasterData.Instance.itemData;

    public void ShowPlayer()
    {
        var own = UserData.Instance.systemData;
        Show(own.GetBodySkinIcon(own.GetBodySkinID()), own.GetRodSkinID(), own.GetPigSkinID(), own.GetBoatSkinID());
    }

    public void Show(UserProfile profile) => Show(Content.Sprite($"{profile.BodySkin}_icon"), profile.RodSkin, profile.PigSkin, profile.BoatSkin);

    void Show(Sprite? body, int rod, int pigSkin, int boat)
    {
        player.Show(body);
        pig.Show(Items.GetItemSprite(pigSkin));
        rodImage.Sprite = Items.GetRodSkinSpriteList(rod)[Upright];
        rodImage.Object.X = player.Object.X + player.Shown.X / 2 - Hand;
        shipImage.Sprite = Items.GetBoatSpriteList(boat)[Side];
    }
}
