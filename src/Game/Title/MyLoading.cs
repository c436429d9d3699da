using System.Globalization;
using Engine;
using Game.Save;

namespace Game.Title;

/// <summary>The loading screen: the player and the pig walk along a beach, and there is something to read.</summary>
public sealed class MyLoading : BaseLoading
{
    const float StepSeconds = 0.5f;

    /// <summary>Seconds in which one reads a letter of a tip.</summary>
    const float ReadSeconds = 0.08f;

    /// <summary>Letters of the player's pictures, one for each step.</summary>
    static readonly string[] _spriteName = ["b", "a", "c", "a"];

    [Wired] Image playerImage;
    [Wired] Image rodImage;
    [Wired] Image pigImage;
    [Wired] Image progressBar;
    [Wired] Label percentage;
    [Wired] GameObject tipsObj;
    [Wired] GameObject baseRect;
    [Wired] Image itemImage;
    [Wired] Label title;
    [Wired] Label expText;

    int _count;

    TipsParam? tip;
    double shownSince, unread;

    /// <param name="progress">0 to 1.</param>
    public override void UpdateProgress(float progress)
    {
        progressBar.Fill = progress;
        percentage.Text = MathF.Round(progress * 100).ToString(CultureInfo.InvariantCulture) + "%";
    }

    protected override void OnEnable()
    {
        ShowWalkers();
        ShowTip();
        Run(Walk());
    }

    protected override void OnDisable() => unread -= Clock.Now - shownSince;

    IEnumerator<Wait> Walk()
    {
        while (true)
        {
            yield return StepSeconds;
            _count++;
            ShowWalkers();
        }
    }

    /// <summary>Shows the walking figures; the player is left out until he has chosen a look.</summary>
    void ShowWalkers()
    {
        var user = UserData.Instance;
        bool isKnown = user.eventData.GetEventState(TitleScene.OpeningEventID) == UserEventData.EventState.COMPLETE;
        playerImage.Active = rodImage.Active = isKnown;
        playerImage.Sprite = user.systemData.GetBodySkinSprite(_spriteName[_count % _spriteName.Length]);
        rodImage.Sprite = Content.Sprite($"{user.systemData.GetRodSkinID()}_d");
        pigImage.Sprite = Content.Sprite(ItemData.GetPigSkinName(user.systemData.GetPigSkinID()) + (_count % 2 == 0 ? "a" : "b"));
    }

    /// <summary>Shows a tip. The screen may go before one has read it: then the same tip comes the next time.</summary>
    void ShowTip()
    {
        shownSince = Clock.Now;
        if (unread <= 0)
        {
            tip = GameMasterData.Instance.tipsData.GetTipsData();
            unread = ReadSeconds * tip?.exp.Length ?? 0;
        }
        itemImage.Sprite = tip is null ? null : GameMasterData.Instance.itemData.GetItemSprite(tip.itemID);
        tipsObj.Active = itemImage.Sprite is not null;
        if (!tipsObj.Active) return;
        itemImage.SetNativeSize();
        Pro.ChangeRectSize(itemImage.Object, baseRect);
        title.Text = GameUtils.ReplaceText(tip!.title);
        expText.Text = GameUtils.ReplaceText(tip.exp);
    }
}
