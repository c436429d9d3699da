using Engine;
using Game.Save;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;

namespace Game.World;

// Events of the story: how the world makes room for them, and what follows them.
public sealed partial class GameManager
{
    /// <summary>Layer of what helps the player on the map: bubbles, marks over heads, the guide line. Scenes do not show it.</summary>
    public const string SignLayer = "Sign";

    Tween? m_tween;
    bool m_eventEndFlg;
    int m_clearQuest = -1, m_eventEndTutrialPop = -1;

    /// <summary>The event that ended last, and when the player could walk again.</summary>
    int lastEvent = -1;
    double lastEnd;

    /// <summary>The running event counts as over when it ends; else it stays open.</summary>
    public bool IsEventClear = true;

    public bool IsEvent => m_eventManager.nowEventParam is not null;

    /// <summary>Whether an event is queued, and none runs.</summary>
    public bool IsReadyEvent() => m_eventManager.IsReadyEvent();

    public bool CheckAllEventState() => m_eventManager.EventStartCheck();

    /// <summary>In event mode the player stands still, and the screen's buttons and all signs on the map are hidden.</summary>
    public void SetEventMode(bool flag)
    {
        IsOperation = !flag;
        mainScene.SetUIAble(!flag);
        mainScene.SetHeaderActive(!flag);
        mainScene.SetIkesuBtnInteractable(!flag);
        if (flag) Camera.Main.Hides.Add(SignLayer);
        else Camera.Main.Hides.Remove(SignLayer);
    }

    /// <summary>Starts the event that is first in the queue. A later call takes the place of one that still waits.</summary>
    public void EventStart(float delayTime)
    {
        if (m_eventEndFlg) return;                          // the last one still fades, and goes on with the next by itself
        if (!IsReadyEvent())
        {
            if (!IsEvent) SetEventMode(false);
            return;
        }
        if (IsBattle || mainScene.isLeaving) return;        // the fight's end starts it, or the next scene
        IsEventClear = true;
        IsOperation = false;
        m_clearQuest = m_eventEndTutrialPop = -1;
        m_tween?.Kill();
        m_tween = After(delayTime, () =>
        {
            if (IsBattle || mainScene.isLeaving) return;    // begun meanwhile
            SetEventMode(true);
            m_player.Stop();
            if (m_eventManager.EventStart()) return;
            SetEventMode(false);
            Run(EventEnd());
        });
    }

    /// <summary>Ends the running event, with a fade if it wants one, and starts the next that waits.</summary>
    public IEnumerator<Wait> EventEnd()
    {
        if (m_eventEndFlg) yield break;
        m_eventEndFlg = true;
        if (m_eventManager.nowEventParam is { triggerType: not TriggerType.INSTANT, cinemaMode: CinemaMode.END or CinemaMode.START_END })
            yield return FadeOut(FADE_FRONT, 1);

        // One that was left open would come again at once, as long as the item is there for which it waits.
        bool isLeftOpen = m_eventManager.nowEventParam is { triggerType: TriggerType.GET } && !IsEventClear;
        lastEvent = m_eventManager.nowEventParam?.id ?? -1;
        m_eventManager.EventEnd(IsEventClear);
        if (!isLeftOpen) m_eventManager.CheckGetEvent();
        m_npcManager.EventEnd();
        m_eventManager.ClearStage();
        m_messageControl.CalmDown();
        UserData.Instance.seasonalData.NoteFirstDay();
        CountSeasonPoints();
        bool goesOn = m_eventManager.GetNextEvent() is { triggerType: not TriggerType.INSTANT, cinemaMode: CinemaMode.START or CinemaMode.START_END };
        if (m_eventManager.GetNextEvent() is null && !mainScene.isLeaving) UncoverStage();
        if (!goesOn && GetFadeAlpha(FADE_FRONT) > 0)
        {
            EventCameraFocus(m_player.GetPos(), isMove: false, isFade: false);      // the scene may have ended elsewhere
            yield return FadeIn(FADE_FRONT, 1);
            SetFadeColor(FADE_FRONT, Color.Black);
        }
        StartQuestClearAnime();
        if (!goesOn) EndCinemaMode();
        m_eventEndFlg = false;
        if (IsReadyEvent()) EventStart(0);
        else
        {
            SetEventMode(false);
            lastEnd = Clock.Now;
            EventEndTutrialPopOpen();
        }
    }

