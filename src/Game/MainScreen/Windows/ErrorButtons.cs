using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Windows that say what can't be done. What follows is up to whoever opened them.</summary>
static class ErrorButtons
{
    public static readonly PopButton[] Table =
    [
        Closes<ActionErrorPop>(),
        Closes<AdErrorPop>((int)AdErrorPop.BtnState.Close, sound: ""),
        ShowsLegalNotice<AdErrorPop>((int)AdErrorPop.BtnState.Tokusho),
        Closes<ErrorPop>(sound: ""),
    ];
}
