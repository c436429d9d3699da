using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>A ship that swings round its axle. The story lets it run wild.</summary>
public sealed class VikingAnim : Ride
{
    const float AxleHeight = 340, LeapHeight = 1200;
    static readonly Vector2 seat = new(-14, -150), nextSeat = new(-66, -148), farSeat = new(110, -142);

    GameObject ship = null!;
    Image player = null!, guest = null!;
    Vector2? defVec;
    Sequence? vikSeq;

    internal override void Build()
    {
        Stand(Object, AxleHeight);
        Add(Object, "swing-ship-frame");
        ship = new GameObject("Ship", Object);
        Add(ship, "swing-ship", order: 1);
        player = new GameObject("Rider", ship) { Local = seat }.Add<Image>();
        guest = new GameObject("Guest", ship).Add<Image>();
        player.Order = guest.Order = 2;
        Add(ship, "swing-ship_near", order: 3);
    }

    internal override void Open()
    {
        SetVisual(false, true);
        StartDefaultAnim();
    }

    /// <param name="isEvent">The player is aboard.</param>
    [SuppressMessage("Style", "IDE0060", Justification = "The guest is seated by SeatVikingGuest.")]
    public void SetVisual(bool isEvent, bool isDouble)
    {
        defVec ??= ship.Local;
        (player.Active, guest.Active) = (isEvent, false);
        if (isEvent) player.Sprite = Rider(0);
    }

    /// <summary>Somebody rides with the player, until the next <see cref="SetVisual"/>.</summary>
    public void SeatGuest(Sprite? picture, bool isBeside) => (guest.Active, guest.Sprite, guest.Object.Local) = (true, picture, isBeside ? nextSeat : farSeat);

    public void StartDefaultAnim()
    {
        Begin();
        ship.Local = defVec ?? ship.Local;
        vikSeq!.Append(ship.TurnTo(-10, 2).Ease(Ease.Linear)).Append(ship.TurnTo(15, 4).Ease(Ease.InOutQuart)).Append(ship.TurnTo(0, 2)).Pause(3).Loop();
    }

    public void StartErrorAnim() => RunWild(4);

    public void StartErrorAnim62() => RunWild(1);

    public void StartVikingRound()
    {
        vikSeq?.Kill();
        vikSeq = new Sequence(this).Append(ship.TurnBy(360, 0.5f).Ease(Ease.Linear));
        vikSeq.Loop();
    }

    /// <summary>Lets the ship fly off, and come back after a while.</summary>
    public void StartVikingJump() =>
        new Sequence(this).Append(ship.MoveBy(new(0, LeapHeight), 2)).Pause(15).Append(ship.MoveBy(new(0, -1000), 6));

    void RunWild(float pause)
    {
        Begin();
        vikSeq!.Append(ship.TurnTo(-10, 4.5f).Ease(Ease.Linear));
        foreach (var (angle, sec) in (ReadOnlySpan<(float, float)>)[(40, 6.5f), (-80, 6), (120, 5.5f), (-200, 4.5f)])
            vikSeq.Append(ship.TurnBy(angle, sec).Ease(Ease.InOutQuart));
        vikSeq.Append(ship.TurnBy(310, 3.5f)).Pause(pause).Call(StartVikingRound);
    }

    void Begin()
    {
        vikSeq?.Kill();
        ship.Angle = 0;
        vikSeq = new Sequence(this);
    }
}
