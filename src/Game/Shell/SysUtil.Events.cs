using Game.Server;

namespace Game.Shell;

// Milestones of players, counted on the maker's server.
public static partial class SysUtil
{
    /// <param name="eventNumber">Stands behind the name with leading zeros; -1 for none.</param>
    public static void SendEvent(string eventName, int eventNumber = -1, int digit = 3)
    {
        if (eventName != "") MyAnalytics.Instance.SendEvent(EventName(eventName, eventNumber, digit));
    }

    /// <summary>Sends a milestone that is counted once for each player.</summary>
    public static void SendEventUnique(string eventName, int eventNumber = -1, int digit = 3)
    {
        if (eventName != "") MyAnalytics.Instance.SendEventUnique(EventName(eventName, eventNumber, digit));
    }

    public static void SendStageStartEvent(int stageNo) => MyAnalytics.Instance.SendStageEvent(stageNo, false);
    public static void SendStageClearEvent(int stageNo) => MyAnalytics.Instance.SendStageEvent(stageNo, true);

    static string EventName(string name, int number, int digit) => number == -1 ? name : $"{name}-{number.ToString($"D{digit}")}";
}
