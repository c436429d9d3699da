using Engine;
using Game.Event;
using Game.Save;

namespace Game.Battle;

/// <summary>A part of the map in which enemies live.</summary>
public abstract class SpawnArea : Component
{
    /// <summary>NONE: on while the player is near. The story switches the others.</summary>
    public enum EventState { NONE, ACTIVE, INACTIVE }

    public int m_areaID = 1;

    /// <summary>The mark over a spot that matters to the story.</summary>
    protected EventIcon? m_eventIcon;

    /// <summary>The fish for which the mark stands: it goes while the player keeps one. 0: it stands in any case.</summary>
    protected int wantedFish;

    /// <summary>The area has been filled with enemies, or is being filled.</summary>
    protected bool InitFlag;

    public int AreaID => m_areaID;
    public EventState SpawnEventState { get; protected set; }

    public void Init()
    {
        if (!InitFlag) EnemySpawn(true);
        InitFlag = true;
    }

    /// <summary>Replaces an enemy that has gone, unless it was caught for the story.</summary>
    public void AddEnemy(bool isEscape, bool animFlag)
    {
        if (SpawnEventState is EventState.NONE || isEscape) EnemySpawn(animFlag);
    }

    public void SetEventIcon(EventData.EventCategory eventCategory, int wantedFish)
    {
        this.wantedFish = wantedFish;
        m_eventIcon ??= Content.Make("SpotSign", Object)!.Get<EventIcon>()!;
        m_eventIcon.SetIcon((int)eventCategory);
        CheckWantedFish();
    }

    protected override void Step() => CheckWantedFish();

    void CheckWantedFish()
    {
        if (wantedFish > 0) m_eventIcon!.Active = !UserData.Instance.fishItemData.Keeps(wantedFish);
    }

    public abstract void SetEventState(EventState eventState);
    public abstract void SetInfo(bool isShow);
    public abstract int ExistEnemyCount();
    public abstract IEnumerator<Wait> AllEnemyDestroy();
    public abstract void EnemySpawn(bool animFlag);
}
