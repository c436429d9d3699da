using Engine;
using Game.World;

namespace Game.Story.Credits;

/// <summary>
/// The final credits. In the first half the player and the pig walk along the shore, in turn with pictures of the story, and
/// the lines come a page at a time. Then the story has a last conversation, and the second half asks one question.
/// </summary>
public sealed partial class EndingChap4 : CreditsPanel
{
    const int EndingTextID = 33333336;

    /// <summary>A page whose last line has this word is the last of its scene.</summary>
    const string SceneEnd = "@EndingVal@";

    const int Scenes = 16;
    const float FadeSec = 2, PageSec = 5, LogoSec = 1.5f, TopRow = 225, RowHeight = 60;
    const int BACK = GameManager.FADE_BACK;

    enum Style { Plain, Large, Thanks, Written }

    /// <summary>The names that stand for "@name1@" to "@name12@".</summary>
    static readonly string[] _staffNameList = ["空欄", "ウミ", "テトラ", "ポッド", "ノア", "ケン", "ペル", "シオ", "ナトリ", "オト", "ネオン", "モーリ", "トキタ"];

    [Wired] Image mLogo, mLogoGg;
    [Wired] Group mLastImage;
    [Wired] List<Label> _mesBoxList = [];

    GameManager _gameManager;
    List<CreditsText> _mMesList = [];
    int _mMesIdx, _mesDisplayIdx, _endingValCnt;

    /// <summary>The letters as the layout has them; styles count from here.</summary>
    (float Size, float Outline, float Spacing) plain;

    /// <summary>Whether the first half has lines left; the very last line is kept for the second.</summary>
    bool HasLines => _mMesIdx < _mMesList.Count - 1;

    public void Init(GameManager gameManager)
    {
        _gameManager = gameManager;
        plain = (_mesBoxList[0].FontSize, _mesBoxList[0].Outline, _mesBoxList[0].Spacing);
        foreach (var holder in _mesBoxList) holder.Alpha = 0;
        mLogo.Alpha = mLogoGg.Alpha = mLastImage.Alpha = mFriendImage.Alpha = 0;
        Show();
        _mMesList = ReadLines(EndingTextID, PlayRecord.Long(), "0874B7", _staffNameList);
        InitScenes();
    }

    /// <summary>The first half. Ends when a tap is possible; the tap calls back.</summary>
    public IEnumerator<Wait> StartEnding(Action callback)
    {
        _gameManager.mainScene.PlayBgm("bgm20_main_962075", 0);
        yield return 3f;
        mLogo.FadeTo(1, LogoSec);
        yield return 3f;
        mLogo.FadeTo(0, LogoSec);
        yield return 2f;

        while (HasLines)
        {
            yield return Run(ShowPages());
            PrepareNextScene();
            yield return _gameManager.FadeOut(BACK, FadeSec);
            yield return 1f;
            if (_endingValCnt >= Scenes) break;
            SwitchScene();
            yield return _gameManager.FadeIn(BACK, FadeSec);
        }
        _gameManager.mainScene.StopBgm(1);
        yield return 1f;

        yield return Run(WalkOff());
        SetEndingLast();
        yield return 1f;
        yield return _gameManager.FadeIn(BACK, FadeSec);
        _mMesIdx += 2;
        yield return Run(ThankYouForPlaying());
        yield return PageSec;
        yield return Run(InviteTap(3, callback));
    }

    /// <summary>The second half: the last page of the picture book.</summary>
    public IEnumerator<Wait> ContinueEnding(Action callback)
    {
        SetMouseEnable(false);
        CloseNextMessage(FadeSec);
        memoryImageList[LastMemory].Prepare();
        _gameManager.mainScene.StopBgm(1);
        yield return 1f;
        _gameManager.mainScene.PlayBgm("bgm42_main", 0);
        yield return _gameManager.FadeOut(BACK, FadeSec);

        StartImageScene(LastMemory);
        mFriendImage.Alpha = 0;
        mLayout.Play("Book");
        yield return _gameManager.FadeIn(BACK, FadeSec);
        // The book covers the last memory, which is seen by itself first.
        mLastImage.FadeTo(1, FadeSec).Delay(PageSec - FadeSec);
        yield return PageSec;
        _mMesIdx++;
        OpenNextMessage(3, Style.Written);
        yield return 20 / 3f;
        yield return Run(InviteTap(3, callback));
    }

