using Engine;
using Game.Event;
using Game.Save;
using Game.Ui;
using Game.World;

namespace Game.Battle;

/// <summary>The floors on which a visit may begin: the first, and the one below each master who has been beaten.</summary>
public sealed class MiningStartPop : PopBase
{
    /// <summary>A floor's button; the floor stands in <see cref="PopBase.onButtonNo"/>.</summary>
    public const int BtnFloor = 2;

    /// <summary>Floors from one master to the next.</summary>
    public const int Stretch = 5;

    [Wired] MyInfiniteScroller sc;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        sc.Reset(CaveManager.LastFloor / Stretch, toTop: true);
    }
}

/// <summary>A floor to begin on: the badge that it needs, and the ores that lie there.</summary>
public sealed class MiningFloorNode : Component, INode
{
    static readonly Color open = Color.Parse("#0F204A"), locked = Color.Parse("#98A1B5");

    [Wired] Label nodeName;
    [Wired] ItemIcon badgeImage;
    [Wired] GameObject noBadge;
    [Wired] Button digButton;
    [Wired] List<Fitted> matNodes;

    /// <summary>The ores that a floor's row shows: the table's last first, then from rare to common. The rarest is left out.</summary>
    public static List<int> OresOn(int floor)
    {
        var stones = MiningSpawner.StonesOn(floor);
        return [.. stones.TakeLast(1).Concat(stones.SkipLast(1).OrderBy(stone => stone.percent).Skip(1))
            .Select(stone => GameMasterData.Instance.stoneData.GetStoneData(stone.id)!.itemID)];
    }

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        var (bag, badge) = (UserData.Instance.itemData, CaveBox_2.BADGE_ID + index);
        bool isOpen = bag.IsExistItem(badge);
        int floorNum = index * MiningStartPop.Stretch + 1;
        (nodeName.Text, nodeName.Color) = ($"{GAME_DEF.MINING_FLOOR_NAME}{floorNum}階から始める", isOpen ? open : locked);
        badgeImage.SetItem(badge);
        badgeImage.SetOwned(isOpen);
        noBadge.Active = !isOpen;
        digButton.IsDead = !isOpen;
        RowTap.Presses(digButton.Object, MiningStartPop.BtnFloor, floorNum);

        var ores = OresOn(floorNum);
        foreach (var (i, node) in matNodes.Index())
        {
            node.Active = i < ores.Count;
            if (node.Active) node.Show(GameMasterData.Instance.itemData.GetItemSprite(ores[i]), bag.IsGetItem(ores[i]));
        }
    }
}
