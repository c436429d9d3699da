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
/// a scene reads as a list. Whoever or whatever exists nowhere is logged as an error and passed over. docs/scripts.md
/// tells how a script is written.
/// </summary>
public abstract partial class Stage : EventBase
{
    protected const Direction LEFT = Direction.LEFT, UP = Direction.UP, DOWN = Direction.DOWN, RIGHT = Direction.RIGHT;

    /// <summary>Covers: in front of everything; and behind the words, for scenes.</summary>
    protected const int FRONT = GameManager.FADE_FRONT, BACK = GameManager.FADE_BACK;

    /// <summary>Room between the player and the pig.</summary>
    protected const float BESIDE = 68;

    /// <summary>The area of the outdoor map.</summary>
    protected const int OUTSIDE = OutsideArea.OUTSIDE_AREA_ID;

    /// <summary>As x and y: a place where nobody is seen.</summary>
    protected const float AWAY = 10000;

    /// <summary>A row of a crowd's table; in a room counted from its middle.</summary>
    /// <param name="Skin">Null: what he wears anyway.</param>
    protected internal readonly record struct Actor(int Npc, float X, float Y, Direction Facing = Direction.DOWN, string? Skin = null);

    /// <summary>The props of the running event; and by event what stands ready while it waits.</summary>
    readonly List<Prop> props = [];
    readonly List<(int Event, Prop Thing)> ready = [];

    /// <summary>What is put now stands ready for this event; null: it belongs to the running one.</summary>
    int? waiting;

    protected GameManager world => gameManager;
    protected MainScene screen => gameManager.mainScene;
    protected DirectionManager direction => gameManager.directionManager;
    protected Player player => gameManager.player;
    protected Pig pig => gameManager.pig;
    protected FollowNpc follower => gameManager.dummy;
    protected static UserData user => UserData.Instance;

    // When something happens. A script says what it does at each of these, by the event's id.

    /// <summary>
    /// Called when an event opens, and again whenever the map is set out: after every scene, and after a restart. So it says how things
    /// are while the event waits, and does nothing that would add up. What it puts stands until the event is over.
    /// </summary>
    protected virtual void OnWait(int eventID) { }

    /// <summary>Called before the event's first line; behind the cover, if the event begins in the dark.</summary>
    protected virtual void OnStart(int eventID) { }

    /// <summary>The conversation has come to a mark; the first is 0.</summary>
    protected virtual void OnMark(int eventID, int mark) { }

    /// <summary>The conversation has come to <c>cue_NAME</c>. Cues are not counted, so one answer may have some that the other lacks.</summary>
    protected virtual void OnCue(int eventID, string cue) { }

    protected virtual void OnEnd(int eventID) { }

    public sealed override void Init(EventManager eventManager, int eventID, string tag)
    {
        base.Init(eventManager, eventID, tag);
        SetOut(eventID);
    }

    public sealed override void SetOut(int eventID)
    {
        ClearAway(eventID);
        waiting = eventID;
        OnWait(eventID);
        waiting = null;
    }

    public override void RemoveEventID(int eventID)
    {
        base.RemoveEventID(eventID);
        ClearAway(eventID);
    }

