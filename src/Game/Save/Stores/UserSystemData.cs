using System.Numerics;
using Engine;
using Game.Server;

namespace Game.Save;

/// <summary>Who the player is, how everything of the player's looks, and what was shown once.</summary>
public sealed partial class UserSystemData : ValueStore
{
    public const int PLAYER_NAME_MAX = 6;
    public const int INTRO_TEXT_MAX = 30;
    public const int PROFILE_STICKER_MAX = 6;

    /// <summary>The rod and the boat that earn an achievement when they are used together.</summary>
    const int GoldenRod = 3015, GoldenBoat = 4015;

    /// <summary>Mining power without a hammer that is in the tables.</summary>
    const float BareHands = 5;

    /// <summary>How much furniture fits into each space of the house: walls, floor, table, tank, trophies, small and large figures.</summary>
    internal static readonly int[] SlotsOfSpace = [3, 3, 2, 1, 4, 4, 2];

    static readonly int[] firstFurniture = [20001, 23001, 22001, 21001, 24001, 25001, 26001, 27001, 28001, 29001, -1, -1, -1, -1, -1, 31001, -1, 30001, 32001];

    List<int> m_housingItemIDList = [];

    double m_playTimeStart;
    bool m_isAway;

    /// <summary>When the main scene had begun the time before; null until it has begun.</summary>
    long? m_lastDate;

    protected override MySQL Area => MySqlLiteManager.so;

    /// <summary>The achievements on the profile card; 0 for an empty place.</summary>
    public List<int> m_stickerList { get; private set; } = [];

    public override void createPlayData()
    {
        Set("SystemState.PlayerName", GAME_DEF.DEFAULT_NAME);
        Set("SystemState.IntroText", GAME_DEF.DEFAULT_INTRO_TEXT);
        Set("SystemState.CardDesign", 0);
        foreach (var (key, skin, _) in firstSkins) Set(key, skin);
        SetStartDate();
        SetStartPos(0, -100);
        Set("SystemState.PlayTime", 0f);
        Set("SystemState.BGMMute", false);
        Set("SystemState.SEMute", false);
        Set("SystemState.BGMVolume", 0.5f);
        Set("SystemState.SEVolume", 0.5f);
        Set("SystemState.VisitedAreaID", "");
        Set("SystemState.MenuTutrialFlag", 0);
        Set("SystemState.ControllerState", 2);
        Set("SystemState.HousingItemID", MyUtil.ListToString(firstFurniture));
        Set("SystemState.Stickers", MyUtil.ListToString(new int[PROFILE_STICKER_MAX]));
        // Nothing reads these, but older versions that get this save back do.
        foreach (string key in (string[])["TitleNo", "GuideActiveFlg", "FishHitCount", "FishEscapeCount"]) Set($"SystemState.{key}", 0);
        Set("SystemState.GachaNotice", "");
        Upgrade(isNew: true);
    }

    public override void Load()
    {
        m_housingItemIDList = GetHousingList();
        m_housingItemIDList.Resize(SlotsOfSpace.Sum(), -1);
        m_stickerList = List("SystemState.Stickers");
        m_stickerList.Resize(PROFILE_STICKER_MAX);
        GiveBackSkins();
        Upgrade(isNew: false);
    }

    // Name and introduction: what is typed is checked when it is stored and, for older saves, when it is read

    public string GetPlayerName() => GameUtils.FormatInputText(Text("SystemState.PlayerName"), GAME_DEF.DEFAULT_NAME, PLAYER_NAME_MAX);

    /// <param name="isFirst">There is no name yet to which a wrong one could fall back.</param>
    /// <param name="failure">Told when the text was changed.</param>
    public string FormatPlayerName(string name, bool isFirst, Action? failure = null) =>
        GameUtils.FormatInputText(name, isFirst ? GAME_DEF.DEFAULT_NAME : GetPlayerName(), PLAYER_NAME_MAX, failure);

    public string SetPlayerName(string name, bool isFirst, Action? failure = null)
    {
        Set("SystemState.PlayerName", FormatPlayerName(name, isFirst, failure));
        return GetPlayerName();
    }

    public string GetIntroText() => GameUtils.FormatInputText(Text("SystemState.IntroText"), GAME_DEF.DEFAULT_INTRO_TEXT, INTRO_TEXT_MAX);

    public string FormatIntroText(string text, Action? failure = null) =>
        GameUtils.FormatInputText(text, GetIntroText(), INTRO_TEXT_MAX, failure);

    public string SetIntroText(string text, Action? failure = null)
    {
        Set("SystemState.IntroText", FormatIntroText(text, failure));
        return GetIntroText();
    }

    // Profile card

    public int GetCardDesign() => Int("SystemState.CardDesign");
    public void SetCardDesign(int id) => Set("SystemState.CardDesign", id);

    public int GetStickerID(int index) => m_stickerList.ElementAtOrDefault(index);
    public int GetStickerIndex(int id) => m_stickerList.IndexOf(id);

