using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 10: Sio keeps a shop and learns what change is, while one man has reserved every fish of the cape.</summary>
public sealed class MAIN_10_EVENT : Stage
{
    const int EVENT_SHOP = 11001, EVENT_WARUOZI_1 = 11011, EVENT_TURI_START = 11021, EVENT_ZAKO = 11022, EVENT_NUSHI = 11031, EVENT_WARUOZI_2 = 11041;
    const int EVENT_SIO = 11051, EVENT_ROD = 11061;
    const int EVENT_NPC_SIO_1 = 11071, EVENT_NPC_SIO_2 = 11072, EVENT_NPC_SIO_3 = 11073, EVENT_BLOCK_1 = 11081, EVENT_BLOCK_5 = 11085, SHOP_CLOSE = 11091;
    const int NORMAL1_SPAWNER_ID = 34, NORMAL2_SPAWNER_ID = 35, ZAKO_SPAWNER_ID = 205, NUSHI_SPAWNER_ID = 206, EVENT_NUSHI_ID = 905;
    const int KURIHUKU_13 = MONDAY_ID, KURIHUKU_14 = TUESDAY_ID, KURIHUKU_15 = WEDNESDAY_ID, WARUOZI_ID = 24;
    const int SHOP_ID = 6, ROD_ID = StoryItem.FriendRod, PRESENT_ID = StoryItem.SioCookie, CAR_ID = 11051;

    const string TaggedSardine = "予約ずみのイワシa";

    /// <summary>Where player and pig talk to the man who has reserved the sea.</summary>
    static readonly Vector2 besideTheWatchman = new(-8685, -365);

    static readonly Vector2[] gullPlaces = [new(-7880, 1600), new(-7800, 1545), new(-7570, 1600), new(-7850, 1830)];

    /// <summary>The car, while it is shown.</summary>
    TouchEvent? m_car;

