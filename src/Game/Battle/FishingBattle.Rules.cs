using Engine;

namespace Game.Battle;

// How strong both sides are, and how large a catch is.
public sealed partial class FishingBattle
{
    /// <summary>Fish that hide their level fight as if it was this.</summary>
    const int HiddenLevel = 200;

    const int LargestBait = 209, SmallestBait = 219;

    public override float GetEnemyPower() => GetTargetFishData() switch
    {
        null => 0,
        { power: >= BattleUI.NoCritical } fish => fish.power * 1.15f,
        var fish => Math.Min(fish.power * 1.15f, BattleUI.NoCritical - 1),
    };

    public override int GetEnemyLevel() => GetTargetFishData()?.lv is { } lv and >= 0 ? lv : HiddenLevel;

    /// <summary>Draws the size of a catch, and uses up its bait. Small fish are the most common, the largest are rare.</summary>
    public float GetSizeRandom(FishParam fish)
    {
        float t = Chance.Float(0, 1), part = 0.9f * t * t + 0.1f * t;
        int bait = User.itemData.IsExistItem(m_battleManager.BaitID) ? m_battleManager.BaitID : -1;
        float power = m_battleManager.GetBaitPower();
        return bait switch
        {
            SmallestBait => fish.sizeMin,
            LargestBait => fish.sizeMax,
            _ => Math.Min(fish.sizeMax, fish.sizeMin + MathF.Floor(part * (fish.sizeMax - fish.sizeMin) * power * 10) / 10),
        };
    }

    protected override int SetPlayerDamage(HitRank hitRank)
    {
        if (hitRank is HitRank.CRITICAL) return 0;
        if (hitRank is HitRank.BAD && m_battleManager.OnigiriEffect >= 1)
        {
            m_battleManager.UseOnigiriEffect();
            return 0;
        }
        int mine = User.mainData.GetLv(), its = GetEnemyLevel();
        float weight = hitRank switch { HitRank.NICE => 2, HitRank.GREAT => 1.5f, _ => 4 };
        float damage = (weight * its - 1.1f * mine + 10) / 1.5f;
        if (hitRank is HitRank.BAD && IsMegalodon(m_target?.id)) damage *= 0.18f;
        else
        {
            damage *= (mine - its) switch { >= 11 => 0.9f, <= -11 => 1.1f, _ => 1 };
            if (m_battleManager.IsStaminaEffect) damage *= User.effectData.GetStaminaPower();
        }
        int taken = (int)Math.Max(1, damage);
        User.mainData.SetDamage(taken);
        return taken;
    }

    protected override int SetEnemyDamage(HitRank hitRank)
    {
        if (hitRank is HitRank.BAD) return 0;
        float weight = hitRank switch { HitRank.NICE => 1.5f, HitRank.GREAT => 2, _ => 3 };
        float damage = weight * User.mainData.GetPower() / 10;
        if (hitRank is not HitRank.CRITICAL || !IsMegalodon(m_target?.id)) damage += 10 - GetEnemyLevel();
        int dealt = (int)Math.Max(1, damage);
        m_enemyHP = Math.Max(m_target?.id == StoryFish.Undying ? 1 : 0, m_enemyHP - dealt);
        return dealt;
    }

    protected override void PlayDamageSE(HitRank hitRank)
    {
        if (hitRank is not HitRank.BAD) Sound.playSE(GAME_DEF.SE_3_REEL);
        base.PlayDamageSE(hitRank);
    }
}
