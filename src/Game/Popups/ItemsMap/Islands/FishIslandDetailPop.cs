using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>The fish of an island, the rarest first.</summary>
public sealed class FishIslandDetailPop : PopBase
{
    [Wired] Label islandName;
    [Wired] Image islandImage;
    [Wired] MyInfiniteScroller sc;

    /// <summary>For ordinary islands, and for those of a season.</summary>
    [Wired] List<GameObject> notes;

    public List<int> fishIDs { get; private set; } = [];

    public void SetInitData(int islandID)
    {
        var islands = GameMasterData.Instance.MysteryIslandData;
        if (islands.GetIslandData(islandID) is not { } island) return;
        (islandName.Text, islandImage.Sprite) = (island.name, islands.GetIslandImage(islandID));
        notes[1].Active = island.terms is TERM_TYPE.SEASON;
        notes[0].Active = !notes[1].Active;
        fishIDs = [.. IslandUI.FishOf(island).OrderByDescending(fish => fish.Type).Select(fish => fish.ID)];
        sc.Reset(fishIDs.Count, toTop: true);
    }
}

/// <summary>A fish with its rank and its stars of the picture book; a shape without a name until one was caught.</summary>
public sealed class FishIslandDetailNode : Component, INode
{
    [Wired] FishIslandDetailPop pop;
    [Wired] Image bgImage, rankImage;
    [Wired] Fitted fishImage;
    [Wired] Label fishName;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        var (fish, id) = (GameMasterData.Instance.fishData, pop.fishIDs[index]);
        int stars = UserData.Instance.fishData.GetFishStar(id);
        bgImage.Sprite = Content.Sprite($"book-cell-{stars}");
        rankImage.Sprite = fish.GetFishRankImage(id, false);
        fishImage.Show(fish.GetFishSprite(id), stars > 0);
        fishName.Text = stars > 0 ? fish.GetFishData(id)!.name : "？？？";
    }
}
