using Game.Event;
using Game.Event.Message;
using Game.Save;
using Game.World;
using static Game.Event.Message.MessageControl.EventType;

namespace Game.Popups.SocialQuest;

/// <summary>What a side quest wants next, in plain words: its own text is often a riddle.</summary>
static class QuestTask
{
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>
    /// "小麦×3 を、ナブラへ": thing, number and person, or "おかえり港で、サカナ×3". A fish that the player has never caught stays a riddle.
    /// While a step rests, for whom. Before it is open there is nothing to do.
    /// </summary>
    public static string Of(EventParam step)
    {
        if (!UserData.Instance.eventData.IsUnderWay(step.id)) return "";
        if (Absences.WaitsFor(step) is { } missing) return $"{NameOf(missing)}が、もどってから。";
        if (step is { category: EventData.EventCategory.SUB, triggerType: EventData.TriggerType.AREA_BATTLE })
            return $"{AreaManager.NameOf(step.targetID)}で、サカナ×{Math.Max(1, step.count - UserData.Instance.eventData.GetCount(step.id))}";
        if (step is not { category: EventData.EventCategory.SUB, type: EventData.EventType.NPC }) return "";
        string person = NameOf(step.targetID);
        var wish = (Master.textData.GetTextData(step.id)?.states ?? []).Select(line => MessageControl.GetEvent(line.eventState))
            .FirstOrDefault(command => command.m_eventType is ITEM_PASS or FISH_PASS);
        string? thing = wish.m_eventType switch
        {
            ITEM_PASS => Master.itemData.GetItemData(wish.m_id)?.name,
            FISH_PASS when UserData.Instance.fishData.GetFishCount(wish.m_id) > 0 => Master.fishData.GetFishData(wish.m_id)?.name,
            FISH_PASS => "？？？",
            _ => null,
        };
        return thing is null ? $"{person}に会う" : $"{thing}×{wish.m_count} を、{person}へ";
    }

    static string NameOf(int person) => Master.npcData.GetNpcData(person)?.name ?? "";
}
