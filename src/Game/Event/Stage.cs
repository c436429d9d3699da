using System.Numerics;
using Engine;
using Game.Battle;
using Game.MainScreen;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;

namespace Game.Event;

/// <summary>
/// A script of the story. Its words are the stage directions: one for each thing that scenes do again and again, so that
/// a scene reads as a list. Whoever or whatever isn't there is passed over.
/// </summary>
public abstract partial class Stage : EventBase
{
    protected const Direction LEFT = Direction.LEFT, UP = Direction.UP, DOWN = Direction.DOWN, RIGHT = Direction.RIGHT;

    /// <summary>Covers: in front of everything; and behind the words, for scenes.</summary>
    protected const int FRONT = GameManager.FADE_FRONT, BACK = GameManager.FADE_BACK;

    /// <summary>Room between the player and the pig.</summary>
    protected const float BESIDE = 68;

    protected GameManager world => gameManager;
    protected MainScene screen => gameManager.mainScene;
    protected DirectionManager direction => gameManager.directionManager;
    protected Player player => gameManager.player;
    protected Pig pig => gameManager.pig;
    protected static UserData user => UserData.Instance;

    // When something happens. A script says what it does at each of these, by the event's id.

    /// <summary>An event waits; also again whenever the map is built anew.</summary>
    protected virtual void OnWait(int eventID) { }

    /// <summary>It begins: behind the dark, if it begins in the dark.</summary>
    protected virtual void OnStart(int eventID) { }

    /// <summary>The conversation has come to a mark; the first is 0.</summary>
    protected virtual void OnMark(int eventID, int mark) { }

    protected virtual void OnEnd(int eventID) { }

    public sealed override void Init(EventManager eventManager, int eventID, string tag)
    {
        base.Init(eventManager, eventID, tag);
        OnWait(eventID);
    }

    public sealed override void EventStart(int eventID)
    {
        base.EventStart(eventID);
        OnStart(eventID);
    }

    public sealed override void StartScriptEvent()
    {
        base.StartScriptEvent();
        OnMark(m_nowEventID, m_eventCount - 1);
    }

    public sealed override void EventEnd(int eventID, bool isClear)
    {
        base.EventEnd(eventID, isClear);
        OnEnd(eventID);
    }

    // Who stands where. Places are those of the outdoor map; In(…) counts from the middle of a room.

    protected static Vector2 In(float x, float y) => AreaManager.INSIDE_POS + new Vector2(x, y);

    /// <summary>-1 is the player, 1 the pig.</summary>
    protected Character? Who(int id) => world.GetCharacter(id);

    protected Npc? NpcOf(int id) => world.GetNPC(id);

    protected void Npc(int id, float x, float y, Direction facing) => NpcIn(OutsideArea.OUTSIDE_AREA_ID, id, x, y, facing);

    /// <summary>Counts from the middle of that room by itself.</summary>
    protected void NpcIn(int area, int id, float x, float y, Direction facing) => world.SetEventNpc(id, area, new(x, y), facing);

    /// <param name="distance">So far before the place, looking at it.</param>
    /// <param name="pig">So far beside him; 0 when the pig is placed by itself.</param>
    protected void PlayerAt(Vector2 place, Direction facing, float distance = 0, float pig = BESIDE, bool pigFaces = false) =>
        world.SetDefaultEventPosition(place, facing, distance, pig, pigFaces);

    protected void PigAt(Vector2 place, Direction facing) => Place(pig, place, facing);
    protected void Area(int id) => world.ChangeArea(id);
    protected void NpcsBack() => world.SetNpcEventEnd();

    // Figures

    protected static void Show(Character? who, bool isShown = true) => who?.SetActive(isShown);
    protected static void Hide(Character? who) => Show(who, false);
    protected static void Face(Character? who, Direction facing) => who?.SetDirection(facing);
    protected static void Place(Character? who, Vector2 place) => who?.SetPos(place);
    protected static void Sit(Character? who, bool sits = true) => who?.ChangeSitFlag(sits);
    protected static void Walk(Character? who, Vector2 to, float sec) => who?.StartMoveAnime(to.X, to.Y, sec);
    protected static void Jump(Character? who, int times, bool sound = false) => who?.StartJumpAnime(times, sound);
    protected static void Roll(Character? who, int times) => who?.StartRollAnime(times);
    protected static void Shake(Character? who, float sec) => who?.StartShakeAnime(sec);

