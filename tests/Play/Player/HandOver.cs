using Engine;
using Game.Event.Message;
using Game.MasterData;
using Game.Popups.ItemsMap;
using Game.Save;

namespace Play;

/// <summary>Gives people what they ask for, through the windows that ask, if he has it.</summary>
static class HandOver
{
    /// <summary>The player refuses to hand over, although he has what is asked for.</summary>
    public static bool Keeps;

    public static string[] AnswerBag() =>
        !Keeps && GameObject.First<ItemPop>() is { itemTiming: ItemTiming.Pass } bag && UserData.Instance.itemData.GetItemCount(bag.passItem) >= bag.passNum
            ? ["Use"] : ["Close"];

    /// <summary>Ticks from the top, where rows are named by their number.</summary>
    public static string[] AnswerFishList()
    {
        var list = GameObject.First<PassFishPop>()!;
        if (list.selectList.Count == list.wish.Count) return ["Ok"];
        for (int row = 0; !Keeps && list.GetFishUid(row) is { } fish; row++)
            if (fish.m_isLock == 0 && !list.selectList.Contains(fish.m_uid)) return [$"{row}"];
        return ["Close"];
    }

    public static bool Asks(TextState line) =>
        MessageControl.GetEvent(line.eventState).m_eventType is MessageControl.EventType.ITEM_PASS or MessageControl.EventType.FISH_PASS
            or MessageControl.EventType.FISH_QUIZ;

    /// <summary>Gives the player all that a conversation asks for.</summary>
    public static void Bring(IEnumerable<TextState> talk)
    {
        var user = UserData.Instance;
        foreach (var wish in talk.Where(Asks).Select(line => MessageControl.GetEvent(line.eventState)))
        {
            if (wish.m_eventType is MessageControl.EventType.ITEM_PASS)
            {
                user.itemData.AddItem(wish.m_id, wish.m_count);
                continue;
            }
            float size = Math.Max(GameMasterData.Instance.fishData.GetFishData(wish.m_id)!.sizeMin, wish.m_pos.Y);
            for (int i = 0; i < wish.m_count; i++) SaveChanges.Stock(0, wish.m_id, size);
        }
    }
}
