/*
 * Holds the positions in points.tsv against the surfaces and solids of a newly built world. Read
 * turns each row into a Point in world coordinates, and all keeps them by area, read once and
 * shared by In, About and Check. Check measures one area after the other with a Footing, and Fault
 * judges each point by its surface and by words in its note. For the player, Beside also works out
 * where he and the pig stand before the scene moves them.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Game.Shell;
using Game.World;

namespace ContentTool;

/// <summary>Every position that the story's scenes use stands on what it names: content/story/points.tsv.</summary>
sealed partial class StoryPoints : IContentRule
{
    /// <summary>
    /// PigBeside is the distance from player to pig where the note gives none; Touching is how near
    /// to a solid a point counts as standing in it.
    /// </summary>
    const float PigBeside = 68, Touching = 3;

    /// <param name="At">In the world.</param>
    public sealed record Point(int Area, Vector2 At, string Who, string Event, string Surface, string Note);

    static readonly Lazy<ILookup<int, Point>> all =
        new(() => File.ReadLines(Path.Combine(Content.Roots[^1], "story", "points.tsv")).Skip(1).Select(Read).ToLookup(point => point.Area));

    /// <summary>
    /// An area without points gives an empty sequence, not an error.
    /// </summary>
    public static IEnumerable<Point> In(int area) => all.Value[area];

    public string About => $"{all.Value.Sum(area => area.Count())} positions of the story stand on the surface that they name";

    public IEnumerable<Problem> Check()
    {
        var problems = new List<Problem>();
        NewWorld.Visit(areas =>
        {
            foreach (var area in areas.Object.All<AreaBase>())
            {
                // A room's solids count only while it is active, and Footing gathers them as it is
                // made, so this must come first. No walk follows: only surfaces and solids are
                // asked for, not whether one gets there.
                if (area is InsideArea) area.Active = true;
                var footing = new Footing(area);
                foreach (var point in In(area.m_id))
                    if (Fault(point, footing) is { } fault)
                        problems.Add(new("content/story/points.tsv", $"{point.Who} at {point.At} in {area.m_id}, event {point.Event}", fault));
                if (area is InsideArea) area.Active = false;
            }
        });
        return problems;
    }

    static string? Fault(Point point, Footing footing)
    {
        // A point aboard is let off before its surface is looked at.
        if (point.Note.Contains("aboard", StringComparison.Ordinal)) return null;
        bool isSea = footing.Surface(point.At) is TileTag.SEA or TileTag.BLOCK;
        // BLOCK is neither: a point for "sea" needs SEA itself, and one for "land" fails on both.
        // Points with any other surface are not judged.
        if (point.Surface == "sea") return footing.Surface(point.At) is TileTag.SEA ? null : "is not on water";
        if (point.Surface != "land") return null;
        if (isSea) return "is not on land";
        // Whoever sits may be inside a solid, such as a seat; the surface below must still be
        // land.
        if (!point.Note.Contains("sits", StringComparison.Ordinal) && footing.Solid(point.At, Touching) is { } solid) return $"stands in {solid}";
        foreach (var at in Beside(point))
            if (footing.Surface(at) is TileTag.SEA or TileTag.BLOCK) return $"the pair that comes there stands in the water at {at}";
        return null;
    }

    /// <summary>Player and pig are set side by side, some steps before the point.</summary>
    static IEnumerable<Vector2> Beside(Point point)
    {
        if (point.Who != "player") yield break;
        foreach (string when in point.Note.Split(" | "))
        {
            // Each part of the note between bars is one way of coming there. A part that names no
            // facing, or describes the end of a move, sets no pair down.
            if (Facing().Match(when) is not { Success: true } facing || when.Contains("end of a move", StringComparison.Ordinal)) continue;
            float Number(Regex what, float otherwise) =>
                what.Match(when) is { Success: true } m ? float.Parse(m.Groups[1].Value, CultureInfo.InvariantCulture) : otherwise;
            var direction = Enum.Parse<Direction>(facing.Groups[1].Value);
            // With distance 100 and no pig given, the middle lies 100 behind the point, against
            // the facing, and the two stand 34 to either side of it. A negative pig only swaps
            // them, so the same two places are checked.
            var middle = point.At - GameUtils.GetDirection(direction) * Number(Distance(), 0);
            var side = GameUtils.GetDirection(GameUtils.Clockwise(direction)) * Number(Pig(), PigBeside) / 2;
            yield return middle - side;
            yield return middle + side;
        }
    }

    static Point Read(string line)
    {
        string[] cells = line.Split('\t');
        int area = int.Parse(cells[0], CultureInfo.InvariantCulture);
        var at = new Vector2(float.Parse(cells[1], CultureInfo.InvariantCulture), float.Parse(cells[2], CultureInfo.InvariantCulture));
        // Rooms are written in their own coordinates and moved by INSIDE_POS here, so At can be
        // compared with the world directly; outside positions stay as they are.
        return new(area, area == OutsideArea.OUTSIDE_AREA_ID ? at : at + AreaManager.INSIDE_POS, cells[3], cells[4], cells[5], cells[6]);
    }

    [GeneratedRegex(@"facing (\w+)")]
    private static partial Regex Facing();

    /// <summary>
    /// Takes whole numbers, also negative ones, which put the pair beyond the point; of 12.5 only
    /// the 12 is read.
    /// </summary>
    [GeneratedRegex(@"distance (-?\d+)")]
    private static partial Regex Distance();

    [GeneratedRegex(@"pig (-?\d+)")]
    private static partial Regex Pig();
}
