using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>The game was closed during a trip. It is paid for, and the player may go on with it.</summary>
public sealed class IslandRestartPop : PopBase
{
    public const int BtnRestart = 2, BtnDetail = 3;

    [Wired] IslandUI islandUI;

    public int islandID => UserData.Instance.islandData.m_islandState.selectID;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        islandUI.SetIslandID(islandID, false);
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init()
    {
        buttons.Add(islandUI.detailButton);
        SetButtons(BtnClose, BtnRestart, BtnDetail);
    }
}

/// <summary>Tells that boat trips have begun, and shows three of the islands' fish.</summary>
public sealed class TrialIslandPop : PopBase
{
    static readonly int[] FishIDList = [513, 488, 573];

    [Wired] List<Fitted> fishList;

    protected override void Init()
    {
        base.Init();
        foreach (var (icon, id) in fishList.Zip(FishIDList))
            icon.Show(GameMasterData.Instance.fishData.GetFishSprite(id) is { } fish ? FishData.Large(fish) : null);
    }
}

/// <summary>Tells of the tickets that every new player is given.</summary>
public sealed class TrialTicketPop : PopBase;
