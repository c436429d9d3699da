using SkiaSharp;

namespace Art;

/// <summary>
/// Draws a person on a canvas of 112 × 128, soles at 108. Facings are D (towards the viewer), U (from behind) and
/// L (left); frames are 0 standing, 1 and 2 the steps, S seated, F fighting a fish.
/// </summary>
sealed class PersonPainter(Part parts, Templates templates)
{
    public const float Width = 112, Height = 128;

    /// <summary>Where the animals and things stand that come along with somebody on foot. They are not in his boat, on his bench or at his fish.</summary>
    const string Beside = "beside";

    /// <summary>Where things stand that only belong to the picture of an outfit in a list, like a window.</summary>
    const string Setting = "setting";

    /// <summary>Where the part of such a setting stands that hides some of the person, like the bush he is in.</summary>
    const string Foreground = "foreground";

    static readonly SKPoint Soles = new(56, 108), Neck = new(56, 60);

    /// <summary>A person in one pose. Tall hats and what is carried enlarge the canvas on both sides, so its middle stays.</summary>
    public Picture Body(Person person, string facing, string frame, bool mirrored = false)
    {
        var size = new Lazy<SKSize>(() =>
        {
            var box = Measured(person, facing, frame);
            float extra = MathF.Ceiling(MathF.Max(0, MathF.Max(-box.Top, box.Bottom - Height)));
            float side = MathF.Ceiling(MathF.Max(0, MathF.Max(-box.Left, box.Right - Width)));
            return new(Width + 2 * side, Height + 2 * extra);
        });
        return new(size, canvas =>
        {
            canvas.Translate((size.Value.Width - Width) / 2, (size.Value.Height - Height) / 2);
            if (mirrored) canvas.Concat(Shapes.Mirror(Width));
            using var sketch = new Sketch();
            new Figure(parts, templates, person, facing, frame, sketch) { IsMirrored = mirrored }.Add();
            sketch.Draw(canvas);
        });
    }

    /// <summary>Somebody from the front without the room that a standing picture leaves, to fill a cell of a list.</summary>
    public Picture Icon(Person person, string frame)
    {
        var box = Measured(person, "D", frame);
        return new(MathF.Ceiling(box.Width), MathF.Ceiling(box.Height), canvas =>
        {
            canvas.Translate(-box.Left, -box.Top);
            using var sketch = new Sketch();
            new Figure(parts, templates, person, "D", frame, sketch).Add();
            sketch.Draw(canvas);
        });
    }

    /// <summary>The space that a pose takes, with its outline.</summary>
    SKRect Measured(Person person, string facing, string frame)
    {
        const float outline = 4;
        using var sketch = new Sketch { OnlyMeasures = true };
        new Figure(parts, templates, person, facing, frame, sketch).Add();
        var box = sketch.Bounds;
        box.Inflate(outline, outline);
        return box;
    }

    /// <summary>
    /// The face in conversations: larger, with lines that grow less. Hats and hair that would be cut off push it aside, or make it smaller.
    /// What is carried on the back or round the waist is not there, and a wide skirt ends at the edge.
    /// </summary>
    public Picture Face(Person person) => new(152, 156, canvas =>
    {
        const float full = 2.15f, edge = 2, width = 152 - 2 * edge;
        using var sketch = new Sketch { Outline = 2.9f / full, Contour = 1.9f / full, ShadeDepth = 2.4f * 1.9f / full, ThinLines = 1.4f / full };
        var marks = person.Marks.Where(mark =>
            parts["marks", mark.Template]["on"].Text is not (Setting or Foreground or Beside or "behind" or "back" or "waist"));
        new Figure(parts, templates, person with { Hold = null, Marks = [.. marks] }, "D", "0", sketch).Add();
        using var head = new Sketch();
        new Figure(parts, templates, person, "D", "0", head).AddHead();

        var box = head.Bounds;
        float zoom = MathF.Min(full, width / (box.Width + 2 * sketch.Outline));
        zoom = MathF.Min(zoom, 152 / (Neck.Y + 6 + parts["bodyTypes", person.Body]["headDown"].Number - box.Top));      // the chin shows
        float left = (box.Left - sketch.Outline) * zoom, right = (box.Right + sketch.Outline) * zoom;
        float eyes = 40 + parts["bodyTypes", person.Body]["headDown"].Number;
        float x = Math.Clamp(76 - Soles.X * zoom, edge - left, MathF.Max(edge - left, edge + width - right));
        float y = MathF.Max(85 - eyes * zoom, edge - (box.Top - sketch.Outline) * zoom);
        canvas.ClipRect(new(0, 0, 152, 156));      // also where it is part of a larger picture
        canvas.Translate(x, y);
        canvas.Scale(zoom);
        sketch.Draw(canvas);
    })
    { Pivot = new(76, 156) };

