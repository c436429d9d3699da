namespace Game.Save;

/// <summary>Something on the map that can be picked again after a time.</summary>
public sealed class PickupState
{
    public int m_id;
    public long m_respawnTime;
}

/// <summary>When each thing that was picked is there again.</summary>
public abstract class PickupStore(string state) : RecordStore<PickupState>(record => ref record.m_id, new()
{
    Loss.OfRecords,
    { $"{state}.ID", record => ref record.m_id },
    { $"{state}.RespawnTime", record => ref record.m_respawnTime },
})
{
    protected override MySQL Area => MySqlLiteManager.so;

    public override void Load()
    {
        base.Load();
        foreach (var (_, record) in records) record.m_respawnTime = Possible(record.m_respawnTime);
    }

    /// <summary>The most minutes after which a thing is there again.</summary>
    protected abstract double LongestWait(int key);

    protected bool IsPickable(int key) =>
        Find(key) is not { } record || record.m_respawnTime < Now || IsTooFar(record.m_respawnTime, LongestWait(key));

    protected bool PickUntil(int key, DateTime respawn)
    {
        if (!IsPickable(key)) return false;
        Make(key).m_respawnTime = respawn.Ticks;
        m_isUpdated = true;
        return true;
    }

    /// <summary>Whole seconds until a thing is there again.</summary>
    protected float SecondsLeft(int key) => IsPickable(key) ? 0 : (Find(key)!.m_respawnTime - Now) / TimeSpan.TicksPerSecond;
}

/// <summary>Harvest fields, money trees and diamond fountains.</summary>
public sealed class UserHarvestData() : PickupStore("UserHarvestState")
{
    public enum HarvestType { HAVEST, MONEY_TREE, DIA_FOUNTAIN }

    /// <summary>Each type has ids of its own, so its records lie this far apart.</summary>
    public const int TYPE_OFFSET = 10000;

    public bool IsPick(int id, HarvestType type) => IsPickable(Key(id, type));

    public bool Pickup(int id, HarvestType type) =>
        PickUntil(Key(id, type), type == HarvestType.DIA_FOUNTAIN
            ? DayHours.Next(ServerClock.Now, GAME_DEF.Instance.DIA_RESPAWN_TIME)
            : ServerClock.Now.AddMinutes(GAME_DEF.Instance.HARVEST_RESPAWN_MIN));

    /// <summary>Names a fountain and the running period to the server, which pays once for each.</summary>
    public static string FountainKey(int id) => $"{id}-{DayHours.Next(ServerClock.Now, GAME_DEF.Instance.DIA_RESPAWN_TIME).Ticks / TimeSpan.TicksPerHour}";

    public float GetPickupTime(int id, HarvestType type) => SecondsLeft(Key(id, type));

    protected override double LongestWait(int key) =>
        key >= Key(0, HarvestType.DIA_FOUNTAIN) ? DayHours.LongestWait : GAME_DEF.Instance.HARVEST_RESPAWN_MIN;

    static int Key(int id, HarvestType type) => id + (int)type * TYPE_OFFSET;
}

public sealed class UserLostItemData() : PickupStore("UserLostItemState")
{
    public bool IsPick(int id) => IsPickable(id);

    public bool Pickup(int id) => PickUntil(id, ServerClock.Now.AddMinutes(GAME_DEF.Instance.LOST_ITEM_RESPAWN_MIN));

    public float GetPickupTime(int id) => SecondsLeft(id);

    protected override double LongestWait(int key) => GAME_DEF.Instance.LOST_ITEM_RESPAWN_MIN;
}