    protected static void Place(Character? who, Vector2 place, Direction facing)
    {
        Place(who, place);
        Face(who, facing);
    }

    protected static void Rod(Character? who, bool isShown) => who?.SetRodActive(isShown);
    protected static void RodImage(Character? who, int rod) => who?.SetRodImage(rod);
    protected void Skin(int npc, string name) => NpcOf(npc)?.ChangeBodySkin(name);
    protected void OwnSkin(int npc) => NpcOf(npc)?.SetDefaultBodySkin();

    protected void RodSkin(int id)
    {
        user.systemData.SetRodSkinID(id);
        player.SetRodSkin();
    }

    protected void BoatSkin(int id)
    {
        user.systemData.SetBoatSkinID(id);
        player.SetBoatSkin();
    }

    // Points of the map

    protected void Point(EventType type, int id, bool isShown) => m_eventManager.GetTouchEvent(type, id)?.SetActive(isShown);
    protected void Enable(EventType type, int id, bool isEnabled) => m_eventManager.GetTouchEvent(type, id)?.SetEventEnabled(isEnabled);
    protected void Warp(int id, bool isShown) => m_eventManager.GetWarpEvent(id)?.SetActive(isShown);
    protected void EnableWarp(int id, bool isEnabled) => m_eventManager.GetWarpEvent(id)?.SetEventEnabled(isEnabled);

    // Fish in the water

    protected const SpawnArea.EventState ACTIVE = SpawnArea.EventState.ACTIVE, INACTIVE = SpawnArea.EventState.INACTIVE, NONE = SpawnArea.EventState.NONE;

    protected void Spawner(int id, SpawnArea.EventState state) => world.SetSpawnerEventState(id, state);
    protected void SpawnerMark(int id, EventCategory mark) => world.SetSpawnerEventIcon(id, mark);

    // Camera

    protected void CameraAt(Vector2 place) => world.EventCameraTargetPos(place);

    /// <summary>Answers how long it takes.</summary>
    /// <param name="moving">It travels when the way is long.</param>
    /// <param name="blended">It glides over; else it cuts.</param>
    protected float CameraTo(Vector2 place, bool moving = false, bool blended = false) => world.EventCameraFocus(place, moving, blended);

    protected void CameraFollows(Character? who)
    {
        if (who is not null) world.SetEventCameraFollowTarget(who.Object);
    }

    protected void CameraShake(float sec) => world.EventCameraShake(sec);
    protected void CameraBack() => world.ResetCameraFocus();

    /// <summary>Half the height that is seen. The conversation goes on behind it.</summary>
    protected Routine Zoom(float size) => Run(world.EventCameraZoomOut(size));
    protected Routine ZoomBack() => Run(world.EventCameraZoomOutReset());

    // Covers. "yield return FadeOut(…)" waits for its end.

    protected Wait FadeOut(int layer, float sec) => world.FadeOut(layer, sec);
    protected Wait FadeIn(int layer, float sec) => world.FadeIn(layer, sec);
    protected void FadeColor(int layer, Color color) => world.SetFadeColor(layer, color);

    // Conversation

    /// <summary>Goes on behind a pause.</summary>
    protected void Resume() => world.RestartMessageEvent();
    protected void NextLine() => world.NextMessage();
    protected void TalkWaits(float sec) => world.SetMessageWait(sec);

    /// <summary>1 or 2.</summary>
    protected int Answer => world.messageControl.GetChoicesNum();

    // Sound

    protected void Bgm(string name, float fade = 0) => screen.PlayBgm(name, fade);
    protected void BgmStop(float fade = 0) => screen.StopBgm(fade);
    protected void AreaBgm() => world.PlayAreaBGM(0);
    protected static void Sound(string name, int loops = 0) => SoundManager.Instance.playSE(name, loops);
    protected static void SoundStop(string name) => SoundManager.Instance.stopSE(name);

    // What stays

    protected static void Give(int item, int count = 1) => user.itemData.AddItem(item, count);
    protected static void Take(int item, int count = 1) => user.itemData.RemoveItem(item, count);
    protected static void TakeAll(int item) => Take(item, user.itemData.GetItemCount(item));
    protected static void Befriend(int npc) => user.npcFriendData.StartFriend(npc);
    protected static void State(int eventID, EventState state) => user.eventData.SetEventState(eventID, state);

    /// <summary>It is over, or others have made it pointless.</summary>
    protected static bool IsOver(int eventID) => user.eventData.GetEventState(eventID) >= EventState.COMPLETE;
}
