using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>Chapter 27: twins who always draw, and cannot bear to win. The second one's door is shut by <see cref="Doors"/>.</summary>
public sealed class MAIN_27_EVENT : Stage
{
    const int EVENT_HUTAGO_ARRIVE = 13701, EVENT_BOARD_CHECK = 13702, EVENT_HOME1_ENTER = 13703, EVENT_CLEAR_1 = 13704, EVENT_HOME2_ENTER = 13705;
    const int FISH_CELAR = 13722, EVENT_KAKI_TAKE = 13726, KAKI_CLEAR = 13724, PIG_CLEAR = 13725, EVENT_BOSS1_WIN = 13709, EVENT_BOSS2_WIN = 13710;
    const int EventFishAsked = 13706, FLAG_BOSS1 = 13743, FLAG_BOSS2 = 13744;
    const int AREA_HOUSE1 = 1260, AREA_HOUSE2 = 1261, GU = 1290, NPC_BASAN_ID = StoryCast.Paa, ITEM_KAKI = 50;
    const int BOSS1_ID = 923, BOSS2_ID = 924, BOSS1_SPAWNER = 232, BOSS2_SPAWNER = 233;

    /// <summary>Height of the pillow above the bed's feet.</summary>
    const float Bed = 70;

    /// <summary>The fish that looks the same from every side.</summary>
    const string Puffer = "イシガキフグa";
    const int PufferFish = 326;

    static readonly Vector2 Shore = new(1080, -11500), Bay = new(1080, -11740), OverTheBay = new(1080, -11650);

    Prop? board, fish, persimmon;

