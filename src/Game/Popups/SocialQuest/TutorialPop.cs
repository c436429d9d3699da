using Engine;
using Game.Ui;

namespace Game.Popups.SocialQuest;

public enum TutorialType { WALK, AREA, QUEST, FISH_B, FISH_T, FISH_I, SELL, AQUA, SAISYU, MINING, FRIEND, SEASON, TANK, FEED, ISLAND, MAX, ALL = 999 }

/// <summary>
/// The guide: a few pages on one topic. When the game itself opens it, the player has to turn to the last page once.
/// </summary>
public sealed class TutorialPop : PopBase
{
    public const int BtnRight = 2, BtnLeft = 3;

    /// <summary>By topic; below each its pages.</summary>
    [Wired] List<GameObject> _tutorialObj;
    [Wired] Label pageText, titleText;
    [Wired] Button leftButton, rightButton;

    int _currentPage, _currentObj;

    /// <summary>The last page has been seen, or the player has opened the guide by himself.</summary>
    bool _lastView;

    List<GameObject> _pages = [];

    /// <param name="fromSumapo">The player has chosen it.</param>
    public void SetInitData(TutorialType id, bool fromSumapo)
    {
        (_currentObj, _currentPage, _lastView) = ((int)id, 0, fromSumapo);
        titleText.Text = GAME_DEF.TUTORIAL_TITLE_TEXT[_currentObj];
        for (int i = 0; i < _tutorialObj.Count; i++) _tutorialObj[i].Active = i == _currentObj;
        foreach (var page in _tutorialObj[_currentObj].Children) page.Active = false;
        _pages = [.. _tutorialObj[_currentObj].Children.Where(page => page.Get<SeasonPlayScreen>()?.SetData(Season.Current) ?? true)];
        ShowPage();
    }

    public void AddPage(int num)
    {
        _currentPage = Math.Clamp(_currentPage + num, 0, Math.Max(0, _pages.Count - 1));
        ShowPage();
    }

    protected override void Init() => SetButtons(BtnClose, BtnRight, BtnLeft);

    void ShowPage()
    {
        int count = _pages.Count;
        for (int i = 0; i < count; i++) _pages[i].Active = i == _currentPage;
        pageText.Text = $"{Math.Min(_currentPage + 1, count)}/{count}";
        _lastView |= _currentPage >= count - 1;
        buttons[0].Active = _lastView;
        (leftButton.IsDead, rightButton.IsDead) = (_currentPage == 0, _currentPage >= count - 1);
    }
}
