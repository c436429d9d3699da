namespace Game.MasterData;

/// <summary>One line of a conversation.</summary>
/// <param name="text">Empty: no window opens.</param>
/// <param name="charaID">Who speaks: -1 the player, 1 the pig, else an islander.</param>
/// <param name="name">Shown in place of the speaker's own name.</param>
/// <param name="action">What figures do meanwhile.</param>
/// <param name="se">Sound effect.</param>
/// <param name="eventState">Command to the conversation player.</param>
public sealed record TextState(string text, int charaID, string name, string action, string se, string eventState);

/// <summary>A conversation.</summary>
public sealed record TextGroup(int id, IReadOnlyList<TextState> states)
{
    /// <summary>A line of the conversation; null behind the last.</summary>
    public TextState? GetTextState(int index) => index >= 0 && index < states.Count ? states[index] : null;
}

/// <summary>All conversations; that of an event has the event's id.</summary>
public sealed class TextData()
    : Table<TextGroup>("textData", "テキストIDが重複しています！！: id = {0}:{1}", Begins.AtAnyRow, Continues.WhileIdIsEmpty)
{
    protected override IEnumerable<string> Assets
    {
        get
        {
            bool later = MyUtil.GetNewChapterStartFlag();
            return
            [
                "textDataEvent", "textDataNpc", "textDataMob", "textDataCheck", "textDataShop", "textDataOpening",
                "textDataMain1", "textDataMain2", "textDataMain3", "textDataMain4", "textDataMain4_5", "textDataMain4_5_2", "textDataMain5", "textDataMain5_5",
                .. Numbered("textDataMain", 6, later ? 68 : 67),
                "textEnding1", "textDataSub", "textDataBlock",
                .. Numbered("textDataSeasonal1_", 1, 7),
                .. Numbered("textDataSeasonal", 2, later ? 11 : 9),
                "textDataTime",
            ];
        }
    }

    protected override TextGroup Read(int id, IReadOnlyList<Row> rows)
    {
        List<TextState> states = new(rows.Count);
        foreach (var row in rows)
        {
            // A row with nothing but a sound effect is no line.
            if (row.IsEmpty(3) && row.IsEmpty(5) && row.IsEmpty(6) && row.IsEmpty(7) && row.IsEmpty(9)) continue;
            states.Add(new(text: row.Text(6), charaID: row.Int(3), name: row.Text(5), action: row.Text(7), se: row.Text(8), eventState: row.Text(9)));
        }
        return new(id, states);
    }

    public TextGroup? GetTextData(int id) => Find(id);

    static IEnumerable<string> Numbered(string stem, int first, int last) =>
        Enumerable.Range(first, last - first + 1).Select(number => $"{stem}{number}");
}
