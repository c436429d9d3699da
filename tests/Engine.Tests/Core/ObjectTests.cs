using System.Numerics;

namespace Engine.Tests;

public class ObjectTests : Stage
{
    static readonly List<string> log = [];
    static string Log { get { string s = string.Join(' ', log); log.Clear(); return s; } }

    public ObjectTests() => log.Clear();

    class Hooked : Component
    {
        protected override void Awake() => log.Add("awake");
        protected override void OnEnable() => log.Add("on");
        protected override void Start() => log.Add("start");
        protected override void MoveStep() => log.Add("move");
        protected override void Step() => log.Add("step");
        protected override void LateStep() => log.Add("late");
        protected override void OnDisable() => log.Add("off");
        protected override void OnDestroy() => log.Add("destroy");
    }

    [Fact]
    public void Hooks_come_in_their_order()
    {
        var o = new GameObject();
        o.Add<Hooked>();
        Assert.Equal("awake on", Log);
        Steps(1);
        Assert.Equal("start step late", Log);       // it had not started when bodies moved
        Steps(1);
        Assert.Equal("move step late", Log);
        o.Active = false;
        o.Active = false;
        Steps(1);
        Assert.Equal("off", Log);
        o.Active = true;
        Steps(1);
        Assert.Equal("on move step late", Log);
        o.Destroy();
        o.Destroy();
        Steps(1);
        Assert.Equal("off destroy", Log);
    }

    [Fact]
    public void Hidden_objects_wake_but_start_when_they_show()
    {
        var parent = new GameObject { Active = false };
        new GameObject("", parent).Add<Hooked>();
        Steps(2);
        Assert.Equal("awake", Log);
        parent.Active = true;
        Steps(1);
        Assert.Equal("on start step late", Log);
    }

    [Fact]
    public void What_is_made_in_a_step_moves_on_first_in_the_next()
    {
        StepWith(() => new GameObject().Add<Hooked>());
        Assert.Equal("awake on", Log);
        Steps(1);
        Assert.Equal("start step late", Log);
    }

    sealed class Ordered : Component
    {
        protected override int StepOrder => 0;
        protected override void Step() => log.Add(Object.Name);
    }

    sealed class First : Component
    {
        protected override int StepOrder => -200;
        protected override void Step() => log.Add("first");
    }

    sealed class Failing : Component
    {
        protected override void Step() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void Steps_go_by_order_then_by_age_and_a_failure_ends_one_call_only()
    {
        new GameObject("a").Add<Ordered>();
        new GameObject("failing").Add<Failing>();
        new GameObject("b").Add<Ordered>();
        new GameObject().Add<First>();
        Steps(1);
        Assert.Equal("first a b", Log);
    }

    [Fact]
    public void Places_follow_anchor_pivot_scale_and_angle()
    {
        var window = new GameObject { Size = new(200, 100), Anchored = new(10, 20) };
        var corner = new GameObject("", window) { Anchor = new(1, 1), Pivot = new(1, 1), Size = new(20, 10), Anchored = new(-5, -5) };
        Assert.Equal(new(105, 65), corner.World);
        Assert.Equal(new(new(85, 55), new Vector2(105, 65)), corner.Bounds);
        window.Angle = 90;
        window.Scale = new(2, 2);
        Assert.Equal(new Vector2(10 - 90, 20 + 190), Vector2.Round(corner.World));
        corner.World = new(10, 20);
        Assert.Equal(Vector2.Zero, Vector2.Round(corner.Local));

        var cover = new GameObject("", window) { Fits = true };
        Assert.Equal(window.Size, cover.Size);
        window.Size = new(300, 100);
        Assert.Equal(300, cover.Size.X);
        var loose = new GameObject { Anchored = new(7, 7) };
        loose.SetParent(corner, keepWorld: true);
        Assert.Equal(new Vector2(7, 7), Vector2.Round(loose.World));
    }

