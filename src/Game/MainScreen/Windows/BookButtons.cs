using Game.Popups.SocialQuest;
using Game.Ui;
using static Game.MainScreen.PopButton;
using Book = Game.Popups.SocialQuest.ZukanPop.BtnState;
using Filter = Game.Popups.SocialQuest.ZukanFilterPop.BtnState;
using Page = Game.Popups.SocialQuest.ZukanFishPop.BtnState;
using SortKey = Game.Popups.SocialQuest.ZukanSortPop.BtnState;

namespace Game.MainScreen;

/// <summary>The picture book.</summary>
static class BookButtons
{
    public static readonly PopButton[] Table =
    [
        On<SumapoPop>(SumapoPop.BtnZukan, (main, _) => main.ZukanPopOpen()),

        On<ZukanPop>((int)Book.Close, (main, book) =>
        {
            main.UpdateSumapoNotice(SumapoPop.IconAll);
            book.Close();
        }, GAME_DEF.SE_19_CANSEL),
        Opens<ZukanPop, ZukanFilterPop>((int)Book.Sort),
        Opens<ZukanPop, ZukanSortPop>((int)Book.Order),
        On<ZukanPop>((int)Book.OrderArrow, (_, book) => book.SetOrder()),
        On<ZukanPop>((int)Book.Season, (_, book) => book.ChangeZukanMode()),
        On<ZukanPop>((int)Book.Open, (main, book) => main.Open<ZukanFishPop>().SetIndex(book, book.onButtonNo)),

        On<ZukanFishPop>((int)Page.Close, (main, page) =>
        {
            main.pops.Get<ZukanPop>().UpdateSc();
            page.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<ZukanFishPop>((int)Page.Map, (main, _) => main.MapPopOpen(), GAME_DEF.SE_20_PAGE),
        On<ZukanFishPop>((int)Page.Minus, (_, page) => page.AddPage(-1), GAME_DEF.SE_20_PAGE),
        On<ZukanFishPop>((int)Page.Plus, (_, page) => page.AddPage(1), GAME_DEF.SE_20_PAGE),
        On<ZukanFishPop>((int)Page.Share, (main, page) => main.CaptureImage(ShareType.FISH, page.GetShareText(), page.GetShareImage(), page.GetShareBg())),

        .. from state in Enum.GetValues<Filter>() where state >= Filter.UnRegistered
           select On<ZukanFilterPop>((int)state, (_, filter) => filter.SetRegFilter(state)),
        On<ZukanFilterPop>((int)Filter.Reset, (_, filter) => filter.ResetFilter()),
        On<ZukanFilterPop>((int)Filter.Close, (main, filter) =>
        {
            filter.Close();
            main.pops.Get<ZukanPop>().SetFilter(filter.GetRegFilter());
        }, GAME_DEF.SE_19_CANSEL),

        On<ZukanSortPop>((int)SortKey.Close, (main, sort) =>
        {
            sort.Close();
            main.pops.Get<ZukanPop>().SetSortList(sort.sortNum);
        }),
        .. from key in Enum.GetValues<SortKey>() where key >= SortKey.Num
           select On<ZukanSortPop>((int)key, (_, sort) => sort.SetSortNum(key - SortKey.Num)),

        On<ZukanCompletePop>(ZukanCompletePop.BtnShare, (_, certificate) => certificate.ScreenShot()),
        On<ZukanCompletePop>(ZukanCompletePop.BtnClose, (main, certificate) =>
        {
            certificate.Close();
            if (main.gameManager.CheckAllEventState()) main.gameManager.RestartMessageEvent();
        }),
    ];
}