    void ClearAway(int eventID)
    {
        TakeAway(ready.Where(it => it.Event == eventID && !it.Thing.IsStaying).Select(it => it.Thing));
        ready.RemoveAll(it => it.Event == eventID);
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

    public sealed override void Cue(string cue) => OnCue(m_nowEventID, cue);

    public sealed override void EventEnd(int eventID, bool isClear)
    {
        base.EventEnd(eventID, isClear);
        OnEnd(eventID);
        TakeAway(props.Where(prop => !prop.IsStaying));
        props.Clear();
    }

    static T? Found<T>(T? thing, string what, int id) where T : class
    {
        if (thing is null) Log.Error($"a script names {what} {id}, which exists nowhere");
        return thing;
    }

    // Who stands where. Places are those of the outdoor map; In(…) counts from the middle of a room.

    protected static Vector2 In(float x, float y) => AreaManager.INSIDE_POS + new Vector2(x, y);

    /// <summary>The figure of an id: -1 is the player, 1 the pig.</summary>
    protected Character? Who(int id) => Found(world.GetCharacter(id), "islander", id);

    protected Npc? NpcOf(int id) => Found(world.GetNPC(id), "islander", id);

    protected void Npc(int id, float x, float y, Direction facing) => NpcIn(OUTSIDE, id, x, y, facing);

    /// <summary>Places an islander in a room; x and y count from the room's middle.</summary>
    protected void NpcIn(int area, int id, float x, float y, Direction facing)
    {
        if (NpcOf(id) is not null) world.SetEventNpc(id, area, new(x, y), facing);
    }

    protected void Crowd(IEnumerable<Actor> actors) => CrowdIn(OUTSIDE, actors);

    protected void CrowdIn(int area, IEnumerable<Actor> actors)
    {
        foreach (var actor in actors)
        {
            NpcIn(area, actor.Npc, actor.X, actor.Y, actor.Facing);
            if (actor.Skin is { } skin) Skin(actor.Npc, skin);
        }
    }

    /// <summary>Puts islanders out of sight until the event ends.</summary>
    protected void Offstage(params IEnumerable<int> ids)
    {
        foreach (int id in ids) Npc(id, AWAY, AWAY, DOWN);
    }

    /// <summary>Islanders who stand near a place are away until the event ends, except the one who was spoken to. The cast is placed after it.</summary>
    protected void MakeRoom(Vector2 place, float reach = 300)
    {
        int partner = m_eventManager.nowEventParam is { type: EventType.NPC } now ? now.targetID : 0;
        foreach (int id in GameMasterData.Instance.npcData.GetNpcIDList())
            if (id != partner && world.GetNPC(id) is { Object.ActiveInHierarchy: true } npc and not Follower && Vector2.Distance(npc.GetPos(), place) < reach)
                NpcIn(world.nowAreaID, id, AWAY, AWAY, DOWN);
    }

    /// <summary>The figures of a crowd, for words that all of them follow.</summary>
    protected Character[] All(IEnumerable<Actor> actors) => All([.. actors.Select(actor => actor.Npc)]);
    protected Character[] All(params int[] ids) => [.. ids.Select(Who).OfType<Character>()];

    /// <param name="distance">So far before the place, looking at it.</param>
    /// <param name="pig">So far beside him; 0 when the pig is placed by itself.</param>
    protected void PlayerAt(Vector2 place, Direction facing, float distance = 0, float pig = BESIDE, bool pigFaces = false) =>
        world.SetDefaultEventPosition(place, facing, distance, pig, pigFaces);

    /// <summary>Places the player looking left, with the pig on his near side: on the far side his head would hide it.</summary>
    protected void PlayerLooksLeftAt(Vector2 place)
    {
        PlayerAt(place, RIGHT);
        Face([player, pig], LEFT);
    }

    /// <summary>Swaps player and pig where both look left: behind the player the pig would be hidden by his head.</summary>
    protected void PigInFront()
    {
        if (player.direction is not LEFT || player.tileTag is TileTag.SEA || pig.isNpcMode) return;
        var his = player.GetPos();
        Place(player, pig.GetPos());
        Place(pig, his);
    }

    protected void PigAt(Vector2 place, Direction facing) => Place(pig, place, facing);

    /// <summary>For scenes in which the pig does not stand beside the player.</summary>
    protected void PlayerAndPigAt(Vector2 place, Direction facing, Vector2 pigPlace, Direction pigFacing)
    {
        PlayerAt(place, facing, pig: 0);
        PigAt(pigPlace, pigFacing);
    }

    protected void Area(int id) => world.ChangeArea(id);
    protected void NpcsBack() => world.SetNpcEventEnd();

    /// <summary>The pig stays where its own events want it and can be talked to, until <see cref="PigFollows"/>.</summary>
    protected void PigStays() => pig.SetNpcMode(true);
    protected void PigFollows() => pig.SetNpcMode(false);

    /// <summary>Somebody in this skin walks behind the player, until <see cref="NobodyFollows"/>.</summary>
    protected void Follows(string skin) => follower.SetFollowMode(true, skin);
    protected void NobodyFollows() => follower.SetFollowMode(false, "");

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
    protected static void Hand(Character? who, float sec) => who?.StartHandAnime(sec);
    protected static void WalkBack(Character? who, Vector2 to, float sec) => who?.StartBackMoveAnime(to.X, to.Y, sec);

    /// <summary>Tilts a figure counter-clockwise; it stays so until it is tilted to 0.</summary>
    protected static void Tilt(Character? who, float degrees, float sec) => who?.StartRotateAnime(0, 0, degrees, sec);

    /// <summary>Holds a hand out until it is taken back.</summary>
    protected static void Pose(Character? who, Direction facing, bool handOut = true)
    {
        who?.SetHandFlg(handOut);
        Face(who, facing);
    }

    protected static void Show(IEnumerable<Character> all, bool isShown = true) => Each(all, who => Show(who, isShown));
    protected static void Hide(IEnumerable<Character> all) => Show(all, false);
    protected static void Face(IEnumerable<Character> all, Direction facing) => Each(all, who => Face(who, facing));
    protected static void Jump(IEnumerable<Character> all, int times) => Each(all, who => Jump(who, times));
    protected static void Sit(IEnumerable<Character> all, bool sits = true) => Each(all, who => Sit(who, sits));
    protected static void Rod(IEnumerable<Character> all, bool isShown) => Each(all, who => Rod(who, isShown));
    protected static void RodImage(IEnumerable<Character> all, int rod) => Each(all, who => RodImage(who, rod));

    protected static void Each(IEnumerable<Character> all, Action<Character> act)
    {
        foreach (var who in all) act(who);
    }

    protected static void Place(Character? who, Vector2 place, Direction facing)
    {
        Place(who, place);
        Face(who, facing);
    }

    /// <summary>Seats an islander until his event is over, also after he has been talked to. While another event has him stand elsewhere, he stands.</summary>
    protected void StaysSeated(int npc)
    {
        bool isHisOwn = waiting is { } id && m_eventManager.GetEvent(id) is { type: EventData.EventType.NPC } talk && talk.targetID == npc;
        if (isHisOwn && NpcOf(npc)?.GetNowEventID() != waiting) return;
        NpcOf(npc)?.SetSitInitFlag(true);
        Sit(NpcOf(npc));
    }

    protected static void Rod(Character? who, bool isShown) => who?.SetRodActive(isShown);
    protected static void RodImage(Character? who, int rod) => who?.SetRodImage(rod);
    protected void Skin(int npc, string name) => NpcOf(npc)?.ChangeBodySkin(name);
    protected void OwnSkin(int npc) => NpcOf(npc)?.SetDefaultBodySkin();

    // What the player wears and uses

    /// <summary>Equips a rod for good, in place of the one that the player had chosen.</summary>
    protected void RodSkin(int id) => ChangeSkins(() => user.systemData.SetRodSkinID(id));
    protected void BoatSkin(int id) => ChangeSkins(() => user.systemData.SetBoatSkinID(id));

    /// <summary>Lends gear until <see cref="GiveBack"/> or the next start, so that a scene that is cut short takes nothing away.</summary>
    protected void Lend(int? rod = null, int? boat = null, int? outfit = null) => ChangeSkins(() => user.systemData.LendSkins(outfit, rod, boat));
    protected void GiveBack() => ChangeSkins(user.systemData.GiveBackSkins);

    void ChangeSkins(Action change)
    {
        change();
        player.SetBodySkin(null);
        player.SetRodSkin();
        player.SetBoatSkin();
    }

    // Props. The end of the event takes them away, unless they stay.

    protected Prop Put(string picture, Vector2 place) => PutIn(world.nowAreaID, picture, place);

    /// <summary>A fish as a prop, as small as in the bag.</summary>
    protected Prop PutFish(int fish, Vector2 place) => Put(GameMasterData.Instance.fishData.GetFishIconSprite(fish)!.Name, place);

    /// <summary>A lord of the waters as a prop, at the size at which it shows itself.</summary>
    protected Prop PutLord(int fish, Vector2 place) => Put(FishData.Large(GameMasterData.Instance.fishData.GetFishSprite(fish)!).Name, place);

    /// <summary>Puts a prop into any area, also one where the player is not. In a room the place is In(…).</summary>
    protected Prop PutIn(int area, string picture, Vector2 place)
    {
        var prop = Prop.Make(picture, place, Found(world.m_areaManager.GetArea(area), "area", area));
        if (waiting is { } eventID) ready.Add((eventID, prop));
        else props.Add(prop);
        return prop;
    }

    /// <summary>A small thing in somebody's hand or on his head, in front of him. The offset counts from where he stands.</summary>
    protected Prop Holds(Character? who, string picture, Vector2 offset) =>
        Put(picture, (who?.GetPos() ?? default) + offset).OnLayer(MapLayer.FRONT).CarriedBy(who, offset);

    protected static void TakeAway(params IEnumerable<Prop> props)
    {
        foreach (var prop in props) prop.TakeAway();
    }

    // The hour of a scene: its light lies over everything round a place.

    protected Prop Sunset(Vector2 place) => Put("sunset-light", place).Scaled(8).OnLayer(MapLayer.FRONT).Raised(1000);
    protected Prop Night(Vector2 place) => Put("dusk", place).Scaled(30).OnLayer(MapLayer.FRONT).Raised(1500).IsDark();

    /// <summary>The light of a lamp or a window. Whoever stands near it is seen, whatever the hour.</summary>
    protected Prop Glow(Vector2 place) => Put("window-glow", place).OnLayer(MapLayer.LIGHT).Lights();

    /// <summary>A lantern by its foot, and its light.</summary>
    protected Prop[] Lantern(Vector2 place) => [Put("hand-lantern", place), Glow(place + new Vector2(0, 18)).Scaled(1.3f).Faded(0.4f)];

    // Points of the map. Doors that stay shut from one event to another stand in Game.Story.Doors.

    protected TouchEvent? PointOf(EventType type, int id) => Found(m_eventManager.GetTouchEvent(type, id), $"point {type}", id);
    protected LostItemEvent? LostItem(int id) => PointOf(EventType.LOST_ITEM, id) as LostItemEvent;

    protected void Point(EventType type, int id, bool isShown) => PointOf(type, id)?.SetActive(isShown);
    protected void Enable(EventType type, int id, bool isEnabled) => PointOf(type, id)?.SetEventEnabled(isEnabled);
    protected void Warp(int id, bool isShown) => Point(EventType.WARP, id, isShown);
    protected void EnableWarp(int id, bool isEnabled) => Enable(EventType.WARP, id, isEnabled);

    /// <summary>A spot of the story, with its picture.</summary>
    protected void Spot(int id, bool isShown) => Point(EventType.AREA, id, isShown);

    // Fish in the water

    protected const SpawnArea.EventState ACTIVE = SpawnArea.EventState.ACTIVE, INACTIVE = SpawnArea.EventState.INACTIVE, NONE = SpawnArea.EventState.NONE;

    protected void Spawner(int id, SpawnArea.EventState state) => world.SetSpawnerEventState(KnownSpawner(id), state);
    protected void SpawnerMark(int id, EventCategory mark) => world.SetSpawnerEventIcon(KnownSpawner(id), mark);

    protected void Spawners(SpawnArea.EventState state, params ReadOnlySpan<int> ids)
    {
        foreach (int id in ids) Spawner(id, state);
    }

    /// <summary>Opens a fishing spot, with the main story's mark over it.</summary>
    protected void MarkedSpawner(int id, SpawnArea.EventState state = NONE)
    {
        Spawner(id, state);
        SpawnerMark(id, EventCategory.MAIN);
    }

    /// <summary>Somebody waits for a fish: the water where it lives is marked whenever the player keeps none.</summary>
    protected void MarkUntilCaught(int fish, params ReadOnlySpan<int> spots)
    {
        foreach (int id in spots) world.SetSpawnerEventIcon(KnownSpawner(id), EventCategory.MAIN, fish);
    }

    int KnownSpawner(int id)
    {
        if (!world.HasSpawner(id)) Log.Error($"a script names fishing spot {id}, which exists nowhere");
        return id;
    }

    // Weather

    /// <param name="enforce">A season's weather comes although its own event is not over.</param>
    protected void Weather(AreaData.WeatherType type, float fade = 0, bool enforce = false) => direction.ChangeWeather(type, fade, enforce);

    // Camera

    protected void CameraAt(Vector2 place) => world.EventCameraTargetPos(place);

    /// <summary>Moves the camera to a place, and answers how long that takes.</summary>
    /// <param name="moving">It travels when the way is long.</param>
    /// <param name="blended">It glides over; else it cuts.</param>
    protected float CameraTo(Vector2 place, bool moving = false, bool blended = false) => world.EventCameraFocus(place, moving, blended);

    protected void CameraFollows(Character? who)
    {
        if (who is not null) world.SetEventCameraFollowTarget(who.Object);
    }

    /// <summary>The camera stops following, and stays where it is.</summary>
    protected void CameraStays() => world.SetEventCameraFollowTarget(null);

    protected void CameraShake(float sec) => world.EventCameraShake(sec);
    protected void CameraBack() => world.ResetCameraFocus();

    /// <summary>Zooms until half the height that is seen is this size (usually 560), then resumes the conversation.</summary>
    protected Routine Zoom(float size) => Run(world.EventCameraZoomOut(size));
    protected Routine ZoomBack() => Run(world.EventCameraZoomOutReset());

    /// <summary>Like <see cref="Zoom"/>, where the conversation has not paused.</summary>
    protected void CameraSize(float size = GameManager.CameraSize) => world.m_eventCameraNear.Size = size;

    // Covers. "yield return FadeOut(…)" waits for its end.

    protected Wait FadeOut(int layer, float sec) => world.FadeOut(layer, sec);
    protected Wait FadeIn(int layer, float sec) => world.FadeIn(layer, sec);
    protected void FadeColor(int layer, Color color) => world.SetFadeColor(layer, color);

    // Conversation

    /// <summary>Resumes the conversation after a pause.</summary>
    protected void Resume() => world.RestartMessageEvent();
    protected void NextLine() => world.NextMessage();
    protected void TalkWaits(float sec) => world.SetMessageWait(sec);

    /// <summary>The player's last answer: 1 or 2.</summary>
    protected int Answer => world.messageControl.GetChoicesNum();

    // Sound

    protected void Bgm(string name, float fade = 0) => screen.PlayBgm(name, fade);
    protected void BgmStop(float fade = 0) => screen.StopBgm(fade);
    protected void AreaBgm() => world.PlayAreaBGM(0);
    protected static void Sound(string name) => SoundManager.Instance.playSE(name);
    protected static void SoundLoop(string name) => SoundManager.Instance.playSE(name, int.MaxValue);
    protected static void SoundStop(string name) => SoundManager.Instance.stopSE(name);

    // What stays

    protected static void Give(int item, int count = 1) => user.itemData.AddItem(item, count);
    protected static void Take(int item, int count = 1) => user.itemData.RemoveItem(item, count);
    protected static void TakeAll(int item) => Take(item, user.itemData.GetItemCount(item));
    protected static void Befriend(int npc) => user.npcFriendData.StartFriend(npc);
    protected static void State(int eventID, EventState state) => user.eventData.SetEventState(eventID, state);
    protected static EventState StateOf(int eventID) => user.eventData.GetEventState(eventID);
    protected static bool Has(int item) => user.itemData.GetItemCount(item) > 0;

    /// <summary>Takes every fish of these kinds out of the player's ponds.</summary>
    protected static void DeleteEventFish(Func<int, bool> isKind)
    {
        foreach (var fish in user.fishItemData.GetIFishItemList().Where(fish => isKind(fish.m_id))) user.RemoveFish(fish.m_uid);
    }

    /// <summary>The event is complete, or another event has deleted it.</summary>
    protected static bool IsOver(int eventID) => user.eventData.GetEventState(eventID) >= EventState.COMPLETE;
}
