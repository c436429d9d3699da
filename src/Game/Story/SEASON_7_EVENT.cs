using System.Numerics;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;

namespace Game.Story;

/// <summary>February: everybody has a box of chocolate behind his back, and waits for the other one to begin.</summary>
public sealed class SEASON_7_EVENT : SeasonStage
{
    const int
        CHOCO_UMI = 106101, CHOCO_TET = 106102, CHOCO_SIO = 106103, TALK_TET = 106202,
        FRIEND_CHOCO_POD = 106802, FRIEND_CHOCO_PELU = 106805, FRIEND_CHOCO_KEN = 106808,
        ICON_EVENT_UMI = 106891, ICON_EVENT_TET = 106892, ICON_EVENT_SIO = 106893, FLG_TRUE_LOVE = 106994, EVENT_ROD_FLAG = 106998;

    const int QUEST_NO = 2015, RETURN_ITEM_POD = 448, RETURN_ITEM_KEN = 449, RETURN_ITEM_PELU = 450;

    /// <summary>One of the three who wait for the player, with her events in the order in which they come.</summary>
    /// <param name="Choco">She hides her box.</param>
    /// <param name="Talk">He gives first.</param>
    /// <param name="FriendStart">She dares to give hers.</param>
    /// <param name="FriendChoco">She gives him something in return.</param>
    sealed record Friend(int Npc, string Choice, int Choco, int Talk, int FriendStart, int FriendChoco, int IconFriend, int ReturnItem);

    static readonly Friend[] friends =
    [
        new(NPC_UMI_DUMMY, "CHOCO_Umi", CHOCO_UMI, Talk: 106201, FriendStart: 106501, FriendChoco: 106601, IconFriend: 106894, ReturnItem: 445),
        new(NPC_TETRA_DUMMY, "CHOCO_Tetra", CHOCO_TET, TALK_TET, FriendStart: 106502, FriendChoco: 106602, IconFriend: 106895, ReturnItem: 446),
        new(NPC_SIO_DUMMY, "CHOCO_Sio", CHOCO_SIO, Talk: 106203, FriendStart: 106503, FriendChoco: 106603, IconFriend: 106896, ReturnItem: 447),
    ];

    static readonly (int Npc, int Rod)[] rods =
        [(NPC_UMI_DUMMY, 3216), (NPC_TETRA_DUMMY, 3221), (NPC_SIO_DUMMY, 3215), (NPC_POD_DUMMY, 3219), (NPC_KEN_DUMMY, 3223), (NPC_PELLU_DUMMY, 3222)];

    /// <summary>Townspeople who stand face to face, each hiding a box.</summary>
    static readonly Actor[] pairs =
        [new(NPC_BAKER, -3480, -1030, RIGHT), new(NPC_PAINTER, -3410, -1030, LEFT), new(NPC_POSTWOMAN, -3650, -1262, RIGHT), new(1006, -3580, -1262, LEFT)];

    protected override Decor[] Scenery { get; } = [new("heart-bunting", -3470, -985), new("huge-chocolate-box", -3000, -1010, CHOCO_TET, TALK_TET)];

    /// <summary>What they hold out. A return gift shows as the item that it is.</summary>
    protected override Thing[] Things { get; } =
    [
        new("cucumber", "chocolate-sea-cucumber", -38, -14), new("ship", "chocolate-ship", -46, -4), new("practised", "chocolate-box", -30, -16),
        new("heavy", $"{friends[1].ReturnItem}", -70, -20, 1.1f), new("boxes", $"{friends[2].ReturnItem}", -48, -16, 0.6f),
        new("bomb", $"{RETURN_ITEM_PELU}", -42, -14, 0.45f), new("house", $"{RETURN_ITEM_KEN}", -48, -12, 0.6f),
    ];

    /// <summary>Behind the back of the one who is spoken to.</summary>
    Prop? box;

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        if (eventID == EVENT_ROD_FLAG) Carry(rods);
        if (friends.FirstOrDefault(it => it.Choco == eventID || it.FriendStart == eventID) is { } friend)
            NpcOf(friend.Npc)?.SetEventIcon(EventCategory.LIMITED);
    }

    protected override void OnStart(int eventID)
    {
        if (friends.FirstOrDefault(it => it.Choco == eventID || it.Talk == eventID) is not { } friend || NpcOf(friend.Npc) is not { } npc) return;
        Offstage(NpcManager.UMI_ID);
        PlayerAt(npc.GetPos(), UP, distance: 100);
        if (eventID == friend.Talk) Put("chocolate-box", player.GetPos() + new Vector2(26, 50));
        else if (eventID != CHOCO_TET) box = HidesBox(npc, DOWN);
        if (eventID != CHOCO_UMI) return;
        Crowd(pairs);
        foreach (var one in pairs) HidesBox(NpcOf(one.Npc), one.Facing);
    }

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        switch (cue)
        {
            case "aside": box?.Move(box.Object.World + new Vector2(30, 0), 0.8f); break;
            case "hide": Walk(NpcOf(NPC_TETRA_DUMMY), new(-3000, -985), 0.4f); break;
            case "box": Put("chocolate-box", (NpcOf(NPC_POD_DUMMY)?.GetPos() ?? default) + new Vector2(24, -30)); break;
            case "smoke":
                var ring = Put("smoke-ring", (NpcOf(NPC_PELLU_DUMMY)?.GetPos() ?? default) + new Vector2(0, 50)).OnLayer(MapLayer.FRONT);
                ring.Rise(260, 5);
                ring.Fade(0, 6);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case FRIEND_CHOCO_POD: Give(RETURN_ITEM_POD); break;
            case FRIEND_CHOCO_PELU: Give(RETURN_ITEM_PELU); break;
            case FRIEND_CHOCO_KEN: Give(RETURN_ITEM_KEN); break;
        }
        if (friends.FirstOrDefault(it => it.Talk == eventID) is { } chosen)
        {
            CountChoice(chosen.Choice, FLG_TRUE_LOVE, QUEST_NO);
            foreach (int icon in (int[])[ICON_EVENT_UMI, ICON_EVENT_TET, ICON_EVENT_SIO, chosen.IconFriend]) State(icon, EventState.COMPLETE);
        }
        if (friends.FirstOrDefault(it => it.FriendChoco == eventID) is { } giver)
        {
            Give(giver.ReturnItem);
            State(giver.IconFriend, EventState.COMPLETE);
        }
    }

    /// <summary>Puts a box of chocolate behind a figure's back, where it peeps out.</summary>
    Prop HidesBox(Character? who, Direction facing) =>
        Put("chocolate-box", (who?.GetPos() ?? default) + new Vector2(facing is RIGHT ? -22 : 22, -14));
}
