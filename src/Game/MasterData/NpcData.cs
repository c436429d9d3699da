using System.Numerics;
using Engine;

namespace Game.MasterData;

/// <param name="fileName">Stem of the names of the figure's pictures.</param>
/// <param name="areaID">Home, -1 for the outdoor map.</param>
/// <param name="isSit">Sits at home.</param>
public sealed record NpcParam(
    string name,
    int id,
    string fileName,
    string color,
    int areaID,
    Vector2 pos,
    Direction direction,
    bool isSit,
    bool isRod,
    NpcData.NpcType type);

public sealed class NpcData() : RowTable<NpcParam>("npcData", "NPCIDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    public enum NpcType { MOB, FRIEND, NAMED, SHOP, TICKET }

    public const int PLAYER_ID = -1;
    public const int PIG_ID = 1;
    public const int DUMMY_ID = 999;

    protected override NpcParam Read(int id, Row row) => new(
        id: id,
        name: row.Text(2),
        fileName: row.Text(3),
        color: row.Text(4),
        areaID: row.Int(5, empty: -1),
        pos: new(row.Float(6), row.Float(7)),
        direction: (Direction)row.Int(8, empty: (int)Direction.DOWN),
        isSit: row.Flag(9),
        isRod: row.Flag(10),
        type: (NpcType)row.Int(11));

    public NpcParam? GetNpcData(int id) => Find(id);

    /// <summary>All islanders' ids, ascending, without the player and the pig.</summary>
    public List<int> GetNpcIDList() => [.. records.Keys.Where(id => id is not (PLAYER_ID or PIG_ID)).Order()];

    public Sprite? GetSkinSprite(int id) => Find(id) is { } npc ? Content.Sprite(npc.fileName + (id == PIG_ID ? "c" : "g")) : null;

    /// <summary>The face beside a message.</summary>
    public Sprite? GetIconSprite(int id) => Find(id) is { } npc ? GetIconSpriteString(npc.fileName) : null;

    public Sprite? GetIconSpriteString(string name) => name == "" ? null : Content.Sprite(name + "u");

    public List<Sprite?> GetNpcSkinSpriteList(int id) => Find(id) is { } npc ? GetSkinSpriteList(npc.fileName) : [];

    /// <summary>All poses of a figure; a missing one leaves a gap.</summary>
    public List<Sprite?> GetSkinSpriteList(string name) => [.. "abcdefghijklrtqs".Select(pose => Content.Sprite(name + pose))];
}
