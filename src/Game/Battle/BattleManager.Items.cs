using Engine;
using static Game.MasterData.ItemData;

namespace Game.Battle;

/// <summary>Items in fights, and those that change what swims about. Whether one may be used the world has decided before.</summary>
public sealed partial class BattleManager
{
    const float SprinkleSeconds = 240, StaminaSeconds = 600;

    /// <summary>Ground bait of this power is the best there is.</summary>
    const int BestSprinkle = 20, BestSprinkleID = 212;

    /// <summary>By kind, the item used in this fight; -1: none.</summary>
    readonly Dictionary<FishingItemType, int> _useItemList = new()
    {
        [FishingItemType.FishingBait] = -1, [FishingItemType.GroundBait] = -1, [FishingItemType.Pomu] = -1, [FishingItemType.Tea] = -1,
    };

    /// <summary>How many bad taps the rice balls still absorb; -1: none eaten.</summary>
    public int OnigiriEffect { get; set; } = -1;

    /// <summary>The factor by which a drink widens the gauge.</summary>
    public float DrinkEffect { get; set; } = 1;

    /// <summary>The factor by which music changes the pointer's speed.</summary>
    public float MusicEffect { get; set; } = 1;

    /// <summary>The bait on the hook; -1: none. It stays chosen until it is used up.</summary>
    public int BaitID { get; set; } = -1;

    public bool IsStaminaEffect { get; set; }
    public bool IsSprinkleEffect { get; set; }
    public bool IsRadarEffect { get; set; }

    // Eats a rice ball in a fight; the buttons are hidden meanwhile.

    public IEnumerator<Wait> UseOnigiri(int itemID)
    {
        _useItemList[FishingItemType.Pomu] = itemID;
        m_battleUI.ChangeBattleButton(false);
        yield return ShowUse(itemID);
        OnigiriEffect = (int)Value(itemID);
        m_battleUI.ChangeBattleButton(true);
        m_battleUI.ShowOnigiriEffect(OnigiriEffect);
    }

    public IEnumerator<Wait> UseDrink(int itemID)
    {
        _useItemList[FishingItemType.Tea] = itemID;
        m_battleUI.ChangeBattleButton(false);
        yield return ShowUse(itemID);
        DrinkEffect = Factor(itemID);
        Current.SetBattleRangeSize(DrinkEffect);
        Sound.playSE(GAME_DEF.SE_9_STATEUP);
        yield return 1f;
        m_battleUI.ChangeBattleButton(true);
    }

    public IEnumerator<Wait> UseMusic(int itemID)
    {
        m_battleUI.ChangeBattleButton(false);
        yield return ShowUse(itemID);
        MusicEffect = Factor(itemID);
        Current.SetBattlePointerSpeed(MusicEffect);
        m_gameManager.mainScene.PlayBgm(GAME_DEF.BGM_50_SHOW, 0);
        yield return 1f;
        m_battleUI.ChangeBattleButton(true);
    }

    // Puts bait on the hook; the player cannot walk meanwhile.

    public IEnumerator<Wait> UseBait(int itemID)
    {
        BaitID = itemID;
        yield return ShowUseInField(itemID);
        m_gameManager.SetEventMode(false);
        _useItemList[FishingItemType.FishingBait] = BaitID;
    }

    public IEnumerator<Wait> UseSprinkle(int itemID)
    {
        User.effectData.SetEffectState(itemID, SprinkleSeconds, Value(itemID));
        yield return ShowUseInField(itemID);
        UpdateSpawner();
        yield return 2f;
        IsSprinkleEffect = true;
        m_gameManager.SetEventMode(false);
        m_gameManager.player.EffectAnimeStart();
    }

    public IEnumerator<Wait> UseRader(int itemID)
    {
        User.effectData.SetEffectState(itemID, Value(itemID), 1);
        yield return ShowUseInField(itemID);
        m_gameManager.SetEventMode(false);
        IsRadarEffect = true;
        RadarMode(true);
        m_gameManager.player.EffectAnimeStart();
    }

    public IEnumerator<Wait> UseStamina(int itemID)
    {
        User.effectData.SetEffectState(itemID, StaminaSeconds, Value(itemID));
        yield return ShowUseInField(itemID);
        IsStaminaEffect = true;
        m_gameManager.SetEventMode(false);
        m_gameManager.player.EffectAnimeStart();
    }

