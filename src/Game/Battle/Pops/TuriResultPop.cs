using System.Numerics;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Battle;

/// <summary>
/// The card that shows a catch. The fish glides in and shines, says how large it is and what the player has learned, and swims into its pond when
/// the card closes. How it moves stands in a file of its own.
/// </summary>
public sealed partial class TuriResultPop : PopBase
{
    public const int BtnShare = 2, BtnLock = 3, BtnSkip = 5, BtnSelect = 6;

    /// <summary>Length of the size scale.</summary>
    const float StarWay = 374;

    /// <summary>Room for the fish, and how much of it a fish of each size takes; the largest of a kind take a little more.</summary>
    static readonly Vector2 fishRoom = new(460, 300);
    static readonly float[] fishPart = [0.74f, 0.8f, 0.87f, 0.94f, 1];
    const float Grown = 0.1f;

    static readonly Color plain = Color.Parse("#0F204A"), masterly = Color.Parse("#F42867");

    [Wired] GameObject getUI, skipObj, newObj, recordObj, lastFadeObj, closeRect, btnObj, atoObj;
    [Wired] GameObject n, e, w, ext;
    [Wired] GameObject capArea, donateObj, hikari, frameObj, fishStar;
    [Wired] Image bgImage, fishImage, rankIcon, turiExpBar, fishSizeBar, turitecRod, lockSign;
    [Wired] Label closeText, fishName, fishNativeName, fishMinSize, fishMaxSize, fishSize, turiTecLv, turiTecExp;
    [Wired] SeasonResultUI seasonUI;

    List<Sprite> fishSprite = [];
    string seName = GAME_DEF.SE_82_SMALL;
    Action? closedAction;
    float starPos;
    int preLv, nowLv;
    float prePos, nowPos;

    /// <summary>The catch's number in the player's ponds; -1: it was not kept.</summary>
    int uid = -1;
    bool lockFlag, newFlag, isMystery;

    /// <summary>On close the fish goes into this button; null: it fades.</summary>
    public GameObject? Pond { get; set; }

    /// <summary>The window that opens over the card at a new level.</summary>
    public TuriTecPop tecUpPop { get; set; } = null!;

    /// <summary>On close the fish goes into its pond.</summary>
    public bool animFlag { get; private set; }

    static UserData User => UserData.Instance;
    static FishData Fish => GameMasterData.Instance.fishData;

    /// <summary>Levels that this catch has brought.</summary>
    int addLv => nowLv - preLv;

    public void SetInitData(int id, float size, long preExp, long nowExp, bool flag, bool isMystery, Action? act)
    {
        if (Fish.GetFishData(id) is not { } fish) return;
        (animFlag, this.isMystery, closedAction) = (flag, isMystery, act);
        uid = User.fishItemData.GetIFishItemList() is [.., var last] && last.m_id == id && last.m_size == size ? last.m_uid : -1;
        int species = Fish.GetEventFish(fish)?.id ?? id;
        newFlag = User.fishData.GetFishCount(species) < 2;
        newObj.Active = newFlag;
        recordObj.Active = !newFlag && User.fishData.IsRecord;

        (preLv, nowLv) = (UserMainData.NowLevel(preExp), UserMainData.NowLevel(nowExp));
        (prePos, nowPos) = (PartOf(preLv, preExp), PartOf(nowLv, nowExp));
        SetFishData(fish, size);
        seasonUI.Active = GameMasterData.Instance.SeasonalFishData.CheckSeasonFish(id);
        if (seasonUI.Active) seasonUI.StartAnim(id);

        static float PartOf(int lv, long exp) => (exp - UserMainData.CalcTotalExp(lv - 1)) / (float)UserMainData.CalcExp(lv);
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        btnObj.Active = isMystery;
        closeRect.Active = !isMystery;
        buttons[(int)Place.Lock].Active = uid != -1;
        closeText.Text = uid != -1 ? "いけすへ" : "やったね！";
        ShowLock(false);
        turitecRod.Sprite = GameMasterData.Instance.itemData.GetItemSprite(User.systemData.GetRodSkinID());
        base.Open(willCloseCallback, () =>
        {
            closedAction?.Invoke();
            didCloseCallback?.Invoke();
        });
    }

