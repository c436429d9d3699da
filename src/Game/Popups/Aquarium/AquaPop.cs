using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium;

/// <summary>A pond with the fish that live in it. One pages through all that the player has, and to the one that he may open next.</summary>
public sealed partial class AquaPop : PopBase
{
    public const int BtnFood = 3, BtnMoyougae = 4, BtnMove = 5, BtnSell = 6, BtnFish = 7, BtnRelease = 8, BtnLeft = 9, BtnRight = 10,
        BtnName = 11, BtnShare = 12, BtnCaptured = 13;

    /// <summary>The opening's event in which the player learns to sell; after it, fish can get snacks too.</summary>
    const int BridgeEvent = 10010;

    const string SnackWord = "おやつ";

    [Wired] FishMovingList fishMove;
    /// <summary>The logo, which shows only in shared pictures.</summary>
    [Wired] GameObject badge;

    [Wired] GameObject usualUI, kaihouUI, fishCount, capArea, nameButton, moveButton, sellButton, foodButton;
    [Wired] Button leftButton, rightButton;
    [Wired] Label pageNum, fishNum, foodTime;
    [Wired] TextField aquaInput;

    Action? failure;

    /// <summary>The pond that shows, counted from 0. Stays between openings.</summary>
    public int currentIkesu { get; private set; }

    /// <summary>How the lists of fish were sorted last.</summary>
    public AquaSortType sortNum { get; set; } = AquaSortType.Obtain;

    /// <summary>In which direction the pond's pages list its fish: 0 rising, 1 falling.</summary>
    public int orderNum { get; set; }

    /// <summary>The last picture of a pond.</summary>
    public Picture? CapturedImage { get; private set; }

    static UserAquaData Ponds => UserData.Instance.aquaData;

    /// <summary>The pond that shows; null for the one that is not open yet.</summary>
    UserAquaState? currentAquaState => Ponds.GetAquaData(currentIkesu);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        ResetIkesu();
        var bridge = UserData.Instance.eventData.GetEventState(BridgeEvent);
        SellButtonVisible(bridge >= UserEventData.EventState.START);
        foodButton.Active = bridge >= UserEventData.EventState.COMPLETE;
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void SellButtonVisible(bool flag) => sellButton.Active = flag;
    public void MoyougaeButtonVisible(bool flag) => moyougaeButton.Active = flag;

    public void SetFishVisual() => fishMove.ReUpdateData();

    /// <param name="n">So many ponds forward.</param>
    public void AddPage(int n)
    {
        if (currentIkesu + n < 0 || currentIkesu + n > Ponds.GetAquaSize()) return;
        currentIkesu += n;
        ResetIkesu();
        SetFishVisual();
    }

    /// <summary>Shows the current pond anew after a change.</summary>
    public void ResetIkesu()
    {
        var pond = currentAquaState;
        usualUI.Active = fishCount.Active = nameButton.Active = pond is not null;
        kaihouUI.Active = pond is null;
        aquaInput.Text = pond?.name ?? $"いけす{currentIkesu + 1}";
        pageNum.Text = $"{currentIkesu + 1}.";
        fishNum.Text = GAME_DEF.GetFractionText(pond?.uid.Count ?? 0, UserAquaData.AQUA_SIZE);
        leftButton.IsDead = currentIkesu == 0;
        rightButton.IsDead = currentIkesu + 1 >= UserAquaData.AQUA_MAX || currentIkesu >= Ponds.GetAquaSize();
        moveButton.Active = Ponds.GetAquaSize() > 1;
        ShowFoodTime();
        SetIkesuVisual();
    }

    /// <param name="onRefused">Called when the typed name holds a forbidden word.</param>
    public void ChangeName(Action onRefused)
    {
        failure = onRefused;
        aquaInput.Focus();
    }

    /// <summary>Takes a picture of the pond, without the buttons over it. <see cref="BtnCaptured"/> tells when it is done.</summary>
    public void CaptureIkesu() => Capture.Take(picture => (CapturedImage, onButtonFlag) = (picture, BtnCaptured), only: capArea, show: [badge]);

    protected override void Init()
    {
        expositionY = 0;
        SetButtons(BtnClose, BtnFish, BtnSell, BtnMove, 0, BtnMoyougae, BtnShare, BtnRelease, BtnLeft, BtnRight, BtnName);
        MyClickManager.Instance.addEventListener(foodButton, _ =>
        {
            if (currentAquaState is { IsUseFood: false }) onButtonFlag = BtnFood;       // not while a snack lasts
        });
        aquaInput.Ended += NameEditEnd;
    }

    protected override void Step()
    {
        if (currentAquaState is { IsUseFood: true } && Ponds.GetFoodTime(currentIkesu) <= 0) Ponds.GrowAllFish(true);       // ends the snack
        ShowFoodTime();
    }

    void ShowFoodTime()
    {
        int left = (int)Ponds.GetFoodTime(currentIkesu);
        foodTime.Text = currentAquaState is { IsUseFood: true } ? string.Create(CultureInfo.InvariantCulture, $"{left / 60:00}:{left % 60:00}") : SnackWord;
    }

    void NameEditEnd()
    {
        if (currentAquaState is not null) aquaInput.Text = Ponds.SetAquaName(currentIkesu, aquaInput.Text, failure);
    }
}
