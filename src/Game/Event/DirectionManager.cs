using System.Numerics;
using Engine;
using Game.Ui;
using Game.World;

namespace Game.Event;

/// <summary>
/// The staging toolbox of the main scene: ready-made effects over the whole view, for the story and the world. What takes
/// time is a routine that the caller runs and may wait for.
/// </summary>
public sealed partial class DirectionManager : Component
{
    /// <summary>How high above their places the things begin that come down into the light.</summary>
    const float ItemFall = 300, RodFall = 265;

    static readonly Color Purple = new(161 / 255f, 88 / 255f, 183 / 255f);

    [Wired] Clip m_useItem, m_waveAnime;
    [Wired] Image m_useItemSprite;

    [Wired] Group m_shineItem, shineEffect;
    [Wired] Clip m_shineItemAnime, shineEffectAnime;
    [Wired] Image m_shineItemImage, shineEffectImage;

    /// <summary>All that lies over the whole view.</summary>
    [Wired] GameObject m_stage;
    [Wired] UnlockAnime m_unlockAnime;
    [Wired] RebuildAnim m_rebuildAnim;
    [Wired] QuestTitleAnime m_questTitleAnime;
    [Wired] ArrowAnime m_arrowAnime;
    [Wired] Clip m_reflectionAnime1, m_reflectionAnime2;
    [Wired] Emitter m_reflectionParticle;

    GameManager m_gameManager;

    /// <summary>The motion of a panel; only one runs at a time.</summary>
    Tween? m_sequence;

