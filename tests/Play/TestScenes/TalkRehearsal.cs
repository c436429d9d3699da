/*
 * Plays five made-up conversations through the real message control and writes a transcript of
 * what can be seen. PlayAll starts an event for each, gives it its lines and waits for its end.
 * Meanwhile LateStep watches the figures and compares the text of the open windows with that of
 * the step before; when it changes, TellFacts writes what happened during the old text, and then
 * the new text follows. TALK_REHEARSAL_EVENT is the stage for them: it places the figures and
 * answers the branches. Both sides share only the order of the script's lines, so a change there
 * may need one in the stage.
 */
using System.Numerics;
using System.Text;
using Engine;
using Game.Event.Message;
using Game.MasterData;
using Game.Shell;
using Game.World;
using static Game.MasterData.EventData;

namespace Play.TestScenes;

/// <summary>
/// The pig rehearses: conversations with every command word and every action of figures once. What a player sees of each
/// line is written down.
/// </summary>
sealed class TalkRehearsal : Component
{
    /// <summary>
    /// The first of a run of IDs: conversation i uses Main + i both as event and as text, so five
    /// conversations take 999001 to 999005.
    /// </summary>
    public const int Main = 999001;

    /// <summary>
    /// The name of the stage class below without its ending _EVENT; keep the two alike.
    /// </summary>
    const string Tag = "TALK_REHEARSAL";
    const int Umi = 2, Ken = 9, Pig = NpcData.PIG_ID, You = NpcData.PLAYER_ID;

    readonly GameManager world = GameObject.First<GameManager>()!;
    readonly StringBuilder transcript = new();
    /// <summary>
    /// The last fact told of each subject, by which Tell leaves out what has not changed.
    /// </summary>
    readonly Dictionary<string, string> known = [];
    /// <summary>
    /// For each figure the poses since the last change of text, oldest first, with motions marked
    /// by * in front of them.
    /// </summary>
    readonly Dictionary<string, List<string>> poses = [];
    /// <summary>
    /// What the windows showed at the last change; empty while none is open.
    /// </summary>
    string said = "";

    /// <summary>
    /// Only these are watched; Ken speaks but gets no facts. The names serve as keys of poses and
    /// known.
    /// </summary>
    static readonly (string Name, int ID)[] figures = [("player", You), ("pig", Pig), ("umi", Umi)];