    /// <summary>Locks the catch against being sold, or unlocks it.</summary>
    public void SetLockFlag()
    {
        ShowLock(!lockFlag);
        User.fishItemData.LockFishItem(uid, lockFlag);
    }

    /// <summary>Takes a picture of the card without its buttons.</summary>
    public void CaptureResult(Action<Picture> done) =>
        Capture.Take(picture => done(picture.Cut(capArea)), hide: [skipObj, btnObj, closeRect, .. buttons], show: [donateObj]);

    public string GetShareText() => fishName.Text + GAME_DEF.SHARE_STR[1];

    /// <summary>The buttons, in the order of the layout.</summary>
    enum Place { Share, Lock, Close, IslandClose, Select }

    protected override void Init()
    {
        SetButtons(BtnShare, BtnLock, BtnClose, BtnClose, BtnSelect);
        MyClickManager.Instance.addEventListener(buttons[(int)Place.Select], _ =>
        {
            (onButtonFlag, animFlag, closedAction) = (BtnSelect, false, null);      // the next window leads home
        });
        MyClickManager.Instance.addEventListener(skipObj, _ => onButtonFlag = BtnSkip);
        starPos = fishStar.X;
        InitMotion();
    }

    void SetFishData(FishParam fish, float size)
    {
        fishSprite = [.. Fish.GetFishSpriteList(fish.id).Select(FishData.Large)];
        if (fishSprite.Count == 0 && Fish.GetFishSprite(1) is { } first) fishSprite = [first];
        for (int i = fishSprite.Count - 2; i > 0; i--) fishSprite.Add(fishSprite[i]);

        float grown = fish.Grown(size, ofOneSize: 0);
        bool isGreat = Fish.IsBoss(fish.id);
        fishImage.Sprite = fishSprite.FirstOrDefault();
        if (fishImage.Sprite is { Size: var picture })
        {
            float part = isGreat ? 1 : fishPart[(int)Fish.GetSize(fish.id)] * (1 - Grown + Grown * grown);
            fishImage.Object.Size = picture * (part * Math.Min(fishRoom.X / picture.X, fishRoom.Y / picture.Y));
        }

        (fishName.Text, fishNativeName.Text) = (fish.name, fish.scientific);
        (fishMinSize.Text, fishMaxSize.Text) = ($"{fish.sizeMin:F1}cm", $"{fish.sizeMax:F1}cm");
        fishSize.Text = $"{size:F1}<size=60%> cm</size>";
        fishStar.X = starPos + grown * StarWay;
        fishSizeBar.Fill = grown;
        rankIcon.Sprite = Fish.GetFishRankImage(fish.id, false);
        bgImage.Sprite = Fish.GetFishBg(fish.id);
        frameObj.Active = !Fish.isDark(fish.id);
        seName = isGreat || isMystery ? GAME_DEF.SE_17_FANFARE
            : grown >= 1 ? GAME_DEF.SE_84_BIG
            : grown < 0.5f ? GAME_DEF.SE_82_SMALL : GAME_DEF.SE_83_MID;
    }

    /// <summary>Shows the experience that is missing to the next level.</summary>
    void SetExpText(long num)
    {
        bool isMaster = User.mainData.GetLv() >= GAME_DEF.FISHING_Lv_MAX;
        atoObj.Active = !isMaster;
        (turiTecExp.Text, turiTecExp.Color) = isMaster ? ("MAX", masterly) : ($"{num:#,0}EXP", plain);
    }

    void ShowLock(bool isLocked)
    {
        lockFlag = isLocked;
        lockSign.Sprite = Content.Sprite(isLocked ? "いけす_ロック中" : "いけす_ロックなし");
    }
}
