namespace Game.MasterData;

public enum WORD_CATEGORY { FISHING, GREETING, PERSON, FEEDING, TERM, NAME, CONDITION, SUFFIX, MAX }

public sealed record WordParam(int id, WORD_CATEGORY category, string word);

/// <summary>The words from which players make their greetings.</summary>
public sealed class WordData() : RowTable<WordParam>("wordData", "単語IDが重複してます！！:id = {0}", Begins.AtFilledId)
{
    /// <summary>Stands in for words that are not there.</summary>
    public const int SPACE_ID = 0;

    protected override WordParam? Read(int id, Row row) =>
        row.Strict(1) == -1 ? null : new(id, (WORD_CATEGORY)row.Strict(2), row.Text(3));

    public WordParam? GetWordData(int id) => Find(id) ?? Find(SPACE_ID);

    public string GetText(int id) => GetWordData(id)?.word ?? "";

    public List<WordParam> GetWordList(WORD_CATEGORY category) => [.. records.Values.Where(word => word.category == category)];
}
