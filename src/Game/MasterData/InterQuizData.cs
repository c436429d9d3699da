using Engine;

namespace Game.MasterData;

/// <param name="yomi">The right reading.</param>
/// <param name="error">Wrong readings; all questions share them.</param>
public sealed record QuizParam(int id, string kanji, string yomi, IReadOnlyList<string> error)
{
    /// <summary>Four different readings, none of them right; fewer when there are not so many.</summary>
    public List<string> GetErrorTexts() =>
        [.. error.Where(reading => reading != yomi).OrderBy(_ => Chance.Int(0, int.MaxValue)).Distinct().Take(4)];
}

/// <summary>Quizzes on how a name is read, asked between two scenes.</summary>
public sealed class InterQuizData() : RowTable<QuizParam>("interQuizData", "クイズIDが重複しています！！: id = {0}", Begins.AtNonZeroId)
{
    readonly List<string> errorData = [];

    protected override void Load(TextAsset asset)
    {
        for (int row = 1; row < asset.RowCount; row++)
            if (!asset[row].IsEmpty(4)) errorData.Add(asset[row].Text(4));
        base.Load(asset);
    }

    protected override QuizParam Read(int id, Row row) => new(id, row.Text(2), row.Text(3), errorData);

    /// <summary>Any question, each with the same chance; null only when there is none.</summary>
    public QuizParam? GetQuiz() => AnyRecord();
}
