using Engine;
using Game.Ads;
using Game.Tests.Server;
using Game.Ui;

namespace Game.Tests.Shell;

/// <summary>Scenes change behind their cover, and the game comes back from the background.</summary>
public sealed class SceneTests : ServerStage
{
    static readonly List<string> told = [];

    public SceneTests()
    {
        told.Clear();
        Content.FindRoots();
        Scenes.Builder = Build;
        Initializer.RuntimeInitializeApplication("Harbour");
        Steps(60);
    }

    static SceneController Controller => SceneController.Instance;

    public override void Dispose()
    {
        Scenes.Builder = Layout.BuildScene;
        base.Dispose();
    }

    [Fact]
    public void Each_root_begins_once_after_its_Start_and_ends_before_the_next_is_loaded()
    {
        Assert.Equal(["Harbour Start", "Harbour _start"], told);
        Controller.toScene("Hill");
        Controller.toScene("Harbour");       // too late: one is under way
        Assert.Equal("Harbour _remove", told[^1]);
        Steps(120);
        Assert.Equal(["Hill Start", "Hill _start"], told[3..]);
        Assert.False(Controller.IsSceneChanging);
        Assert.Equal("Hill", Controller.currentScene!.Object.Name);
    }

    [Fact]
    public void The_cover_comes_up_softly_and_takes_all_touches()
    {
        Controller.toScene("Hill");
        var cover = FadeManager.Instance.Object.All<Group>()[1];
        Assert.Equal(0, cover.Alpha);
        Assert.Contains(Input.Hits(default), o => o.Path.Contains("LoadingForFadeManager"));
        Steps(15);
        Assert.Equal(0.5, cover.Alpha, 0.05);
        Assert.Equal("Harbour", Scenes.Current);
    }

    [Fact]
    public void A_scene_that_does_not_load_leads_to_the_title()
    {
        Forgive("Nowhere");
        Controller.toScene("Nowhere");
        Steps(120);
        Assert.Equal(MainEngine.TitleSceneName, Scenes.Current);
        Assert.False(Controller.IsSceneChanging);
        Assert.Contains("Nowhere", LogText);
    }

    [Fact]
    public void A_root_that_fails_does_not_leave_the_cover_up()
    {
        Forgive("it rains in");
        Controller.toScene("Broken");
        Steps(120);
        Assert.False(Controller.IsSceneChanging);
        Assert.False(FadeManager.Instance.Object.Children[0].Active);
    }

    [Fact]
    public void That_nothing_can_be_saved_is_told_until_the_player_has_read_it()
    {
        Controller.Run(CannotSavePop.Tell(() => true));
        Steps(2);
        Controller.toScene("Hill");         // takes the window away
        Steps(120);
        var pop = GameObject.First<CannotSavePop>();
        Assert.Same(Controller.currentScene, pop?.Object.Above<SceneTemplate>());
        Input.KeyWentDown(Key.Enter);
        Steps(2);
        Input.KeyWentUp(Key.Enter);
        Steps(60);
        Controller.toScene("Harbour");
        Steps(120);
        Assert.Null(GameObject.First<CannotSavePop>());
    }

    [Fact]
    public void A_short_absence_goes_on_where_it_was_and_a_long_one_at_the_title()
    {
        SoundManager.Instance.playBGM(GAME_DEF.BGM_5_SEA);
        Host.Away(14.9 * 60);
        Assert.Equal(["Harbour _deactive", "Harbour _active"], told[2..]);
        Assert.True(SoundManager.Instance.IsPlayingBGM());

        Host.Away(15 * 60);
        Assert.False(SoundManager.Instance.IsPlayingBGM());
        Steps(120);
        Assert.Equal(MainEngine.TitleSceneName, Scenes.Current);
    }

    [Fact]
    public void A_notice_ends_exactly_once_whatever_happens()
    {
        var ads = AdManager.Instance;
        List<RewardedAdResult> ends = [];
        ads.PlayRewardedAd("HpRecoveryAd", ends.Add);
        ads.PlayRewardedAd("HpRecoveryAd", ends.Add);       // one is up already
        Assert.True(ads.IsPlayingVideoAd);
        Controller.toScene("Hill");
        Steps(120);
        Assert.Equal([RewardedAdResult.Canceled], ends);

        ads.Outcome = RewardedAdResult.Timeout;
        ads.PlayRewardedAd("HpRecoveryAd", ends.Add);
        Assert.Single(ends);
        Steps(2);
        Assert.Equal(RewardedAdResult.Timeout, ends[^1]);
        Assert.False(ads.IsPlayingVideoAd);
    }

    [Fact]
    public void Minutes_without_a_touch_are_counted_and_the_longest_stays()
    {
        var achieve = Game.Save.UserData.Instance.achieveData;
        Seconds(130);
        Input.PointerPressed(default);
        Steps(1);
        Input.PointerReleased(default);
        Seconds(70);
        Assert.Equal(2, achieve.GetAchieveCount(AchieveType.AFK));
    }

    static IEnumerator<float>? Build(string name, GameObject root)
    {
        if (name == "Nowhere") return null;
        root.Add<Root>();
        return Pieces();
    }

    static IEnumerator<float> Pieces()
    {
        yield return 0.5f;
    }

    sealed class Root : SceneTemplate
    {
        protected override void Awake()
        {
            base.Awake();
            popLayer = adLayer = Object;
        }

        protected override void Start() => Tell("Start");

        public override void _start()
        {
            Tell("_start");
            if (Object.Name == "Broken") throw new InvalidOperationException("it rains in");
        }

        public override void _remove()
        {
            base._remove();
            Tell("_remove");
        }

        public override void _active() => Tell("_active");
        public override void _deactive() => Tell("_deactive");

        void Tell(string what) => told.Add($"{Object.Name} {what}");
    }
}
