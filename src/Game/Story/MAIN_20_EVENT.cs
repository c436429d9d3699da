/*
 * Stages the beach holiday: who wears what while an event waits, who stands where when it starts,
 * and what moves at its marks and cues. OnWait dresses the friends and furnishes the beach until
 * EVENT_TETRA_REPORT is over; OnStart, OnMark and OnCue then play the scene, and OnEnd gives the
 * rewards and puts figures and spots back. Props that a later cue has to move are kept in fields,
 * so the step that puts one up must run before the cue that uses it.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 20: everybody has secretly taken a holiday from everybody, on the same beach.</summary>
public sealed class MAIN_20_EVENT : Stage
{
    const int EVENT_TETRA_TALK = 13001, EVENT_UMI_TALK = 13002, EVENT_SIO_TALK = 13003, EVENT_TETRA_REPORT = 13004, EVENT_HL_TALK = 13005;

    /// <summary>Talks on the beach, for which they wear their summer things.</summary>
    const int EVENT_NPC_UMI = 12905, EVENT_NPC_TETRA = 12906, EVENT_NPC_POD = 12907, EVENT_NPC_SIO = 12908, EVENT_NPC_KEN = 12909,
        EVENT_TETRA_WAIT = 13051, EVENT_POD_WAIT = 13052, EVENT_UMI_WAIT = 13053, EVENT_TETRA_SHIP = 13054, EVENT_POD_SHIP = 13055, EVENT_KEN_WAIT = 13056;

    const int EVENT_ICE_SEA_BLOCK = 12099, EVENT_BLACK_BLOCK = 13090, EVENT_CAR_BLOCK = 13092;
    const int ITEM_KAIGARA = 1068, ITEM_NAMAKO = 34, ITEM_PIPO = StoryItem.Pipo;

    /// <summary>The two of the town who sit at their tea.</summary>
    const int Purin = 1210, Zeri = 1214;

    /// <summary>Sio's suits, Monday to Friday.</summary>
    static readonly Actor[] shade =
    [
        new(TUESDAY_ID, -7091.1f, -7610.9f), new(MONDAY_ID, -7091.1f, -7517),
        new(WEDNESDAY_ID, -6587.7f, -8432.3f), new(THURSDAY_ID, -6587.7f, -8517.7f), new(FRIDAY_ID, -6682, -8436),
    ];

    /// <summary>
    /// EVENT_HL_TALK places them from this list at mark 0 and sends them off by it at mark 1. The
    /// cues "clocks" and "late" go through it too, so a person added here joins in all four.
    /// </summary>
    static readonly Actor[] townsfolk =
    [
        new(Zeri, -3965.8f, -8573, UP), new(Purin, -3903.9f, -8573, UP), new(1184, -3780, -8581.3f, UP),
        new(1212, -3935.9f, -8650.9f, UP), new(1216, -3848.9f, -8618.2f, UP), new(1211, -3780, -8655, UP),
    ];

    /// <summary>
    /// The wave climbs 75 from its line while Umi steps back 55 from her place. At its height the
    /// wave lies at y -10200 and she stands at -10065, so 135 still lie between them; change one
    /// distance and the other may need to follow.
    /// </summary>
    static readonly Vector2 UmisPlace = new(-6800, -10120), WaterLine = new(-6780, -10275);

    /// <summary>
    /// Each is set by the step that puts the prop up and is null until then, in which case the cue
    /// for it does nothing.
    /// </summary>
    Prop? sandShip, hat, wave;

    protected override void OnWait(int eventID)
    {
        // Several events can wait at once, and each comes through here. IsFirstWaiting lets one of
        // them furnish the beach; without it the towels and the parasol would be put down once for
        // each event.
        if (!IsOver(EVENT_TETRA_REPORT) && IsFirstWaiting(eventID)) FurnishBeach();
        switch (eventID)
        {
            case EVENT_NPC_UMI or EVENT_UMI_TALK or EVENT_UMI_WAIT: Skin(UMI_ID, Skins.UmiOnBeach); break;
            case EVENT_NPC_TETRA or EVENT_TETRA_TALK or EVENT_TETRA_REPORT or EVENT_TETRA_WAIT or EVENT_TETRA_SHIP: Skin(TETRA_ID, "tetra03_"); break;
            case EVENT_NPC_POD or EVENT_POD_WAIT or EVENT_POD_SHIP: Skin(POD_ID, Skins.PodOnBeach); break;
            case EVENT_NPC_KEN or EVENT_KEN_WAIT: Skin(KEN_ID, "ken03_"); break;
            case EVENT_NPC_SIO or EVENT_SIO_TALK:
                Skin(SIO_ID, "sio04_");
                StaysSeated(SIO_ID);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TETRA_TALK:
                Npc(KEN_ID, -6732, -9061, DOWN);
                Skin(KEN_ID, "ken03_");
                Npc(TETRA_ID, -6732, -9817, DOWN);
                PlayerAt(new(-6732, -9917), UP);
                break;
            case EVENT_SIO_TALK:
                Npc(SIO_ID, -7146, -8464, DOWN);
                // The five have to be there before ShadeSio looks up three of them. Monday and
                // Tuesday keep the places given in the list.
                Crowd(shade);
                PlayerAt(new(-7146, -8564), UP);
                hat = Put("wide-hat", new(-7146, -8462)).Scaled(1.15f).Raised(20);
                ShadeSio(WEDNESDAY_ID, new(-7275, -8420));
                ShadeSio(THURSDAY_ID, new(-7020, -8440));
                ShadeSio(FRIDAY_ID, new(-6945, -8470));
                break;
            case EVENT_HL_TALK:
                PlayerAt(new(-4336, -8614), RIGHT);
                CameraAt(new(-4440, -8600));
                Face([player, pig], DOWN);
                break;
            case EVENT_UMI_TALK:
                PlayerAt(UmisPlace + new Vector2(0, 30), RIGHT, distance: 110);
                Face(NpcOf(UMI_ID), DOWN);
                CameraAt(UmisPlace + new Vector2(-20, -60));
                wave = Put("wave-wash", WaterLine).OnLayer(MapLayer.FISH).Faded(0);
                break;
            case EVENT_NPC_KEN: Tilt(NpcOf(KEN_ID), 90, 0.3f); break;
            case EVENT_NPC_POD:
                // The sandals hang in a row from x -130 to 74, 34 apart, measured from Pod. Their
                // own position can be left at default because CarriedBy gives the offset.
                for (int i = 0; i < 7; i++) Put("lone-sandal", default).CarriedBy(NpcOf(POD_ID), new(-130 + i * 34, -190)).Scaled(0.6f);
                break;
            case EVENT_POD_SHIP: Sit(NpcOf(POD_ID)); break;
            case EVENT_POD_WAIT: Put("perched-gull", default).CarriedBy(NpcOf(POD_ID), new(0, 62)).Raised(100).Faded(0).Fade(1, 0.3f); break;
            case EVENT_BLACK_BLOCK:
                PlayerAt(new(-3575, -8920), RIGHT);
                // Reads the player's position, so it has to follow PlayerAt.
                MakeRoom(player.GetPos());
                // Switched off for the length of the scene; OnEnd switches it on again.
                Spot(EVENT_BLACK_BLOCK, false);
                Sunbathes(MONDAY_ID, -3390, -8890);
                Sunbathes(TUESDAY_ID, -3400, -8980);
                break;
            case EVENT_CAR_BLOCK:
                PlayerAt(new(-3575, -8920), RIGHT);
                MakeRoom(new(-3400, -8950));
                Npc(WEDNESDAY_ID, -3270, -9010, LEFT);
                CameraAt(new(-3250, -8950));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_TETRA_REPORT, 0):
                Npc(TETRA_ID, -7220, -7000, DOWN);
                Npc(UMI_ID, -7060, -7130, DOWN);
                Npc(KEN_ID, -6990, -7130, DOWN);
                // Takes off the beach skins that OnWait gave the three. Sio, who is not in this
                // scene, changes back when the event ends.
                foreach (int id in (int[])[UMI_ID, TETRA_ID, KEN_ID]) OwnSkin(id);
                CameraTo(new(-7150, -7100), blended: true);
                Face(pig, UP);
                Face(player, UP);
                break;
            case (EVENT_TETRA_REPORT, 1):
                Sound(GAME_DEF.SE_35_SHIP);
                Point(EventType.OBSTACLE, StorySpot.Ferry, false);
                world.EventCameraFocusReset(false, true);
                Offstage(TETRA_ID, UMI_ID, KEN_ID);
                // The ferry covers 1050 to the left in 7 seconds, which at a linear ease is an
                // even 150 a second.
                Put("holiday-ferry", new(-7250, -6800)).Move(new(-8300, -6700), 7).Ease(Ease.Linear);
                break;
            case (EVENT_HL_TALK, 0):
                Npc(ANKE_ID, -3903.9f, -8476.4f, DOWN);
                Npc(ETO_ID, -3850, -8461.9f, DOWN);
                Crowd(townsfolk);
                // The two are told to sit no longer, since they stand in the crowd here; OnEnd
                // seats them again. This follows Crowd, which places the figures that NpcOf looks
                // up.
                Sit(NpcOf(Purin), false);
                Sit(NpcOf(Zeri), false);
                PlayerAt(new(-3895.8f, -8776.1f), UP);
                Npc(POD_ID, -3780.7f, -8776.1f, UP);
                Put("snack-table", new(-4075, -8690));
                CameraAt(new(-3900, -8660));
                break;
            case (EVENT_HL_TALK, 1):
                Offstage(townsfolk.Select(actor => actor.Npc));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "waveComes":
                wave?.Fade(1, 0.4f);
                wave?.Move(WaterLine + new Vector2(0, 75), 0.8f);
                WalkBack(NpcOf(UMI_ID), UmisPlace + new Vector2(0, 55), 0.6f);
                break;
            case "waveGoes":
                // The fade takes as long as the slide, so the wave is gone just as it is back on
                // its line. It is hidden and not taken away, so that "waveComes" can bring it
                // again.
                wave?.Fade(0, 0.8f);
                wave?.Move(WaterLine, 0.8f);
                Walk(NpcOf(UMI_ID), UmisPlace, 0.6f);
                break;
            case "hatLifts": hat?.Rise(62, 0.5f); break;
            case "sandShipFalls": sandShip?.Shows("sand-ship-fallen"); break;
            case "podStays":
                Npc(POD_ID, -7090, -7580, LEFT);
                Put("thing/suitcase", new(-7140, -7640));
                Face([player, pig], RIGHT);
                break;
            case "clocks":
                // The prop goes by the item's number, written as text. Each clock is tied to its
                // bearer, so it also goes along when "late" makes them jump.
                foreach (var actor in townsfolk) Put($"{ITEM_PIPO}", default).Scaled(0.35f).CarriedBy(NpcOf(actor.Npc), new(26, -6)).Raised(40);
                break;
            case "late": Jump(All(townsfolk), 1); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            // Measured from where the player stands at the end, not from a fixed place, so it fits
            // wherever the player was stopped.
            case EVENT_ICE_SEA_BLOCK: PlayerAt(player.GetPos(), DOWN, distance: -100); break;
            case EVENT_UMI_TALK: Give(ITEM_KAIGARA); break;
            case EVENT_SIO_TALK: Give(ITEM_NAMAKO); break;
            case EVENT_TETRA_REPORT: OwnSkin(SIO_ID); break;
            case EVENT_HL_TALK:
                Sit(NpcOf(Purin));
                Sit(NpcOf(Zeri));
                break;
            case EVENT_NPC_KEN: Tilt(NpcOf(KEN_ID), 0, 0.3f); break;
            case EVENT_BLACK_BLOCK:
                // Takes back the 90 degrees that Sunbathes gave the two.
                Each(All(MONDAY_ID, TUESDAY_ID), suit => Tilt(suit, 0, 0));
                Spot(EVENT_BLACK_BLOCK, true);
                // Both blocks end with the player on the same spot, turned LEFT, away from what is
                // in the way. A C# case cannot fall through, hence the jump.
                goto case EVENT_CAR_BLOCK;
            case EVENT_CAR_BLOCK: PlayerAt(new(-3575, -8920), LEFT); break;
        }
    }

    /// <summary>What the friends have brought. It stays for as long as their holiday.</summary>
    void FurnishBeach()
    {
        // Kept in the field because the cue "sandShipFalls" changes its picture later; the other
        // pieces are not touched again.
        sandShip = PutIn(OUTSIDE, "sand-ship", new(-6680, -9770));
        PutIn(OUTSIDE, "beach-towel", new(-7146, -8495)).OnLayer(MapLayer.FISH);
        PutIn(OUTSIDE, "beach-towel", new(-6530, -9850)).OnLayer(MapLayer.FISH);
        PutIn(OUTSIDE, "thing/parasol f=#F4695B", new(-6820, -9090));
    }

    /// <summary>
    /// Sends a suit that already stands in the scene to its new place in 2 seconds. The facing is
    /// set after Walk, so that DOWN is the last one asked for.
    /// </summary>
    void ShadeSio(int suit, Vector2 place)
    {
        Walk(NpcOf(suit), place, 2);
        NpcOf(suit)?.SetDirection(DOWN, 0);
    }

    /// <summary>
    /// Lays a suit on a towel. The towel goes on the FISH layer 10 lower than the suit, so Monday
    /// at (-3390, -8890) has it at (-3390, -8900). The tilt takes no time, so the suit is lying
    /// from the start.
    /// </summary>
    void Sunbathes(int suit, float x, float y)
    {
        Put("beach-towel", new(x, y - 10)).OnLayer(MapLayer.FISH);
        Npc(suit, x, y, DOWN);
        Tilt(NpcOf(suit), 90, 0);
    }
}
