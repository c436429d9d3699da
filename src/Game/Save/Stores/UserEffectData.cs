namespace Game.Save;

public sealed class UserEffectState
{
    public int m_id = -1;
    public long m_endTime;

    /// <summary>The effect runs while this is above 0.</summary>
    public float m_state = 1;
}

/// <summary>The buffs that items start: ground bait, the drink against damage, the radar. They run by the server's clock.</summary>
public sealed class UserEffectData() : RecordStore<UserEffectState>(state => ref state.m_id, new()
{
    Loss.OfRecords,
    { "UserEffectState.ID", state => ref state.m_id },
    { "UserEffectState.EndTime", state => ref state.m_endTime },
    { "UserEffectState.State", state => ref state.m_state },
})
{
    const int Stamina = 101;

    /// <summary>Minutes for which the better radar works.</summary>
    const double LongestEffect = 60;

    static readonly int[] groundBaits = [210, 211, 212];
    int[]? sprinkles;

    protected override MySQL Area => MySqlLiteManager.so;

    /// <summary>All ground baits, those of the seasons last.</summary>
    int[] Sprinkles => sprinkles ??= [.. groundBaits, .. Master.SeasonalFishData.GetSeasonalSprIDs()];

    public void SetEffectState(int id, float sec, float state)
    {
        var record = Make(id);
        record.m_endTime = Now + (long)(sec * TimeSpan.TicksPerSecond);
        record.m_state = state;
        m_isUpdated = true;
    }

    public bool IsInEffect(int id) => Find(id) is { } record && IsRunning(record);

    public bool IsInEffectAll()
    {
        foreach (var (_, record) in records)
            if (IsRunning(record)) return true;
        return false;
    }

    /// <summary>Whole seconds that are left of an effect.</summary>
    public float GetEffectTime(int id) => Find(id) is { } record ? Math.Max(0, (record.m_endTime - Now) / TimeSpan.TicksPerSecond) : 0;

    public bool IsSprinkle()
    {
        foreach (int id in Sprinkles)
            if (IsInEffect(id)) return true;
        return false;
    }

    /// <summary>The power of the strongest ground bait that runs.</summary>
    public int GetSprinklePower()
    {
        int power = 0;
        foreach (int id in Sprinkles)
            if (IsInEffect(id)) power = Math.Max(power, SprinklePower(id));
        return power;
    }

    /// <summary>Whether a ground bait can be used: a stronger one replaces a weaker one.</summary>
    public bool IsUseSprinkle(int itemID) => !IsInEffect(itemID) && GetSprinklePower() < SprinklePower(itemID);

    public bool IsStamina() => IsInEffect(Stamina);

    /// <summary>The factor on the damage that the player takes.</summary>
    public float GetStaminaPower() => IsStamina() ? Math.Min(1, Master.itemData.GetItemValue(Stamina)) : 1;

    public bool IsRadar() => IsInEffect(213) || IsInEffect(214);

    static int SprinklePower(int id) => (int)Master.itemData.GetItemValue(id);

    /// <summary>Whether an effect runs. One that has run out is marked, so that setting the clock back cannot revive it.</summary>
    bool IsRunning(UserEffectState record)
    {
        if (record.m_state <= 0) return false;
        if (record.m_endTime >= Now && !IsTooFar(record.m_endTime, LongestEffect)) return true;
        record.m_state = -1;
        m_isUpdated = true;
        return false;
    }
}
