using System.Numerics;
using static Game.Event.Message.MessageControl.EventType;

namespace Game.Event.Message;

// The commands that a line can carry, one at most: a word, and behind it what it is given, split by "_".
public sealed partial class MessageControl
{
    public enum EventType
    {
        CHOICES, CHOICES_END, FISH_IMAGE, ITEM_IMAGE, ILLUST_IMAGE, IMAGE_END, FISH_PASS, ITEM_PASS, ITEM_GET, WAIT, DEN, DEN_PIG, DEN_NPC,
        CAMERA, NPC_CAMERA, NPC_CAMERA_FOLLOW, CAMERA_FOLLOW, CAMERA_SHAKE, RESET_CAMERA, CAMERA_VIBE, TUTRIAL_POP, FADE_IN, FADE_OUT,
        PAUSE, BGM, BGM_STOP, SCRIPT_EVENT, BRANCH, BRANCH_END, SHOP, TERRARIUM_POP, REBUILD_POP, ISLAND_SEL_POP, AUTO_START, AUTO_END,
        FISH_QUIZ, START_LOOP, CONTINUE_LOOP, END_LOOP, MULTI_BRANCH, MULTI_BRANCH_END, MULTI_BRANCH_END_ALL, SKIP_ALL,
        ILLUST_FULL_SCREEN, ZUKAN_COMPLETE_POP, CUE, NONE,
    }

    /// <param name="m_pos">A place; or the smallest and the largest size of a fish, -1 for any.</param>
    public readonly record struct EventState(
        EventType m_eventType, int m_id = 0, int m_count = 1, float m_sec = 0, int m_type = -1, Vector2 m_pos = default, string m_name = "");

    /// <summary>
    /// The first word that the text contains counts: so the longer ones stand before those that they contain.
    /// </summary>
    /// <param name="Parts">With fewer, the line is one without a command.</param>
    readonly record struct Word(string Text, EventType Type, int Parts = 1, Func<EventState, WordParts, EventState>? Read = null);

    static readonly Word[] words =
    [
        new("cue_", CUE, 2, Name),
        new("choicesEnd", CHOICES_END),
        new("choices", CHOICES),
        new("fishImage", FISH_IMAGE, 2, Id),
        new("itemImage", ITEM_IMAGE, 2, Id),
        new("illustImage", ILLUST_IMAGE, 2, Name),
        new("fullImage", ILLUST_FULL_SCREEN, 2, Name),
        new("imageEnd", IMAGE_END),
        new("fishPass", FISH_PASS, 3, FishAndSize),
        new("fishQuiz", FISH_QUIZ, 2, Id),
        new("itemPass", ITEM_PASS, 3, IdAndCount),
        new("itemGet", ITEM_GET, 4, (state, p) => IdAndCount(state, p) with { m_type = p.Int(3) }),
        new("wait", WAIT, 2, Seconds),
        new("denP", DEN_PIG),
        new("denNpc", DEN_NPC, 2, Id),
        new("den", DEN),
        new("npcCameraFollow", NPC_CAMERA_FOLLOW, 2, Id),
        new("npcCamera", NPC_CAMERA, 2, Id),
        new("cameraFollow", CAMERA_FOLLOW),
        new("resetCamera", RESET_CAMERA),
        new("vibeCamera_", CAMERA_VIBE, 2, Seconds),
        new("shakeCamera_", CAMERA_SHAKE, 2, Seconds),
        new("camera_", CAMERA, 3, (state, p) => state with { m_pos = p.Vector(1) }),
        new("tutrialPop", TUTRIAL_POP, 2, Id),
        new("tankPop", TERRARIUM_POP, 2, Id),
        new("rebuildPop", REBUILD_POP),
        new("islandSelPop", ISLAND_SEL_POP),
        new("zukanCompletePop", ZUKAN_COMPLETE_POP),
        new("fadeIn", FADE_IN, 2, Seconds),
        new("fadeOut", FADE_OUT, 2, Seconds),
        new("pause", PAUSE),
        new("auto_start", AUTO_START),
        new("auto_end", AUTO_END),
        new("bgmStop", BGM_STOP),
        new("bgm_", BGM, 1, (state, p) => state with { m_name = p.Text[4..] }),
        new("scriptEvent", SCRIPT_EVENT),
        new("branchEnd", BRANCH_END),
        new("branch", BRANCH),
        new("multiBranchEndAll", MULTI_BRANCH_END_ALL),
        new("multiBranchEnd", MULTI_BRANCH_END),
        new("multiBranch", MULTI_BRANCH),
        new("skipAll", SKIP_ALL),
        new("shop", SHOP, 2, Id),
        new("startLoop", START_LOOP),
        new("continueLoop", CONTINUE_LOOP),
        new("endLoop", END_LOOP),
    ];

    /// <summary>Reads the command in a line's event field.</summary>
    public static EventState GetEvent(string eventState)
    {
        int found = eventState == "" ? -1 : Array.FindIndex(words, word => eventState.Contains(word.Text));
        if (found < 0) return new(NONE);
        var word = words[found];
        var parts = new WordParts(eventState.Split(' ').First(piece => piece.Contains(word.Text)));     // without the kind of window beside it
        if (parts.Count < word.Parts) return new(NONE);
        EventState state = new(word.Type);
        return word.Read?.Invoke(state, parts) ?? state;
    }

    static EventState Id(EventState state, WordParts parts) => state with { m_id = parts.Int(1) };
    static EventState IdAndCount(EventState state, WordParts parts) => state with { m_id = parts.Int(1), m_count = parts.Int(2) };
    static EventState Seconds(EventState state, WordParts parts) => state with { m_sec = parts.Float(1) };
    static EventState Name(EventState state, WordParts parts) => state with { m_name = parts[1] };

    static EventState FishAndSize(EventState state, WordParts parts) =>
        IdAndCount(state, parts) with { m_pos = new(parts.Count > 3 ? parts.Float(3) : -1, parts.Count > 4 ? parts.Float(4) : -1) };
}
