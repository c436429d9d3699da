using System.Numerics;
using Engine;
using Game.Ui;

namespace Game.World;

// Covers and cameras, with which scenes are staged.
public sealed partial class GameManager
{
    public const int FADE_FRONT = 0, FADE_BACK = 1;

    /// <summary>Blend from one camera to the next in a scene.</summary>
    const float BlendSec = GAME_DEF.CAMERA_FADE_SEC;

    /// <summary>Half the height that the map's camera and the near one of scenes show.</summary>
    public const float CameraSize = VirtualCamera.OneToOne;

    /// <summary>The same for the camera from which a scene comes nearer, and for the one that watches the house being rebuilt.</summary>
    const float FarSize = 660, RebuildSize = 500;

    const float Far = 1000, SecForUnit = 0.001f;

    [Wired] public VirtualCamera m_virtualCamera, m_eventCameraNear, m_eventCameraFar, m_rebuildCamera;
    [Wired] public GameObject m_eventCameraTarget, Sky;
    [Wired] SpeakerFraming m_framing;
    [Wired] Fade m_fadeFront, m_fadeBack;
    [Wired] UnmaskFade m_unmaskFade;

    Tween? m_cameraSequence;
    Vector2 m_resetCameraPos;

    // Covers. A number past the last means the last.

    Fade[] m_fadeList => [m_fadeFront, m_fadeBack];

    public Fade GetFade(int layer) => m_fadeList[Math.Min(layer, m_fadeList.Length - 1)];
    public void SetFadeAlpha(int layer, float alpha) => GetFade(layer).SetAlpha(alpha);
    public void SetFadeColor(int layer, Color color) => GetFade(layer).SetColor(color);
    public bool IsFade(int layer) => GetFade(layer).FadeFlag;
    public float GetFadeAlpha(int layer) => GetFade(layer).FadeAlpha;

    /// <summary>Uncovers the view; wait on the result for the end. Out of the dark it shows at once what the cameras look at, not their way there.</summary>
    public Wait FadeIn(int layer, float sec)
    {
        if (GetFadeAlpha(layer) >= 1)
            foreach (var camera in (VirtualCamera[])[m_virtualCamera, m_eventCameraNear, m_eventCameraFar])
                if (camera.Active) camera.Snap();
        return GetFade(layer).FadeIn(sec);
    }

    /// <summary>Covers the view; wait on the result for the end.</summary>
    public Wait FadeOut(int layer, float sec) => GetFade(layer).FadeOut(sec);

    public void SetUnmaskFadeAlpha(float alpha) => m_unmaskFade.SetAlpha(alpha);
    public void UnmaskFadeIn(float sec, Vector2 pos, float startScale, float endScale) => m_unmaskFade.FadeIn(sec, pos, startScale, endScale);
    public void UnmaskFadeOut(float sec, Vector2 pos, float startScale, float endScale) => m_unmaskFade.FadeOut(sec, pos, startScale, endScale);

    void InitCameras()
    {
        (m_eventCameraFar.Size, m_rebuildCamera.Size) = (FarSize, RebuildSize);
        m_framing.World = this;
    }

    void InitFades()
    {
        foreach (var fade in m_fadeList) fade.Init();
        m_unmaskFade.Init();
    }

    /// <summary>Lets the view jump to where a camera looks, in place of sweeping there.</summary>
    public IEnumerator<Wait> CaretaPreviousStateOff(VirtualCamera camera)
    {
        camera.Active = true;
        camera.Snap();
        yield return Wait.Step;
    }

    // The camera of events

    public void SetEventCameraActive(bool isActive) => m_eventCameraNear.Active = m_eventCameraFar.Active = isActive;
    public void EventCameraTargetPos(Vector2 pos) => m_eventCameraTarget.World = pos;
    public void EventCameraSequenceKill() => m_cameraSequence?.Kill();

