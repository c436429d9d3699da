namespace Game.Save;

/// <summary>A part of what the player owns and has done. Whatever changes it raises its flag, and <see cref="UserData"/> writes it at the step's end.</summary>
public abstract class UserDataStateBase
{
    protected bool m_isUpdated;

    public bool isUpdate => m_isUpdated;

    /// <summary>Some of what the save held was damaged when it was loaded. The player can go on with the rest.</summary>
    public bool IsTorn { get; private set; }

    protected static UserData User => UserData.Instance;
    protected static GameMasterData Master => GameMasterData.Instance;

    /// <summary>The server's clock in ticks, the form in which all times are saved.</summary>
    protected static long Now => ServerClock.Now.Ticks;

    /// <summary>Minutes by which two clocks may differ although nobody has set one.</summary>
    const double Drift = 5;

    static readonly long lastTime = new DateTime(2100, 1, 1).Ticks;

    /// <summary>A saved time; one of the next century comes from a clock that was set wrong, and is over.</summary>
    protected static long Possible(long time) => time > lastTime ? Now : time;

    /// <summary>
    /// Whether a saved time lies further ahead than anything is ever waited for. Then the computer's clock, by which the
    /// built-in server goes, has been set back since, and the wait counts as over.
    /// </summary>
    protected static bool IsTooFar(long time, double longestMinutes) =>
        ServerClock.IsKnown && time - Now > (longestMinutes + Drift) * TimeSpan.TicksPerMinute;

    /// <summary>Puts the records of a new player in place.</summary>
    public virtual void createPlayData() { }

    /// <summary>Writes all keys of the store into the table of its area.</summary>
    public virtual void Save() => m_isUpdated = false;

    /// <summary>Reads the records anew from that table.</summary>
    public virtual void Load() { }

    /// <summary>The records of a table. What was left of damaged ones is written again, so that they are whole the next time.</summary>
    protected List<TRecord> Read<TRecord>(Columns<TRecord> columns, SaveData data) where TRecord : class, new()
    {
        var records = columns.Read(data);
        IsTorn = columns.IsTorn;
        m_isUpdated |= IsTorn;
        return records;
    }
}
