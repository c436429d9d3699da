using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>All islanders, the pig and the one who follows. It knows who stands within talking distance.</summary>
public sealed class NpcManager : Component
{
    public const int UMI_ID = 2, TETRA_ID = 3, SIO_ID = 4, POD_ID = 5, NEON_ID = 6, NOA_ID = 7, KEN_ID = 9, NAT_ID = 11,
        PELU_ID = 12, OTO_ID = 20, PIYO_ID = 131;

    /// <summary>The two islanders with the survey, and the one who is last in the queue.</summary>
    public const int ANKE_ID = 110, ETO_ID = 111, SHINGARI_ID = 128;

    /// <summary>The black suits of Sio's house.</summary>
    public const int MONDAY_ID = 13, TUESDAY_ID = 14, WEDNESDAY_ID = 15, THURSDAY_ID = 16, FRIDAY_ID = 17, SATURDAY_ID = 18;

    readonly Dictionary<int, Npc> m_npcList = [];
    readonly List<int> m_targetIdList = [], m_eventNpcList = [];
    GameManager m_gameManager;
    int m_nearTargetId = -1;

    [Wired] Pig m_pig;
    /// <summary>The template of which all islanders are copies.</summary>
    [Wired] Npc m_npc;
    [Wired] FollowNpc m_dummy;

    public GameManager gameManager => m_gameManager;
    public Pig pig => m_pig;
    public FollowNpc dummy => m_dummy;
    public int nearTargetId => m_nearTargetId;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        m_npc.Active = false;
        Add(NpcData.PIG_ID, m_pig);
        Add(NpcData.DUMMY_ID, m_dummy);
        foreach (int id in GameMasterData.Instance.npcData.GetNpcIDList()) Add(id, m_npc.Object.Clone(Object).Get<Npc>()!);
    }

    void Add(int id, Npc npc)
    {
        m_npcList[id] = npc;
        npc.Init(this, id);
    }

    public void _update()
    {
        foreach (var npc in m_npcList.Values) if (npc is not Follower && npc.isMoveAnime) npc._update();
        m_pig._update();
        m_dummy._update();
        m_nearTargetId = FindNearest();
    }

    public Npc? GetNPC(int id) => m_npcList.GetValueOrDefault(id);

    /// <summary>Places an islander for a scene; <see cref="EventEnd"/> sends everybody back.</summary>
    public void SetEventNpc(int id, int areaID, float x, float y, Direction direction)
    {
        if (GetNPC(id) is not { } npc) return;
        npc.SetActive(true);
        m_gameManager.m_areaManager.AddNPC(areaID, npc);
        npc.SetPos(new Vector2(x, y) + (areaID == OutsideArea.OUTSIDE_AREA_ID ? Vector2.Zero : AreaManager.INSIDE_POS));
        npc.SetDirection(direction);
        if (!m_eventNpcList.Contains(id)) m_eventNpcList.Add(id);
    }

    public void EventEnd()
    {
        foreach (int id in m_eventNpcList) GetNPC(id)?.GoBack();
        m_eventNpcList.Clear();
    }

    /// <summary>Whoever has been placed stays there, until the map is set out anew.</summary>
    public void Settle() => m_eventNpcList.Clear();

    /// <summary>All islanders stand again where their events want them, upright and in their own clothes.</summary>
    public void SendHome()
    {
        m_eventNpcList.Clear();
        foreach (var npc in m_npcList.Values) if (npc is not Follower) npc.GoHome();
    }

    public void AddTargetID(int id)
    {
        if (!m_targetIdList.Contains(id)) m_targetIdList.Add(id);
    }

    public void RemoveTargetID(int id) => m_targetIdList.Remove(id);

    /// <summary>The nearest islander within talking distance; of two equally near, the one met first.</summary>
    int FindNearest()
    {
        var (nearest, least) = (-1, float.MaxValue);
        var at = m_gameManager.player.GetPos();
        foreach (int id in m_targetIdList.Where(id => m_npcList[id].Object.ActiveInHierarchy))
        {
            float distance = m_npcList[id].Remoteness(at);
            if (distance < least) (nearest, least) = (id, distance);
        }
        return nearest;
    }
}