    public void SetStickerID(int index, int id)
    {
        if (id < 0 || m_stickerList[index] == id) return;
        m_stickerList[index] = id;
        Set("SystemState.Stickers", MyUtil.ListToString(m_stickerList));
    }

    public void RemoveStickerID(int id)
    {
        if (GetStickerIndex(id) is >= 0 and var index) SetStickerID(index, 0);
    }

    // House

    /// <summary>The furniture in a slot; -1 for an empty slot, and for one that does not exist.</summary>
    public int GetHousingItemID(int space, int tag) => Slot(space, tag) is >= 0 and var slot ? m_housingItemIDList[slot] : -1;

    /// <summary>Puts furniture into a slot. False when nothing changes.</summary>
    public bool SetHousingItemID(int space, int tag, int itemID)
    {
        if (Slot(space, tag) is not (>= 0 and var slot) || m_housingItemIDList[slot] == itemID) return false;
        m_housingItemIDList[slot] = itemID;
        Set("SystemState.HousingItemID", MyUtil.ListToString(m_housingItemIDList));
        return true;
    }

    /// <summary>All slots, space by space.</summary>
    public List<int> GetHousingList() => List("SystemState.HousingItemID");

    static int Slot(int space, int tag) =>
        space >= 0 && space < SlotsOfSpace.Length && tag >= 0 && tag < SlotsOfSpace[space] ? SlotsOfSpace.Take(space).Sum() + tag : -1;

    public int GetHouseExteriorID() => Int("SystemState.HouseExterior");

    /// <summary>All house designs that were ever built.</summary>
    public List<int> GetRegisterExteriorIDs() => List("SystemState.RegisterExterior");

    public void SetHouseExteriorID(int id)
    {
        Set("SystemState.HouseExterior", id);
        AddToList("SystemState.RegisterExterior", id);
    }

    // Sound

    public bool GetBGMMute() => Area.data.Get("SystemState.BGMMute", false);
    public bool GetSEMute() => Area.data.Get("SystemState.SEMute", false);
    public float GetBGMVolume() => Area.data.Get("SystemState.BGMVolume", 0.5f);
    public float GetSEVolume() => Area.data.Get("SystemState.SEVolume", 0.5f);
    public void SetBGMVolume(float vol) => Set("SystemState.BGMVolume", vol);
    public void SetSEVolume(float vol) => Set("SystemState.SEVolume", vol);

    // Rewards for invitations

    public List<int> GetReceiveListData() => List("SystemState.InviteReceiveList");

    public bool GetReceivedFlag(int id) => id > 0 && GetReceiveListData().ElementAtOrDefault(id) == 1;

    /// <summary>Hands a reward out; diamonds come from the server, so only its answer settles them.</summary>
    public void SetReceiveListData(int id, Action? act = null)
    {
        if (id < 1 || id >= GetReceiveListData().Count || Master.InviteRewardData.GetInviteRewardParam(id) is not { } reward) return;
        if (reward.itemID == ItemData.DIA_ID)
        {
            User.mainData.AddDia(DiaAdd.InviteRewardFrom, $"{id}", () =>
            {
                Receive();
                ServerAccessManager.Instance.SendSaveDataRequest(delay: true);
            });
            return;
        }
        User.itemData.AddItem(reward.itemID, reward.num);
        Receive();

        void Receive()
        {
            var list = GetReceiveListData();
            list[id] = 1;
            Set("SystemState.InviteReceiveList", MyUtil.ListToString(list));
            act?.Invoke();
        }
    }

    /// <summary>Whether the reward for having been invited was received.</summary>
    public bool GetReceivedFlag() => Area.data.Get("SystemState.InvitedReceiveFlag", false);
    public void SetReceivedFlag() => Set("SystemState.InvitedReceiveFlag", true);

    // Dates and play time

    /// <summary>The player's first day; today, when the clock was ahead on that day.</summary>
    public long GetStartDate() => Long("SystemState.StartDate") is var start && ServerClock.IsKnown ? Math.Min(start, Now) : start;

    public long GetLastDate() => Long("SystemState.LastDate");

    public void SetStartDate()
    {
        Set("SystemState.StartDate", Now);
        Set("SystemState.LastDate", Now);
    }

    /// <summary>Counts a new day, the first one too.</summary>
    public void SetLastDate()
    {
        m_lastDate = GetLastDate();
        if (new DateTime(Math.Max(0, GetLastDate())).Date < ServerClock.Now.Date)
            User.achieveData.AddAchieveCount(AchieveType.PLAY_DAYS, 1);
        Set("SystemState.LastDate", Now);
        if (WasAhead(Long("SystemState.StartDate"))) Set("SystemState.StartDate", Now);
    }

    /// <summary>
    /// Whether the clock was wrong when it showed this time, which still lies ahead. One start does not prove that, for its own
    /// clock may be behind; but this one's day has come after that of the start before it.
    /// </summary>
    public bool WasAhead(long time) => time > Now && ServerClock.Now >= ServerClock.Release && m_lastDate < ServerClock.Now.Date.Ticks;

