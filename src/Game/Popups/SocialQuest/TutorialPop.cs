using Engine;
using Game.Ui;

namespace Game.Popups.SocialQuest;

public enum TutorialType { WALK, AREA, QUEST, FISH_B, FISH_T, FISH_I, SELL, AQUA, SAISYU, MINING, FRIEND, SEASON, TANK, FEED, ISLAND, MAX, ALL = 999 }

/// <summary>
/// The guide: a few pages on one topic. When the game itself opens it, it fades in with the pages that are needed now, and
/// the player has to turn to the last one. From a menu it comes like any window, with the topic's full set.
/// </summary>
public sealed class TutorialPop : PopBase
{
    public const int BtnRight = 2, BtnLeft = 3;

    /// <summary>Tags of pages that belong to one of the two sets only.</summary>
    const string InGame = "InGame", InMenu = "InMenu";

    const float FadeInTime = 0.5f, FadeOutTime = 0.3f;

    /// <summary>An object for each topic; its children are the pages.</summary>
    [Wired] List<GameObject> _tutorialObj;
    [Wired] Group tutorialCG;
    [Wired] Label pageText, titleText;
    [Wired] Button leftButton, rightButton;

    /// <summary>Takes the place of the next page's button on the last page, with its keys.</summary>
    [Wired] GameObject doneButton;

    int _currentPage, _currentObj;

    /// <summary>The player has opened the guide by himself.</summary>
    bool _sumapoFlag;

    /// <summary>The last page has been seen, or the player has opened the guide by himself.</summary>
    bool _lastView;

    List<GameObject> _pages = [];
    Tween? _tutorialSeq;

    /// <param name="fromSumapo">The player has opened the guide from a menu.</param>
    public void SetInitData(TutorialType id, bool fromSumapo)
    {
        (_currentObj, _currentPage, _sumapoFlag, _lastView) = ((int)id, 0, fromSumapo, fromSumapo);
        titleText.Text = GAME_DEF.TUTORIAL_TITLE_TEXT[_currentObj];
        for (int i = 0; i < _tutorialObj.Count; i++) _tutorialObj[i].Active = i == _currentObj;
        foreach (var page in _tutorialObj[_currentObj].Children) page.Active = false;
        _pages = [.. _tutorialObj[_currentObj].Children.Where(Belongs)];
        ShowPage();
    }

    public void AddPage(int num)
    {
        _currentPage = Math.Clamp(_currentPage + num, 0, Math.Max(0, _pages.Count - 1));
        ShowPage();
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnRight, BtnLeft);
        Join(doneButton, BtnClose);
    }

    protected override void OpenAnim()
    {
        _tutorialSeq?.Kill();
        tutorialCG.Alpha = _sumapoFlag ? 1 : 0;
        if (_sumapoFlag) base.OpenAnim();
        else
        {
            StandOpaque();
            _tutorialSeq = tutorialCG.FadeTo(1, FadeInTime).OnEnd(Opened);
        }
    }

    protected override void CloseAnim()
    {
        _tutorialSeq?.Kill();
        if (_sumapoFlag) base.CloseAnim();
        else _tutorialSeq = tutorialCG.FadeTo(0, FadeOutTime).OnEnd(Closed);
    }

    bool Belongs(GameObject page) => page.Tag != (_sumapoFlag ? InGame : InMenu) && (page.Get<SeasonPlayScreen>()?.SetData(Season.Current) ?? true);

    void ShowPage()
    {
        int count = _pages.Count;
        bool isLast = _currentPage >= count - 1;
        for (int i = 0; i < count; i++) _pages[i].Active = i == _currentPage;
        pageText.Text = $"{Math.Min(_currentPage + 1, count)}/{count}";
        _lastView |= isLast;
        buttons[0].Active = _lastView;
        leftButton.IsDead = _currentPage == 0;
        (rightButton.Object.Active, doneButton.Active) = (!isLast, isLast);
        rightButton.AnyKey = !_lastView;
    }
}
