/*
 * Shows one picture in a window, with a second image above the first for changes. Callers set the
 * picture first and then call Open: while closed it goes straight into m_image, while open it
 * fades in on m_fadeImage and is handed to m_image at the end. A further Open then does nothing,
 * so only the melt is seen.
 */
using Engine;

namespace Game.Event.Message;

/// <summary>A picture that people talk about. Changed while it shows, it melts into the next one.</summary>
public sealed class ImageWindow : MessageWindowBase
{
    const float MeltSeconds = 0.5f, SlideSeconds = 0.2f, FadeFrom = 0.3f, FadeSeconds = 0.3f, CloseSeconds = 0.5f, Way = 10;

    /// <summary>The picture is drawn smaller where it would be larger than this.</summary>
    float MAX_WIDTH = 160, MAX_HEIGHT = 160;

    [Wired] Image m_image;
    [Wired] Image m_fadeImage;

    Tween? melting;

    public void SetFishImage(int fishID) => SetImage(GameMasterData.Instance.fishData.GetFishSprite(fishID));

    public void SetItemImage(int itemID)
    {
        var items = GameMasterData.Instance.itemData;
        SetImage(items.GetItemSprite(itemID), items.GetItemData(itemID)?.category == ItemData.ItemCategory.ROD ? 0.5f : 1);
    }

    public void SetImage(Sprite? sprite, float scale = 1)
    {
        // Ends a running melt first; its callback would otherwise put the older picture into
        // m_image and hide m_fadeImage during the new melt.
        melting?.Complete(calls: true);
        if (!isOpen)
        {
            Put(m_image, sprite, scale);
            return;
        }
        Put(m_fadeImage, sprite, scale);
        m_fadeImage.Active = true;
        m_fadeImage.Alpha = 0;
        melting = m_fadeImage.FadeTo(1, MeltSeconds).OnEnd(() =>
        {
            Put(m_image, sprite, scale);
            m_fadeImage.Active = false;
        });
    }

    public override void Open(bool isAnime = true, bool nonSeFlag = false)
    {
        if (isOpen) return;
        SetActive(true);
        if (!isAnime) return;
        if (!nonSeFlag) SoundManager.Instance.playSE(GAME_DEF.SE_20_PAGE);
        m_canvasGroup.Alpha = 0;
        Object.Y = -Way;
        Animate(this.MoveYTo(0, SlideSeconds).Ease(Ease.Linear), this.FadeTo(1, FadeSeconds).Ease(Ease.Linear).Delay(FadeFrom), null);
    }

    public override void Close(Action? callback = null)
    {
        // Cleared before the fade, so a picture set meanwhile is swapped at once, without a melt.
        isOpen = false;
        Animate(this.FadeTo(0, CloseSeconds).Ease(Ease.Linear), null, () =>
        {
            Active = false;
            callback?.Invoke();
        });
    }

    protected override void Awake()
    {
        base.Awake();
        m_fadeImage.Active = false;
    }

    void Put(Image image, Sprite? sprite, float scale)
    {
        image.Sprite = sprite;
        image.SetNativeSize();
        // The limits only shrink: 320 x 200 at scale 1 gives min(1, 0.5, 0.8) = 0.5, drawn 160 x
        // 100.
        if (sprite is not null) scale = Math.Min(scale, Math.Min(MAX_WIDTH / sprite.Size.X, MAX_HEIGHT / sprite.Size.Y));
        image.Object.Scale = new(scale);
    }
}
