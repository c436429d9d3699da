using Game.Popups.SocialQuest;
using Game.Ui;

namespace Game.MainScreen;

// The picture book.
public sealed partial class MainScene
{
    /// <summary>Between these two events of the story the player does not have it.</summary>
    const int BOOK_LOST_EVENT = 17302, BOOK_FOUND_EVENT = 17401;

    public void ZukanCompletePopOpen() => Open<ZukanCompletePop>();

    internal void ZukanPopOpen()
    {
        if (User.eventData.IsOver(BOOK_LOST_EVENT) && !User.eventData.IsOver(BOOK_FOUND_EVENT)) Refuse(ERROR_TYPE.ZukanLost);
        else Open<ZukanPop>();
    }
}
