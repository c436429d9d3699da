/*
 * Stages the town with the long queue, the men at the pool and the contests. OnWait and OnEnd hand
 * the fishing over between three spawners, while OnStart, OnMark and OnCue place and move the
 * figures. The queue is built by QueueEndsAt from a list of ids, and the same few people are set
 * up again from NPC_MOB or head wherever the scene needs them elsewhere. The sign at its end is
 * the one thing kept in a field, because it is replaced when the queue moves and is handed over on
 * a cue.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 21: a town where people queue for the pleasure of it, and three men who cannot.</summary>
public sealed class MAIN_21_EVENT : Stage
{
    const int EVENT_KOCHIKAZE = 13101, EVENT_PATE = 13102, EVENT_FISH_COMP = 13103, EVENT_BOSS_COMP = 13104, EVENT_CUTE_COMP = 13105;
    const int EVENT_HL_SURVEY = 13111, EVENT_BOSS_FLAG = 13132, EVENT_BEFORE_BOSS = 13134;
    const int NPC_ID_TURIOZI = StoryCast.Taiki, NPC_ID_WARU = StoryCast.Gorio, NPC_ID_SITAPPA1 = StoryCast.Wari,
        NPC_ID_SITAPPA2 = StoryCast.Komi, NPC_P_ID = 63, NPC_SYAIN_ID = 64;
    /// <summary>
    /// FISH_BOSS_ID goes both to PutLord and to FishShadow, so the lord shown and the shadow in the
    /// water stay the same fish.
    /// </summary>
    const int FISH_BOSS_ID = 921, SPAWNER_BEFORE = 227, SPAWNER_BOSS = 228, SPAWNER_DEF = 79;
    const int ITEM_PIPO_ID = StoryItem.Pipo, ITEM_SANGO_ID = 28, AREA_RECEPTION = 1303;

    /// <summary>
    /// Internal because MAIN_22_EVENT puts up the same sign.
    /// </summary>
    internal const string QueueSign = "queue-end-sign";

    /// <summary>The front of the queue, from its head, where it stands once the player has come that far.</summary>
    static readonly Actor[] NPC_MOB =
    [
        new(121, -1395, -8910, RIGHT), new(122, -1458, -8910, RIGHT), new(123, -1518, -8928.6f, RIGHT), new(124, -1480, -8991.2f, RIGHT),
        new(125, -1518, -8826.3f, DOWN), new(126, -1635.7f, -8835.3f, RIGHT), new(127, -1585, -8883.8f, RIGHT),
    ];

    /// <summary>Those of the town who carry the queue on to its last man.</summary>
    static readonly int[] tail = [2055, 2047, 2050, 1213, SHINGARI_ID];

    /// <summary>The first three, once the lord before them is gone.</summary>
    static readonly Actor[] head = [new(121, -2370, -8945, LEFT), new(122, -2300, -8945, LEFT), new(123, -2230, -8945, LEFT)];

    Prop? sign;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_BOSS_FLAG:
                // Of the three spawners just the boss's is left at NONE. SPAWNER_DEF returns to
                // NONE when EVENT_BOSS_FLAG ends, and not when EVENT_BEFORE_BOSS ends, so the
                // everyday fish stay away through both.
                Spawner(SPAWNER_BOSS, NONE);
                Spawner(SPAWNER_DEF, INACTIVE);
                Spawner(SPAWNER_BEFORE, INACTIVE);
                break;
            case EVENT_BEFORE_BOSS:
                Spawner(SPAWNER_BEFORE, NONE);
                Spawner(SPAWNER_DEF, INACTIVE);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_KOCHIKAZE:
                MakeRoom(new(-2750, -8880), 180);
                PlayerAt(new(-2779, -8910), RIGHT);
                Npc(POD_ID, -1730, -8889, RIGHT);
                Npc(NPC_ID_TURIOZI, -1672.1f, -8951.7f, RIGHT);
                // The seven of NPC_MOB and the five of tail make twelve. The last stands at x
                // -2650, 129 to the right of the player, and the first at -2650 + 11 * 66 = -1924.
                QueueEndsAt(-2650, NPC_MOB);        // its front is out of view, and makes it longer
                CameraAt(new(-2600, -8910));
                break;
            case EVENT_PATE:
                PlayerAt(new(-2139.35f, -7696), UP);
                Npc(NPC_ID_WARU, -2141.9f, -7380, UP);
                Npc(NPC_ID_SITAPPA1, -2070.9f, -7380, UP);
                Npc(NPC_ID_SITAPPA2, -2210, -7380, UP);
                Offstage(POD_ID);
                CameraAt(new(-2142, -7560));
                break;
            case EVENT_FISH_COMP:
                PlayerAt(new(-2561, -8700), UP);
                Npc(NPC_ID_TURIOZI, -2430, -8770, UP);
                Put("sea-rock-2", new(-2550, -8585)).Scaled(1.5f).OnLayer(MapLayer.GROUND).Faded(0.45f);
                break;
            case EVENT_BOSS_COMP:
                PlayerAt(new(-2561, -8885.4f), UP);
                Npc(POD_ID, -2453.5f, -8841, LEFT);
                Npc(NPC_P_ID, -2174.1f, -8716.7f, LEFT);
                Npc(NPC_SYAIN_ID, -2111.1f, -8716.7f, LEFT);
                MakeRoom(new(-2850, -8900), 150);
                Crowd(head);
                Put("cup-stand", new(-2212, -8835));
                CameraAt(new(-2370, -8830));
                // Held over the player: the place is reckoned from the player's position, so
                // PlayerAt has to come first.
                PutLord(FISH_BOSS_ID, player.GetPos() + new Vector2(0, 66)).Scaled(0.3f).Raised(110);
                break;
            case EVENT_CUTE_COMP:
                PlayerAt(new(-2561, -8885.4f), UP);
                Npc(POD_ID, -2453.5f, -8841, LEFT);
                Npc(NPC_P_ID, -2595.3f, -8813, DOWN);
                Npc(NPC_SYAIN_ID, -2527, -8795, DOWN);
                Crowd(head);
                CameraAt(new(-2470, -8850));
                break;
            case EVENT_HL_SURVEY:
                // the two who ask stand side by side, and only the queue behind the player
                MakeRoom(player.GetPos() + new Vector2(-70, 130), 60);
                MakeRoom(player.GetPos(), 90);
                Npc(ETO_ID, -1700, -8350, DOWN);
                // The brackets matter, as ?? binds more loosely than +. Without them the step to
                // the left would be added just to the fallback, and Eto would walk onto the very
                // spot where Anke stands. If Anke is not there, the player's position is used.
                Walk(NpcOf(ETO_ID), (NpcOf(ANKE_ID)?.GetPos() ?? player.GetPos()) + new Vector2(-BESIDE, 0), 1.2f);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_KOCHIKAZE, 0):
                // Moves the seven from the line they stood in at the start to their own places at
                // the front.
                Crowd(NPC_MOB);
                PlayerAt(new(-1816, -8897.7f), RIGHT);
                Npc(POD_ID, -1770.3f, -9000.7f, UP);
                Npc(NPC_ID_TURIOZI, -1730, -8891.2f, LEFT);
                Rod(NpcOf(NPC_ID_TURIOZI), true);
                CameraFollows(player);
                break;
            case (EVENT_KOCHIKAZE, 1):
                PlayerAt(new(-2142, -8922.7f), RIGHT, pigFaces: true);
                Npc(POD_ID, -1987, -8466, LEFT);
                Npc(NPC_ID_TURIOZI, -1672.1f, -8951.7f, LEFT);
                // Here the line is the five of tail alone, since NPC_MOB already stands at the
                // front: it runs from x -1776 down to -2040. The last man is placed facing RIGHT
                // like the rest, so he is turned round afterwards.
                QueueEndsAt(-2040);
                Face(NpcOf(SHINGARI_ID), LEFT);
                CameraAt(new(-2030, -8900));
                break;
            case (EVENT_PATE, 0):
                Npc(POD_ID, -2142, -7868, UP);
                CameraAt(new(-2142, -7700));
                break;
            case (EVENT_PATE, 1):
                // NpcIn is told its area, but In gets just two numbers, so the area is changed
                // before the player is placed. Mark 2 goes back to OUTSIDE before it uses outdoor
                // positions again.
                Area(AREA_RECEPTION);
                NpcIn(AREA_RECEPTION, POD_ID, -1, 135.3f, DOWN);
                PlayerAt(In(-1.4f, 52.4f), UP);
                break;
            case (EVENT_PATE, 2):
                Area(OUTSIDE);
                PlayerAt(new(-2144, -8897.7f), RIGHT, pigFaces: true);
                Npc(POD_ID, -2438, -8786, DOWN);
                Crowd(head);
                break;
            case (EVENT_FISH_COMP, 0): Run(FishShadowStart()); break;
            case (EVENT_CUTE_COMP, 0): Offstage(NPC_P_ID, NPC_SYAIN_ID); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "signHandedOver": sign?.Move(player.GetPos() + new Vector2(-10, 70), 0.8f); break;
            // Forward is to the left, the way head faces. "stepBack" returns the same 36, so the
            // two cues belong in pairs; a lone one would leave the three shifted.
            case "stepForward": Each(All(head), who => Walk(who, who.GetPos() - new Vector2(36, 0), 0.3f)); break;
            case "stepBack": Each(All(head), who => WalkBack(who, who.GetPos() + new Vector2(36, 0), 0.8f)); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            // Sends off the front and the last man. The other four of tail belong to the town and
            // are not named here.
            case EVENT_KOCHIKAZE: Offstage(NPC_MOB.Select(actor => actor.Npc).Append(SHINGARI_ID)); break;
            case EVENT_FISH_COMP: ShadowGone(); break;
            case EVENT_CUTE_COMP: Give(ITEM_SANGO_ID); break;
            case EVENT_HL_SURVEY: Give(ITEM_PIPO_ID); break;
            case EVENT_BOSS_FLAG:
                Spawner(SPAWNER_BOSS, INACTIVE);
                Spawner(SPAWNER_DEF, NONE);
                break;
            case EVENT_BEFORE_BOSS: Spawner(SPAWNER_BEFORE, INACTIVE); break;
        }
    }

    /// <summary>
    /// Lines people up facing RIGHT so that the last one stands at x and each one before is 66
    /// further to the right. Only the ids of ahead are used, not their places. The order of tail
    /// matters: its last entry is the one who gets x and stands by the sign.
    /// </summary>
    void QueueEndsAt(float x, params Actor[] ahead)
    {
        const float Gap = 66, Y = -8925;
        int[] queue = [.. ahead.Select(actor => actor.Npc), .. tail];
        for (int i = 0; i < queue.Length; i++) Npc(queue[i], x + (queue.Length - 1 - i) * Gap, Y, RIGHT);
        // The old sign goes first, or a second call would leave two standing.
        sign?.TakeAway();
        sign = Put(QueueSign, new(x + 6, Y + 75));
    }

    /// <summary>
    /// Lays the shadow just above the rock that OnStart puts at y -8585; ShadowGone at the end of
    /// the event takes it away.
    /// </summary>
    IEnumerator<Wait> FishShadowStart() => FishShadow(FISH_BOSS_ID, new(-2550, -8550), rotation: 0);
}
