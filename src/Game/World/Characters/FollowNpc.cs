namespace Game.World;

/// <summary>An islander whom a scene lets walk behind the player.</summary>
public sealed class FollowNpc : Follower
{
    protected override bool Avoids(TileTag tag) => tag is TileTag.SEA;

    public void SetFollowMode(bool isFollow, string skinName)
    {
        bool isNew = isFollow && !Active;
        SetActive(isFollow);
        if (isFollow) ChangeBodySkin(skinName);
        if (isNew) SetPos(player.GetPos());
    }
}
