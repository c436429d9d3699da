using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>Tells once that a season has begun.</summary>
public sealed class NewSeasonPop : PopBase
{
    [Wired] MyInfiniteScroller sc;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        sc.Reset(1, toTop: true);
        base.Open(willCloseCallback, didCloseCallback);
    }
}

/// <summary>The whole announcement, as the one row of a list: it is as long as its rods make it.</summary>
public sealed class NewSeasonNode : Component, INode
{
    /// <summary>The event from which on the seasons' guests are there for the player.</summary>
    const int FirstVoyage = 10801;

    const string Greeting = "いまだけの子を釣ると、ごほうび。\n",
        Later = Greeting + "クエスト「はじめての船出」まで\n進むと、参加できるよ。",
        Now = Greeting + "どんな子が来ているかは、\n下の絵で見てね。";

    [Wired] Label timeText, greeting, series;
    [Wired] Image bgImage, logoImage, bannerImage;
    [Wired] Gallery fishImages, lineupObj;
    [Wired] SeasonHouse house;

    public void OnUpdateData(int index, int range)
    {
        var season = index < range ? Season.Current : null;
        Active = season is not null;
        if (season is null) return;

        bgImage.Sprite = season.Picture(SeasonSpriteType.BACK);
        logoImage.Sprite = season.Picture(SeasonSpriteType.LOGO);
        bannerImage.Sprite = season.Picture(SeasonSpriteType.GACHA_BANNER);
        timeText.Text = season.Period("yyyy/MM/dd HH:mm");
        greeting.Text = UserData.Instance.eventData.IsOver(FirstVoyage) ? Now : Later;
        fishImages.Show(season.FishPictures);
        house.Show(season);
        series.Text = $"「{season.Gacha?.name}」が登場！";
        float rods =
            lineupObj.Show([.. season.Gacha?.gachaItem.Where(prize => prize.isPickup) ?? []], (cell, rod) => cell.Get<RodPointNode>()!.SetInitData(rod.id));
        Object.Size = Object.Size with { Y = rods - lineupObj.Object.Y };
    }
}

/// <summary>The present of the season's fish, and the house that it builds.</summary>
public sealed class SeasonHouse : Component
{
    [Wired] Fitted presentImage;
    [Wired] Image houseImage, doorImage;
    [Wired] Label presentName, houseName;

    /// <summary>What the house has to fit into.</summary>
    [Wired] GameObject room;

    public void Show(Season season)
    {
        if (season is not { Present: { } present, House: { } house }) return;
        var data = GameMasterData.Instance;
        presentImage.Show(data.itemData.GetItemSprite(present.id));
        (presentName.Text, houseName.Text) = (present.name, house.name);
        (houseImage.Sprite, doorImage.Sprite) = (data.HouseData.GetHouseExteriorSprite(house.id), data.HouseData.GetDoorSprite(house.id));
        if (houseImage.Sprite is { } walls) houseImage.Object.Scale = new(Math.Min(room.Size.X / walls.Size.X, room.Size.Y / walls.Size.Y));
    }
}
