using System.Numerics;
using Engine;
using Game.Battle;

namespace Game.Event;

// The shadow of a great fish, which the story moves. There is only one at a time.
public sealed partial class DirectionManager
{
    [Wired] EventFishShadow m_eventFishShadow;

    public GameObject EventFishShadow => m_eventFishShadow.Object;

    /// <summary>Stirs the water, and lets a fish's shadow rise there.</summary>
    /// <param name="rotation">Degrees; 0 looks to the right.</param>
    /// <param name="inside">In a room.</param>
    /// <param name="scale">For one that the lines make larger than its kind's shadow is.</param>
    public IEnumerator<Wait> StartEventFishShadow(int fishID, Vector2 pos, float rotation, bool inside = false, float scale = 1)
    {
        yield return Run(Stir(pos));
        Sound.playSE(GAME_DEF.SE_1_BASHA);
        m_eventFishShadow.SetFish(fishID, pos, inside);
        m_eventFishShadow.Object.Scale *= scale;
        m_eventFishShadow.EnemySpawnAnime();
        m_eventFishShadow.SetRotate(rotation);
        yield return 1.5f;
        m_waveAnime.Active = false;
    }

    public IEnumerator<Wait> StartEventFishShadowImmediate(int fishID, Vector2 pos, bool inside = false)
    {
        m_eventFishShadow.SetFish(fishID, pos, inside);
        m_eventFishShadow.EnemySpawnAnime();
        yield return 1.5f;
    }

    // Each of these motions replaces the one before.

    public void MoveEventFishShadow(Vector2 pos, float sec) => m_eventFishShadow.SetMove(pos, sec);
    public void BackMoveEventFishShadow(Vector2 pos, float sec) => m_eventFishShadow.SetBackMove(pos, sec);
    public void RotateEventFishShadow(float rotation, float sec) => m_eventFishShadow.MoveRotate(rotation, sec);

    /// <summary>Fades the shadow away.</summary>
    public void EndEventFishShadow() => Run(m_eventFishShadow.EnemyDestroyAnime(false, false));

    /// <summary>Removes the shadow at once. The script that has shown it calls this when its event ends.</summary>
    public void EventFishShadowDestroy() => m_eventFishShadow.EnemyDestroy();
}
