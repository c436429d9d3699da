/*
 * Takes the music named by the areas in the game's tables and reports pieces whose looped part is
 * too short. Without loaded tables there is nothing to check, and names without a music file are
 * passed over here.
 */
using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>People fish at one place for a quarter of an hour.</summary>
sealed class PlaceMusicRule : IContentRule
{
    const double LeastSeconds = 89;

    public string About => "music of places goes on for a minute and a half before it repeats";

    /// <summary>
    /// Only the loop counts, not what leads into it: a piece of 100 s that loops from 20 s repeats
    /// after 80 and is reported.
    /// </summary>
    public IEnumerable<Problem> Check() =>
        from name in TablesLoad.Data?.areaData.Records.Values.Select(area => area.bgmName).Where(name => name != "").Distinct() ?? []
        where SoundLibrary.Has(SoundLibrary.Music, name)
        let piece = SoundLibrary.ReadMusic(name)
        where piece.End - piece.Loop < LeastSeconds
        select new Problem($"sound/bgm/{name}.txt", "form", $"repeats after {piece.End - piece.Loop:0} s, not {LeastSeconds}");
}
