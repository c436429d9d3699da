using System.Numerics;
using Engine;
using Game.World;

namespace Game.Event;

/// <summary>A way has been paid for: what lies in it is cleared away, piece by piece, and everybody cheers.</summary>
public sealed class UnlockAnime : Component
{
    /// <summary>The camera looks so far above the barrier's foot.</summary>
    const float Rise = 100;

    [Wired] Clip m_unlock, m_unlockComplete;
    [Wired] Emitter m_unlockParticle;
    [Wired] Image m_unlockSprite1, m_unlockSprite2, m_unlockSprite3, m_unlockSprite4;

    GameManager m_gameManager;

    public void Init(GameManager gameManager) => m_gameManager = gameManager;

    public IEnumerator<Wait> StartUnlockAreaAnime(AreaUnlock areaUnlock)
    {
        var sound = SoundManager.Instance;
        Active = true;
        SetSprite(areaUnlock.spriteList);
        m_gameManager.EventCameraFocus(areaUnlock.GetPos() + new Vector2(0, Rise), false, true);
        yield return 1f;
        m_unlock.Active = true;
        m_unlock.Play();
        sound.playSE(GAME_DEF.SE_79_KAICHIKU1);
        yield return 0.5f;
        sound.playSE(GAME_DEF.SE_80_KAICHIKU2);
        yield return 0.5f;
        areaUnlock.StartUnlockAnime();
        yield return 0.5f;
        sound.playSE(GAME_DEF.SE_81_KAICHIKU3);
        yield return 1f;
        sound.playSE(GAME_DEF.SE_13_CRACKER);
        m_unlockComplete.Active = m_unlockParticle.Active = true;
        m_unlockComplete.Play();
        m_unlockParticle.Play();
        yield return 1f;
        sound.playSE(GAME_DEF.SE_78_DEN);
        yield return 3f;
        m_unlockComplete.Active = m_unlockParticle.Active = m_unlock.Active = false;
        m_gameManager.ResetCameraFocus();
        yield return 1f;
        Active = false;
    }

    /// <summary>Fills the four pieces that fly off. Fewer pictures are repeated; none or more than four leave the frame empty.</summary>
    public void SetSprite(IReadOnlyList<Sprite> list)
    {
        Image[] slots = [m_unlockSprite1, m_unlockSprite2, m_unlockSprite3, m_unlockSprite4];
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].Active = list.Count is >= 1 and <= 4;
            if (slots[i].Active) slots[i].Sprite = list[i % list.Count];
        }
    }
}
