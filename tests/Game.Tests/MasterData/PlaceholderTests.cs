/*
 * Checks how GameUtils fills the words between two "@" from the save or from arguments, and how
 * the story's progress changes what the master data returns. PlayerSave supplies the save on which
 * the tests rely, including the player's first name and rod.
 */
using Game.Save;
using Game.Tests.Save;

namespace Game.Tests;

/// <summary>Words between two "@".</summary>
public sealed class PlaceholderTests : PlayerSave
{
    [Fact]
    public void Conversations_speak_of_the_player()
    {
        // The "@@" after さん is a line break, and the third "@" already opens the word data.
        Assert.Equal("<color=#0874B7>つり太郎</color>さん\n<color=#0874B7>2</color>", GameUtils.ReplaceText("@player@さん@@@data@", data: "2"));
        User.systemData.SetPlayerName("なみ", isFirst: true);
        Assert.Equal("<color=#0874B7>なみ</color>", GameUtils.ReplaceText("@player@"));
        Assert.Equal("<color=#FF0000>0</color>匹", GameUtils.ReplaceText("@fishCount@匹", color: "FF0000"));
        // An unknown word stays as it is, with its marks.
        Assert.Equal("<color=#0874B7>おさがりロッド</color>と@unknown@", GameUtils.ReplaceText("@rodName@と@unknown@"));
        // Only the argument unique fills scriptVal. The argument data is ignored and leaves it
        // empty.
        Assert.Equal(("「」", "「<color=#0874B7>3</color>」"),
            (GameUtils.ReplaceText("「@scriptVal@」", data: "x"), GameUtils.ReplaceText("「@scriptVal@」", unique: "3")));
    }

    [Fact]
    public void Credits_name_people_in_their_own_colour()
    {
        string[] names = ["", "ウミ", "テトラ"];
        // The number counts from 0, so name2 is the third entry. TextWait leaves no text behind.
        Assert.Equal("<color=#0F204A>テトラ</color>", GameUtils.ReplaceText("@name2@@TextWait@", nameList: names));
        Assert.Equal("絵", GameUtils.ReplaceText("絵@name12@"));
        // Without a value the word stays in the text, and with one it disappears.
        Assert.Equal(("@EndingVal@", ""), (GameUtils.ReplaceText("@EndingVal@"), GameUtils.ReplaceText("@EndingVal@", endingVal: "1")));
    }

    [Fact]
    public void A_quests_item_and_count_may_touch() =>
        Assert.Equal("マダイ3匹\nを釣る", GameUtils.ReplaceTextQuest("@QuestItem@@Count@匹@@を釣る", "マダイ", "3"));

    [Fact]
    public void A_spot_calms_down_and_an_island_opens_when_the_story_is_that_far()
    {
        var data = GameMasterData.Instance;
        int island = data.MysteryIslandData.Records.First(row => row.Value.terms == TERM_TYPE.CHAP_FIRST).Key;
        Assert.Equal((37, false), (data.fishAreaData.GetAreaFishesData(37)!.ID, data.MysteryIslandData.IsPlayable(island)));

        // Spot 37 is asked for both times, but the record returned changes from 37 to 89 once
        // these two events have their new states.
        User.eventData.SetEventState(13290, UserEventData.EventState.COMPLETE);
        User.eventData.SetEventState(11904, UserEventData.EventState.DELET);
        Assert.Equal((89, true), (data.fishAreaData.GetAreaFishesData(37)!.ID, data.MysteryIslandData.IsPlayable(island)));
    }
}