    Prop? priceBoard, rodOnShow, receipt, bookedGull, hugeTag, lordInHisHands;
    Prop[] gulls = [];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_SHOP: SioBeforeHerShop(); break;
            case EVENT_ZAKO: OpenOnly(ZAKO_SPAWNER_ID); break;
            case EVENT_NUSHI: OpenOnly(NUSHI_SPAWNER_ID); break;
            case EVENT_NPC_SIO_1 or EVENT_NPC_SIO_2 or EVENT_NPC_SIO_3:
                Sit(NpcOf(SIO_ID));
                if (eventID != EVENT_NPC_SIO_1) gulls = [.. gullPlaces.Select(place => PutIn(OUTSIDE, "gull", place))];
                break;
            case EVENT_ROD: rodOnShow = PutIn(OUTSIDE, "rod-on-a-stand", new(-7880, 2160)); break;
            case SHOP_CLOSE:
                Enable(EventType.SHOP, SHOP_ID, false);
                priceBoard = PutIn(OUTSIDE, "price-board", new(-7840, 1690));
                break;
        }
    }

    public override void Destroy() => CarLeaves();

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_SHOP:
                PlayerAt(new(-7712, 1639), UP);
                SioBeforeHerShop();
                break;
            case EVENT_WARUOZI_1:
                Npc(WARUOZI_ID, -8778, -361, DOWN);
                PlayerAt(new(-8451, 571), DOWN);
                Spawner(ZAKO_SPAWNER_ID, ACTIVE);
                Spawners(INACTIVE, NORMAL1_SPAWNER_ID, NORMAL2_SPAWNER_ID);
                break;
            case EVENT_TURI_START:
                PlayerAt(besideTheWatchman, LEFT, pig: 0);
                PigAt(besideTheWatchman + new Vector2(70, -40), LEFT);
                Npc(WARUOZI_ID, -8778, -361, LEFT);
                Put(TaggedSardine, new(-9095, -395)).Scaled(0.8f);
                bookedGull = Put("gull", new(-8862, -420)).Mirrored();
                CameraTo(new(-8880, -350), blended: true);
                break;
            case EVENT_ZAKO:
                Spawner(ZAKO_SPAWNER_ID, INACTIVE);
                Put(TaggedSardine, player.GetPos() + new Vector2(0, 115)).Scaled(0.8f).OnLayer(MapLayer.FRONT);
                break;
            case EVENT_NUSHI:
                PlayerAt(new(-6718, 1049), DOWN);
                Spawner(NUSHI_SPAWNER_ID, INACTIVE);
                PutLord(EVENT_NUSHI_ID, new(-6700, 925)).Scaled(0.6f);
                break;
            case EVENT_WARUOZI_2:
                PlayerAt(new(-8851, 595), UP);
                Npc(WARUOZI_ID, -8700, 610, LEFT);
                break;
            case EVENT_SIO:
                SioBeforeHerShop();
                PlayerAt(new(-7712, 1727), UP, distance: 100);
                break;
            case EVENT_ROD:
                PlayerAt(new(-7871, 2249), DOWN, distance: 100);
                Lend(rod: ROD_ID);
                MakeRoom(new(-7871, 2249));
                Npc(SIO_ID, -7990, 2270, RIGHT);
                break;
            case EVENT_NPC_SIO_3: Npc(NAT_ID, -7760, 1790, DOWN); break;
            case >= EVENT_BLOCK_1 and < EVENT_BLOCK_5: GuardComes(MONDAY_ID + eventID - EVENT_BLOCK_1); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_ZAKO, _):
                Run(FlashAndFadeIn(() =>
                {
                    Spawner(NUSHI_SPAWNER_ID, ACTIVE);
                    hugeTag = Put("tag-like-a-futon", player.GetPos() + new Vector2(190, 30)).Scaled(0.85f).OnLayer(MapLayer.FISH);
                }));
                break;
            case (EVENT_WARUOZI_2, 0): Run(BossReveal(new(-8851, 600), EVENT_NUSHI_ID)); break;
            case (EVENT_WARUOZI_2, 1):
                lordInHisHands?.Fade(0, 1);
                Run(BossHide());
                break;
            case (EVENT_SIO, 0):
                Npc(NAT_ID, -7759, 1772, RIGHT);
                Npc(KURIHUKU_13, -7860, 1772, RIGHT);
                Npc(KURIHUKU_14, -7860, 1705, RIGHT);
                Npc(KURIHUKU_15, -7860, 1640, RIGHT);
                m_car = PointOf(EventType.AREA, CAR_ID);
                m_car?.SetActive(true);
                priceBoard?.TakeAway();
                TakeAway(gulls);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "leap": Run(TaggedFishLeaps()); break;
            case "booked": Put("price-tag", default).CarriedBy(NpcOf(WARUOZI_ID), new(-64, -40)).Raised(60); break;
            case "swimsEast": hugeTag?.Move(hugeTag.Object.World + new Vector2(420, 0), 4); break;
            case "fits":
                Run(direction.EndShineNushi(0.4f));
                lordInHisHands = PutLord(EVENT_NUSHI_ID, default).Scaled(0.2f).CarriedBy(NpcOf(WARUOZI_ID), new(0, -26)).Raised(60).Faded(0);
                lordInHisHands.Fade(1, 0.4f);
                break;
            case "rod": RodImage(NpcOf(WARUOZI_ID), user.systemData.GetRodSkinID()); break;
            case "receipt": receipt = Put("receipt-with-thumb", new(-8010, 2335)).OnLayer(MapLayer.FRONT); break;
            case "thumbSlips": receipt?.Shows("receipt"); break;
            case "receiptAway": receipt?.TakeAway(); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        CarLeaves();
        switch (eventID)
        {
            case EVENT_NUSHI:
                Spawner(NUSHI_SPAWNER_ID, INACTIVE);
                Spawners(NONE, NORMAL1_SPAWNER_ID, NORMAL2_SPAWNER_ID);
                break;
            case EVENT_SIO:
                Give(PRESENT_ID);
                Befriend(SIO_ID);
                Enable(EventType.SHOP, SHOP_ID, true);
                break;
            case EVENT_ROD:
                GiveBack();
                rodOnShow?.TakeAway();
                break;
            case EVENT_WARUOZI_2: Rod(NpcOf(WARUOZI_ID), false); break;
            case >= EVENT_BLOCK_1 and <= EVENT_BLOCK_5: PlayerAt(new(-6700, -3000), UP); break;
        }
    }

    void SioBeforeHerShop() => Npc(SIO_ID, -7712, 1727, DOWN);

    /// <summary>Opens and marks one fishing spot, and shuts the cape's two ordinary ones.</summary>
    void OpenOnly(int spawner)
    {
        MarkedSpawner(spawner, ACTIVE);
        Spawners(INACTIVE, NORMAL1_SPAWNER_ID, NORMAL2_SPAWNER_ID);
    }

    void CarLeaves()
    {
        m_car?.SetActive(false);
        m_car = null;
    }

    /// <summary>The guard of the day bars the way south, in a swim ring since one comes by boat.</summary>
    void GuardComes(int guard)
    {
        var place = player.GetPos() + new Vector2(150, 0);
        Npc(guard, place.X, place.Y, LEFT);
        Put("swim-ring", place - new Vector2(0, 46));
    }

    IEnumerator<Wait> TaggedFishLeaps()
    {
        var fish = Put(TaggedSardine, new(-7510, 2030)).Scaled(0.8f).OnLayer(MapLayer.FRONT);
        yield return fish.Rise(70, 0.4f);
        yield return 1.6f;
        fish.Fade(0, 0.4f);
        fish.Rise(-70, 0.4f);
    }
}
