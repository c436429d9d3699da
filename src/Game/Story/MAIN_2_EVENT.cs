using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 2: the pig solves its own crime, Tetra has lost three things, and Ken has lost his glasses.</summary>
public sealed class MAIN_2_EVENT : Stage
{
    const int
        EVENT_START = 10201, EVENT_SIO = 10203, EVENT_PARK = 10204, EVENT_TRASH_1 = 10205, EVENT_TRASH_2 = 10206, EVENT_TRASH_3 = 10207,
        EVENT_TRASH_CLEAR = 10209, EVENT_TETRA = 10210, EVENT_LOST_ITEM_1 = 10212, EVENT_LOST_ITEM_2 = 10213, EVENT_LOST_ITEM_3 = 10214,
        EVENT_GLASSSES = 10231, EVENT_SHOP_SIO = 10241;

    const int ITEM_MOYOGAE = 16, ITEM_TRASH = StoryItem.Trash, ITEM_SHELL = 1043, BUY_ROD = 3002;

    /// <summary>What Tetra has lost. They are in the bag only until she has them back.</summary>
    const int ITEM_SHELL_EVENT = 40001, ITEM_SCRAP_EVENT = 40002;

    const int AREA_GATE = 1302, LOST_ITEM_ID = 1001, SHOP_ID = 1;

    static readonly Vector2 inPark = new(-3900, 3200), tetraSits = new(-2743, 3296);

    /// <summary>From the middle of the second piece of evidence to the hoof marks, which fit the detective.</summary>
    static readonly Vector2 besideWrapper = new(34, -12);

    /// <summary>The box in which Sio hides.</summary>
    Prop? box;

    /// <summary>The second of Tetra's things, which goes home by itself.</summary>
    Prop? spring;

    Npc? Ken => NpcOf(KEN_ID);

    /// <summary>Each of the three events waits for a lost thing of its own.</summary>
    LostItemEvent? LostThing(int eventID) => LostItem(LOST_ITEM_ID + eventID - EVENT_LOST_ITEM_1);

    protected override void OnWait(int eventID)
    {
        Skin(KEN_ID, Skins.KenWithoutGlasses);
        screen.SetIkesuMoyougaeButton(IsOver(EVENT_SIO));
        Point(EventType.SHOP, SHOP_ID, IsOver(EVENT_START));
        switch (eventID)
        {
            case EVENT_START: PutIn(OUTSIDE, "door-note", new(-3374, 20)).Raised(90); break;
            case EVENT_SIO: box = PutIn(AREA_GATE, "talking-box", In(34, 235)); break;
            case >= EVENT_PARK and <= EVENT_TRASH_CLEAR when IsFirstWaiting(eventID):
                PutIn(OUTSIDE, "litter", inPark + new Vector2(60, -20)).OnLayer(MapLayer.FISH);
                break;
            case EVENT_LOST_ITEM_1 or EVENT_LOST_ITEM_2 or EVENT_LOST_ITEM_3:
                LostThing(eventID)?.SetActive(true);
                TetraSits();                                // she is too dizzy to leave while her things are sought
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_START:
                PlayerAt(new(-3420, -311), DOWN, pig: 63, pigFaces: true);
                Npc(UMI_ID, -3340, -130, RIGHT);
                Put("snail", new(-3270, -160)).Mirrored();
                break;
            case EVENT_SIO:
                PlayerAt(In(34, 127.5f), UP);
                NpcIn(AREA_GATE, SIO_ID, AWAY, AWAY, UP);
                break;
            case EVENT_PARK: PlayerAt(inPark, UP); break;
            case EVENT_TRASH_CLEAR: PlayerAt(new(-3000, 3600), UP, pigFaces: true); break;
            case EVENT_LOST_ITEM_1 or EVENT_LOST_ITEM_2:
                LostThing(eventID)?.SetActive(false);
                TetraCrawlsTo(LostThing(eventID)?.GetPos() ?? tetraSits);
                if (eventID == EVENT_LOST_ITEM_2) spring = Put("loose-spring", player.GetPos() + new Vector2(-56, -40));
                break;
            case EVENT_LOST_ITEM_3:
                LostThing(eventID)?.SetActive(false);
                TetraSits();
                PlayerAt(tetraSits, UP, distance: 100);
                break;
            case EVENT_GLASSSES:
                PlayerAt(new(-4224, -583), DOWN, pig: 63, pigFaces: true);
                Face([player, pig], RIGHT);
                Npc(KEN_ID, AWAY, AWAY, LEFT);
                RodSkin(BUY_ROD);
                break;
            case EVENT_SHOP_SIO: Face(NpcOf(SIO_ID), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_SIO, 0):
                Hide(NpcOf(SIO_ID));
                box?.Shows("talking-box-empty");
                break;
            case (EVENT_TETRA, _): LostThing(EVENT_LOST_ITEM_1)?.StartFadeAnime(5); break;
            case (EVENT_LOST_ITEM_3, _): m_eventManager.SetLostItemActive(true, 3); break;
            case (EVENT_GLASSSES, 0): Run(KenFaints()); break;
            case (EVENT_GLASSSES, 1):
                TalkWaits(0.5f);
                Tilt(Ken, 0, 0.5f);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "think": Tilt(pig, 180, 0.4f); break;
            case "fits": Walk(pig, m_eventManager.GetTouchEventPos(EventType.AREA, EVENT_TRASH_2) + besideWrapper, 0.5f); break;
            case "home" when spring is not null: Run(spring.Toss(NpcOf(TETRA_ID)?.GetPos() ?? tetraSits, 140, 0.9f)); break;
            case "folded": Put("folded-wrappers", player.GetPos() + new Vector2(-84, -16)).Scaled(1.3f).Faded(0).Fade(1, 0.5f); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        screen.SetIkesuMoyougaeButton(IsOver(EVENT_SIO) || eventID == EVENT_SIO);
        switch (eventID)
        {
            case EVENT_SIO:
                Give(ITEM_MOYOGAE);
                PlayerAt(In(34, 127.5f), DOWN);
                break;
            case EVENT_PARK: Tilt(pig, 0, 0); break;
            case EVENT_TRASH_1 or EVENT_TRASH_2 or EVENT_TRASH_3: Give(ITEM_TRASH); break;
            case EVENT_LOST_ITEM_1:
                TakeAll(ITEM_SHELL_EVENT);
                Give(ITEM_SHELL);
                break;
            case EVENT_LOST_ITEM_3:
                LostThing(eventID)?.SetActive(false);
                m_eventManager.SetLostItemActive(true, 0);
                TakeAll(ITEM_SCRAP_EVENT);
                break;
        }
    }

    void TetraSits()
    {
        Npc(TETRA_ID, tetraSits.X, tetraSits.Y, DOWN);
        Sit(NpcOf(TETRA_ID));
    }

    /// <summary>She is too dizzy to stand, but she comes to look at what was found.</summary>
    void TetraCrawlsTo(Vector2 found)
    {
        PlayerLooksLeftAt(found);
        Npc(TETRA_ID, found.X - 130, found.Y - 10, RIGHT);
        Sit(NpcOf(TETRA_ID));
    }

    /// <summary>It gets dark, and Ken lies on his side. The conversation brings the light back.</summary>
    IEnumerator<Wait> KenFaints()
    {
        yield return 2f;
        yield return FadeOut(BACK, 1);
        Face(Ken, LEFT);
        Tilt(Ken, -90, 0);
    }
}
