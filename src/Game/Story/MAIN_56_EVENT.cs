using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.Save.UserEventData;
using static Game.World.NpcManager;
using WeatherType = Game.MasterData.AreaData.WeatherType;

namespace Game.Story;

/// <summary>Chapter 56: the projector does not stop, and the night does not end. The pig is away, and nobody reads the player's silence.</summary>
public sealed class MAIN_56_EVENT : Stage
{
    const int EventPart1 = 16601, EventPart2 = 16602, EventPart3 = 16603, EventPart4 = 16604, EventPart5 = 16605, EventPig = 16624;
    const int EventFishAsked = 16613, Tench = 367, Lake = 105;
    const int NpcMother = StoryCast.Dora, NpcMob = StoryCast.Ichiban, ItemLunch = 85, AreaPodHouse = StoryRoom.Pod;

    /// <summary>The middle of the cloth.</summary>
    static readonly Vector2 onCloth = new(-1630, -3020);

    static readonly Actor[] audience =
        [new(TETRA_ID, -1570, -3210, UP), new(NOA_ID, -1830, -3220, RIGHT), new(PELU_ID, -1530, -3340, LEFT), new(POD_ID, -1450, -3370, UP)];

    Prop? brother;

    protected override void OnWait(int eventID)
    {
        if (eventID == EventPig) PigLeaves();
        if (eventID == EventFishAsked) MarkUntilCaught(Tench, Lake);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(-1714, -3250), UP);
                Crowd(audience);
                Put("cloth-screen", onCloth - new Vector2(0, 108));
                Put(Prop.Projector, new(-1615, -3385));
                foreach (var who in (Character[])[player, .. All(NOA_ID, PELU_ID, POD_ID)]) Put("hand-lantern", who.GetPos() + new Vector2(36, -48));
                CameraAt(new(-1640, -3230));
                break;
            case EventPart2 or EventPart5: PlayerAt(In(0, 500), UP, pig: 0); break;
            case EventPart3:
                PlayerAt(new(220, 6415), LEFT, pig: 0);
                Npc(NpcMob, 120, 6415, RIGHT);
                Lantern(new(70, 6365));
                break;
            case EventPart4: PlayerAt(new(-830, 6238), DOWN, pig: 0); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0): Npc(TETRA_ID, -1400, -3250, DOWN); break;
            case (EventPart1, 1):
                PlayerAt(new(-1400, -3350), UP);
                Npc(PELU_ID, -1300, -3300, LEFT);
                Hide(All(POD_ID, TETRA_ID));
                Offstage(NOA_ID);
                Lantern(new(-1260, -3355));
                Weather(WeatherType.MAIN_NIGHT, enforce: true);
                break;
            case (EventPart1, 2): Npc(TETRA_ID, -1400, -3240, DOWN); break;
            case (EventPart1, 3):
                Offstage(PELU_ID);
                PigLeaves();
                break;

            case (EventPart2, 0):
                PlayerAt(In(170.3f, 236.9f), UP, pig: 0);
                NpcIn(AreaPodHouse, NpcMother, 170.3f, 473.8f, DOWN);
                Sit(player);
                Sit(NpcOf(NpcMother));
                break;
            case (EventPart2, 1):
                Area(OUTSIDE);
                PlayerAt(new(-1110, -9657.5f), DOWN, pig: 0);
                foreach (float x in (float[])[-1190, -1120, -1050]) Glow(new(x, -9515)).Scaled(0.7f);
                Sit(player, false);
                break;
        }
    }

    /// <summary>Dora takes the fish once the player has been to the lake.</summary>
    public override int GetMessageBranch() => StateOf(EventPart4) == EventState.COMPLETE ? 2 : 1;

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "film":
                brother = Put("npc194_g", onCloth).Scaled(1.2f).OnLayer(MapLayer.FRONT).Faded(0);
                brother.Fade(0.75f, 1.5f);
                break;
            case "turns": brother?.Shows("npc194_d"); break;
            case "leaves": brother?.Object.ScaleTo(0.3f, 5); break;
            case "blank": brother?.Fade(0, 1); break;
            case "shore":
                MakeRoom(new(-700, 7100), 500);
                PlayerAt(new(-715, 7215), DOWN, pig: 0);
                Npc(NpcMob, -640, 7215, DOWN);
                Lantern(new(-775, 7180));
                break;
            case "lunch": Put($"{ItemLunch}", In(100, 385)).OnLayer(MapLayer.FRONT); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID == EventPart5) Give(ItemLunch);
    }

    void PigLeaves()
    {
        PigStays();
        Place(pig, new(0, -30000));
    }
}
