using Engine;

namespace Game.MainScreen;

/// <summary>Banners of which one shows. They change by themselves, and by a swipe; a tap opens what the banner tells of.</summary>
public sealed class BannerUI : ButtonUI
{
    public enum Topic { Book, Official, Capsules }

    const float MOVE_POS = 250, MOVE_TIME = 0.3f, ShowTime = 10;

    /// <summary>A drag shorter than this counts as a tap: a mouse slips a little in a hasty click.</summary>
    const float Tap = 12;

    /// <summary>Opacity of the dots below: that of the banner that shows, and the others.</summary>
    const float Here = 1, Elsewhere = 0.6f;

    [Wired] Image showBanner, moveBanner;
    [Wired] Image[] images;

    Sprite?[] bannerSprite = [];
    Action tapped = null!;
    Sequence? animSeq;
    Tween? timer;
    bool onFlag;
    float posX;
    int curNum;

    public Topic Shown => (Topic)curNum;

    bool IsSliding => animSeq is { IsOver: false };

    public void Init(Action tapped)
    {
        this.tapped = tapped;
        bannerSprite = [Content.Sprite("トップバナー13"), Content.Sprite("トップバナー01"), Content.Sprite($"ガチャバナー{Capsules()}")];
        var clicks = MyClickManager.Instance;
        clicks.addEventListenerDownUp(btn!.Object, Press, Release);
        clicks.addEventListenerOut(btn.Object, Leave);
        MoveBanner(0);
    }

    /// <param name="dir">1 the next, -1 the one before.</param>
    public void MoveBanner(int dir)
    {
        var before = bannerSprite[curNum];
        curNum = MyUtil.ClampListCount(curNum + dir, bannerSprite.Length);
        for (int i = 0; i < images.Length; i++) images[i].Alpha = i == curNum ? Here : Elsewhere;

        animSeq?.Complete();
        (showBanner.Sprite, moveBanner.Sprite) = (bannerSprite[curNum], before);
        (showBanner.Object.X, moveBanner.Object.X) = (dir * MOVE_POS, 0);
        animSeq = new Sequence(this).Append(showBanner.MoveXTo(0, MOVE_TIME)).Join(moveBanner.MoveXTo(-dir * MOVE_POS, MOVE_TIME));
        timer?.Kill();
        timer = After(ShowTime, () => MoveBanner(1));
    }

    /// <summary>The capsule machine to advertise: the season's while one is played.</summary>
    static int Capsules()
    {
        var seasons = GameMasterData.Instance.seasonalEventData;
        return seasons.GetCurrentState() == SeasonEventState.START && seasons.GetCurrentSeasonalGachaID() is [var first, ..] ? first : GAME_DEF.PreGachaFuwamo1;
    }

    void Press(MouseEvent e)
    {
        if (IsSliding) return;
        (onFlag, posX) = (true, e.x);
    }

    void Release(MouseEvent e)
    {
        if (!onFlag) return;
        onFlag = false;
        if (MathF.Abs(posX - e.x) < Tap) tapped();
        else Swipe(e);
    }

    void Leave(MouseEvent e)
    {
        if (onFlag && !IsSliding) Swipe(e);
        onFlag = false;
    }

    void Swipe(MouseEvent e) => MoveBanner(posX >= e.x ? 1 : -1);
}
