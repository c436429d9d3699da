using Engine;

namespace Game.Tests.Shell;

/// <summary>What sounds when several parts of the game ask for it at once.</summary>
public sealed class SoundTests : IDisposable
{
    const string A = GAME_DEF.BGM_5_SEA, B = GAME_DEF.BGM_10_CAVE, Ok = GAME_DEF.SE_18_OK, Cancel = GAME_DEF.SE_19_CANSEL;

    public SoundTests()
    {
        Loop.Reset();
        App.IsPlay = true;
        if (Content.Roots.Count == 0) Content.FindRoots();
        Steps(2);
    }

    static SoundManager Sounds => SoundManager.Instance;
    SoundSource Bgm => Sounds.bgmSource;
    static int Channels => Sounds.seSources.Count(s => s.IsPlaying);

    public void Dispose() => Loop.Reset();

    [Fact]
    public void Music_fades_by_the_clock_and_ends()
    {
        Sounds.volumeBGM.vol = 0.5f;
        Sounds.playFadeBGM(A, 1);
        Assert.Equal(0, Bgm.Volume);
        Steps(31);
        Assert.Equal(0.25, Bgm.Volume, 0.02);
        Steps(60);
        Assert.Equal(0.5, Bgm.Volume, 0.001);

        Sounds.stopFadeBGM(0.5);
        Steps(15);
        Assert.Equal(0.25, Bgm.Volume, 0.02);
        Steps(17);
        Assert.False(Sounds.IsPlayingBGM());
    }

    [Fact]
    public void Music_that_fades_out_plays_on_when_it_is_asked_for_again()
    {
        Sounds.playBGM(A);
        Steps(2);
        Sounds.stopFadeBGM(1);
        Steps(40);
        Assert.False(Sounds.playBGM(A));
        Steps(60);
        Assert.True(Sounds.IsPlayingBGM());
        Assert.Equal(1, Bgm.Volume);

        Sounds.stopFadeBGM(1);
        Steps(30);
        Assert.True(Sounds.playBGM(B));
        Assert.Equal(1, Bgm.Volume);
    }

    [Fact]
    public void Music_that_is_faded_in_and_out_in_one_step_leaves_the_next_as_loud_as_ever()
    {
        Sounds.playFadeBGM(A, 1);
        Sounds.stopFadeBGM(1);
        Sounds.playBGM(B);
        Steps(2);
        Assert.Equal(1, Bgm.Volume);
    }

    [Fact]
    public void Music_of_a_place_goes_on_where_it_was_left_unless_that_is_long_ago()
    {
        double Return(int secondsAway, bool goesOn)
        {
            Sounds.playBGM(A);
            Steps(60 * 50);
            Sounds.playBGM(B);
            Steps(60 * secondsAway);
            Sounds.playBGM(A, goesOn);
            return Bgm.Heard;
        }

        Assert.InRange(Return(10, goesOn: true), 20, 50);
        Sounds.stopBGM();
        Assert.Equal(0, Return(10, goesOn: false));
        Sounds.stopBGM();
        Assert.Equal(0, Return(301, goesOn: true));
    }

    [Theory]
    [InlineData(0), InlineData(-1)]
    public void A_fade_without_length_is_over_at_once(double seconds)
    {
        Sounds.playFadeBGM(A, seconds);
        Steps(1);
        Assert.Equal(1, Bgm.Volume);
        Sounds.stopFadeBGM(seconds);
        Assert.False(Sounds.IsPlayingBGM());
    }

    [Fact]
    public void A_scene_can_be_silent_without_touching_the_players_setting()
    {
        Sounds.volumeBGM.vol = 0.8f;
        Sounds.playBGM(A);
        Sounds.volumeBGM.gain = 0;
        Steps(1);
        Assert.Equal((0f, 0.8f), (Bgm.Volume, Sounds.volumeBGM.vol));
    }

    [Fact]
    public void Effects_begin_one_in_a_step_and_wait_once_for_each_name()
    {
        foreach (string name in (string[])[Ok, Cancel, Ok]) Sounds.playSE(name);
        Steps(1);
        Assert.Equal(1, Channels);
        Steps(3);
        Assert.Equal(2, Channels);
        Sounds.stopSE(Ok);
        Assert.Equal([Cancel], Sounds.seSources.Where(s => s.Clip is not null).Select(s => s.Clip!.Name));
    }

    [Fact]
    public void An_effect_sounds_as_often_as_it_was_asked_to()
    {
        int steps = (int)(Content.Sound(Ok)!.Length * 60);
        Sounds.playSE(Ok, 3);
        Steps(1 + steps * 5 / 2);
        Assert.True(Sounds.IsPlayingSE());
        Steps(steps);
        Assert.False(Sounds.IsPlayingSE());
    }

    [Fact]
    public void After_a_break_music_goes_on_and_single_effects_are_over()
    {
        Sounds.playBGM(A);
        Sounds.playSE(Ok);
        Sounds.playSE(GAME_DEF.SE_36_RAIN, 9999);
        Steps(3);
        Sounds.chudan();
        Sounds.chudan();
        Sounds.playSE(Cancel);
        Steps(3);
        Assert.False(Sounds.IsPlayingBGM() || Sounds.IsPlayingSE());

        Sounds.fukki();
        Steps(2);
        Assert.True(Sounds.IsPlayingBGM());
        Assert.Equal([GAME_DEF.SE_36_RAIN, Cancel], Sounds.seSources.Where(s => s.IsPlaying).Select(s => s.Clip!.Name)
            .OrderByDescending(n => n == GAME_DEF.SE_36_RAIN));
    }

    [Fact]
    public void A_sixteenth_effect_is_dropped()
    {
        foreach (string name in Content.Names("sound/se").Take(16)) Sounds.playSE(name, 999);
        Steps(20);
        Assert.Equal(15, Channels);
        Sounds.stopSEAll();
        Steps(2);
        Assert.Equal(0, Channels);
    }

    static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Loop.Step();
    }
}
