/*
 * Shows the windows of a conversation in a fixed order, one step for each new touch. Step counts
 * the touches in turn, and each case closes what is done, fills the next window and opens it. The
 * answer picked in the choices window comes back through Chosen, which is set in Start before that
 * window can open.
 */
using Engine;
using Game.Event.Message;
using Game.MasterData;
using Game.Shell;

namespace Play.TestScenes;

/// <summary>The windows of conversations, one after the other; any touch goes on.</summary>
sealed class TalkRoom : SceneTemplate
{
    [Wired] MessageWindow speaker = null!;
    [Wired] MessageOnlyWindow told = null!;
    [Wired] SystemMessage system = null!;
    [Wired] ChoicesWindow choices = null!;
    [Wired] ImageWindow small = null!, medium = null!;
    [Wired] ItemGetWindow itemGet = null!;
    [Wired] Label answer = null!;

    /// <summary>
    /// Grows with each touch; past the last case nothing matches, and the last picture stays open.
    /// </summary>
    int turn;

    protected override void Start() => choices.Chosen = number => answer.Text = $"{number}";

    protected override void Step()
    {
        // Only the beginning of a touch counts, so holding it does not run through the windows.
        if (Input.Phase is not Phase.Began) return;
        switch (turn++)
        {
            case 0:
                speaker.SetMessage("おまたせ、@player@。@@ヒトデの応援が、長びいちゃって。@@@scriptVal@だけ、待った？", "ウミ", GameMasterData.Instance.npcData.GetIconSprite(2), "九時間");
                speaker.Open();
                break;
            case 1:
                choices.SetChoices("待った", "いま来た");
                choices.Open();
                break;
            // The touch that picks an answer is counted here as well; without this empty turn it
            // would close the speaker at once.
            case 2: break;          // an answer
            case 3:
                speaker.Close();
                told.SetMessage("ブタが、かんばんを持っている。@@「かんげい　おやつさま」");
                told.Open();
                small.SetFishImage(3);
                small.Open();
                break;
            case 4:
                // The window is still open from the turn before and only changes its picture.
                small.SetItemImage(11);
                break;
            case 5:
                told.Close();
                small.Close();
                system.SetMessage("声のするほうへ@@行ってみよう。");
                system.Open();
                break;
            case 6:
                system.Close();
                itemGet.SetItem(11, 3, 2);
                itemGet.Open();
                break;
            case 7:
                itemGet.Close();
                medium.SetImage(Content.Sprite("thought-3-friends"));
                medium.Open();
                break;
        }
    }
}
