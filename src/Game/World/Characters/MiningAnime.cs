using Engine;
using Game.Save;

namespace Game.World;

/// <summary>The player striking a stone, in each direction. It takes the place of the body meanwhile.</summary>
public sealed class MiningAnime : Component
{
    [Wired] Image m_player;
    [Wired] Held m_hammer;
    [Wired] Clip m_anime;

    List<Sprite?> body = [];

    public void Init()
    {
        m_hammer.Grips = Held.RaisedHammer;
        SetPlayerSkin();
        SetHammerSkin();
        Active = false;
    }

    public void SetPlayerSkin() => body = UserData.Instance.systemData.GetSitSkinSpriteList();

    public void SetHammerSkin()
    {
        if (UserData.Instance.systemData.GetHammerSpriteList() is [_, var left, var up, var down, _, _, _, var right])
            m_hammer.SetSprites(left, up, down, right);
    }

    public void AnimeStart(Direction direction)
    {
        Active = true;
        if (body.ElementAtOrDefault((int)direction) is { } seated) m_player.Sprite = Moods.Of(seated, Moods.Set);
        m_hammer.Show(direction);
        m_anime.Play(direction is Direction.RIGHT ? "right" : "left");
    }

    public void AnimeStop() => m_anime.Stop();
}
