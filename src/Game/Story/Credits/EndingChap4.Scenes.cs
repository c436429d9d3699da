using System.Numerics;
using Engine;
using Game.Save;

namespace Game.Story.Credits;

// What is seen behind the lines of the final credits.
public sealed partial class EndingChap4
{
    /// <summary>Pictures before this one take turns in the first half; this one belongs to the second.</summary>
    const int LastMemory = 8;

    const float MemorySec = 30, DriftSide = 420;

    /// <summary>Units a second by which the ground passes; the clip of the layout says the same.</summary>
    const float Pace = 100;

    enum EndType { Running, Image }

    /// <summary>How each memory moves: its scale at first and at last, and how far it rises.</summary>
    static readonly (float From, float To, float Rise)[] memoryMoves =
        [(0.9f, 1.1f, 0), (1, 1, 180), (1.1f, 0.9f, 0), (1, 1, 180), (1, 1, 180), (1, 1, -180), (0.9f, 1.1f, 0), (1.1f, 0.9f, 0), (1, 1.1f, 0)];

    /// <summary>These of the drifting things come near the shore, where the waves rock them; the others pass on the horizon.</summary>
    static readonly int[] nearShore = [2, 7];

    static readonly (Vector2 To, float Sec)[] wavyPath =
        [(new(-300, 55), 1), (new(-120, 45), 1.5f), (new(60, 50), 1.5f), (new(240, 55), 1.5f), (new(DriftSide, 50), 1.5f)];

    /// <summary>Morning, noon, evening and night.</summary>
    [Wired] List<GameObject> skyBgObj = [], fieldBgObj = [];

    [Wired] List<GameObject> castawayImageList = [];

    /// <summary>For each memory, the figures that are not part of its picture.</summary>
    [Wired] List<GameObject> memoryCast = [];

    /// <summary>Each has the name of its pose.</summary>
    [Wired] List<Image> playerFigures = [], pigFigures = [];

    [Wired] List<Sprite> memoryImageList = [];
    [Wired] Image _memoryImage;
    [Wired] Group mFriendImage;
    [Wired] Walker mPlayer, mPig;

    /// <summary>The ground that passes.</summary>
    [Wired] Clip mBgAnime2;

    /// <summary>The dolphin, and the glitter of the morning sea.</summary>
    [Wired] GameObject mBgAnime3, mBgAnime4;

    /// <summary>Moves things to their places for the closing pictures.</summary>
    [Wired] Clip mLayout;

    /// <summary>Holds the islanders whom the two pass on their way.</summary>
    [Wired] GameObject mWayside;

    EndType _endType;
    Tween? _animSeq, _imageSequence;
    int _castCnt, stageCnt = 1, imageCnt;

    void InitScenes()
    {
        mPlayer.DressAsPlayer();
        mPig.DressAsPig();
        DressMemories();
        foreach (var walker in (Walker[])[mPlayer, mPig])
        {
            walker.SetDirection(Direction.LEFT);
            walker.IsWalking = true;
        }
        SetBg(0);
        StartRunningScene(endingFlg: false);
    }

    /// <summary>The player sees himself in the memories, in the clothes of today.</summary>
    void DressMemories()
    {
        var worn = UserData.Instance.systemData;
        Dress(playerFigures, worn.GetBodySkinSpriteList());
        Dress(pigFigures, World.Pig.Frames(GameMasterData.Instance.itemData.GetPigSkinSpriteList(worn.GetPigSkinID())));

        static void Dress(List<Image> figures, List<Sprite?> skin)
        {
            foreach (var figure in figures) figure.Sprite = skin[(int)Enum.Parse<World.Character.BodySkin>(figure.Object.Name)];
        }
    }

    /// <summary>Orders the next memory's picture early, since it takes a moment to paint.</summary>
    void PrepareNextScene()
    {
        if (_endType is EndType.Running) memoryImageList[imageCnt % LastMemory].Prepare();
    }

    void SwitchScene()
    {
        if (_endType is EndType.Running) StartImageScene(imageCnt++ % LastMemory);
        else
        {
            StartRunningScene(endingFlg: false);
            SetBg(stageCnt++ % skyBgObj.Count);
        }
    }

