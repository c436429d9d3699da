using System.Numerics;
using Game.Event;
using Game.Save;

namespace Game.Story;

/// <summary>
/// Places that the story has not opened yet. Whoever enters one, on foot or by boat, finds himself a few steps back, and the
/// pig says why.
/// </summary>
public sealed class CLOSED_EVENT : EventBase
{
    /// <summary>The sea, as long as the player has no boat.</summary>
    const int NoBoat = 10099;

    /// <summary>How far the player is walked back, and how long that takes.</summary>
    const float BACK = 48, BackSec = 0.35f;

    /// <summary>A greater distance than this means that the player was placed here, and did not walk in.</summary>
    const float Walked = 3 * BACK;

    /// <summary>Where the player last was free to walk, and the place before that.</summary>
    Vector2 m_last, m_before;

    /// <summary>1: the first time here; from then on one short line does.</summary>
    public override int GetMessageBranch() => UserData.Instance.eventData.GetCount(m_nowEventID) == 0 ? 1 : 2;

    public override void _update()
    {
        // Twice he is told. From then on the sea just ends his way, for he comes to fish.
        gameManager.player.StaysAshore = IsWaiting(NoBoat) && UserData.Instance.eventData.GetCount(NoBoat) > 1;
        if (!gameManager.IsOperation) return;
        var at = gameManager.player.GetPos();
        if (Vector2.Distance(at, m_last) < BACK) return;
        (m_before, m_last) = (Vector2.Distance(at, m_last) < Walked ? m_last : at, at);
    }

    public override void EventStart(int eventID)
    {
        base.EventStart(eventID);
        var at = gameManager.player.GetPos();
        if (Vector2.Distance(at, m_before) >= Walked) return;

        // The way he came: a straight line could lead through the tree that he walked around.
        float first = Vector2.Distance(at, m_last), way = Math.Max(1, first + Vector2.Distance(m_last, m_before));
        gameManager.player.StartBackMoveAnime(m_last.X, m_last.Y, BackSec * first / way);
        gameManager.player.StartBackMoveAnime(m_before.X, m_before.Y, BackSec * (1 - first / way));
    }
}