    /// <summary>All conversations, in the order in which they are played.</summary>
    static readonly TextState[][] conversations =
    [
        [
            Line(Pig, "けいこを、はじめる。@@かんとくは、ピグだ。"),
            Line(Umi, "はーい。", "hand_0.5"),
            Line(Pig, "まず、とぶ。", "jumpSE_2"),
            Line(Umi, "まわる。", "roll_1"),
            Line(You, "……。", "shakeHead_1"),
            Line(Pig, "さむい。", "shake_0.5"),
            Line(Umi, "つかれた。すわるね。", "sitFlag_1"),
            Line(Umi, "……おしりが、ぬれた。", "sitFlag_0"),
            Line(Pig, "全員、右。", "directionRight_2_0.2,right_-1,right_1"),
            Line(Pig, "左、上、下。ばらばらだ。", "left_-1,up_2,down_1"),
            Line(Umi, "こっちだよ。", "player_2"),
            Line(Umi, "ピグ、こっち。", "pig_2"),
            Line(Umi, "わたしも見て。", "npc_2"),
            Line(Pig, "見つめあう。", "faceP_0"),
            Line(Pig, "そろって、前。", "sameDown_0"),
            Line(Umi, "ちょっと、そこまで。", "addMove_60_0_0.4_2"),
            Line(Umi, "うしろ歩き。", "backMove_140_-160_0.4_2"),
            Line(Umi, "ただいま。", "move_140_-100_0.4_2"),
            Line(Umi, "しゅんかん移動。", "pos_150_-100_2"),
            Line(Umi, "……よった。", "feels_sad"),
            Line(Umi, "なおった。", "feels_usual"),

            Line(Pig, "……ピグも、よった。", "feels_sad"),
            Line(Pig, "つぎは、しつもんだ。", "feels_usual"),
            Line(You, "はい", command: "choices"),
            Line(You, "いいえ", command: "choices"),
            Line(Pig, "すなおだな。"),
            Line(You, command: "choicesEnd"),
            Line(Pig, "すなおじゃないな。"),
            Line(You, command: "choicesEnd"),

            Line(You, command: "fishImage_1"),
            Line(Umi, "これは、サカナ。"),
            Line(You, command: "itemImage_11"),
            Line(Umi, "これは、本。"),
            Line(You, command: "imageEnd"),
            Line(You, command: "illustImage_rehearsal"),
            Line(Pig, "これは、ピグがかいた絵。"),
            Line(You, command: "imageEnd"),
            Line(Pig, "大きくしてみた。", command: "fullImage_rehearsal"),
            Line(You, command: "imageEnd"),

            Line(Ken, "サカナを、わたす。", command: "messageOnly"),
            Line(You, command: "fishPass_1_1"),
            Line(Ken, "クイズ用のサカナも。", command: "messageOnly"),
            Line(You, command: "fishQuiz_1"),
            Line(Ken, "本は、かえして。", command: "messageOnly"),
            Line(You, command: "itemPass_11_1"),
            Line(You, command: "itemGet_11_2_2"),
            Line(You, command: "tutrialPop_0"),
            Line(Pig, "ここで一秒、間をとる。"),
            Line(You, command: "wait_1"),

            Line(Pig, command: "denP"),
            Line(Umi, command: "den"),
            Line(You, command: "denNpc_2"),
            Line(Pig, "でんっ！"),

            Line(Pig, "ウミを見る。", command: "npcCamera_2"),
            Line(Pig, "ウミを、見つづける。", "addMove_40_0_0.4_2", command: "npcCameraFollow_2"),
            Line(Pig, "きみを見る。", command: "cameraFollow"),
            Line(Pig, "家を見る。", command: "camera_0_300"),
            Line(Pig, "もどる。", command: "resetCamera"),
            Line(Pig, "ゆれる。", command: "shakeCamera_0.5"),
            Line(Pig, "ふるえる。", command: "vibeCamera_0.5"),
            Line(You, command: "fadeOut_0.3"),
            Line(Pig, "くらい。", command: "system"),
            Line(You, command: "fadeIn_0.3"),
            Line(You, command: "bgmStop"),
            Line(Pig, "しずかだ。"),
            Line(You, command: "bgm_bgm05_sea"),
            Line(Pig, "海だ。"),

            Line(You, command: "scriptEvent"),
            Line(You, command: "pause"),
            Line(Pig, "舞台がかってに、とんだ。"),
            Line(You, command: "auto_start"),
            Line(You, command: "scriptEvent"),
            Line(Pig, "さわっても、すすまない。"),
            Line(Pig, "舞台が、すすめる。"),
            Line(You, command: "auto_end"),
            Line(Pig, "合言葉は「@scriptVal@」。", command: "replaceScriptVal"),

            Line(You, command: "startLoop"),
            Line(Pig, "もう一回。"),
            Line(You, command: "branch"),
            Line(You, command: "continueLoop"),
            Line(You, command: "branchEnd"),
            Line(Pig, "もういい。"),
            Line(You, command: "branchEnd"),
            Line(You, command: "endLoop"),
            Line(You, command: "continueLoop"),

            Line(You, command: "multiBranch"),
            Line(Pig, "一番。"),
            Line(You, command: "multiBranchEnd"),
            Line(Pig, "二番。"),
            Line(You, command: "multiBranchEnd"),
            Line(Pig, "三番。"),
            Line(You, command: "multiBranchEndAll"),
            Line(You, command: "zukanCompletePop"),
            Line(Pig, "おつかれさま。"),
            Line(You, command: "skipAll"),
            Line(Pig, "これは、だれも聞かない。"),
        ],
        [Line(Umi, "水そうを見る？"), Line(You, command: "tankPop_2")],
        [Line(Ken, "家を、なおそう。"), Line(You, command: "auto_start"), Line(You, command: "rebuildPop")],
        [Line(Pig, "島へ行こう。"), Line(You, command: "islandSelPop")],
        [Line(Ken, "いらっしゃい。"), Line(You, command: "shop_1")],
    ];

    /// <summary>
    /// Only the speaker is required: with nothing but a command, text and action stay empty.
    /// </summary>
    static TextState Line(int who, string text = "", string action = "", string command = "") => new(text, who, "", action, "", command);

