using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.AchieveData;

namespace Game.Popups.SocialQuest;

/// <summary>All achievements, by category. Tab and filter stay between openings.</summary>
public sealed class ZissekiPop : PopBase
{
    public const int BtnNormal = 2, BtnSecret = 3, BtnTrophy = 4, BtnAll = 5, BtnGet = 6, BtnUnget = 7, BtnLeft = 8, BtnRight = 9;

    /// <summary>A sticker was pressed; <see cref="PopBase.onButtonNo"/> is its achievement.</summary>
    public const int BtnNode = 10;

    public enum Filter { All, Achieved, Missing }

    [Wired] List<Image> buttonImage, filterImage;
    [Wired] StickerGrid grid;
    [Wired] Image kindImage, gauge;
    [Wired] Label dataText;
    [Wired] GameObject noneObj;

    List<int> achieveIDList = [];
    AchieveCategory currentTab = AchieveCategory.DEFAULT;
    Filter sortNum;

    static UserAchieveData Achieved => UserData.Instance.achieveData;
    static AchieveData Achievements => GameMasterData.Instance.achieveData;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        CheckTrophy();
        ReUpdateData();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void SetActiveTab(AchieveCategory num)
    {
        currentTab = num;
        ReUpdateData();
    }

    public void SetSortSprite(Filter num)
    {
        sortNum = num;
        ReUpdateData();
    }

    public void AddPage(int i) => grid.AddPage(i);

    public int GetZissekiData(int index) => achieveIDList[index];

    /// <summary>Once it is looked at, it is no longer new.</summary>
    public void Choose(int id)
    {
        Achieved.CheckNotice(id);
        grid.Redraw();
        (onButtonFlag, onButtonNo) = (BtnNode, id);
    }

    protected override void Init() => SetButtons(BtnClose, BtnNormal, BtnSecret, BtnTrophy, BtnAll, BtnGet, BtnUnget, BtnLeft, BtnRight);

    /// <summary>Nobody hears of trophies before he has one.</summary>
    void CheckTrophy()
    {
        Achieved.CheckVer110Achieve();
        bool hasOne = Achievements.GetCategoryAchieveDataList(AchieveCategory.TROPHY).Exists(Achieved.GetClearFlag);
        buttonImage[^1].Active = hasOne;
        if (!hasOne && currentTab is AchieveCategory.TROPHY) currentTab = AchieveCategory.DEFAULT;
    }

    void ReUpdateData()
    {
        foreach (var (i, tab) in buttonImage.Index()) tab.Sprite = Content.Sprite(i + 1 == (int)currentTab ? "クエスト_ポップ_タブ1" : "クエスト_ポップ_タブ2");
        foreach (var (i, filter) in filterImage.Index()) filter.Sprite = Content.Sprite(i == (int)sortNum ? "称号_絞り込み2" : "称号_絞り込み4");
        achieveIDList = Achievements.GetCategoryAchieveDataList(currentTab).FindAll(id => sortNum is Filter.All || Achieved.GetClearFlag(id) == (sortNum is Filter.Achieved));
        grid.Reset(achieveIDList.Count);
        noneObj.Active = achieveIDList.Count == 0;

        int achieved = achieveIDList.Count(Achieved.GetClearFlag);
        kindImage.Sprite = Sticker.MarkOf(currentTab);
        gauge.Fill = (float)achieved / Math.Max(1, achieveIDList.Count);
        dataText.Text = $"{achieved} / {achieveIDList.Count}";
    }
}

public sealed class SyougouNode : Component, INode
{
    [Wired] ZissekiPop zisseki;
    [Wired] Sticker zissekiImage;
    [Wired] Label number;
    [Wired] GameObject unknownObj, notice;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        int id = zisseki.GetZissekiData(index);
        var achieved = UserData.Instance.achieveData;
        bool isOpened = achieved.GetClearFlag(id);
        number.Text = Sticker.NumberOf(GameMasterData.Instance.achieveData.GetAchieveData(id)!);
        zissekiImage.Show(id, isOpened);
        unknownObj.Active = !isOpened;
        notice.Active = achieved.GetNoticeFlag(id) is NOTICE_FLAG.READY;
        MyClickManager.Instance.addEventListener(Object, _ => zisseki.Choose(id));
    }
}
