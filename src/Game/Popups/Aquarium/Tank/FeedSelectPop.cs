/*
 * Shows the stock of both baits and one greeting, picked by page number. Open refreshes both
 * before the window opens. Page turns go through SetTextID, which keeps the number, name and words
 * in step. UpdateBaits passes itself to the countdown as its callback, so the stock can refresh
 * while the window stays open.
 */
using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.FishPresentData;

namespace Game.Popups.Aquarium.Tank;

/// <summary>With what the player feeds a friend's fish, and which of his greetings he leaves.</summary>
public sealed class FeedSelectPop : PopBase
{
    public const int BtnNormal = 2, BtnSpecial = 3, BtnChange = 5, BtnLeft = 6, BtnRight = 7;

    [Wired] Label textName, pageNum, normalItemNum, specialItemNum;
    [Wired] List<Label> words;
    [Wired] Image gageImage;
    [Wired] Button normalButton, specialButton;
    [Wired] Countdown timeObj;

    /// <summary>The greeting that shows, from 1 on. Stays between openings.</summary>
    public int page { get; private set; } = 1;

    /// <summary>
    /// Looked up at each access, so it follows page, which must be the number of an existing
    /// greeting.
    /// </summary>
    public List<int> WordIDs => UserData.Instance.feedTextData.GetWordIDs(page)!;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        UpdateBaits();
        SetTextID(page);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void AddPage(int addNum) => SetTextID(UserFeedTextData.Turned(page, addNum));

    public void SetTextID(int id)
    {
        page = id;
        textName.Text = Label.Plain(UserData.Instance.feedTextData.GetTextName(page)!);
        pageNum.Text = $"{page} / {UserFeedTextData.TEXT_MAX}";
        // Pairs labels and words by position, stopping at the shorter list.
        foreach (var (label, word) in words.Zip(WordIDs)) label.Text = GameMasterData.Instance.WordData.GetText(word);
    }

    protected override void Init() => SetButtons(BtnClose, BtnLeft, BtnRight, BtnChange, BtnNormal, BtnSpecial);

    void UpdateBaits()
    {
        var (tank, items) = (UserData.Instance.tankData, UserData.Instance.itemData);
        // Runs before the counts are read, so that bait it restores shows at once.
        tank.CheckRevivalBait();
        var (normal, special) = (items.GetItemCount(NormalBaitID), items.GetItemCount(SpecialBaitID));
        normalItemNum.Text = GAME_DEF.GetFractionText(normal, NormalMaxNum);
        // Without the cast, integer division would give 0 for any stock below the maximum.
        gageImage.Fill = (float)normal / NormalMaxNum;
        specialItemNum.Text = "×" + Pro.FromNumberToStringWithLimit(special);
        (normalButton.IsDead, specialButton.IsDead) = (normal == 0, special == 0);
        timeObj.Active = normal == 0;
        timeObj.CountTo(tank.GetRevivalBaitTime(), UpdateBaits);
    }
}
