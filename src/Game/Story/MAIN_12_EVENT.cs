using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.AreaData;

namespace Game.Story;

/// <summary>Chapter 12: the player loses to the lord of the thunder, and somebody carries him home.</summary>
public sealed class MAIN_12_EVENT : Stage
{
    const int EVENT_PIKAGORO = 11201, EVENT_LOSE = 11211, EVENT_PIKAGORO_BLOCK = 11291, NUSHI_ID = 909, NUSHI_SPAWNER_ID = 212;

    static readonly Vector2 NUSHI_POS = new(-7288, -5291);

    /// <summary>The shadow is longer than a boat.</summary>
    const float LordScale = 1.4f;

    /// <summary>They have sheltered under the long roof for twenty years, and sing in three parts.</summary>
    internal static readonly Actor[] Chorus = [new(37, -7005, -4895), new(38, -6925, -4895), new(39, -6845, -4895)];

    protected override void OnWait(int eventID)
    {
        if (eventID != EVENT_LOSE) return;
        MarkedSpawner(NUSHI_SPAWNER_ID, ACTIVE);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PIKAGORO:
                PlayerAt(new(-6967, -5005), DOWN);
                Spot(EVENT_PIKAGORO_BLOCK, false);      // its pictures stand in for the chorus between scenes
                Crowd(Chorus);
                CameraAt(new(-6940, -4950));
                break;
            case EVENT_LOSE:
                Spawner(NUSHI_SPAWNER_ID, INACTIVE);
                PlayerAt(new(-7520, -5002), UP, pigFaces: true);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PIKAGORO, 0): PlayerAt(new(-7620, -5002), UP, pigFaces: true); break;
            case (EVENT_PIKAGORO, 1): Run(StartNushiShadowEvent()); break;
            case (EVENT_LOSE, 0): Run(Thunder()); break;
            case (EVENT_LOSE, 1): Run(Reflection(PlayerFalls)); break;
            case (EVENT_LOSE, 2):
                Area(StoryRoom.Home);
                PlayerAt(In(-98, 204), UP, pigFaces: true);
                Place(player, In(-127.5f, 207.5f));
                Sit(player);
                Weather(WeatherType.NONE);
                Put("plain-chair", In(-136, 140)).Raised(-40);
                Put("puddle", In(-130, 140)).OnLayer(MapLayer.FISH);
                Put("wet-trail", In(-85, -70)).OnLayer(MapLayer.FISH);
                PigAt(In(-35, 190), LEFT);
                CameraTo(In(-60, 140));
                break;
            case (EVENT_LOSE, 3): Tilt(player, 0, 0.5f); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "hooked": Run(DraggedToTheEdge()); break;
            case "glint": Run(LightningClimbsTheLine()); break;
            case "sparks": Run(SparksAtBothEnds()); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PIKAGORO:
                ShadowGone();
                Spot(EVENT_PIKAGORO_BLOCK, true);
                break;
            case EVENT_LOSE:
                Sit(player, false);
                Area(OUTSIDE);
                Place(player, Vector2.Zero, DOWN);
                CameraTo(Vector2.Zero);
                break;
            case EVENT_PIKAGORO_BLOCK: PlayerAt(new(-7288, -5091), DOWN); break;
        }
    }

    /// <summary>The hooked lord drags the player and the pig to the water's edge.</summary>
    IEnumerator<Wait> DraggedToTheEdge()
    {
        Walk(player, new(-7560, -5105), 0.4f);
        Walk(pig, new(-7635, -5085), 0.5f);
        yield return 0.6f;
        Face(player, DOWN);
        player.FishingStart();
        player.FishingPull();
        player.FishingAnimeStart();
        CameraTo(new(-7540, -5190), blended: true);
    }

    IEnumerator<Wait> LightningClimbsTheLine()
    {
        for (int i = 0; i < 5; i++)
        {
            var spark = Put("electric-spark", new(-7563, -5304)).Scaled(0.6f).OnLayer(MapLayer.LIGHT);
            yield return spark.Move(new(-7430, -5100), 0.5f);
            spark.Fade(0, 0.2f);
        }
    }

    IEnumerator<Wait> SparksAtBothEnds()
    {
        for (int i = 0; i < 8; i++)
        {
            var spark = Put("electric-spark", NUSHI_POS + new Vector2(i % 2 == 0 ? 150 : -150, 0)).OnLayer(MapLayer.LIGHT);
            yield return 0.5f;
            spark.Fade(0, 0.2f);
            yield return 0.2f;
        }
    }

    /// <summary>Ends the fishing pose and lays the player on his side.</summary>
    void PlayerFalls()
    {
        player.Tug.Release();
        player.BattleEnd();
        player.Stop();
        Tilt(player, 90, 0);
    }

    IEnumerator<Wait> StartNushiShadowEvent()
    {
        BgmStop(1);
        yield return 1f;
        yield return Run(direction.StartEventFishShadow(NUSHI_ID, NUSHI_POS, 180, false, LordScale));
        yield return 2f;
        AreaBgm();
        Resume();
    }
}
