using System.Numerics;
using Engine;
using Game.Save;
using Game.World;

namespace Game.Tests.World;

/// <summary>A walker of radius 15 among solids, who begins at (0, 0) and goes up.</summary>
public sealed class SidestepTests : IDisposable
{
    readonly Body body;

    public SidestepTests()
    {
        Loop.Reset();
        for (int i = 0; i < 3; i++) Loop.Step();
        body = new GameObject("walker").Add<Body>();
        body.Object.Add<Circle>().Radius = 15;
    }

    public void Dispose() => Loop.Reset();

    static void Put<T>(float x, float y, float width, float height) where T : Collider, new() =>
        new GameObject { Size = new(width, height), World = new(x, y) }.Add<T>();

    /// <summary>Where he is after two seconds; he never goes back and forth.</summary>
    Vector2 Go(float degrees, float far = Sidestep.Far, Vector2 from = default)
    {
        Loop.Step();
        var sidestep = new Sidestep(body.Foresee);
        var way = new Vector2(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180)) * 7;
        var (at, last, turns) = (from, Vector2.Zero, 0);
        for (int i = 0; i < 120; i++)
        {
            var step = sidestep.Step(at, way, far) - at;
            Assert.True(step.Length() < 8.1f, $"{step}");
            if (Vector2.Dot(step, last) < -1) turns++;
            (at, last) = (at + step, step);
        }
        Assert.True(turns < 2, $"{turns} turns");
        return at;
    }

    [Theory]
    [InlineData(0, 90, false)]              // the middle of a long wall
    [InlineData(150, 90, true)]             // its corner, from which he is 65 away
    [InlineData(-150, 90, true)]
    [InlineData(190, 97, true)]             // also when he leans a little to the other side
    [InlineData(0, 60, true)]               // at a slant he slides past its end
    [InlineData(0, 150, true)]
    public void A_wall_holds_up_only_whoever_walks_straight_at_it(float x, float degrees, bool passes)
    {
        Put<Box>(-x, 60, 400, 40);
        Assert.Equal(passes, Go(degrees).Y > 100);
    }

    /// <summary>A trunk, a post, a fence whose second half stands a little nearer, two beds with a gap.</summary>
    [Fact]
    public void Small_things_hold_up_nobody()
    {
        Put<Circle>(0, 60, 0, 0);
        Assert.True(Go(90).Y > 300);
        Put<Box>(0, 120, 60, 10);
        Put<Box>(-50, 300, 80, 60);
        Put<Box>(65, 300, 80, 60);
        Assert.True(Go(90).Y > 500);
    }

    [Fact]
    public void A_post_before_a_fence_does_not_end_the_way_along_it()
    {
        Put<Box>(300, 60, 800, 20);
        Put<Box>(150, 45, 16, 16);
        Assert.True(Go(45).X > 400);
        Assert.True(Go(20).X > 400);
    }

    /// <summary>Whoever walks up to a person or a counter wants to stand before it.</summary>
    [Fact]
    public void Nobody_is_led_away_from_what_he_walks_up_to()
    {
        Put<Box>(0, 60, 64, 40);
        Assert.Equal(0, Go(90, Sidestep.Hardly).X, 1f);
        Assert.True(Go(90, Sidestep.Hardly, new(38, 0)).Y > 200);
    }
}

/// <summary>The real island with all that stands there.</summary>
public sealed class ManyWalksTests : IslandStage
{
    const int Walks = 400, StepsOfWalk = 120;
    static readonly Vector2 finger = new(-60, -200);

    /// <summary>
    /// From anywhere into any direction, on foot and by boat: never into water, banks or solids, hardly ever to and fro, and nobody stands
    /// still while his way goes on close by.
    /// </summary>
    [Fact]
    public void Nobody_gets_caught()
    {
        foreach (int id in Master.eventData.GetEventIDList()) User.eventData.ResetEventState(id, UserEventData.EventState.DELET);
        EnterIsland();
        for (int i = 0; i < 12; i++)
        {
            main.pops.CloseAll();
            Seconds(1);
        }
        foreach (var touch in world.Object.All<Game.Event.TouchEvent>())
            foreach (var zone in touch.Object.All<Collider>()) if (zone.Trigger) zone.Enabled = false;

        var (area, player, chance) = (world.m_areaManager.GetNowArea()!, world.player, new Random(3));
        List<string> caught = [];
        int turns = 0;
        for (int walk = 0; walk < Walks;)
        {
            var start = new Vector2(chance.Next(-9000, 9000), chance.Next(-9000, 9000));
            if (world.GetOutsideAreaID(start) == 0 || !Player.FootingOn(area, area.GetAreaTag(start.X, start.Y)).Fits(start)) continue;
            if (Contacts.At(start).Any(solid => !solid.Trigger)) continue;
            walk++;
            player.SetPos(start);
            Input.PointerPressed(finger);
            Steps(1);
            float angle = walk % 2 == 0 ? chance.Next(8) * MathF.PI / 4 : chance.NextSingle() * MathF.Tau;
            var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            Input.PointerMoved(finger + way * 60);
            Steps(1);
            var (last, before) = (Vector2.Zero, player.GetPos());
            for (int i = 0; i < StepsOfWalk; i++)
            {
                if (i == StepsOfWalk - 30) before = player.GetPos();
                var from = player.GetPos();
                Steps(1);
                var at = player.GetPos();
                if (Vector2.Dot(at - from, last) < -1) turns++;
                last = at - from;
                Assert.True(Player.FootingOn(area, player.tileTag).IsFree(area.GetAreaTag(at.X, at.Y)), $"{at}");
                Assert.DoesNotContain(Contacts.At(at), solid => !solid.Trigger && solid.Object.Above<Character>() is null);
            }
            if (Vector2.Distance(before, player.GetPos()) < 3 && LeadsOn(player.GetPos(), way))
                caught.Add($"{player.GetPos()} toward {angle * 180 / MathF.PI:0}");
            Input.PointerReleased(finger);
            Steps(1);
        }
        Assert.True(caught.Count <= Walks / 50, string.Join('\n', caught));
        Assert.True(turns <= Walks / 10, $"{turns} turns");

        // Whether he could get some way on by going at most so far aside and back.
        bool LeadsOn(Vector2 from, Vector2 way)
        {
            const float piece = 12, aside = 72, back = 24, on = 48;
            var (open, seen) = (new Queue<Vector2>([default]), new HashSet<Vector2> { default });
            while (open.TryDequeue(out var cell))
            {
                if (cell.Y * piece >= on) return true;
                foreach (var next in (ReadOnlySpan<Vector2>)[cell + Vector2.UnitX, cell - Vector2.UnitX, cell + Vector2.UnitY, cell - Vector2.UnitY])
                {
                    if (Math.Abs(next.X) * piece > aside || next.Y * piece < -back || !seen.Add(next)) continue;
                    if (Vector2.Distance(player.Go(Place(cell), Place(next) - Place(cell)), Place(next)) < 1) open.Enqueue(next);
                }
            }
            return false;

            Vector2 Place(Vector2 cell) => from + (way * cell.Y + new Vector2(way.Y, -way.X) * cell.X) * piece;
        }
    }
}
