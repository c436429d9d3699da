/*
 * Stages four scenes: the circus, the car before the castle, the hall and the top-floor room.
 * OnStart sets them up, OnMark turns them, and routines carry the moves that take time. The car is
 * one object, found through Car and moved by DriveCar, which both the cue and MoveCarAnim call,
 * while _carAnim holds its latest movement. MoveCarAnim drives the last stretch, removes the car
 * and lets the conversation go on with Resume.
 */
using Engine;
using Game.Event;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 38: the pig gives up fame because of the catering, and the black suits have lost Sio.</summary>
public sealed class MAIN_38_EVENT : Stage
{
    const int
        EventPart1 = 14801, EventPart2 = 14802, EventPart3 = 14803, EventPart4 = 14804,
        EventCar = 14821, TalkEventPig = 14836, BlockCastle = 14898, BlockUzu = 14899;

    const int NpcClown = StoryCast.Ochi, NpcMob1 = 1352, NpcMob2 = 1353, NpcMob3 = 1460, NpcMob4 = 1461;
    const int ItemHl = 73, AreaCircus = StoryRoom.Circus, AreaHlFront = StoryRoom.HlHall, AreaHlRoom = StoryRoom.HlTopFloor;

    /// <summary>So much further back the car is sorted than it stands: it comes out under the arch before the castle.</summary>
    const float BehindArch = 200;

    /// <summary>The clown stands; all others sit.</summary>
    internal static readonly Actor[] _circusData =
    [
        new(NpcClown, 147, 397.7f), new(1092, -128, 224.55f, UP), new(1094, -80, 224.55f, UP), new(1120, 282.2f, 224.55f, UP),
        new(1111, 194.4f, 224.55f, UP), new(1112, 237.2f, 224.55f, UP), new(1121, 215, 121.9f, UP), new(1125, 259.4f, 121.9f, UP),
    ];

    static readonly Actor[] _npcKuro =
        [new(MONDAY_ID, 6551, -5768, UP), new(TUESDAY_ID, 6619, -5768, UP), new(WEDNESDAY_ID, 6687, -5768, UP), new(THURSDAY_ID, 6755, -5768, UP)];

    /// <summary>Children who have seen the car go by.</summary>
    static readonly Actor[] witnesses =
        [new(NpcMob1, 6560, -5740, UP), new(NpcMob2, 6622, -5760, UP), new(NpcMob3, 6690, -5760, UP), new(NpcMob4, 6752, -5740, UP)];

    Tween? _carAnim;

    /// <summary>
    /// Null when no AREA point is found for EventCar; the uses below allow for that, and the scene
    /// then plays without a car.
    /// </summary>
    GameObject? Car => PointOf(EventType.AREA, EventCar)?.Object;

    protected override void OnWait(int eventID)
    {
        if (eventID == EventPart1) MarkPlayed([new(TalkEventPig, NpcData.PIG_ID)]);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                MakeRoom(In(65, 250), 600);
                PlayerAt(In(-101.5f, 121.9f), UP, pig: 0);
                Sit(player);
                NpcIn(AreaCircus, NpcData.PIG_ID, -50, 340, DOWN);
                CrowdIn(AreaCircus, _circusData);
                // The flag is false for the clown alone, so one call raises him and seats the
                // rest.
                foreach (var actor in _circusData) Sit(NpcOf(actor.Npc), actor.Npc != NpcClown);
                Spot(EventPart1, false);
                CameraAt(In(65, 250));
                break;
            case EventPart2:
                MakeRoom(new(6653, -5672), 600);
                PlayerAt(new(6653, -5672), UP);
                Hide(All(witnesses));
                Spot(StorySpot.PlazaTree, false);
                Spot(EventCar, true);
                Car?.World = new(6653, -4900);
                // All pictures of the car get the same value, or some parts would be sorted
                // differently from others under the arch. Without a car the list is empty and the
                // loop does nothing.
                foreach (var picture in Car?.All<Sort>() ?? []) picture.Foot = BehindArch;
                CameraAt(new(6653, -5569));
                break;
            case EventPart3:
                PlayerAt(In(0, 30), UP);
                CrowdIn(AreaHlFront,
                    [new(MONDAY_ID, -29, 476.7f, UP), new(TUESDAY_ID, 29, 476.7f, UP), new(WEDNESDAY_ID, -29, 421.7f, UP), new(THURSDAY_ID, 29, 421.7f, UP)]);
                CameraAt(In(60, 200));
                break;
            case EventPart4:
                PlayerAt(In(0, 120), UP);
                CrowdIn(AreaHlRoom, [new(MONDAY_ID, -100, 0, UP), new(TUESDAY_ID, -35, 0, UP), new(WEDNESDAY_ID, 35, 0, UP), new(THURSDAY_ID, 100, 0, UP)]);
                NpcIn(AreaHlRoom, StoryCast.Tokita, 100, 235, DOWN);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0): Run(PigTakesHisPlace()); break;
            case (EventPart1, 1): Run(PigDen()); break;
            case (EventPart1, 2):
                Area(OUTSIDE);
                // OnEnd calls this again for the same event, so the pig follows afterwards even if
                // this mark was not reached.
                PigFollows();
                PlayerAt(new(7957, -6290), UP, distance: 100, pigFaces: true);
                Sit(player, false);
                Npc(NpcClown, 7957, -6280, DOWN);
                break;

