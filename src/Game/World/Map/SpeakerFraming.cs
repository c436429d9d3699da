using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// Shifts the view during a conversation as far as it takes to see who speaks above the message window and beside the bust.
/// What the camera was told to look at stays in the picture, so a speaker who is farther away than that is left out of it.
/// </summary>
public sealed class SpeakerFraming : Component
{
    /// <summary>On the canvas: where the middle of a figure may be. Left of <see cref="BustRightEdge"/> the bust stands higher than the window.</summary>
    const float Side = 250, Top = 400, OverWindow = -130, OverBust = 10, BustRightEdge = -100;

    /// <summary>Seconds in which the view covers 99 % of its shift.</summary>
    const float Damping = 0.7f;

    /// <summary>When the camera's subject moves farther than this in one step, the view cuts.</summary>
    const float Cut = 600;

    /// <summary>On the canvas: how far the view may shift.</summary>
    static readonly Rect leeway = new(new(-280, -420), new(280, 170));

    Vector2 subject, wanted;

    /// <summary>Whose line is in the window; null between lines and for a narrator.</summary>
    public Character? Speaker { get; set; }

    public GameManager? World { get; set; }

    protected override void LateStep()
    {
        if (World is null) return;
        var camera = World.m_eventCameraNear.Active ? World.m_eventCameraNear : World.m_virtualCamera;
        if (camera.Follow.Alive() is not { } followed) return;

        float moved = Vector2.Distance(subject, followed.World);
        subject = followed.World;
        if (moved > Cut) Camera.Main.Shift = default;
        if (moved > 1 || !World.IsEvent) wanted = default;
        if (World.IsEvent && Speaker is { Object.ActiveInHierarchy: true } speaker)
        {
            float scale = camera.Size / VirtualCamera.OneToOne;
            if (camera == World.m_virtualCamera) Include(World.player.GetPos(), scale);     // low in a room he would stand behind the window
            Include(speaker.GetPos(), scale);
        }

        var way = wanted - Camera.Main.Shift;
        Camera.Main.Shift += way.Length() < 0.5f ? way : way * (1 - MathF.Pow(0.01f, Clock.Delta / Damping));
    }

    /// <summary>Shifts the view so that it shows a place, by no more than it must, so that it doesn't swing to and fro between two who talk.</summary>
    /// <param name="scale">World units for one of the canvas.</param>
    void Include(Vector2 place, float scale)
    {
        Vector2 at = (place - subject) / scale, shift = wanted / scale;
        shift.X = Math.Clamp(shift.X, at.X - Side, at.X + Side);
        shift.Y = Math.Clamp(shift.Y, at.Y - Top, at.Y - (at.X - shift.X < BustRightEdge ? OverBust : OverWindow));
        if (leeway.Contains(shift)) wanted = shift * scale;
    }
}
