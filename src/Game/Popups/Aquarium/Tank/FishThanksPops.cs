using System.Numerics;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>A fish that has been fed says something, and hands over what it has found.</summary>
public abstract class FishThanksPop : PopBase
{
    const float Largest = 1.1f, GrowSeconds = 0.2f, SettleSeconds = 2 / 30f;

    [Wired] MainFishCard fish;
    [Wired] Image bgImage;
    [Wired] Label speechText;
    [Wired] GameObject giftLine;
    [Wired] List<PresentCard> presents;

    /// <param name="snack">The kind of bait, which chooses what the fish says; -1: any of its lines.</param>
    protected void Show(int fishID, int snack, IReadOnlyList<KeyValuePair<int, int>> given)
    {
        var master = GameMasterData.Instance;
        fish.SetFish(fishID);
        bgImage.Sprite = master.fishData.GetFishBg(fishID);
        speechText.Text = master.FishFeedTextData.GetFeedText(snack);
        giftLine.Active = given.Count > 0;
        foreach (var (i, card) in presents.Index())
        {
            card.Active = i < given.Count;
            if (card.Active) card.SetItem(given[i].Key, given[i].Value);
        }
    }

    /// <summary>Lets the window spring up, as reward windows do.</summary>
    protected override void OpenAnim()
    {
        base.OpenAnim();
        frame!.Scale = Vector2.Zero;
        new Sequence(this).Append(frame.ScaleTo(Largest, GrowSeconds).Ease(Ease.Linear)).Append(frame.ScaleTo(1, SettleSeconds).Ease(Ease.Linear));
    }
}

/// <summary>What a visitor gets from a friend's fish.</summary>
public sealed class FeedingPop : FishThanksPop
{
    /// <param name="item">0: the fish has nothing for him.</param>
    public void SetFriendProfile(Server.UserProfile profile, int item, int bait) => Show(profile.FavoriteFish, bait, item == 0 ? [] : [new(item, 1)]);
}

/// <summary>What the player's own fish gives for a full gauge.</summary>
public sealed class FeedingRewardPop : FishThanksPop
{
    /// <param name="rewards">How many of each item; a fish gives two kinds at most.</param>
    public void SetRewards(Dictionary<int, int> rewards) => Show(UserData.Instance.tankData.GetFavoriteFishID(), -1, [.. rewards]);
}

/// <summary>A present, and how many of it.</summary>
public sealed class PresentCard : Component
{
    [Wired] ItemIcon icon;
    [Wired] Label itemName, itemNum;

    public void SetItem(int id, int count)
    {
        icon.SetItem(id);
        itemName.Text = GameMasterData.Instance.itemData.GetItemData(id)?.name ?? "";
        itemNum.Text = $"×{count}";
    }
}
