using Game.Popups.SocialQuest;
using Game.Ui;

namespace Game.MainScreen;

// The picture book.
public sealed partial class MainScene
{
    /// <summary>Between these two events of the story the player does not have the picture book.</summary>
    const int BookLostEvent = 17302, BookFoundEvent = 17401;

    public void ZukanCompletePopOpen() => Open<ZukanCompletePop>();

    internal void ZukanPopOpen()
    {
        if (User.eventData.IsOver(BookLostEvent) && !User.eventData.IsOver(BookFoundEvent)) Refuse(ERROR_TYPE.ZukanLost);
        else Open<ZukanPop>();
    }
}