    public string Transcript => transcript.ToString();
    /// <summary>
    /// Becomes true after the closing mark of the last conversation is written; until then the
    /// transcript is still growing.
    /// </summary>
    public bool IsOver { get; private set; }

    protected override void Start() => Run(PlayAll());

    IEnumerator<Wait> PlayAll()
    {
        yield return Wait.Until(() => world.IsOperation);
        for (int i = 0; i < conversations.Length; i++)
        {
            world.m_eventManager.AddEventScript(Tag, Main + i);
            world.m_eventManager.SetReadyEvent(new(
                name: "けいこ", id: Main + i, checkText: "", category: EventCategory.INSTANT, type: EventType.CUSTOM,
                tag: Tag, premiseEventIDs: [], deletEventIDs: [],
                loopFlg: false, triggerType: TriggerType.NONE, targetID: 0, count: 0, iconFlg: false, cinemaMode: CinemaMode.NONE, bgm: "",
                areaID: 0, pos: Vector2.Zero, direction: Direction.NONE));
            world.EventStart(0);
            // Without this wait, the one for the event's end below could pass before the event has
            // begun.
            yield return Wait.Until(() => world.IsEvent);
            yield return 0.5f;
            // The lines are handed over directly under the event's own ID, and must be there
            // before the control is opened.
            world.messageControl.SetTextData(Main + i, new(Main + i, conversations[i]));
            world.messageControl.Open();
            yield return Wait.Until(() => !world.IsEvent);
            // LateStep goes on during this time, so the facts of the last line can still be
            // written above the dividing mark.
            yield return 2f;
            transcript.AppendLine("——");
        }
        IsOver = true;
    }

    /// <summary>
    /// The order matters: figures are watched first, then facts are told, and only then is the new
    /// text written. When A gives way to B, the facts gathered under A thus stand below A. The very
    /// first text has the opening facts above it. A closed window writes no text of its own but
    /// empties said, so the same words opened again are written again.
    /// </summary>
    protected override void LateStep()
    {
        // Between conversations everybody does as they please.
        if (world.IsEvent) foreach (var (name, id) in figures) if (world.GetCharacter(id) is { Active: true } who) Watch(name, who);
        string now = Said();
        if (now == said) return;
        TellFacts();
        said = now;
        if (now != "") transcript.AppendLine(now);
    }

    /// <summary>What has happened while this was said stands below it.</summary>
    void TellFacts()
    {
        foreach (var (name, id) in figures)
        {
            // Not yet seen active in an event, so there is nothing to tell.
            if (!poses.TryGetValue(name, out var seen)) continue;
            var at = world.GetCharacter(id)!.GetPos();
            Tell(name, $"{string.Join(" ", seen)} at {at.X:0},{at.Y:0}");
            // Keeps the last pose as the one still held. Motions are put in front, so the last
            // entry is a pose: from "*hops, P, Q" only Q stays, and a hop in the next line counts
            // anew.
            seen.RemoveRange(0, seen.Count - 1);
        }
        GameObject.First<SpeakerFraming>()!.Enabled = false;        // only what the words do to the camera counts here
        // Rounded to tens, so that a small drift seldom makes a new fact: 237 becomes 23.7, then
        // "24" and a "0", which reads 240.
        var eye = Camera.Main.Object.World / 10;
        Tell("camera", $"{eye.X:0}0,{eye.Y:0}0");
        // Rounded to a whole number: 0.3 tells 0 and 0.7 tells 1, so a half-done fade does not
        // show as such.
        Tell("cover", $"{world.GetFadeAlpha(GameManager.FADE_BACK):0}");
        Tell("music", $"{SoundManager.Instance.IsPlayingBGM()}");
    }

    /// <summary>
    /// A subject not told before has null here, which equals no fact, so its first fact is written.
    /// </summary>
    void Tell(string what, string fact)
    {
        if (known.GetValueOrDefault(what) == fact) return;
        known[what] = fact;
        transcript.AppendLine($"    {what}: {fact}");
    }

