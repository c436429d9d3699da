using System.Globalization;
using System.Numerics;
using Engine;
using Game.Save;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>Something that blocks the way until it is bought away, with a price sign on it.</summary>
public sealed class AreaUnlock() : PlainEvent(EventType.UNLOCK)
{
    const float FadeTime = 1.5f, SignMargin = 70, CoinGap = 7;

    /// <summary>The barrier that blocks the way. What else goes with it, such as further pieces, is a group beside it.</summary>
    public Group m_Obstacle = null!;

    public GameObject m_info = null!, m_pop = null!, m_coin = null!;
    public Label m_priceText = null!;

    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        Active = false;
        if (UserData.Instance.areaUnlockData.IsUnlock(id) || GameMasterData.Instance.areaUnlockData.GetAreaUnlockData(id) is not { } unlock) return;
        m_priceText.Text = unlock.price.ToString(CultureInfo.InvariantCulture);
        Active = true;
        float width = m_priceText.Preferred.X;
        m_coin.X = -width / 2 - CoinGap;
        m_pop.Size = m_pop.Size with { X = width + SignMargin };
    }

    /// <summary>The pictures of what lies in the way, up to four.</summary>
    public IReadOnlyList<Sprite> spriteList => [.. m_Obstacle.Object.All<Image>().Select(image => image.Sprite).OfType<Sprite>().Distinct().Take(4)];

    public override Vector2 GetPos() => m_info.World;

    /// <summary>Clears the way, once it has been paid for.</summary>
    public void StartUnlockAnime()
    {
        m_info.Active = false;
        foreach (var part in Object.All<Group>().Where(part => part != m_Obstacle)) part.FadeTo(0, FadeTime);
        m_Obstacle.FadeTo(0, FadeTime).OnEnd(() => Active = false);
    }
}
