/*
 * Reports each effect whose distance from the music, as Meeting measures it, lies outside the
 * bounds of its meeting; a value right on a bound passes.
 */
namespace ContentTool.Sounds;

sealed class MeetingRule : IContentRule
{
    public string About => "hits cut through the music of the fights, windows stay soft";

    public IEnumerable<Problem> Check() =>
        from meeting in Meeting.All
        from effect in meeting.Measure()
        where effect.Out < meeting.Least || effect.Out > meeting.Most
        select new Problem($"sound/se/{effect.Effect}.txt", "level",
            $"{effect.Out:0.0} dB out of the music as {meeting.What}, not {meeting.Least} to {meeting.Most}");
}
