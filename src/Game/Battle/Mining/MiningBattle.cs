using System.Numerics;
using Engine;
using Game.World;

namespace Game.Battle;

/// <summary>The fight with a stone: the player walks up to it and strikes until one of them gives way.</summary>
public sealed class MiningBattle : BattleBase
{
    /// <summary>Distance between the player and the stone's edge.</summary>
    const float Gap = 30;

    /// <summary>Stones so many levels above the hammer are fought like masters.</summary>
    const int Overwhelming = 10;

    public MiningSpawnerManager Floor => (MiningSpawnerManager)m_spawnerManager;

    EnemyStone Stone => (EnemyStone)m_target!;
    Player Miner => World.player;

    static StoneData Stones => GameMasterData.Instance.stoneData;
    static float Hammer => User.systemData.GetMiningPower();

    StoneParam TargetData => Stones.GetStoneData(Stone.id)!;
    bool IsGreat => Stone.IsBoss || TargetData.lv >= Hammer + Overwhelming;

    /// <summary>What a tap takes from a stone of this level.</summary>
    public static int DamageDealt(HitRank hitRank, int level, float hammer)
    {
        if (hitRank is HitRank.BAD) return 0;
        float weight = hitRank switch { HitRank.NICE => 1.5f, HitRank.GREAT => 2, _ => 4 };
        return (int)Math.Max(1, (weight * hammer - level + 10) * 1.5f);
    }

    /// <summary>What a tap takes from the player.</summary>
    /// <param name="stamina">1: he has eaten nothing that helps.</param>
    public static int DamageTaken(HitRank hitRank, int level, float hammer, float stamina)
    {
        if (hitRank is HitRank.CRITICAL) return 0;
        float weight = hitRank switch { HitRank.NICE => 2, HitRank.GREAT => 1.5f, _ => 4 };
        return (int)Math.Max(1, (weight * level - hammer + 10) * stamina);
    }

    public override float GetEnemyPower() => m_target is null ? 0 : TargetData.power;
    public override int GetEnemyLevel() => m_target?.GetEnemyLv() ?? 1;

    public override void StartBattle()
    {
        m_target = m_spawnerManager.GetTarget;
        if (m_target is null) World.EndBattle(true, false);
        else m_start = Run(BattleStart());
    }

    public override void Retry()
    {
        base.Retry();
        Swing();
    }

    protected override int SetPlayerDamage(HitRank hitRank)
    {
        if (hitRank is HitRank.BAD && m_battleManager.OnigiriEffect >= 1)
        {
            m_battleManager.UseOnigiriEffect();
            return 0;
        }
        int taken = DamageTaken(hitRank, GetEnemyLevel(), Hammer, m_battleManager.IsStaminaEffect ? User.effectData.GetStaminaPower() : 1);
        User.mainData.SetDamage(taken);
        return taken;
    }

    protected override int SetEnemyDamage(HitRank hitRank)
    {
        int dealt = DamageDealt(hitRank, GetEnemyLevel(), Hammer);
        m_enemyHP = Math.Max(0, m_enemyHP - dealt);
        return dealt;
    }

    protected override void ShowHit(HitRank hitRank)
    {
        Miner.MiningStrike(hitRank);
        if (hitRank is not HitRank.BAD) Stone.Chip(hitRank);
        Stone.Crack(m_enemyHP / (float)Stones.GetStoneHP(Stone.id, GetEnemyLevel()));
        base.ShowHit(hitRank);
    }

    protected override void Lose()
    {
        base.Lose();
        Miner.MiningStop();
        if (GetEnemyPower() < BattleUI.NoCritical) Screen.Open<MiningRetryPop>();
        else m_battleManager.Run(CancelBattle(true));
    }

    protected override IEnumerator<Wait> Clear(bool isClear)
    {
        var stone = Stone;
        EndBattle();
        Miner.MiningStop();
        if (isClear)
        {
            var breaking = Run(Floor.Break(stone));
            yield return Wait.Until(() => stone.IsDestroy);
            Miner.MiningCheer();
            yield return breaking;
        }
        else yield return 0.5f;

        if (IsGreat) Screen.StopBgm(1);
        if (m_battleManager.IsRadarEffect) Floor.RadarMode(true);
        m_target = null;
        Miner.MiningEnd();
        if (isClear && stone is { IsBoss: false, Laid.HidesStairs: true }) yield return StepOffStairs(stone.GetPos());
        if (isClear) Book(stone);
    }

