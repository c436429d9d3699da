namespace Art;

/// <summary>
/// Items by id. looks/items.tsv names the template and the colours that differ; "sea/crab", "animal/cat" and
/// "thing/palm" are pictures of other families, fitted in.
/// </summary>
sealed class Items(Templates templates, Table items, Func<string, Picture?> look) : IFamily
{
    readonly Dictionary<string, string> pictures = items.By(row => row["id"]!, row => row["picture"]!);

    public string Name => "items";
    public IEnumerable<string> Names => pictures.Keys;

    public Picture? Find(string name) => pictures.TryGetValue(name, out var picture) ? Draw(picture, 1) : null;

    /// <summary>A picture as a cell of a table describes it.</summary>
    public Picture? Draw(string picture, float scale)
    {
        const float size = Templates.Size, margin = 3, largest = 1.2f;
        if (Style.Parse(picture) is var style && templates.Has(style.Template)) return templates.Icon(style, scale);
        return look(picture)?.Within(size - 2 * margin, size - 2 * margin, largest).Within(size, size, 1).Scaled(scale);
    }
}
