using System.Numerics;
using Engine;
using Game.World;

namespace Game.Event;

// Scenes that come back in many chapters. A conversation that has paused for one of them goes on by itself behind it.
public abstract partial class Stage
{
    /// <summary>A flash that leaves the view white.</summary>
    protected Routine WhiteFlash() => Run(direction.Flush());

    /// <summary>Turns the view white. Unlike <see cref="WhiteFadeOut"/> it leaves the conversation paused.</summary>
    protected Wait FadeToWhite(float sec = 0.8f)
    {
        FadeColor(BACK, Color.White);
        return FadeOut(BACK, sec);
    }

    /// <summary>A white flash, behind which <paramref name="change"/> is made.</summary>
    protected IEnumerator<Wait> FlashAndFadeIn(Action change)
    {
        yield return WhiteFlash();
        change();
        yield return Run(WhiteFadeIn(1));
    }

    protected IEnumerator<Wait> WhiteFadeOut(float sec = 0.8f)
    {
        yield return FadeToWhite(sec);
        Resume();
    }

    protected IEnumerator<Wait> WhiteFadeIn(float sec = 0.8f)
    {
        yield return FadeIn(BACK, sec);
        FadeColor(BACK, Color.Black);
        Resume();
    }

    /// <summary>The lord of a water shows itself.</summary>
    protected IEnumerator<Wait> BossReveal(Vector2 place, int fish, int light = 0, float raised = 250)
    {
        BgmStop(1);
        yield return 1f;
        yield return WhiteFlash();
        yield return 0.5f;
        yield return Run(direction.StartShineNushi(place, fish, light, raised));
        yield return 1f;
        AreaBgm();
        Resume();
    }

    /// <summary>Before a dark lord shows itself: the music stops, and the view is left purple.</summary>
    protected IEnumerator<Wait> DarkFlash()
    {
        BgmStop(1);
        yield return 1f;
        yield return Run(direction.FlushDark());
        yield return 0.5f;
    }

    protected IEnumerator<Wait> BossHide()
    {
        yield return WhiteFlash();
        yield return 0.5f;
        Run(direction.EndShineNushi(1));
        yield return Run(WhiteFadeIn(1));
    }

    /// <summary>The shadow of a great fish rises. Whoever shows it calls <see cref="ShadowGone"/> when the event ends.</summary>
    /// <param name="hold">Seconds for which the conversation still waits once the shadow is up.</param>
    protected IEnumerator<Wait> FishShadow(int fish, Vector2 place, float rotation = 90, bool inside = false, float hold = 0, float scale = 1)
    {
        yield return Run(direction.StartEventFishShadow(fish, place, rotation, inside, scale));
        if (hold > 0) yield return hold;
        Resume();
    }

    protected void ShadowGone() => direction.EventFishShadowDestroy();

    /// <summary>Something that the great fish has on its back, and that shows above the water wherever its shadow swims.</summary>
    protected void OnShadow(string picture, Vector2 offset)
    {
        var (shadow, prop) = (direction.EventFishShadow, Put(picture, default));
        prop.Object.SetParent(shadow);
        prop.At(shadow.World + offset).Faded(0).Fade(1, 0.5f);
    }

    /// <summary><see cref="FishShadow"/>, and then <see cref="Surfaces"/>.</summary>
    protected IEnumerator<Wait> LordSurfaces(int fish, Vector2 place, float rotation = 90, bool inside = false, float hold = 0, float size = 0.6f)
    {
        yield return Run(FishShadow(fish, place, rotation, inside, hold));
        Surfaces(fish, place, size);
    }

    /// <summary>The great shadow comes up so far that one sees whose it is: for a lord whose looks are spoken of.</summary>
    /// <param name="isDark">Only its outline shows.</param>
    protected Prop Surfaces(int fish, Vector2 place, float size = 0.6f, bool isDark = false)
    {
        direction.EndEventFishShadow();
        Put("boat-foam", place - new Vector2(0, 60 * size)).Scaled(2.2f * size).OnLayer(MapLayer.FISH).Faded(0).Fade(0.8f, 1);
        var lord = PutLord(fish, place).Scaled(size).OnLayer(MapLayer.FISH).Faded(0);
        if (isDark) lord.Shows("silhouette/" + lord.Object.Name);
        lord.Fade(isDark ? 0.55f : 0.92f, 1.2f);
        lord.Rise(7, 1.6f).Ease(Ease.InOutSine).Swing();
        return lord;
    }

