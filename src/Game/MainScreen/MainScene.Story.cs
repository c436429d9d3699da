using Game.Popups;
using Game.Popups.Aquarium;
using Game.Popups.SocialQuest;
using Game.Ui;

namespace Game.MainScreen;

// Windows that conversations and points of the map open, and how the story goes on behind them.
public sealed partial class MainScene
{
    /// <summary>Opens a page of the guide.</summary>
    /// <param name="isMenu">The player has chosen the topic himself.</param>
    public void TutrialPopOpen(int type, bool isMenu)
    {
        pops.Get<TutorialPop>().SetInitData((TutorialType)type, isMenu);
        Open<TutorialPop>();
    }

    /// <summary>Closes the guide; a conversation that has opened it goes on.</summary>
    public void TutrialPopClose()
    {
        if (pops.Shown<SumapoPop>() is null && _gameManager.IsEvent) _gameManager.Run(_gameManager.TutrialPopClose());
        pops.Get<TutorialPop>().Close();
    }

    /// <param name="appNum">Entries that are new, and are presented; nothing else can be pressed then.</param>
    public void SumapoPopOpen(params int[] appNum)
    {
        pops.Get<SumapoPop>().SetIconAnim(appNum);
        Open<SumapoPop>();
    }

    public void UpdateSumapoNotice(int cur) => sumapo.SetData(pops.Get<SumapoPop>().UpdateNotices(cur) ? 1 : 0);

    public void IkesuPopOpen() => Open<AquaPop>().SetFishVisual();

    public void SetIkesuSellButton(bool flag) => pops.Get<AquaPop>().SellButtonVisible(flag);
    public void SetIkesuMoyougaeButton(bool flag) => pops.Get<AquaPop>().MoyougaeButtonVisible(flag);

    /// <summary>Asks how the player likes the game.</summary>
    public void ReviewPopOpen() => Open<ReviewSelPop>();

    public void UnlockPopOpen(int areaID)
    {
        pops.Get<AreaOpenPop>().SetInitData(areaID);
        Open<AreaOpenPop>();
    }

    /// <summary>Pays for an area, and clears the way to it.</summary>
    public void UnlockPopSuccess(int areaID)
    {
        if (User.UnlockArea(areaID)) _gameManager.Run(_gameManager.UnlockPopSuccess());
        else _gameManager.UnlockPopCancel();
    }

    /// <summary>A window has closed. What has opened it goes on, or an event that waited for what was done in it begins.</summary>
    public void GoOnBehindWindow() => _gameManager.Run(_gameManager.PopClose());
}
