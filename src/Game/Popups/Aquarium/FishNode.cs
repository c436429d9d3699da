using System.Numerics;
using Engine;
using Game.Save;
using static Game.MasterData.FishParam;

namespace Game.Popups.Aquarium;

/// <summary>A fish in the water. Its kind tells how it moves; after a while it leaves.</summary>
public sealed class FishNode : Component
{
    /// <summary>Hundredths of a second within which the fish of a pond appear.</summary>
    const int FISH_FADEIN_MAX = 100;

    const float FadeTime = 0.5f, TurnTime = 0.35f;

    /// <summary>So far to the sides and to this height and depth fish begin; what has no fins keeps to the floor.</summary>
    const int Side = 190, High = 300, Deep = -221, Floor = -190;

    /// <summary>Beyond the edges of the view.</summary>
    const float Outside = 600;

    /// <summary>The body sways by so much while it swims.</summary>
    const float Sway = 4, Tilt = 3;

    /// <summary>The view of the pond; the fish is placed from its middle.</summary>
    static readonly Vector2 range = new(480, 760);

    [Wired] GameObject body, oyatuAnim;
    [Wired] Image fishImage;

    readonly List<Sprite> fishSprite = [];
    FishMovingList sc = null!;
    UserAquaState aquaData = null!;
    SwimType type;
    Tween? swimSeq, fishSeq, fadeSeq, turn;
    int fishNum, ikesuNum, count, rounds;
    float delCount, phase;
    bool delFlag;

    /// <summary>Place of the fish in the list of its pond.</summary>
    public int nodeNum { get; private set; }

    /// <summary>It does not move, but may move its arms.</summary>
    bool Rests => type is SwimType.STOP or SwimType.STOP_HITODE;

    bool Crosses => type is SwimType.MAGURO or SwimType.SLOW_MAGURO;

    public void Hide()
    {
        StopAll();
        Active = false;
    }

    /// <param name="row">Its own number.</param>
    /// <param name="fish">The fish's place in the list of its pond.</param>
    /// <returns>False: there is nothing to show.</returns>
    public bool OnUpdateData(FishMovingList list, int row, int fish, int pond)
    {
        Hide();
        var kinds = GameMasterData.Instance.fishData;
        if (UserData.Instance.aquaData.GetAquaData(pond) is not { } home || home.uid.ElementAtOrDefault(fish) is not (> 0 and var uid)) return false;
        if (UserData.Instance.fishItemData.GetFishItem(uid) is not { } record || kinds.GetFishData(record.m_id) is not { } kind) return false;

        (sc, fishNum, nodeNum, ikesuNum, aquaData, type) = (list, row, fish, pond, home, kind.swimType);
        (delCount, delFlag, phase) = (Chance.Int(30, 120), false, Chance.Float(0, MathF.Tau));
        SetPictures(kinds.GetFishSpriteList(record.m_id));
        float grown = kind.sizeMax > kind.sizeMin ? (record.m_size - kind.sizeMin) / (kind.sizeMax - kind.sizeMin) : 0.5f;
        fishImage.Object.Scale = new(1 + (2 * grown - 1) / 10);
        (body.Anchored, body.Angle) = (default, 0);
        var (low, high) = type is SwimType.WALK ? (Deep, Floor) : Rests ? (-320, Floor) : (Deep, High);
        Object.Anchored = sc.FindRoom(() => new(Chance.Int(-Side, Side), Chance.Int(low, high)));
        Active = true;
        oyatuAnim.Active = home.IsUseFood;
        Swim();
        FadeInFish();
        return true;
    }

    public void FadeInFish()
    {
        fadeSeq?.Kill();
        Object.GetOrAdd<Group>().Alpha = 0;
        fadeSeq = this.FadeTo(1, FadeTime).Delay(Chance.Int(0, FISH_FADEIN_MAX) / 100f);
    }

    public void FadeOutFish()
    {
        delFlag = true;
        fadeSeq?.Kill();
        fadeSeq = this.FadeTo(0, FadeTime).OnEnd(() =>
        {
            Hide();
            sc.DeleteObj(fishNum, nodeNum, ikesuNum);
        });
    }

    protected override void Step()
    {
        if (oyatuAnim.Active != aquaData.IsUseFood) oyatuAnim.Active = aquaData.IsUseFood;
        if (!Rests)
        {
            float beat = (float)Clock.Now * (type is SwimType.SLOW or SwimType.FLOATING ? 1.2f : 2) + phase;
            body.Anchored = new(0, type is SwimType.WALK ? 0 : Sway * MathF.Sin(beat));
            body.Angle = Tilt * MathF.Cos(beat);
        }
        delCount -= Clock.Delta;
        if (delFlag) return;
        var at = Vector2.Abs(Object.Anchored);
        if (delCount < 0 || !Crosses && (at.X > range.X / 2 || at.Y > range.Y / 2)) FadeOutFish();
    }

