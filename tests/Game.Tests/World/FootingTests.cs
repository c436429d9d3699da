using System.Numerics;
using Engine;
using Game.World;

namespace Game.Tests.World;

/// <summary>Cells of 64 units; the walker's square reaches 35 to each side, that of a boat 45.</summary>
public class FootingTests
{
    const float Cell = 64;

    /// <summary>A drawn map: land, sand, water and walls. The lower left cell begins at (0, 0).</summary>
    sealed class Cells(params string[] rows) : AreaBase
    {
        public override int GetTileSize() => (int)Cell;
        public override Vector2 GetAreaPos(float x, float y) => (new Vector2(MathF.Floor(x / Cell), MathF.Floor(y / Cell)) + new Vector2(0.5f)) * Cell;

        public override TileTag GetAreaTag(float x, float y)
        {
            int column = (int)MathF.Floor(x / Cell), row = rows.Length - 1 - (int)MathF.Floor(y / Cell);
            return rows.ElementAtOrDefault(row)?.ElementAtOrDefault(column) switch
            {
                '.' => TileTag.BASE,
                '~' => TileTag.SEA,
                's' => TileTag.SAND,
                _ => TileTag.BLOCK,
            };
        }
    }

    static Vector2 Middle(int column, int row) => new((column + 0.5f) * Cell, (row + 0.5f) * Cell);

    static Vector2 Go(AreaBase area, Vector2 at, Vector2 way, int steps)
    {
        var sidestep = new Sidestep((from, way) =>
        {
            var on = area.GetAreaTag(from.X, from.Y);
            return new Footing(area, on, on is TileTag.SEA ? 45 : 35, 0).Step(from, way);
        });
        for (int i = 0; i < steps; i++) at = sidestep.Step(at, way);
        return at;
    }

    [Theory]
    [InlineData(".....", 5 * Cell - 35)]            // up to the wall
    [InlineData("...~~", 3 * Cell - 35)]            // no walker wades
    [InlineData("..s~~", 5 * Cell - 45)]            // over sand he gets into the boat
    [InlineData("~~s..", 5 * Cell - 35)]            // and out of it
    [InlineData("~~~..", 3 * Cell - 45)]            // no boat climbs a bank
    public void Land_and_water_meet_on_sand(string row, float end)
    {
        var area = new Cells(row, row, row, row, row);
        Assert.Equal(end, Go(area, Middle(0, 2), new(7, 0), 100).X, 0.01f);
    }

    /// <summary>Whoever walks against the corner of a wall is led round it; against its middle he stands still.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(3, false)]
    public void Corners_hold_nobody_up(int column, bool passes)
    {
        var area = new Cells(".......", ".......", ".......", "..###..", ".......", ".......", ".......");
        var end = Go(area, Middle(column, 1) + new Vector2(column == 1 ? 25 : 0, 0), new(0, 7), 60);
        Assert.Equal(passes, end.Y > 5 * Cell);
    }

    /// <summary>Along a slanting shore one gets with a single key: on land with that to the right, in the boat with that down.</summary>
    [Theory]
    [InlineData(1, 7, 0)]
    [InlineData(1, 5, -5)]
    [InlineData(4, 0, -7)]
    [InlineData(4, 5, -5)]
    public void A_slanting_shore_is_a_way(int column, float x, float y)
    {
        var shore = new Cells("..~~~~~~~~", "...~~~~~~~", "....~~~~~~", ".....~~~~~", "......~~~~", ".......~~~", "........~~", ".........~");
        var end = Go(shore, Middle(column, 6), new(x, y), 120);
        Assert.True(end is { X: > 7 * Cell, Y: < 2 * Cell }, $"{end}");
    }

    /// <summary>A thing has pushed him into a corner, nearer to the walls than he may go by himself.</summary>
    [Fact]
    public void Nobody_stays_in_a_narrow_corner()
    {
        var area = new Cells("....", "....", "....", "....");
        var corner = new Vector2(12, 9);
        Assert.Equal(corner, Go(area, corner, new(-7, 0), 20), Near);
        Assert.True(Go(area, corner, new(7, 0), 20).X > 2 * Cell);
        Assert.True(Go(area, corner, new(0, 7), 20).Y > 2 * Cell);
    }

    static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 30;

    /// <summary>Over the whole island, in all directions: always on ground that carries, never back and forth, never without a way on.</summary>
    [Fact]
    public void Walks_over_the_island_are_smooth()
    {
        Content.FindRoots();
        var area = new GameObject().Add<OutsideArea>();
        var chance = new Random(1);
        int trembles = 0;
        for (int walk = 0; walk < 25; walk++)
        {
            var (at, last) = (new Vector2(0, -100), Vector2.Zero);
            for (int leg = 0; leg < 40; leg++)
            {
                float angle = chance.Next(8) * MathF.PI / 4;
                var way = new Vector2(MathF.Round(MathF.Cos(angle), 4), MathF.Round(MathF.Sin(angle), 4)) * 7;
                for (int i = chance.Next(20, 150); i > 0; i--)
                {
                    var on = area.GetAreaTag(at.X, at.Y);
                    var footing = new Footing(area, on, on is TileTag.SEA ? 45 : 35, 10);
                    var step = footing.Step(at, way) - at;
                    Assert.True(step.Length() < 8.1f, $"{step} at {at}");
                    if (Vector2.Dot(step, last) < -1) trembles++;
                    (at, last) = (at + step, step);
                    Assert.True(footing.IsFree(area.GetAreaTag(at.X, at.Y)), $"{at} from {on}");
                }
                last = Vector2.Zero;
            }
        }
        Assert.True(trembles < 5, $"{trembles} steps back");
        area.Object.Destroy();
    }
}
