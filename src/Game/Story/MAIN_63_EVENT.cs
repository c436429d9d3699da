/*
 * Plays two scenes through the hooks of Stage: a trophy handed over, and a talk at a door that
 * breaks into a memory. OnStart sets each scene, cues and marks move it on, and OnEnd gives the
 * trophy or brings back whoever was hidden. The memory spans three marks of part 2, which must
 * come in order: one fades into it, the next turns the screen white, and the last returns to the
 * door.
 */
using System.Numerics;
using Engine;
using Game.Event;

namespace Game.Story;

/// <summary>Chapter 63: the man who drew the picture book tells what "H.L." stands for, and why its last page is empty.</summary>
public sealed class MAIN_63_EVENT : Stage
{
    const int EventPart1 = 17301, EventPart2 = 17302, EventBlockUmi = 17311;
    const int NpcZukanOji = StoryCast.Raku, NpcMob = StoryCast.Mizuyari, ItemZukanTrophyGold = 33003;
    const float WhiteSec = 0.6f;

    /// <summary>Where the two friends sat as boys.</summary>
    static readonly Vector2 waterside = new(1080, 8100);

    /// <summary>
    /// Null until part 1 starts, hence the null check at the cue "taken".
    /// </summary>
    Prop? trophy;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(0, -150), DOWN);
                trophy = Put("thing/trophy", new(0, -10));
                break;
            case EventPart2:
                PlayerAt(new(-3455.5f, -400), UP);
                MakeRoom(new(-3300, -300), 450);
                Hide(Who(NpcMob));
                Put("event/door-note", new(-3455.5f, -10)).Raised(80);
                // Player and pig stop 34 to either side of the note at -3455.5, where the camera
                // looks.
                Walk(player, new(-3489.5f, -100), 3);
                Walk(pig, new(-3421.5f, -100), 3);
                CameraAt(new(-3455.5f, -100));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, 0): Npc(NpcZukanOji, -3055.5f, -300, UP); break;
            case (EventPart2, 1): Run(StartFlashBack()); break;
            case (EventPart2, 2): Run(WhiteFadeOut(WhiteSec)); break;
            case (EventPart2, 3): Run(FinishWhiteFade()); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "turn": Face([player, pig], UP); break;
            case "taken": trophy?.TakeAway(); break;
            case "comes":
                Walk(Who(NpcZukanOji), new(-3455.5f, -240), 2.4f);
                Who(NpcZukanOji)?.SetDirection(UP, 0.1f);
                Face([player, pig], DOWN);
                CameraAt(new(-3455.5f, -200));
                break;
            // Moves the camera's target over a time of 2 instead of calling CameraAt, ending at
            // 1080 - 140 = 940.
            case "boys": world.m_eventCameraTarget.MoveTo(waterside + new Vector2(-140, 0), 2, Space.World); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            // The guard keeps a replay from giving a second trophy; with one in hand, no case
            // matches.
            case EventPart1 when !user.itemData.IsGetItem(ItemZukanTrophyGold): Give(ItemZukanTrophyGold); break;
            case EventPart2: Show(Who(NpcMob)); break;
            case EventBlockUmi: PlayerAt(new(-3455.5f, -150), DOWN); break;
        }
    }

    /// <summary>The castle's moat, fifty years ago.</summary>
    IEnumerator<Wait> StartFlashBack()
    {
        // Camera, weather and props change only after the screen is white, so the jump to the
        // waterside is not seen.
        yield return FadeToWhite(WhiteSec);
        CameraAt(new(735, 8500));
        Weather(AreaData.WeatherType.MEMORY);
        Put("raku-at-eight_q", waterside).Scaled(0.8f);
        Put("hiruma-at-eight_g", waterside + new Vector2(-10, -80)).Scaled(0.8f).Turned(90);
        Snore(waterside + new Vector2(-60, -70));
        Put("thing/easel", waterside + new Vector2(62, -10)).Scaled(0.7f);
        Put("サワガニa", waterside + new Vector2(60, -100)).Scaled(0.3f);
        yield return 1f;
        yield return Run(WhiteFadeIn(WhiteSec));
    }

    IEnumerator<Wait> FinishWhiteFade()
    {
        // Relies on the white left by mark 2 to cover the change back.
        Weather(AreaData.WeatherType.NONE);
        CameraAt(new(-3455.5f, -300));
        yield return 0.5f;
        yield return Run(WhiteFadeIn(WhiteSec));
    }
}
