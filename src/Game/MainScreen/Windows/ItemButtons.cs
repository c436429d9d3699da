using Game.Battle;
using Game.Popups.ItemsMap;
using Game.Popups.SocialQuest;
using Game.Save;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The bag, handing over and dress-up.</summary>
static class ItemButtons
{
    const string NotHereText = "いまは使えません。", NoWaterText = "外の水べで、水のほうを向いて\n使ってください。";

    public static readonly PopButton[] Table =
    [
        On<HpPop>(HpPop.BtnItem, (main, _) => main.ItemPopOpen(ItemTiming.Heal)),

        On<ItemPop>(ItemPop.BtnClose, (main, bag) =>
        {
            bag.Close();
            if (bag.itemTiming is ItemTiming.Pass) main.gameManager.ItemPassPopCancel();
        }, GAME_DEF.SE_19_CANSEL),
        .. from tab in Enum.GetValues<ItemPop.ItemTab>()
           select On<ItemPop>(ItemPop.BtnFirstTab + (int)tab, (_, bag) => bag.SelectTab(tab)),
        On<ItemPop>(ItemPop.BtnNode, Ask),

        Closes<UseItemPop>(),
        On<UseItemPop>(ItemQuestionPop.BtnOk, Use),
        Closes<UseEsaPop>(),
        On<UseEsaPop>(ItemQuestionPop.BtnOk, Use),

        Closes<PassItemPop>(),
        On<PassItemPop>(ItemQuestionPop.BtnOk, (main, question) =>
        {
            main.pops.Get<ItemPop>().Close();
            question.Close();
            main.gameManager.Run(main.gameManager.ItemPassPopSuccess(question.itemId, question.passNum));
        }, sound: ""),

        On<PassFishPop>(PassFishPop.BtnClose, (main, list) =>
        {
            main.gameManager.FishPassPopCancel();
            list.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<PassFishPop>(PassFishPop.BtnPass, (main, list) =>
        {
            list.Close();
            main.gameManager.Run(main.gameManager.FishPassPopSuccess([.. list.selectList]));
        }, sound: ""),
        On<PassFishPop>(PassFishPop.BtnSel, (_, list) => list.Select(list.onButtonNo)),
        On<PassFishPop>(PassFishPop.BtnLock, (_, list) => list.Lock(list.onButtonNo)),

        Opens<SumapoPop, KisekaePop>(SumapoPop.BtnKisekae),
        On<KisekaePop>(KisekaePop.BtnClose, (main, wardrobe) =>
        {
            main.UpdateSumapoNotice(SumapoPop.IconKise);
            wardrobe.Close();
        }, GAME_DEF.SE_19_CANSEL),
        .. Browses<KisekaePop>(),
        On<KisekaePop>(KisekaePop.BtnLeft10, (_, wardrobe) => wardrobe.AddPage(-10)),
        On<KisekaePop>(KisekaePop.BtnRight10, (_, wardrobe) => wardrobe.AddPage(10)),
        On<KisekaePop>(KisekaePop.BtnCell, (main, wardrobe) =>
        {
            if (UserData.Instance.itemData.IsExistItem(wardrobe.selectID)) wardrobe.SetSelectItem(wardrobe.selectID, main.gameManager);
            else main.Open<KisekaeSyousaiPop>().SetCosData(wardrobe.selectID);
        }, sound: ""),
        Closes<KisekaeSyousaiPop>(),
    ];

    static void Ask(MainScene main, ItemPop bag)
    {
        int id = bag.GetItemID(bag.onButtonNo);
        if (bag.itemTiming is ItemTiming.Pass) main.Open<PassItemPop>().SetInitData(bag.passItem, bag.passNum);
        else if (ItemData.GetTypeFromID(id) is ItemData.FishingItemType.FishingBait) main.Open<UseEsaPop>().SetItemId(id);
        else main.Open<UseItemPop>().SetItemID(id);
    }

    /// <summary>Uses the item, and closes all windows so that its effect is seen.</summary>
    static void Use(MainScene main, ItemQuestionPop question)
    {
        bool callsFish = ItemData.GetTypeFromID(question.itemId) is ItemData.FishingItemType.Whistle or ItemData.FishingItemType.Bromide;
        if (!main.UseItem(question.itemId)) PassingNote.Show(callsFish ? NoWaterText : NotHereText);
        main.pops.Get<ItemPop>().Close();
        main.pops.Shown<HpPop>()?.Close();
        question.Close();
    }
}
