/*
 * Stages three scenes around one big fish in the strait: its shadow shows itself, it is hooked,
 * and it bars the way further on. OnWait and OnStart set spawners and positions, OnMark launches
 * the coroutines that move camera, music and shadow, and OnEnd settles spawners and reward. These
 * coroutines do not call Resume themselves; the talk is timed by the number given to TalkWaits
 * beside each Run, so a change to the waits in one calls for a look at the other. Cues add short
 * effects in the middle of the talk.
 */
using System.Numerics;
using Engine;
using Game.Event;

namespace Game.Story;

/// <summary>Chapter 6: the lord of the strait has lain in ambush for three years, and has a cough.</summary>
public sealed class MAIN_6_EVENT : Stage
{
    const int EVENT_ONE = 10601, EVENT_NUSHI = 10602, EVENT_NUSHI_BLOCK = 10603;
    const int AKAME_ID = 514, NUSHI_ID = 903, ZAKO1_SPAWNER_ID = 16, ZAKO2_SPAWNER_ID = 17, NUSHI_SPAWNER_ID = 204, SCRAP_ID = StoryItem.Scrap;

    static readonly Vector2 NUSHI_POS = new(2950, 1337), PLAYER_POS = new(2546, 1337);

    protected override void OnWait(int eventID)
    {
        // Stands before the check, so these two spawners go inactive while any event of this class
        // waits; the lord's spawner is marked only for EVENT_NUSHI.
        Spawners(INACTIVE, ZAKO1_SPAWNER_ID, ZAKO2_SPAWNER_ID);
        if (eventID != EVENT_NUSHI) return;
        MarkedSpawner(NUSHI_SPAWNER_ID, ACTIVE);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_ONE or EVENT_NUSHI:
                MakeRoom(PLAYER_POS);
                PlayerAt(PLAYER_POS, RIGHT);
                if (eventID == EVENT_NUSHI) Spawner(NUSHI_SPAWNER_ID, INACTIVE);     // it is on the hook, not in the water
                break;
            case EVENT_NUSHI_BLOCK: Spawner(NUSHI_SPAWNER_ID, INACTIVE); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_ONE, _):
                Run(StartNushiShadowEvent());
                TalkWaits(6);
                break;
            case (EVENT_NUSHI, 0):
                Run(StartNushiShineEvent());
                TalkWaits(7);
                break;
            case (EVENT_NUSHI, 1): Run(direction.EndShineNushi(0)); break;
            case (EVENT_NUSHI_BLOCK, 0):
                Run(StartNushiBlockEvent());
                TalkWaits(5);
                break;
            case (EVENT_NUSHI_BLOCK, 1): direction.EndEventFishShadow(); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            // The scrap flies from (2950, 1587) to (2636, 1307), just right of where OnStart put
            // the player. This is only the picture; the item itself is given in OnEnd.
            case "iron": Put($"{SCRAP_ID}", NUSHI_POS + new Vector2(0, 250)).Scaled(0.7f).Move(PLAYER_POS + new Vector2(90, -30), 0.9f); break;
            case "boo": Run(LordSpringsUp()); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_ONE: ShadowGone(); break;
            case EVENT_NUSHI:
                Spawners(NONE, ZAKO1_SPAWNER_ID, ZAKO2_SPAWNER_ID);
                Spawner(NUSHI_SPAWNER_ID, INACTIVE);
                Give(SCRAP_ID);
                break;
            case EVENT_NUSHI_BLOCK:
                PlayerAt(PLAYER_POS, RIGHT, pig: 0);
                // Undoes what OnStart did for this scene: the spawner was off only while the
                // shadow played its part.
                Spawner(NUSHI_SPAWNER_ID, ACTIVE);
                ShadowGone();
                break;
        }
    }

    IEnumerator<Wait> StartNushiShadowEvent()
    {
        CameraTo(NUSHI_POS, blended: true);
        BgmStop(1);
        yield return 1f;
        yield return Run(direction.StartEventFishShadow(NUSHI_ID, NUSHI_POS, 180, false));
        yield return 2f;
        AreaBgm();
    }

    IEnumerator<Wait> StartNushiShineEvent()
    {
        BgmStop(1);
        CameraTo(NUSHI_POS, blended: true);
        yield return 1f;
        yield return WhiteFlash();
        yield return 0.5f;
        yield return Run(direction.StartShineNushi(NUSHI_POS, AKAME_ID, 0, 250));
        yield return 1f;
        AreaBgm();
        // OnStart put the player at x 2546, so the camera settles at (2748, 1337), with player and
        // lord equally far from the middle.
        CameraTo((player.GetPos() + NUSHI_POS) / 2, blended: true);
    }

    /// <summary>The lord's shadow rises right before a player who tries to slip past.</summary>
    IEnumerator<Wait> StartNushiBlockEvent()
    {
        // The shadow rises at the player's own height, but no higher than 1950: a y of 1400 stays
        // 1400, one of 2100 becomes 1950.
        var place = new Vector2(3350, Math.Min(player.GetPos().Y, 1950));
        CameraTo(place, blended: true);
        BgmStop(1);
        yield return 1f;
        yield return Run(direction.StartEventFishShadow(NUSHI_ID, place, 270, false));
        yield return 2f;
    }

    /// <summary>The lord leaps out of the water and sinks back.</summary>
    IEnumerator<Wait> LordSpringsUp()
    {
        var lord = PutLord(AKAME_ID, new(2790, 1280)).Scaled(0.7f).Faded(0);
        lord.Fade(1, 0.1f);
        yield return lord.Rise(110, 0.2f);
        yield return 2f;
        // Neither call is yielded, so sinking and fading run side by side over the same 0.4.
        lord.Rise(-110, 0.4f);
        lord.Fade(0, 0.4f);
    }
}
