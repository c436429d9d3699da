/*
 * Paints pictures by name and examines their pixels, and checks the part and look tables that the
 * pictures are made from. Find tells a picture's size without its pixels, and Paint returns four
 * bytes a pixel, row by row from the top, with opacity last; the tests compute their indices from
 * that. One painter is shared by the tests, while those that need an untouched one or extra
 * drawings make their own. Tests that go through many names mostly collect the bad ones and
 * compare at the end, so one failure names them together.
 */
using Art;
using Engine;

namespace Game.Tests.Art;

public sealed class PainterTests
{
    static readonly Painter painter = MakePainter();

    /// <summary>Finds the content also for a test that runs alone and needs no painter.</summary>
    public PainterTests() => Content.FindRoots();

    /// <summary>
    /// Runs while the static field is filled, before any constructor, so it has to find the roots
    /// itself.
    /// </summary>
    static Painter MakePainter()
    {
        Content.FindRoots();
        return new(Content.Roots);
    }

    /// <summary>Some pictures of every family; always the same ones.</summary>
    static List<string> Samples(int each)
    {
        // Sorting by random numbers shuffles each family, and the fixed seed repeats the shuffle
        // as long as the painter lists its names in the same order.
        var chance = new Random(7);
        return [.. painter.Names.Where(n => n.Family != "ground").GroupBy(n => n.Family)
            .SelectMany(family => family.Select(n => n.Name).OrderBy(_ => chance.Next()).Take(each))];
    }

    [Fact]
    public void Every_family_paints_as_many_pixels_as_it_says_and_something_on_them()
    {
        // One scale shrinks and one enlarges, and neither is whole, so the sizes have to be
        // rounded in Pixels just as in Paint.
        foreach (string name in Samples(6))
            foreach (float scale in (float[])[0.5f, 1.3f])
            {
                var info = painter.Find(name)!.Value;
                var (width, height) = info.Pixels(scale);
                byte[] pixels = painter.Paint(name, scale);
                Assert.True(pixels.Length == width * height * 4, name);
                bool isNothing = info.Size.X == 8;      // names that show nothing on purpose
                Assert.True(isNothing || pixels.AsSpan().ContainsAnyExcept((byte)0), $"{name} is empty");
            }
    }

    [Fact]
    public void Painting_on_many_threads_gives_the_same_pictures()
    {
        var names = Samples(4);
        var alone = names.ToDictionary(name => name, name => painter.Paint(name, 1));
        // The reference pictures come from one thread. This painter has painted nothing yet, so
        // whatever it prepares on first use is prepared while several threads ask for it.
        var fresh = MakePainter();
        // Each name is there three times, so the same picture is asked for repeatedly and threads
        // can meet on it.
        Parallel.ForEach(names.Concat(names).Concat(names), name =>
        {
            byte[] again = fresh.Paint(name, 1);
            // the edges of letters may differ by a shade, depending on which size was asked for first
            Assert.True(again.AsSpan().SequenceEqual(alone[name]) || alone[name].Zip(again, (a, b) => Math.Abs(a - b)).Max() < 16, name);
        });
    }

    [Theory]
    [InlineData("4001_icon")]
    [InlineData("4008_icon")]      // a short hull
    [InlineData("pig001_icon")]
    public void Icons_of_boats_and_pigs_leave_no_wide_margins(string name)
    {
        var (width, height) = painter.Find(name)!.Value.Pixels(1);
        byte[] pixels = painter.Paint(name, 1);
        // Indices run row by row, so the first and last inked pixel also give the top and bottom
        // row; their distance divided by the width is the height, give or take one.
        var inked = Enumerable.Range(0, width * height).Where(i => pixels[i * 4 + 3] > 0).ToList();
        int across = inked.Max(i => i % width) - inked.Min(i => i % width), down = (inked[^1] - inked[0]) / width;
        // An extent is last minus first, so width - 2 leaves one empty line of pixels and width -
        // 8 leaves seven, both sides together. The height is held against the width as well, as
        // icons are taken to be square.
        Assert.InRange(Math.Max(across, down), width - 8, width - 2);
        // The shorter extent has to fill more than half, which a boat with a short hull could
        // miss.
        Assert.True(Math.Min(across, down) > width / 2);
    }

    [Theory]
    [InlineData("people", "u")]      // faces end at the lower edge
    [InlineData("fish", "")]
    [InlineData("boats", "")]
    [InlineData("rods", "")]
    [InlineData("items", "")]
    public void Nobody_is_cut_off_by_the_edge_of_a_picture(string family, string except)
    {
        // The drawings in items/ are frames and backdrops, which fill their pictures.
        var names =
            from picture in painter.Names
            where picture.Family == family && !picture.Name.StartsWith("items/") && (except == "" || !picture.Name.EndsWith(except))
            select picture.Name;
        // Painting is the slow part, so it is spread over threads; sorting afterwards makes the
        // message the same on each run.
        string[] cutOff = [.. names.AsParallel().Where(IsCutOff).Order()];
        Assert.True(cutOff is [], string.Join(' ', cutOff));
    }