    /// <summary>One person in one pose, put together from back to front.</summary>
    sealed class Figure
    {
        readonly Part parts, pose, build, top;
        readonly Templates templates;
        readonly Person person;
        readonly string facing;
        readonly bool seated, fighting;
        readonly Sketch sketch;
        readonly Colours colours, clothes;
        readonly SKMatrix body, head;
        readonly float bob, limb;

        /// <summary>The finished picture is mirrored.</summary>
        public bool IsMirrored { get; init; }

        /// <summary>What the hat leaves of the hair: 0 all, 1 a flat front, 2 the front only, 3 nothing.</summary>
        readonly int covered;

        public Figure(Part parts, Templates templates, Person person, string facing, string frame, Sketch sketch)
        {
            (this.parts, this.templates, this.facing, this.sketch) = (parts, templates, facing, sketch);
            this.person = person = person.IsOnShow ? person : LeavingRoom(person);
            (seated, fighting) = (frame == "S", frame == "F");
            pose = parts["joints", facing][frame];
            build = parts["bodyTypes", person.Body];
            top = parts["tops", person.Top.Template];
            limb = build["limb"].Number;
            bob = seated && person.Body == "child" ? 9 : pose["bob"].Number;
            float scale = build["headScale"].Number, lean = person.Body == "old" && facing == "L" ? -2 : 0;
            body = Shapes.Scale(build["kx"].Number, build["ky"].Number, Soles, 0, bob * build["ky"].Number);
            head = Shapes.Scale(scale, scale, Neck, lean, build["headDown"].Number + bob);
            covered = person.Hat is { } hat ? (int)parts["hats", hat.Template]["coversHair"].Number : 0;

            colours = new Colours("skin") { ["skin"] = person.Skin };
            colours.Set("cheek", "#FF8F8A");
            colours.Set("hair", person.Hair.Colour(0));
            colours.Set("ribbon", person.Hair.Colour(1) ?? "#F4695B");
            colours.Set("bottom", person.Bottom.Colour(0) ?? "#3B5B92");
            colours["hairDark"] = Colours.Mix(colours["hair"]!.Value, Colours.Ink, 0.42f);
            colours["brow"] = Colours.Mix(colours["hair"]!.Value, Colours.Ink, 0.35f);
            clothes = colours.With("#FFFFFF", "#FFFFFF", "#FFD95A").With(person.Top.Colours);
        }

        /// <summary>
        /// The same person with less around him: a mark or held thing that only a list has room for names the one that replaces it "onMap",
        /// in the same colours, or "" for none. In a boat he is also without what stays ashore.
        /// </summary>
        Person LeavingRoom(Person person)
        {
            return person with { Hold = Small("held", person.Hold), Marks = [.. person.Marks.Select(mark => Small("marks", mark)).OfType<Style>()] };

            Style? Small(string group, Style? worn)
            {
                if (worn is not { } thing) return null;
                if (parts[group, thing.Template]["onMap"] is { Exists: true } small) thing = thing with { Template = small.Text };
                return thing.Template == "" || person.IsInBoat && StaysAshore(parts[group, thing.Template]) ? null : thing;
            }

            // "afloat" says it where it is otherwise than for others in the same place
            bool StaysAshore(Part drawn) => drawn["afloat"] is { Exists: true } told ? told.Number == 0 : drawn["on"].Text == Beside;
        }

