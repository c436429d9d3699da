using System.Numerics;
using Engine;
using Game.Battle;
using Game.Save;

namespace Game.World;

// What battles, mines and items let the player play.
public sealed partial class Player
{
    const int FISH_SORT_FRONT = 20, FISH_SORT_BACK = 6;
    const float MiningBeat = 2;

    static readonly Color damageColor = Color.Parse(GAME_DEF.DEFAULT_BLUE);

    [Wired] Image m_fishSprite;
    /// <summary>The ripple where the line meets the water.</summary>
    [Wired] GameObject m_hamon;
    [Wired] FishingLine m_line;
    [Wired] Tug m_tug;
    [Wired] Clip m_splash;
    /// <summary>Poses of the rod: FISHING_UP, FISHING_DOWN, FISHING_SIDE, FISHING_CAST, FISHING_CATCH.</summary>
    [Wired] Clip m_animator;
    [Wired] Label m_damageText;

    Sequence? m_sequence, m_damageAnimeSequence;
    Vector2 castTo;

    /// <summary>Poses the player while a fish is on the line.</summary>
    public Tug Tug => m_tug;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_sequence?.Kill();
        m_damageAnimeSequence?.Kill();
    }

    public void FishingStart()
    {
        FishingPose();
        SetRodActive(false);
        CastLine();
        m_animator.Play(m_direction switch { Direction.UP => "FISHING_UP", Direction.DOWN => "FISHING_DOWN", _ => "FISHING_SIDE" });
    }

    /// <summary>Something pulls at the line.</summary>
    public void FishingPull()
    {
        m_line.Pull();
        ShowSplash(m_hamon.World);
    }

    public void DisplayFishingRod()
    {
        m_fishingRod.Active = true;
        m_fishingRod.Show(m_direction);
    }

    public void SetFishingCast() => m_animator.Play("FISHING_CAST");

    /// <summary>Shows the player fishing; where a scene has moved or turned him in mid-fight, the line comes along.</summary>
    public void FishingAnimeStart()
    {
        FishingPose();
        if (m_line.Active && castTo != GetCastPos())
        {
            CastLine();
            m_line.Pull();
        }
        m_hamon.Active = false;
        m_tug.Begin(m_direction, GetCastPos() - new Vector2(0, MapLayer.SOLES));
    }

    public void FishingAnimationCatch(int fishID)
    {
        m_animator.Play("FISHING_CATCH");
        m_line.Active = m_hamon.Active = false;
        m_tug.End(isCaught: fishID != -1);
        FishCatchAnime(fishID);
    }

    /// <summary>The fish flies out of the water in a high curve and vanishes in the player's hands.</summary>
    public void FishCatchAnime(int fishID)
    {
        if (fishID == -1 || GameMasterData.Instance.fishData.GetFishSprite(fishID) is not { } sprite) return;
        var fish = m_fishSprite;
        (fish.Sprite, fish.Alpha, fish.Active) = (sprite, 1, true);
        fish.Object.Scale = new(1, m_direction is Direction.RIGHT ? -1 : 1);
        SortFish();

        Vector2 from = GetFloatPos(), top = GetPos() + new Vector2(0, 200), to = GetPos();
        m_sequence?.Kill();
        m_sequence = new Sequence(this)
            .Append(this.Number(0, 1, 1, Fly).Ease(Ease.Linear))
            .Insert(0.5f, fish.FadeTo(0, 0.5f))
            .Call(0.5f, SortFish)
            .Call(() => fish.Active = false);

        void Fly(float t)
        {
            var (a, b, part) = t < 0.5f ? (from, top, t * 2) : (top, to, t * 2 - 1);
            fish.Object.World = Vector2.Lerp(a, b, part);
            fish.Object.Angle = GameUtils.GetAngle(b - a) + 180;     // fish are drawn looking left
        }

        void SortFish() => fish.Order = m_direction is Direction.UP ? -FISH_SORT_BACK : FISH_SORT_FRONT;
    }

    public void BattleEnd()
    {
        m_animator.Stop();
        m_animator.ShowFirst();
        m_line.Active = m_hamon.Active = false;
        SetMiningMode(gameManager.IsMining);
    }

    /// <summary>Turns to the stone and strikes it until <see cref="MiningStop"/>.</summary>
    public IEnumerator<Wait> MiningStart(Vector2 targetPos)
    {
        SetDirection(GameUtils.GetDirection(targetPos - GetPos()));
        yield return 0.2f;
        m_character.Active = false;
        m_miningAnime.AnimeStart(m_direction);
        Knock();
        KnockOn();
    }

    /// <summary>The blow that answers a tap.</summary>
    public void MiningStrike(HitRank hitRank)
    {
        if (hitRank is not HitRank.BAD) SoundManager.Instance.playSE(GAME_DEF.SE_38_MINING);
        m_miningAnime.Strike(hitRank);
        KnockOn();
    }

    /// <summary>Lets the player rejoice over a stone that breaks.</summary>
    public void MiningCheer() => m_miningAnime.Cheer();

    public void MiningStop()
    {
        m_miningAnime.AnimeStop();
        m_sequence?.Kill();
    }

    public void MiningEnd()
    {
        m_miningAnime.Active = false;
        m_walkHammer.Active = true;
        m_character.Active = true;
        Stop();
    }

    /// <summary>Lets a damage number rise over the player and fade.</summary>
    public void StartDamageAnime(int damage)
    {
        var text = m_damageText;
        m_damageAnimeSequence?.Kill();
        (text.Text, text.Alpha, text.Color, text.Active) = ($"-{damage}", 0, damageColor, true);
        text.Object.Y = -20;
        m_damageAnimeSequence = new Sequence(this)
            .Append(text.MoveYTo(0, 0.2f)).Join(text.FadeTo(1, 0.2f))
            .Append(text.MoveYTo(20, 0.8f))
            .Insert(0.6f, text.FadeTo(0, 0.2f))
            .Call(() => text.Active = false);
    }

    void Knock()
    {
        SoundManager.Instance.playSE(GAME_DEF.SE_38_MINING);
        m_miningAnime.Knock();
    }

    /// <summary>Goes on knocking in an even beat, the next time a whole beat from now.</summary>
    void KnockOn()
    {
        m_sequence?.Kill();
        m_sequence = new Sequence(this).Pause(MiningBeat).Call(Knock);
        m_sequence.Loop();
    }

    void CastLine()
    {
        castTo = GetCastPos();
        m_hamon.Active = true;
        m_hamon.World = castTo - new Vector2(0, MapLayer.SOLES);
        m_line.Cast(m_fishingRod, m_direction, m_hamon.World, UserData.Instance.systemData.GetRodSkinSpriteList().ElementAtOrDefault(4));
    }

    /// <summary>Sits down with the rod in both hands.</summary>
    void FishingPose()
    {
        m_tug.Release();
        Show(SKIN_SIT_START + (int)m_direction);
        SetRodActive(false);
        DisplayFishingRod();
    }
}
