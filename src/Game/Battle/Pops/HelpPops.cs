using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Battle;

/// <summary>There is no room for another fish.</summary>
public sealed class TuriMaxPop : PopBase;

/// <summary>A notice or a ticket: who has tickets for it need not watch.</summary>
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

    [Wired] Image playerImage, buttonImage;
    [Wired] AdSkipObj skipObj;
    [Wired] List<Sprite> buttonSprite;

    /// <summary>A notice is being watched for it: nothing else can be chosen.</summary>
    public bool adFlag { get; set; }

    /// <summary>What it costs, and what is watched in place of that.</summary>
    public virtual (DiaUse Price, string Notice, AdErrorPop.AdState Fight) Terms => (DiaUse.FishingRetry, "FishingRetryAd", AdErrorPop.AdState.Fishing);

    bool diaFlag => UserData.Instance.mainData.GetDia() >= Terms.Price.Dia();

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        adFlag = false;
        var looks = UserData.Instance.systemData;
        playerImage.Sprite = looks.GetBodySkinFrontSprite(looks.GetBodySkinID());
        SoundManager.Instance.playSE(GAME_DEF.SE_42_GAMEOVER);
        Refresh();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>The player may come into diamonds while it is open.</summary>
    public void Refresh()
    {
        buttonImage.Sprite = buttonSprite[diaFlag ? 0 : 1];
        skipObj.Refresh();
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnDia, BtnAd, BtnTokusho, BtnSkip);
        MyClickManager.Instance.addEventListener(buttons[1], _ => { if (diaFlag) onButtonFlag = BtnDia; });
    }

    protected override void Step() => Refresh();
}

/// <summary>The player is tired, and wants to fish all the same.</summary>
public sealed class HpPop : PopBase
{
    public const int BtnDia = 2, BtnAd = 3, BtnItem = 4, BtnTokusho = 5, BtnSkip = 6;

    /// <summary>In the order of the file.</summary>
    static readonly int[] numbers = [BtnClose, BtnItem, BtnDia, BtnAd, BtnTokusho, BtnSkip];

    [Wired] Label hpText, maxText;
    [Wired] Image diaImage, adImage, itemImage, skipImage, hpGauge;
    [Wired] AdSkipObj skipObj;
    [Wired] List<Sprite> buttonSprite;

    static UserMainData Player => UserData.Instance.mainData;

    /// <summary>There is something to recover.</summary>
    static bool useFlag => Player.GetHP() < Player.GetMaxHP();

    static bool diaFlag => useFlag && Player.GetDia() >= DiaUse.HpRecharge.Dia();

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        Refresh();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>HP comes back by itself, and diamonds may come meanwhile.</summary>
    public void Refresh()
    {
        int hp = Player.GetHP(), max = Player.GetMaxHP();
        (hpText.Text, maxText.Text, hpGauge.Fill) = ($"{hp}", $"{max}", hp / (float)max);
        diaImage.Sprite = buttonSprite[diaFlag ? 0 : 1];
        adImage.Sprite = itemImage.Sprite = skipImage.Sprite = buttonSprite[useFlag ? 0 : 1];
        skipObj.Refresh();
    }

    protected override void Init()
    {
        for (int i = 0; i < numbers.Length; i++)
        {
            int number = numbers[i];
            MyClickManager.Instance.addEventListener(buttons[i], _ => { if (MayPress(number)) onButtonFlag = number; });
        }
    }

    /// <summary>Nobody pays for what he has already.</summary>
    static bool MayPress(int number) => number switch { BtnClose or BtnTokusho => true, BtnDia => diaFlag, _ => useFlag };

    protected override void Step() => Refresh();
}
