using System.Numerics;
using Engine;
using Game.Event;
using Game.Save;

namespace Game.World;

/// <summary>An islander. He stands where the event that counts now wants him, or at home, and can be talked to.</summary>
public class Npc : Character
{
    /// <summary>The events after which Piyo and Pod wear other skins for good.</summary>
    const int PiyoEvent = 16601, PodEvent = 17003;

    /// <summary>The rod of all who hold one day by day.</summary>
    const int PlainRod = 3001;

    const string GrownPiyo = "piyo02_", PodBareheaded = "pod08_";

    /// <summary>Pod's clothes, and the same without the helmet.</summary>
    static readonly Dictionary<string, string> bareheaded = new() { ["npc5_"] = PodBareheaded, ["pod02_"] = "pod05_", ["pod03_"] = "pod06_" };

    readonly List<int> m_eventIDList = [];
    protected NpcManager m_npcManager;
    protected int m_id = -1;

    [Wired] protected EventIcon m_eventIcon;
    [Wired] protected PresentIcon m_presentIcon;
    /// <summary>The mark for an event that has not been played yet.</summary>
    [Wired] protected GameObject m_messageIcon;
    [Wired] protected GameObject m_ticketIcon;

    /// <summary>Name of a borrowed skin; empty for his own.</summary>
    protected string m_spriteName = "";

    /// <summary>A scene has settled whether he sits.</summary>
    bool sitInitFlag;

    public int id => m_id;
    public string spriteName => m_spriteName;

    NpcParam? Param => GameMasterData.Instance.npcData.GetNpcData(m_id);

    public virtual void Init(NpcManager npcManager, int id)
    {
        Init(npcManager.gameManager);
        (m_npcManager, m_id) = (npcManager, id);
        Active = false;
        m_eventIcon.Init();
        if (Param is not { } param) return;
        Object.Name = $"{id}: {param.name}";
        m_ticketIcon.Active = param.type is NpcData.NpcType.TICKET;
        TakeOwnRod(param);
        m_messageIcon.Active = false;
        SetBodySkin();
        m_presentIcon.SetActive(true);
    }

    // Events

    /// <summary>
    /// Of the events in which he takes part the one that counts now: the story first, of one kind a chapter's first, then the older one.
    /// -1: none.
    /// </summary>
    public int GetNowEventID()
    {
        var events = GameMasterData.Instance.eventData;
        return m_eventIDList.Select(events.GetEventData).Where(e => e is { category: <= EventData.EventCategory.INSTANT })
            .OrderBy(e => e!.category).ThenBy(e => !e!.IsOfChapter).ThenBy(e => e!.id).FirstOrDefault()?.id ?? -1;
    }

    /// <summary>His distance as the action button counts it: a third of the real one while the main story goes on with him.</summary>
    public float Remoteness(Vector2 from) => Vector2.Distance(GetPos(), from) / (CarriesStory ? 3 : 1);

    bool CarriesStory => GameMasterData.Instance.eventData.GetEventData(GetNowEventID()) is { category: EventData.EventCategory.MAIN };

    public void EventInit(int id)
    {
        if (!m_eventIDList.Contains(id)) m_eventIDList.Add(id);
        if (GetNowEventID() == id) SetEventParam();
    }

    public void EventEnd(int id)
    {
        m_eventIDList.RemoveAll(it => it == id);
        m_eventIcon.Active = false;
        sitInitFlag = false;
        SetEventParam();
    }

    /// <summary>Places and dresses the islander for the event that counts now. Without one he is hidden, except for the pig.</summary>
    public void SetEventParam()
    {
        if (Param is not { } own || GameMasterData.Instance.eventData.GetEventData(GetNowEventID()) is not { } now)
        {
            if (m_id != NpcData.PIG_ID) Active = false;
            return;
        }
        Active = true;
        m_messageIcon.Active = !m_eventIcon.Active && UserData.Instance.eventData.GetCount(now.id) == 0;
        (m_initAreaID, m_initPos) = PlaceOf(own, now);
        m_initDirection = now.direction is Direction.NONE ? own.direction : now.direction;
        if (!sitInitFlag)
        {
            // Whoever sits at home also sits there while he waits with a quest.
            bool isEveryday = now.category is EventData.EventCategory.ALWAYS;
            m_initSitFlg = own.isSit && (isEveryday || (m_initAreaID, m_initPos) == (own.areaID, own.pos));
            m_presentIcon.SetActive(isEveryday);
        }
        SetInitDisplay();
    }