    /// <summary>Clears the covers that a script has left or is still fading, and makes the next cover dark.</summary>
    void UncoverStage()
    {
        if (IsFade(FADE_BACK)) FadeIn(FADE_BACK, 0);
        SetFadeAlpha(FADE_BACK, 0);
        SetFadeColor(FADE_BACK, Color.Black);
    }

    /// <summary>Sets a topic of the guide that opens when the running event has ended, unless another event follows.</summary>
    public void SetEventEndTutrialPop(int type) => m_eventEndTutrialPop = type;

    void EventEndTutrialPopOpen()
    {
        if (m_eventEndTutrialPop >= 0) mainScene.TutrialPopOpen(m_eventEndTutrialPop, false);
        m_eventEndTutrialPop = -1;
    }

    public bool ScriptTriggerEventReady(int eventID) => !Events.IsOver(eventID) && m_eventManager.ScriptTriggerEventReady(eventID);

    /// <summary>A quest is done. It is celebrated when there is room for it; of several the last.</summary>
    public void QuestClear(int questID) => m_clearQuest = questID;

    /// <summary>Tells the story of a fish that is about to be sold.</summary>
    public void CheckFishSellEvent(int uid) => m_eventManager.CheckFishSellEvent(uid);

    /// <summary>A challenge that has been met starts the quest behind it.</summary>
    public void CheckChallengeEvent(int eventID, int questID)
    {
        if (!EndCounting(eventID)) return;
        UserData.Instance.questData.SetQuestStart(questID);
        m_eventManager.CheckAllEventState();
    }

    /// <summary>Starts the events that waited for an event's count.</summary>
    public void CheckEventCountState(int eventID)
    {
        if (!EndCounting(eventID)) return;
        m_eventManager.CheckAllEventState();
        if (IsReadyEvent()) EventStart(0);
    }

    /// <summary>Completes an event that only counts, once it has counted enough. False: not yet, or it was over before.</summary>
    static bool EndCounting(int eventID) =>
        GameMasterData.Instance.eventData.GetEventData(eventID) is { count: > 0, triggerType: TriggerType.SCRIPT } param
        && Events.GetEventState(eventID) is EventState.READY && Events.GetCount(eventID) >= param.count
        && Events.SetEventState(eventID, EventState.COMPLETE);

    /// <summary>The challenges that count the kinds in the picture book: 150, 300, 450, and all of them.</summary>
    static readonly (int Event, int Quest)[] kindChallenges = [(19101, 23), (17298, 3069), (17299, 74), (17798, 75)];

    /// <summary>What was achieved before a challenge existed counts for it too.</summary>
    void CatchUpChallenges()
    {
        var (states, fish, floor) = (Events, UserData.Instance.fishData.GetDefaultFishNum(), UserData.Instance.mainData.GetMiningMaxFloor() - 1);
        states.AddCount(19101, fish - states.GetCount(19101));
        foreach (var (eventID, _) in kindChallenges.Skip(1)) states.SetCount(eventID, fish);
        foreach (var (eventID, questID) in kindChallenges) CheckChallengeEvent(eventID, questID);
        states.AddCount(19201, floor - states.GetCount(19201));
        CheckChallengeEvent(19201, 24);
        CheckSeasonEvent();
        if (!Events.IsOver(19301)) return;
        states.AddCount(19335, 1);
        CheckChallengeEvent(19335, 3012);
    }
}
