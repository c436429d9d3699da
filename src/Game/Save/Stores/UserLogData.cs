namespace Game.Save;

public sealed class UserLogState
{
    public int ID;
    public string Log = "";
}

/// <summary>A line of figures for each chapter that was cleared, to balance the game by.</summary>
public sealed class UserLogData() : RecordStore<UserLogState>(state => ref state.ID, new()
{
    Loss.OfRecords,
    { "LogState.ID", state => ref state.ID },
    { "LogState.Log", state => ref state.Log },
})
{
    protected override MySQL Area => MySqlLiteManager.so_log;

    /// <summary>Drops quest 0, which does not exist: an empty list is read as that.</summary>
    public override void Load()
    {
        base.Load();
        records.Remove(0);
    }

    public void SetLogData(int id)
    {
        if (id < 1) return;
        var achieve = User.achieveData;
        long[] figures =
        [
            User.mainData.GetLv(),
            User.mainData.GetExp(),
            (int)(User.systemData.GetPlayTime() / 60),
            achieve.GetAchieveCount(AchieveType.FISH_WIN),
            achieve.GetAchieveCount(AchieveType.TOTAL_COIN),
            achieve.GetAchieveCount(AchieveType.USE_COIN),
            achieve.GetAchieveCount(AchieveType.TOTAL_DIA),
            achieve.GetAchieveCount(AchieveType.USE_DIA),
            User.itemData.GetCategoryItemCount(MasterData.ItemData.ItemCategory.ROD),
            User.mainData.GetPower(),
            achieve.GetAchieveCount(AchieveType.RETRY),
            achieve.GetAchieveCount(AchieveType.REWARD),
        ];
        Make(id).Log = string.Concat(figures.Select(figure => $"{figure}\t"));
        m_isUpdated = true;
    }

    /// <summary>All lines in the order in which the chapters were cleared.</summary>
    public string GetLogData() => string.Concat(records.Values.Select(r => r.Log + "\n"));
}
