using Engine;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>A page of the guide that is made from the tables of the event that runs.</summary>
public abstract class SeasonPlayScreen : Component
{
    [Wired] Image bgImage;

    protected static GameMasterData Master => GameMasterData.Instance;

    /// <summary>Fills the page. False: the season has nothing for it, and the guide leaves it out.</summary>
    public bool SetData(Season? season)
    {
        bgImage.Sprite = season?.Picture(SeasonSpriteType.BACK);
        return season is not null && Fill(season);
    }

    protected abstract bool Fill(Season season);
}

/// <summary>Where to fish, and for what.</summary>
public sealed class SeasonPlay1 : SeasonPlayScreen
{
    const int MostAreas = 2;

    [Wired] Label areaName;
    [Wired] Image ptImage;
    [Wired] Gallery fishParent;

    protected override bool Fill(Season season)
    {
        var found = season.Fish.Where(fish => fish.areaID.Any(area => area != 0)).ToList();
        var areas = found.SelectMany(fish => fish.areaID).Where(area => area != 0).Distinct().Take(MostAreas);
        areaName.Text = string.Join('・', areas.Select(area => FishAreaData.GetAreaName((FISH_AREA)area))) + "エリア";
        ptImage.Sprite = season.Picture(SeasonSpriteType.POINT);
        fishParent.Show(found.Select(fish => Master.fishData.GetFishSprite(fish.fishID)));
        return found.Count > 0;
    }
}

/// <summary>The event's two islands, their fish, and the ticket.</summary>
public sealed class SeasonPlay2 : SeasonPlayScreen
{
    [Wired] List<Label> islandNames;
    [Wired] List<Fitted> islandImage;
    [Wired] List<Gallery> fishParent;
    [Wired] Label ticketName;
    [Wired] Fitted ticketImage;

    protected override bool Fill(Season season) => Fill(0, season.Island(isNormal: true)) && Fill(1, season.Island(isNormal: false));

    bool Fill(int place, MysteryIslandParam? island)
    {
        if (island is null || Master.fishAreaData.GetAreaFishesData(island.spawnerID) is not { } spot) return false;
        islandNames[place].Text = island.name;
        islandImage[place].Show(Master.MysteryIslandData.GetIslandImage(island.id));
        fishParent[place].Show(spot.AreaFishList.Take(2 * fishParent[place].Columns).Select(fish => Master.fishData.GetFishIconSprite(fish.ID)));
        ticketImage.Show(Master.itemData.GetItemSprite(island.ticketID));
        ticketName.Text = Master.itemData.GetItemData(island.ticketID)?.name ?? "";
        return true;
    }
}

/// <summary>The finest rewards, the dearest first.</summary>
public sealed class SeasonPlay3 : SeasonPlayScreen
{
    const int Featured = 2;

    [Wired] Gallery rewardImages;

    protected override bool Fill(Season season)
    {
        rewardImages.Show(
            from reward in season.Rewards
            where reward is { backNo: Featured, id: not ItemData.DIA_ID }
            orderby reward.point descending
            select Master.itemData.GetItemSprite(reward.id));
        return season.Rewards.Count > 0;
    }
}

/// <summary>What brings more points: rods and ground bait. Somebody in the season's clothes shows them.</summary>
public sealed class SeasonPlay4 : SeasonPlayScreen
{
    [Wired] Image titleImage;
    [Wired] Fitted sprImage, skinImage;
    [Wired] Gallery rodImages;

    protected override bool Fill(Season season)
    {
        if (season is not { Rods.Count: > 0, Sprinkle: { } sprinkle }) return false;
        titleImage.Sprite = season.Picture(SeasonSpriteType.LOGO);
        rodImages.Show(season.Rods.Select(Master.itemData.GetItemSprite));
        sprImage.Show(Master.itemData.GetItemSprite(sprinkle.id));
        skinImage.Show(season.Avatar is { } outfit ? Master.itemData.GetItemSprite(outfit.id) : null);
        return true;
    }
}

/// <summary>From the fish to their present, and from that to a house.</summary>
public sealed class SeasonPlay5 : SeasonPlayScreen
{
    [Wired] Gallery fishImages;
    [Wired] SeasonHouse house;

    protected override bool Fill(Season season)
    {
        fishImages.Show(season.FishPictures);
        house.Show(season);
        return season.House is not null;
    }
}
