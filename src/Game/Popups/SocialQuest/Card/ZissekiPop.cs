using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.AchieveData;

namespace Game.Popups.SocialQuest;

/// <summary>All achievements, by category. Tab and filter stay between openings.</summary>
public sealed class ZissekiPop : PagedPop
{
    public const int BtnNormal = 2, BtnSecret = 3, BtnTrophy = 4, BtnAll = 5, BtnGet = 6, BtnUnget = 7;

    public enum Filter { All, Achieved, Missing }

    [Wired] List<Image> buttonImage, filterImage;
    [Wired] Image kindImage, gauge;
    [Wired] Label dataText;
    [Wired] GameObject noneObj;

    List<int> achieveIDList = [];
    AchieveCategory currentTab = AchieveCategory.DEFAULT;
    Filter sortNum;

    /// <summary>The achievement that was pressed last.</summary>
    public int selectID => achieveIDList[selIndex];

    protected override int Count => achieveIDList.Count;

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

    /// <summary>Shows an achievement, and takes its "new" mark away.</summary>
    public void Choose(int id)
    {
        Achieved.CheckNotice(id);
        UpdateNodes();
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnNormal, BtnSecret, BtnTrophy, BtnAll, BtnGet, BtnUnget);
        MakePages(columns: 5, rows: 3, pitch: new(120, 183));
    }

    protected override void Fill(GameObject cell, int index) => cell.Get<SyougouNode>()!.Show(achieveIDList[index]);

    /// <summary>Shows the trophies only once the player has one.</summary>
    void CheckTrophy()
    {
        Achieved.CheckVer110Achieve();
        bool hasOne = Achievements.GetCategoryAchieveDataList(AchieveCategory.TROPHY).Exists(Achieved.GetClearFlag);
        buttonImage[^1].Active = hasOne;
        if (!hasOne && currentTab is AchieveCategory.TROPHY) currentTab = AchieveCategory.DEFAULT;
    }

    void ReUpdateData()
    {
        buttonImage.ShowChosen(currentTab - AchieveCategory.DEFAULT);
        filterImage.ShowChosen((int)sortNum);
        achieveIDList = Achievements.GetCategoryAchieveDataList(currentTab)
            .FindAll(id => sortNum is Filter.All || Achieved.GetClearFlag(id) == (sortNum is Filter.Achieved));
        currentPage = 0;
        UpdateNodes();
        noneObj.Active = achieveIDList.Count == 0;

        int achieved = achieveIDList.Count(Achieved.GetClearFlag);
        kindImage.Sprite = Sticker.MarkOf(currentTab);
        gauge.Fill = (float)achieved / Math.Max(1, achieveIDList.Count);
        dataText.Text = $"{achieved} / {achieveIDList.Count}";
    }
}

public sealed class SyougouNode : Component
{
    [Wired] Sticker zissekiImage;
    [Wired] Label number;
    [Wired] GameObject unknownObj, notice;

    public void Show(int id)
    {
        var achieved = UserData.Instance.achieveData;
        bool isOpened = achieved.GetClearFlag(id);
        number.Text = Sticker.NumberOf(GameMasterData.Instance.achieveData.GetAchieveData(id)!);
        zissekiImage.Show(id, isOpened);
        unknownObj.Active = !isOpened;
        notice.Active = achieved.GetNoticeFlag(id) is NOTICE_FLAG.READY;
    }
}
