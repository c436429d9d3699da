using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>The card of an island: its view, its fare, its fish, and what it waits for while it is closed.</summary>
public sealed class IslandUI : Component
{
    static readonly Dictionary<TERM_TYPE, string> lockTexts = new()
    {
        [TERM_TYPE.CHAP_FIRST] = "第19話 乗り越えた先にあるもの をクリア",
        [TERM_TYPE.NOA_CLEAR] = "第31話 新しい居場所 をクリア",
        [TERM_TYPE.CHAP_THIRD] = "メインクエスト第三章 をクリア",
        [TERM_TYPE.CHAP_FORTH] = "??? をクリア",
        [TERM_TYPE.SEASON] = "期間限定イベント開催中に解放",
    };

    [Wired] Image islandImage, ticketImage;
    [Wired] Label islandName, ticketNum, rainbowNum, limTime, enableText;
    [Wired] GameObject useTicketObj, selectMark, coverObj, limitObj;
    [Wired] List<Fitted> fishImages;

    [Wired] public GameObject detailButton;
    [Wired] public Button okButton;

    static GameMasterData Master => GameMasterData.Instance;
    static UserData User => UserData.Instance;

    /// <summary>An island's fish, in the order of the table.</summary>
    public static IReadOnlyList<AreaFish> FishOf(MysteryIslandParam island) => Master.fishAreaData.GetAreaFishesData(island.spawnerID)?.AreaFishList ?? [];

    /// <param name="flag">It can be chosen from here.</param>
    public void SetIslandID(int id, bool flag)
    {
        var islands = Master.MysteryIslandData;
        if (islands.GetIslandData(id) is not { } island) return;
        bool isSelected = User.islandData.m_islandState.selectID == id, isPlayable = islands.IsPlayable(id);

        islandName.Text = island.name;
        islandImage.Sprite = islands.GetIslandImage(id);
        ticketImage.Sprite = Master.itemData.GetItemSprite(island.ticketID);
        (ticketNum.Text, rainbowNum.Text) = ($"×{island.ticketNum}", $"×{islands.GetRainbowNum(id)}");
        (useTicketObj.Active, selectMark.Active) = (!isSelected, isSelected);
        okButton.Active = flag;
        okButton.IsDead = !isPlayable;
        coverObj.Active = !isPlayable && !isSelected;
        enableText.Text = lockTexts.GetValueOrDefault(island.terms, "");
        ShowFish(FishOf(island));

        // A season comes back every year: the one that counts is the one that runs.
        var season = Master.seasonalEventData.GetCurrentSeasonalData();
        limitObj.Active = !isSelected && season?.parentId == island.seasonParentID;
        limTime.Text = season is null ? "" : GameUtils.DateText(season.LastMinute, "MM/dd HH:mmまで");
    }

    void ShowFish(IReadOnlyList<AreaFish> fish)
    {
        foreach (var (i, icon) in fishImages.Index())
        {
            icon.Active = i < fish.Count;
            if (icon.Active) icon.Show(Master.fishData.GetFishIconSprite(fish[i].ID), User.fishData.CheckFishState(fish[i].ID));
        }
    }
}
