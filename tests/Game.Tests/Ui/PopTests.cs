using Engine;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class PopTests : IDisposable
{
    readonly MainScreen main;
    readonly TestPop pop;

    public PopTests()
    {
        Loop.Reset();
        App.IsPlay = true;
        main = new GameObject("Main").Add<MainScreen>();
        pop = TestPop.Make();
        Steps(2);
    }

    public void Dispose()
    {
        Loop.Reset();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void A_window_reopened_while_it_closes_shows_and_its_buttons_work()
    {
        pop.Open();
        Assert.False(pop.CanPress);
        Steps(17);
        Assert.True(pop.CanPress);

        pop.Close();
        Steps(6);
        pop.Open();
        Steps(4);
        pop.Close();
        Steps(2);
        pop.Open();
        Steps(6);
        Assert.False(pop.CanPress);         // the first closing would be over by now
        Steps(30);

        Assert.True(pop.Active);
        Assert.True(pop.CanPress);
        Assert.Equal((1, 1, 0), (pop.FrameAlpha, main.popUpFlag, pop.FrameY));

        pop.Close();
        pop.Close();
        Steps(17);
        Assert.False(pop.Active);
        Assert.Equal((0, 0, 0), (main.popUpFlag, main.uiBlockFlag, pop.FrameY));
    }

    [Fact]
    public void Who_is_told_of_the_end_may_open_the_next_window()
    {
        var told = new List<string>();
        pop.Open(() => told.Add("closing"), () =>
        {
            told.Add($"closed, {main.popUpFlag} open");
            pop.Open();
        });
        Steps(17);
        pop.Close();
        Assert.Equal(["closing"], told);
        Steps(40);
        Assert.Equal(["closing", "closed, 0 open"], told);
        Assert.True(pop.CanPress);
    }

    static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Loop.Step();
    }

    sealed class MainScreen : SceneTemplate, IPopOwner
    {
        public int popUpFlag { get; set; }
        public int uiBlockFlag { get; set; }
    }

    sealed class TestPop : PopBase
    {
        public static TestPop Make()
        {
            var o = new GameObject("TestPop") { Active = false };
            var pop = o.Add<TestPop>();
            return pop;
        }

        public bool CanPress => buttons[0].Get<Button>()!.Interactable;
        public float FrameAlpha => frame!.Get<Group>()!.Alpha;
        public float FrameY => frame!.Y;

        protected override void Init()
        {
            frame = new GameObject("frame", Object);
            frame.Add<Group>();
            bg = new GameObject("bg", Object);
            bg.Add<Group>();
            buttons.Add(new GameObject("button", frame));
            SetButtons(1);
        }
    }
}
