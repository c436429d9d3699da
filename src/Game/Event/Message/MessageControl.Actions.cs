using System.Numerics;
using Game.World;

namespace Game.Event.Message;

// What figures do while a line shows: "jumpSE_2,left_5" lets the speaker jump twice, and islander 5 look to the left.
public sealed partial class MessageControl
{
    /// <param name="Parts">With fewer, nothing happens.</param>
    /// <param name="Target">Where the id of who acts may stand; without one it is the speaker.</param>
    /// <param name="Play">Answers how long it takes.</param>
    readonly record struct ActionWord(string Text, int Parts, int Target, Func<MessageControl, Character?, WordParts, float> Play);

    /// <summary>The first word that the text contains counts.</summary>
    static readonly ActionWord[] actions =
    [
        new("jump", 2, 2, (_, who, p) => who?.StartJumpAnime(p.Int(1), isSE: p.Text.Contains("SE")) ?? 0),
        new("roll", 2, 2, (_, who, p) => who?.StartRollAnime(p.Int(1)) ?? 0),
        new("sitFlag", 2, 2, (_, who, p) => For(who, 0.1f, it => it.ChangeSitFlag(p.Int(1) != 0))),
        new("shakeHead", 2, 2, (_, who, p) => who?.StartShakeHeadAnime(p.Int(1)) ?? 0),
        new("shake", 2, 2, (_, who, p) => Lasting(p.Float(1), who, (it, sec) => it.StartShakeAnime(sec))),
        new("hand", 2, 2, (_, who, p) => Lasting(p.Float(1), who, (it, sec) => it.StartHandAnime(sec))),
        new("feels_", 2, 2, (talk, who, p) => For(who, 0, it => talk.Feel(it, p[1]))),
        new("direction", 2, 1, (talk, who, p) => talk.Turn(who, p, p.Count > 2 ? p.Float(2) : 0)),
        new("up_", 2, 1, (_, who, _) => Turn(who, Direction.UP)),
        new("down_", 2, 1, (_, who, _) => Turn(who, Direction.DOWN)),
        new("left_", 2, 1, (_, who, _) => Turn(who, Direction.LEFT)),
        new("right_", 2, 1, (_, who, _) => Turn(who, Direction.RIGHT)),
        new("player_", 2, 1, (talk, who, _) => Face(who, talk.gameManager.player)),
        new("pig_", 2, 1, (talk, who, _) => Face(who, talk.gameManager.pig)),
        new("npc_", 2, 1, (talk, who, _) => Face(talk.gameManager.player, who)),
        new("faceP", 2, 0, (talk, _, _) => Face(talk.gameManager.player, talk.gameManager.pig) + Face(talk.gameManager.pig, talk.gameManager.player)),
        new("same", 2, 0, (talk, _, p) => Turn(talk.gameManager.player, Named(p.Text)) + Turn(talk.gameManager.pig, Named(p.Text))),
        new("pos_", 3, 3, (talk, who, p) => For(who, 0, it => it.SetPos(p.Vector(1) + talk.Origin))),
        new("addMove_", 4, 4, (_, who, p) => Lasting(p.Float(3), who, (it, sec) => it.StartAddMoveAnime(p.Float(1), p.Float(2), sec))),
        new("backMove_", 4, 4, (talk, who, p) => Lasting(p.Float(3), who, (it, sec) => Go(it.StartBackMoveAnime, p.Vector(1) + talk.Origin, sec))),
        new("move_", 4, 4, (talk, who, p) => Lasting(p.Float(3), who, (it, sec) => Go(it.StartMoveAnime, p.Vector(1) + talk.Origin, sec))),
    ];

    /// <param name="speaker">Acts where nobody else is named; -1 is the player.</param>
    void CharaAction(string action, int speaker)
    {
        if (action == "") return;
        foreach (string item in action.Split(','))
        {
            var parts = new WordParts(item);
            int found = Array.FindIndex(actions, word => item.Contains(word.Text));
            if (found < 0 || parts.Count < actions[found].Parts) continue;
            var word = actions[found];
            int id = word.Target > 0 && parts.Count > word.Target ? parts.Int(word.Target) : speaker;
            if (word.Play(this, gameManager.GetCharacter(id), parts) is > 0 and var sec) SetWait(sec, false);
        }
    }

    /// <summary>"directionUp_5", "directionPlayer_5", "directionPig_5" turn islander 5; "directionNpc_5" turns the player to him.</summary>
    float Turn(Character? who, WordParts parts, float delay)
    {
        if (parts.Text.Contains("Npc")) return Face(gameManager.player, who, delay);
        if (parts.Text.Contains("Pig")) return Face(who, gameManager.pig, delay);
        if (parts.Text.Contains("Player")) return Face(who, gameManager.player, delay);
        return Turn(who, Named(parts.Text), delay);
    }

    static Direction Named(string text) =>
        text.Contains("Right") ? Direction.RIGHT : text.Contains("Down") ? Direction.DOWN : text.Contains("Up") ? Direction.UP
            : text.Contains("Left") ? Direction.LEFT : Direction.DOWN;

    static float Turn(Character? who, Direction direction, float delay = 0) => For(who, 0, it => it.SetDirection(direction, delay));

    static float Face(Character? who, Character? other, float delay = 0) =>
        other is null || who is null ? 0 : Turn(who, GameUtils.GetDirection(other.GetPos() - who.GetPos()), delay);

    static void Go(Action<float, float, float> start, Vector2 to, float sec) => start(to.X, to.Y, sec);

    /// <summary>Plays an action and answers its seconds; 0 when the figure is missing.</summary>
    static float For(Character? who, float sec, Action<Character> act)
    {
        if (who is null) return 0;
        act(who);
        return sec;
    }

    /// <summary>Plays an action and answers its seconds, even when the figure is missing.</summary>
    static float Lasting(float sec, Character? who, Action<Character, float> act)
    {
        if (who is not null) act(who, sec);
        return sec;
    }
}