        public void Add()
        {
            var hair = parts["hair", person.Hair.Template];
            var bottom = parts["bottoms", person.Bottom.Template];

            Marks("behind", body);
            if (person.IsOnShow) Marks(Setting, body);
            if (!seated && !fighting) Marks(Beside, body);
            sketch.Stance = Stance;
            Carried("behind");
            if (facing != "U") Marks("back", body);
            else if (ShownInHand is { } hidden) Hold(hidden);
            if (facing == "D")
            {
                if (covered < 2) sketch.Add(hair[facing, "back"], colours, head);
                Accessory("behind");
            }
            if (facing == "L") Arms(BehindBody);
            if (facing != "D" || !seated) Legs();
            if (facing != "L") Arms(BehindBody);

            sketch.Add(bottom[facing], colours.With("bottom"), body);
            sketch.Part(Shapes.Moved(parts["torso"][facing].Path, body), clothes["a"]!.Value);
            Dress(top, person.Top, clothes, body);

            if (facing == "L") Accessory("behind");
            Accessory("front");
            Marks("body", body);
            Marks("waist", body);
            if (facing == "D" && seated && !HasLongSkirt) Legs();
            if (facing == "D") Borrowed(Pin, body.PreConcat(Shapes.Place(55, 64, 0.15f)));
            if (facing == "U") Marks("back", body);
            Carried("front");
            Arms(BeforeBody);
            if (facing == "L" && ShownInHand is { } aside) Hold(aside);
            AddHead();
            Arms(BeforeHead);
            Carried("over");
            if (facing == "D" && ShownInHand is { } thing) Hold(thing);
            if (HoldsInFront) Fingers();
            sketch.Stance = SKMatrix.Identity;
            if (person.IsOnShow) Marks(Foreground, body);
        }

        /// <summary>How somebody bows, leans or lies in a list: a mark's "stance" has degrees, and x and y of where his soles are then.</summary>
        SKMatrix Stance
        {
            get
            {
                var stances = person.Marks.Select(mark => parts["marks", mark.Template]["stance"].Numbers);
                if (!person.IsOnShow || facing != "D" || stances.FirstOrDefault(n => n.Length > 0) is not [var degrees, var x, var y]) return SKMatrix.Identity;
                return Shapes.Place(x, y).PreConcat(SKMatrix.CreateRotationDegrees(degrees)).PreConcat(Shapes.Place(-Soles.X, -Soles.Y));
            }
        }

        public void AddHead()
        {
            Head(parts["hair", person.Hair.Template]);
            if (fighting && facing != "U" && person.Hat is { } sheet && parts["hats", sheet.Template]["coversHands"].Number == 1) HandsUnder(sheet);
            if (person.IsHushed && facing != "U") HandsOnMouth();
            Marks("head", head);
            Borrowed(Perch, head.PreConcat(Shapes.Place(41, PerchY, 0.33f)));
        }

        /// <summary>Adds a piece of clothing as it looks from here, or as it looks from "all" sides.</summary>
        void Dress(Part drawn, Style worn, Colours dyed, SKMatrix place, string? side = null) =>
            AddWithMotifs(drawn[side ?? facing] is { Exists: true } own ? own : drawn["all"], worn, dyed, place);

        /// <summary>
        /// Adds pieces. Where they have a `use`, a motif goes in, at x, y, scale and degrees: the one named there, or for "motif"
        /// the one that the row names first.
        /// </summary>
        void AddWithMotifs(Part drawn, Style named, Colours dyed, SKMatrix place)
        {
            foreach (var piece in drawn.Pieces)
            {
                if (piece is not { Kind: PieceKind.Use, At: [var x, var y, var scale, .. var turned] })
                {
                    sketch.Add(piece, dyed, place);
                    continue;
                }
                var motif = piece.Colour == "motif" ? new Style(named.Colours[0], named.Colours[1..]) : Style.Parse(piece.Colour);
                var spot = place.PreConcat(Shapes.Place(x, y, scale));
                if (turned is [var degrees]) spot = spot.PreConcat(SKMatrix.CreateRotationDegrees(degrees));
                AddWithMotifs(parts["motifs", motif.Template], motif, dyed.With(motif.Colours), spot);
            }
        }

