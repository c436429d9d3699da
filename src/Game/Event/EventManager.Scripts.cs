using System.Reflection;
using Engine;

namespace Game.Event;

// The scripts that stage events, one for each tag that is open, and what conversations ask them.
public sealed partial class EventManager
{
    static readonly Assembly own = typeof(EventBase).Assembly;
    static readonly MethodInfo add = typeof(GameObject).GetMethod(nameof(GameObject.Add), BindingFlags.Instance | BindingFlags.Public, [])!;

    /// <summary>All script classes by name, from every loaded assembly.</summary>
    static readonly Dictionary<string, Type> scriptTypes = AppDomain.CurrentDomain.GetAssemblies()
        .Where(assembly => assembly == own || assembly.GetReferencedAssemblies().Any(other => other.Name == own.GetName().Name))
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsSubclassOf(typeof(EventBase))).ToDictionary(type => type.Name);

    readonly Dictionary<string, EventBase> m_eventScriptList = [];

    /// <summary>The script of the running event.</summary>
    EventBase? Script => nowEventParam is { tag: not "" } now ? m_eventScriptList.GetValueOrDefault(now.tag) : null;

    /// <summary>False when the running event's tag names a script that does not exist.</summary>
    public bool IsStaged => nowEventParam is null or { tag: "" } || Script is not null;

    public void AddEventScript(string tag, int eventID)
    {
        if (!m_eventScriptList.TryGetValue(tag, out var script))
        {
            if (!scriptTypes.TryGetValue($"{tag}_EVENT", out var type))
            {
                Log.Debug($"{tag}_EVENT が存在しません！");
                return;
            }
            m_eventScriptList[tag] = script = (EventBase)add.MakeGenericMethod(type).Invoke(new GameObject(type.Name, Object), null)!;
        }
        script.Init(this, eventID, tag);
    }

    public void RemoveEventScript(string tag)
    {
        if (m_eventScriptList.Remove(tag, out var script)) script.Object.Destroy();
    }

    public void ScriptEventStart() => Script?.EventStart(nowEventParam!.id);
    public void MessageScriptEvent() => Script?.StartScriptEvent();
    public void Cue(string cue) => Script?.Cue(cue);
    public int GetMessageBranch() => Script?.GetMessageBranch() ?? 1;
    public int GetMessageBranchMulti() => Script?.GetMessageBranchMulti() ?? 1;
    public string GetUniqueMessage() => Script?.GetUniqueMessage() ?? "";
}
