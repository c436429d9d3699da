namespace Game.MainScreen;

// Music. All who want some ask here: the last one gets it.
public sealed partial class MainScene
{
    /// <summary>The music name of places that leave the music as it is.</summary>
    const string BGM_NONE = "BGM_NONE";

    string bgmName = "";

    /// <param name="fade">Seconds in which it comes out of silence.</param>
    /// <param name="goesOn">It may go on where it was left a short while ago; otherwise it begins.</param>
    public void PlayBgm(string bgmName, float fade, bool goesOn = false)
    {
        if (bgmName == BGM_NONE) return;
        this.bgmName = bgmName;
        if (fade != 0) Sound.playFadeBGM(bgmName, fade, goesOn);
        else Sound.playBGM(bgmName, goesOn);
    }

    /// <summary>Plays the music that was last asked for again, after a jingle or a silence.</summary>
    public void RePlayBgm(float fade) => PlayBgm(bgmName, fade, goesOn: true);

    public void StopBgm(float fade)
    {
        if (fade != 0) Sound.stopFadeBGM(fade);
        else Sound.stopBGM();
    }
}
