using Engine;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Server;

namespace Game.MainScreen;

/// <summary>
/// What of the screen shows. Each part has a wish of its own, which the story sets, and all of them together are shown or
/// hidden for conversations and fights; so nothing is forgotten meanwhile.
/// </summary>
public sealed partial class MainScene
{
    [Wired] Group headerLayer;
    [Wired] GameObject menu, option, fishing, hpPlus, target;
    [Wired] ButtonUI quest, inviteUI, ikesu, item, capsule, sumapo, friendUI, homeUI, randUI, feedLogUI;
    [Wired] SeasonalUI seasonalUI;
    [Wired] BannerUI banner;
    [Wired] TutrialQuestUI quest_t;
    [Wired] MapUI map;
    [Wired] ItemUI itemUI;

    /// <summary>The large button at the right.</summary>
    [Wired] public ActionsSwitch action;
    [Wired] public Controller controller;
    [Wired] public GuideMarker guideMarker;
    [Wired] public AreaNameBanner areaNameBanner;

    readonly List<UI> _uiList = [];

    /// <summary>One part of the screen.</summary>
    public sealed class UI(GameObject ui)
    {
        public GameObject ui { get; } = ui;

        /// <summary>This part shows whenever the screen's buttons do.</summary>
        public bool isActive = true;
    }

    public void SetHeaderActive(bool flag) => headerLayer.Active = flag;

    public void SetUIAble(bool flag)
    {
        foreach (var part in _uiList) part.ui.Active = flag && part.isActive;
    }

    /// <summary>A part that is wanted now comes with the next <c>SetUIAble(true)</c>; one that is not goes at once.</summary>
    public void SetUIAble(IPlaced go, bool flag)
    {
        if (_uiList.Find(part => part.ui == go.Object) is not { } found) return;
        found.isActive = flag;
        if (!flag) found.ui.Active = false;
    }

    // isOnce: only until the screen shows next.

    public void SetQuestBtnActive(bool flag, bool isOnce) => SetActive(quest, flag, isOnce);
    public void SetSumapoBtnActive(bool flag, bool isOnce) => SetActive(sumapo, flag, isOnce);
    public void SetItemBtnActive(bool flag, bool isOnce) => SetActive(item, flag, isOnce);
    public void SetIkesuBtnActive(bool flag, bool isOnce) => SetActive(ikesu, flag, isOnce);
    public void SetItemUIActive(bool flag, bool isOnce) => SetActive(itemUI, flag, isOnce);

    public void SetMapActive(bool flag, bool isOnce)
    {
        SetActive(map, flag, isOnce);
        if (!isOnce) map.UpdateIcon();
    }

    /// <summary>Shows or hides the capsule button and the banner. The banner gives way to the strip that says what to do next.</summary>
    public void SetGachaBtnActive(bool flag, bool isOnce)
    {
        SetActive(capsule, flag, isOnce);
        SetActive(banner, flag && !HasTutorialQuest, isOnce);
    }

    /// <summary>Shows or hides the season's button; without it the invitation moves up.</summary>
    public void SetEventBtnActive(bool flag, bool isOnce)
    {
        SetActive(seasonalUI, flag, isOnce);
        inviteUI.Object.Anchored = new(-245.8f, flag ? 140.9f : 238.4f);
    }

    public void SetInviteBtnActive(bool flag, bool isOnce)
    {
        SetActive(inviteUI, flag, isOnce);
        if (flag && Server is { IsAlreadyFriendRewardClear: false, IsInvite: true } && !Server.IsRunning(Api.FriendRewardClear))
            Server.FriendRewardClearRequest();
    }

    public void SetIkesuBtnInteractable(bool flag) => ikesu.SetBtnInteractable(flag);

