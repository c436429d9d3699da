namespace Game.Save;

/// <summary>A store whose values stand in the save one by one. Each goes into its area's table as soon as it is set.</summary>
public abstract class ValueStore : UserDataStateBase
{
    protected abstract MySQL Area { get; }

    protected int Int(string key) => Area.data.Get(key, 0);
    protected long Long(string key) => Area.data.Get(key, 0L);
    protected string Text(string key) => Area.data.Get(key, "");

    protected void Set(string key, object value)
    {
        Area.data[key] = value;
        m_isUpdated = true;
    }
}
