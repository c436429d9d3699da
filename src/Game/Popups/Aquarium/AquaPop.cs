using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium;

/// <summary>A pond with the fish that live in it. One pages through all that the player has.</summary>
public sealed class AquaPop : PopBase
{
    public const int BtnClose = 1, BtnSell = 6, BtnFish = 7, BtnLeft = 9, BtnRight = 10;

    /// <summary>Once the bridge has been reached, fish are sold.</summary>
    const int SELLING = 10010;

    [Wired] FishMovingList fishMove;
    [Wired] Label aquaName, fishNum;
    [Wired] GameObject sellButton;
    [Wired] Image ikesuBack, ikesuLoof, ikesuTheme;

    /// <summary>Stays between openings.</summary>
    public int currentIkesu { get; private set; }

    /// <summary>How the lists of fish were sorted last.</summary>
    public AquaSortType sortNum { get; set; } = AquaSortType.Obtain;

    static UserAquaData Ponds => UserData.Instance.aquaData;

    UserAquaState? currentAquaState => Ponds.GetAquaData(currentIkesu);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        ResetIkesu();
        SellButtonVisible(UserData.Instance.eventData.GetEventState(SELLING) >= UserEventData.EventState.START);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void SellButtonVisible(bool flag) => sellButton.Active = flag;

    public void SetFishVisual() => fishMove.ReUpdateData(currentAquaState?.uid ?? []);

    /// <param name="n">So many ponds forward.</param>
    public void AddPage(int n)
    {
        if (Ponds.GetAquaData(currentIkesu + n) is null) return;
        currentIkesu += n;
        ResetIkesu();
        SetFishVisual();
    }

    /// <summary>Something has changed in the pond that shows.</summary>
    public void ResetIkesu()
    {
        var pond = currentAquaState;
        aquaName.Text = pond?.name ?? $"いけす{currentIkesu + 1}";
        fishNum.Text = GAME_DEF.GetFractionText(pond?.uid.Count ?? 0, UserAquaData.AQUA_SIZE);
        buttons[3].Active = currentIkesu > 0;
        buttons[4].Active = Ponds.GetAquaData(currentIkesu + 1) is not null;
        var items = GameMasterData.Instance.itemData;
        ikesuBack.Sprite = items.GetItemSprite(pond?.m_backID ?? 7001);
        ikesuLoof.Sprite = items.GetItemSprite(pond?.m_floorID ?? 8001);
        ikesuTheme.Sprite = items.GetItemSprite(pond?.m_themeID ?? 6001);
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnSell, BtnFish, BtnLeft, BtnRight);
        expositionY = 0;
    }
}
