using Engine;

namespace Game.Shell;

/// <summary>
/// All that the game lets sound, by name: one piece of music and fifteen effects at a time. In a step at most one
/// effect begins, and the same effect waits only once, so a burst of equal requests makes one sound.
/// </summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    const int SE_CHANNEL_NUM = 15;

    /// <summary>Music that is asked for while it fades out comes back in this time.</summary>
    const float ComeBackSeconds = 0.3f;

    /// <summary>Where the music changes with a fade, the old piece dies away under the new one in this time.</summary>
    const float FarewellSeconds = 0.8f;

    /// <summary>Music that comes back within this time goes on where it was left: who steps into a house and out again hears no new beginning.</summary>
    const float RememberedSeconds = 300;

    internal readonly SoundSource bgmSource = new() { Loop = true };
    internal readonly SoundSource[] seSources = [.. Enumerable.Range(0, SE_CHANNEL_NUM).Select(_ => new SoundSource())];
    readonly List<string> seRequestQueue = [];
    readonly Dictionary<string, int> playsLeft = [], defaultLoopCounts = [];
    readonly Dictionary<string, float> factors = VolumePreset.Factors;

    /// <summary>How far each piece of music had been heard when another took its place, and when that was.</summary>
    readonly Dictionary<string, (double Heard, double At)> interrupted = [];

    float fade = 1, fadeSpeed;          // part of the music's loudness, and its change in a second
    float bgmClipVol = 1;
    bool isPause;

    public SoundVolume volumeBGM { get; } = new();
    public SoundVolume volumeSE { get; } = new();

    /// <summary>The last piece of music that was switched to.</summary>
    public string lastBgm { get; private set; } = "";

    public bool IsPlayingBGM() => bgmSource.IsPlaying;
    public bool IsPlayingSE() => Array.Exists(seSources, source => source.IsPlaying);

    /// <summary>Has all effects worked out before they are needed; those of the first windows come first.</summary>
    public void LoadSE()
    {
        string[] first = [GAME_DEF.SE_18_OK, GAME_DEF.SE_19_CANSEL, GAME_DEF.SE_10_TUTORIAL];
        foreach (string name in first.Union(Content.Names("sound/se"))) Content.Sound(name);
    }

    /// <param name="loopCount">How often it sounds, one after the other; 0: as often as is usual for it.</param>
    public void playSE(string name, int loopCount = 0)
    {
        if (Content.Sound(name) is null) return;
        playsLeft[name] = loopCount != 0 ? loopCount : defaultLoopCounts.GetValueOrDefault(name, 1);
        if (!seRequestQueue.Contains(name)) seRequestQueue.Add(name);
    }

    public void stopSE(string name)
    {
        seRequestQueue.Remove(name);
        foreach (var source in seSources) if (source.Clip?.Name == name) source.Clip = null;
    }

    public void stopSEAll()
    {
        seRequestQueue.Clear();
        foreach (var source in seSources) source.Clip = null;
    }

    /// <summary>Switches the music at once. False: nothing changed, the piece plays on, also when it was fading out.</summary>
    /// <param name="goesOn">It may go on where it was left a short while ago; otherwise it begins.</param>
    public bool playBGM(string name, bool goesOn = false) => SwitchBGM(name, 0, goesOn);

    bool SwitchBGM(string name, float farewell, bool goesOn)
    {
        if (name == "" || Content.Sound(name) is not { } clip) return false;
        if (bgmSource.Clip == clip)
        {
            if (fadeSpeed < 0) fadeSpeed = 1 / ComeBackSeconds;
            return false;
        }
        if (fadeSpeed < 0) (fade, fadeSpeed) = (1, 0);
        lastBgm = name;
        bgmClipVol = 1;
        RememberBGM();
        bgmSource.Stop(farewell);
        bgmSource.Clip = clip;
        SetVolumeBGM();
        bgmSource.Play(goesOn && interrupted.TryGetValue(name, out var last) && Clock.Now - last.At < RememberedSeconds ? last.Heard : 0);
        if (isPause) bgmSource.Pause();
        return true;
    }

    void RememberBGM()
    {
        if (bgmSource.Clip is { } clip) interrupted[clip.Name] = (bgmSource.Heard, Clock.Now);
    }

    /// <summary>Fades a piece of music in.</summary>
    public void playFadeBGM(string name, double fadeSec, bool goesOn = false)
    {
        if (!SwitchBGM(name, FarewellSeconds, goesOn)) return;
        (fade, fadeSpeed) = fadeSec > 0 ? (0, (float)(1 / fadeSec)) : (1, 0);
        SetVolumeBGM();
    }

    public void rePlayBGM() => playBGM(lastBgm, goesOn: true);

    public void stopBGM()
    {
        RememberBGM();
        bgmSource.Clip = null;
        (fade, fadeSpeed) = (1, 0);
    }

    public void stopFadeBGM(double fadeSec)
    {
        if (bgmSource.Clip is null) return;
        if (fadeSec > 0) fadeSpeed = -(float)(fade / fadeSec);
        if (fadeSec <= 0 || fade <= 0) stopBGM();
    }

    /// <summary>Makes the present piece softer, 0 to 1; the next one begins with 1.</summary>
    public void SetBGMClip(float clip)
    {
        if (bgmSource.Clip is not null && clip is >= 0 and <= 1) bgmClipVol = clip;
    }

    public void setDefaultVolumeSE(string seName, float volume) => factors[seName] = Math.Max(0, volume);
    public void setDefaultVolumeBGM(string bgmName, float volume) => factors[bgmName] = Math.Max(0, volume);
    public void setDefaultLoopCountSE(string seName, int loopCount) => defaultLoopCounts[seName] = loopCount;

    /// <summary>Pauses all sound until <see cref="fukki"/>. A single effect is over then, a repeated one begins again.</summary>
    public void chudan()
    {
        isPause = true;
        bgmSource.Pause();
        foreach (var source in seSources) source.Stop();
    }

    public void fukki()
    {
        isPause = false;
        bgmSource.Resume();
    }

    protected override void OnDestroy()
    {
        stopBGM();
        stopSEAll();
    }

    protected override void Step()
    {
        StepBGM();
        foreach (var source in seSources) StepSE(source);
        if (isPause || seRequestQueue is not [var next, ..]) return;
        seRequestQueue.RemoveAt(0);
        StartSE(Content.Sound(next)!);
    }

    void StepBGM()
    {
        bgmSource.Mute = volumeBGM.mute;
        if (bgmSource.Clip is null) return;
        fade += fadeSpeed * Clock.Delta;
        if (fade >= 1) (fade, fadeSpeed) = (1, 0);
        if (fade <= 0 && fadeSpeed < 0) stopBGM();
        else SetVolumeBGM();
    }

    void SetVolumeBGM()
    {
        if (bgmSource.Clip is { } clip) bgmSource.Volume = volumeBGM.Level * Factor(clip) * bgmClipVol * fade;
    }

    void StepSE(SoundSource source)
    {
        source.Mute = volumeSE.mute;
        if (isPause || source.Clip is not { } clip) return;
        source.Volume = volumeSE.Level * Factor(clip);
        if (source.IsPlaying) return;
        if (--playsLeft[clip.Name] < 1) source.Clip = null;
        else source.Play();
    }

    /// <summary>Plays an effect on a free channel. When there is none, it is dropped.</summary>
    void StartSE(SoundClip clip)
    {
        if (Array.Find(seSources, source => !source.IsPlaying) is not { } free) return;
        free.Clip = clip;
        free.Volume = volumeSE.Level * Factor(clip);
        free.Play();
    }

    float Factor(SoundClip clip) => factors.GetValueOrDefault(clip.Name, 1);
}