    public IEnumerator<Wait> UseEat(int itemID)
    {
        User.mainData.AddHP((int)Value(itemID));
        yield return ShowUseInField(itemID);
        m_gameManager.SetEventMode(false);
    }

    public IEnumerator<Wait> UseDeepFishSpawn(int itemID)
    {
        yield return ShowUseInField(itemID);
        Sound.playSE(GAME_DEF.SE_63_DEEP_SEA);
        yield return 2f;
        yield return ShowStir();
        m_gameManager.SetEventMode(false);
        m_fishingBattleManager.Spawner.DeepFishSpawn();
    }

    public IEnumerator<Wait> UseRainbowFishSpawn(int itemID)
    {
        yield return ShowUseInField(itemID);
        Sound.playSE(GAME_DEF.SE_112_CELEBRITY);
        yield return 3f;
        yield return ShowStir();
        m_gameManager.SetEventMode(false);
        m_fishingBattleManager.Spawner.RainbowFishSpawn();
        m_gameManager.mainScene.PlayBgm(GAME_DEF.BGM_18_SNOW, 0);
    }

    /// <summary>A catch takes one bait. Answers how much larger it made the fish.</summary>
    public float GetBaitPower()
    {
        if (BaitID == -1) return 1;
        float power = Factor(BaitID);
        if (!User.itemData.RemoveItem(BaitID, 1))
        {
            CancelBait();
            return 1;
        }
        _useItemList[FishingItemType.FishingBait] = BaitID;
        if (!User.itemData.IsExistItem(BaitID)) CancelBait();
        return power;
    }

    public void CancelBait() => BaitID = _useItemList[FishingItemType.FishingBait] = -1;

    /// <summary>At a fight's start: notes the items that were used before it.</summary>
    public void SetUseItemID()
    {
        if (User.effectData.GetSprinklePower() == BestSprinkle) _useItemList[FishingItemType.GroundBait] = BestSprinkleID;
    }

    /// <summary>Lets a rice ball absorb a bad tap.</summary>
    public void UseOnigiriEffect()
    {
        OnigiriEffect--;
        m_battleUI.UseOnigiriEffect();
    }

    /// <summary>Ends the items' effects after a fight, however it ended.</summary>
    public void EndItemEffect()
    {
        (OnigiriEffect, DrinkEffect, MusicEffect) = (-1, 1, 1);
        if (_useItemList.Values.All(AdvancedItemList.Contains)) User.achieveData.AddAchieveCount(AchieveType.UseAdvancedItem, 1);
        foreach (var kind in _useItemList.Keys) _useItemList[kind] = -1;
    }

    /// <summary>Ends the items whose time is up, and bait that was sold. What changes the fish waits until no fish is fought.</summary>
    void EndBuffs()
    {
        var running = User.effectData;
        if (IsRadarEffect && !running.IsRadar())
        {
            IsRadarEffect = false;
            RadarMode(false);
        }
        if (IsSprinkleEffect && !m_fishingBattleManager.IsFight && m_fishingBattleManager.target is null && !running.IsSprinkle())
        {
            IsSprinkleEffect = false;
            UpdateSpawner();
        }
        if (IsStaminaEffect && !running.IsStamina()) IsStaminaEffect = false;
        if (BaitID != -1 && !User.itemData.IsExistItem(BaitID)) m_gameManager.mainScene.TakeOffBait();
    }

    void RadarMode(bool isShow)
    {
        m_fishingBattleManager.Spawner.RadarMode(isShow);
        MineFloor.RadarMode(isShow);
    }

    Routine ShowUse(int itemID) => Run(m_gameManager.directionManager.StartUseItemAnime(itemID));

    Routine ShowUseInField(int itemID)
    {
        m_gameManager.SetEventMode(true);
        return ShowUse(itemID);
    }

    /// <summary>Shows ripples where the line would end.</summary>
    Routine ShowStir() => Run(m_gameManager.directionManager.StartWaveAnime(m_gameManager.player.GetCastPos()));

    static SoundManager Sound => SoundManager.Instance;

    static float Value(int itemID) => GameMasterData.Instance.itemData.GetItemValue(itemID);

    /// <summary>An item's value as a factor; 1 for an item without a value.</summary>
    static float Factor(int itemID) => Value(itemID) is var value and not 0 ? value : 1;
}
