/*
 * Serves many small map events from one class, with the event number cast to MobEvent to choose
 * the case. Plain finds need only a row in REWARD, which OnEnd gives out. Milk, eggs and cookies
 * take another way: GetMessageBranch harvests the spot and picks the branch of the talk, and
 * Harvest leaves the item in m_itemID for OnMark to show. Two more events give their item at a
 * mark through Find, which also clears the event. The rest is staging: seats, tea, rod pictures, a
 * wagon and a change of place.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using Game.Save;

namespace Game.Story;

/// <summary>What islanders and things on the map have for the player: finds, chests, milk and cookies, and a few small scenes.</summary>
public sealed class MOB_EVENT : Stage
{
    /// <summary>
    /// The values are the event numbers themselves, since the callbacks cast their int straight to
    /// this type. A number without a name here is still a valid value and simply matches no case.
    /// </summary>
    public enum MobEvent
    {
        SHELL = 1, MILK = 82, EGG = 85, BOTTLE_MAIL = 88, DONADONA = 95, POCKET_MONEY = 116, COOKIE = 196, SUZU_6 = 446, EventCookie = 688,
        EventTalkKuro = 707, TETRA_CHEST = 1036, KOMEDAWARA = 1067, MILK_TANK = 1071, SCRAP = 1072, TURI_ESA_CHEST = 1103,
        SIPPAI_RYORI_CHEST = 1107, TURI_ESA_EVENT = 1120, URA_EVENT = 1127, POST = 1135, UPDATE_2 = 1142, UPDATE_3 = 1143, TURI_ESA_TANSU = 1208,
        UZU_1 = 1301, NAMAKO_1 = 1321, NAMAKO_2 = 1322, NAMAKO_3 = 1336, NAMAKO_4 = 1344, NAMAKO_5 = 1346, SUZU_1 = 1348, SUZU_2 = 1378,
        SUZU_3 = 1403, SUZU_4 = 1405, SUZU_5 = 1409, KOGA_1 = 1429, KOGA_2 = 1432, KOGA_3 = 1433, POKA_1 = 1442, POKA_2 = 1443, POKA_3 = 1446,
        /// <summary>
        /// Names without a number count on from the one before: EventCheck2 is 1628 and EventCheck8
        /// is 1634. A name put in between would shift those after it, up to the next explicit
        /// number.
        /// </summary>
        NAMAKO_6 = 1456, EventCheck1 = 1627, EventCheck2, EventCheck3, EventCheck4, EventCheck5, EventCheck6, EventCheck7, EventCheck8,
        EventCheck10 = 1636, EventCheck11, EventCheck14 = 1640, EventRound1 = 1646, EventRound2, EventRound3, EventRound4, EventRound5,
        EventRound6, EventRound7, EventTalkUmiEd = 6093, EventTalkSio62 = 6098, EventTalkSio62Loop, EventTalkSioEd, EventTalkSioEdLoop,
        EventTalkPodEd = 6104, EventTalkPodEdLoop, EventTalkKal = 6131,
    }

    const int HARVEST_MILK = 2001, HARVEST_EGG = 2002, HARVEST_COOKIE = 2003, HARVESTED = 3;
    const int SIPPAI_RYORI_ID = 431, BUTTON_ID = 451, BalloonRodID3 = 3233, BalloonRodID4 = 3234, BalloonRodID5 = 3235;
    const int SIO = NpcManager.SIO_ID, POD = NpcManager.POD_ID, NpcKal = StoryCast.Kal;
    const string SkinIdDress = Skins.KalInDress;

    /// <summary>What the player finds or gets: it is his when the event ends.</summary>
    static readonly Dictionary<MobEvent, (int Item, int Count)> REWARD = new()
    {
        [MobEvent.SHELL] = (1046, 1),
        [MobEvent.BOTTLE_MAIL] = (1048, 1),
        [MobEvent.POCKET_MONEY] = (1051, 1),
        [MobEvent.TETRA_CHEST] = (215, 1),
        [MobEvent.KOMEDAWARA] = (1019, 1),
        [MobEvent.MILK_TANK] = (1013, 1),
        [MobEvent.SCRAP] = (1055, 1),
        [MobEvent.TURI_ESA_CHEST] = (207, 1),
        [MobEvent.TURI_ESA_EVENT] = (207, 1),
        [MobEvent.URA_EVENT] = (207, 1),
        [MobEvent.POST] = (405, 1),
        [MobEvent.EventTalkKuro] = (228, 1),
        [MobEvent.TURI_ESA_TANSU] = (207, 1),
        [MobEvent.UZU_1] = (207, 1),
        [MobEvent.SUZU_1] = (215, 1),
        [MobEvent.SUZU_2] = (1055, 1),
        [MobEvent.SUZU_3] = (207, 1),
        [MobEvent.SUZU_4] = (215, 1),
        [MobEvent.SUZU_5] = (210, 1),
        [MobEvent.KOGA_1] = (416, 1),
        [MobEvent.KOGA_2] = (207, 1),
        [MobEvent.KOGA_3] = (215, 1),
        [MobEvent.POKA_1] = (210, 1),
        [MobEvent.POKA_2] = (215, 1),
        [MobEvent.POKA_3] = (201, 1),
        [MobEvent.EventCheck1] = (228, 1),
        [MobEvent.EventCheck2] = (229, 1),
        [MobEvent.EventCheck3] = (229, 1),
        [MobEvent.EventCheck4] = (216, 1),
        [MobEvent.EventCheck5] = (229, 1),
        [MobEvent.EventCheck6] = (224, 1),
        [MobEvent.EventCheck7] = (219, 1),
        [MobEvent.EventCheck8] = (208, 2),
        [MobEvent.EventCheck10] = (1016, 3),
        [MobEvent.EventCheck11] = (1016, 3),
        [MobEvent.EventCheck14] = (224, 1),
        [MobEvent.EventRound1] = (1053, 1),
        [MobEvent.EventRound2] = (1053, 1),
        [MobEvent.EventRound3] = (1053, 1),
        [MobEvent.EventRound4] = (1053, 1),
        [MobEvent.EventRound5] = (1053, 1),
        [MobEvent.EventRound6] = (1053, 1),
        [MobEvent.EventRound7] = (1053, 1),
    };

    /// <summary>What a harvest gave, until the conversation shows it; -1: nothing.</summary>
    int m_itemID = -1;

    protected override void OnWait(int eventID)
    {
        // Called here and in OnStart, so that the character sits both while the event waits and
        // while it plays.
        SitDown(eventID);
        switch ((MobEvent)eventID)
        {
            // For these events the event number is also the number of the NPC who shows the rod.
            case MobEvent.NAMAKO_1 or MobEvent.NAMAKO_2: RodImage(NpcOf(eventID), BalloonRodID4); break;
            case MobEvent.NAMAKO_3 or MobEvent.NAMAKO_4: RodImage(NpcOf(eventID), BalloonRodID3); break;
            case MobEvent.NAMAKO_5 or MobEvent.NAMAKO_6: RodImage(NpcOf(eventID), BalloonRodID5); break;
            case MobEvent.EventTalkKal:
                Skin(NpcKal, SkinIdDress);
                StaysSeated(NpcKal);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        SitDown(eventID);
        // The pattern takes both event names together before the && is applied, so for either one
        // the tea is put down only if the character is there; it stands 62 to the left of him.
        if ((MobEvent)eventID is MobEvent.EventTalkSio62 or MobEvent.EventTalkSio62Loop && NpcOf(SIO) is { } sio)
            Put("tea-for-two", sio.GetPos() + new Vector2(-62, -40));
    }

    /// <summary>2 when the milk, eggs or cookies are ready, and have been given; else 1.</summary>
    public override int GetMessageBranch() => HarvestOf(m_nowEventID) is { } spot ? Harvest(spot, isShown: spot != HARVEST_COOKIE) : 1;

    /// <summary>The harvest that an event gives; null for all but the cow, the hen and the bushes with cookies.</summary>
    public static int? HarvestOf(int eventID) => (MobEvent)eventID switch
    {
        MobEvent.MILK => HARVEST_MILK,
        MobEvent.EGG => HARVEST_EGG,
        MobEvent.COOKIE or MobEvent.EventCookie => HARVEST_COOKIE,
        _ => null,
    };

    protected override void OnMark(int eventID, int mark)
    {
        switch ((MobEvent)eventID, mark)
        {
            // Shows the item Harvest has noted, then sets the field back to -1 so that it is not
            // shown again. Cookies have no case here, because Harvest is told not to note them.
            case (MobEvent.MILK or MobEvent.EGG, _):
                world.InsertItemMessage(m_itemID, HARVESTED, 1);
                m_itemID = -1;
                screen.UpdateMinimapIcon();
                break;
            case (MobEvent.DONADONA, 0):
                // The camera move is not waited for, so the wagon sets off at once; mark 1 brings
                // the camera back.
                CameraTo(new(5729, 3678));
                CalfLeaves();
                break;
            case (MobEvent.DONADONA, 1): CameraBack(); break;
            // This event and the next have no row in REWARD, so OnEnd does not give a second item.
            // The item comes only if the talk reaches the mark.
            case (MobEvent.SUZU_6, _): Find(BUTTON_ID); break;
            case (MobEvent.SIPPAI_RYORI_CHEST, _): Find(SIPPAI_RYORI_ID); break;
            case (MobEvent.EventTalkUmiEd, _): world.ZukanCompletePopOpen(); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        // Events without a row give nothing here. Harvests must stay out of the table, since their
        // item is in the bag before the talk ends. EventCheck8 shows the count at work: item 208,
        // twice.
        if (REWARD.TryGetValue((MobEvent)eventID, out var reward)) Give(reward.Item, reward.Count);
        switch ((MobEvent)eventID)
        {
            case MobEvent.UPDATE_3: PlayerAt(new(-3400, -8920), LEFT); break;
            case MobEvent.UPDATE_2: PlayerAt(new(-4800, -10000), LEFT); break;
        }
    }

    /// <summary>The calf rides off in a wagon, up the meadow.</summary>
    void CalfLeaves()
    {
        Vector2 start = new(5690, 3590), way = new(20, 330), seat = new(0, 42);
        // Calf and wagon share the same way and the same time, so the calf keeps its 42 of
        // distance all along: it goes from (5690, 3632) to (5710, 3962), the wagon from (5690,
        // 3590) to (5710, 3920).
        Put("prop/calf", start + seat).Scaled(0.8f).Move(start + seat + way, 5);
        Put("prop/wagon", start).Move(start + way, 5);
    }

    void SitDown(int eventID)
    {
        // A range over numbers, 6098 to 6101, which covers the four EventTalkSio names because
        // they follow one another without a gap.
        if ((MobEvent)eventID is >= MobEvent.EventTalkSio62 and <= MobEvent.EventTalkSioEdLoop) StaysSeated(SIO);
        if ((MobEvent)eventID is MobEvent.EventTalkPodEd or MobEvent.EventTalkPodEdLoop) StaysSeated(POD);
    }

    /// <summary>Harvests a spot. Answers 2 when there was something, which then is in the bag; else 1.</summary>
    int Harvest(int spot, bool isShown)
    {
        // GetMessageBranch calls this, so merely asking for the branch already picks the harvest.
        // If the spot is not ready, the || stops before PickupHarvest and nothing is taken. A null
        // or empty result also answers 1; from a longer one only the first item is used.
        if (!user.harvestData.IsPick(spot, UserHarvestData.HarvestType.HAVEST) || user.PickupHarvest(spot) is not [var item, ..]) return 1;
        if (isShown) m_itemID = item;
        return 2;
    }

    /// <summary>Gives what was found, and ends the event for good.</summary>
    void Find(int item)
    {
        // Set only here, so the event is cleared by the find itself and not by the talk having
        // begun.
        world.IsEventClear = true;
        Give(item);
    }
}
