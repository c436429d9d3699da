using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 11: the crayfish of the farm are not angry. They have shed their shells, and nobody knocks.</summary>
public sealed class MAIN_11_EVENT : Stage
{
    const int EVENT_ZARI_FIRST = 11101, EVENT_ZARI_SECOND = 11102, EVENT_ZARI_THIRD = 11103, EVENT_MEME = 11104;
    const int EVENT_NUSHI_AFTER = 11105, EVENT_UMI_ZARI_WAIT = 11107, EVENT_NUSHI_WIN = 11108;
    const int EVENT_ZARI_THIRD_1 = 11111, EVENT_ZARI_THIRD_2 = 11112, EVENT_ZARI_THIRD_3 = 11113;
    const int EVENT_FIRST_ZARIGANI = 11181, EVENT_SECOND_ZARIGANI = 11182, EVENT_UMI_ZARI_LAST = 11191;
    const int EVENT_BLOCK_POKINAWA = 11193, EVENT_BLOCK_MEHMEH = 11194, EVENT_SPAWNER_LIMIT_ZARI = 11195, EVENT_SPAWNER_LIMIT_NUSHI = 11196;
    const int ZARIGANI_CUT_SPAWNER = 207, ZARIGANI_SPAWNER_FIRST = 208, ZARIGANI_SPAWNER_SECOND = 209, NUSHI_ZARIGANI_SPAWNER_ID = 211;
    const int ZARIGANI_SPAWNER_THIRD_1 = 210, ZARIGANI_SPAWNER_THIRD_2 = 213, ZARIGANI_SPAWNER_THIRD_3 = 214, INACTIVE_SPAWNERS_2 = 25;
    const int NUSHI_ZARIGANI_ID = 908, BOSS_NPC_ID = 29, ZARI_NPC_ID = 30, SUN_NPC_ID = 31, REWORD_ITEM_ID = 18, ROD_ID = StoryItem.FriendRod;
    const string UMI_SHIHUKU = "umi03_";

    static readonly int[] INACTIVE_SPAWNERS_1 = [22, 23, 24, 26];

    const int NPC_GOAT = 1080;

    static readonly Vector2[] rowOfCrayfish = [new(4725, 2696), new(4795, 2686), new(4865, 2686), new(4935, 2696)];
    static readonly Actor[] rappers = [new(BOSS_NPC_ID, 3340, 4092, RIGHT), new(ZARI_NPC_ID, 3501, 4107, RIGHT), new(SUN_NPC_ID, 3164, 4107, LEFT)];

