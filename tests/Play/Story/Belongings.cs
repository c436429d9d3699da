using Game.Event.Message;
using Game.MasterData;
using Game.Save;
using Game.Shell;

namespace Play;

/// <summary>Remembers what the player has and wears before a scene, to compare it afterwards.</summary>
sealed class Belongings(EventParam scene)
{
    /// <summary>What is lent in the first of these events stays on until the second is over: the maid's costume, the legend's rod.</summary>
    static readonly (int From, int To)[] carried = [(15602, 15606), (17702, 17704)];

    /// <summary>The rod that the shop lets the player try on until he takes another.</summary>
    const int TriedOnRod = 3230;

    /// <summary>Batteries are asked for by name: with the radar in the bag they are kept as its time.</summary>
    readonly Dictionary<int, int> held = User.itemData.GetItemList().Select(item => item.m_id)
        .Union([GAME_DEF.RAG_BATTERY, GAME_DEF.GOOD_BATTERY]).ToDictionary(id => id, User.itemData.GetItemCount);

    readonly int[] worn = Worn;

    static UserData User => UserData.Instance;
    static int[] Worn => [User.systemData.GetBodySkinID(), User.systemData.GetRodSkinID(), User.systemData.GetBoatSkinID()];

    /// <summary>What these lines have shown as received, and the bag does not hold in that number.</summary>
    /// <param name="keeps">He has not handed over what they asked for.</param>
    public IEnumerable<string> NotReceived(IEnumerable<TextState> lines, bool keeps)
    {
        var commands = lines.Select(line => MessageControl.GetEvent(line.eventState)).ToLookup(command => command.m_eventType);
        foreach (var shown in commands[MessageControl.EventType.ITEM_GET].GroupBy(command => command.m_id, command => command.m_count))
        {
            int item = shown.Key, given = keeps ? 0 : commands[MessageControl.EventType.ITEM_PASS].Where(pass => pass.m_id == item).Sum(pass => pass.m_count);
            if (item == ItemData.DIA_ID || ItemData.NoGetItemList.Contains(item)) continue;
            int now = User.itemData.GetItemCount(item), gained = now - held.GetValueOrDefault(item) + given;
            bool wasFound = scene.triggerType is EventData.TriggerType.GET && scene.targetID == item;
            bool isThere = User.itemData.CheckBuyType(item) && !wasFound ? gained == shown.Sum() : now > 0;
            if (!isThere) yield return $"{shown.Sum()} of item {item} are shown as received, {gained} have come into the bag";
        }
    }

    public IEnumerable<string> StillLent()
    {
        if (carried.Any(loan => User.eventData.IsOver(loan.From) && !User.eventData.IsOver(loan.To))) return [];
        int[] now = Worn;
        User.systemData.GiveBackSkins();
        return now.Where((item, i) => item != Worn[i] || item != worn[i] && item != TriedOnRod && !User.itemData.IsExistItem(item))
            .Select(item => $"the lent item {item} is still on");
    }
}