    /// <param name="flag">The player visits a friend: there are other buttons there.</param>
    public void SetFriendHomeUIActive(bool flag, bool isOnce)
    {
        bool isKnown = User.eventData.IsOver(PhoneEvent);
        foreach (var button in (ReadOnlySpan<ButtonUI>)[homeUI, randUI, friendUI, feedLogUI]) SetActive(button, flag && isKnown, isOnce);
        SetActive(profUI, flag && isKnown, isOnce);
        if (!isKnown) return;
        if (flag) UpdateProfUI();
        SetIkesuBtnActive(!flag, isOnce);
        SetItemBtnActive(!flag, isOnce);
        SetItemUIActive(!flag, isOnce);
        SetQuestBtnActive(!flag && !HasTutorialQuest, isOnce);
        SetSumapoBtnActive(!flag && !_gameManager.IsMining, isOnce);
        SetInviteBtnActive(!flag && IsInviteUIDisplay(), isOnce);
        SetGachaBtnActive(!flag && IsGachaUIDisplay(), isOnce);
        SetEventBtnActive(!flag && IsSeasonEvent(), isOnce);
    }

    // The strip that says what to do next stands where the quest button stands later.

    static bool HasTutorialQuest => User.questData.GetQuestHeaderID() != -1;

    /// <param name="flag">The player has learned it all.</param>
    public void ChangeQuestData(bool flag)
    {
        if (!flag) TutrialQuestTextUpdate();
        SetUIAble(quest_t, !flag);
        SetUIAble(quest, flag);
        SetUIAble(banner, flag && IsGachaUIDisplay());
        if (flag) SetFriendHomeUIActive(_gameManager.IsFriendHome, false);
    }

    public void TutrialQuestTextUpdate()
    {
        int id = User.questData.GetQuestHeaderID();
        if (Master.questData.GetQuestData(id) is not { textList: [.., var last] texts }) return;
        quest_t.SetText(texts.ElementAtOrDefault(User.questData.GetQuestProgress(id)) ?? last);
    }

    /// <summary>Sets the guide line on the map, and its switch.</summary>
    public void SetGuideVisible(bool flag)
    {
        quest_t.SetFlag(flag);
        guideMarker.SetActive(flag);
    }

    // News on the buttons.

    public void UpdateAreaName(string areaName) => map.UpdateAreaName(areaName);
    public void UpdateMinimapIcon() => map.UpdateIcon();

    public void UpdateQuest()
    {
        map.UpdateIcon();
        UpdateQuestNotice();
    }

    /// <summary>Shows on the quest button how many rewards wait in the list that it opens.</summary>
    public void UpdateQuestNotice() => quest.SetData(QuestPop.Listed().Count(quest =>
        User.questData.GetQuestState(quest.id) == UserQuestData.QuestState.CLEAR));

    public void UpdateSeasonalNotice()
    {
        if (seasonalUI.Object.ActiveInHierarchy && Master.seasonalEventData.currentEventState is SeasonEventState.START or SeasonEventState.END)
            seasonalUI.SetData(User.seasonalData.GetSeasonalClearNum(Master.seasonalEventData.currentEventID));
    }

    void ShowWhatIsUnlocked()
    {
        ChangeQuestData(!HasTutorialQuest);
        SetIkesuBtnActive(User.eventData.IsOver(PondEvent), false);
        SetIkesuMoyougaeButton(User.eventData.IsOver(MoyougaeEvent));
        SetSumapoBtnActive(User.eventData.IsOver(PhoneEvent), false);
        SetGachaBtnActive(IsGachaUIDisplay(), false);
        SetInviteBtnActive(IsInviteUIDisplay(), false);
        SetFriendHomeUIActive(_gameManager.IsFriendHome, false);
        UpdateSeasonalNotice();
        UpdateQuestNotice();
        UpdateSumapoNotice(SumapoPop.IconAll);
    }

    void SetActive(IPlaced go, bool flag, bool isOnce)
    {
        if (isOnce) go.Object.Active = flag;
        else SetUIAble(go, flag);
    }
}
