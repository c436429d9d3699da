using Game.Popups.ItemsMap;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Furnishing and rebuilding.</summary>
static class HouseButtons
{
    public static readonly PopButton[] Table =
    [
        On<HousingPop>(HousingPop.BtnClose, (main, editor) =>
        {
            editor.Close();
            main.gameManager.PlayerHouseReset();
        }),
        On<HousingPop>(HousingPop.BtnUI, (_, editor) => editor.ChangeUIActive()),
        .. from space in Enum.GetValues<HousingPop.SPACE>()
           select On<HousingPop>(HousingPop.BtnFirstSpace + (int)space, (main, editor) => main.pops.Get<HousingSelectPop>().Open(editor, space)),

        Closes<HousingSelectPop>(sound: GAME_DEF.SE_18_OK),
        .. from tag in Enumerable.Range(0, HousingSelectPop.CATEGORY_BTN_MAX)
           select On<HousingSelectPop>(HousingSelectPop.BtnFirstTab + tag, (_, chooser) => chooser.SetTagData(tag)),
        On<HousingSelectPop>(HousingSelectPop.BtnNode, (_, chooser) => chooser.Choose(chooser.onButtonNo)),

        Leaves<HouseCatalogPop>(),
        On<HouseCatalogPop>(HouseCatalogPop.BtnHouse, (_, catalogue) => catalogue.SetTag(HouseCatalogPop.TagHouse)),
        On<HouseCatalogPop>(HouseCatalogPop.BtnItem, (_, catalogue) => catalogue.SetTag(HouseCatalogPop.TagItem)),
        On<HouseCatalogPop>(HouseCatalogPop.BtnPresent, (main, _) => main.ItemPopOpen(ItemTiming.ReadOnly).SelectTab(ItemPop.ItemTab.Material)),
        On<HouseCatalogPop>(HouseCatalogPop.BtnNode, (main, catalogue) => main.pops.Get<HouseRebuildPop>().Open(catalogue.Chosen)),

        On<HouseRebuildPop>(HouseRebuildPop.BtnRebuild, (main, question) => main.RebuildAnimation(question.houseID)),
        Closes<HouseRebuildPop>(),
    ];
}
