using Engine;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>Small and Big: caught at the smallest and at the largest size there is. Rainbow: both.</summary>
public enum ZukanFilterType { NotRegistered, Register, Small, Big, Rainbow }

/// <summary>Which fish the picture book shows. The book hears of it when this window closes.</summary>
public sealed class ZukanFilterPop : PopBase
{
    public enum BtnState { Close = 1, Reset, UnRegistered, Register, Small, Big, Rainbow }

    readonly List<ZukanFilterType> _checkRegList = [];

    /// <summary>A mark for each filter.</summary>
    [Wired] List<GameObject> checkReg;

    public IReadOnlyList<ZukanFilterType> GetRegFilter() => _checkRegList;

    /// <summary>Toggles a filter.</summary>
    public void SetRegFilter(BtnState state)
    {
        var filter = (ZukanFilterType)(state - BtnState.UnRegistered);
        if (!_checkRegList.Remove(filter)) _checkRegList.Add(filter);
        checkReg[(int)filter].Active = _checkRegList.Contains(filter);
    }

    public void ResetFilter()
    {
        _checkRegList.Clear();
        checkReg.ForEach(mark => mark.Active = false);
    }

    protected override void Init() => SetButtons([.. Enum.GetValues<BtnState>().Select(state => (int)state)]);
}

/// <summary>By what the picture book is ordered. The book hears of it when this window closes.</summary>
public sealed class ZukanSortPop : PopBase
{
    public enum BtnState { Close = 1, Num, Name, Price, FishCnt }

    [Wired] List<Image> buttonImage;

    public int sortNum { get; private set; }

    public void SetSortNum(int num)
    {
        sortNum = num;
        buttonImage.ShowChosen(num);
    }

    protected override void Init() => SetButtons([.. Enum.GetValues<BtnState>().Select(state => (int)state)]);
}
