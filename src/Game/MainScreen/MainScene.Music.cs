namespace Game.MainScreen;

// Music. All who want some ask here: the last one gets it.
public sealed partial class MainScene
{
    /// <summary>The music name of places that leave the music as it is.</summary>
    const string BGM_NONE = "BGM_NONE";

    string bgmName = "";

    /// <param name="fade">Seconds in which it comes out of silence.</param>
    public void PlayBgm(string bgmName, float fade)
    {
        if (bgmName == BGM_NONE) return;
        this.bgmName = bgmName;
        RePlayBgm(fade);
    }

    /// <summary>Plays the music that was last asked for again, after a jingle or a silence.</summary>
    public void RePlayBgm(float fade)
    {
        if (fade != 0) Sound.playFadeBGM(bgmName, fade);
        else Sound.playBGM(bgmName);
    }

    public void StopBgm(float fade)
    {
        if (fade != 0) Sound.stopFadeBGM(fade);
        else Sound.stopBGM();
    }
}
