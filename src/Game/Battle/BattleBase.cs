using Engine;
using Game.MainScreen;
using Game.Save;
using Game.World;

namespace Game.Battle;

/// <summary>
/// A fight by good timing: a pointer runs over a gauge, and where it is at a tap decides what the tap does to both sides.
/// Fishing and mining differ in how it begins, in what a hit takes, and in what a win brings.
/// </summary>
public abstract class BattleBase : Component
{
    protected const float POINTER_ANIME_SPEED = 1;

    /// <summary>Seconds from a tap until the button comes up again, and from there to the next one.</summary>
    const float TapTime = 0.15f, HitTime = 1.1f;

    [Wired] protected SpawnerManager m_spawnerManager;

    protected BattleManager m_battleManager;
    protected BattleUI m_battleUI;
    protected bool m_battleFlg;
    protected Enemy? m_target;
    protected int m_enemyHP;

    /// <summary>The routines in which a fight begins; a cancel stops them.</summary>
    protected Routine? m_start, m_hit;

    int m_critStrait;

    public Enemy? target => m_target;
    public SpawnerManager Spawner => m_spawnerManager;

    /// <summary>Tries after the first, in this fight.</summary>
    public int RetryCnt { get; private set; }

    /// <summary>Something is on the hook, or a stone is struck.</summary>
    public bool IsFight => m_battleFlg;

    /// <summary>The player is busy fishing or mining.</summary>
    public virtual bool IsBattle => m_battleFlg;

    protected GameManager World => m_battleManager.gameManager;
    protected MainScene Screen => World.mainScene;
    protected static UserData User => UserData.Instance;
    protected static SoundManager Sound => SoundManager.Instance;

    public void Init(BattleManager battleManager, BattleUI battleUI)
    {
        (m_battleManager, m_battleUI) = (battleManager, battleUI);
        m_spawnerManager.Init(battleManager.gameManager);
        if (battleManager.IsRadarEffect) m_spawnerManager.RadarMode(true);
    }

    public virtual void _update() => m_spawnerManager._update();

    public abstract void StartBattle();
    public abstract float GetEnemyPower();
    public abstract int GetEnemyLevel();

    /// <summary>Ends the fight, won or given up.</summary>
    protected abstract IEnumerator<Wait> Clear(bool isClear);

    // What a tap takes from each side.

    protected abstract int SetPlayerDamage(HitRank hitRank);
    protected abstract int SetEnemyDamage(HitRank hitRank);

    /// <summary>What the enemy's gauge shows after a hit.</summary>
    protected virtual int ShownHP() => m_enemyHP;

    /// <summary>The enemy has been beaten, as far as this fight goes.</summary>
    protected virtual bool IsBeaten => m_enemyHP <= 0;

    /// <summary>The player may give up, and look into the bag.</summary>
    protected virtual bool MayLeave => true;

    /// <summary>Critical hits count for achievements.</summary>
    protected virtual bool CountsCriticals => true;

    /// <summary>One tap, from its judgement to the next one that can be made.</summary>
    public IEnumerator<Wait> DamageCheck()
    {
        var rank = m_battleUI.GetHitRank();
        CountRank(rank);
        m_battleUI.SetBackButtonActive(false);
        Screen.SetItemBtnActive(false, true);
        m_battleUI.SetTapBtnInteractive(false);
        PlayDamageSE(rank);

        bool showsRank = rank is not HitRank.BAD || m_battleManager.OnigiriEffect < 1;
        int taken = SetPlayerDamage(rank);
        m_battleUI.Run(m_battleUI.PlayerDamageAnimation(rank));
        m_battleUI.ShowPlayerDamagePop(taken, rank);
        int dealt = SetEnemyDamage(rank);
        m_battleUI.Run(m_battleUI.EnemyDamageAnimation(rank, ShownHP()));
        m_battleUI.ShowEnemyDamagePop(dealt, rank);
        if (showsRank) m_battleUI.ShowDamagePop(rank);
        ShowHit(rank);
        m_battleUI.SetEnemyCommentActive(false);
        yield return TapTime;

        m_battleUI.TapBtnUp();
        yield return HitTime;

        m_battleUI.SetEnemyCommentActive(true);
        if (IsBeaten) m_battleManager.Run(Clear(true));
        else if (User.mainData.GetHP() < 1) Lose();
        else
        {
            m_battleUI.SetTapBtnInteractive(true);
            if (MayLeave)
            {
                m_battleUI.SetBackButtonActive(true);
                Screen.SetItemBtnActive(true, true);
            }
            m_battleUI.RestartPointerAnime();
        }
    }

