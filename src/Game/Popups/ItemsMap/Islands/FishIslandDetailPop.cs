using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>The fish of an island, the rarest first.</summary>
public sealed class FishIslandDetailPop : PopBase
{
    const int FishInLine = 3;

    [Wired] Label islandName;
    [Wired] MyInfiniteScroller sc;

    /// <summary>For ordinary islands, and for those of a season.</summary>
    [Wired] List<GameObject> notes;

    /// <summary>The fish of a line are of one rank.</summary>
    public List<int[]> Lines { get; private set; } = [];

    public void SetInitData(int islandID)
    {
        if (GameMasterData.Instance.MysteryIslandData.GetIslandData(islandID) is not { } island) return;
        islandName.Text = island.name;
        notes[1].Active = island.terms is TERM_TYPE.SEASON;
        notes[0].Active = !notes[1].Active;
        Lines = [.. IslandUI.FishOf(island).GroupBy(fish => fish.Type, fish => fish.ID).OrderByDescending(rank => rank.Key).SelectMany(rank => rank.Chunk(FishInLine))];
        sc.Reset(Lines.Count, toTop: true);
    }
}

/// <summary>A rank, and fish that have it.</summary>
public sealed class IslandRarityNode : Component, INode
{
    [Wired] FishIslandDetailPop pop;
    [Wired] Image rankImage;
    [Wired] List<FishIslandDetailNode> nodes;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        int[] fishIDs = pop.Lines[index];
        rankImage.Sprite = GameMasterData.Instance.fishData.GetFishRankImage(fishIDs[0], false);
        foreach (var (i, node) in nodes.Index()) node.OnUpdateData(i, fishIDs);
    }
}

/// <summary>A fish with its stars of the picture book; a shape without a name until one was caught.</summary>
public sealed class FishIslandDetailNode : Component
{
    [Wired] Image bgImage;
    [Wired] ItemIcon fishImage;
    [Wired] Label fishName;

    public void OnUpdateData(int index, int[] fishIDs)
    {
        Active = index < fishIDs.Length;
        if (!Active) return;
        var (fish, id) = (GameMasterData.Instance.fishData, fishIDs[index]);
        int stars = UserData.Instance.fishData.GetFishStar(id);
        bgImage.Sprite = Content.Sprite($"book-cell-{stars}");
        fishImage.SetPicture(fish.GetFishIconSprite(id));
        fishImage.SetOwned(stars > 0);
        fishName.Text = stars > 0 ? fish.GetFishData(id)!.name : "？？？";
    }
}
