using Engine;

namespace Game.World;

/// <summary>The zone around an islander within which the player can talk to him.</summary>
public sealed class TalkZone : Component
{
    /// <summary>Those who can follow the player have their parts one level further down.</summary>
    Npc m_npc => field ??= Object.Parent!.Get<Npc>() ?? Object.Parent.Parent!.Get<Npc>()!;

    protected override void OnEnter(Collider other)
    {
        if (other.Object.Tag == Player.TAG) m_npc.gameManager.m_npcManager.AddTargetID(m_npc.id);
    }

    protected override void OnExit(Collider other)
    {
        if (other.Object.Tag == Player.TAG) m_npc.gameManager.m_npcManager.RemoveTargetID(m_npc.id);
    }
}
