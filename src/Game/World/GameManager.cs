using System.Numerics;
using Engine;
using Game.Event;
using Game.Save;

namespace Game.World;

/// <summary>
/// The world as the rest of the game sees it. Everything on the map gets to know it at the start and reaches all else
/// through it; scenes and windows ask it for whatever is to happen out there. Its parts stand in files by topic.
/// </summary>
public sealed partial class GameManager : Component
{
    [Wired] public VirtualCamera m_virtualCamera, m_eventCameraNear, m_eventCameraFar, m_rebuildCamera;
    [Wired] public GameObject m_eventCameraTarget;
    [Wired] public Player m_player;
    [Wired] public NpcManager m_npcManager;
    [Wired] public EventManager m_eventManager;

    bool m_initFlg;

    /// <summary>The player may move and act: no event, warp or fight runs.</summary>
    public bool IsOperation;

    /// <summary>The fishing button may show. The opening takes it away until fishing has been taught.</summary>
    public bool IsFishing = true;

    /// <summary>The running event counts as cleared when it ends.</summary>
    public bool IsEventClear = true;

    public Player player => m_player;
    public Pig pig => m_npcManager.pig;
    public FollowNpc dummy => m_npcManager.dummy;

    public bool IsOutSide => m_areaManager.IsOutSide;
    public bool IsMining => m_areaManager.IsMining;
    public bool IsFriendHome => m_areaManager.IsFriendHouse;
    public int nowAreaID => m_areaManager.nowAreaID;
    public int areaTileSize => m_areaManager.GetTileSize();

    /// <summary>Builds the world. Nothing moves before.</summary>
    public void _start()
    {
        MapLayer.Use();
        // The pig is in nobody's way.
        foreach (string layer in (string[])[Player.TAG, Follower.NPC_LAYER, Follower.PIG_LAYER]) Contacts.Apart(Follower.PIG_LAYER, layer);
        m_player.Init(this);
        m_eventManager.Init(this);
        m_areaManager.Init(this);
        m_npcManager.Init(this);
        m_player.SetPos(UserData.Instance.systemData.GetStartPos().X, UserData.Instance.systemData.GetStartPos().Y);
        pig.SetPos(m_player.GetPos());
        m_virtualCamera.Follow = m_player.Object;
        m_virtualCamera.Snap();
        IsOperation = true;
        m_initFlg = true;
    }

    /// <summary>Every step, before the main screen looks at its buttons.</summary>
    public void _update()
    {
        if (!m_initFlg) return;
        m_npcManager._update();
        m_areaManager._update();
        m_eventManager._update();
    }

    /// <summary>Every step, before bodies move.</summary>
    public void _fixedUpdate()
    {
        if (m_initFlg) m_player._update();
    }

    /// <summary>Every step, after all else has moved.</summary>
    public void _lateUpdate() { }

    public Npc? GetNPC(int id) => m_npcManager.GetNPC(id);

    /// <summary>-1 is the player.</summary>
    public Character? GetCharacter(int id) => id == NpcData.PLAYER_ID ? m_player : GetNPC(id);

    public void SetEventNpc(int id, int areaID, Vector2 pos, Direction direction) => m_npcManager.SetEventNpc(id, areaID, pos.X, pos.Y, direction);
    public void SetNpcEventEnd() => m_npcManager.EventEnd();

    public void SetActionsSwitchStatus() { }
    public void CpuPresentPopOpen(int npcID) { }
}