    /// <summary>Whoever has struck from below would hide the stairs with his head, and steps back.</summary>
    float StepOffStairs(Vector2 stairs)
    {
        const float sec = 0.3f, side = 76, down = 26;
        var from = Miner.GetPos();
        if (MathF.Abs(from.X - stairs.X) > side / 2 || from.Y > stairs.Y) return 0;
        foreach (var step in (ReadOnlySpan<Vector2>)[new(-side, -down), new(side, -down), new(0, -side)])
        {
            if (!IsFree(from + step)) continue;
            Miner.StartBackMoveAnime(from.X + step.X, from.Y + step.Y, sec);
            return sec;
        }
        return 0;
    }

    IEnumerator<Wait> BattleStart()
    {
        m_battleFlg = true;
        Floor.RadarMode(false);
        m_battleUI.SetBattleRangeSize(GetEnemyPower(), 0, 1, 0);
        m_enemyHP = Stones.GetStoneHP(Stone.id, GetEnemyLevel());
        Stone.Crack(1);
        m_battleUI.SetEnemyStatus(GetEnemyLevel(), m_enemyHP);
        if (Stone.IsBoss) m_battleUI.ShowLord(Stone.Picture);

        var place = StandingPoint();
        float sec = Vector2.Distance(Miner.GetPos(), place) * 0.01f + 0.2f;
        World.FightCamera.Show(place, Stone.GetPos(), Stone.GetPos() + new Vector2(0, Stone.GetSize() * 0.8f));
        Miner.StartMoveAnime(place.X, place.Y, sec);
        BringPig(place, sec);
        yield return sec + 0.2f;

        m_battleUI.SetActive(true);
        m_battleUI.InitBattle(POINTER_ANIME_SPEED);
        Swing();
        if (IsGreat) Screen.PlayBgm(GAME_DEF.BGM_28_CAVEBOSS, 0);
        m_start = null;
    }

    void Swing() => m_hit = Run(Miner.MiningStart(Stone.GetPos()));

    /// <summary>Where the player stands to strike: beside a stone, before a master's face, or where he is when there is no room.</summary>
    Vector2 StandingPoint()
    {
        var facing = Stone.IsBoss ? Direction.UP : GameUtils.GetDirection(Stone.GetPos() - Miner.GetPos());
        var place = Stone.GetPos() - GameUtils.GetDirection(facing) * (Stone.GetSize() + Gap);
        return IsFree(place) ? place : Miner.GetPos();
    }

    bool IsFree(Vector2 place) => World.GetAreaTileTag(place.X, place.Y) is not TileTag.SEA
        && Contacts.At(place).All(there => there.Trigger || there.Object.Above<Character>() is not null);

    /// <summary>The pig comes along, to where neither the player nor the gauge hides it.</summary>
    void BringPig(Vector2 miner, float sec)
    {
        if (World.pig.isNpcMode || !World.pig.Active) return;
        Vector2[] places = GameUtils.GetDirection(Stone.GetPos() - miner) switch
        {
            Direction.UP => [miner + new Vector2(48, -12), miner + new Vector2(-92, -12)],
            Direction.DOWN => [miner + new Vector2(62, 0), miner + new Vector2(-62, 0)],
            var facing => [miner - 58 * GameUtils.GetDirection(facing)],
        };
        foreach (var place in places)
        {
            if (World.GetAreaTileTag(place.X, place.Y) is TileTag.SEA) continue;
            World.pig.StartMoveAnime(place.X, place.Y, sec);
            return;
        }
    }

    void Book(EnemyStone stone)
    {
        int count = Chance.Int(stone.Laid.Row.min, stone.Laid.Row.max), before = User.mainData.GetMaxHP();
        User.SetMiningData(stone.id, Floor.floorNum, count);
        World.MiningClear(stone.Kind, Stones.GetStoneData(stone.id)!.itemID, count, User.mainData.GetMaxHP() - before);
    }
}