    Prop? caught;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_ZARI_FIRST:
                MarkedSpawner(ZARIGANI_SPAWNER_FIRST, ACTIVE);
                Spawner(ZARIGANI_CUT_SPAWNER, INACTIVE);
                break;
            case EVENT_ZARI_SECOND: MarkedSpawner(ZARIGANI_SPAWNER_SECOND, ACTIVE); break;
            case EVENT_MEME or EVENT_UMI_ZARI_WAIT or EVENT_UMI_ZARI_LAST: Skin(UMI_ID, UMI_SHIHUKU); break;
            case EVENT_NUSHI_WIN: MarkedSpawner(NUSHI_ZARIGANI_SPAWNER_ID, ACTIVE); break;
            case EVENT_ZARI_THIRD_1: MarkedSpawner(ZARIGANI_SPAWNER_THIRD_1, ACTIVE); break;
            case EVENT_ZARI_THIRD_2: MarkedSpawner(ZARIGANI_SPAWNER_THIRD_2, ACTIVE); break;
            case EVENT_ZARI_THIRD_3: MarkedSpawner(ZARIGANI_SPAWNER_THIRD_3, ACTIVE); break;
            case EVENT_FIRST_ZARIGANI or EVENT_SECOND_ZARIGANI: Spawner(ZARIGANI_CUT_SPAWNER, ACTIVE); break;
            case EVENT_SPAWNER_LIMIT_ZARI: Spawners(INACTIVE, INACTIVE_SPAWNERS_1); break;
            case EVENT_SPAWNER_LIMIT_NUSHI: Spawner(INACTIVE_SPAWNERS_2, INACTIVE); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        if (HoldsSiosRod(eventID)) Lend(rod: ROD_ID);
        switch (eventID)
        {
            case EVENT_ZARI_FIRST:
                Spawner(ZARIGANI_SPAWNER_FIRST, INACTIVE);
                AtTheFarmPond("crayfish-angry");
                Npc(StoryCast.Mori, 5250, 2927, LEFT);
                break;
            case EVENT_ZARI_SECOND:
                Spawner(ZARIGANI_SPAWNER_SECOND, INACTIVE);
                AtTheFarmPond("crayfish-angry");
                Npc(UMI_ID, 5182, 2927, LEFT);
                Skin(UMI_ID, UMI_SHIHUKU);
                break;
            case EVENT_ZARI_THIRD:
                AtTheFarmPond("crayfish-soft");
                Npc(UMI_ID, 4895, 2880, LEFT);
                Skin(UMI_ID, UMI_SHIHUKU);
                break;
            case EVENT_MEME:
                PlayerAndPigAt(new(3508, 3620), DOWN, new(3574.973f, 3620), DOWN);
                Face(NpcOf(UMI_ID), UP);
                break;
            case EVENT_NUSHI_AFTER:
                Offstage(BOSS_NPC_ID);
                PlayerAndPigAt(new(3390, 3980), UP, new(3323.027f, 3980), UP);
                Npc(UMI_ID, 3542, 3980, UP);
                Spawner(NUSHI_ZARIGANI_SPAWNER_ID, INACTIVE);
                break;
            case EVENT_ZARI_THIRD_1:
                Spawner(ZARIGANI_SPAWNER_THIRD_1, INACTIVE);
                caught = HoldsUp("crayfish-soft");
                break;
            case EVENT_ZARI_THIRD_2:
                Spawner(ZARIGANI_SPAWNER_THIRD_2, INACTIVE);
                HoldsUp("crayfish-in-a-leaf");
                break;
            case EVENT_ZARI_THIRD_3:
                Spawner(ZARIGANI_SPAWNER_THIRD_3, INACTIVE);
                HoldsUp("crayfish-soft", aside: -40);
                HoldsUp("crayfish-shell", aside: 40);
                break;
            case EVENT_BLOCK_POKINAWA: Put("floating-board", player.GetPos() + new Vector2(-20, 100)); break;
            case EVENT_BLOCK_MEHMEH:
                var sign = player.GetPos() + new Vector2(-40, 90);
                Put("eaten-signpost", sign);
                Npc(NPC_GOAT, sign.X + 85, sign.Y + 50, LEFT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_MEME, 0): Run(direction.StartWaveAnime(new(3344, 4116))); break;
            case (EVENT_MEME, 1): Run(direction.StartEventFishShadow(NUSHI_ZARIGANI_ID, new(3344, 4116), 0, false)); break;
            case (EVENT_MEME, 2): Run(WhiteFadeOut(1)); break;
            case (EVENT_MEME, 3): Run(ZariEvent1After()); break;
            case (EVENT_MEME, 4) or (EVENT_NUSHI_AFTER, 1):
                BgmStop();
                Bgm(GAME_DEF.BGM_25_RAP);
                break;
            case (EVENT_MEME, 5):
                BgmStop();
                AreaBgm();
                break;

            case (EVENT_NUSHI_AFTER, 0): Run(BossReveal(new(3340, 4052), NUSHI_ZARIGANI_ID)); break;
            case (EVENT_NUSHI_AFTER, 2): Run(ZariEvent3()); break;
            case (EVENT_NUSHI_AFTER, 3):
                PlayerAndPigAt(new(5128.7f, 2660), LEFT, new(5130, 2601), LEFT);
                Npc(UMI_ID, 5093, 2731, DOWN);
                Put("quiet-sign", new(5000, 2670));
                Npc(NPC_GOAT, 4915, 2700, RIGHT);
                CameraTo(new(5060, 2680));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "hides": caught?.Shows("crayfish-hiding"); break;
            case "shell": Put("crayfish-shell", new(4895, 2945)).OnLayer(MapLayer.FRONT); break;
            case "drips": Run(UmiDrips()); break;
            case "folded": Put($"{REWORD_ITEM_ID}", new(3465, 3985)).Scaled(0.8f); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        if (HoldsSiosRod(eventID)) GiveBack();
        switch (eventID)
        {
            case EVENT_ZARI_THIRD: Spawners(NONE, INACTIVE_SPAWNERS_1); break;
            case EVENT_MEME: ShadowGone(); break;
            case EVENT_NUSHI_AFTER:
                Spawner(INACTIVE_SPAWNERS_2, NONE);
                Give(REWORD_ITEM_ID);
                break;
            case EVENT_BLOCK_POKINAWA: PlayerAt(new(-5497, -2998), UP); break;
            case EVENT_BLOCK_MEHMEH: PlayerAt(new(4400, 3500), RIGHT); break;
        }
    }

