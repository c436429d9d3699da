using Engine;
using Game.Save;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>Something that glitters on the ground and can be picked up.</summary>
public sealed class LostItemEvent() : PlainEvent(EventType.LOST_ITEM)
{
    const float SCALE_MIN = 0.2f, LOOP_SEC = 0.8f;

    Tween? m_sequence;

    [Wired] public Image m_sprite;

    public override void SetActive(bool isActive)
    {
        if (Object.Active == isActive) return;
        base.SetActive(isActive);
        m_sequence?.Kill();
        if (isActive) Pulse();
    }

    /// <summary>When this find is taken, another of its group shows.</summary>
    public override void EventEnd() => m_touchEventManager!.lostItems.SetNextLostItem(id);

    /// <summary>Fades the find in, for a scene.</summary>
    public void StartFadeAnime(float sec)
    {
        SetActive(true);
        m_sprite.Alpha = 0;
        m_sprite.FadeTo(1, sec);
    }

    void Pulse()
    {
        m_sprite.Object.Scale = new(SCALE_MIN);
        m_sequence = m_sprite.ScaleTo(1, LOOP_SEC / 2).Swing();
    }
}

/// <summary>
/// The lost things that lie about on the island. Those of a group lie near each other; half of them show, and when one is picked up
/// another takes its turn.
/// </summary>
public sealed class LostItemManager : Component
{
    /// <summary>Groups and ids above this number belong to the story, which shows them itself.</summary>
    const int Story = 1000;

    /// <summary>The event from which on lost things lie on the island.</summary>
    const int FirstLost = 10214;

    readonly OrderedDictionary<int, LostItemEvent> m_eventList = [];
    List<List<LostItemEvent>> groups = [];
    bool m_activeFlg;

    public void Init(TouchEventManager manager)
    {
        var items = GameMasterData.Instance.lostItemData;
        foreach (int id in items.GetLostItemIDList())
        {
            var at = items.GetLostItemData(id)!.pos;
            var item = PointMaker.MakeSmall<LostItemEvent>(Object, EventType.LOST_ITEM, id, at);
            item.m_sprite = PointMaker.AddPicture(item, "lost-item", new(0, MapLayer.SOLES)).Get<Image>()!;
            item.m_sprite.Object.Get<Sort>()!.Foot = -MapLayer.SOLES;       // it lies at the feet of whoever stands there
            item.Init(manager);
            item.SetActive(false);
            m_eventList[id] = item;
        }
        groups = [.. m_eventList.Values.GroupBy(item => items.GetLostItemData(item.id)!.boxID).Where(group => group.Key <= Story)
            .Select(group => group.ToList())];
        m_activeFlg = UserData.Instance.eventData.GetEventState(FirstLost) > UserEventData.EventState.START;
        if (m_activeFlg) SetLostItem();
    }

    public LostItemEvent? GetEvent(int id) => m_eventList.GetValueOrDefault(id);

    /// <param name="sec">All of them come within this time; 0: a new choice is there at once.</param>
    public void SetActive(bool isActive, float sec)
    {
        if (isActive == m_activeFlg) return;
        m_activeFlg = isActive;
        SetLostItem();
        foreach (var item in m_eventList.Values)
        {
            if (!isActive) item.SetActive(false);
            else if (sec > 0 && item.id <= Story) item.StartFadeAnime(sec);
        }
    }

    /// <summary>Shows a random half of each group of lost things.</summary>
    public void SetLostItem()
    {
        foreach (var item in m_eventList.Values) item.SetActive(false);
        foreach (var group in groups)
            foreach (var item in Shuffled(group).Take((group.Count + 1) / 2)) item.SetActive(true);
    }

    public void SetNextLostItem(int deleteID)
    {
        if (deleteID > Story || groups.Find(group => group.Exists(item => item.id == deleteID)) is not { Count: > 1 } group) return;
        Shuffled(group).FirstOrDefault(item => item.id != deleteID && !item.Object.Active)?.SetActive(true);
    }

    /// <summary>Brings back a find that is alone in its group, when the player returns to the map.</summary>
    public void CheckLostItem()
    {
        if (!m_activeFlg) return;
        foreach (var group in groups) if (group.Count == 1) group[0].SetActive(true);
    }

    static IEnumerable<LostItemEvent> Shuffled(List<LostItemEvent> group) => group.OrderBy(_ => MyUtil.xGetRandom(0, int.MaxValue - 1));
}
