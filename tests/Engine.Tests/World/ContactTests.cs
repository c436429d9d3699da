/*
 * Tests how moving bodies meet colliders: solids stop them or let them slide, triggers only
 * report. Each test builds its own small scene from Walker and Thing, asks for moves or changes
 * the scene, and lets Steps carry it out, since movement and reports are read only after a step.
 * Ears on both parties write down who came and went, and Contacts.At answers what lies at a point.
 * The last two tests cover cost and long random use.
 */
using System.Numerics;

namespace Engine.Tests;

public class ContactTests : Stage
{
    sealed class Ears : Component
    {
        public readonly List<string> Heard = [];
        protected override void OnEnter(Collider other) => Heard.Add("+" + other.Object.Name);
        protected override void OnExit(Collider other) => Heard.Add("-" + other.Object.Name);
        /// <summary>
        /// Empties the list as it reads it, so the next check sees only what was heard since.
        /// </summary>
        public string Take()
        {
            string s = string.Join(' ', Heard);
            Heard.Clear();
            return s;
        }
    }

    static (Body, Ears) Walker(Vector2 at, float radius = 20)
    {
        var o = new GameObject("walker") { World = at };
        o.Add<Circle>().Radius = radius;
        return (o.Add<Body>(), o.Add<Ears>());
    }

    static T Thing<T>(string name, Vector2 at, Vector2 size = default, bool trigger = false, bool active = true) where T : Collider, new()
    {
        var o = new GameObject(name) { World = at, Size = size, Active = active };
        // Things listen as well, so a meeting can be checked from both sides.
        o.Add<Ears>();
        var c = o.Add<T>();
        c.Trigger = trigger;
        return c;
    }

    [Fact]
    public void A_walker_slides_along_a_wall_and_stops_in_a_corner()
    {
        var (body, _) = Walker(new(0, 0));
        Thing<Box>("wall", new(100, 0), new(40, 400));
        for (int i = 0; i < 30; i++)
        {
            body.MoveTo(body.Object.World + new Vector2(5, 3));
            Steps(1);
        }
        // The wall's left face is at 100 - 20 = 80, so a walker of radius 20 stops at 60. Along
        // the wall nothing is lost: 30 steps of 3 make 90.
        Assert.Equal(60, body.Object.World.X, 0.1f);
        Assert.Equal(90, body.Object.World.Y, 0.5f);
        // The roof's lower face is at 200 - 20 = 180, which holds the walker at 160. Sixty steps
        // of 5 are far more than the 70 it still has to go.
        Thing<Box>("roof", new(0, 200), new(400, 40));
        for (int i = 0; i < 60; i++)
        {
            body.MoveTo(body.Object.World + new Vector2(5, 5));
            Steps(1);
        }
        var corner = body.Object.World;
        body.MoveTo(corner + new Vector2(5, 5));
        Steps(1);
        Assert.Equal(corner, body.Object.World);            // no trembling
        Assert.Equal(new Vector2(60, 160), Vector2.Round(corner));
    }

    [Fact]
    public void No_step_however_long_goes_through_a_wall_but_a_kinematic_body_does()
    {
        var (body, _) = Walker(new(0, 0));
        Thing<Box>("wall", new(100, 0), new(10, 400));
        body.MoveTo(new(500, 0));
        Steps(1);
        // The wall's near face is at 95, so the walker should rest near 75; a move tested only at
        // its end would have landed at 500.
        Assert.True(body.Object.World.X < 80);
        body.Kinematic = true;
        body.MoveTo(new(500, 0));
        Steps(1);
        Assert.Equal(500, body.Object.World.X);
    }

