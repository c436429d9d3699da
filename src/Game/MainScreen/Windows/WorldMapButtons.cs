using Game.Popups.ItemsMap;
using Game.Save;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The map of the world.</summary>
static class WorldMapButtons
{
    const float Notches = 2;

    public static readonly PopButton[] Table =
    [
        On<MapPop>(MapPop.BtnClose, (_, map) =>
        {
            map.Close();
            UserData.Instance.achieveData.AddAchieveCount(AchieveType.MAP_OPEN, 1);
        }, GAME_DEF.SE_20_PAGE),
        On<MapPop>(MapPop.BtnLayer, (_, map) => map.SetChangeImage()),
        On<MapPop>(MapPop.BtnNearer, (_, map) => map.Zoom(Notches)),
        On<MapPop>(MapPop.BtnFarther, (_, map) => map.Zoom(-Notches)),
        On<MapPop>(MapPop.BtnGoal, (_, map) => map.ShowGoal()),
        On<MapPop>(MapPop.BtnPin, (main, map) => main.pops.Get<MapJumpPop>().Open(map.Chosen)),

        Closes<MapJumpPop>(),
        On<MapJumpPop>(MapJumpPop.BtnMove, (main, question) => main.JumpFromMap(question), sound: ""),
    ];
}