    static bool IsCutOff(string name)
    {
        // Soft shadows and smoothed outlines below this opacity may touch the edge.
        const byte solid = 200;
        var (width, height) = painter.Find(name)!.Value.Pixels(1);
        byte[] pixels = painter.Paint(name, 1);
        // The fourth byte of a pixel is its opacity.
        bool IsSolid(int x, int y) => pixels[(y * width + x) * 4 + 3] >= solid;
        return Enumerable.Range(0, width).Any(x => IsSolid(x, 0) || IsSolid(x, height - 1))
            || Enumerable.Range(0, height).Any(y => IsSolid(0, y) || IsSolid(width - 1, y));
    }

    [Fact]
    public void On_the_map_no_outfit_is_so_wide_that_it_hides_others()
    {
        // The size from Find is compared first, as it costs no painting; only pictures wider than
        // this are painted and measured. Person 5001 wears each outfit, and the last letter of the
        // name, the pose, is cut off, so an outfit is reported once however many of its poses are
        // too wide.
        const int widest = 150;
        // A picture leaves as much room on one side as on the other, so of a wide one only the painted part counts.
        var tooWide =
            from picture in painter.Names
            where picture.Family == "people" && char.IsAsciiDigit(picture.Name[0])
            let name = "5001:" + picture.Name
            where painter.Find(name)!.Value.Size.X > widest && PaintedSize(name).Width > widest
            group name by name[..^1] into poses
            select poses.Key;
        Assert.Equal("", string.Join(' ', tooWide));
    }

    /// <summary>
    /// Compares the same outfit on foot and in a boat. If a companion stays ashore, the boat
    /// picture is more than 10 pixels smaller in width or height; if the extra is part of the
    /// clothes, it is not.
    /// </summary>
    [Theory]
    [InlineData("5193", true)]       // a horse
    [InlineData("5237", true)]       // a duck on a lead
    [InlineData("5185", true)]       // a ball under his feet
    [InlineData("5011", false)]      // the lining of his coat
    public void Who_comes_along_on_foot_stays_ashore(string outfit, bool isAlone)
    {
        // Two poses are checked, and both have to agree with the expectation.
        foreach (char facing in "dg")
        {
            var (onFoot, inBoat) = (PaintedSize($"5001:{outfit}{facing}"), PaintedSize($"5001@boat:{outfit}{facing}"));
            Assert.Equal(isAlone, inBoat.Width + 10 < onFoot.Width || inBoat.Height + 10 < onFoot.Height);
        }
    }

    [Fact]
    public void On_the_map_no_costume_is_much_larger_than_the_pig()
    {
        // Measured on the painted part, so empty margins do not count. A costume fails if either
        // side is too large, and the message gives its size.
        const int widest = 100, highest = 90;
        var tooLarge =
            from picture in painter.Names
            where picture.Name.StartsWith("pig") && !picture.Name.EndsWith('u')      // that one is a face
            let size = PaintedSize(picture.Name)
            where size.Width > widest || size.Height > highest
            select $"{picture.Name} {size}";
        Assert.Equal("", string.Join(", ", tooLarge));
    }

    /// <summary>
    /// Extent of the clearly visible part, as last minus first: paint from column 10 to column 60
    /// gives 50. The height is taken from the first and last index and can be off by one. A picture
    /// with nothing visible throws, as there is no largest column to find.
    /// </summary>
    static (int Width, int Height) PaintedSize(string name)
    {
        const byte visible = 100;
        int width = painter.Find(name)!.Value.Pixels(1).Width;
        byte[] pixels = painter.Paint(name, 1);
        var painted = Enumerable.Range(0, pixels.Length / 4).Where(i => pixels[i * 4 + 3] > visible).ToList();
        return (painted.Max(i => i % width) - painted.Min(i => i % width), (painted[^1] - painted[0]) / width);
    }

