/*
 * Reads a small SVG map from a temporary content root and checks what becomes of it: cells of a
 * tilemap, named areas and single things. The drawing's point 5,10 becomes the middle of the
 * world, a unit becomes 64, and up is positive, so heights turn round against the SVG. Filling the
 * tilemap a second time replaces what it held.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class MapTests : Stage
{
    const string Drawing = """
        <svg xmlns="http://www.w3.org/2000/svg" data-room="7">
          <g id="land" fill-rule="evenodd"><path d="M0 0L10 0L10 10L0 10ZM4 4L6 4L6 6L4 6Z"/></g>
          <g id="areas"><g id="area-3"><path d="M0 0L5 0L5 10L0 10Z"/></g><g id="area-12"><path d="M5 0L10 0L10 10L5 10Z"/></g></g>
          <g id="things"><rect data-kind="house" data-solid="2 1" x="1" y="1" width="2" height="1"/><circle data-kind="tree" cx="8.5" cy="8.5" r=".5"/></g>
        </svg>
        """;

    [Fact]
    public void Cells_are_filled_where_their_centre_lies_inside_and_holes_stay_free()
    {
        string root = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(root, "maps"));
        File.WriteAllText(Path.Combine(root, "maps", "test.svg"), Drawing);
        Content.AddRoot(root);
        var drawing = MapDrawing.Load("test", 64, new(5, 10))!;
        var land = new GameObject().Add<Tilemap>();
        land.Fill(drawing, "land");

        Assert.Equal("7", drawing["room"]);
        // Ten by ten cells less the hole of two by two.
        Assert.Equal(96, land.Cells().Count());
        // The lowest row comes first: (0.5 - 5) × 64 = -288 and (10 - 9.5) × 64 = 32.
        Assert.Equal(new Vector2(-288, 32), land.Cells().First());
        Assert.True(land.Has(new(-1, 1)));
        // 300 / 64 is about 4.7 units up, so 5.3 in the drawing, within the hole from 4 to 6.
        Assert.False(land.Has(new(-1, 300)));               // the pond
        Assert.False(land.Has(new(-1, -1)));
        Assert.Equal(new Vector2(-32, 32), land.Centre(new(-1, 1)));

        land.Fill(drawing, "areas");
        Assert.Equal(("3", "12", null), (land.Name(new(-1, 1)), land.Name(new(1, 1)), land.Name(new(1, -1))));

        var things = drawing.Things("things");
        // At is the middle of the rectangle, 2,1.5 in the drawing: (2 - 5) × 64 = -192 and (10 -
        // 1.5) × 64 = 544.
        Assert.Equal((new Vector2(-192, 544), new Vector2(128, 64), "2 1"), (things[0].At, things[0].Size, things[0]["solid"]));
        Assert.True(things[1].IsRound);
    }
}
