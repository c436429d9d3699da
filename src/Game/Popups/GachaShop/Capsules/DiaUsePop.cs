using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.GachaShop;

/// <summary>The last question before a draw at any machine: what it takes, and what will be left. Its button is dead when the player cannot pay.</summary>
public sealed class DiaUsePop : PopBase
{
    public const int BtnPlay = 2, BtnTokusho = 3;

    [Wired] Label titleText, detailText, beforeNum, afterNum;
    [Wired] List<Image> payImages;
    [Wired] Image banner;
    [Wired] Button playButton;
    [Wired] GameObject lessObj;

    /// <summary>This draw is paid with the tutorial's ticket, not with diamonds.</summary>
    public bool ticketFlag => Machine.SelectedGachaId == GAME_DEF.TUTORIAL_GACHA_ID;

    static UserGachaData Machine => UserGachaData.Instance;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        var user = UserData.Instance;
        var (payName, unit, thing, held, cost) = ticketFlag
            ? ("チケットを", "枚", $"{GAME_DEF.GACHA_TICKET}", user.itemData.GetItemCount(GAME_DEF.GACHA_TICKET), 1)
            : ("ダイヤを", "個", "thing-dia", user.mainData.GetDia(), Machine.SelectedGachaDiaUse.Dia());
        string name = GachaPop.NameOf(Machine.SelectedCategory);
        bool ableFlag = held >= cost;
        titleText.Text = name;
        banner.Sprite = GachaData.GetGachaUI(Machine.SelectedGachaId, GachaData.GachaUIType.BANNER);
        detailText.Text = $"{payName} {Marked(MyUtil.numberFormat(cost) + unit)} 消費して\n{name}を {Marked($"{Machine.PlayCount}回")} まわします。\nよろしいですか？";
        (beforeNum.Text, afterNum.Text) = (MyUtil.numberFormat(held), MyUtil.numberFormat(held - cost));
        afterNum.Color = Inks.Amount(ableFlag);
        foreach (var image in payImages) image.Sprite = Content.Sprite(thing);
        playButton.IsDead = lessObj.Active = !ableFlag;
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, BtnPlay, BtnTokusho);

    static string Marked(string text) => $"<color={GAME_DEF.GAUGE_DEFAULTBLUE}>{text}</color>";
}
