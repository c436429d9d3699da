namespace Game.Save;

public sealed class UserFeedTextState
{
    public int textID;

    /// <summary>The greeting's words; 0 for an empty place.</summary>
    public List<int> wordIDs = [.. new int[UserFeedTextData.WORD_NUM]];
    public string name = "";
}

/// <summary>The greetings that the player leaves when feeding a friend's tank: a name and up to four words each.</summary>
public sealed class UserFeedTextData() : RecordStore<UserFeedTextState>(state => ref state.textID, new()
{
    Loss.OfRecords,
    { "TextState.ID", state => ref state.textID },
    { "TextState.WordIDs", state => ref state.wordIDs },
    { "TankState.Name", state => ref state.name },
})
{
    public const int TEXT_MAX = 3;
    public const int WORD_NUM = 4;

    protected override MySQL Area => MySqlLiteManager.so_tank;

    public override void createPlayData()
    {
        records.Clear();
        for (int id = 1; id <= TEXT_MAX; id++) Greeting(id);
        Save();
    }

    public override void Load()
    {
        base.Load();
        if (records.Count == 0) createPlayData();
    }

    /// <summary>The greeting before or behind one; the first follows the last.</summary>
    public static int Turned(int id, int by) => MyUtil.ClampListCount(id - 1 + by, TEXT_MAX) + 1;

    /// <summary>A greeting's name; null when there is no such greeting.</summary>
    public string? GetTextName(int id) => Existing(id)?.name;

    public List<int>? GetWordIDs(int id) => Existing(id)?.wordIDs;

    public void SetWordList(int id, List<int> list)
    {
        Greeting(id).wordIDs = list;
        m_isUpdated = true;
    }

    /// <summary>Names a greeting. Names are saved in one list, so none can keep a comma.</summary>
    public void SetName(int id, string name)
    {
        Greeting(id).name = GameUtils.CleanInputText(name);
        m_isUpdated = true;
    }

    UserFeedTextState? Existing(int id) => id is >= 1 and <= TEXT_MAX ? Greeting(id) : Find(id);

    UserFeedTextState Greeting(int id)
    {
        var greeting = Make(id);
        if (greeting.name == "") greeting.name = $"エサやりあいさつ{id}";
        return greeting;
    }
}
