using Engine;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;

namespace Game.Event;

/// <summary>
/// The spine of the story. An event opens when all before it are over; then it waits for what triggers it, stands in a
/// queue, runs, and opens others by its end. How far each has come is saved; all else is worked out anew in every scene.
/// </summary>
public sealed partial class EventManager : Component
{
    readonly OrderedDictionary<int, EventParam>[] m_eventList =
        [.. Enumerable.Range(0, (int)TriggerType.MAX).Select(_ => new OrderedDictionary<int, EventParam>())];
    readonly List<EventParam> m_readyEventList = [];
    readonly HashSet<int> deleting = [];

    /// <summary>Something has been played or has opened since the map was set out.</summary>
    bool isStageUsed;

    GameManager m_gameManager;
    List<int> m_allEventIdList = [];

    [Wired] TouchEventManager m_touchEventManager;

    public GameManager gameManager => m_gameManager;
    public TouchEventManager touchEventManager => m_touchEventManager;

    /// <summary>The event that runs.</summary>
    public EventParam? nowEventParam { get; private set; }

    static UserEventData States => UserData.Instance.eventData;
    static EventData Events => GameMasterData.Instance.eventData;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        m_allEventIdList = Events.GetEventIDList();
        m_touchEventManager.Init(this);
    }

    public void _update()
    {
        foreach (var script in m_eventScriptList.Values) script._update();
        m_touchEventManager._update();
    }

    // Which events are open

    /// <summary>
    /// Sets the map out as the save wants it while nothing is played: all islanders go to their places in their own clothes, and then
    /// scripts say how it is while their events wait. So the story has the last word over everyday talk, and a restart changes nothing.
    /// </summary>
    public void SetOutStage()
    {
        isStageUsed = false;
        var waiting = m_eventList.SelectMany(list => list.Values).OrderBy(e => e.id).ToList();
        m_gameManager.m_npcManager.SendHome();
        m_touchEventManager.ShowOnly(EventType.AREA, [.. waiting.Where(e => e.type is EventType.AREA && HasPoint(e)).Select(e => e.targetID)]);
        var spots = m_gameManager.m_battleManager.Spots;
        foreach (var spot in spots) spot.BeginSetOut();
        foreach (var e in waiting) m_eventScriptList.GetValueOrDefault(e.tag)?.SetOut(e.id);
        foreach (var spot in spots) spot.EndSetOut();
        m_gameManager.m_npcManager.Settle();
        Story.Doors.Switch(this);
        SetQuestIcon();
    }

    /// <summary>Sets the map out after a scene. One that follows at once goes on from the stage as it is.</summary>
    public void ClearStage()
    {
        if (isStageUsed && m_readyEventList.Count == 0) SetOutStage();
    }

    /// <summary>Opens what has become possible and deletes what an end has overtaken.</summary>
    public void CheckAllEventState()
    {
        bool hasChanged = false;
        foreach (int id in m_allEventIdList)
        {
            var param = Events.GetEventData(id)!;
            switch (States.GetEventState(id))
            {
                case EventState.NOT_OCCURRING:
                    if (param.premiseEventIDs.Count == 0
                        || param.premiseEventIDs.Any(premise => States.GetEventState(premise) is not EventState.COMPLETE)) break;
                    States.SetEventState(id, EventState.READY);
                    if (!Absences.Rests(param)) hasChanged |= SetEvent(id);
                    break;
                case EventState.READY or EventState.START:
                    hasChanged |= SetOrRest(param);
                    break;
                default:
                    foreach (int deleted in param.deletEventIDs) DeletEvent(deleted);
                    break;
            }
        }
        // An islander's everyday talk rests while his double waits for a season, whose events come later in the row.
        foreach (int id in m_allEventIdList.Where(States.IsUnderWay)) hasChanged |= SetOrRest(Events.GetEventData(id)!);
        Story.Doors.Switch(this);
        if (UserData.Instance.questData.CheckAllQuestState() is var quest and not -1) m_gameManager.QuestClear(quest);
        SetQuestIcon();
        if (nowEventParam is not null) isStageUsed |= hasChanged;
        else if (hasChanged) SetOutStage();
        m_gameManager.SetGuideTarget(GetQuestPos());
        m_gameManager.mainScene.ChangeQuestData(UserData.Instance.questData.GetQuestHeaderID() == -1);
        m_gameManager.mainScene.UpdateQuest();
        CheckInstantEvent();
    }

    /// <summary>Deletes an event that another has made pointless, with all that it would have deleted in turn.</summary>
    public void DeletEvent(int eventID)
    {
        if (Events.GetEventData(eventID) is not { } param || States.GetEventState(eventID) >= EventState.COMPLETE) return;
        if (!deleting.Add(eventID)) return;                 // they delete each other
        foreach (int id in param.deletEventIDs)
        {
            if (id == eventID) Log.Warn($"{id}の消滅イベントIDに自身のIDが入っています！");
            else DeletEvent(id);
        }
        m_eventScriptList.GetValueOrDefault(param.tag)?.RemoveEventID(eventID);
        RemoveEvent(param);
        m_readyEventList.Remove(param);
        States.SetEventState(eventID, EventState.DELET);
        deleting.Remove(eventID);
    }

    /// <summary>Lets an event wait for its trigger. False when it does already.</summary>
    public bool SetEvent(int id)
    {
        var param = Events.GetEventData(id)!;
        if (!m_eventList[(int)param.triggerType].TryAdd(id, param)) return false;
        if (HasPoint(param)) m_touchEventManager.SetEventActive(param.type, param.targetID, true);
        if (HasNpc(param)) m_gameManager.GetNPC(param.targetID)?.EventInit(id);
        if (param.tag != "") AddEventScript(param.tag, id);
        return true;
    }

    bool SetOrRest(EventParam param) => Absences.Rests(param) ? Rest(param) : SetEvent(param.id);

    /// <summary>Takes an open event off the map until it is set again. False when it was not there.</summary>
    bool Rest(EventParam param)
    {
        if (!RemoveEvent(param)) return false;
        if (m_eventScriptList.GetValueOrDefault(param.tag) is not { } script) return true;
        script.RemoveEventID(param.id);
        if (script != Script) script.CheckDestroy();            // that of the running event looks at its end
        return true;
    }

    public bool RemoveEvent(EventParam param)
    {
        if (!m_eventList[(int)param.triggerType].Remove(param.id)) return false;
        if (HasPoint(param) && GetObjEventID(param.targetID, param.type) == -1 && GetTouchEventID(param.targetID, param.type) == -1)
            m_touchEventManager.SetEventActive(param.type, param.targetID, false);
        if (HasNpc(param)) m_gameManager.GetNPC(param.targetID)?.EventEnd(param.id);
        return true;
    }

    static bool HasPoint(EventParam param) => param.triggerType is TriggerType.TOUCH or TriggerType.CHECK_OBJ or TriggerType.SCRIPT;
    static bool HasNpc(EventParam param) => param.triggerType is TriggerType.CHECK_NPC || param.type is EventType.NPC;

    /// <summary>The open event of this id.</summary>
    public EventParam? GetEvent(int eventID) => m_eventList.Select(list => list.GetValueOrDefault(eventID)).FirstOrDefault(found => found is not null);

    /// <summary>The open event that a point starts with the action button; -1: none.</summary>
    public int GetObjEventID(int pointID, EventType type) => FindAt(TriggerType.CHECK_OBJ, pointID, type);

    /// <summary>The open event that a point starts on contact; -1: none.</summary>
    public int GetTouchEventID(int pointID, EventType type) => FindAt(TriggerType.TOUCH, pointID, type);

    int FindAt(TriggerType trigger, int pointID, EventType type) =>
        m_eventList[(int)trigger].Values.FirstOrDefault(e => e.targetID == pointID && e.type == type)?.id ?? -1;

    /// <summary>Whether any event has begun and is not over.</summary>
    public bool EventStartCheck() => m_eventList.Any(list => list.Keys.Any(id => States.GetEventState(id) is EventState.START));

    // The queue

    public bool IsReadyEvent() => m_readyEventList.Count > 0 && nowEventParam is null;

    public EventParam? GetNextEvent() => m_readyEventList.FirstOrDefault();

    public void SetReadyEvent(EventParam? param)
    {
        if (param is null || ReferenceEquals(param, nowEventParam) || m_readyEventList.Contains(param)) return;
        m_readyEventList.Add(param);
    }

    public void SetReadyEventID(int eventID) => SetReadyEvent(GetEvent(eventID));

    // The event that runs

    /// <summary>Starts the first of the queue. False: it cannot run, and the world ends it at once.</summary>
    public bool EventStart()
    {
        if (!IsReadyEvent()) return false;
        var now = nowEventParam = m_readyEventList[0];
        m_readyEventList.RemoveAt(0);
        Log.Debug($"{now.id}: {now.type} {now.name} スタート");

        if (now.category is not EventCategory.INSTANT)
        {
            if (States.GetEventState(now.id) >= EventState.COMPLETE) return false;
            isStageUsed = true;
            States.SetEventState(now.id, EventState.START);
            foreach (int quest in GameMasterData.Instance.questData.GetEventQuestIDList(now.id)) UserData.Instance.questData.SetQuestStart(quest);
        }
        if (now.bgm == BgmNone) m_gameManager.mainScene.StopBgm(0);
        else if (now.bgm != "") m_gameManager.mainScene.PlayBgm(now.bgm, 0);
        if (now.loopFlg) m_gameManager.IsEventClear = false;

        var point = m_touchEventManager.GetEventArea(now.type, now.targetID);
        if (point is not null && !point.EventStart()) return false;
        if (now.type is EventType.NPC) MeetNpc(now);
        if (now.triggerType is not TriggerType.INSTANT && !Events.IsCinemaMode(now.id)) ScriptEventStart();
        return Dispatch(now);
    }

    public void EventEnd(bool isClear)
    {
        if (nowEventParam is not { } now)
        {
            CheckAllEventState();
            return;
        }
        Log.Debug($"{now.id}: {now.type} {now.name} 終了");
        m_gameManager.PlayAreaBGM(0);
        Script?.EventEnd(now.id, isClear);
        EndAtPoint(now);
        if (now.category is not EventCategory.INSTANT)
        {
            if (isClear)
            {
                States.SetEventState(now.id, EventState.COMPLETE);
                RemoveEvent(now);
                CheckAllEventState();
            }
            else States.AddCount(now.id, 1);
        }
        Script?.CheckDestroy();
        if (now.type is EventType.NPC) PartFromNpc(now.targetID);
        nowEventParam = null;
    }

    const string BgmNone = "BGM_NONE";

    /// <summary>Begins the running event's action, by its kind.</summary>
    bool Dispatch(EventParam now)
    {
        switch (now.type)
        {
            case EventType.MESSAGE or EventType.NPC or EventType.AREA or EventType.SHOP or EventType.TRADE or EventType.SELL:
                m_gameManager.Run(m_gameManager.StartMessageEvent(now.id));
                return true;
            case EventType.WARP:
                return Warp(now.id);
            case EventType.CUSTOM:
                return true;
            case EventType.UNLOCK:
                m_gameManager.mainScene.UnlockPopOpen(now.id);
                return true;
            case EventType.LOST_ITEM or EventType.MAP_BOX when m_touchEventManager.GetEventArea(now.type, now.id) is { } point:
                if (now.type is EventType.LOST_ITEM) m_gameManager.LostItemPopOpen(point);
                else m_gameManager.MapBoxPopOpen(point);
                return true;
            case EventType.MAP_BOX:
                return false;
            case EventType.MONEY_TREE or EventType.DIA_FOUNTAIN or EventType.HARVEST or EventType.GACHA:
                return Open(m_touchEventManager.GetEventArea(now.type, now.id));
            default:
                m_gameManager.Run(m_gameManager.EventEnd());
                return true;
        }
    }

    /// <summary>Opens the window of a point that ripens, or of a machine.</summary>
    bool Open(TouchEvent? point)
    {
        switch (point)
        {
            case MoneyTreeEvent tree: m_gameManager.mainScene.MoneyTreePopOpen(tree); return true;
            case DiaFountainEvent fountain: m_gameManager.mainScene.DiaFountainPopOpen(fountain); return true;
            case HarvestEvent field: m_gameManager.mainScene.HarvestPopOpen(field); return true;
            case GachaEvent machine: m_gameManager.mainScene.GachaPopOpen(machine); return true;
            default: return false;
        }
    }

    bool Warp(int id)
    {
        if (GetWarpEvent(id) is not { targetWarpEvent: { } to } from) return false;
        if (m_gameManager.IsOutSide) UserData.Instance.systemData.SetStartPos(from.GetPos().X, from.GetPos().Y);
        m_gameManager.Run(m_gameManager.StartWarpEvent(to.GetPos(), to.GetAreaID(), from.GetWarpDirection()));
        return true;
    }

    void MeetNpc(EventParam now)
    {
        if (m_gameManager.GetNPC(now.targetID) is not { } npc) return;
        npc.SetActive(true);
        if (Events.IsCinemaMode(now.id)) return;
        var way = npc.GetPos() - m_gameManager.player.GetPos();
        m_gameManager.player.SetDirection(GameUtils.GetDirection(way));
        npc.SetDirection(GameUtils.GetDirection(-way));
    }

    void PartFromNpc(int id)
    {
        var achievements = UserData.Instance.achieveData;
        achievements.AddAchieveCount(AchieveType.TALK, 1);
        if (id == NpcManager.SIO_ID) achievements.AddAchieveCount(AchieveType.TALK_SIO, 1);
        if (id == NpcManager.TETRA_ID) achievements.AddAchieveCount(AchieveType.TALK_TETRA, 1);
        if (id == NpcManager.UMI_ID) achievements.AddAchieveCount(AchieveType.TALK_UMI, 1);
        m_gameManager.GetNPC(id)?.SetEventParam();
    }

    void EndAtPoint(EventParam now)
    {
        if (m_touchEventManager.GetEventArea(now.type, now.targetID) is not { } point) return;
        point.EventEnd();
        if (now.triggerType is TriggerType.CHECK_OBJ && point.eventType is EventType.AREA && UserAchieveData.SIGN_EVENT_ID_LIST.Contains(now.id))
            UserData.Instance.achieveData.AddAchieveCount(AchieveType.SEE_SIGN, 1);
    }
}
