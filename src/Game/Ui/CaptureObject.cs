using Engine;

namespace Game.Ui;

/// <summary>What a card for friends shows: a page of the picture book, a poster, a title, a poster that invites.</summary>
public enum ShareType { FISH, APP, ZISSEKI, INVITE }

/// <summary>A card that is laid out only to have its picture taken; it never shows on the screen.</summary>
public sealed class CaptureObject : Component
{
    [Wired] Image bgImage, targetImage;
    [Wired] GameObject room, trim;

    /// <param name="bg">None: the sea.</param>
    public static void CaptureImage(ShareType type, Sprite? image, Sprite? bg, Action<Picture> done)
    {
        var card = Content.Make(nameof(CaptureObject), null)!.Get<CaptureObject>()!;
        card.SetImage(image, bg, isPoster: type is ShareType.APP or ShareType.INVITE);
        Take(card.Object, done);
    }

    public static void CaptureNewYear(Action<Picture> done) => Take(Content.Make("NewYearCard", null)!, done);

    static void Take(GameObject card, Action<Picture> done)
    {
        card.Active = false;
        Capture.Take(picture =>
        {
            card.Destroy();
            done(picture);
        }, only: card, show: [card]);
    }

    /// <summary>Sets the card's picture and background; a poster fills the card by itself.</summary>
    void SetImage(Sprite? image, Sprite? bg, bool isPoster)
    {
        bgImage.Sprite = isPoster ? image : bg ?? bgImage.Sprite;
        trim.Active = !isPoster;
        targetImage.Sprite = image;
        targetImage.SetNativeSize();
        Pro.ChangeRectSize(targetImage.Object, room, SIZE_CHANGE.BOTH);
    }
}
