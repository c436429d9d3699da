/*
 * Reads each piece of music, has Harmony work its figures out from the notes without playing them,
 * and reports each figure that is past its limit. One piece can give several problems.
 */
using Engine.Synthesis;

namespace ContentTool.Sounds;

sealed class HarmonyRule : IContentRule
{
    public string About => "tunes go with their chords and do not repeat themselves too much";

    public IEnumerable<Problem> Check() => SoundLibrary.Names(SoundLibrary.Music).SelectMany(Check);

    static IEnumerable<Problem> Check(string name)
    {
        var harmony = new Harmony(SoundLibrary.ReadMusic(name));
        string file = $"sound/bgm/{name}.txt";
        if (harmony.InChord < 75) yield return new(file, "tune", $"only {harmony.InChord} % of its strong beats lie in the chord");
        // The limit lies a little above the 1.2 of the message, so that 1.23, which prints as 1.2,
        // passes.
        if (harmony.JingleRub > 1.24) yield return new(file, "key", $"{harmony.JingleRub:0.0} half steps against the jingles, which are in C, not at most 1.2");
        if (harmony.LeadRepeated > 50) yield return new(file, "tune", $"{harmony.LeadRepeated} % of the leading line's bars stood before");
        if (harmony.Repeated > 33) yield return new(file, "form", $"{harmony.Repeated} % of the bars stood before");
    }
}