    void SetBg(int bgID)
    {
        for (int i = 0; i < skyBgObj.Count; i++) skyBgObj[i].Active = fieldBgObj[i].Active = i == bgID;
        (mBgAnime4.Active, mBgAnime3.Active) = (bgID == 0, bgID == 1);
    }

    /// <param name="endingFlg">Nothing drifts by any more.</param>
    void StartRunningScene(bool endingFlg)
    {
        _endType = EndType.Running;
        _memoryImage.Active = false;
        _imageSequence?.Kill();
        _animSeq?.Kill();
        foreach (var passed in mWayside.Children) passed.Destroy();
        foreach (var thing in castawayImageList) thing.Active = false;
        if (!endingFlg) SetCastawayAnim(_castCnt++ % castawayImageList.Count);
    }

    void SetCastawayAnim(int number)
    {
        var thing = castawayImageList[number];
        bool isNear = nearShore.Contains(number);
        thing.Active = true;
        thing.Anchored = new(-DriftSide, isNear ? 50 : 145);
        var drift = new Sequence(this).Pause(4);
        foreach (var (to, sec) in isNear ? wavyPath : [(new(DriftSide, 145), 13)]) drift.Append(thing.MoveTo(to, sec).Ease(Ease.Linear));
        _animSeq = drift;
    }

    void StartImageScene(int number)
    {
        var (from, to, rise) = memoryMoves[number];
        _endType = EndType.Image;
        _imageSequence?.Kill();
        (_memoryImage.Sprite, _memoryImage.Active) = (memoryImageList[number], true);
        for (int i = 0; i < memoryCast.Count; i++) memoryCast[i].Active = i == number;
        (_memoryImage.Object.Scale, _memoryImage.Object.Y) = (new(from), 0);
        _imageSequence = new Sequence(this).Append(_memoryImage.ScaleTo(to, MemorySec)).Join(_memoryImage.MoveYTo(rise, MemorySec));
    }

    /// <summary>Lets the islander whom a line thanks stand by the way and wave.</summary>
    void PassBy(int npc, int row)
    {
        const float way = 1200;
        if (_endType is not EndType.Running || npc == 0) return;
        var islander = Content.Make("CreditsBystander", mWayside)!;
        islander.X = -280 - 80 * row;
        islander.MoveXBy(way, way / Pace).Ease(Ease.Linear).OnEnd(islander.Destroy);
        Wave(islander, npc, row);
    }

    /// <summary>Shows an islander who waves without end.</summary>
    /// <param name="lag">Half waves until he begins, so that neighbours are not in step.</param>
    static void Wave(GameObject islander, int npc, int lag)
    {
        const float waveSec = 0.4f;
        const int standing = (int)World.Character.BodySkin.DOWN_1;
        var poses = GameMasterData.Instance.npcData.GetNpcSkinSpriteList(npc);
        var figure = islander.Find("figure")!.Get<Image>()!;
        figure.Sprite = poses[standing];
        new Sequence(islander)
            .Pause(waveSec).Call(() => figure.Sprite = poses[standing + 1])
            .Pause(waveSec).Call(() => figure.Sprite = poses[standing])
            .Delay(lag * waveSec / 2).Loop();
    }

    /// <summary>The walk is over: everybody stands on the beach and looks at the player before the screen.</summary>
    void SetEndingLast()
    {
        mBgAnime2.ShowFirst();
        mLayout.Play("Together");
        mFriendImage.Alpha = 1;
        foreach (var (place, friend) in mFriendImage.Object.Children.Index()) Wave(friend, npc: int.Parse(friend.Name), lag: place * 2 % 5);
        mBgAnime3.Active = mBgAnime4.Active = false;
        foreach (var (walker, x) in ((Walker, float)[])[(mPlayer, 36), (mPig, -36)])
        {
            walker.IsWalking = false;
            walker.Object.Anchored = new(x, -375);
            walker.SetEndingPos();
        }
    }
}
