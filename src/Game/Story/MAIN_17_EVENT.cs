/*
 * Stages the mansion chapter: OnStart puts the pair in the room an event needs, and OnMark brings
 * the ghost in and out. The ghost's fades are coroutines that swap a fading picture with the real
 * figure and call Resume when the swap is done. Apart from the events, _update works out whether
 * the telephone should ring, Ring keeps the present state in seFlag, and OnDestroy silences it.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>Chapter 17: in the mansion four fish have waited sixty years for breakfast, and a telephone has rung as long.</summary>
public sealed class MAIN_17_EVENT : Stage
{
    const int
        EVENT_YOUKAN_START = 11701, EVENT_STONE_1 = 11702, EVENT_YOUKAN_SUISOU_FIRST = 11703, EVENT_YOUKAN_NIKKI_FIRST = 11704,
        EVENT_YOUKAN_MEMO_FIRST = 11705, EVENT_YOUKAN_SUISOU = 11706, EVENT_YOUKAN_SEARCH_END = 11709, EVENT_YOUKAN_2F = 11710,
        EVENT_YOUKAN_RECEIPT = 11711, EVENT_YOUKAN_PHONE = 11712, EVENT_STONE_2 = 11714, EVENT_PIKAGORO_BLOCK = 11791, EVENT_CLEARNING_TOOL = 11899;

    const int INSIDE_ID_YOUKAN = StoryRoom.Mansion, INSIDE_ID_YOUKAN_2F = 1602, INSIDE_ID_YOUKAN_2F_STUDY = 1605;
    const int NPC_ID_GHOST = 36, ITEM_ID_CLEARNING_TOOL = StoryItem.TankBrush, CHECK_SUISOU = StorySpot.MansionTanks;

    /// <summary>From the ghost's place to the middle of its picture.</summary>
    static readonly Vector2 spriteOffset = new(0, 20.5f);

    /// <summary>The telephone rings.</summary>
    bool seFlag;

    /// <summary>The scene at the telephone has begun, and rings it by itself.</summary>
    bool isAnswered;

    /// <summary>
    /// All three conditions must hold: the current area is the upper floor, the telephone event is
    /// waiting, and its scene has not begun. Leaving the floor therefore stops the bell, and coming
    /// back starts it again.
    /// </summary>
    public override void _update() => Ring(world.nowAreaID == INSIDE_ID_YOUKAN_2F && IsWaiting(EVENT_YOUKAN_PHONE) && !isAnswered);

    /// <summary>
    /// The sound is a loop and does not end by itself, so it is stopped with the stage; if nothing
    /// rings, Ring returns at once.
    /// </summary>
    protected override void OnDestroy() => Ring(false);

    protected override void OnWait(int eventID)
    {
        if (eventID is EVENT_YOUKAN_SUISOU_FIRST or EVENT_YOUKAN_SUISOU) Spot(CHECK_SUISOU, false);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_YOUKAN_START:
                Enter(INSIDE_ID_YOUKAN, In(-32, -50), UP, In(36, -50), UP);
                Put("shoe-prints", In(10, 130)).OnLayer(MapLayer.FISH);
                break;
            case EVENT_YOUKAN_SUISOU_FIRST: Enter(INSIDE_ID_YOUKAN, In(1632, 408), UP, In(1700, 408), UP); break;
            case EVENT_YOUKAN_NIKKI_FIRST: Enter(INSIDE_ID_YOUKAN, In(-1394, 765), UP, In(-1324, 765), UP); break;
            case EVENT_YOUKAN_MEMO_FIRST: Enter(INSIDE_ID_YOUKAN, In(1666, 1028.5f), RIGHT, In(1666, 1139), RIGHT); break;
            case EVENT_YOUKAN_SEARCH_END: Enter(INSIDE_ID_YOUKAN, In(646, 383), RIGHT, In(714, 383), LEFT); break;
            case EVENT_YOUKAN_2F:
                Enter(INSIDE_ID_YOUKAN_2F, In(-68, 77), LEFT, In(0, 77), LEFT);
                Put("ringing", In(-408, 240)).OnLayer(MapLayer.FRONT);
                CameraAt(In(-200, 130));
                break;
            case EVENT_YOUKAN_RECEIPT: Enter(INSIDE_ID_YOUKAN_2F_STUDY, In(128, 230), LEFT, In(68, 179), UP); break;
            case EVENT_YOUKAN_PHONE:
                // Set before the room is entered and not cleared again in this class, so _update
                // keeps its own bell silent from here on.
                isAnswered = true;
                Enter(INSIDE_ID_YOUKAN_2F, In(-408, 162), UP, In(-331, 153), UP);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_YOUKAN_NIKKI_FIRST, 0): Run(SetGhostFadeIn(INSIDE_ID_YOUKAN, -961, 561, LEFT)); break;
            case (EVENT_YOUKAN_MEMO_FIRST, 0): Run(SetGhostFadeIn(INSIDE_ID_YOUKAN, 1099, 926.5f, RIGHT)); break;
            case (EVENT_YOUKAN_MEMO_FIRST, 1): Run(SetGhostFadeOut(1666, 926.5f, RIGHT)); break;

            case (EVENT_YOUKAN_SEARCH_END, 0): Run(SetGhostFadeIn(INSIDE_ID_YOUKAN, 434, 235, LEFT)); break;
            case (EVENT_YOUKAN_SEARCH_END, 1): NpcsBack(); break;
            case (EVENT_YOUKAN_SEARCH_END, 2):
                PlayerAndPigAt(In(-42.5f, 221), UP, In(25.5f, 221), LEFT);
                Spot(EVENT_STONE_1, false);
                Spot(EVENT_STONE_2, false);
                break;

            // Three times the ghost dares to come to the telephone, and three times it does not get through 「もしもし」.
            case (EVENT_YOUKAN_PHONE, 0 or 2 or 4): Run(SetGhostFadeIn(INSIDE_ID_YOUKAN_2F, -331.5f, 68, LEFT)); break;
            // Odd marks undo the even ones and must name the same point and facing, or the picture
            // would jump away from the figure it replaces.
            case (EVENT_YOUKAN_PHONE, 1 or 3 or 5): Run(SetGhostFadeOut(-331.5f, 68, LEFT)); break;
            case (EVENT_YOUKAN_PHONE, 6): PlayerAndPigAt(In(-442, 110.5f), DOWN, In(-374, 110.5f), LEFT); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PIKAGORO_BLOCK: PlayerAt(new(-6967, -5005), UP); break;
            case EVENT_CLEARNING_TOOL: Give(ITEM_ID_CLEARNING_TOOL); break;
        }
    }

    void Enter(int room, Vector2 playerPlace, Direction playerFacing, Vector2 pigPlace, Direction pigFacing)
    {
        Area(room);
        PlayerAndPigAt(playerPlace, playerFacing, pigPlace, pigFacing);
    }

    /// <summary>
    /// Acts on changes alone. _update passes the same value again and again, and without the
    /// comparison the loop would be started anew each time.
    /// </summary>
    void Ring(bool rings)
    {
        if (rings == seFlag) return;
        seFlag = rings;
        if (rings) SoundLoop(GAME_DEF.SE_59_TELEPHONE);
        else SoundStop(GAME_DEF.SE_59_TELEPHONE);
    }

    /// <summary>A figure cannot fade, so its picture stands in for it.</summary>
    Prop GhostPicture(float x, float y, Direction dir) => Put(Prop.GhostFish, In(x, y) + spriteOffset).Mirrored(dir is RIGHT);

    /// <summary>
    /// The picture starts invisible, takes one second to appear, and then gives way to the figure
    /// at the same point. The figure is placed before the picture goes, so the ghost does not
    /// vanish in between. Resume comes last, once the swap is complete.
    /// </summary>
    IEnumerator<Wait> SetGhostFadeIn(int areaID, float x, float y, Direction dir)
    {
        var fadeSprite = GhostPicture(x, y, dir).Faded(0);
        yield return fadeSprite.Fade(1, 1);
        NpcIn(areaID, NPC_ID_GHOST, x, y, dir);
        fadeSprite.TakeAway();
        Resume();
    }

    /// <summary>
    /// The same swap backwards: the figure goes, a full picture takes its place, and that fades
    /// within half a second. Place and facing come from the caller, since the figure's own are not
    /// read.
    /// </summary>
    IEnumerator<Wait> SetGhostFadeOut(float x, float y, Direction dir)
    {
        NpcsBack();
        var fadeSprite = GhostPicture(x, y, dir);
        yield return fadeSprite.Fade(0, 0.5f);
        fadeSprite.TakeAway();
        Resume();
    }
}