    [Theory]
    [InlineData("4001_a", "4001_d")]                // a name on the hull
    [InlineData("4065_d", "4065_a")]                // two boards with digits
    [InlineData("5001:5045a", "5001:5045j")]        // digits round the necks of cats
    [InlineData("5001:5993v", "5001:5993y")]        // a question mark
    [InlineData("3023_a", "3023_e")]                // a word on an ornament
    [InlineData("3023_d", "3023_f")]
    public void What_is_written_is_not_mirrored_with_its_picture(string left, string right)
    {
        // A pixel counts as different if one of its four bytes is off by more than 60, which
        // passes over smoothed edges; more than 20 such pixels are needed to show that the writing
        // was turned back.
        const int visible = 60, most = 20;
        // The width of the left picture serves for both, so the two must be of the same size.
        int width = painter.Find(left)!.Value.Pixels(1).Width;
        byte[] pixels = painter.Paint(left, 1), others = painter.Paint(right, 1);
        int different = Enumerable.Range(0, pixels.Length / 4).Count(i =>
        {
            // Same row, column counted from the other end: with a width of 10, pixel 23 is row 2,
            // column 3, and its partner is 20 + 9 - 3 = 26.
            int mirrored = i - i % width + width - 1 - i % width;
            return Enumerable.Range(0, 4).Any(part => Math.Abs(pixels[i * 4 + part] - others[mirrored * 4 + part]) > visible);
        });
        Assert.True(different > most, $"{right} is {left} in a mirror, but for {different} points");
    }

    [Theory]
    [InlineData("people")]
    [InlineData("outfits")]
    public void Every_part_that_a_persons_row_names_is_drawn_somewhere(string looks)
    {
        // The parts and looks are read from the last content root, not from one put in front of
        // it.
        string art = Path.Combine(Content.Roots[^1], "art");
        Part Parts(string name) => Part.Read(Path.Combine(art, "parts", name + ".json"));
        var (people, items) = (Parts("people"), Parts("items"));
        string[][] rows = [.. File.ReadLines(Path.Combine(art, "looks", looks + ".tsv")).Select(line => line.Split('\t'))];
        // From the column of the table to the group of parts that its words are looked up in.
        // Columns that are missing here are not checked, so a new kind of part needs an entry.
        Dictionary<string, string> groups = new()
        {
            ["hair"] = "hair", ["eyes"] = "eyes", ["mouth"] = "mouths", ["brow"] = "brows", ["beard"] = "beards", ["glasses"] = "glasses", ["hat"] = "hats",
            ["top"] = "tops", ["bottom"] = "bottoms", ["accessory"] = "accessories", ["hold"] = "held", ["marks"] = "marks",
        };

        // A cell may hold several styles joined by " + ", and the first word of each names the
        // part. After "perch" or "pin" the second word may name an item instead, and in "hold" the
        // first word may. So "cap + pin star" under "hat" needs a hat "cap", and either a hat
        // "pin" or an item "star".
        Assert.Empty(
            from row in rows[1..]
            from cell in rows[0].Zip(row)
            where groups.ContainsKey(cell.First) && cell.Second is not ("" or "span")
            from words in cell.Second.Split(" + ").Select(style => style.Split(' '))
            let item = words[0] is "perch" or "pin" ? words[1] : cell.First == "hold" ? words[0] : ""
            where !people[groups[cell.First], words[0]].Exists && !items[item].Exists
            select $"{row[0]}: {words[0]}");
        // A held thing need not name an arm, but one that it names has to be drawn.
        Assert.Empty(
            from thing in people["held"].Names
            let arm = people["held", thing]["arm"]
            where arm.Exists && !people["arms", arm.Text].Exists
            select $"{thing}: {arm.Text}");
    }

    [Fact]
    public void Every_fish_has_a_body_that_swims_and_a_place_on_it_for_each_of_its_marks()
    {
        string art = Path.Combine(Content.Roots[^1], "art");
        var sea = Part.Read(Path.Combine(art, "parts", "sea.json"));
        foreach (string line in File.ReadLines(Path.Combine(art, "looks", "fish.tsv")).Skip(1))
        {
            string[] cells = line.Split('\t');
            // Columns are read by position: the name first, the body third, the marks sixth. A
            // fish without marks gives an empty list and passes the last check.
            var (name, body, marks) = (cells[0], sea["bodies", cells[2]], cells[5].Split(", ", StringSplitOptions.RemoveEmptyEntries));
            Assert.True(body.Exists, $"{name} has no body");
            // A body is either a list of drawings, of which the first is examined, or a single one
            // made of pieces.
            var pieces = body.List.Count > 0 ? body.List[0].Pieces : body.Pieces;
            // A list counts as movement in itself; a single drawing needs at least one piece with
            // a move.
            Assert.True(body.List.Count > 0 || pieces.Any(piece => piece.Move.Length > 0), $"{name} does not move");
            // A piece of kind Use carries in its Colour the name of an entry among the marks, and
            // that entry holds what can be put in this place.
            var places = pieces.Where(piece => piece.Kind == PieceKind.Use).Select(piece => sea["marks", piece.Colour]).ToList();
            // Only the first word of a mark is its name, and one place that knows it is enough.
            foreach (string mark in marks) Assert.True(places.Any(place => place[mark.Split(' ')[0]].Exists), $"{name} has no place for {mark}");
        }
    }