        /// <summary>What the clothes leave of the legs: 0 all, 1 the feet of who sits, as under a long skirt, 2 nothing, as in a barrel.</summary>
        int CoveredLegs => person.Marks.Select(mark => parts["marks", mark.Template]).Append(top).Max(worn => (int)worn["coversLegs"].Number);

        bool HasLongSkirt => CoveredLegs > 0;

        /// <summary>Marks that name an item: it sits on the head, or is pinned to the chest.</summary>
        const string Perch = "perch", Pin = "pin";
        const float PerchY = -7;

        IEnumerable<Style> MarksOn(string where) => person.Marks.Where(mark => parts["marks", mark.Template]["on"] is { Exists: true } on && on.Text == where);

        void Marks(string where, SKMatrix place, string? side = null)
        {
            foreach (var mark in MarksOn(where))
            {
                var (drawn, dyed) = (parts["marks", mark.Template], colours.With(mark.Colours));
                Dress(drawn, mark, dyed, place, side);
                sketch.AddWriting(drawn["writing"], dyed, place, IsMirrored ? Shapes.Mirror() : SKMatrix.Identity);
            }
        }

        void Borrowed(string how, SKMatrix place)
        {
            foreach (var mark in person.Marks.Where(mark => mark.Template == how)) templates.Add(sketch, new(mark.Colours[0], mark.Colours[1..]), place);
        }

        void Accessory(string side)
        {
            if (person.Accessory is { } worn)
                sketch.Add(parts["accessories", worn.Template][facing, side], colours.With("#F4695B", "#FFFFFF").With(worn.Colours), body);
        }

        void Head(Part hair)
        {
            if (facing != "L") sketch.Add(parts["ears"][facing], colours, head);
            if (facing != "D" && covered < 2) sketch.Add(hair[facing, "back"], colours, head);
            sketch.Part(Shapes.Moved(parts["head"][facing].Path, head), person.Skin, warm: true);
            if (facing != "U") Face();
            if (covered < 3)
            {
                string front = covered == 2 ? "neat" : covered == 1 && hair["underHat"].Exists ? hair["underHat"].Text : person.Hair.Template;
                sketch.Add(parts["hair", front][facing, "front"], colours, head);
            }
            if (facing == "L" && covered < 2 && hair["earInSideView"].Number == 1) sketch.Add(parts["ears"][facing], colours, head);
            if (person.Glasses is { } glasses && facing != "U")
                sketch.Add(parts["glasses", glasses.Template][facing], colours.With("#FFD95A").With(glasses.Colours), head);
            if (person.Hat is { } hat) Dress(parts["hats", hat.Template], hat, colours.With("#F4695B", "#FFFFFF").With(hat.Colours), head);
        }

        void Face()
        {
            if (person.Glasses is { } glasses) sketch.Add(parts["glasses", glasses.Template]["lenses", facing], colours, head);
            sketch.Add(parts["eyes", person.Eyes][facing], colours, head);
            sketch.Add(parts["mouths", person.Mouth][facing], colours, head);
            if (person.Brow is { } brow) sketch.Add(parts["brows", brow][facing], colours, head);
            if (person.Body == "old") sketch.Add(parts["wrinkles"][facing], colours, head);
            if (person.Beard is { } beard) sketch.Add(parts["beards", beard][facing], colours, head);
        }

        void Legs()
        {
            if (CoveredLegs == 2) return;
            var still = person.Marks.Select(mark => parts["marks", mark.Template]["legs", facing]).FirstOrDefault(held => held.Exists);
            var legs = (still is null || seated || fighting ? pose["legs"] : still).List;      // a dancer on foot keeps one leg up
            var right = facing switch
            {
                "D" => legs.MinBy(leg => leg["hip"].Point.X),
                "U" => legs.MaxBy(leg => leg["hip"].Point.X),
                _ => legs[0],
            };
            foreach (var leg in legs)
                Leg(Joint(leg["hip"], bob), Joint(leg["foot"], seated ? bob : 0), leg == right ? person.Shoes : person.LeftShoe ?? person.Shoes);
        }

