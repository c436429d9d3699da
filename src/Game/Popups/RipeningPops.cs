using Engine;
using Game.Event;
using Game.Save;
using Game.Ui;
using HarvestType = Game.Save.UserHarvestData.HarvestType;

namespace Game.Popups;

/// <summary>Something on the map that gives again and again, for a notice or a ticket: its offer, its gift, or the time until the next.</summary>
public abstract class RipeningPop(HarvestType harvest) : OfferPop
{
    /// <summary>What can be seen. <see cref="ShowNow"/>: the offer or the time, as it is.</summary>
    public const int ShowWatch = 0, ShowAfter = 1, ShowWait = 2, ShowNow = -1;

    [Wired] List<GameObject> showObj;
    [Wired] List<Label> gainNum;
    [Wired] Label timeText;

    int showNum;

    /// <summary>The point of the map that the window was opened at.</summary>
    public RipeningEvent eve { get; private set; } = null!;

    /// <summary>How much the player gets.</summary>
    public int gain { get; private set; }

    static UserHarvestData Harvests => UserData.Instance.harvestData;

    protected abstract int Gain { get; }

    public void SetData(RipeningEvent point, int show)
    {
        eve = point;
        showNum = show != ShowNow ? show : Harvests.IsPick(point.id, harvest) ? ShowWatch : ShowWait;
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        gain = Gain;
        foreach (var label in gainNum) label.Text = MyUtil.numberFormat(gain);
        Show();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Step()
    {
        if (showNum != ShowWait) return;
        float left = Harvests.GetPickupTime(eve.id, harvest);
        timeText.Text = Countdown(left);
        if (left > 0) return;
        showNum = ShowWatch;
        Show();
    }

    /// <summary>Seconds as text: "00：42：18".</summary>
    internal static string Countdown(float seconds) => GameUtils.TimeLeftText((int)seconds).Replace(':', '：');

    void Show()
    {
        for (int i = 0; i < showObj.Count; i++) showObj[i].Active = i == showNum;
    }
}

/// <summary>The money tree's window. The tree gives more to a player of a higher level.</summary>
public sealed class CoinTreePop() : RipeningPop(HarvestType.MONEY_TREE)
{
    protected override int Gain => UserData.Instance.mainData.GetLv() * GAME_DEF.COINTREE_TIMES;
}

/// <summary>The diamond fountain.</summary>
public sealed class DiaFountainPop() : RipeningPop(HarvestType.DIA_FOUNTAIN)
{
    protected override int Gain => DiaAdd.Fountain.FreeDia();
}

/// <summary>A field or a fruit tree: what grows there is free.</summary>
public sealed class VegetablePop : PopBase
{
    public const int BtnHarvest = 2;

    [Wired] Image areaImage;
    [Wired] Label areaName, vegeName, vegeNum, timeText;

    /// <summary>Ripe, or still growing.</summary>
    [Wired] List<GameObject> objs;

    /// <summary>0: ripe, 1: not yet.</summary>
    int ableFlag;

    HarvestItemParam first = null!;
    bool isTree;

    public HarvestEvent eve { get; private set; } = null!;

    bool IsRipe => UserData.Instance.harvestData.IsPick(eve.id, HarvestType.HAVEST);

    public void SetVegeData(HarvestEvent point)
    {
        eve = point;
        var (field, items) = (GameMasterData.Instance.harvestData.GetHarvestData(point.id)!, GameMasterData.Instance.itemData);
        first = field.harvestItem[0];
        string name = items.GetItemData(first.id)?.name ?? "";
        areaName.Text = name + (field.category is HarvestData.HarvestCategory.FARM ? "畑" : "の木");
        vegeName.Text = name + "を収穫しますか？";
        vegeNum.Text = $"× {first.count}";
        isTree = field.category is HarvestData.HarvestCategory.TREE;
    }

    /// <summary>The field's first item, the only one that is harvested here.</summary>
    public int GetVegeID() => first.id;

    public int GetVegeNum() => first.count;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        SetActives(IsRipe);
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, BtnHarvest, BtnClose);

    protected override void Step()
    {
        if (ableFlag == 0) return;
        timeText.Text = RipeningPop.Countdown(UserData.Instance.harvestData.GetPickupTime(eve.id, HarvestType.HAVEST));
        if (IsRipe) SetActives(true);
    }

    void SetActives(bool isRipe)
    {
        ableFlag = isRipe ? 0 : 1;
        for (int i = 0; i < objs.Count; i++) objs[i].Active = i == ableFlag;
        areaImage.Sprite = isRipe ? GameMasterData.Instance.itemData.GetItemSprite(first.id) : eve.m_bare!.Children[0].Get<Image>()!.Sprite;
        // what grows stands by its foot, what can be picked lies in the middle of the meadow
        (areaImage.Object.Scale, areaImage.Object.Y) = (new(isRipe ? 1.5f : isTree ? 0.95f : 2.6f), isRipe ? -8 : -66);
    }
}
