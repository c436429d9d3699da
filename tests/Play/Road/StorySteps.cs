using Game.Battle;
using Game.Event.Message;
using Game.MasterData;
using Game.Popups.ItemsMap;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>What the scripted player does for one open event, by what the tables say of it.</summary>
static class StorySteps
{
    /// <summary>The number of tries at which the player last changed his clothes.</summary>
    static int dressedFor;

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;

    public static Doing Do(EventParam step) => Missing(step) ?? step.triggerType switch
    {
        TriggerType.CHECK_NPC or TriggerType.CHECK_OBJ => Journeys.Visit(Journeys.Waiting(step), presses: true),
        TriggerType.TOUCH => Journeys.Visit(Journeys.Waiting(step), presses: false),
        TriggerType.GET => CaveManager.IsMining(step.areaID) ? Mining.GoDown() : Supplies.Fetch(step.targetID),
        TriggerType.BATTLE => Catch(step.targetID),
        TriggerType.AREA_BATTLE => Angling.FishAt(Angling.Nearest(Angling.Spots(spot => World.GetOutsideAreaID(spot.Object.World) == step.targetID))),
        TriggerType.FISH_SELL => User.fishItemData.GetFishUID(step.targetID) == -1 ? Catch(step.targetID) : Errands.SellFish(),
        TriggerType.SCRIPT => Provoke(step),
        _ => Pass(0.5f),
    };

    /// <summary>Somebody waits for a fish that swims in his pond.</summary>
    public static bool HoldsWantedFish() =>
        Master.eventData.Records.Values.Where(e => e.category is EventCategory.MAIN && User.eventData.IsUnderWay(e.id)).SelectMany(Wishes)
            .Any(wish => wish.m_eventType is not MessageControl.EventType.ITEM_PASS && User.fishItemData.GetFishUID(wish.m_id) != -1);

    public static IEnumerable<MessageControl.EventState> Commands(EventParam step, Func<TextState, bool>? only = null) =>
        (Master.textData.GetTextData(step.id)?.states ?? []).Where(only ?? (_ => true)).Select(line => MessageControl.GetEvent(line.eventState));

    static IEnumerable<MessageControl.EventState> Wishes(EventParam step) => Commands(step, HandOver.Asks);

    /// <summary>How to get what will be asked for. He first hears the wish: whoever has it may also help to it.</summary>
    static Doing? Missing(EventParam step)
    {
        if (User.eventData.GetEventState(step.id) is not UserEventData.EventState.START) return null;
        foreach (var wish in Wishes(step))
        {
            if (wish.m_eventType is MessageControl.EventType.ITEM_PASS)
            {
                if (User.itemData.GetItemCount(wish.m_id) < wish.m_count) return Supplies.Fetch(wish.m_id);
            }
            else if (User.fishItemData.GetIFishItemList().Count(FishOf(wish).Fits) < wish.m_count) return Catch(wish.m_id);
        }
        if (!IsJudgedByLooks(step) || User.eventData.GetCount(step.id) is var tries && tries == dressedFor) return null;
        var gift = Master.eventData.Records.Values
            .FirstOrDefault(e => User.eventData.IsUnderWay(e.id) && e.triggerType is TriggerType.TOUCH && GivesClothes(e));
        return gift is null ? Errands.Dress((dressedFor = tries) - 1) : Do(gift);
    }

    static FishWish FishOf(MessageControl.EventState wish) =>
        wish.m_eventType is MessageControl.EventType.FISH_PASS ? new(wish.m_id, wish.m_count, wish.m_pos.X, wish.m_pos.Y) : new(wish.m_id, wish.m_count);

    static bool GivesClothes(EventParam other) => Commands(other).Any(command =>
        command.m_eventType is MessageControl.EventType.ITEM_GET && Master.itemData.GetItemData(command.m_id)?.category is ItemData.ItemCategory.SKIN);

    /// <summary>Whether a step judges the player's outfit: it can be failed, though nothing is asked for.</summary>
    static bool IsJudgedByLooks(EventParam step) =>
        step.loopFlg && Master.textData.GetTextData(step.id)?.states is { } talk
        && talk.Any(line => line.eventState == "branch") && !talk.Any(line => line.eventState == "choices" || HandOver.Asks(line));

    static Doing Catch(int fish) =>
        Angling.FishAt(Angling.Nearest(Angling.Spots(spot => Angling.Stock(spot).Any(swimmer => swimmer.ID == fish))), fish);

    /// <summary>A script calls the event: for a fight at the spot that the story has opened, or for a way that is paid.</summary>
    static Doing Provoke(EventParam step)
    {
        var opened = Angling.Spots(spot => spot is { SpawnEventState: SpawnArea.EventState.ACTIVE, AreaID: > FishSpawner.EVENT_AREA });
        if (opened.Count > 0) return Angling.FishAt(Angling.Nearest(opened));
        return Journeys.GoTo(OutsideArea.OUTSIDE_AREA_ID, Goal.Near(step.pos != default ? step.pos : throw new Hindered("nothing calls it"), 60));
    }
}