            // The car does not stop. Those who were in it do.
            case (EventPart2, 0):
                Face(player, LEFT);
                // Player and pig step 130 to either side of x 6653, the line on which the car
                // comes.
                Walk(player, new(6523, -5569), 0.3f);
                Face(pig, RIGHT);
                Walk(pig, new(6783, -5569), 0.3f);
                CameraShake(1);
                FadeOut(FRONT, 0.8f);
                // The routine takes 0.2 plus 1, longer than the fade of 0.8, so the car is removed
                // in the dark. Mark 1 fades in again.
                Run(MoveCarAnim());
                break;
            case (EventPart2, 1):
                Spot(EventCar, false);
                Crowd(_npcKuro);
                Face(All(MONDAY_ID, TUESDAY_ID), LEFT);         // toward the two, so that one sees who speaks
                Face(All(WEDNESDAY_ID, THURSDAY_ID), RIGHT);
                Face([player, pig], DOWN);
                CameraTo(new(6653, -5700));
                FadeIn(FRONT, 0.8f);
                break;
            case (EventPart2, 2):
                Hide(All(_npcKuro));
                // The with expression makes copies, so witnesses still holds the end places for
                // the next line. NpcMob1, for example, starts at y -6360 and walks 620 to -5740.
                Crowd(witnesses.Select(child => child with { Y = child.Y - 620 }));
                foreach (var child in witnesses) Walk(NpcOf(child.Npc), new(child.X, child.Y), 1.4f);
                break;

            // A look at the tower
            case (EventPart4, 0):
                Area(OUTSIDE);
                CameraAt(new(733, 8403));
                break;
            case (EventPart4, 1):
                // Mark 0 left the room for the view outside, so the area is set back before the
                // camera.
                Area(AreaHlRoom);
                CameraAt(In(0, 120));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        if (cue == "car") DriveCar(-5440, 3);
        if (cue != "children") return;
        Face(All(NpcMob1, NpcMob2), LEFT);
        Face(All(NpcMob3, NpcMob4), RIGHT);
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: PigFollows(); break;
            // Brings back the tree that OnStart switched off for the car scene.
            case EventPart2: Spot(StorySpot.PlazaTree, true); break;
            case EventPart4:
                Area(OUTSIDE);
                PlayerAt(new(3005, -7094), DOWN);
                Give(ItemHl);
                break;
            case BlockCastle: PlayerAt(new(6660, -5555), DOWN); break;
            case BlockUzu: PlayerAt(new(-2100, 5200), LEFT, distance: 100); break;
        }
    }

    IEnumerator<Wait> PigTakesHisPlace()
    {
        Walk(pig, In(200, 360), 1.4f);
        // Waits 0.1 longer than the walk, so that the pig turns after arriving.
        yield return 1.5f;
        Face(pig, DOWN);
    }

    IEnumerator<Wait> MoveCarAnim()
    {
        yield return 0.2f;
        // DriveCar gives null when there is no car. Then there is nothing to wait for, but Resume
        // must still be reached, or the conversation would stand still.
        if (DriveCar(-5693, 1) is { } drive) yield return drive;
        Spot(EventCar, false);
        Resume();
    }

    /// <summary>
    /// Kills the movement still running, so that two tweens do not pull at the car together. Only Y
    /// changes; the rest is read from where the car stands now. The cue covers 540 in 3, from -4900
    /// to -5440; from there MoveCarAnim covers 253 in 1, to -5693. Without a car the whole chain
    /// after Car?. is skipped, and null is stored and returned.
    /// </summary>
    Tween? DriveCar(float y, float sec)
    {
        _carAnim?.Kill();
        return _carAnim = Car?.MoveTo(Car.World with { Y = y }, sec, Space.World).Ease(Ease.Linear);
    }
}
