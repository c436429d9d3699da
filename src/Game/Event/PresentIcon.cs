using System.Numerics;
using Engine;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.World;

namespace Game.Event;

/// <summary>
/// The icon over the head of a friend who has had no present today. It comes up when the player stops near him with something to
/// give, so that it does not nag; a press on it opens the bag.
/// </summary>
public sealed class PresentIcon : Component
{
    /// <summary>The event from which on the phone lists the player's friends.</summary>
    const int FriendsEvent = 10102;

    const float Reach = 150, Height = 26, GrowTime = 0.2f, SettleTime = 0.08f, Largest = 1.15f, PushTime = 0.1f, Pushed = 0.8f, AsideWidth = 64;

    [Wired] GameObject bubble;
    /// <summary>The event mark whose place the icon takes.</summary>
    [Wired] GameObject displaced;

    Sequence? m_sequence;
    Vector2 playerPos;
    double stoppedAt;
    bool isWanted, isAsked, isPushed;

    Npc Owner => field ??= Object.Above<Npc>()!;

    /// <summary>Seconds before the icon comes. The pig is always near, so it waits longer.</summary>
    float Patience => Owner is Pig ? 3 : 0.5f;

    /// <summary>The pig follows close behind, and would cover the player who looks up.</summary>
    float Aside => Owner is Pig && Owner.gameManager.player.GetPos() - Owner.GetPos() is { Y: > 0 } way && Math.Abs(way.X) < AsideWidth ? AsideWidth : 0;

    /// <param name="isActive">He is not busy with the story.</param>
    public void SetActive(bool isActive) => isWanted = isActive;

    protected override void Step()
    {
        if (isPushed) return;
        if (!HasStoppedNearby()) (bubble.Active, isAsked, stoppedAt) = (false, false, Clock.Now);
        else if (!isAsked && Clock.Now - stoppedAt >= Patience)
        {
            isAsked = true;
            if (CpuPresentPop.HasPresent) Appear();
        }
        displaced.Active = !bubble.Active;
    }

    bool HasStoppedNearby()
    {
        var user = UserData.Instance;
        if (!isWanted || !user.npcFriendData.IsGivePresent(Owner.id) || !user.eventData.IsOver(FriendsEvent)) return false;
        var (world, before) = (Owner.gameManager, playerPos);
        playerPos = world.player.GetPos();
        return playerPos == before && (playerPos - Owner.GetPos()).Length() < Reach && world.mainScene is { popUpFlag: 0 } main
            && main.IsFriendSystemAvailable();
    }

    void Appear()
    {
        (bubble.Active, bubble.Scale, bubble.X, bubble.Y) = (true, default, Aside, Height - Aside / 2);
        m_sequence?.Kill();
        m_sequence = new Sequence(this).Append(bubble.ScaleTo(Largest, GrowTime)).Append(bubble.ScaleTo(1, SettleTime));
        MyClickManager.Instance.addEventListener(bubble, _ =>
        {
            if (isPushed) return;
            BtnPush();
            Owner.StartPresentEvent();
        });
    }

    /// <summary>Lets the icon give way to the press and spring back, while the bag opens.</summary>
    void BtnPush()
    {
        isPushed = true;
        SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        m_sequence?.Kill();
        m_sequence = new Sequence(this).Append(bubble.ScaleTo(Pushed, PushTime)).Append(bubble.ScaleTo(1, PushTime));
        m_sequence.Finally(() => isPushed = false);
    }
}
