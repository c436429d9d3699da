using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>One fish of the picture book. The pages turn from one caught fish to the next, in the order of the grid.</summary>
public sealed class ZukanFishPop : PopBase
{
    public enum BtnState { Close = 1, Map, Minus, Plus, Share }

    /// <summary>Seconds for each of three: the page pales, the leaf turns, the next page comes.</summary>
    const float TURN_COUNT = 0.5f;

    /// <summary>The angle to which a page turns about the spine: a little beyond upright.</summary>
    const float TURN_VOLUME = -100;

    /// <summary>The buttons, in the order of the layout.</summary>
    static readonly BtnState[] places = [BtnState.Close, BtnState.Minus, BtnState.Plus, BtnState.Map, BtnState.Share];

    static readonly Color upright = Color.Parse("#D8C79C");

    [Wired] ZukanPage fishPage;
    [Wired] Image pageBase;

    List<int> _registered = [];
    int _fishId;

    /// <summary>The page's index among the caught fish; -1: this fish has not been caught.</summary>
    int _index;

    static FishData Fish => GameMasterData.Instance.fishData;

    public Sprite? GetShareImage() => Fish.GetFishSprite(_fishId);
    public Sprite? GetShareBg() => Fish.GetFishBg(_fishId);
    public string GetShareText() => Fish.Records[_fishId].name + GAME_DEF.SHARE_STR[1];

    /// <param name="index">The cell of the book's grid.</param>
    public void SetIndex(ZukanPop zukan, int index)
    {
        (_fishId, _registered) = (zukan.GetFishID(index), zukan.GetRegisterFishList());
        _index = _registered.IndexOf(_fishId);
        PageUpdate();
        fishPage.SetFishData(_fishId);
    }

    /// <summary>Turns to another fish; no button reacts until the new page is there.</summary>
    /// <param name="i">1 or -1.</param>
    public void AddPage(int i)
    {
        _index += i;
        _fishId = _registered[_index];
        PageUpdate();
        SetButtonFlag(false);

        Func<float, float> ease = i < 0 ? Ease.OutQuint : Ease.InOutQuint;
        var (from, to) = i < 0 ? (TURN_VOLUME, 0f) : (0f, TURN_VOLUME);
        Turn(from);
        new Sequence(this)
            .Append(fishPage.FadeTo(0, TURN_COUNT).Ease(ease))
            .Append(this.Number(from, to, TURN_COUNT, Turn).Ease(ease))
            .Call(() => fishPage.SetFishData(_fishId))
            .Append(fishPage.FadeTo(1, TURN_COUNT).Ease(ease))
            .OnEnd(() => SetButtonFlag(true));
    }

    protected override void Init() => SetButtons([.. places.Select(state => (int)state)]);

    void PageUpdate()
    {
        UserData.Instance.fishData.CheckNotice(_fishId);
        Button(BtnState.Minus).IsDead = _index <= 0;
        Button(BtnState.Plus).IsDead = _index == _registered.Count - 1;
        Button(BtnState.Share).Active = _index >= 0;
    }

    Button Button(BtnState state) => buttons[Array.IndexOf(places, state)].Get<Button>()!;

    /// <summary>Shows the turning leaf at an angle: it gets narrower and darker as it rises.</summary>
    void Turn(float degrees)
    {
        float width = Math.Max(0, MathF.Cos(float.DegreesToRadians(degrees)));
        pageBase.Object.Scale = new(width, 1);
        pageBase.Color = Color.Lerp(upright, Color.White, width);
    }
}
