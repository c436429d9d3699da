/*
 * Runs three scenes through the hooks of Stage: an awakening in the office, a talk in the storm
 * and a last short meeting. Two of them break off into a memory, for which one mark hides the
 * people of today and changes the weather, and a later mark puts back each thing it altered.
 * Whoever changes what a memory hides, dresses or seats must change the mark that ends it as well.
 */
using System.Numerics;
using Game.Event;

namespace Game.Story;

/// <summary>Chapter 64: ラク wakes ヒルマ, the sleeping cleaner who is HL's president. They had a third friend, who could not wait.</summary>
public sealed class MAIN_64_EVENT : Stage
{
    const int EventPart1 = 17401, EventPart2 = 17402, EventPart3 = 17403, EventBlockSaiHate = 17412, EventObjSweets = 17421, EventObjSweetsNon = 17422;

    /// <summary>ラク, ヒルマ, the party man, and ジュンビ at the door of the memorial hall.</summary>
    const int NpcOji = StoryCast.Raku, NpcHlS = StoryCast.Hiruma, NpcHl = StoryCast.Wei, NpcKan = StoryCast.Junbi;

    const int AreaHlTop = StoryRoom.HlOffice;

    /// <summary>ラク forty years ago, and today.</summary>
    const string SkinNameOji = "mob_104", SkinNameOjiDef = "mob_069";

    /// <summary>
    /// Worn from the cue "glassesOff" until OnEnd of part 1 restores the character's own skin.
    /// </summary>
    const string SkinWithoutGlasses = "wei02_";

    static readonly Vector2 bench = new(3112, -7080);

    /// <summary>
    /// Kept in a field because the memory only makes it invisible, with Faded(0), and mark 3 shows
    /// the same prop again with Faded(1).
    /// </summary>
    Prop? mop;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(In(615, 400), UP);
                MakeRoom(In(700, 1400));
                mop = Put("event/sleeping-mop", In(668, 1456));
                CrowdIn(AreaHlTop, [new(NpcOji, 615, 1400, UP), new(NpcHlS, 615, 1500), new(NpcHl, 565, 1534)]);
                break;
            case EventPart2:
                PlayerAt(new(3005, -7185), DOWN);
                Npc(NpcOji, 3005, -7085, DOWN);
                Put("thing/bench", bench + new Vector2(0, -30)).Raised(-40);
                Weather(AreaData.WeatherType.STORM);
                break;
            case EventPart3:
                PlayerAt(new(2146.4f, -7400), LEFT);
                Npc(NpcOji, 2246.4f, -7400, LEFT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0):
                PlayerAt(In(615, 500), UP);
                CameraAt(In(615, 1400));
                // Player and pig end up 70 to either side of the sleeper's x of 615, at 545 and
                // 685.
                Walk(player, In(545, 1290), 3);
                Walk(pig, In(685, 1290), 3);
                break;

            // What the company once was: cakes at three.
            case (EventPart1, 1):
                Weather(AreaData.WeatherType.MEMORY);
                // Hides everyone but ヒルマ, who is then placed elsewhere in the same office. Mark 3
                // shows the same four again and returns him to 615, 1500.
                Hide([player, pig, .. All(NpcHl, NpcOji)]);
                NpcIn(AreaHlTop, NpcHlS, 815, 1510, RIGHT);
                CameraAt(In(815, 1510));
                Spot(EventObjSweets, true);
                mop?.Faded(0);
                break;
            case (EventPart1, 2):
                // The second set appears before the first goes, so there is no moment with
                // neither.
                Spot(EventObjSweetsNon, true);
                Spot(EventObjSweets, false);
                break;
            case (EventPart1, 3):
                Area(AreaHlTop);
                Weather(AreaData.WeatherType.NONE);
                NpcIn(AreaHlTop, NpcHlS, 615, 1500, DOWN);
                Show([player, pig, .. All(NpcHl, NpcOji)]);
                CameraAt(In(615, 1332));
                Spot(EventObjSweetsNon, false);
                mop?.Faded(1);
                break;
            case (EventPart1, 4): Hide(Who(NpcHl)); break;
            case (EventPart1, 5):
                Hide(Who(NpcHlS));
                Snore(In(684, 1570));
                break;

            // How the two parted.
            case (EventPart2, 0):
                Weather(AreaData.WeatherType.MEMORY);
                Hide([player, pig]);
                // The fifth value dresses ラク in his younger skin. Mark 1 has to name
                // SkinNameOjiDef to change him back, and also undoes the sitting and the hidden
                // rod.
                Crowd([new(NpcOji, 2703, -6685, DOWN, SkinNameOji), new(NpcHlS, 2703, -6785, UP)]);
                Sit(Who(NpcOji));
                Rod(Who(NpcOji), false);
                CameraAt(new(2703, -6685));
                break;
            case (EventPart2, 1):
                Weather(AreaData.WeatherType.STORM);
                Show([player, pig]);
                Crowd([new(NpcOji, 3005, -7085, UP, SkinNameOjiDef)]);
                Sit(Who(NpcOji), false);
                Rod(Who(NpcOji), true);
                Hide(Who(NpcHlS));
                CameraAt(new(3005, -7185));
                break;

            case (EventPart3, _): Hide(Who(NpcKan)); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "glassesOff": Skin(NpcHl, SkinWithoutGlasses); break;
            case "bench":
                Walk(Who(NpcOji), bench, 1.2f);
                // Waits 1.3, just longer than the walk of 1.2, so he turns and sits only after
                // reaching the bench. If the walk is made longer, this wait must grow too.
                After(1.3f, () =>
                {
                    Face(Who(NpcOji), DOWN);
                    Sit(Who(NpcOji));
                });
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                SoundStop(GAME_DEF.SE_36_RAIN);
                SoundStop(GAME_DEF.SE_37_THUNDER);
                OwnSkin(NpcHl);
                break;
            case EventBlockSaiHate: PlayerAt(new(2469, 10001), DOWN); break;
        }
    }
}
