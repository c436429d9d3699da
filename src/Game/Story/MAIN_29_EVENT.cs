using System.Numerics;
using Engine;
using Game.Event;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 29: an old man and a fish keep an appointment every year.</summary>
public sealed class MAIN_29_EVENT : Stage
{
    const int EVENT_PART1 = 13901, EVENT_PART2 = 13902, EVENT_PART3 = 13903, EVENT_PART4 = 13904, EVENT_PUNCH = 13911, FLAG_BOSS = 13931;
    const int EVENT_ITEM_2 = 13922, NPC_OZISAN = 1241, NPC_KURO = MONDAY_ID, BOSS_FISH = 925, BOSS_SPAWNER = 234;

    /// <summary>Where they wait for the lord, and where it comes.</summary>
    static readonly Vector2 Shore = new(4188.6f, -10198.8f), Cove = new(4183, -10457), OverTheCove = new(4150, -10370);

    Prop? crab;

    protected override void OnWait(int eventID)
    {
        if (eventID == FLAG_BOSS) MarkedSpawner(BOSS_SPAWNER);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART1:
                PlayerAt(new(4165, -11240), RIGHT);
                Put("diver01_a", new(4290, -11265));
                break;
            case EVENT_PART2:
                PlayerAt(new(6305, -10136), UP);
                Npc(NPC_OZISAN, 5632.2f, -10189.4f, RIGHT);
                Walk(NpcOf(NPC_OZISAN), new(6170, -10170), 2);
                break;
            case EVENT_PART3:
                PlayerAt(Shore, DOWN);
                Npc(NPC_OZISAN, 4080, -10260, DOWN);
                CameraAt(OverTheCove);
                break;
            case EVENT_PART4:
                PlayerAt(Shore, DOWN);
                Offstage(NPC_OZISAN);
                Put("maitoshi-wading", new(3950, -10420));
                CameraAt(OverTheCove);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PART2, 0): Run(FishSpawn()); break;
            case (EVENT_PART2, 1): Run(MoveFish()); break;
            case (EVENT_PART2, 2):
                PlayerAt(new(5632.2f, -10189.4f), UP, distance: 100);
                Npc(NPC_KURO, 5194, -10310.4f, RIGHT);
                Npc(NPC_OZISAN, 5632.2f, -10189.4f, DOWN);
                break;
            case (EVENT_PART3, 0): Run(WhiteFade()); break;
            case (EVENT_PART3, 1): Run(WhiteFadeEnd()); break;
            case (EVENT_PART4, 0): Run(ShowFish()); break;
            case (EVENT_PART4, 1): Run(EndFish()); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "clockTaken":
                Spot(EVENT_ITEM_2, false);
                crab = Put("crab", new(5920, -10280));
                break;
            case "crabWalks": crab?.Move(new(5920, -10350), 2); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART3:
                ShadowGone();
                MarkedSpawner(BOSS_SPAWNER);
                break;
            case EVENT_PUNCH: PlayerAt(new(6654.8f, -10188), DOWN); break;
            case FLAG_BOSS: Spawner(BOSS_SPAWNER, INACTIVE); break;
        }
    }

    IEnumerator<Wait> FishSpawn() => FishShadow(BOSS_FISH, new(6305, -9957), 270, hold: 1);

    /// <summary>The lord has heard a clock, and its shadow swims off.</summary>
    IEnumerator<Wait> MoveFish()
    {
        direction.RotateEventFishShadow(0, 1);
        yield return 1.5f;
        direction.MoveEventFishShadow(new(6885, -9957), 2);
        yield return 2.5f;
        ShadowGone();
        Resume();
    }

    /// <summary>Fades to white, for two hours that the story skips.</summary>
    IEnumerator<Wait> WhiteFade() => WhiteFadeOut(0.5f);

    IEnumerator<Wait> WhiteFadeEnd()
    {
        FadeColor(BACK, Color.White);
        yield return FadeIn(BACK, 1);
        yield return 1f;
        FadeColor(BACK, Color.Black);
        yield return Run(direction.StartEventFishShadow(BOSS_FISH, Cove, 90));
        yield return 0.5f;
        Resume();
    }

    IEnumerator<Wait> ShowFish() => BossReveal(Cove, BOSS_FISH, light: 1, raised: 150);
    IEnumerator<Wait> EndFish() => BossHide();
}
