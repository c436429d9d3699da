using Engine;
using Game.Save;
using Game.Ui;
using Game.World;

namespace Game.Event;

/// <summary>The place before a display tank. It opens nothing itself: the conversation that begins here does.</summary>
public sealed class TankEvent : EventArea
{
    protected override void Awake() => Content.Make(nameof(TankSight), Object);
}

/// <summary>The main fish of a tank in a room, and the sign that calls the player there.</summary>
public sealed class TankSight : Component
{
    [Wired] Fitted fishImage;
    [Wired] TankIcon ownIcon;
    [Wired] FriendTankIcon friendIcon;

    public void UpdateIcon()
    {
        var tank = UserData.Instance.tankData;
        var friend = Object.Above<FriendHouse>() is null ? null : UserData.Instance.profileData.GetUserProfile();
        int fish = friend?.FavoriteFish ?? tank.GetFavoriteFishID();
        fishImage.Show(fish == UserTankData.NoFish ? null : GameMasterData.Instance.fishData.GetFishIconSprite(fish));
        (ownIcon.Active, friendIcon.Active) = (friend is null, friend is not null);
        if (friend is null) ownIcon.SetActive();
        else friendIcon.SetActive(tank.CanFeeding(friend.FriendHash));
    }

    protected override void OnEnable() => UpdateIcon();
}
