
/*
 * Keeps the table rows whose text cell is filled and picks one of them at random to suit the
 * snack.
 */
namespace Game.MasterData;

public enum TEXT_TYPE { NORMAL, SPECIAL }

public sealed record FishFeedTextParam(int id, string text, TEXT_TYPE type);

/// <summary>What fish say when they are fed.</summary>
public sealed class FishFeedTextData()
    : RowTable<FishFeedTextParam>("fishFeedTextData", "生き物のおやつテキストが複数あります。id:{0}", Begins.AtNonZeroId)
{
    protected override FishFeedTextParam? Read(int id, Row row) =>
        row.IsEmpty(2) ? null : new(id, row.Text(2), (TEXT_TYPE)row.Int(3));

    /// <param name="snack">0 ordinary, 1 special, -1 either.</param>
    public string GetFeedText(int snack)
    {
        // Enum numbers double as snack numbers, so 0 matches NORMAL and 1 SPECIAL; when nothing
        // matches, the result is an empty string.
        List<string> lines = [.. records.Values.Where(line => snack == -1 || (int)line.type == snack).Select(line => line.text)];
        return lines.Count == 0 ? "" : lines[MyUtil.xGetRandom(0, lines.Count - 1)];
    }
}
