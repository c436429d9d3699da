using Engine;

namespace Game.World;

/// <summary>Around an islander: who stands in it can talk to him.</summary>
public sealed class TalkZone : Component
{
    Npc m_npc;

    protected override void Awake() => m_npc = Object.Parent!.Get<Npc>()!;

    protected override void OnEnter(Collider other)
    {
        if (other.Object.Tag == Player.TAG) m_npc.gameManager.m_npcManager.AddTargetID(m_npc.id);
    }

    protected override void OnExit(Collider other)
    {
        if (other.Object.Tag == Player.TAG) m_npc.gameManager.m_npcManager.RemoveTargetID(m_npc.id);
    }
}
