using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>Warns that changing the main fish empties the gauge, and shows how full that is.</summary>
public sealed class MainFishWarningPop : PopBase
{
    public const int BtnOk = 2;

    [Wired] MainFishCard mainFish;
    [Wired] FeedGauge gauge;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        mainFish.SetFish(UserData.Instance.tankData.GetFavoriteFishID());
        gauge.UpdateGage();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, BtnOk);
}

/// <summary>Tells a player who has just come that friends have fed his fish, and offers the way home.</summary>
public sealed class TankNoticePop : PopBase
{
    public const int BtnJump = 2;

    [Wired] MainFishCard mainFish;
    [Wired] FeedGauge gauge;

    /// <summary>For a gauge that is under way, and for a full one.</summary>
    [Wired] List<GameObject> texts;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        var tank = UserData.Instance.tankData;
        mainFish.SetFish(tank.GetFavoriteFishID());
        gauge.UpdateGage();
        (texts[0].Active, texts[1].Active) = (!gauge.IsFull, gauge.IsFull);
        tank.SetCheckVisitorNum();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, BtnJump);
}
