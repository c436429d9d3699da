namespace Game.MasterData;

public sealed record FaqParam(int id, string title, string text, FaqData.FaqType type);

/// <summary>Questions with answers, and pages on how to play.</summary>
public sealed class FaqData() : RowTable<FaqParam>("faqData", "FAQのIDが重複しています！！: id = {0}", Begins.AtNonZeroId)
{
    public enum FaqType { NONE, FAQ, PLAY }

    protected override FaqParam Read(int id, Row row) => new(id, row.Lines(2), row.Lines(3), (FaqType)row.Int(4));

    public FaqParam? GetFaqData(int id) => Find(id);

    public List<int> GetFaqTypeList(FaqType type) => IdsWhere(faq => faq.type == type);
}