    [Fact]
    public void Find_all_tagged_and_paths()
    {
        var top = new GameObject("Pop");
        var ok = new GameObject("Ok", new GameObject("Frame", top)) { Tag = "key" };
        ok.Add<Plain>();
        Assert.Same(ok, top.Find("Frame/Ok"));
        Assert.Null(top.Find("Ok"));
        Assert.Equal("Pop/Frame/Ok", ok.Path);
        ok.Active = false;
        Assert.Empty(GameObject.Tagged("key"));
        Assert.Single(top.All<Plain>());
        Assert.Same(ok.Get<Plain>(), GameObject.First<Plain>());
    }

    [Fact]
    public void What_a_late_answer_builds_below_a_destroyed_window_never_shows()
    {
        var window = new GameObject("Pop");
        var template = new GameObject("Row");
        window.Destroy();
        foreach (var late in (GameObject[])[new("Row", window), template.Clone(window)])
        {
            late.Add<Hooked>();
            Steps(1);
            Assert.False(late.ActiveInHierarchy);
            Assert.Equal("awake", Log);
        }
    }

    sealed class Manager : Singleton<Manager>
    {
        public bool SawItself;
        protected override void Awake() => SawItself = ReferenceEquals(Instance, this);
    }

    [Fact]
    public void A_singleton_stands_in_its_slot_before_it_wakes_and_leaves_it_when_destroyed()
    {
        var manager = Manager.Instance;
        Assert.True(manager.SawItself);
        Assert.Same(manager, Manager.Instance);
        manager.Object.Destroy();
        Assert.Null(Manager.Current);
        Assert.NotSame(manager, Manager.Instance);
    }

    sealed class Row : Component
    {
        public Plain? inside = null;
        public int count;
    }

    [Fact]
    public void A_clone_takes_wires_and_engine_settings_but_no_other_fields()
    {
        var template = new GameObject("Row") { Size = new(5, 6), Active = false };
        var row = template.Add<Row>();
        var child = new GameObject("Text", template);
        child.Add<Label>().FontSize = 31;
        var inside = child.Add<Plain>();
        row.Wires = [new(typeof(Row).GetField(nameof(Row.inside))!, inside)];
        row.count = 4;
        var copy = template.Clone(name: "Second");
        var twin = copy.Get<Row>()!;
        Assert.Equal(("Second", false, 0), (copy.Name, copy.Active, twin.count));
        Assert.Same(copy.Find("Text")!.Get<Plain>(), twin.inside);
        Assert.Equal(31, copy.Find("Text")!.Get<Label>()!.FontSize);
    }

    [Fact]
    public void A_scene_changes_at_the_start_of_a_step_once_it_is_allowed()
    {
        Scenes.Builder = Build;
        var old = new GameObject("old");
        old.Add<Hooked>();
        var kept = new GameObject("kept");
        kept.Keep();
        Steps(1);
        log.Clear();
        var load = Scenes.Load("Next");
        Steps(3);
        Assert.Equal(0.9f, load.Progress);
        Assert.True(old.IsAlive && kept.IsAlive);
        log.Clear();
        load.Allowed = true;
        Steps(1);
        Assert.Equal("off destroy awake on start step late", Log);
        Assert.Equal(("Next", true, true), (Scenes.Current, load.IsOver, kept.IsAlive));
        var none = Scenes.Load("None");
        Assert.True(none.IsOver);
        Assert.NotNull(none.Error);
        Assert.Equal("Next", Scenes.Current);

        static IEnumerator<float>? Build(string name, GameObject root) => name == "Next" ? Pieces(root) : null;
        static IEnumerator<float> Pieces(GameObject root)
        {
            root.Add<Hooked>();
            yield return 0.5f;
        }
    }

    [Fact]
    public void A_still_step_allocates_nothing()
    {
        for (int i = 0; i < 200; i++)
        {
            var o = new GameObject();
            o.Add<Still>();
            new Sequence(o).Append(o.MoveXBy(9, 1)).Append(o.TurnBy(9, 1)).Loop();
        }
        Steps(400);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Steps(200);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    sealed class Still : Component
    {
        protected override void Step() => Object.Y += 1;
        protected override void LateStep() { }
    }
}
