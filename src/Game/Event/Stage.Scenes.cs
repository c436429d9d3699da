using System.Numerics;
using Engine;
using Game.World;

namespace Game.Event;

// Scenes that come back in many chapters. A conversation that has paused for one of them goes on by itself behind it.
public abstract partial class Stage
{
    /// <summary>Leaves the view white.</summary>
    protected Routine WhiteFlash() => Run(direction.Flush());

    /// <summary>Something changes while one sees nothing but white.</summary>
    protected IEnumerator<Wait> FlashAndFadeIn(Action change)
    {
        yield return WhiteFlash();
        change();
        yield return Run(WhiteFadeIn(1));
    }

    protected IEnumerator<Wait> WhiteFadeOut(float sec = 0.8f)
    {
        FadeColor(BACK, Color.White);
        yield return FadeOut(BACK, sec);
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
    protected IEnumerator<Wait> FishShadow(int fish, Vector2 place, float rotation = 90, bool inside = false)
    {
        yield return Run(direction.StartEventFishShadow(fish, place, rotation, inside));
        Resume();
    }

    protected void ShadowGone() => direction.EventFishShadowDestroy();

    /// <summary>A thing comes down in its own light, as on a photo. It stays until <see cref="DirectionManager.EndShineItem"/>.</summary>
    protected IEnumerator<Wait> Photo(int item)
    {
        yield return WhiteFlash();
        yield return 1f;
        yield return Run(direction.StartShineItem(item));
        yield return 2f;
        Resume();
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

    /// <summary>Until the event ends it is nearly night around a place.</summary>
    protected void Dusk(Vector2 around) => Put("event/dusk", around).Scaled(80).OnLayer(MapLayer.FRONT);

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