    /// <summary>All pages of one scene.</summary>
    IEnumerator<Wait> ShowPages()
    {
        while (HasLines)
        {
            bool endsScene = OpenPage(out _);
            yield return PageSec;
            CloseNextMessage(FadeSec);
            if (endsScene) yield break;
            yield return 3f;
        }
    }

    /// <summary>The two walk out of the picture, and the credits name them last.</summary>
    IEnumerator<Wait> WalkOff()
    {
        _gameManager.mainScene.PlayBgm("bgm02_main_990325", 0);
        StartRunningScene(endingFlg: true);
        SetBg(0);
        yield return _gameManager.FadeIn(BACK, FadeSec);
        mPlayer.MoveTo(new(-550, -300), 5).Ease(Ease.Linear);
        mPig.MoveTo(new(-400, -315), 5).Ease(Ease.Linear);
        yield return 4f;

        OpenPage(out int row);
        mLogoGg.FadeTo(1, LogoSec);
        yield return PageSec;
        _mMesIdx++;
        OpenNextMessage(row + 4, Style.Plain);
        _mMesIdx++;
        yield return PageSec;
        CloseNextMessage(FadeSec);
        mLogoGg.FadeTo(0, LogoSec);
        yield return _gameManager.FadeOut(BACK, FadeSec);
    }

    IEnumerator<Wait> ThankYouForPlaying()
    {
        _mMesIdx++;
        OpenNextMessage(0, Style.Large);
        yield return 2f;
        _mMesIdx++;
        OpenNextMessage(4, Style.Thanks);
        _mMesIdx++;
    }

    /// <summary>Opens the lines up to the next empty one, and stands on that. Answers whether the page ends its scene.</summary>
    /// <param name="row">Of the page's last line. The empty line with which a page begins takes a row too.</param>
    bool OpenPage(out int row)
    {
        for (row = 0; HasLines; row++)
        {
            bool endsScene = OpenNextMessage(row, Style.Plain);
            _mMesIdx++;
            if (!HasLines || _mMesList[_mMesIdx].Text == "") return endsScene;
        }
        return false;
    }

    /// <summary>Lets the line at which the credits stand appear. Answers whether it ends its scene.</summary>
    bool OpenNextMessage(int row, Style style)
    {
        if (_mMesIdx >= _mMesList.Count || _mMesList[_mMesIdx] is not { Text: not "" } line) return false;
        var holder = _mesBoxList[_mesDisplayIdx++ % _mesBoxList.Count];
        (holder.FontSize, holder.Outline, holder.Spacing) = style switch
        {
            Style.Large => (plain.Size * 1.5f, plain.Outline * 1.5f, plain.Spacing * 2),
            Style.Written => (plain.Size * 1.3f, 0, 0),
            _ => plain,
        };
        holder.Text = line.Text.Replace(SceneEnd, "");
        holder.Alpha = 0;
        holder.Object.Y = TopRow - RowHeight * row;
        holder.FadeTo(1, FadeSec);
        PassBy(line.Npc, row);

        bool endsScene = line.Text.Contains(SceneEnd);
        if (endsScene) _endingValCnt++;
        return endsScene;
    }

    void CloseNextMessage(float fadeTime)
    {
        foreach (var holder in _mesBoxList.Where(holder => holder.Alpha != 0)) holder.FadeTo(0, fadeTime);
        _mesDisplayIdx = 0;
    }
}
