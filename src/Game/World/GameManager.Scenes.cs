using System.Numerics;
using Engine;
using Game.Save;
using static Game.MasterData.EventData;

namespace Game.World;

// Scenes that are played often, written once.
public sealed partial class GameManager
{
    /// <summary>Like a film: out of the dark the camera comes near to those who are about to talk.</summary>
    public IEnumerator<Wait> StartCinemaMode()
    {
        yield return FadeOut(FADE_FRONT, 1);
        mainScene.SetHeaderActive(false);
        SetTheScene(m_eventManager.nowEventParam!);

        Camera.Main.BlendTime = 0;
        m_eventCameraFar.Active = true;
        m_eventManager.ScriptEventStart();
        yield return 0.2f;
        yield return Content.Painted;

        Camera.Main.BlendTime = BlendSec;
        yield return FadeIn(FADE_FRONT, 1);
        m_eventCameraNear.Active = true;
        yield return 1f;
    }

    void EndCinemaMode()
    {
        SetEventCameraActive(false);
        mainScene.SetHeaderActive(true);
    }

    /// <summary>Player and pig stand where the event takes place, as long as its script does not want them elsewhere.</summary>
    void SetTheScene(EventParam now)
    {
        var (pos, area) = (m_eventManager.GetEventPos(now), m_eventManager.GetEventAreaID(now));
        bool isOfPoint = pos == m_eventManager.GetTouchEventPos(now.type, now.targetID);     // tables count from the room, points know where they are
        bool isElsewhere = area != 0 && area != nowAreaID && !CaveManager.IsMining(area);
        if (isElsewhere) ChangeArea(area);
        if (isElsewhere && isOfPoint) pos = WayIn(area);        // it has no place of its own there
        else if (pos == default) pos = m_player.GetPos();
        else if (!IsOutSide && !isOfPoint) pos += AreaManager.INSIDE_POS;

        var (direction, distance) = (now.triggerType is TriggerType.CHECK_OBJ or TriggerType.TOUCH ? now.direction : Direction.NONE, 0f);
        if (now.type is EventType.NPC && GetNPC(now.targetID) is { } npc)
        {
            npc.SetInitDisplay();
            (pos, direction, distance) = (npc.GetPos(), GameUtils.Clockwise(GameUtils.Clockwise(npc.direction)), GAME_DEF.NPC_DISTANCE);
        }
        SetDefaultEventPosition(pos, direction, distance, GAME_DEF.PIG_DISTANCE);
    }

    /// <summary>Where somebody stands who has just come: inside a room's door, or outdoors where he last was.</summary>
    Vector2 WayIn(int area) =>
        area == OutsideArea.OUTSIDE_AREA_ID ? UserData.Instance.systemData.GetStartPos()
            : m_eventManager.GetWarpEvent(area * 10 + 2)?.GetPos() ?? AreaManager.INSIDE_POS;

    /// <summary>The pose 「でんっ！」: everybody turns on the spot, and raises a hand.</summary>
    public IEnumerator<Wait> StartDenAnime(int npcID, bool isPig, bool isPlayer)
    {
        const float turnSec = 1, poseSec = 1.5f;
        bool music = SoundManager.Instance.IsPlayingBGM(), inBoat = m_player.tileTag is TileTag.SEA;
        var facing = new List<(Character Who, Direction Direction)>();
        if (npcID != NpcData.PIG_ID && GetNPC(npcID) is { } npc) facing.Add((npc, npc.direction));
        if (isPig) facing.Add((pig, pig.direction));
        if (isPlayer && !inBoat) facing.Add((m_player, m_player.direction));
        bool rider = isPlayer && inBoat;

        mainScene.StopBgm(0);
        yield return 0.5f;
        foreach (var (who, _) in facing)
        {
            who.SetDirection(Direction.DOWN);
            who.StartRollAnime(2);
        }
        if (rider)
        {
            m_player.SetCharaDirection(Direction.DOWN);
            m_player.StartCharaRollAnime(2, Direction.DOWN);
        }
        yield return turnSec;

        SoundManager.Instance.playSE(GAME_DEF.SE_78_DEN);
        foreach (var (who, _) in facing) who.StartHandAnime(poseSec);
        if (rider)
        {
            m_player.m_handFlg = true;
            m_player.SetCharaDirection(Direction.DOWN);
        }
        yield return poseSec;

        m_player.m_handFlg = false;
        foreach (var (who, direction) in facing) who.SetDirection(direction);
        if (rider) m_player.SetCharaDirection(m_player.direction);
        yield return 0.3f;
        if (music) mainScene.RePlayBgm(0);
    }

    // Rides of the park. isEvent: as a scene needs it.

    public void StartTeacupAnim(bool isEvent) => m_areaManager.StarTeacupAnim(isEvent);
    public void SetVikingVisual(bool isEvent, bool isDouble) => m_areaManager.SetVikingVisual(isEvent, isDouble);
    public void StartVikingAnim(bool isEvent) => m_areaManager.StartVikingAnim(isEvent);
    public void StartVikingRound() => m_areaManager.StartVikingRound();
    public void SetJetVisual(bool isEvent) => m_areaManager.SetJetVisual(isEvent);

    /// <summary>Rebuilds the player's house while he watches.</summary>
    public IEnumerator<Wait> RebuildAnim(int id)
    {
        int before = UserData.Instance.systemData.GetHouseExteriorID();
        if (!UserData.Instance.RebuildHouse(id))
        {
            yield return Wait.Step;
            yield break;
        }
        SetEventMode(true);
        Camera.Main.Cuts = true;
        yield return Run(CutTo(isHouse: true));
        yield return Run(m_directionManager.StartRebuildAnim(before));
        yield return Run(CutTo(isHouse: false));
        Camera.Main.Cuts = false;
        SetEventMode(false);
        CheckEventCountState(HousesRebuilt);
    }

    /// <summary>The event that counts how often the house was rebuilt.</summary>
    const int HousesRebuilt = 10458;

    /// <summary>Cuts through the dark to the house, or back.</summary>
    IEnumerator<Wait> CutTo(bool isHouse)
    {
        yield return FadeOut(FADE_FRONT, 1);
        m_rebuildCamera.Active = isHouse;
        yield return FadeIn(FADE_FRONT, 1);
        SetFadeColor(FADE_FRONT, Color.Black);
    }
}
