using System.Numerics;
using Engine;
using Game.World;

namespace Game.Event;

// The lord of a water comes out of a flash: light behind it, its shadow below, and it moves.
public sealed partial class DirectionManager
{
    static readonly string[] NUSHI_SHINE_ANIME = ["ShineNushiRotate", "ShineNushiScale"];

    /// <summary>The width of fish for which the shadow was drawn.</summary>
    const float SHADOW_SIZE = 128;

    [Wired] Clip m_shineNushiAnime;
    [Wired] Image m_shineNushiSprite, m_shineNushiLight;
    [Wired] List<Sprite> m_shineNushiLightSpriteList;
    [Wired] GameObject m_shineNushiShadow;

    Tween? m_nushiSequence;

    GameObject Reveal => m_shineNushiAnime.Object.Parent!;

    /// <param name="type">0: the light turns; 1: it beats.</param>
    /// <param name="offset">Height of the fish over the place.</param>
    public IEnumerator<Wait> StartShineNushi(Vector2 pos, int fishID, int type, float offset)
    {
        m_sequence?.Kill();
        m_nushiSequence?.Kill();
        Sound.playSE(GAME_DEF.SE_44_AURA);
        Reveal.Active = true;
        m_gameManager.SetFadeColor(GameManager.FADE_BACK, Color.White);
        Reveal.World = pos;
        m_shineNushiAnime.Object.Local = new(0, offset);
        var pictures = GameMasterData.Instance.fishData.GetFishSpriteList(fishID);
        if (pictures.Count > 0)
        {
            ShowFrames(pictures, 0.5f, type);
            m_shineNushiSprite.Color = m_shineNushiLight.Color = Color.Clear;
        }
        m_shineNushiAnime.Play(NUSHI_SHINE_ANIME[Math.Clamp(type, 0, 1)]);
        m_sequence = TintNushi(Color.White, 2);
        return Uncover();
    }

    /// <summary>Shows the last lord with the pictures of an id; it has more of them than other lords.</summary>
    public IEnumerator<Wait> ChangeMegalodonImage(int fishID, int type)
    {
        var pictures = GameMasterData.Instance.fishData.GetFishSpriteListMegalodon(fishID);
        if (pictures.Count > 0) ShowFrames(pictures, 0.4f, type);
        yield return Wait.Step;
    }

    public IEnumerator<Wait> EndShineNushi(float sec)
    {
        m_sequence?.Kill();
        m_nushiSequence?.Kill();
        m_sequence = TintNushi(Color.Clear, sec);
        yield return sec;
        Reveal.Active = false;
    }

    /// <summary>Plays the lord's pictures, beginning with the second.</summary>
    void ShowFrames(List<Sprite> pictures, float sec, int type)
    {
        int frame = 0;
        m_shineNushiSprite.Sprite = FishData.Large(pictures[0]);
        m_shineNushiShadow.Scale = new(m_shineNushiSprite.Sprite.Size.X * 1.2f / SHADOW_SIZE);
        m_shineNushiLight.Sprite = m_shineNushiLightSpriteList[Math.Clamp(type, 0, 1)];
        m_nushiSequence?.Kill();
        m_nushiSequence = new Sequence(this)
            .Call(() => m_shineNushiSprite.Sprite = FishData.Large(pictures[frame = (frame + 1) % pictures.Count]))
            .Pause(sec)
            .Loop();
    }

    Tween TintNushi(Color color, float sec) => new Sequence(this).Append(m_shineNushiSprite.ColorTo(color, sec)).Join(m_shineNushiLight.ColorTo(color, sec));
}