    /// <summary>Notes each pose that it has not just held, and once for a line that it hops or trembles.</summary>
    void Watch(string name, Character who)
    {
        if (!poses.TryGetValue(name, out var seen)) poses[name] = seen = [];
        // The figure must have a "Body" somewhere below it with at least one image, or this fails.
        var body = Below(who.Object, "Body")!;
        // The mood is what follows the ~ in the sprite's name: "x~sad" gives "-sad". A name with
        // no ~, or with more than one, gives none.
        string mood = body.All<Image>()[0].Sprite?.Name.Split('~') is [_, var felt] ? $"-{felt}" : "";
        string pose = $"{who.direction}{(who.m_sitFlg ? "-sits" : "")}{(who.m_handFlg ? "-hand" : "")}{mood}";
        // Compared with the last pose only, past any motions: P, P, Q, P is noted as P, Q, P.
        if (seen.FindLast(it => it[0] != '*') != pose) seen.Add(pose);
        // Judged by how far the body is off its own place: sideways either way is trembling, and
        // wins; upwards is a hop. Half a unit is allowed for before either counts.
        string motion = MathF.Abs(body.X) > 0.5f ? "*trembles" : body.Y > 0.5f ? "*hops" : "";
        if (motion != "" && !seen.Contains(motion)) seen.Insert(0, motion);
    }

    /// <summary>
    /// Looks at the object itself first, then goes down child by child, and stops at the first
    /// match; null if there is none.
    /// </summary>
    static GameObject? Below(GameObject o, string name) =>
        o.Name == name ? o : o.Children.Select(child => Below(child, name)).FirstOrDefault(found => found is not null);

    /// <summary>The open windows with what stands in them.</summary>
    string Said() => string.Join(" + ",
        world.messageControl.Object.All<WindowBase>().Where(window => window is { isOpen: true, Object.ActiveInHierarchy: true }).Select(window =>
    {
        // Line breaks become spaces, so all that is open at once stays on one line of the
        // transcript.
        var texts = window.Object.All<Label>().Where(label => label.Object.ActiveInHierarchy && label.Text != "")
            .Select(label => label.Text.Replace("\n", " "));
        var seen = window.Object.All<Image>().Where(image => image.Object.ActiveInHierarchy).Select(image => image.Sprite?.Name ?? "-");
        // An ImageWindow tells its pictures but for the first image; the others tell only sprites
        // with a ~ in the name. Two choices would read "[ChoicesWindow] はい | いいえ".
        var pictures = window is ImageWindow ? seen.Skip(1) : seen.Where(name => name.Contains('~'));      // a face in a mood
        return $"[{window.GetType().Name}] {string.Join(" | ", texts.Concat(pictures))}";
    }));
}

/// <summary>What the stage does in between.</summary>
public sealed class TALK_REHEARSAL_EVENT : Game.Event.Stage
{
    /// <summary>
    /// How often the branch has been asked for; it decides when the loop ends.
    /// </summary>
    int rounds;

    /// <summary>
    /// The event ID is not looked at, so the places are the same whichever conversation begins.
    /// </summary>
    protected override void OnStart(int eventID)
    {
        PlayerAt(new(0, -100), DOWN, pigFaces: true);
        Npc(2, 150, -100, LEFT);
    }

    /// <summary>
    /// Fits the two scriptEvent lines of the first conversation. After the first comes a pause,
    /// which JumpAlone ends; the second stands between auto_start and auto_end, where GoOnAlone
    /// moves the talk on.
    /// </summary>
    protected override void OnMark(int eventID, int mark)
    {
        if (mark == 0) Run(JumpAlone());
        else Run(GoOnAlone());
    }

    /// <summary>
    /// The first answer, 1, leads to continueLoop in the script, the second, 2, to the way out.
    /// Were it 1 each time, the loop would go round without end.
    /// </summary>
    public override int GetMessageBranch() => rounds++ == 0 ? 1 : 2;
    /// <summary>
    /// The script has three parts to choose from; this takes the last.
    /// </summary>
    public override int GetMessageBranchMulti() => 3;
    public override string GetUniqueMessage() => "おやつ";

    IEnumerator<Wait> JumpAlone()
    {
        Jump(pig, 2);
        // Leaves the jump a second to be seen before the talk goes on.
        yield return 1f;
        Resume();
    }

    IEnumerator<Wait> GoOnAlone()
    {
        // Two rounds for the two spoken lines before auto_end; another spoken line there needs
        // another round.
        for (int i = 0; i < 2; i++)
        {
            yield return 1.5f;
            NextLine();
        }
    }
}
