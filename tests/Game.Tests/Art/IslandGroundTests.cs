using System.Numerics;
using Art;
using Engine;
using Game.World;

namespace Game.Tests.Art;

public sealed class IslandGroundTests
{
    const int Edge = 500, Cell = 64;

    static readonly Painter painter = MakePainter();

    static Painter MakePainter()
    {
        Content.FindRoots();
        return new(Content.Roots);
    }

    /// <summary>Red, green and blue at a place of the world, as the square of this column and row has it.</summary>
    static Func<Vector2, Vector3> Square(int column, int row)
    {
        string name = $"ground/island/{column},{row}";
        var (width, height) = painter.Find(name)!.Value.Pixels(1);
        byte[] pixels = painter.Paint(name, 1);
        return at =>
        {
            int x = (int)at.X - column * Edge + (width - Edge) / 2, y = (row + 1) * Edge - 1 - (int)at.Y + (height - Edge) / 2, first = (y * width + x) * 4;
            return new(pixels[first], pixels[first + 1], pixels[first + 2]);
        };
    }

    [Theory]
    [InlineData(1, 0)]          // the beach at home
    [InlineData(0, -3)]         // a bay with banks
    [InlineData(-10, -1)]       // the lake behind the town
    public void Smoothed_coasts_leave_land_dry_and_water_wet(int column, int row)
    {
        var colourAt = Square(column, row);
        var land = new CellGrid([.. Maps.Island.Shapes("land"), .. Maps.Island.Shapes("sand")], Cell);
        HashSet<bool> seen = [];
        for (int y = (int)MathF.Ceiling(row * Edge / (float)Cell); (y + 1) * Cell < (row + 1) * Edge; y++)
            for (int x = (int)MathF.Ceiling(column * Edge / (float)Cell); (x + 1) * Cell < (column + 1) * Edge; x++)
            {
                var colour = colourAt(new Vector2(x + 0.5f, y + 0.4f) * Cell);
                bool isLand = land.Has(x, y), looksWet = colour.Z > colour.X + 12;
                seen.Add(isLand);
                // the bank of the land above hangs into the water's cell
                if (isLand || !land.Has(x, y + 1)) Assert.True(isLand != looksWet, $"cell {x},{y} is {colour}");
            }
        Assert.Equal(2, seen.Count);
    }

    [Theory]
    [InlineData(0, -1)]         // roads, grass and flowers
    [InlineData(-7, -2)]        // cobbles and an inlay
    [InlineData(-10, -12)]      // a quay
    [InlineData(-11, 14)]       // where cold water runs into blue, with floes
    [InlineData(-10, 3)]        // a cliff
    public void Neighbouring_squares_agree_where_they_overlap(int column, int row)
    {
        Func<Vector2, Vector3> own = Square(column, row), east = Square(column + 1, row), north = Square(column, row + 1);
        int Differences(Func<Vector2, Vector3> other, Vector2 from, Vector2 along) =>
            Enumerable.Range(0, Edge).Select(i => from + i * along).Count(at => Vector3.Distance(own(at), other(at)) > 40);
        Assert.InRange(Differences(east, new Vector2(column + 1, row) * Edge, Vector2.UnitY), 0, 2);
        Assert.InRange(Differences(north, new Vector2(column, row + 1) * Edge, Vector2.UnitX), 0, 2);
    }

    /// <summary>Two snowy grounds meet here, and a green one is not far.</summary>
    [Fact]
    public void No_other_ground_shows_between_two()
    {
        var colourAt = Square(-12, 20);
        var green = from x in Enumerable.Range(-12 * Edge, Edge)
                    from y in Enumerable.Range(20 * Edge, Edge)
                    let colour = colourAt(new(x, y))
                    where colour.Y > colour.X + 40 && colour.Y > colour.Z + 40
                    select (x, y);
        Assert.Empty(green);
    }
}