    /// <summary>Three or more play there and back. What has no swimming pictures shows one of them, by lot.</summary>
    void SetPictures(List<Sprite> pictures)
    {
        fishSprite.Clear();
        fishSprite.AddRange(pictures);
        if (fishSprite.Count == 0 && GameMasterData.Instance.fishData.GetFishSprite(1) is { } any) fishSprite.Add(any);
        for (int i = pictures.Count - 2; i > 0; i--) fishSprite.Add(pictures[i]);
        bool isStill = type is SwimType.STOP_HITODE;
        count = isStill ? Chance.Int(0, fishSprite.Count - 1) : 0;
        ShowPicture();
        if (isStill) return;
        float beat = type switch
        {
            SwimType.SLOW => Chance.Float(0.2f, 0.4f),
            SwimType.ACTIVE or SwimType.MAGURO or SwimType.SLOW_MAGURO => Chance.Float(0.1f, 0.16f),
            _ => Chance.Float(0.3f, 0.5f),
        };
        fishSeq = new Sequence(this).Pause(beat).Call(() =>
        {
            count++;
            ShowPicture();
        }).Loop();
    }

    void ShowPicture()
    {
        if (fishSprite.Count == 0) return;
        fishImage.Sprite = fishSprite[count % fishSprite.Count];
        fishImage.SetNativeSize();
    }

    void Swim()
    {
        if (Crosses)
        {
            rounds = Chance.Int(3, 5);
            Cross(Chance.Int(0, 1) == 0 ? -1 : 1);
            return;
        }
        body.Scale = new(Chance.Int(0, 1) == 0 ? -1 : 1, 1);
        if (!Rests) NextLeg();
    }

    /// <summary>A stretch of its way; then the next one, from where it is.</summary>
    void NextLeg()
    {
        var leg = new Sequence(this);
        switch (type)
        {
            case SwimType.SLOW:
                var by = new Vector2(Chance.Int(-80, 80), Chance.Int(-50, 50));
                Face(by.X);
                leg.Append(this.MoveBy(by, Chance.Int(8, 15)));
                break;
            case SwimType.ACTIVE:
                int ahead = Chance.Int(-150, 150);
                Face(ahead);
                leg.Append(this.MoveXBy(ahead, Chance.Int(2, 10))).Join(this.MoveYBy(Chance.Int(-50, 50), Chance.Int(2, 10)));
                break;
            case SwimType.FLOATING:
                int rise = Chance.Int(30, 60), sink = Chance.Int(4, 10);
                leg.Append(this.MoveYBy(rise, Chance.Int(1, 5) * 0.5f).Ease(Ease.OutBack))
                    .Append(this.MoveYBy(Chance.Int(-60, 10 - rise), sink)).Join(this.MoveXBy(Chance.Int(-15, 15), sink))
                    .Pause(Chance.Int(0, 6) * 0.5f);
                break;
            default:
                int step = Chance.Int(-10, 10);
                Face(step);
                leg.Append(this.MoveXBy(step, Chance.Int(2, 10)));
                break;
        }
        swimSeq = leg.OnEnd(NextLeg);
    }

    /// <summary>Right through the pond, a few times from this side and the other.</summary>
    void Cross(int side)
    {
        if (rounds < 0)
        {
            FadeOutFish();
            return;
        }
        rounds--;
        Object.Anchored = new(Outside * side, Chance.Int((int)(-range.Y / 4), (int)(range.Y / 4)));
        body.Scale = new(side, 1);
        float seconds = type is SwimType.MAGURO ? 4 : Chance.Int(20, 30);
        swimSeq = new Sequence(this)
            .Pause(Chance.Int(0, 5))
            .Append(this.MoveXTo(-Outside * side, seconds).Ease(Ease.InSine))
            .Pause(Chance.Int(2, 6))
            .OnEnd(() => Cross(-side));
    }

    /// <summary>The pictures look to the left. It turns about rather than being turned.</summary>
    void Face(float way)
    {
        float to = way < 0 ? 1 : -1;
        if (body.Scale.X == to) return;
        turn?.Kill();
        turn = this.Number(body.Scale.X, to, TurnTime, x => body.Scale = new(x, 1));
    }

    void StopAll()
    {
        foreach (var tween in (ReadOnlySpan<Tween?>)[swimSeq, fishSeq, fadeSeq, turn]) tween?.Kill();
    }
}
