using System.Numerics;
using Engine;
using static Game.MasterData.FishParam;

namespace Game.Popups.Aquarium;

/// <summary>A fish in the water of a pond or tank. Its kind tells how it moves; after a while it leaves.</summary>
public abstract class Swimmer : Component
{
    /// <summary>Hundredths of a second within which all fish appear.</summary>
    const int FISH_FADEIN_MAX = 100;

    const float FadeTime = 0.5f, TurnTime = 0.35f;

    /// <summary>An x beyond the edges of the view.</summary>
    const float Outside = 600;

    /// <summary>The body sways by so much while it swims.</summary>
    const float Sway = 4, Tilt = 3;

    [Wired] protected Image fishImage;
    [Wired] GameObject body;

    readonly List<Sprite> fishSprite = [];
    SwimType type;
    Tween? swimSeq, fishSeq, fadeSeq, turn;
    int count, rounds;
    float delCount, phase;
    bool delFlag;

    /// <summary>The creature stays in its place, though it may move its arms.</summary>
    protected bool Rests => type is SwimType.STOP or SwimType.STOP_HITODE;

    protected bool Walks => type is SwimType.WALK;

    bool Crosses => type is SwimType.MAGURO or SwimType.SLOW_MAGURO;

    /// <summary>The water is as large as the layer on which it swims; places count from its middle.</summary>
    Vector2 Range => Object.Parent!.Size;

    public void Hide()
    {
        StopAll();
        Active = false;
    }

    /// <param name="life">Seconds until it leaves.</param>
    /// <param name="place">Draws a place to begin at, when the fish has its picture.</param>
    /// <param name="others">It keeps away from those of them that show.</param>
    protected void Begin(FishParam kind, int life, Func<Vector2> place, IEnumerable<Swimmer> others)
    {
        (type, delCount, delFlag, phase) = (kind.swimType, life, false, Chance.Float(0, MathF.Tau));
        SetPictures(GameMasterData.Instance.fishData.GetFishSpriteList(kind.id));
        (body.Anchored, body.Angle) = (default, 0);
        Object.Anchored = FindRoom(place, others);
        Active = true;
        Swim();
        FadeInFish();
    }

    /// <summary>Called when the swimmer has faded away, and is free to show another fish.</summary>
    protected abstract void Left();

    protected override void Step()
    {
        if (!Rests)
        {
            float beat = (float)Clock.Now * (type is SwimType.SLOW or SwimType.FLOATING ? 1.2f : 2) + phase;
            body.Anchored = new(0, Walks ? 0 : Sway * MathF.Sin(beat));
            body.Angle = Tilt * MathF.Cos(beat);
        }
        delCount -= Clock.Delta;
        if (delFlag) return;
        var at = Vector2.Abs(Object.Anchored);
        if (delCount < 0 || !Crosses && (at.X > Range.X / 2 || at.Y > Range.Y / 2)) FadeOutFish();
    }

    /// <summary>Tries a few places, and answers the one farthest from the other fish.</summary>
    static Vector2 FindRoom(Func<Vector2> place, IEnumerable<Swimmer> others) =>
        Enumerable.Range(0, 6).Select(_ => place()).ToList().MaxBy(at =>
            others.Where(fish => fish.Active).Select(fish => Vector2.Distance(fish.Object.Anchored, at)).DefaultIfEmpty().Min());

    void FadeInFish()
    {
        Object.GetOrAdd<Group>().Alpha = 0;
        fadeSeq = this.FadeTo(1, FadeTime).Delay(Chance.Int(0, FISH_FADEIN_MAX) / 100f);
    }

    void FadeOutFish()
    {
        delFlag = true;
        fadeSeq?.Kill();
        fadeSeq = this.FadeTo(0, FadeTime).OnEnd(() =>
        {
            Hide();
            Left();
        });
    }

    /// <summary>Starts the pictures playing, forth and back. A creature that never moves shows a random one of its pictures.</summary>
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
            SwimType.SLOW => Chance.Int(15, 30) / 10f,
            SwimType.ACTIVE or SwimType.MAGURO or SwimType.SLOW_MAGURO => Chance.Int(5, 8) / 10f,
            _ => Chance.Int(20, 35) / 10f,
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

    /// <summary>Swims one stretch of the way, then starts the next from there.</summary>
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

    /// <summary>Lets the creature cross the whole water, a few times from either side.</summary>
    void Cross(int side)
    {
        if (rounds < 0)
        {
            FadeOutFish();
            return;
        }
        rounds--;
        Object.Anchored = new(Outside * side, Chance.Int((int)(-Range.Y / 4), (int)(Range.Y / 4)));
        body.Scale = new(side, 1);
        float seconds = type is SwimType.MAGURO ? 4 : Chance.Int(20, 30);
        swimSeq = new Sequence(this)
            .Pause(Chance.Int(0, 5))
            .Append(this.MoveXTo(-Outside * side, seconds).Ease(Ease.InSine))
            .Pause(Chance.Int(2, 6))
            .OnEnd(() => Cross(-side));
    }

    /// <summary>Mirrors the swimmer toward its way; the pictures look to the left.</summary>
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
