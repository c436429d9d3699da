/*
 * Renders each piece through Playing, past its end so that the loop is heard, and holds the
 * figures of Measure and Playing against fixed limits. A piece can have several problems at once.
 * Pieces are worked on in parallel, so the check of one must not share state with another.
 */
using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>Every piece is played and measured.</summary>
sealed class MusicRule : IContentRule
{
    /// <summary>LUFS. Fights stand at the upper end, calm seas at the lower.</summary>
    const double Softest = -19.5, Loudest = -16.4;

    readonly IReadOnlyList<string> names = SoundLibrary.Names(SoundLibrary.Music);

    public string About => $"{names.Count} pieces are equally loud, do not clip, and loop without a click";

    /// <summary>
    /// AsOrdered keeps the problems in the order of the names, whichever piece is done first.
    /// </summary>
    public IEnumerable<Problem> Check() => names.AsParallel().AsOrdered().SelectMany(Check);

    static IEnumerable<Problem> Check(string name)
    {
        Problem Wrong(string where, string what) => new($"sound/bgm/{name}.txt", where, what);
        Playing playing;
        try
        {
            playing = new Playing(SoundLibrary.ReadMusic(name));
        }
        catch (SoundTextException mistake)
        {
            // A text that cannot be read leaves nothing to measure, so its mistake is the only
            // problem reported.
            return [Wrong("", mistake.Message)];
        }
        var m = new Measure(playing.Samples);
        var problems = new List<Problem>();
        if (m.Loudness is < Softest or > Loudest) problems.Add(Wrong("level", $"{m.Loudness:0.0} LUFS, not {Softest} to {Loudest}"));
        if (m.Clipped > 0) problems.Add(Wrong("level", "clips"));
        // LowestGain is a factor, not decibels, hence the conversion of the limit.
        if (playing.LowestGain < Basics.Gain(-3)) problems.Add(Wrong("level", "the limiter has to turn it down by more than 3 dB"));
        // Allows the jump at the loop to be a tenth larger than the largest one before it.
        if (playing.Seam > 1.1) problems.Add(Wrong("form", "clicks at the loop"));
        return problems;
    }
}
