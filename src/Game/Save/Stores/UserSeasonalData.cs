using Engine;
using Game.Server;
using static Game.Save.UserSeasonalData;

namespace Game.Save;

public sealed class UserSeasonalState
{
    public int m_id;
    public int m_point;
    public int m_newsFlag;

    /// <summary>How many rod coins were taken back at the end, and what has become of them: see <see cref="RodCoins"/>.</summary>
    public int removeCoinNum, removeFlag;
    public int popFlag;

    /// <summary>How often rewards that repeat were received, all of the event together.</summary>
    public int receiveCount;

    /// <summary>By place in the event's row of rewards. Places and states are saved side by side.</summary>
    internal List<int> indexes = [];
    internal List<int> states = [];

    public RewardState this[int index]
    {
        get => indexes.IndexOf(index) is >= 0 and var at && at < states.Count ? (RewardState)states[at] : RewardState.NONE;
        internal set
        {
            states.Resize(indexes.Count);
            if (indexes.IndexOf(index) is >= 0 and var at)
            {
                states[at] = (int)value;
                return;
            }
            indexes.Add(index);
            states.Add((int)value);
        }
    }
}

/// <summary>Points that the player has won in the events of the seasons, and what they have earned.</summary>
public sealed class UserSeasonalData() : RecordStore<UserSeasonalState>(state => ref state.m_id, new()
{
    { "SeasonalState.ID", state => ref state.m_id },
    { "SeasonalState.Point", state => ref state.m_point },
    Loss.Bearable,
    { "SeasonalState.NewsFlag", state => ref state.m_newsFlag },
    { "SeasonalState.States", state => ref state.states },
    { "SeasonalState.Indexes", state => ref state.indexes },
    Added.Later,
    { "SeasonalState.RemoveCoin", state => ref state.removeCoinNum },
    { "SeasonalState.RemoveFlag", state => ref state.removeFlag },
    { "SeasonalState.PopFlag", state => ref state.popFlag },
    { "SeasonalState.ReceiveCount", state => ref state.receiveCount },
})
{
    /// <summary>CLEAR: reached and still to be received.</summary>
    public enum RewardState { NONE, CLEAR, RECEIVED }

    /// <summary>Rewards that were once handed out wrongly and can be received again.</summary>
    static readonly (string Key, int Season, int[] Items)[] repairs =
    [
        ("SeasonalRecovery", 1, [ItemData.DIA_ID]),
        ("SeasonalRecovery452", 8, [5212, 5213, 5215]),
    ];

    const string FirstDayKey = "SeasonalState.FirstDay";

    /// <summary>The story event before whose end nothing of a season shows.</summary>
    const int OpeningEvent = 10801;

    protected override MySQL Area => MySqlLiteManager.so_event;

    /// <summary>
    /// The day from which the player's seasons are counted: that on which the story has opened them, and until then the day on
    /// which he plays. Null while no date is known.
    /// </summary>
    public DateTime? FirstDay
    {
        get
        {
            long noted = Area.data.Get(FirstDayKey, 0L), ticks = IsDate(noted) ? noted : User.systemData.GetLastDate();
            DateTime? day = IsDate(ticks) ? new DateTime(Possible(ticks)).Date : null;
            var now = ServerClock.Now;
            return ServerClock.IsKnown && (day is null || day > now && now >= ServerClock.Release) ? now.Date : day;
        }
    }

    /// <summary>Notes the day on which the story has opened the seasons, and makes one good that a wrong clock has shown.</summary>
    public void NoteFirstDay()
    {
        if (!ServerClock.IsKnown || !User.eventData.IsOver(OpeningEvent)) return;
        long noted = Area.data.Get(FirstDayKey, 0L);
        bool wasBehind = noted < ServerClock.Release.Ticks && ServerClock.Now >= ServerClock.Release;
        if (IsDate(noted) && !wasBehind && !User.systemData.WasAhead(noted)) return;
        Area.data[FirstDayKey] = Now;
        m_isUpdated = true;
    }

    /// <summary>No clock goes back further than to 1970.</summary>
    static bool IsDate(long ticks) => ticks >= DateTime.UnixEpoch.Ticks;

    public override void createPlayData()
    {
        Area.data["SeasonalRecovery"] = 0;
        Area.data[FirstDayKey] = 0L;
        base.createPlayData();
    }

    public override void Load()
    {
        base.Load();
        if (Area.data.ContainsKey(FirstDayKey)) return;

        // Older versions did not note the day. Whoever had seasons already keeps those that he knows.
        Area.data[FirstDayKey] = User.eventData.IsOver(OpeningEvent) ? User.systemData.GetStartDate() : 0L;
        m_isUpdated = true;
    }

    public UserSeasonalState GetSeasonalState(int id) => Make(id);

    public void ShowSeasonNews(int id)
    {
        Make(id).m_newsFlag = 1;
        SysUtil.SendEventUnique("SeasonQuestCheck", id, 3);
        m_isUpdated = true;
    }

    /// <summary>Notes that a season's window was opened. True the first time.</summary>
    public bool OpenSeasonalPop(int id)
    {
        var season = Make(id);
        if (season.popFlag == 1) return false;
        season.popFlag = 1;
        return m_isUpdated = true;
    }

    public void AddSeasonalPoint(int id, int point)
    {
        var season = Make(id);
        int before = season.m_point;
        CalcUtil.SafeAdd(before, point, out season.m_point);
        m_isUpdated = true;
        if (before < 10_000 && season.m_point >= 10_000) SysUtil.SendEventUnique($"Season10000Pt{id}");
        if (before < 100_000 && season.m_point >= 100_000) SysUtil.SendEventUnique($"Season100KPt{id}");
        foreach (int eventID in Master.seasonalEventData.GetSeasonalData(id)?.eventIDs ?? []) User.eventData.AddCount(eventID, point);
        CheckRewardState(id);
    }

    /// <summary>Finds the rewards that the points have reached.</summary>
    public void CheckRewardState(int id)
    {
        Repair(id);
        var season = Make(id);
        foreach (var reward in Rewards(id))
            if (season[reward.index] == RewardState.NONE && season.m_point >= NextPoint(season, reward)) season[reward.index] = RewardState.CLEAR;
    }

    /// <summary>How many rewards wait to be received.</summary>
    public int GetSeasonalClearNum(int id)
    {
        CheckRewardState(id);
        return Rewards(id).Count(reward => Make(id)[reward.index] == RewardState.CLEAR);
    }

    /// <summary>The points at which a reward can be received next.</summary>
    public int GetNextLoopPoint(int eventID, int index) => NextPoint(Make(eventID), Rewards(eventID)[index]);

    static int NextPoint(UserSeasonalState season, RewardItemParam reward) => reward.point + season.receiveCount * reward.loopNum;

    /// <summary>Hands a reward out. Diamonds come from the server, so only its answer settles them.</summary>
    /// <param name="index">Its place in the event's row.</param>
    public bool ReceiveReward(int eventID, int index, Action successCallback)
    {
        var season = Make(eventID);
        if (Rewards(eventID).ElementAtOrDefault(index) is not { } reward) return false;
        if (season[reward.index] != RewardState.CLEAR)
        {
            Log.Warn($"達成してないはずの報酬を受け取ろうとしている。Index:{index}");
            return false;
        }
        if (Master.itemData.GetItemData(reward.id) is null) return false;

        // The server gives once for each key, so every round of a reward that repeats has its own.
        int round = reward.loopNum == 0 ? 0 : season.receiveCount;
        if (reward.id == ItemData.DIA_ID)
        {
            User.mainData.AddDia(DiaAdd.EventPointReward, $"{round * 1_000_000L + eventID * 1000 + index}", () =>
            {
                Settle();
                ServerAccessManager.Instance.SendSaveDataRequest(delay: true);
            });
            return true;
        }

        User.itemData.AddItem(reward.id, reward.count);
        Settle();
        return true;

        void Settle()
        {
            if (reward.loopNum != 0) season.receiveCount = round + 1;
            season[reward.index] = reward.loopNum == 0 ? RewardState.RECEIVED : season.m_point >= NextPoint(season, reward) ? RewardState.CLEAR
                : RewardState.NONE;
            m_isUpdated = true;
            successCallback();
        }
    }

    /// <summary>Takes back the rod coins that are left when an event is over.</summary>
    public void RemoveRodCoin(int id)
    {
        var season = Make(id);
        m_isUpdated |= RodCoins.Take(ref season.removeCoinNum, ref season.removeFlag, UserGachaData.PaysRodCoins());
    }

    /// <summary>What is still to come of a season has not come yet, whatever the clock has shown before.</summary>
    public void TakeBack(SeasonalEventParam param)
    {
        var season = Make(param.id);
        if (ServerClock.Now < param.endDate) RodCoins.GiveBack(season.removeCoinNum, ref season.removeFlag);
        if (ServerClock.Now < param.startDate) season.m_newsFlag = 0;
        m_isUpdated = true;
    }

    static IReadOnlyList<RewardItemParam> Rewards(int id) => Master.seasonalRewardData.GetRewardData(id)?.rewards ?? [];

    /// <summary>The first repair waits until its own event is looked at.</summary>
    void Repair(int id)
    {
        foreach (var (key, seasonID, items) in repairs)
        {
            if (Area.data.Get(key, 0) == 1 || key == repairs[0].Key && id != seasonID) continue;
            var season = Make(seasonID);
            foreach (var reward in Rewards(seasonID))
                if (items.Contains(reward.id) && season[reward.index] == RewardState.RECEIVED) season[reward.index] = RewardState.CLEAR;
            Area.data[key] = 1;
            m_isUpdated = true;
        }
    }
}
