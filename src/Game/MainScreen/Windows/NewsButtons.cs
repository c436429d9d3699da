using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Notices, and what the game tells somebody who has just come.</summary>
static class NewsButtons
{
    public static readonly PopButton[] Table =
    [
        Closes<DiaCoinGetPop>(sound: GAME_DEF.SE_18_OK),
    ];
}
