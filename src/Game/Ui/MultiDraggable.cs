using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>
/// A window on a picture that is larger than it. The picture is dragged and flung, springs back from beyond its edges,
/// and grows around the pointer when the wheel turns.
/// </summary>
public sealed class MultiDraggable : Component
{
    const float Friction = 0.9f, Spring = 0.1f, Rest = 0.05f;

    /// <summary>How far the content may be pulled beyond its limits.</summary>
    const float Over = 100;

    /// <summary>The zoom of one notch of the wheel, and how much of the way to the wanted scale one step covers.</summary>
    const float Notch = 1.2f, Approach = 0.25f;

    public float SCALE_MIN = 0.25f, SCALE_MAX = 3;

    /// <summary>The picture: it lies in this object, and its size says where its edges are.</summary>
    [Wired] GameObject MoveTargetObj;

    /// <summary>Where the hand was in the last step; null: it does not hold the picture.</summary>
    Vector2? hand;
    Vector2 speed, zoomCentre;
    float wantedScale = 1;

    /// <summary>The point of the picture that is on its way into the middle.</summary>
    Vector2? heading;

    public float lastScale => MoveTargetObj.Scale.X;

    /// <summary>Brings a point of the picture into the middle, as far as the edges allow.</summary>
    public void setPosition(Vector2 point)
    {
        (MoveTargetObj.Local, speed, heading) = (Within(-point * lastScale), default, null);
    }

    /// <summary>Lets a point of the picture glide into the middle, until the hand takes hold.</summary>
    public void GoTo(Vector2 point) => heading = point;

    /// <summary>Zooms at once, around the middle.</summary>
    public void setScale(float scale)
    {
        (wantedScale, zoomCentre) = (Math.Clamp(scale, SCALE_MIN, SCALE_MAX), default);
        Rescale(wantedScale);
    }

    /// <param name="notches">Positive: nearer.</param>
    /// <param name="centre">What stays where it is, from the middle of the window.</param>
    public void Zoom(float notches, Vector2 centre = default) =>
        (wantedScale, zoomCentre) = (Math.Clamp(wantedScale * MathF.Pow(Notch, notches), SCALE_MIN, SCALE_MAX), centre);

    protected override void OnDisable() => hand = null;

    protected override void Step()
    {
        if (Input.Wheel != 0 && IsUnderPointer) Zoom(Input.Wheel, Input.Position - Object.World);
        if (lastScale != wantedScale) Rescale(MathF.Abs(wantedScale - lastScale) < 0.001f ? wantedScale : float.Lerp(lastScale, wantedScale, Approach));

        if (Input.Phase is Phase.Began && IsUnderPointer) hand = Input.Position;
        else if (Input.Phase is not Phase.Held) hand = null;
        if (hand is { } last) (speed, hand) = (Input.Position - last, Input.Position);
        else speed = speed.Length() < Rest ? default : speed * Friction;

        if (hand is not null) heading = null;
        if (heading is { } point)
        {
            speed = (Within(-point * lastScale) - MoveTargetObj.Local) * Approach;
            if (speed.Length() < Rest) heading = null;
        }

        MoveTargetObj.Local += speed;
        var beyond = Vector2.Clamp(MoveTargetObj.Local - Resting, new(-Over), new(Over));
        if (hand is null) beyond = beyond.Length() < Rest ? default : beyond * (1 - Spring);
        MoveTargetObj.Local = Resting + beyond;
    }

    /// <summary>Whether the pointer is on the content itself, and not on a button or window over it.</summary>
    bool IsUnderPointer
    {
        get
        {
            for (var o = Input.Hits(Input.Position).FirstOrDefault(); o is not null; o = o.Parent) if (o == Object) return true;
            return false;
        }
    }

    /// <summary>The nearest place at which the picture covers the window; the middle, where it is smaller than that.</summary>
    Vector2 Resting => Within(MoveTargetObj.Local);

    Vector2 Within(Vector2 place)
    {
        var size = MoveTargetObj.Size * lastScale;
        var (middle, play) = ((MoveTargetObj.Pivot - new Vector2(0.5f)) * size, Vector2.Max(size - Object.Size, Vector2.Zero) / 2);
        return Vector2.Clamp(place, middle - play, middle + play);
    }

    void Rescale(float scale)
    {
        MoveTargetObj.Local = zoomCentre + (MoveTargetObj.Local - zoomCentre) * (scale / lastScale);
        MoveTargetObj.Scale = new(scale);
        MoveTargetObj.Local = Resting;
    }
}
