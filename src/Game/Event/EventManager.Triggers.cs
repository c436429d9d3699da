using Game.Save;
using static Game.MasterData.EventData;

namespace Game.Event;

// What happens in play, and which open events wait for it.
public sealed partial class EventManager
{
    /// <summary>How far a fish may be from the largest there is and still count as such.</summary>
    const float AlmostMax = 1;

    OrderedDictionary<int, EventParam> Waiting(TriggerType trigger) => m_eventList[(int)trigger];

    /// <summary>Checks the events that wait for the player to hold an item.</summary>
    public void CheckGetEvent()
    {
        foreach (var e in Waiting(TriggerType.GET).Values)
            if (UserData.Instance.itemData.GetItemCount(e.targetID) >= e.count) SetReadyEvent(e);
    }

    /// <summary>Queues the events that need no trigger.</summary>
    public void CheckInstantEvent()
    {
        foreach (var trigger in (ReadOnlySpan<TriggerType>)[TriggerType.INSTANT, TriggerType.NONE])
            foreach (var e in Waiting(trigger).Values) SetReadyEvent(e);
    }

    /// <summary>The player has come to a point. True: an event waited there.</summary>
    public bool CheckTouchEvent(int pointID)
    {
        var found = Waiting(TriggerType.TOUCH).Values.FirstOrDefault(e => e.targetID == pointID);
        SetReadyEvent(found);
        return found is not null;
    }

    /// <summary>Queues an event that only a script can start.</summary>
    public bool ScriptTriggerEventReady(int eventID)
    {
        if (!Waiting(TriggerType.SCRIPT).TryGetValue(eventID, out var found)) return false;
        SetReadyEvent(found);
        return true;
    }

    // One catch can count for all of the following checks, in this order.

    public void CheckBattleEvent(int fishID) => Count(TriggerType.BATTLE, fishID);

    public void CheckBattleEventMin(int fishID, float size)
    {
        if (GameMasterData.Instance.fishData.GetFishData(fishID)?.sizeMin == size) Count(TriggerType.MIN_BATTLE, fishID);
    }

    public void CheckBattleEventMax(int fishID, float size)
    {
        if (GameMasterData.Instance.fishData.GetFishData(fishID) is { } fish && MathF.Abs(fish.sizeMax - size) <= AlmostMax)
            Count(TriggerType.MAX_BATTLE, fishID);
    }

    public void CheckAreaBattleEvent(int areaID) => Count(TriggerType.AREA_BATTLE, areaID);

    /// <param name="targetID">The fish itself, not its kind. It is still in its pond.</param>
    public void CheckFishSellEvent(int targetID)
    {
        if (UserData.Instance.fishItemData.GetFishItem(targetID) is { } fish) Count(TriggerType.FISH_SELL, fish.m_id);
    }

    void Count(TriggerType trigger, int target)
    {
        foreach (var e in Waiting(trigger).Values)
        {
            if (e.targetID != target) continue;
            States.AddCount(e.id, 1);
            if (States.GetCount(e.id) >= e.count) SetReadyEvent(e);
        }
    }
}