    protected override void OnWait(int eventID)
    {
        if (IsFirstWaiting(eventID))
            board = PutIn(OUTSIDE, IsOver(EVENT_BOARD_CHECK) ? "vote-board-413-413" : "vote-board-412-412", new(1617, -10800));
        switch (eventID)
        {
            case EventFishAsked: MarkUntilCaught(PufferFish, 69, 70, 74); break;
            case FLAG_BOSS1: MarkedSpawner(BOSS1_SPAWNER); break;
            case FLAG_BOSS2: MarkedSpawner(BOSS2_SPAWNER); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_HUTAGO_ARRIVE: PlayerAt(new(1094, -11450), UP); break;
            case EVENT_BOARD_CHECK: PlayerAt(new(1616.9f, -10938.6f), UP); break;
            case EVENT_HOME1_ENTER:
                PlayerAt(In(0, -115), UP);
                NpcIn(AREA_HOUSE1, GU, -30, 40, DOWN);
                break;
            case EVENT_HOME2_ENTER:
                PlayerAt(In(0, -115), UP);
                NpcIn(AREA_HOUSE2, StoryCast.Choki, 0, 290, DOWN);
                break;
            case EVENT_CLEAR_1:
                Area(AREA_HOUSE1);
                PlayerAt(In(-120, -100), UP);
                NpcIn(AREA_HOUSE1, GU, -120, 0, DOWN);
                break;
            case EventFishAsked: CameraTo(In(-120, -130), blended: true); break;
            case FISH_CELAR:
                Area(AREA_HOUSE2);
                PlayerAt(In(-170, -110), RIGHT);
                PigAt(In(-90, -165), UP);
                NpcIn(AREA_HOUSE2, StoryCast.Choki, 80, -60, LEFT);
                fish = Put(Puffer, In(0, -60)).Scaled(0.4f).Raised(20);
                break;
            case KAKI_CLEAR:
                Area(AREA_HOUSE2);
                PlayerAndPigAt(In(-10, 70), LEFT, In(60, 55), LEFT);
                break;
            case PIG_CLEAR:
                Area(AREA_HOUSE2);
                PlayerAt(In(-120, 215), UP);
                NpcIn(AREA_HOUSE2, StoryCast.Choki, -10, 250, LEFT);
                persimmon = Put($"{ITEM_KAKI}", default).Scaled(0.4f).CarriedBy(NpcOf(StoryCast.Choki), new(-22, 32)).Raised(50);
                break;
            case EVENT_BOSS1_WIN:
                PlayerAt(Shore, DOWN);
                CameraAt(OverTheBay);
                break;
            case EVENT_BOSS2_WIN:
                PlayerAt(Shore, DOWN);
                Npc(NPC_BASAN_ID, 1080, -10880, DOWN);
                CameraAt(OverTheBay);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_BOARD_CHECK, 0):
                PlayerAt(new(836, -11043), UP, distance: 100);
                Put("twin-smoke", new(1000, -10814)).OnLayer(MapLayer.FRONT);
                CameraAt(new(1000, -10900));
                break;
            case (EVENT_HOME2_ENTER, 0): PlayerAt(In(0, 200), UP); break;
            case (PIG_CLEAR, 0):
                pig.SetCollider(false);
                NpcIn(AREA_HOUSE2, NpcData.PIG_ID, -120, 260, DOWN);
                Face(player, UP);
                Place(player, In(-215, 190));
                Lift(pig, Bed);
                NpcIn(AREA_HOUSE2, StoryCast.Choki, -62, 250, DOWN);
                Tilt(NpcOf(StoryCast.Choki), 50, 0);
                break;
            case (PIG_CLEAR, 1):
                pig.SetCollider(true);
                Lift(pig, -Bed);
                Tilt(NpcOf(StoryCast.Choki), 0, 0);
                Area(OUTSIDE);
                PlayerAt(new(1080, -11300), DOWN);
                CameraTo(Shore, blended: true);
                break;
            case (PIG_CLEAR, 2): Run(FishSpawn(BOSS1_ID)); break;
            case (EVENT_BOSS1_WIN, 0): Run(ShowFish(BOSS1_ID)); break;
            case (EVENT_BOSS1_WIN, 2): Run(FishSpawn(BOSS2_ID)); break;
            case (EVENT_BOSS2_WIN, 0): Run(ShowFish(BOSS2_ID)); break;
            case (EVENT_BOSS1_WIN or EVENT_BOSS2_WIN, 1): Run(EndFish()); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "vote": board?.Shows("vote-board-413-412"); break;
            case "voteAgainst": board?.Shows("vote-board-413-413"); break;
            case "looksFromAllSides": Run(LookFromAllSides()); break;
            case "eaten": persimmon?.Fade(0, 1.5f); break;
            case "twinsComeOut":
                Npc(GU, 680, -11200, RIGHT);
                Npc(StoryCast.Choki, 1330, -10950, DOWN);
                Walk(NpcOf(GU), new(905, -11385), 1.2f);
                Walk(NpcOf(StoryCast.Choki), new(1060, -11150), 0.7f);
                Walk(NpcOf(StoryCast.Choki), new(965, -11385), 0.6f);
                NpcOf(StoryCast.Choki)?.SetDirection(LEFT, 0);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_KAKI_TAKE: Give(ITEM_KAKI); break;
            case PIG_CLEAR:
                ShadowGone();
                MarkedSpawner(BOSS1_SPAWNER);
                break;
            case EVENT_BOSS1_WIN:
                ShadowGone();
                MarkedSpawner(BOSS2_SPAWNER);
                break;
            case FLAG_BOSS1: Spawner(BOSS1_SPAWNER, INACTIVE); break;
            case FLAG_BOSS2: Spawner(BOSS2_SPAWNER, INACTIVE); break;
        }
    }

    /// <summary>From the right, from the left, from the front; and each time the fish puffs itself up.</summary>
    IEnumerator<Wait> LookFromAllSides()
    {
        var choki = NpcOf(StoryCast.Choki);
        foreach (var (place, facing) in ((Vector2, Direction)[])[(In(70, -60), LEFT), (In(-70, -60), RIGHT), (In(0, -5), DOWN)])
        {
            if (facing is RIGHT) Walk(choki, In(0, 10), 0.4f);
            Walk(choki, place, 0.4f);
            choki?.SetDirection(facing, 0);
            yield return facing is RIGHT ? 1f : 0.6f;
            fish?.Scaled(0.55f);
            yield return 0.5f;
            fish?.Scaled(0.4f);
        }
    }

    /// <summary>Draws a figure in front of the thing that it lies on, which is so high.</summary>
    static void Lift(Character who, float height) => who.Object.Get<Sort>()!.Foot -= height;

    /// <summary>Of both lords people speak before they are caught: one is a fist, the other a pair of scissors.</summary>
    IEnumerator<Wait> FishSpawn(int fish)
    {
        yield return Run(FishShadow(fish, Bay, hold: 1));
        Surfaces(fish, Bay, isDark: true);
    }

    IEnumerator<Wait> ShowFish(int fish) => BossReveal(Bay, fish, light: 1, raised: 150);
    IEnumerator<Wait> EndFish() => BossHide();
}
