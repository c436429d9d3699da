/*
 * Collects the distinct words of column 1 in the order of the asset, leaving out empty cells.
 */
namespace Game.MasterData;

/// <summary>Words that players may not write, in katakana.</summary>
public sealed class NgListData() : MasterDataBase("ngList")
{
    readonly List<string> words = [];

    public override int Count => words.Count;

    public IReadOnlyList<string> GetNgList() => words;

    protected override void Load(TextAsset asset)
    {
        // Lives only during the load: it spots repeats, while the list keeps the order. Unlike in
        // the tables, the first occurrence stays.
        HashSet<string> known = [];
        for (int row = 1; row < asset.RowCount; row++)
        {
            string word = asset[row].Text(1).Replace('\\', '\n');
            if (word == "") continue;
            if (known.Add(word)) words.Add(word);
            else Warn($"NGワードが重複しています:ID{row}");
        }
    }
}