    /// <param name="target">Null: the camera follows nobody, and stays where it is.</param>
    public void SetEventCameraFollowTarget(GameObject? target)
    {
        if (target is null && m_eventCameraNear.Follow.Alive() is { } followed) m_eventCameraTarget.World = followed.World;
        m_eventCameraNear.Follow = target ?? m_eventCameraTarget;
    }

    /// <summary>Keeps the speaker in sight; null when the line has no speaker.</summary>
    public void FrameSpeaker(Character? speaker) => m_framing.Speaker = speaker;

    public void ResetCameraFocus()
    {
        m_eventCameraNear.Follow = m_eventCameraTarget;
        SetEventCameraActive(false);
    }

    /// <summary>Looks at a place; far away the camera travels there if it is to move. Answers how long it takes.</summary>
    public float EventCameraFocus(Vector2 pos, bool isMove, bool isFade)
    {
        ShowEventCamera();
        SetEventCameraFollowTarget(null);
        float sec = Vector2.Distance(m_eventCameraTarget.World, pos) * SecForUnit;
        if (isMove && sec > Far * SecForUnit)
        {
            m_cameraSequence = m_eventCameraTarget.MoveTo(pos, sec - BlendSec, Space.World).Ease(Ease.Linear).Finally(() => m_eventCameraTarget.World = pos);
            return sec;
        }
        m_eventCameraTarget.World = pos;
        if (isFade) return BlendSec;
        Run(CaretaPreviousStateOff(m_eventCameraNear));
        return 0.1f;
    }

    public float EventCameraFocusNpc(int npcID, bool isMove, bool isFade) => GetNPC(npcID) is { } npc ? EventCameraFocus(npc.GetPos(), isMove, isFade) : 0;
    public float EventCameraFocusReset(bool isMove, bool isFade) => EventCameraFocus(m_resetCameraPos, isMove, isFade);

    public void EventCameraShake(float sec)
    {
        ShowEventCamera();
        m_cameraSequence = m_eventCameraTarget.Shake(sec, strength: VibrationUtil.IsEnableVibration ? 50 : 0, times: 15);
    }

    /// <summary>Zooms the event camera, and then resumes the conversation.</summary>
    public IEnumerator<Wait> EventCameraZoomOut(float mag)
    {
        m_eventCameraNear.Size = mag;
        yield return 0.01f;
        RestartMessageEvent();
    }

    public IEnumerator<Wait> EventCameraZoomOutReset() => EventCameraZoomOut(CameraSize);

    /// <summary>Switches to the event camera; if it was off, it starts at the player.</summary>
    void ShowEventCamera()
    {
        m_cameraSequence?.Kill();
        if (m_eventCameraNear.Active) return;
        m_eventCameraNear.Active = true;
        m_eventCameraTarget.World = m_resetCameraPos = m_player.GetPos();
    }

    /// <summary>
    /// Places player and pig side by side for a scene, so far before a spot that they look at it, and the camera between them
    /// and the spot.
    /// </summary>
    /// <param name="direction">How they look; NONE: as the player does now.</param>
    /// <param name="faceFlg">They look at each other instead.</param>
    public void SetDefaultEventPosition(Vector2 pos, Direction direction, float targetDistance, float pigDistance, bool faceFlg = false)
    {
        var away = -GameUtils.GetDirection(direction) * targetDistance;
        if (direction is not Direction.NONE) m_player.SetDirection(direction);
        m_eventCameraNear.Follow = m_eventCameraTarget;
        m_eventCameraTarget.World = m_resetCameraPos = pos + away / 2;
        m_player.SetPos(pos + away);
        if (pig.isNpcMode) return;
        if (m_player.tileTag is TileTag.SEA)
        {
            pig.SetSea();
            return;
        }
        var side = GameUtils.GetDirection(GameUtils.Clockwise(m_player.direction)) * pigDistance;
        m_player.SetPos(pos + away - side / 2);
        pig.SetRand(false);
        pig.SetPos(m_player.GetPos() + side);
        pig.SetDirection(faceFlg ? GameUtils.GetDirection(-side) : m_player.direction);
        if (faceFlg) m_player.SetDirection(GameUtils.GetDirection(side));
    }
}
