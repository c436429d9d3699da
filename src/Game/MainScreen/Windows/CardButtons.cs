using Game.Popups.SocialQuest;
using Game.Ui;
using static Game.MainScreen.PopButton;
using static Game.MasterData.AchieveData;

namespace Game.MainScreen;

/// <summary>The player's card and his titles.</summary>
static class CardButtons
{
    public static readonly PopButton[] Table =
    [
        Closes<ProfilePop>(),
        On<ProfilePop>(ProfilePop.BtnCard, (_, card) => card.ChangeCard()),
        On<ProfilePop>(ProfilePop.BtnName, (_, card) => card.ChangePlayerName()),
        On<ProfilePop>(ProfilePop.BtnIntro, (_, card) => card.ChangeIntroText()),
        On<ProfilePop>(ProfilePop.BtnRefused, (main, _) => main.Refuse(ERROR_TYPE.NGWord), sound: ""),
        On<ProfilePop>(ProfilePop.BtnAvator, (main, _) => main.KisekaePopOpen()),
        Opens<ProfilePop, ProfileZissekiPop>(ProfilePop.BtnZisseki),
        Opens<ProfilePop, PowerPop>(ProfilePop.BtnPower),
        On<ProfilePop>(ProfilePop.BtnShare, (main, card) => card.CaptureProfileCard(picture => main.SharePicture(picture, GAME_DEF.SHARE_STR[0]))),
        Closes<PowerPop>(),

        Closes<ProfileZissekiPop>(),
        .. Turns<ProfileZissekiPop>(),
        On<ProfileZissekiPop>(ProfileZissekiPop.BtnCell, (main, stickers) =>
        {
            stickers.Toggle(stickers.selectID);
            main.pops.Get<ProfilePop>().UpdateSticker();
        }, sound: ""),

        On<ZissekiPop>(ZissekiPop.BtnClose, (main, titles) =>
        {
            main.UpdateSumapoNotice(SumapoPop.IconSyougou);
            titles.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<ZissekiPop>(ZissekiPop.BtnNormal, (_, titles) => titles.SetActiveTab(AchieveCategory.DEFAULT)),
        On<ZissekiPop>(ZissekiPop.BtnSecret, (_, titles) => titles.SetActiveTab(AchieveCategory.SECRET)),
        On<ZissekiPop>(ZissekiPop.BtnTrophy, (_, titles) => titles.SetActiveTab(AchieveCategory.TROPHY)),
        On<ZissekiPop>(ZissekiPop.BtnAll, (_, titles) => titles.SetSortSprite(ZissekiPop.Filter.All)),
        On<ZissekiPop>(ZissekiPop.BtnGet, (_, titles) => titles.SetSortSprite(ZissekiPop.Filter.Achieved)),
        On<ZissekiPop>(ZissekiPop.BtnUnget, (_, titles) => titles.SetSortSprite(ZissekiPop.Filter.Missing)),
        .. Turns<ZissekiPop>(),
        On<ZissekiPop>(ZissekiPop.BtnCell, (main, titles) =>
        {
            titles.Choose(titles.selectID);
            main.Open<ZissekiKakuninPop>().SetZissekiNum(titles.selectID);
        }),

        Closes<ZissekiKakuninPop>(),
        On<ZissekiKakuninPop>(ZissekiKakuninPop.BtnShare,
            (main, title) => main.CaptureImage(ShareType.ZISSEKI, title.GetShareText(), title.curImage, title.curBg)),
    ];
}