    [Fact]
    public void A_drawing_of_the_same_name_wins_over_the_family()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(folder, "art"));
        File.WriteAllText(Path.Combine(folder, "art", "マアジa.svg"), """
            <svg xmlns="http://www.w3.org/2000/svg" width="10" height="20" data-pivot="5 15"><rect width="10" height="20" fill="#FF0000"/></svg>
            """);
        // The earlier root wins, so the folder has to come before the usual ones.
        var special = new Painter([folder, .. Content.Roots]);

        var info = special.Find("マアジa")!.Value;
        // The pivot is given from the top in the file but as a share from the bottom here: (20 -
        // 15) / 20 = 0.25.
        Assert.Equal((10, 20, 0.25f), (info.Size.X, info.Size.Y, info.Pivot.Y));
        Assert.Equal([255, 0, 0, 255], special.Paint("マアジa", 1)[..4]);
        // The b picture has no drawing in the folder and still comes from the family.
        Assert.NotEqual(info.Size, special.Find("マアジb")!.Value.Size);
    }

    [Theory]
    [InlineData("village-house-4")]
    [InlineData("village-house-5")]     // its wall is nearly as blue as its glass
    [InlineData("snowy/city-block-3")]
    [InlineData("prop/town-shop")]
    [InlineData("prop/machiya")]       // it has paper windows
    public void At_night_the_windows_of_a_house_are_lit_and_its_walls_are_not(string house)
    {
        byte[] lit = painter.Paint("lit/" + house, 1), whole = painter.Paint(house, 1);
        // Counts pixels of high opacity. The count is returned as a float, because dividing two
        // whole numbers would give 0 for each share below one.
        static float Opaque(byte[] pixels) => pixels.Where((value, i) => i % 4 == 3 && value > 200).Count();
        // Less than a hundredth would mean that no window was found, more than 15 hundredths that
        // walls are lit as well.
        Assert.InRange(Opaque(lit) / Opaque(whole), 0.01f, 0.15f);
    }

    [Fact]
    public void Outfits_are_shown_by_somebody_of_their_own_and_keep_the_face_of_whoever_wears_them()
    {
        string[] names = ["5123g", "5001:5123g", "5004:5123g", "2045:5123g"];
        // Four wearers must give four different pictures. Arrays are compared by reference, so the
        // bytes are turned into text for Distinct.
        Assert.Equal(names.Length, names.Select(name => Convert.ToHexString(painter.Paint(name, 1))).Distinct().Count());
        Assert.Null(painter.Find("5123z"));
    }

    [Fact]
    public void What_a_drawing_cannot_use_is_named_with_its_file()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(folder, "art"));
        File.WriteAllText(Path.Combine(folder, "art", "odd.svg"), """<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><text>hm</text></svg>""");
        File.WriteAllText(Path.Combine(folder, "art", "bare.svg"), """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"/>""");
        var odd = new Painter([folder, .. Content.Roots]);
        // A bad element is noticed only when the drawing is painted, but a missing width and
        // height already when it is looked up, since Find has to give the size.
        Assert.Contains("odd.svg", Assert.Throws<FormatException>(() => odd.Paint("odd", 1)).Message);
        Assert.Contains("bare.svg", Assert.Throws<FormatException>(() => odd.Find("bare")).Message);
    }

    [Fact]
    public void A_mistake_in_a_part_or_in_a_row_of_looks_costs_only_itself()
    {
        string folder = Directory.CreateTempSubdirectory().FullName, parts = Path.Combine(folder, "parts.json"), looks = Path.Combine(folder, "looks.tsv");
        File.WriteAllText(parts, """
            {
             "hat":[{"k":"prat","c":"x","d":"M0 0"}, {"k":"part","d":"M0 0"}, {"k":"flat","c":"a","d":"M0 0"}],
             "shoe":[{"k":"line","c":"b"}]
            }
            """);
        File.WriteAllText(looks, "name\tcolours\nhat\t#FF0000\nshoe\t#FF00\nhat\t#0000FF\n");

        var read = Part.Read(parts);
        // Of the three pieces of the hat only the last is kept, while the line of the shoe stays
        // although it has no path.
        Assert.Equal(("a", "b"), (Assert.Single(read["hat"].Pieces).Colour, Assert.Single(read["shoe"].Pieces).Colour));
        // The second row for "hat" is dropped and the first stays. The short colour passes here,
        // as the table hands out its cells as text.
        Assert.Equal(["#FF0000", "#FF00"], Table.Read(looks).By(row => row["name"]!).Values.Select(row => row["colours"]!));
    }
}