    /// <summary>A thing comes down in its own light, as on a photo. It stays until <see cref="DirectionManager.EndShineItem"/>.</summary>
    protected IEnumerator<Wait> Photo(int item)
    {
        yield return WhiteFlash();
        yield return 1f;
        yield return Run(direction.StartShineItem(item));
        yield return 2f;
        Resume();
    }

    /// <summary>Takes the picture of <see cref="Photo"/> away behind <see cref="WhiteFadeOut"/>, and brings the view back.</summary>
    protected void PhotoGone()
    {
        Run(direction.EndShineItem());
        Run(WhiteFadeIn());
    }

    /// <summary>Lightning: the view turns white and comes back within a second.</summary>
    protected IEnumerator<Wait> Thunder()
    {
        yield return FadeToWhite(0.5f);
        yield return FadeIn(BACK, 0.5f);
        yield return 0.5f;
        FadeColor(BACK, Color.Black);
        Resume();
    }

    /// <summary>Sunlight on water fills the view for three seconds.</summary>
    /// <param name="change">Made in the dark, before the scene comes back.</param>
    protected IEnumerator<Wait> Reflection(Action? change = null)
    {
        FadeColor(FRONT, Color.Black);
        yield return FadeOut(FRONT, 0.5f);
        direction.SetReflectionAcrive(true);
        yield return FadeIn(FRONT, 0.5f);
        yield return 3f;
        yield return FadeOut(FRONT, 0.5f);
        direction.SetReflectionAcrive(false);
        change?.Invoke();
        yield return FadeIn(FRONT, 0.5f);
        Resume();
    }

    /// <summary>The conversation rests for one swing of the park's swinging ship.</summary>
    protected IEnumerator<Wait> WaitMessage()
    {
        yield return 4f;
        Resume();
    }

    /// <summary>The pig strikes the pose of <see cref="Den"/> alone, and its tune begins.</summary>
    protected IEnumerator<Wait> PigDen()
    {
        Face(pig, DOWN);
        yield return Run(world.StartDenAnime(0, isPig: true, isPlayer: false));
        Bgm(GAME_DEF.BGM_15_PIG);
        Resume();
    }

    /// <summary><see cref="BuildShip"/> in Tetra's dock, with the camera on it.</summary>
    /// <param name="emptyDock">The spot that shows the dock without a ship; it is hidden meanwhile.</param>
    protected IEnumerator<Wait> ShipAnimation(int point, int emptyDock)
    {
        Spot(emptyDock, false);
        CameraTo(new(-1740, -3100), blended: true);
        yield return Run(BuildShip(point));
        Spot(emptyDock, true);
    }

    /// <summary>The ship that stands half finished at a point is built to its end.</summary>
    protected IEnumerator<Wait> BuildShip(int point)
    {
        if (PointOf(EventData.EventType.AREA, point)?.Object.All<ShipMakeAnim>() is [{ mainAnim: var building }, ..])
        {
            building.Play();
            yield return Wait.Until(() => !building.IsPlaying);
        }
        Resume();
    }

    /// <summary>Three letters rise from a sleeper's head.</summary>
    protected Prop Snore(Vector2 head)
    {
        var letters = Put("event/asleep", head).OnLayer(MapLayer.FRONT);
        letters.Rise(8, 1.2f).Ease(Ease.InOutSine).Swing();
        return letters;
    }

    /// <summary>Darkens the surroundings of a place until the event ends.</summary>
    protected void Dusk(Vector2 around) => Put("event/dusk", around).Scaled(80).OnLayer(MapLayer.FRONT).IsDark();

    /// <summary>The pose 「でんっ！」: they turn on the spot and raise a hand.</summary>
    protected IEnumerator<Wait> Den(int npc, bool pig = true, bool player = true)
    {
        yield return Run(world.StartDenAnime(npc, pig, player));
        Resume();
    }

    /// <summary>
    /// Talks that were in the way of the story count as played: no sign hangs over those heads. A talk that has been played
    /// is left alone, so it does not matter how often this is called.
    /// </summary>
    /// <param name="talks">Events, and who talks.</param>
    protected void MarkPlayed(IEnumerable<KeyValuePair<int, int>> talks)
    {
        foreach (var (eventID, npc) in talks)
        {
            if (user.eventData.GetCount(eventID) > 0) continue;
            user.eventData.AddCount(eventID, 1);
            NpcOf(npc)?.SetEventParam();
        }
    }
}