    /// <summary>Sends the islander back from a scene. Whatever that still has him do is broken off: a walk would lead him away again.</summary>
    public void GoBack()
    {
        if (m_animeFlg && this is not Follower) Rest();
        SetEventParam();
    }

    /// <summary>Forgets all that scenes have done to him.</summary>
    public void GoHome()
    {
        if (Param is not { } param) return;
        Rest();
        sitInitFlag = m_eventIcon.Active = false;
        TakeOwnRod(param);
        if (m_spriteName != OwnSkin) SetBodySkin();
        SetEventParam();
    }

    /// <summary>Where an islander waits with an event; in a room counted from its origin.</summary>
    public static (int Area, Vector2 At) PlaceOf(NpcParam own, EventParam waiting) =>
        waiting.pos == Vector2.Zero ? (own.areaID, own.pos) : (waiting.areaID == 0 ? own.areaID : waiting.areaID, waiting.pos);

    public void SetInitDisplay()
    {
        SetInitArea();
        SetInitPos();
        SetInitDirection();
        SetInitSit();
    }

    public void SetInitPos() => Object.World = m_initAreaID == OutsideArea.OUTSIDE_AREA_ID ? m_initPos : m_initPos + AreaManager.INSIDE_POS;
    public void SetInitArea() => gameManager.m_areaManager.AddNPC(m_initAreaID, this);
    public void SetInitDirection() => SetDirection(m_initDirection);
    public void SetInitSit() => ChangeSitFlag(m_initSitFlg);

    /// <summary>Fixes whether the islander sits, until his present event ends.</summary>
    public void SetSitInitFlag(bool flag) => (m_initSitFlg, sitInitFlag) = (flag, true);

    public void SetEventIcon(EventData.EventCategory category)
    {
        m_eventIcon.SetIcon((int)category);
        SetEventIconActive(true);
    }

    public void SetEventIconActive(bool flag)
    {
        m_eventIcon.Active = flag;
        if (flag) m_messageIcon.Active = false;
    }

    /// <summary>Begins giving the islander a present. The world stands still until <see cref="EndPresentEvent"/>.</summary>
    public void StartPresentEvent()
    {
        Log.Debug($"{Param?.name} にプレゼントを渡すよ！");
        gameManager.CpuPresentPopOpen(m_id);
    }

    public void EndPresentEvent() => SetEventParam();

    // Looks

    void TakeOwnRod(NpcParam own)
    {
        if (own.isRod) SetRodImage(PlainRod);
        else SetRodActive(false);
    }

    /// <summary>The skin that the story has given him for good; empty: the one that he came with.</summary>
    string OwnSkin => m_id switch
    {
        NpcManager.PIYO_ID when UserData.Instance.eventData.IsOver(PiyoEvent) => GrownPiyo,
        _ => Param?.fileName is { } skin && Worn(skin) is var worn && worn != skin ? worn : "",
    };

    /// <summary>How a skin looks by now: Pod's helmet breaks for good.</summary>
    public static string Worn(string skin) => bareheaded.TryGetValue(skin, out string? bare) && UserData.Instance.eventData.IsOver(PodEvent) ? bare : skin;

    public virtual void SetBodySkin()
    {
        m_spriteName = "";
        if (OwnSkin != "") ChangeBodySkin(OwnSkin);
        else SetBodySkinSprite(GameMasterData.Instance.npcData.GetNpcSkinSpriteList(m_id));
    }

    public virtual void SetDefaultBodySkin()
    {
        if (m_spriteName != "") SetBodySkin();
    }

    public void ChangeBodySkin(string name) => PutOn(Worn(name));

    /// <summary>Wears a skin as it was made, also one that he no longer wears.</summary>
    public void PutOn(string name)
    {
        if (m_spriteName == name) return;
        m_spriteName = name;
        SetBodySkinSprite(GameMasterData.Instance.npcData.GetSkinSpriteList(name));
    }

    public void SetPiyoSkin() => ChangeBodySkin(GrownPiyo);
    public void SetPodSkin() => ChangeBodySkin(PodBareheaded);

    public void SetBodySkinSprite(IReadOnlyList<Sprite?> list) => Dress(list);

    public Sprite? GetFrontSprite() => SpriteOf(BodySkin.DOWN_1);
}
