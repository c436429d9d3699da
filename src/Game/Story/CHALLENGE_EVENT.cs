using System.Numerics;
using Game.Event;
using Game.World;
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
                // it comes wherever one stands, so it stands before everything
                Face(player, LEFT);
                if (!Absences.IsAway(NpcData.PIG_ID)) PigAt(player.GetPos() + new Vector2(BESIDE, -6), LEFT);
                Put("window-glow", player.GetPos() + new Vector2(-92, 16)).Scaled(1.2f).OnLayer(MapLayer.FRONT).Raised(-400);
                Put($"{ItemZukanTrophySilver}", player.GetPos() + new Vector2(-92, -30)).Scaled(1.2f).OnLayer(MapLayer.FRONT);
                Put("gull", player.GetPos() + new Vector2(-184, -26)).Scaled(1.5f).Mirrored().OnLayer(MapLayer.FRONT);
                foreach (var spark in (Vector2[])[new(-138, 52), new(-46, 30)]) Put("dock_sparkle", player.GetPos() + spark).OnLayer(MapLayer.FRONT);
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
