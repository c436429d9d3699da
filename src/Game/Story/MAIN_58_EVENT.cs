using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 58: Umi is there first. The beach is cleaned, and after sixteen years she goes into the sea.</summary>
public sealed class MAIN_58_EVENT : Stage
{
    const int
        EventPart1 = 16801, EventPart2 = 16802, EventPart3 = 16803, EventPart4 = 16804, EventPart5 = 16805, EventPart6 = 16806, EventPart7 = 16807,
        EventBossWin = 16811, EventTalk = 16824, EventLostItem1 = 16834, EventLostItem2 = 16835, EventLostItem3 = 16836;

    /// <summary>What she remembers at the hut, the pier and the rocks; and the rubbish on the beach.</summary>
    const int EventObj1 = 16831, EventObj2 = 16832, EventObj3 = 16833, EventObj4 = 16837;

    const int NpcHl = 245, NpcDiver = 244, NpcOldDiver = 246, NpcNamako1 = 281, NpcNamako2 = 282, NpcNamako3 = 283;
    const int FishBossID = 943, SpawnerBoss = 251, ItemID = 83, ItemID2 = 84, ItemID3 = StoryItem.Trash, RodID = StoryItem.HlRod;

    static readonly Actor[] onBeach = [new(UMI_ID, 6640, -9690, RIGHT), new(NpcHl, 6735, -9690, LEFT)];

    static readonly Vector2 doorpost = new(5335, -11150);

    Prop? umi;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventBossWin: MarkedSpawner(SpawnerBoss); break;
            case EventTalk: RodImage(NpcOf(NpcHl), RodID); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(0, -100), DOWN);
                Holds(pig, "envelope", new(-6, -44));
                break;
            case EventPart2:
                PlayerAt(new(4917, -11150), UP);
                Npc(NpcDiver, 5070, -11150, LEFT);
                break;
            case EventPart3:
                PlayerAt(new(5044, -10305), UP);
                Npc(NpcOldDiver, 5180, -10290, LEFT);
                break;
            case EventPart4:
                MakeRoom(new(6666, -9680));
                PlayerAt(new(6666, -9600), DOWN);
                Npc(UMI_ID, 6666, -9730, UP);
                break;
            case EventPart5:
                MakeRoom(new(6656, -6650), 450);
                PlayerAt(new(6656, -6850), UP, pigFaces: true);
                Crowd([new(NpcNamako1, 6622, -6450), new(NpcNamako2, 6690, -6450), new(NpcNamako3, 6656, -6400)]);
                break;
            case EventPart6:
                MakeRoom(new(6666, -9680));
                PlayerAt(new(6666, -9330), DOWN);
                Crowd(onBeach);
                Spot(EventObj4, true);
                break;
            case EventPart7:
                MakeRoom(new(6666, -9680));
                MakeRoom(new(5900, -9600));
                PlayerAt(new(6720, -9560), DOWN);
                Crowd(onBeach);
                Rod(NpcOf(NpcHl), false);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, _):
                Place(player, new(5230, -11116), RIGHT);
                PigAt(new(5230, -11184), RIGHT);
                Offstage(NpcDiver);
                Put("doorpost", doorpost);
                CameraAt(new(5290, -11130));
                break;

            case (EventPart6, 0):
                PlayerAt(new(6666, -9514), DOWN);
                CameraAt(new(6666, -9682));
                break;
            case (EventPart6, 1):
                RodImage(NpcOf(NpcHl), RodID);
                Face(NpcOf(NpcHl), DOWN);
                break;
            case (EventPart6, 2):
                CameraTo(new(6666, -9860), blended: true);
                Run(LordComesToBeach());
                break;

            case (EventPart7, 0):
                Spot(EventObj4, false);
                Holds(NpcOf(NpcHl), "rubbish-bag", new(40, -44));
                break;
            case (EventPart7, 1): Hide(NpcOf(NpcHl)); break;

            // The walk: the hut, the pier, the rocks, the shore, the village.
            case (EventPart7, 2):
                Spot(EventObj1, true);
                PlayerAndPigAt(new(6090, -9533), LEFT, new(5810, -9520), RIGHT);
                Crowd([new(UMI_ID, 5900, -9600, DOWN, Skins.UmiOnBeach)]);
                CameraAt(new(5900, -9600));
                break;
            case (EventPart7, 3):
                Spot(EventObj1, false);
                Spot(EventObj2, true);
                PlayerAndPigAt(new(6845, -9650), DOWN, new(6798.8f, -9691.3f), UP);
                CameraAt(new(6798.8f, -9691.3f));
                Npc(UMI_ID, 6736, -9709, RIGHT);
                break;
            case (EventPart7, 4):
                Spot(EventObj2, false);
                Spot(EventObj3, true);
                PlayerAt(new(4175, -9990), DOWN);
                Npc(UMI_ID, 4065, -10050, RIGHT);
                break;
            case (EventPart7, 5):
                Spot(EventObj3, false);
                pig.SetBodySkinUmi();
                PlayerLooksLeftAt(new(6376, -10344));
                Put("yellow-boots", new(6280, -10390));
                break;
            case (EventPart7, 6):
                pig.SetDefaultBodySkin();
                PlayerLooksLeftAt(new(5699, -11153));
                Crowd([new(UMI_ID, 5565, -11153, RIGHT, Skins.Umi)]);
                Put("doorpost-new-line", doorpost);
                CameraAt(new(5540, -11153));
                Sunset(new(5540, -11153));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "crab": Put("crab", new(40, -190)); break;
            case "surfaces": umi = Put("umi-afloat", new(6185, -10455)).OnLayer(MapLayer.FRONT); break;
            case "dives":
                umi?.Rise(-30, 0.5f);
                umi?.Fade(0, 0.5f);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart6: ShadowGone(); break;
            case EventPart7:
                Give(ItemID);
                Give(ItemID2);
                OwnSkin(UMI_ID);
                break;
            case EventBossWin: Spawner(SpawnerBoss, INACTIVE); break;
            case EventLostItem1 or EventLostItem2 or EventLostItem3: Give(ItemID3); break;
        }
    }

    /// <summary>The lord appears, then comes so near that the window with the words does not hide it.</summary>
    IEnumerator<Wait> LordComesToBeach()
    {
        yield return Run(FishShadow(FishBossID, new(6666, -9990), scale: 1.5f));
        direction.MoveEventFishShadow(new(6560, -9880), 1.5f);
        yield return 1.5f;
        Surfaces(FishBossID, new(6600, -9925), 0.7f);
    }
}