    static SoundManager Sound => SoundManager.Instance;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        m_unlockAnime.Init(gameManager);
        m_rebuildAnim.Init(gameManager);
        InitWeather();
        // Over the screen's buttons, and under its windows.
        m_stage.SetParent(gameManager.mainScene.Object);
        m_stage.Index = gameManager.mainScene.UILayer.Index + 1;
    }

    /// <summary>Shows the player using an item from the bag.</summary>
    public IEnumerator<Wait> StartUseItemAnime(int itemID)
    {
        Sound.playSE(GAME_DEF.SE_4_USE);
        if (GameMasterData.Instance.itemData.GetItemSprite(itemID) is not { } picture) yield break;
        m_useItemSprite.Sprite = picture;
        m_useItem.Active = true;
        m_useItem.Play();
        yield return 0.5f;
        Sound.playSE(GAME_DEF.SE_5_USE);
        yield return 1f;
        m_useItem.Active = false;
    }

    /// <summary>Shows ripples at a place of the water.</summary>
    public IEnumerator<Wait> StartWaveAnime(Vector2 pos)
    {
        yield return Run(Stir(pos));
        m_waveAnime.Active = false;
    }

    IEnumerator<Wait> Stir(Vector2 pos)
    {
        m_waveAnime.Active = true;
        m_waveAnime.Object.World = pos;
        m_waveAnime.Play();
        Sound.playSE(GAME_DEF.SE_43_BUBBLE);
        yield return 2f;
        Sound.playSE(GAME_DEF.SE_43_BUBBLE);
        yield return 1.5f;
    }

    public void StartQuestStartAnime(int questID) => m_questTitleAnime.AnimeStart(questID, false);
    public void StartQuestClearAnime(int questID) => m_questTitleAnime.AnimeStart(questID, true);

    /// <summary>Shows a barrier being cleared away.</summary>
    public IEnumerator<Wait> StartUnlockAreaAnime(AreaUnlock areaUnlock) => m_unlockAnime.StartUnlockAreaAnime(areaUnlock);

    /// <param name="beforeID">How the house looked until now.</param>
    public IEnumerator<Wait> StartRebuildAnim(int beforeID) => m_rebuildAnim.StartRebuildAnim(beforeID);

    /// <summary>Lays out the arrow that shows what to touch; <see cref="SetArrowAnimeActive"/> shows it.</summary>
    public void StartArrowAnime(Vector2 pos, float rotation)
    {
        m_arrowAnime.AnimeStart();
        (m_arrowAnime.Object.Local, m_arrowAnime.Object.Angle) = (pos, rotation);
    }

    public void SetArrowAnimeActive(bool isActive) => m_arrowAnime.Active = isActive;

    public void EndArrowAnime()
    {
        m_arrowAnime.AnimeEnd();
        SetArrowAnimeActive(false);
    }

    /// <summary>Shows or hides sunlit water all over the view.</summary>
    public void SetReflectionAcrive(bool isActive)
    {
        m_reflectionAnime1.Active = m_reflectionAnime2.Active = m_reflectionParticle.Active = isActive;
        if (!isActive) return;
        m_reflectionAnime1.Play();
        m_reflectionAnime2.Play();
        m_reflectionParticle.Play();
    }

    // Flashes leave the view covered: whatever comes out of them uncovers it.

    public IEnumerator<Wait> Flush() => Flush(Color.White);
    public IEnumerator<Wait> FlushDark() => Flush(Purple);

    IEnumerator<Wait> Flush(Color color)
    {
        const float beat = 0.5f;
        m_gameManager.SetFadeColor(GameManager.FADE_BACK, color);
        m_gameManager.FadeOut(GameManager.FADE_BACK, beat);
        yield return beat;
        m_gameManager.FadeIn(GameManager.FADE_BACK, beat);
        yield return beat;
        m_gameManager.FadeOut(GameManager.FADE_BACK, beat);
        yield return beat;
    }

    // Shows an item coming down in rays of light.

    public IEnumerator<Wait> StartShineItem(int itemID)
    {
        BeginShine(m_shineItemAnime);
        m_shineItemImage.Sprite = GameMasterData.Instance.itemData.GetItemSprite(itemID);
        m_shineItemImage.SetNativeSize();
        m_shineItem.Active = true;
        m_shineItem.Alpha = 0;
        m_shineItemAnime.Object.Y = ItemFall;
        m_sequence = new Sequence(this).Append(m_shineItem.FadeTo(1, 2)).Join(m_shineItemAnime.MoveYTo(0, 3));
        return Uncover();
    }

    public IEnumerator<Wait> ChangeShineItemImage(int itemID)
    {
        m_shineItemImage.Sprite = GameMasterData.Instance.itemData.GetItemSprite(itemID);
        m_shineItemImage.SetNativeSize();
        yield return 0.5f;
    }

    public IEnumerator<Wait> EndShineItem() => Vanish(m_shineItem, m_shineItem.FadeTo(0, 1), 1);

    public IEnumerator<Wait> StartShineLegendRod()
    {
        BeginShine(shineEffectAnime);
        shineEffect.Active = true;
        shineEffect.Alpha = 0;
        shineEffect.Object.Y = RodFall;
        shineEffectImage.Alpha = 1;
        m_sequence = shineEffect.FadeTo(1, 2);
        return Uncover();
    }

    public IEnumerator<Wait> EndShineEffect() => Vanish(shineEffect, shineEffectImage.FadeTo(0, 2), 2);

    void BeginShine(Clip clip)
    {
        m_sequence?.Kill();
        Sound.playSE(GAME_DEF.SE_44_AURA);
        m_gameManager.SetFadeColor(GameManager.FADE_BACK, Color.White);
        clip.Active = true;
        clip.Play();
    }

    IEnumerator<Wait> Uncover()
    {
        m_gameManager.FadeIn(GameManager.FADE_BACK, 3);
        yield return 3.5f;
        m_gameManager.SetFadeColor(GameManager.FADE_BACK, Color.Black);
    }

    IEnumerator<Wait> Vanish(Group panel, Tween fade, float sec)
    {
        m_sequence?.Kill();
        m_sequence = fade;
        yield return sec;
        panel.Active = false;
    }
}