    /// <summary>Ends whatever has begun, without a win.</summary>
    public IEnumerator<Wait> CancelBattle(bool isEventStart)
    {
        m_start?.Stop();
        m_hit?.Stop();
        m_start = m_hit = null;
        Sound.playSE(GAME_DEF.SE_19_CANSEL);
        yield return m_battleManager.Run(Clear(false));
        World.EndBattle(isEventStart, false);
    }

    /// <summary>Goes on with a fight that was lost: the player is fresh again, the enemy is not.</summary>
    public virtual void Retry()
    {
        RetryCnt++;
        User.achieveData.UpdateAchieveMaxCount(AchieveType.RetryInBattle, RetryCnt, true);
        User.achieveData.AddAchieveCount(AchieveType.RETRY, 1);
        Sound.playSE(GAME_DEF.SE_5_USE);
        User.mainData.SetRechargeHPPer(1);
        m_battleUI.Retry();
    }

    public virtual void SetBattleRangeSize(float drinkEffect) => m_battleUI.SetBattleRangeSize(GetEnemyPower(), 1, drinkEffect, 0);
    public void SetBattlePointerSpeed(float speed) => m_battleUI.SetPointerAnimeSpeed(speed);

    protected virtual void EndBattle()
    {
        m_battleUI.SetActive(false);
        Screen.SetItemBtnActive(false, true);
        m_spawnerManager.EndBattle();
        m_battleManager.EndItemEffect();
        m_battleFlg = false;
        RetryCnt = 0;
    }

    protected virtual void Lose()
    {
        Sound.playSE(GAME_DEF.SE_42_GAMEOVER);
        m_battleUI.SetActive(false);
        Screen.SetItemBtnActive(false, true);
    }

    /// <summary>Shows a tap's effect on the map: the view jolts, and the pig hops for a good one.</summary>
    protected virtual void ShowHit(HitRank hitRank)
    {
        World.FightCamera.Jolt(hitRank);
        int hops = hitRank switch { HitRank.GREAT => 1, HitRank.CRITICAL => 2, _ => 0 };
        if (hops > 0 && World.pig.Object.ActiveInHierarchy) World.pig.StartJumpAnime(hops, isSE: false);
    }

    protected virtual void PlayDamageSE(HitRank hitRank) => Sound.playSE(hitRank switch
    {
        HitRank.BAD => m_battleManager.OnigiriEffect >= 1 ? GAME_DEF.SE_7_BLOCK : GAME_DEF.SE_73_BAD,
        HitRank.CRITICAL => GAME_DEF.SE_12_CRIT,
        _ => GAME_DEF.SE_72_GOOD,
    });

    void CountRank(HitRank rank)
    {
        m_critStrait = rank is HitRank.CRITICAL ? m_critStrait + 1 : 0;
        if (rank is HitRank.BAD) User.achieveData.AddAchieveCount(AchieveType.BAD_COUNT, 1);
        if (rank is not HitRank.CRITICAL || !CountsCriticals) return;
        User.achieveData.AddAchieveCount(AchieveType.CRIT_COUNT, 1);
        User.achieveData.UpdateAchieveMaxCount(AchieveType.CRIT_STRAIGHT, m_critStrait, true);
    }
}
