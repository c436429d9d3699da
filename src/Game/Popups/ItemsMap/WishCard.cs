using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>What somebody asks for, and how many of it the player has.</summary>
public sealed class WishCard : Component
{
    static readonly Color enough = Color.Parse("#379A63"), tooFew = Color.Parse(Inks.Alarm);

    [Wired] ItemIcon icon;
    [Wired] Label wishName, sizeText, heldText;

    public void SetItem(int id, int count)
    {
        var items = GameMasterData.Instance.itemData;
        Show(items.GetItemSprite(id), items.GetItemData(id)?.name, "", UserData.Instance.itemData.GetItemCount(id), count);
    }

    /// <summary>Shows a wish for fish. One that the player has never caught shows only its shape: many a wish is a riddle.</summary>
    public void SetFish(FishWish wish, int held)
    {
        var fishes = GameMasterData.Instance.fishData;
        bool isKnown = held > 0 || UserData.Instance.fishData.GetFishCount(wish.Id) > 0;
        Show(fishes.GetFishIconSprite(wish.Id), isKnown ? fishes.GetFishData(wish.Id)?.name : null,
            Bound(wish.Over, "以上") + Bound(wish.Under, "以下"), held, wish.Count);

        static string Bound(float size, string word) => size == FishWish.NO_SIZE_DESIGN ? "" : string.Create(CultureInfo.InvariantCulture, $"{size}cm{word}");
    }

    void Show(Sprite? picture, string? name, string size, int held, int count)
    {
        icon.SetPicture(picture);
        icon.SetOwned(name is not null);
        (wishName.Text, sizeText.Text) = (name ?? "？？？", size);
        heldText.Text = $"{Pro.FromNumberToStringWithLimit(held)}<color=#0F204A><size=70%> / {count}</size></color>";
        heldText.Color = held >= count ? enough : tooFew;
    }
}