        void Leg(SKPoint hip, SKPoint foot, Style shoe)
        {
            float width = 9 * limb;
            var ankle = new SKPoint(foot.X, foot.Y - 1);
            string cover = parts["bottoms", person.Bottom.Template]["legs"].Text;
            var cloth = colours["bottom"]!.Value;
            if (cover == "long") sketch.Limb(Shapes.Line(hip, ankle), width + 0.8f, cloth);
            else sketch.Limb(Shapes.Line(hip, ankle), width, person.Skin, warm: true);
            if (cover == "short") sketch.Limb(Shapes.Line(hip, Shapes.Between(hip, foot, seated ? 0.55f : 0.42f)), width + 2.4f, cloth, flatEnds: !seated);
            Shoe(foot, width, shoe);
        }

        void Shoe(SKPoint foot, float legWidth, Style shoe)
        {
            SKPath Sole(float down = 0) => (facing, seated) switch
            {
                ("D", true) => Shapes.Ellipse(foot.X, foot.Y + 6.5f + down, 6.2f * limb, 6),
                ("L", true) => Shapes.Ellipse(foot.X - 3, foot.Y + 3.5f + down, 4.6f, 6.4f),
                ("L", false) => Shapes.Ellipse(foot.X - 2, foot.Y + 0.6f + down, 6.9f * limb, 4.1f),
                _ => Shapes.Ellipse(foot.X, foot.Y + (facing == "D" ? 0.4f : -0.2f) + down, 6 * limb, 4.5f),
            };
            if (shoe.Template == "bare")
            {
                sketch.Part(Sole(), person.Skin, warm: true);
                return;
            }
            var leather = colours[shoe.Colour(0) ?? "#8A5630"]!.Value;
            if (shoe.Template == "boot")
                sketch.Limb(Shapes.Line(new(foot.X, foot.Y - 6), new(foot.X, foot.Y - 1)), legWidth + 1.6f, leather, flatEnds: true);
            sketch.Part(Sole(), leather);
            if (shoe.Template == "sneaker") sketch.Inside(Sole(5.2f), SKColors.White);
        }

        /// <summary>In place of a thing to hold: both hands out, to show how large a fish was.</summary>
        const string Span = "span";

        bool SpreadsArms => person.Hold?.Template == Span && facing != "L" && !seated && !fighting;

        /// <summary>The values of "over" of an arm.</summary>
        const int BehindBody = 0, BeforeBody = 1, BeforeHead = 2;

        void Arms(int layer)
        {
            if (person.IsHushed && facing != "U") return;
            var arms = SpreadsArms ? [parts["joints", facing]["1"]["arms"].List[1], parts["joints", facing]["2"]["arms"].List[1]] : pose["arms"].List;
            foreach (var arm in arms.Select(arm => (arm == HoldingArm ? StillArm : OtherStillArm) is { Exists: true } still ? still : arm))
            {
                if (arm["over"].Number != layer) continue;
                var hand = Joint(arm["hand"], bob);
                Arm(Joint(arm["shoulder"], bob), Joint(arm["elbow"], bob), hand);
                Marks("hands", Shapes.Place(hand.X, hand.Y), side: "D");
            }
        }

        /// <summary>What hangs over the hands bulges where they hold the rod.</summary>
        void HandsUnder(Style sheet)
        {
            foreach (var hand in pose["arms"].List.Select(arm => Joint(arm["hand"], bob)))
                sketch.Part(Shapes.Ellipse(hand.X, hand.Y, 6, 5.4f), colours[sheet.Colour(0) ?? "#FFFFFF"]!.Value);
        }

        void HandsOnMouth()
        {
            var mouth = head.MapPoint(facing == "D" ? 56 : 42, 54);
            foreach (float side in (float[])[1, -1])
                Arm(new(56 + 9.5f * side, mouth.Y + 11), new(56 + 15 * side, mouth.Y + 8), new(mouth.X + 4 * side, mouth.Y));
        }

