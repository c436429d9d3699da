using Engine;
using Game.World;

namespace Game.Event;

/// <summary>
/// Stages the events of one tag. Its class has the tag's name and "_EVENT" behind it; the engine makes one while any of
/// its events is open.
/// </summary>
public abstract class EventBase : Component
{
    protected EventManager m_eventManager;
    protected string m_tag = "";
    protected int m_nowEventID = -1;
    readonly HashSet<int> m_eventIDList = [];

    /// <summary>How many marks of the running conversation have been met.</summary>
    protected int m_eventCount;
    protected string m_uniqueText = "";

    public EventManager eventManager => m_eventManager;
    public GameManager gameManager => m_eventManager.gameManager;

    /// <summary>Called for each event of this script that opens.</summary>
    public virtual void Init(EventManager eventManager, int eventID, string tag)
    {
        (m_eventManager, m_tag) = (eventManager, tag);
        m_eventIDList.Add(eventID);
    }

    /// <summary>Called for each open event whenever the map is set out anew: see <see cref="EventManager.SetOutStage"/>.</summary>
    public virtual void SetOut(int eventID) { }

    /// <summary>Called when the script's last event is over, to take away what it left on the map.</summary>
    public virtual void Destroy() { }

    /// <summary>Whether an event of this script is open, and not over.</summary>
    protected bool IsWaiting(int eventID) => m_eventIDList.Contains(eventID);

    /// <summary>Whether an event is the first of those that wait: what stands ready for all of them hangs on it.</summary>
    protected bool IsFirstWaiting(int eventID) => m_eventIDList.Min() == eventID;

    public virtual void RemoveEventID(int eventID) => m_eventIDList.Remove(eventID);

    public virtual void _update() { }

    public virtual void EventStart(int eventID) => (m_eventCount, m_nowEventID) = (0, eventID);

    /// <summary>Called at an event's end. An event that stays open keeps its script.</summary>
    /// <param name="isClear">Whether the event was cleared; this class goes by <see cref="GameManager.IsEventClear"/> instead.</param>
    public virtual void EventEnd(int eventID, bool isClear)
    {
        if (gameManager.IsEventClear) RemoveEventID(eventID);
    }

    /// <summary>Called after the end of every event.</summary>
    public virtual void CheckDestroy()
    {
        if (m_eventIDList.Count > 0) return;
        Log.Debug($"{m_tag} のイベントが全て終了しました！");
        Destroy();
        m_eventManager.RemoveEventScript(m_tag);
    }

    /// <summary>Called at each mark of the conversation.</summary>
    public virtual void StartScriptEvent() => m_eventCount++;

    /// <summary>The conversation asks by name for a small thing on the stage, and goes on.</summary>
    public virtual void Cue(string cue) { }

    /// <summary>Decides a branch of the conversation: 1 plays its first part, anything else leaves that out.</summary>
    public virtual int GetMessageBranch() => 1;

    /// <summary>Which section of a ?sections block is played.</summary>
    public virtual int GetMessageBranchMulti() => 1;

    /// <summary>The text that stands in place of "@scriptVal@" in a line.</summary>
    public virtual string GetUniqueMessage() => m_uniqueText;
}