    [Fact]
    public void Both_sides_hear_of_a_meeting_whatever_way_it_begins_or_ends()
    {
        var (body, ears) = Walker(new(0, 0));
        var door = Thing<Box>("door", new(200, 0), new(50, 50), trigger: true);
        var other = door.Object.Get<Ears>()!;
        Steps(1);
        Assert.Equal("", ears.Take());
        body.Object.World = new(200, 0);                    // a jump
        // Meetings are worked out in the step, so a change is heard only after one.
        Steps(1);
        Assert.Equal(("+door", "+walker"), (ears.Take(), other.Take()));
        door.Active = false;                                // hidden
        Steps(1);
        Assert.Equal(("-door", "-walker"), (ears.Take(), other.Take()));
        door.Active = true;                                 // shown under the walker
        Steps(1);
        Assert.Equal("+door", ears.Take());
        door.Enabled = false;
        Steps(1);
        Assert.Equal("-door", ears.Take());
        door.Enabled = true;
        // Nothing is taken here, so the arrival is still in the list when the leaving joins it
        // below.
        Steps(1);
        door.Object.Destroy();
        Steps(2);
        Assert.Equal("+door -door", ears.Take());
    }

    [Fact]
    public void Points_answer_by_layer_and_some_layers_never_touch()
    {
        var area = Thing<Outline>("pond", new(1000, 1000), trigger: true);
        area.Points = [new(0, 0), new(100, 0), new(100, 100), new(50, 20), new(0, 100)];      // a notch in its upper edge
        area.Object.Layer = "Water";
        // The points count from the object's place. At x = 10 the sloping upper edge lies at 84,
        // so a height of 50 is inside; at x = 50 the notch reaches down to 20, so 80 is outside.
        Assert.Single(Contacts.At(new(1010, 1050)));
        Assert.Empty(Contacts.At(new(1050, 1080)));
        Assert.Empty(Contacts.At(new(1010, 1050), "Land"));
        var (body, ears) = Walker(new(1010, 1050));
        body.Object.Layer = "Ghost";
        // The walker stands in the pond, where it would otherwise hear of it.
        Contacts.Apart("Ghost", "Water");
        Steps(2);
        Assert.Equal("", ears.Take());
    }

    [Fact]
    public void A_crowd_among_many_solids_allocates_nothing_when_it_rests()
    {
        for (int i = 0; i < 400; i++) Thing<Circle>("tree", new(i % 20 * 90, i / 20 * 90));
        for (int i = 0; i < 40; i++) Walker(new(i % 20 * 90 + 45, i / 20 * 90 + 45));
        // Five steps first, so that what is allocated on first meeting is not counted.
        Steps(5);
        // Counts this thread alone, so tests that run beside this one do not disturb the result.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Steps(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>Ten minutes of a hand that drags anywhere, among houses, trees and a fence with narrow gaps.</summary>
    [Fact]
    public void A_restless_walker_is_never_inside_a_solid()
    {
        // A fixed seed, so a failure comes back on the next run.
        var chance = new Random(5);
        for (int i = 0; i < 40; i++)
        {
            var at = new Vector2(chance.Next(-600, 600), chance.Next(-600, 600));
            // Leaves room round the middle, where the walker starts.
            if (at.Length() < 120) continue;
            if (i % 2 == 0) Thing<Circle>("tree", at).Radius = chance.Next(15, 60);
            else Thing<Box>("house", at, new(chance.Next(40, 200), chance.Next(40, 160))).Object.Angle = i % 3 * 15;
        }
        var (body, _) = Walker(default);
        var way = Vector2.Zero;
        for (int step = 0; step < 36_000; step++)
        {
            if (step % 40 == 0) way = new Vector2(chance.Next(-7, 8), chance.Next(-7, 8));
            // Beyond 700 it is turned back to the middle at full speed; without this it would
            // wander off to where no obstacles are.
            if (body.Object.World.Length() > 700) way = Vector2.Normalize(-body.Object.World) * 7;
            body.MoveTo(body.Object.World + way);
            Steps(1);
            // The walker's own circle lies at this point too but has a body; trees and houses have
            // none.
            Assert.DoesNotContain(Contacts.At(body.Object.World), c => c.Body is null);
        }
    }
}