    /// <summary>The time played, in seconds.</summary>
    public float GetPlayTime()
    {
        AddPlayTime();
        return Area.data.Get("SystemState.PlayTime", 0f);
    }

    /// <summary>Adds the time since the last mark. It raises no flag: it reaches the file with the next change, and when the game ends.</summary>
    public void AddPlayTime()
    {
        double delta = m_isAway ? 0 : Clock.Real - m_playTimeStart;
        m_playTimeStart = Clock.Real;
        if (delta <= 0) return;
        float total = (float)(Area.data.Get("SystemState.PlayTime", 0f) + delta);
        Area.data["SystemState.PlayTime"] = total;
        User.achieveData.UpdateAchieveMaxCount(AchieveType.PLAY_TIME, (int)(total / 3600), true);
        Log.Debug($"プレイ時間: {total}秒");
    }

    /// <summary>The time away does not count, also when the game is closed before the player is back.</summary>
    public void PausePlayTime()
    {
        AddPlayTime();
        m_isAway = true;
    }

    public void RestartPlayTime() => (m_playTimeStart, m_isAway) = (Clock.Real, false);

    // Where the player is and has been

    public Vector2 GetStartPos() => SavedList.Read(Area.data, "SystemState.StartPos", MyUtil.StringToVector3) is var pos ? new(pos.X, pos.Y) : default;

    public void SetStartPos(float x, float y) => Set("SystemState.StartPos", MyUtil.Vector3ToString(new(x, y, 0)));

    public List<int> GetVisitedAreaIDList() => List("SystemState.VisitedAreaID");
    public void AddVisitedAreaID(int areaID) => AddToList("SystemState.VisitedAreaID", areaID);

    // What is shown once

    /// <summary>True while the tour of the phone is still to come.</summary>
    public bool GetMenuTutrialFlag() => Int("SystemState.MenuTutrialFlag") == 0;

    public bool SetTutrialFlag()
    {
        if (!GetMenuTutrialFlag()) return false;
        Set("SystemState.MenuTutrialFlag", 1);
        return true;
    }

    /// <summary>The virtual pad: 0 off, 1 fixed, 2 where the finger is.</summary>
    public int GetControllerState() => Int("SystemState.ControllerState") is (0 or 2) and var state ? state : 1;

    public bool IsTrialShipShown => Int("SystemState.TrialIslandFlag") != 0;

    public void ShowTrialShip() => Set("SystemState.TrialIslandFlag", 1);

    public bool IsTicketDue => Int("SystemState.TrialTicketFlag") == 0;

    /// <summary>Gives the trial tickets, once.</summary>
    public void RevivalTicket()
    {
        if (Int("SystemState.TrialTicketFlag") != 0) return;
        User.itemData.AddItem(ItemData.ADSKIP_TRIAL, 5);
        Set("SystemState.TrialTicketFlag", 1);
    }

    public bool GetNewProjectDisplayFlag() => newProject.IsDue(this);
    public void ShowNewProjectPop() => newProject.SetSeen(this);
    public bool GetNewProject1Flag() => newProject1.IsDue(this);
    public void ShowNewProject1() => newProject1.SetSeen(this);
    public bool CheckShowNewYearCard() => newYearCard.IsDue(this);
    public void ShowNewYearCard() => newYearCard.SetSeen(this);
    public bool CheckShowFuwamoNews() => fuwamo.IsDue(this);
    public void ShowFuwamoNewsPop() => fuwamo.SetSeen(this);

    static readonly Notice newYearCard = new(new(2025, 1, 1), new(2025, 1, 8), "SystemState.2024NewYearFlag", "SystemState.2025NewYearFlag");
    static readonly Notice fuwamo = new(new(2024, 7, 1), new(2025, 1, 1), "SystemState.FuwamonFlag");
    static readonly Notice newProject = new(GAME_DEF.NewProjectActive, new(2025, 1, 1), "SystemState.NewProjectFlag");
    static readonly Notice newProject1 = new(GAME_DEF.NewProjectFirst, new(2025, 1, 1), "SystemState.NewProject1Flag");

    /// <summary>News that shows only within a period; a player who misses it never sees it.</summary>
    sealed record Notice(DateTime Start, DateTime End, params string[] Keys)
    {
        public bool IsDue(UserSystemData store)
        {
            bool isSeen = true;
            foreach (string key in Keys)        // asked in every idle step, so without a closure
            {
                if (!store.Area.data.ContainsKey(key)) return false;
                isSeen &= store.Int(key) == 1;
            }
            if (isSeen) return false;
            var state = MyUtil.GetDateState(Start, End);
            if (state == DATE_STATE.AFTER) SetSeen(store);
            return state == DATE_STATE.MIDDLE;
        }

        public void SetSeen(UserSystemData store)
        {
            foreach (string key in Keys) store.Set(key, 1);
        }
    }

    List<int> List(string key) => SavedList.Ints(Area.data, key);

    void AddToList(string key, int id)
    {
        var list = Text(key) == "" ? [] : List(key);
        if (list.Contains(id)) return;
        list.Add(id);
        Set(key, MyUtil.ListToString(list));
    }
}
