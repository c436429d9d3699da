using System.Numerics;
using Game.Event;
using static Game.MasterData.EventData;

namespace Game.Story;

/// <summary>What the picture book brings: at 150 species the first post in 120 years, with a bronze trophy; at 300 a silver one.</summary>
public sealed class CHALLENGE_EVENT : Stage
{
    const int EventPost = 19102, EventPostStart = 19104, EventGetTrophySilver = 17297, EventZukan3Rd = 17299;
    const int QuestPost = 25, QuestZukan3Rd = 74;
    const int ItemZukanTrophyBronze = ItemData.FISH_TROPHY_ID, ItemZukanTrophySilver = ItemData.FISH_TROPHY_ID_SILVER;

    /// <summary>The letter box as it is on all other days.</summary>
    const int DefPost = 135;

    protected override void OnWait(int eventID)
    {
        if (eventID == EventPost) Enable(EventType.AREA, DefPost, false);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventGetTrophySilver:
                if (!user.itemData.IsGetItem(ItemZukanTrophySilver)) Give(ItemZukanTrophySilver);
                Put("gull", player.GetPos() + new Vector2(-84, -10)).Mirrored();
                Put($"{ItemZukanTrophySilver}", player.GetPos() + new Vector2(-132, -20)).Scaled(0.6f);
                break;
            case EventZukan3Rd: world.StartQuestStartAnime(QuestZukan3Rd); break;
            case EventPost: PlayerAt(new(145, -80), UP, distance: 100); break;
            case EventPostStart: world.StartQuestStartAnime(QuestPost); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID != EventPost) return;
        Give(ItemZukanTrophyBronze);
        Enable(EventType.AREA, DefPost, true);
    }
}
