/*
 * Entering stamps the server clock; leaving hands the time since that stamp to the saved
 * achievements.
 */
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>A place where staying counts: the longest visit, in whole minutes.</summary>
public sealed class AchieveCollider : Component
{
    public AchieveType type;
    DateTime _time;

    protected override void OnEnter(Collider other)
    {
        _time = ServerClock.Now;
        Log.Debug($"入った！{_time}");
    }

    protected override void OnExit(Collider other)
    {
        var stay = ServerClock.Now - _time;
        Log.Debug($"離れた！{stay}");
        // The cast drops the fraction: 2 min 50 s reports 2, under a minute 0.
        UserData.Instance.achieveData.UpdateAchieveMaxCount(type, (int)stay.TotalMinutes, true);
    }
}
