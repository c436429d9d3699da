using Game.Ads;
using Game.Ui;

namespace Game.MainScreen;

// What happens in every step, in this order: the world, the windows' buttons, the screen's buttons.
public sealed partial class MainScene
{
    const int CheckInterval = 30;
    const string ChangedText = "データの更新がありました。\nタイトルに戻ります。";

    int timeCount;

    protected override void MoveStep() => _gameManager._fixedUpdate();

    protected override void Step()
    {
        if (!_initFlag) return;
        GrowAndRecover();
        _gameManager._update();
        CheckDataChange();
        popButtons.Act(this);
        if (uiBlockFlag < 1) MainUI();
        GameStartPopActive();
        if (_gameManager.IsEvent && headerLayer.Active != popUpFlag > 0) SetHeaderActive(popUpFlag > 0);
        onButtonFlag = 0;
        map.KeepPicture();
    }

    protected override void LateStep() => _gameManager._lateUpdate();

    /// <summary>
    /// Seasons and timed events change with the server's clock. The player goes back to the title then, where the new ones
    /// are read; but only once no event, fight or window keeps him busy. He comes back to where he stood.
    /// </summary>
    void CheckDataChange()
    {
        if (++timeCount < CheckInterval) return;
        timeCount = 0;
        if (!ServerClock.IsKnown || popUpFlag > 0 || _gameManager.IsEvent || AdManager.Instance.IsPlayingVideoAd
            || _gameManager.IsMining || !_gameManager.IsOperation) return;
        var season = Master.seasonalEventData.GetCurrentState();
        if (season == curState && !User.CheckTimeEventState()) return;
        string why = season == curState ? "" : season switch
        {
            SeasonEventState.START => "期間限定イベントが、はじまります。\n",
            SeasonEventState.END => "期間限定イベントが、おわりました。\nごほうびは、まだ受け取れます。\n",
            _ => "期間限定イベントは、かたづきました。\n",
        };
        var pop = pops.Get<ErrorPop>();
        pop.SetMessage(why + ChangedText);
        pop.Open(ToTitle, null);
    }

    /// <summary>Leaves the island. The player comes back to where he stands now.</summary>
    public void ToTitle()
    {
        _gameManager.RememberPlace();
        SceneController.Instance.toScene(MainEngine.TitleSceneName);
    }

    /// <summary>After a long time in the background the game begins at the title.</summary>
    public override void _deactive() => _gameManager.RememberPlace();
}