    IEnumerator<Wait> UmiDrips()
    {
        if (NpcOf(UMI_ID) is not { } umi) yield break;
        Put("puddle", umi.GetPos() - new Vector2(0, MapLayer.SOLES)).Scaled(0.7f).OnLayer(MapLayer.FISH).Faded(0).Fade(1, 1);
        for (int i = 0; i < 30; i++)
        {
            var drop = Put("water/sweat-drop", umi.GetPos() + new Vector2(-36 + i * 29 % 72, 30 - i * 17 % 40)).Scaled(0.5f).OnLayer(MapLayer.FRONT);
            drop.Rise(-45, 0.6f);
            drop.Fade(0, 0.6f);
            yield return 0.12f;
        }
    }

    static bool HoldsSiosRod(int eventID) => eventID is >= EVENT_ZARI_FIRST and <= EVENT_UMI_ZARI_WAIT;

    /// <summary>A catch, held up over the player's head.</summary>
    Prop HoldsUp(string picture, float aside = 0) => Put(picture, player.GetPos() + new Vector2(aside, 70)).OnLayer(MapLayer.FRONT);

    void AtTheFarmPond(string crayfish)
    {
        MakeRoom(new(4800, 2800));
        foreach (var place in rowOfCrayfish) Put(crayfish, place);
        PlayerAndPigAt(new(4761.027f, 2828), DOWN, new(4828, 2828), DOWN);
        CameraAt(new(4810, 2740));
    }

    /// <summary>Out of the white, three crayfish stand where the shadow was.</summary>
    IEnumerator<Wait> ZariEvent1After()
    {
        direction.EndEventFishShadow();
        Crowd(rappers);
        foreach (var rapper in rappers) Put("water-ring", new(rapper.X, rapper.Y - MapLayer.SOLES)).OnLayer(MapLayer.FISH);
        PlayerAt(new(3310, 3920), UP);
        Place(NpcOf(UMI_ID), new(3440, 3920), UP);
        CameraTo(new(3340, 4020));
        FadeColor(BACK, Color.White);
        yield return FadeIn(BACK, 1);
        yield return 1f;
        FadeColor(BACK, Color.Black);
        Resume();
    }

    /// <summary>Their boss goes back into the pond.</summary>
    IEnumerator<Wait> ZariEvent3()
    {
        yield return WhiteFlash();
        var uncovered = FadeIn(BACK, 1);
        yield return Run(direction.EndShineNushi(1));
        yield return uncovered;
        FadeColor(BACK, Color.Black);
        Resume();
        BgmStop();
        AreaBgm();
    }
}
