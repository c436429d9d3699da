/*
 * Reads capsule machines, each from a run of rows, and finds them by id or category. The first row
 * of a run supplies category and name, while each row with a non-zero item adds a prize. Pictures
 * are not part of the records; they are fetched by a name when asked for.
 */
using Engine;

namespace Game.MasterData;

/// <param name="id">The item.</param>
/// <param name="percent">Weight among the prizes; only accessory gachas draw by it.</param>
public sealed record GachaItemParam(int id, float percent, bool isPickup);

public sealed record GachaParam(int id, GachaData.CapsuleCategory category, IReadOnlyList<GachaItemParam> gachaItem, string name);

/// <summary>The capsule machines and their prizes.</summary>
public sealed class GachaData()
    : Table<GachaParam>("gachaData", "ガチャIDが重複しています！！: id = {0}", Begins.AtAnyRow, Continues.WhileIdIsEmptyOrSame)
{
    /// <summary>
    /// Starts at 1 because Read casts the category cell straight to this enum, so 4 in the table
    /// means PREMIUM_ROD.
    /// </summary>
    public enum CapsuleCategory { SKIN = 1, ACCESSORY, HOUSE, PREMIUM_ROD, PREMIUM_HOUSE, PREMIUM_SKIN }

    public enum GachaUIType { NEWS, PREVIEW, BANNER }

    /// <summary>
    /// A row with item 0 adds no prize, so a machine can end up with an empty list.
    /// </summary>
    protected override GachaParam Read(int id, IReadOnlyList<Row> rows) => new(id, (CapsuleCategory)rows[0].Strict(2),
    [
        .. from row in rows
        where row.Int(4) != 0
        select new GachaItemParam(row.Int(4), row.Float(6), row.Flag(7)),
    ], name: rows[0].Text(3));

    public GachaParam? GetGachaData(int id) => Find(id);

    public List<int> GetGachaList(CapsuleCategory category) => IdsWhere(gacha => gacha.category == category);

    public string GetGachaName(int id) => Find(id)?.name ?? "";

    /// <summary>
    /// The id is part of the asset name: 12 as a BANNER asks for ガチャバナー12.
    /// </summary>
    public static Sprite? GetGachaUI(int id, GachaUIType type) => type switch
    {
        GachaUIType.NEWS => Content.Sprite($"ガチャお知らせ{id}"),
        GachaUIType.PREVIEW => Content.Sprite($"ガチャプレビュー{id}"),
        GachaUIType.BANNER => Content.Sprite($"ガチャバナー{id}"),
        _ => null,
    };

    public Sprite? GetGachaLogoSprite(CapsuleCategory category) => category switch
    {
        CapsuleCategory.PREMIUM_ROD => Content.Sprite("PreLogo_Rod"),
        CapsuleCategory.PREMIUM_HOUSE => Content.Sprite("PreLogo_House"),
        CapsuleCategory.PREMIUM_SKIN => Content.Sprite("PreLogo_Skin"),
        _ => null,
    };
}
