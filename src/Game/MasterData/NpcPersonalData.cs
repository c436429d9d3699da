namespace Game.MasterData;

/// <param name="npcColor">Such as "#FF8800".</param>
/// <param name="sortNum">Place in the list of friends.</param>
public sealed record NpcPersonalParam(int id, string otherName, string character, string npcText, string npcColor, string npcPlace, int sortNum);

/// <summary>Profiles of the islanders whom one can befriend.</summary>
public sealed class NpcPersonalData() : RowTable<NpcPersonalParam>("npcPersonalData", "NPCプロフィールのIDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    protected override NpcPersonalParam Read(int id, Row row) => new(
        id: id,
        otherName: row.Text(3),
        character: row.Text(4),
        npcText: row.Text(5),
        npcColor: row.Text(6).ToUpperInvariant(),
        npcPlace: row.Text(7),
        sortNum: row.Int(8));

    public NpcPersonalParam? GetNpcPersonalData(int id) => Find(id);

    public int GetNpcPersonalDataCount() => Count;
}
