/*
 * Stages the side quests around the one who asks: tables say which props, guests and gifts belong
 * to a quest, and the methods put them in and take them away. SetOutThings serves a quest that is
 * merely open. When a step begins, SetScene notes giverAt, from which nearly all later places are
 * counted, then calls the guests and, for the thanks, shows the gift. OnCue follows the cues in
 * the lines, first through the tables and then through its switch. ClearScene ends the step. The
 * props in shown, gift, radar, hat and night are kept so that a later cue can reach what an
 * earlier one put in.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.Event.Message;
using Game.World;
using static Game.Story.StoryCast;
using static Game.Story.SUB_1_EVENT.SubEvent;

namespace Game.Story;

// What the lines of the side quests speak of. Tables name a quest by its thanks, and count places from the feet of whoever asks.
public sealed partial class SUB_1_EVENT
{
    /// <param name="From">The cue that brings it; none: it stands there as long as the quest is open.</param>
    /// <param name="Until">The cue that takes it away.</param>
    /// <param name="Lift">It is held or lies on something: it is drawn as if it stood so much lower.</param>
    readonly record struct Thing(string Picture, float X, float Y, string From = "", string Until = "", float Scale = 1, float Lift = 0);

    /// <param name="Cue">The cue at which he walks in; none: he is there when the scene begins.</param>
    readonly record struct Guest(int Npc, float X, float Y, Direction Facing = DOWN, string Cue = "", bool Sits = false);

    /// <summary>
    /// Enter and More reach the tables through OnCue, whereas SetScene itself passes Thanks to
    /// ShowThings when the step of the thanks begins.
    /// </summary>
    const string Enter = "enter", More = "more", Thanks = "thanks";

    const int
        Baker = StoryCast.Komugiko, Gardener = StoryCast.Mizuyari, Postwoman = StoryCast.Yubi, Tatami = 1023, Mate = StoryCast.Dog, Popo = 1094,
        Teacher = StoryCast.Chime, Ohaya = 2047,
        Copy = 138, Hochi = 140, Sero = 141;

    /// <summary>Islanders who stand in for the nameless people of these scenes.</summary>
    const int Sister = 1584, Granny = 1585, Girl = 1586;

    /// <summary>
    /// The first and the last are offsets to be added to the giver's position; the two between them
    /// are places on the map in their own right.
    /// </summary>
    static readonly Vector2 feet = new(0, -44), radarLies = new(1184, -332), underCookieTree = new(2395, -2345), seaBehindTheBoat = new(-150, 470);

    /// <summary>
    /// One array can serve three quests because shown is keyed by quest as well as by thing, so
    /// each quest has a glass of its own.
    /// </summary>
    static readonly Thing[] parfait = [new("tall-parfait-glass", -72, -5)];

    /// <summary>
    /// A thing with the same cue for its coming as another has for its going takes that one's
    /// place: in ODAYAKA_1_CLEAR "legs" removes the empty pot at (70, -10) and puts the walking pot
    /// there. Things are compared by value, so two entries of one quest must differ in something,
    /// or the second would count as already shown. The order within a quest matters where the cue
    /// "roll" is used, since it shakes the first entry.
    /// </summary>
    static readonly Dictionary<SubEvent, Thing[]> things = new()
    {
        [FUGU_4_CLEAR] = [new("white-letter", -34, 14, "letter", Scale: 0.7f, Lift: 30)],
        [FUGU_5_CLEAR] = [new("white-letter", -34, 14, "letter", Scale: 0.7f, Lift: 30)],
        [FUGU_6_CLEAR] = [new("two-rulers", 45, 45, Scale: 0.8f)],
        [RADER_CLEAR] = [new("area-20022", 62, 10, "window"), new("slippers-afloat", 40, 400, "slippers")],
        [SIOKAZE_1_CLEAR] = [new("fishbowl", 72, 45)],
        [SIOKAZE_2_CLEAR] = [new("shopping-basket", -26, 6, Scale: 0.7f, Lift: 30)],
        [SOYOKAZE_1_CLEAR] = [new("loaf", 80, -10, "bread")],
        [ODAYAKA_1_CLEAR] =
        [
            new("empty-pot", 70, -10, Until: "legs"), new("walking-pot", 70, -10, "legs"), new("empty-pot", 120, 0), new("empty-pot", 170, -10),
        ],
        [SOYOKAZE_PARK_2_CLEAR] = [new("prop/picnic-table", 105, 10, "table", Scale: 0.5f)],
        [ODAYAKA_2_CLEAR] =
        [
            new("empty-pot", 70, -10), new("empty-pot", 120, 0), new("blank-placard", 70, 22, Until: Thanks, Scale: 0.35f, Lift: 40),
            new("leaf-of-light", 70, 22, "leaf", "night", Lift: 50),
        ],
        [ODAYAKA_3_CLEAR] = [new("empty-pot", 70, -10), new("one-leaf", 74, 44, "leaf", Lift: 70)],
        [PAMANA_1_CLEAR] = [new("knotted-parcel", 62, -5, Thanks, "lunch"), new("lunch-boxes", 62, -5, "lunch")],
        [NAMI_2_CLEAR] = [new("room/luggage", 70, 5, Scale: 0.65f), new("school-paper", -48, -22, "passport", Scale: 0.8f)],
        [NAMI_4_CLEAR] = [new("picture-diary", 24, 12, Scale: 0.7f, Lift: 30)],
        [MIKAN_1_CLEAR] = [new("prop/orange", -100, 15, Scale: 0.85f)],
        [ThanksOf((int)BBQ)] = [new("grill", 4, -46)],
        [HARBOR_2_CLEAR] = [new("sardine-cake", 80, -5, "cake")],
        [HARBOR_4_CLEAR] = [new("name-tags", 109, 170, "tags")],
        [HARBOR_6_CLEAR] = [new("barnacle-boot", 62, -30)],
        [NAMI_3_CLEAR] = [new("folding-chair", 0, 6, Lift: -20), new("shopping-basket", -50, -14, "back", Scale: 0.8f)],
        [HARBOR_1_CLEAR] = [new("rope-bonds", 0, 22, Until: "untie", Scale: 0.8f, Lift: 30), new("prop/rope-coil", 0, -20, "untie")],
        [HABA_7_CLEAR] = [new("lying-barrel", 0, -4, Thanks, "out")],
        [ARABURU_1_CLEAR] = [new("nailed-boards", -155, 75, "boards", Lift: 60)],
        [ARABURU_2_CLEAR] = [new("steaming-kettle", -70, 190, "kettle", Lift: 200)],
        [ARABURU_3_CLEAR] =
        [
            new("small-shade", 0, 60, Until: "gull", Lift: 80), new("gull-overhead", 0, 210, Until: "gull"), new("perched-gull", 0, 100, "gull", Lift: 120),
        ],
        [ARABURU_4_CLEAR] = [new("tea-for-two", 64, 20, "tea")],
        [ARA_6_CLEAR] = [new("seven-cups", -220, -20), new("seven-cups", -210, -80)],
        [ARABURU_7_CLEAR] = [new("seven-cups", -220, -20)],
        [MOMO_N_1_CLEAR] = [new("feather-pole", -70, 0, Thanks), new("dandelion-seeds", 50, 130, "seeds", Lift: 140)],
        [MOMO_N_2_CLEAR] = [new("five-leaf-clovers", -90, -5)],
        [MOMO_N_3_CLEAR] = [new("kite-string", 64, 30, "string", "landing", Lift: 40)],
        [MOMO_N_4_CLEAR] =
        [
            new("dandelions", -200, -40, "field"), new("dandelions", 260, 70, "field"), new("dandelions", 30, -200, "field"),
            new("dandelions", 260, -50, "field"), new("dandelion-seeds", 50, 130, "seeds", Lift: 140), new("straw-hat", -60, 0),
        ],
        [HINYARI_1_CLEAR] =
        [
            new("ice-hole", 85, 0), new("tulip", 85, 4, Thanks, Lift: 30), new("ice-hole", 30, -55, "holes", Scale: 0.6f),
            new("ice-hole", 85, -70, "holes", Scale: 0.6f), new("ice-hole", -30, -45, "holes", Scale: 0.6f), new("ice-hole", 135, -85, "holes", Scale: 0.6f),
        ],
        [KAKIGORI_CLEAR] =
        [
            new("prop/cart sign=ice a=#4DB8F0", 125, 20), new("shaved-ice-brown", -34, 8, "brown", "blue", Lift: 30),
            new("shaved-ice-blue", -34, 8, "blue", Lift: 30),
        ],
        [OIKAZE_1_CLEAR] = [new("lunch-kettle", 62, -10), new("four-plates", 100, 74, Thanks)],
        [OIKAZE_2_CLEAR] = [new("lunch-kettle", 70, -50), new("401", 44, 26, "plate", Scale: 0.45f, Lift: 60)],
        [OIKAZE_4_CLEAR] = [new("school-paper", 32, 20, Thanks, Scale: 0.7f, Lift: 60)],
        [GOHAN_1_CLEAR] = [new("rice-bowl", 48, 0, "heap", Scale: 1.4f)],
        [OIKAZE_6_CLEAR] = [new("humming-book", 65, 0, Until: "quiet")],
        [TOKI_3_CLEAR] = [new("room/great-drum", -85, 10, Scale: 0.6f)],
        [PUME_1_CLEAR] = [new("tea-for-two", 150, -70, "tea")],
        [TOROPI_1_CLEAR] = parfait, [TOROPI_2_CLEAR] = parfait, [TOROPI_3_CLEAR] = parfait,
        [HL_4_CLEAR] = [new("room/desk-of-a-pupil", 62, -4, Scale: 0.8f)],
        [HUTA_1_CLEAR] = [new("rice-bowl", 30, -25, "rice"), new("rice-bowl", 75, -25, "rice")],
        [SUZUKAZE_6_CLEAR] = [new("basket-on-a-rope", 172, 385, "basket", "away", Scale: 0.7f)],
        [SUZUKAZE_7_CLEAR] = [new("burning-supper", -85, 0)],
        [SUZUKAZE_9_CLEAR] = [new("white-letter", -30, 20, Scale: 0.7f, Lift: 30)],
        [SUZUKAZE_11_CLEAR] = [new("rain-doll", 118, -8), new("open-umbrella", -70, 105, "open", Lift: 60)],
        [SUZUKAZE_13_CLEAR] = [new("folding-chair", -95, -65, "chairs"), new("folding-chair", 190, 140, "chairs"), new("folding-chair", 170, -50, "chairs")],
        [KOGA_2_CLEAR] = [new("prop/pillows", -110, 0)],
        [KOGA_3_CLEAR] = [new("spread-futon", 115, 0)],
        [KOGA_8_CLEAR] = [new("seven-alarm-clocks", -125, 10), new("blanket-blue", 0, 20, Scale: 0.9f, Lift: 20)],
        [POK_1_CLEAR] = [new("picture-diary", 26, 14, Scale: 0.7f, Lift: 30)],
    };

    static readonly Guest[] wife = [new(Popo, 85, 0)], herd = [new(Cow, -160, -5, RIGHT)];
    static readonly Guest[] neighbours = [new(ManInHat, -100, -20, RIGHT, Enter), new(Wife, -40, -95, UP, Enter), new(ManInGlasses, 40, -105, UP, Enter)];

    /// <summary>
    /// Unlike things, guests are counted from the giver's position itself, without the offset to
    /// the feet. A quest without an entry has no guests, but one whose lines use the cue "leave"
    /// needs an entry, because that cue indexes the table directly.
    /// </summary>
    static readonly Dictionary<SubEvent, Guest[]> guests = new()
    {
        [FUGU_7_CLEAR] = [new(Sister, 62, 10, LEFT, Enter)],
        [SIOKAZE_6_CLEAR] = [new(Tatami, 80, 20, LEFT)],
        [SOYOKAZE_4_CLEAR] = [new(Teikoku, 150, -40, LEFT), new(Gardener, 150, -150, LEFT)],
        [PAMANA_3_CLEAR] = [new(Wife, 235, 70, LEFT, Enter)],
        [HARBOR_3_CLEAR] = [new(ManInGlasses, -110, -30, RIGHT, Enter)],
        [NAMI_1_CLEAR] = [new(Kyou, -110, -20, RIGHT, Enter)],
        [HABA_7_CLEAR] = [new(Wife, 210, 0, LEFT, Enter)],
        [ARABURU_7_CLEAR] = neighbours,
        [MOMO_S_1_CLEAR] = herd, [MOMO_S_2_CLEAR] = herd, [MOMO_S_3_CLEAR] = herd, [MOMO_S_4_CLEAR] = herd,
        [MOMO_W_1_CLEAR] = [new(Mate, -210, -5, RIGHT)],
        [MOMO_W_2_CLEAR] = [new(Mate, -130, -5, RIGHT), new(Hoshiku, 150, -50, LEFT), new(Cow, 225, -20, LEFT)],
        [MOMO_W_3_CLEAR] = [new(Mate, -210, -5, RIGHT), new(Hoshiku, 150, -50, LEFT), new(Cow, 225, -20, LEFT)],
        [MOMO_N_1_CLEAR] = wife, [MOMO_N_3_CLEAR] = wife, [MOMO_N_4_CLEAR] = wife,
        [HINYARI_1_CLEAR] = [new(ManInHat, 170, 60, LEFT, Enter), new(Granny, 185, -30, LEFT, Enter), new(Girl, -105, 70, RIGHT, Enter)],
        [OIKAZE_2_CLEAR] = [new(Haihai, 85, 10, LEFT), new(Nande, 150, 10, LEFT), new(Kyoro, 215, 10, LEFT)],
        [OIKAZE_3_CLEAR] = [new(Coin, -120, -70, RIGHT), new(Haisuko, 90, 0, LEFT)],
        [OIKAZE_4_CLEAR] = [new(Teacher, -72, 5, RIGHT)],
        [ThanksOf((int)BBQ)] = [new(ManInHat, 115, -60, LEFT, Enter, Sits: true), new(Girl, -115, -60, RIGHT, More, Sits: true)],
        [PARAHA_1_CLEAR] = [new(ManInHat, 58, 45, LEFT, Enter), new(Wife, -45, 60, DOWN, More), new(Girl, 25, 85, DOWN, More)],
        [TOKI_3_CLEAR] = [new(Ohaya, 160, 20, LEFT, Enter)],
        [HUTA_1_CLEAR] = [new(Choki, 105, 0, LEFT), new(Paa, -105, -10, RIGHT)],
        [MUKA_2_CLEAR] = [new(Zero, -230, 10, RIGHT), new(Hochi, -165, 10, RIGHT), new(Copy, -100, 10, RIGHT)],
        [HL_4_CLEAR] = [new(Sero, -110, 0, RIGHT), new(Copy, -150, -80, RIGHT)],
        [SUZUKAZE_5_CLEAR] = [new(ManInHat, 170, 20, LEFT, Enter)],
        [SUZUKAZE_6_CLEAR] = [new(ManInGlasses, -85, -10, RIGHT, Enter), new(Girl, 85, -10, LEFT, Enter)],
        [SUZUKAZE_7_CLEAR] = [new(ManInHat, 170, -70, LEFT, Enter), new(Wife, 150, 130, DOWN, Enter), new(ManInGlasses, 200, 75, LEFT, Enter)],
        [SUZUKAZE_10_CLEAR] = [new(Granny, 0, -20, RIGHT, Enter)],
        [SUZUKAZE_13_CLEAR] = [new(ManInHat, -110, 10, RIGHT, Enter), new(Wife, 140, 130, LEFT, Enter), new(ManInGlasses, 220, -10, LEFT, Enter)],
    };

    /// <summary>Where that which was handed over is during the thanks, if not in a bucket or on the ground beside the two. Null: it is not seen.</summary>
    static readonly Dictionary<SubEvent, Vector2?> giftPlaces = new()
    {
        [SIOKAZE_1_CLEAR] = new(72, 89), [ODAYAKA_1_CLEAR] = new(70, 32), [ODAYAKA_2_CLEAR] = new(70, 28), [ODAYAKA_3_CLEAR] = new(70, 36),
        [MOMO_S_1_CLEAR] = new(-100, 0), [MOMO_S_2_CLEAR] = new(-100, 0), [MOMO_S_3_CLEAR] = new(-100, 0), [MOMO_S_4_CLEAR] = new(-100, 0),
        [MOMO_N_2_CLEAR] = new(70, 0), [UZU_7_CLEAR] = new(-60, -80), [KOGA_2_CLEAR] = new(0, 36), [KOGA_3_CLEAR] = new(120, 10),
        [SOYOKAZE_5_CLEAR] = new(-50, 40), [SUZUKAZE_12_CLEAR] = new(60, 0), [MUKA_4_CLEAR] = new(-55, 110), [HARBOR_1_CLEAR] = new(24, 18),
        [TOROPI_1_CLEAR] = new(-72, 85), [TOROPI_2_CLEAR] = new(-72, 52), [TOROPI_3_CLEAR] = new(-72, 28), [OIKAZE_3_CLEAR] = new(-40, 30),
        [OIKAZE_7_CLEAR] = new(95, -5), [HARBOR_6_CLEAR] = new(108, -30), [NAMI_1_CLEAR] = new(52, -5),
        [SOYOKAZE_1_CLEAR] = null, [SOYOKAZE_4_CLEAR] = null, [MOMO_N_1_CLEAR] = null, [MOMO_N_3_CLEAR] = null, [HUTA_1_CLEAR] = null,
        [KAKIGORI_CLEAR] = null, [ARABURU_1_CLEAR] = null, [ARA_6_CLEAR] = null, [SUZUKAZE_6_CLEAR] = null, [GOHAN_1_CLEAR] = null,
        [OIKAZE_1_CLEAR] = null, [OIKAZE_2_CLEAR] = null, [HARBOR_2_CLEAR] = null, [HARBOR_4_CLEAR] = null,
    };

    /// <summary>Where the bucket stands when its usual place is taken, or the lines name another.</summary>
    static readonly Dictionary<SubEvent, Vector2> bucketPlaces = new()
    {
        [NAMI_4_CLEAR] = new(40, -88), [PARAHA_1_CLEAR] = new(52, -12), [HARBOR_5_CLEAR] = new(-125, -25), [OIKAZE_4_CLEAR] = new(-72, -85),
        [OIKAZE_6_CLEAR] = new(70, -60), [TOKI_3_CLEAR] = new(-160, -10), [HL_4_CLEAR] = new(130, -45), [KOGA_7_CLEAR] = new(-105, 0),
        [SIOKAZE_5_CLEAR] = new(-15, -45), [ARABURU_2_CLEAR] = new(66, 20), [ARABURU_3_CLEAR] = new(66, 20), [ARA_5_CLEAR] = new(66, 20),
        [ARABURU_7_CLEAR] = new(66, 20), [SIOKAZE_4_CLEAR] = new(68, -5), [OIKAZE_5_CLEAR] = new(-72, 0),
    };

    /// <summary>
    /// Remembers the prop made for each table entry across the steps of a quest. Entries stay after
    /// their prop is taken away, so a reader has to check IsAlive and not just whether the key is
    /// there.
    /// </summary>
    readonly Dictionary<(SubEvent Quest, Thing Thing), Prop> shown = [];
    /// <summary>
    /// Null until a scene or cue puts one in; each field holds only the latest. Most cues pass over
    /// a missing prop without doing anything.
    /// </summary>
    Prop? gift, radar, hat, night;

    /// <summary>Where the one who asks has stood when the running step began.</summary>
    Vector2 giverAt;

    /// <summary>
    /// Worked out afresh from m_nowEventID at each reading, so that field must already hold the
    /// running event when SetScene or OnCue is called.
    /// </summary>
    SubEvent Quest => ThanksOf(m_nowEventID);

    /// <summary>
    /// A quest takes three ids in a row: request n, hand-over n + 1, thanks n + 2. The one that
    /// starts with KAKIGORI_START does not follow this count, so its thanks is named outright.
    /// </summary>
    static SubEvent ThanksOf(int eventID) => RequestOf(eventID) is KAKIGORI_START ? KAKIGORI_CLEAR : RequestOf(eventID) + 2;
    /// <summary>
    /// The id must have a row in the event table, since the callers read its fields without a null
    /// check.
    /// </summary>
    static EventParam Row(int eventID) => GameMasterData.Instance.eventData.GetEventData(eventID)!;

    /// <summary>The things that stand by whoever asks, for as long as his quest is open.</summary>
    void SetOutThings(int eventID)
    {
        var row = Row(eventID);
        // The place is read from the table, so the giver need not be on stage yet. Rows of indoor
        // areas count from the area's own origin, and INSIDE_POS turns that into a place in the
        // world.
        ShowThings(ThanksOf(eventID), "", row.areaID, row.areaID == OUTSIDE ? row.pos : row.pos + AreaManager.INSIDE_POS);
    }

    /// <summary>
    /// Does both halves of a cue for each thing of the quest: removes what ends with it and puts in
    /// what begins with it. The empty cue stands for the opening of the quest and brings the things
    /// that have no From.
    /// </summary>
    void ShowThings(SubEvent quest, string cue, int area, Vector2 giver)
    {
        foreach (var thing in things.GetValueOrDefault(quest, []))
        {
            // An empty Until means that no cue takes the thing away. Without the test for "" the
            // opening call would match those very things and remove them if they were already
            // there.
            if (cue != "" && thing.Until == cue) shown.GetValueOrDefault((quest, thing))?.TakeAway();
            // Keeps a repeated call from putting a second prop on top of a living one. A prop that
            // has been taken away is made anew, and replaces the old one under the same key.
            if (thing.From != cue || shown.GetValueOrDefault((quest, thing)) is { IsAlive: true }) continue;
            // Lift changes what covers what: a letter at y 14 with Lift 30 is drawn as if it stood
            // at -16, below the giver's feet and so in front of him. The folding chair at y 6 with
            // Lift -20 counts as 26 and comes behind.
            var prop = shown[(quest, thing)] = PutIn(area, thing.Picture, giver + feet + new Vector2(thing.X, thing.Y)).Scaled(thing.Scale).Raised(thing.Lift);
            // What a cue brings appears gradually before the player's eyes; what belongs to the
            // open quest is simply there.
            if (cue != "") prop.Faded(0).Fade(1, 0.4f);
        }
    }

    void SetScene(int eventID)
    {
        var row = Row(eventID);
        // This and the next line come before the check for a giver, so they also work for events
        // that have no NPC.
        if ((SubEvent)eventID is RADER_GET) radar = Put("area-20022", radarLies);
        if ((SubEvent)eventID is COOKIE) PlayerAt(underCookieTree, DOWN);
        // Without an NPC on stage there is nothing to count from, so the step gets no guests or
        // gift and giverAt keeps its former value.
        if (row.type is not EventData.EventType.NPC || NpcOf(row.targetID) is not { } giver) return;
        // Read once, before anybody moves: cues such as "pedals" and "inBed" put the giver
        // elsewhere, while the props and guests go on being counted from here. It is set even when
        // the row has no cinema mode, because cues use it too.
        giverAt = giver.GetPos();
        if (row.cinemaMode is EventData.CinemaMode.NONE) return;

        MakeRoom(giverAt, reach: 150);
        PigInFront();
        CallGuests("");
        // An entry in guests would bring the baker at every staged step of the quest, whoever is
        // being spoken to; this condition ties him to the postwoman.
        if (row.targetID == Postwoman && Quest is FUGU_4_CLEAR) Bring(new(Baker, 130, -60, LEFT));
        if ((SubEvent)eventID is PAMANA_1_START) Holds(giver, "knotted-parcel", new(26, -36)).Scaled(0.8f);
        // True only in the step of the thanks, whose id is the key of the tables. The lines below
        // rely on that, as eventID - 1 is then the hand-over.
        if ((SubEvent)eventID != Quest) return;
        ShowThings(Quest, Thanks, world.nowAreaID, giverAt);
        ShowGift(eventID - 1);
        if (Quest is HABA_7_CLEAR) Hide(giver);         // he is in the barrel
    }

    void CallGuests(string cue)
    {
        foreach (var guest in guests.GetValueOrDefault(Quest, []).Where(guest => guest.Cue == cue)) Bring(guest);
    }

    /// <summary>
    /// Puts a guest on stage and, if a cue called him, lets him walk the last bit to his place.
    /// Those who are there from the start, and those who sit, appear on the spot.
    /// </summary>
    void Bring(Guest guest)
    {
        const float steps = 50;
        var place = giverAt + new Vector2(guest.X, guest.Y);
        // He starts 50 behind his place as seen from the way he faces, so he walks in forwards. In
        // FUGU_7_CLEAR the guest faces LEFT at x 62: he appears at x 112 and walks left.
        var from = guest.Cue == "" || guest.Sits ? place : place - GameUtils.GetDirection(guest.Facing) * steps;
        // NpcIn wants a place within the area, but Walk below wants one in the world. Indoors the
        // two differ by INSIDE_POS, so only the starting point is converted.
        var inArea = world.IsOutSide ? from : from - AreaManager.INSIDE_POS;
        NpcIn(world.nowAreaID, guest.Npc, inArea.X, inArea.Y, guest.Facing);
        // Called for those who stand as well, so that somebody still seated from an earlier scene
        // gets up.
        Sit(NpcOf(guest.Npc), guest.Sits);
        if (from != place) Walk(NpcOf(guest.Npc), place, 0.5f);
    }

    /// <summary>What the step before has asked for: a fish in its bucket, or a thing.</summary>
    void ShowGift(int handOver)
    {
        // The widths are what the picture is scaled to, whatever its own size: a fish drawn 144
        // wide is put in at 72 / 144 = 0.5.
        const float fishWidth = 72, itemWidth = 44, aboveWater = 42;
        var master = GameMasterData.Instance;
        // Three cases have to be kept apart: no entry means the usual place, an entry with a place
        // overrides it, and an entry with null means that nothing is shown.
        bool hasOwnPlace = giftPlaces.TryGetValue(Quest, out var own);
        if (hasOwnPlace && own is null) return;
        // The gift is not listed anywhere in these tables: it is read from the lines of the
        // hand-over, whose event states name the fish or item to be passed. Without text for that
        // step nothing is put in. If several lines ask for something, all land on the same spot
        // and gift keeps the last.
        foreach (var wish in (master.textData.GetTextData(handOver)?.states ?? []).Select(line => MessageControl.GetEvent(line.eventState)))
        {
            if (wish.m_eventType is not (MessageControl.EventType.FISH_PASS or MessageControl.EventType.ITEM_PASS)) continue;
            bool isFish = wish.m_eventType is MessageControl.EventType.FISH_PASS;
            var picture = (isFish ? master.fishData.GetFishSprite(wish.m_id) : master.itemData.GetItemSprite(wish.m_id))!;
            // The quest's own place comes first, then its bucket place, then a default that keeps
            // clear of the pair: below them when the player looks left or right, as they then
            // stand side by side, and to the right when one stands above the other.
            var place = giverAt + feet + (own ?? bucketPlaces.GetValueOrDefault(Quest, player.direction is LEFT or RIGHT ? new(0, -70) : new(90, -10)));
            // A place in giftPlaces also means that a fish is shown without a bucket.
            bool isInBucket = isFish && !hasOwnPlace;
            if (isInBucket) Put("wide-bucket", place);
            // Over a bucket the fish sits 42 higher but is drawn as if at 42 - 70 = -28, so it
            // comes in front of the bucket instead of vanishing behind it.
            gift = Put(picture.Name, place + new Vector2(0, isInBucket ? aboveWater : 10)).Scaled((isFish ? fishWidth : itemWidth) / picture.Size.X).Raised(70);
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        // The tables are served before the switch, so one cue can do both: "gull" exchanges the
        // things in ARABURU_3_CLEAR and also fades the gift. A cue that is found in neither does
        // nothing.
        ShowThings(Quest, cue, world.nowAreaID, giverAt);
        CallGuests(cue);
        // Null when the event is not aimed at an NPC. The cues that write giver! count on there
        // being one.
        var giver = Row(eventID).type is EventData.EventType.NPC ? NpcOf(Row(eventID).targetID) : null;
        switch (cue)
        {
            case "hop" when gift is not null: Run(Hops(gift)); break;
            // Mirrors the picture from left to right; a second "turn" brings it back.
            case "turn": gift?.Object.Scale *= new Vector2(-1, 1); break;
            case "flip": gift?.Object.TurnTo(180, 0.4f); break;
            case "stand": gift?.Turned(-90); break;
            case "sit": gift?.Object.TurnTo(0, 0.6f); break;
            case "swell": gift?.Object.ScaleTo(gift.Object.Scale * new Vector2(1.3f, 1.9f), 1.5f); break;
            // Divides by the factors that "swell" multiplied with, from whatever size the gift has
            // by now. The old size therefore returns only if "swell" came before and has run to
            // its end.
            case "shrink": gift?.Object.ScaleTo(gift.Object.Scale / new Vector2(1.3f, 1.9f), 0.2f); break;
            case "gone" or "legs" or "gull": gift?.Fade(0, 0.4f); break;
            case "throw" when gift is not null: Run(gift.Toss(giverAt + seaBehindTheBoat, 160, 0.9f)); break;
            case "afloat":
                // The camera goes six tenths of the way, to (-90, 282) from the giver, while the
                // driftwood floats at the full (-150, 470); so the view lies between the two.
                CameraTo(giverAt + seaBehindTheBoat * 0.6f, blended: true);
                Put("prop/driftwood", giverAt + seaBehindTheBoat).Scaled(0.6f).Rise(6, 1).Ease(Ease.InOutSine).Swing();
                break;
            // Looks up the prop that the cue "legs" put in, so that cue must have been played
            // earlier in the quest.
            case "walk": shown[(Quest, things[Quest].First(thing => thing.From == "legs"))].Move(giverAt + new Vector2(130, -420), 6); break;
            case "taken": radar?.TakeAway(); break;
            case "leaf" when (SubEvent)eventID is COOKIE: Holds(pig, "one-leaf", new(4, 110)).Scaled(0.7f).Rise(-100, 1.2f); break;
            case "roll": shown[(Quest, things[Quest][0])].Object.Shake(1.2f, strength: 6, times: 8); break;
            case "out": Show(giver); break;
            // The gift lies where the giver stood until "back" shows him again and moves it to his
            // side, so the two cues belong together.
            case "trip":
                Hide(giver);
                gift?.At(giverAt + new Vector2(0, -8));
                break;
            case "back":
                Show(giver);
                gift?.At(giverAt + new Vector2(44, -36));
                break;
            case "vigil":
                // Only the pig is left to be seen. "morning" has to follow, as it shows both again
                // and takes the darkness away.
                Hide([giver!, player]);
                PigAt(giverAt + new Vector2(135, -20), LEFT);
                night = Night(giverAt).Faded(0.7f);
                break;
            case "morning":
                Show([giver!, player]);
                night?.TakeAway();
                break;
            case "hat": hat = Holds(giver, "straw-hat", new(0, 36)); break;
            case "bare": hat?.TakeAway(); break;
            case "right": Tilt(giver, -25, 0.3f); break;
            case "left": Tilt(giver, 25, 0.3f); break;
            case "fall": Tilt(giver, 80, 0.3f); break;
            case "upright": Tilt(giver, 0, 0.4f); break;
            case "pedals":
                Place(giver, In(215, 90), LEFT);
                PlayerAndPigAt(In(215, 2), LEFT, In(110, -20), RIGHT);
                Sit([giver!, player]);
                CameraAt(In(90, 60));
                break;
            case "lap": Walk(NpcOf(Mate), giverAt + new Vector2(-14, -10), 0.5f); break;
            case "pounce":
                // Counted from where the pig is now, since it need not stand at a fixed distance
                // from the giver; the other walks of Mate start from giverAt.
                Walk(NpcOf(Mate), pig.GetPos() + new Vector2(40, 16), 0.5f);
                Roll(pig, 1);
                break;
            case "half": Walk(NpcOf(Mate), giverAt + new Vector2(-150, -5), 0.4f); break;
            case "come": Walk(NpcOf(Mate), giverAt + new Vector2(-55, 15), 0.5f); break;
            // Takes the whole list of the quest, including any guest whose cue has not been
            // played.
            case "leave": Hide(All([.. guests[Quest].Select(guest => guest.Npc)])); break;
            case "dusk": Put("evening-light", giverAt).Scaled(80).OnLayer(MapLayer.FRONT).Faded(0).Fade(1, 1.5f); break;
            case "lamp":
                NightFalls();
                Lantern(giverAt + feet + new Vector2(118, -14));
                break;
            case "inBed":
                // under the umbrella that she always carries
                NightFalls();
                Place(giver, In(-211, -143), DOWN);
                // Lies 53 lower than the giver but on the front layer, so that it covers her.
                Put("blanket-blue", In(-211, -196)).Scaled(1.3f).OnLayer(MapLayer.FRONT);
                Glow(In(-211, -128)).Scaled(1.6f).Faded(0.25f);
                CameraAt(In(-60, -130));
                break;
            case "storm": Weather(AreaData.WeatherType.STORM, 1); break;
            case "calm": Weather(AreaData.WeatherType.NONE); break;
        }
    }

    /// <summary>
    /// The prop is stored before it begins to fade in, which lets "morning" remove it. Here
    /// darkness comes gradually from 0 to 0.75, while "vigil" has it at once.
    /// </summary>
    void NightFalls() => (night = Night(giverAt).Faded(0)).Fade(0.75f, 1);

    /// <summary>
    /// Each yield waits for one movement to end before the next begins. Two hops of 22 up and 22
    /// down leave the prop at the height where it started, after 4 × 0.18 = 0.72 in all.
    /// </summary>
    static IEnumerator<Wait> Hops(Prop prop)
    {
        for (int i = 0; i < 2; i++)
        {
            yield return prop.Rise(22, 0.18f).Ease(Ease.OutQuad);
            yield return prop.Rise(-22, 0.18f).Ease(Ease.InOutSine);
        }
    }

    /// <summary>
    /// Called for any step, but the things of the quest go only with its thanks or with BBQ; after
    /// a request they have to stay, because the quest is still open.
    /// </summary>
    void ClearScene(int eventID)
    {
        // Lets go of the reference only, so that cues of the next scene do not act on this gift.
        gift = null;
        // The player's seat and the weather would outlast the scene, so both are put right before
        // the return below can skip the rest.
        if ((SubEvent)eventID is SUZUKAZE_10_CLEAR) Sit(player, false);
        if ((SubEvent)eventID is ARABURU_7_START) Weather(AreaData.WeatherType.NONE, 1);
        if ((SubEvent)eventID != ThanksOf(eventID) && (SubEvent)eventID is not BBQ) return;
        // The entries themselves remain in shown; ShowThings sees that their props are no longer
        // alive and can put them in again.
        foreach (var (key, prop) in shown) if (key.Quest == ThanksOf(eventID)) prop.TakeAway();
    }
}