        void Arm(SKPoint shoulder, SKPoint elbow, SKPoint hand)
        {
            float width = 7.2f * limb;
            sketch.Limb(Shapes.Curve(shoulder, elbow, hand), width, person.Skin, warm: true);
            string sleeve = top["sleeve"].Text;
            if (sleeve == "none") return;

            // the first part of the same curve
            float reach = sleeve == "short" ? 0.5f : 0.86f;
            var bend = Shapes.Between(shoulder, elbow, reach);
            var cuff = Shapes.Between(bend, Shapes.Between(elbow, hand, reach), reach);
            sketch.Limb(Shapes.Curve(shoulder, bend, cuff), width + (sleeve == "short" ? 2.2f : 1.6f), clothes[top["sleeveColour"].Text]!.Value);
        }

        /// <summary>Who sits, or holds a rod with a fish on it, has put other things away.</summary>
        Style? ShownInHand => person.Hold is { Template: not Span } thing && !seated && !fighting ? thing : null;

        /// <summary>The right arm.</summary>
        Part HoldingArm => facing switch
        {
            "D" => pose["arms"].List.MinBy(arm => arm["hand"].Point.X)!,
            "U" => pose["arms"].List.MaxBy(arm => arm["hand"].Point.X)!,
            _ => pose["arms"].List[1],
        };

        SKPoint HoldingHand => Joint((StillArm is { Exists: true } still ? still : HoldingArm)["hand"], bob);

        /// <summary>The place of things made for the hand. From the side they lean forward, clear of the face; from behind they are mirrored.</summary>
        SKMatrix Grip => Shapes.Place(HoldingHand.X, HoldingHand.Y, facing == "U" ? -1 : 1, 1)
            .PreConcat(SKMatrix.CreateRotationDegrees(facing == "L" ? -24 : 0));

        Part DrawnInHand => parts["held", ShownInHand?.Template ?? ""];

        /// <summary>The arm that does not swing, since it carries something upright or on the shoulder.</summary>
        Part StillArm => parts["arms", DrawnInHand["arm"].Text][facing];

        /// <summary>What the free hand does meanwhile, if it doesn't swing either.</summary>
        Part OtherStillArm => parts["arms", DrawnInHand["arm"].Text]["other", facing];

        /// <summary>Adds what a still arm carries: the same thing from all sides, or pieces that lie behind, in front of and over the person.</summary>
        void Carried(string where)
        {
            if (!StillArm.Exists) return;
            var (seen, mirror) = (DrawnInHand[facing, where], 1);
            if (DrawnInHand["all"] is { Exists: true } upright && where == (facing == "U" ? "behind" : HoldsInFront ? "over" : "front"))
                (seen, mirror) = (upright, facing == "U" ? -1 : 1);
            AddWithMotifs(seen, person.Hold!.Value, colours.With(person.Hold.Value.Colours), Shapes.Place(HoldingHand.X, HoldingHand.Y, mirror, 1));
        }

        /// <summary>Whether one hand holds something towards the viewer: it lies before sleeve and hair then, so that all of it shows.</summary>
        bool HoldsInFront => facing == "D" && ShownInHand is not null && !OtherStillArm.Exists && (DrawnInHand["all"].Exists || !StillArm.Exists);

        /// <summary>The fingers, which close round what lies before the sleeve.</summary>
        void Fingers()
        {
            var hand = HoldingHand;
            sketch.Part(Shapes.Ellipse(hand.X, hand.Y, 4.2f * limb, 4 * limb), person.Skin, warm: true);
            Marks("hands", Shapes.Place(hand.X, hand.Y), side: "D");
        }

        /// <summary>The place of any other item.</summary>
        SKMatrix ItemInHand
        {
            get
            {
                const float scale = 0.3f, half = Templates.Size / 2 * scale;
                return Shapes.Place(HoldingHand.X - 3 - half, HoldingHand.Y - 3 - half, scale);
            }
        }

        void Hold(Style thing)
        {
            if (parts["held", thing.Template] is { Exists: true } own)
            {
                AddWithMotifs(own, thing, colours.With(thing.Colours), Grip);
                return;
            }
            templates.Add(sketch, thing, ItemInHand);
        }

        /// <summary>A joint in its place: the body's measures apply, and how far this pose sinks.</summary>
        SKPoint Joint(Part joint, float down)
        {
            var p = joint.Point;
            return new(Soles.X + (p.X - Soles.X) * build["kx"].Number, Soles.Y + (p.Y + down - Soles.Y) * build["ky"].Number);
        }
    }
}
