using Engine;
using Game.Save;
using Game.Ui;
using Game.World;

namespace Game.Battle;

/// <summary>Tells that the ponds have no room for another fish.</summary>
public sealed class TuriMaxPop : PopBase;

/// <summary>The offer of a notice, or of a ticket that spares watching it.</summary>
public sealed class AdSkipObj : Component
{
    [Wired] GameObject skipButton, adButton;
    [Wired] Label skipNum;

    public void Refresh()
    {
        int tickets = UserData.Instance.itemData.GetRvSkipTicketNum();
        skipButton.Active = tickets > 0;
        adButton.Active = GetAdVisible();
        skipNum.Text = $"{tickets}/{GAME_DEF.TICKET_NUM_MAX}";
    }

    public bool GetAdVisible() => !skipButton.Active;
}

/// <summary>A fish was stronger. The player may go on with the same fight, for a price.</summary>
public class RetryPop : PopBase
{
    public const int BtnDia = 2, BtnAd = 3, BtnTokusho = 4, BtnSkip = 5;

    [Wired] Image playerImage;
    [Wired] Button diaButton;
    [Wired] AdSkipObj skipObj;

    /// <summary>A notice is being watched; the window's buttons are locked meanwhile.</summary>
    public bool adFlag { get; set; }

    /// <summary>The price of another try, and the notice that can be watched instead.</summary>
    public virtual (DiaUse Price, string Notice, AdErrorPop.AdState Fight) Terms => (DiaUse.FishingRetry, "FishingRetryAd", AdErrorPop.AdState.Fishing);

    bool diaFlag => UserData.Instance.mainData.GetDia() >= Terms.Price.Dia();

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        adFlag = false;
        var looks = UserData.Instance.systemData;
        if (looks.GetBodySkinSprite("m") is { } seated) playerImage.Sprite = Moods.Of(seated, Moods.Spent);
        SoundManager.Instance.playSE(GAME_DEF.SE_42_GAMEOVER);
        Refresh();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Shows the price anew: diamonds may arrive while the window is open.</summary>
    public void Refresh()
    {
        diaButton.IsDead = !diaFlag;
        skipObj.Refresh();
    }

    protected override void Init() => SetButtons(BtnClose, BtnDia, BtnAd, BtnTokusho, BtnSkip);

    protected override void Step() => Refresh();
}

/// <summary>Offers HP to a player who has too few to fish.</summary>
public sealed class HpPop : PopBase
{
    public const int BtnDia = 2, BtnAd = 3, BtnItem = 4, BtnTokusho = 5, BtnSkip = 6;

    [Wired] Label hpText, maxText;
    [Wired] Image hpGauge;
    [Wired] Button diaButton;
    [Wired] List<Button> freeButtons;
    [Wired] AdSkipObj skipObj;

    static UserMainData Player => UserData.Instance.mainData;

    /// <summary>Whether the player is missing any HP; only then can he pay for more.</summary>
    static bool useFlag => Player.GetHP() < Player.GetMaxHP();

    static bool diaFlag => useFlag && Player.GetDia() >= DiaUse.HpRecharge.Dia();

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        Refresh();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Shows the offer anew: HP comes back by itself, and diamonds may arrive meanwhile.</summary>
    public void Refresh()
    {
        int hp = Player.GetHP(), max = Player.GetMaxHP();
        (hpText.Text, maxText.Text, hpGauge.Fill) = ($"{hp}", $"{max}", hp / (float)max);
        diaButton.IsDead = !diaFlag;
        foreach (var button in freeButtons) button.IsDead = !useFlag;
        skipObj.Refresh();
    }

    protected override void Init() => SetButtons(BtnClose, BtnItem, BtnDia, BtnAd, BtnTokusho, BtnSkip);

    protected override void Step() => Refresh();
}
