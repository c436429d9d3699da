using static Game.Event.Message.MessageControl;
using static Game.Event.Message.MessageControl.EventType;

namespace Game.Tests.Event;

public sealed class TalkWordTests
{
    /// <summary>Words contain one another, lack what they need, or are given nonsense.</summary>
    public static TheoryData<string, EventState> Words => new()
    {
        { "", new(NONE) },
        { "system", new(NONE) },
        { "wait", new(NONE) },
        { "wait_x", new(WAIT) },
        { "wait_1.5", new(WAIT, m_sec: 1.5f) },
        { "choicesEnd", new(CHOICES_END) },
        { "denP", new(DEN_PIG) },
        { "denNpc_5", new(DEN_NPC, m_id: 5) },
        { "den", new(DEN) },
        { "npcCameraFollow_5", new(NPC_CAMERA_FOLLOW, m_id: 5) },
        { "vibeCamera_2", new(CAMERA_VIBE, m_sec: 2) },
        { "camera_100_-200.5", new(CAMERA, m_pos: new(100, -200.5f)) },
        { "camera_3_-4 messageOnly", new(CAMERA, m_pos: new(3, -4)) },
        { "bgm_bgm05_sea", new(BGM, m_name: "bgm05_sea") },
        { "bgmStop", new(BGM_STOP) },
        { "multiBranchEndAll", new(MULTI_BRANCH_END_ALL) },
        { "multiBranchEnd", new(MULTI_BRANCH_END) },
        { "branchEnd", new(BRANCH_END) },
        { "itemGet_11_1", new(NONE) },
        { "itemGet_11_3_2", new(ITEM_GET, m_id: 11, m_count: 3, m_type: 2) },
        { "fishPass_5_1", new(FISH_PASS, m_id: 5, m_count: 1, m_pos: new(-1, -1)) },
        { "fishPass_5_1_-1_20", new(FISH_PASS, m_id: 5, m_count: 1, m_pos: new(-1, 20)) },
        { "fishQuiz_5_7", new(FISH_QUIZ, m_id: 5) },
    };

    [Theory]
    [MemberData(nameof(Words))]
    public void A_command_is_read_from_its_word(string field, EventState expected) => Assert.Equal(expected, GetEvent(field));
}
