using Engine.Synthesis;

namespace ContentTool.Sounds;

sealed class EffectRule : IContentRule
{
    /// <summary>Seconds by which a written length may be too long before a channel is wasted on silence.</summary>
    const double Slack = 0.15;

    readonly IReadOnlyList<string> names = SoundLibrary.Names(SoundLibrary.Effects);

    public string About => $"{names.Count} effects can be read, do not clip, and say how long they are";

    public IEnumerable<Problem> Check() => names.AsParallel().AsOrdered().SelectMany(Check);

    static IEnumerable<Problem> Check(string name)
    {
        string file = $"sound/se/{name}.txt";
        Effect effect;
        double seconds;
        try
        {
            effect = SoundLibrary.ReadEffect(name);
            seconds = effect.Measure();
        }
        catch (SoundTextException mistake)
        {
            return [new(file, "", mistake.Message)];
        }
        var problems = new List<Problem>();
        if (!effect.Loops && (effect.Seconds < seconds - 0.001 || effect.Seconds > seconds + Slack))
            problems.Add(new(file, "length", $"is {effect.Seconds * 1000:0}, but the sound ends after {Math.Ceiling(seconds * 1000):0} ms"));
        if (effect.Render().Any(s => Math.Abs(s) >= 0.999f))
            problems.Add(new(file, "level", "clips"));
        return problems;
    }
}
