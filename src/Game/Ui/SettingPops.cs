using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>How loud the game is, and whether the picture may shake.</summary>
public sealed class MenuPop : PopBase
{
    public const int BtnVibOn = 2, BtnVibOff = 3;

    [Wired] VolumeScroller bgmVol;
    [Wired] VolumeScroller seVol;
    [Wired] GameObject vibOn;
    [Wired] GameObject vibOff;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        bgmVol.SetVolume(SoundManager.Instance.volumeBGM);
        seVol.SetVolume(SoundManager.Instance.volumeSE);
        ShowVibration();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public override void Close()
    {
        SaveVolumes();
        base.Close();
    }

    public void SetVibration(bool flag)
    {
        VibrationUtil.IsEnableVibration = flag;
        ShowVibration();
    }

    protected override void Init() => SetButtons(BtnClose, BtnVibOn, BtnVibOff);

    // What was set also counts when the program ends while the window is open.
    protected override void OnEnable() => App.Quitting += SaveVolumes;
    protected override void OnDisable() => App.Quitting -= SaveVolumes;

    void SaveVolumes()
    {
        UserData.Instance.systemData.SetBGMVolume(bgmVol.GetVolume());
        UserData.Instance.systemData.SetSEVolume(seVol.GetVolume());
    }

    void ShowVibration() => (vibOn.Active, vibOff.Active) = (VibrationUtil.IsEnableVibration, !VibrationUtil.IsEnableVibration);
}

/// <summary>Shows the player's diamonds and tickets.</summary>
public sealed class DiaPop : PopBase
{
    [Wired] Label chargeDiaNum;
    [Wired] Label freeDiaNum;
    [Wired] Label preTicketNum;
    [Wired] Label norTicketNum;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        var user = UserData.Instance;
        chargeDiaNum.Text = Amount(user.mainData.GetPayDia(), GAME_DEF.ITEM_COUNT);
        freeDiaNum.Text = Amount(user.mainData.GetFreeDia(), GAME_DEF.ITEM_COUNT);
        preTicketNum.Text = Amount(user.itemData.GetItemCount(ItemData.PRE_TICKET), GAME_DEF.TICKET_COUNT);
        norTicketNum.Text = Amount(user.itemData.GetItemCount(ItemData.NORMAL_TICKET), GAME_DEF.TICKET_COUNT);
        base.Open(willCloseCallback, didCloseCallback);
    }

    static string Amount(int count, string unit) => $"{MyUtil.numberFormat(count)} {unit}";
}

/// <summary>Another save is taken over at the title: asks whether to go there.</summary>
public sealed class OptionDataRestorePop : PopBase
{
    public const int BtnTitle = 2;

    protected override void Init() => SetButtons(BtnClose, BtnTitle);
}

/// <summary>Names the libraries and fonts that the game uses.</summary>
public sealed class CreditPop : PopBase;
