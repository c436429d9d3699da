using Engine;
using Game.MasterData;

namespace ContentTool;

/// <summary>What is written about a fish or an item is a part of the prize: it is not read twice, and it fits on its card.</summary>
sealed class OwnTexts : IContentRule
{
    public string About => "every fish and every item has a text of its own, and that of a fish fits into the picture book";

    public IEnumerable<Problem> Check()
    {
        if (TablesLoad.Data is not { } data) return [];
        var fish = data.fishData.GetFishDataList().Select(fish => new Owner(data.fishData, fish.id, $"fish {fish.id}", fish.comment));
        var items = data.itemData.Records.Values.Select(item => new Owner(data.itemData, item.id, Thing(item), item.text));
        return [.. Repeated([.. fish, .. items]), .. fish.Where(fish => !FitsInBook(fish.Text)).Select(fish => fish.Says("does not fit on two lines"))];
    }

    /// <summary>The colours of one garment are one thing: "Jersey・Red" is a "Jersey".</summary>
    static string Thing(ItemParam item) =>
        item.category is ItemData.ItemCategory.SKIN && item.name.LastIndexOf('・') is > 0 and var colour ? item.name[..colour] : $"{item.name} {item.id}";

    static IEnumerable<Problem> Repeated(IReadOnlyList<Owner> owners)
    {
        var first = new Dictionary<string, Owner>();
        foreach (var owner in owners)
        {
            if (owner.Text == "") yield return owner.Says("has no text");
            foreach (string sentence in Sentences(owner.Text))
                if (!first.TryAdd(sentence, owner) && first[sentence] is var other && (other.Thing != owner.Thing || other.Id == owner.Id))
                    yield return owner.Says($"「{sentence}」 stands in {other.Table.FileName}, id {other.Id}, too");
        }
    }

    static IEnumerable<string> Sentences(string text) =>
        text.Split(['。', '！', '？', '\n']).Select(piece => piece.Trim(' ', '　', '「', '」', '『', '』', '…', '、')).Where(piece => piece != "");

    /// <summary>The picture book has two lines of twenty letters. A label whose lines are one unit high is as high as it has lines.</summary>
    static bool FitsInBook(string text)
    {
        var label = new GameObject().Add<Label>();
        (label.Text, label.LineSpacing, label.Object.Size) = (text, 1, new(20 * label.FontSize, 0));
        return label.Preferred.Y <= 2;
    }

    sealed record Owner(MasterDataBase Table, int Id, string Thing, string Text)
    {
        public Problem Says(string what) => Table.At(Id, what);
    }
}
