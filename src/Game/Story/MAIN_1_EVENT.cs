/*
 * Sets up three events of the first chapter and steps in while they play. OnStart picks the music
 * and places figures and props, OnMark opens and shuts the map, the arrow and the popups at
 * numbered points, OnCue answers a named cue, and OnEnd grants what EVENT_UMI brings. No state is
 * kept between the calls; each finds its work by the event id, the mark or the cue.
 */
using System.Numerics;
using Game.Event;
using Game.Popups.SocialQuest;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 1: everybody is glad to see the player, and nobody knows why.</summary>
public sealed class MAIN_1_EVENT : Stage
{
    const int EventPart0 = 10100, EVENT_TOWN = 10101, EVENT_UMI = 10102, ZUKAN_ID = 11;

    protected override void OnStart(int eventID)
    {
        Bgm(GAME_DEF.BGM_15_PIG);
        switch (eventID)
        {
            case EventPart0:
                PlayerAt(new(0, -100), DOWN);
                Put("door-plate", new(0, 150)).Raised(120);
                break;
            case EVENT_TOWN:
                PlayerAt(new(-3452, -1189), UP);
                Npc(StoryCast.Komugiko, -3570, -1130, RIGHT);
                Npc(StoryCast.Penky, -3320, -1189, LEFT);
                Npc(StoryCast.Mizuyari, -3486, -1300, UP);
                Npc(StoryCast.Yubi, -3486, -1070, DOWN);
                Npc(StoryCast.Teikoku, -3232, -836, UP);
                Holds(NpcOf(StoryCast.Komugiko), "loaf", new(26, -24)).Scaled(0.6f);
                Put("prop/picket", new(-3246, -1220));
                Put("prop/picket", new(-3182, -1220));
                break;
            case EVENT_UMI:
                Face(NpcOf(UMI_ID), DOWN);
                // The player is placed from Umi's own position. If Umi is not there, the player
                // stays put, and the sunset is laid from that spot instead.
                if (NpcOf(UMI_ID) is { } umi) PlayerAt(umi.GetPos(), UP, distance: 112);
                Sunset(player.GetPos());
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart0, 0):
                screen.SetMapActive(true, isOnce: true);
                direction.StartArrowAnime(new(100, 396), 0);
                direction.SetArrowAnimeActive(true);
                break;
            case (EventPart0, 1):
                screen.SetMapActive(false, isOnce: true);
                direction.EndArrowAnime();
                break;
            case (EventPart0, 2): screen.TutrialPopOpen((int)TutorialType.QUEST, false); break;
            // Any mark of EVENT_UMI opens this, so a second mark in that talk would open it again.
            case (EVENT_UMI, _): screen.SumapoPopOpen(SumapoPop.IconNpc, SumapoPop.IconZukan); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        // Starts invisible and fades in over 0.4 seconds, 44 lower than the player: with the
        // player at (0, -100) it lies at (0, -144).
        if (cue == "watered") Put("puddle", player.GetPos() + new Vector2(0, -44)).OnLayer(MapLayer.FISH).Faded(0).Fade(1, 0.4f);
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID != EVENT_UMI) return;
        user.mainData.SetRechargeHPPer(1);
        Give(ZUKAN_ID);
        Befriend(UMI_ID);
    }
}
