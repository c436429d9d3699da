using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The picture book: every fish of one of its parts, caught or not. Part, order and filter stay between openings.</summary>
public sealed class ZukanPop : PopBase
{
    /// <summary>Sort leads to the filter, Order to the choice of the key, Season to the next part of the book.</summary>
    public enum BtnState { Close = 1, Sort, Order, OrderArrow, Season, Open }

    public static readonly string[] Texts = ["番号", "五十音", "売値", "釣った数"];

    /// <summary>The buttons of the three parts stand behind the others; one of them shows.</summary>
    const int FirstFace = 4, Parts = 3;

    [Wired] Label typeText, allText, buttonText;
    [Wired] GameObject upDownImage, noFish;
    [Wired] Image filterImage;
    [Wired] MyInfiniteScroller sc;

    List<int> _displayFishIDList = [];
    IReadOnlyList<ZukanFilterType> _filters = [];
    ZukanType _zukanMode;
    int _sortNum;
    bool _orderFlag;

    static FishData Fish => GameMasterData.Instance.fishData;
    static UserFishData Caught => UserData.Instance.fishData;

    List<int> Part => [.. Fish.GetFishIDList(_zukanMode).OrderBy(id => Fish.Records[id].referenceNo)];

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        SetSortList(_sortNum);
        UserData.Instance.achieveData.AddAchieveCount(AchieveType.OPEN_BOOK, 1);
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Sets the filters. A fish shows when it passes any of them; without any, all show.</summary>
    public void SetFilter(IEnumerable<ZukanFilterType> filters)
    {
        _filters = [.. filters];
        filterImage.Sprite = Content.Sprite(_filters.Count > 0 ? "disc-leaf" : "disc-paper");
        SetSortList(_sortNum);
    }

    /// <param name="num">The key, by its place in <see cref="Texts"/>.</param>
    public void SetSortList(int num)
    {
        _sortNum = num;
        _displayFishIDList = [.. Sorted(Part.Where(id => _filters.Count == 0 || _filters.Any(filter => Passes(id, filter))))];
        if (_orderFlag) _displayFishIDList.Reverse();
        buttonText.Text = Texts[_sortNum];
        noFish.Active = _displayFishIDList.Count == 0;
        UpdateSc();
    }

    public void SetOrder()
    {
        _orderFlag = !_orderFlag;
        upDownImage.Angle = _orderFlag ? 180 : 0;
        SetSortList(_sortNum);
    }

    public void ChangeZukanMode()
    {
        _zukanMode = (ZukanType)(((int)_zukanMode + 1) % Parts);
        for (int i = 0; i < Parts; i++) buttons[FirstFace + i].Active = i == (int)_zukanMode;
        SetSortList(_sortNum);
        sc.Percent = 0;
    }

    /// <summary>Renews the counts and cells, without scrolling.</summary>
    public void UpdateSc()
    {
        var part = Part;
        (typeText.Text, allText.Text) = ($"{part.Count(Caught.CheckFishState)}", $"{part.Count}");
        sc.Reset(_displayFishIDList.Count, toTop: false);
    }

    /// <summary>The fish in a cell; 0 outside the grid.</summary>
    public int GetFishID(int index) => _displayFishIDList.ElementAtOrDefault(index);

    /// <summary>The grid's fish that have been caught, in its order.</summary>
    public List<int> GetRegisterFishList() => _displayFishIDList.FindAll(Caught.CheckFishState);

    protected override void Init() =>
        SetButtons(BtnClose, (int)BtnState.Sort, (int)BtnState.Order, (int)BtnState.OrderArrow, (int)BtnState.Season,
            (int)BtnState.Season, (int)BtnState.Season);

    IEnumerable<int> Sorted(IEnumerable<int> ids) => _sortNum switch
    {
        1 => ids.OrderBy(id => Fish.Records[id].name, Kana.Order),
        2 => ids.OrderBy(id => Fish.CheckFishValue(id, Fish.Records[id].sizeMax)),
        3 => ids.OrderBy(Caught.GetFishCount),
        _ => ids,
    };

    static bool Passes(int id, ZukanFilterType filter) => filter switch
    {
        ZukanFilterType.NotRegistered => !Caught.CheckFishState(id),
        ZukanFilterType.Register => Caught.CheckFishState(id),
        ZukanFilterType.Small => Caught.GetFishSizeMinCount(id) > 0,
        ZukanFilterType.Big => Caught.GetFishSizeMaxCount(id) > 0,
        _ => Caught.GetFishStar(id) == ZukanNode.AllStars,
    };
}
