using Engine;
using Game.Save;
using Game.World;

namespace Game.Event.Message;

/// <summary>
/// Plays the conversations of the main scene, line by line. A line first lets its sound be heard, then its figures act,
/// then its command is done; last its text shows, and the player's touch goes on. A window of the game or a scene on the
/// stage may come between two lines: the conversation then closes and is opened again.
/// </summary>
public sealed partial class MessageControl : MessageControlBase
{
    /// <summary>Seconds for which a new text cannot be tapped away.</summary>
    const float ReadSeconds = 0.5f;

    const float SlideSeconds = 0.3f, Way = 10;

    /// <summary>A line number beyond the end of every conversation.</summary>
    const int PastEnd = 10000;

    [Wired] MessageWindow m_messageWindow;
    [Wired] ChoicesWindow m_choicesWindow;
    [Wired] ImageWindow m_imageWindowS, m_imageWindowM, m_imageWindowFull;
    [Wired] ItemGetWindow m_itemGetWindow;
    [Wired] SystemMessage m_systemMessage;
    [Wired] MessageOnlyWindow m_messageOnlyWindow;
    /// <summary>Darkens the foot of the view in scenes that are played like a film.</summary>
    [Wired] Group m_bg;

    /// <summary>Whoever shows a mood, until the event is over.</summary>
    readonly HashSet<Character> inMoods = [];

    /// <summary>Lines that come before the conversation's next one, the latest first.</summary>
    readonly Stack<TextState> m_insertTextList = [];

    GameManager gameManager;
    int m_eventID = -1, m_branchNum = 1, m_startLoopIdx = -1;
    int m_choicesNum = 1;
    Action? m_callback;

    /// <summary>The line at which the conversation stands.</summary>
    public int Line => m_messageIdx;

    /// <summary>The conversation is over, not only interrupted.</summary>
    public bool isEnd { get; private set; } = true;

    /// <summary>The script advances the lines, and taps do not.</summary>
    public bool isAuto { get; private set; }

    /// <summary>Always false: no conversation is skipped.</summary>
    public bool isSkip => false;

    /// <summary>The answer that was given last: 1 or 2.</summary>
    public int GetChoicesNum() => m_choicesNum;

    MessageWindowBase[] m_windowList =>
        [m_messageWindow, m_choicesWindow, m_imageWindowS, m_imageWindowM, m_imageWindowFull, m_itemGetWindow, m_systemMessage, m_messageOnlyWindow];

    ImageWindow[] Pictures => [m_imageWindowS, m_imageWindowM, m_imageWindowFull];

    public void Init(GameManager gameManager)
    {
        this.gameManager = gameManager;
        m_choicesWindow.Chosen = SetChoices;
    }

    /// <summary>Lays out the conversation of an event; <see cref="Open()"/> begins it.</summary>
    public void SetTextData(int eventID) => SetTextData(eventID, Absences.Heard(eventID, GameMasterData.Instance.textData.GetTextData(eventID)));

    public void SetTextData(int eventID, TextGroup? texts)
    {
        (m_eventID, m_textGroup, m_messageIdx) = (eventID, texts, -1);
        (m_callback, isEnd, isAuto, m_startLoopIdx) = (null, false, false, -1);
        CalmDown();
    }

    void Feel(Character who, string mood)
    {
        inMoods.Add(who);
        who.Feel(mood == "usual" ? null : mood);
    }

    /// <summary>Everybody has his usual face again.</summary>
    public void CalmDown()
    {
        foreach (var who in inMoods) if (who.IsAlive) who.Feel(null);
        inMoods.Clear();
    }

    /// <summary>Begins, or goes on with the line behind the one at which it was interrupted.</summary>
    public void Open()
    {
        m_sequence?.Kill();                                 // an end that still runs tells of itself now
        ShowEmpty();
        if (m_insertTextList.Count == 0 && m_textGroup?.GetTextState(m_messageIdx + 1) is null) EndMessage(true, true);
        else if (GameMasterData.Instance.eventData.IsCinemaMode(m_eventID))
        {
            m_sequence = new Sequence(this)
                .Append(m_bg.FadeTo(1, SlideSeconds)).Join(m_base.MoveYTo(0, SlideSeconds))
                .OnEnd(NextMessage);
        }
        else NextMessage();
    }

    public void NextMessage()
    {
        m_nextFlg = false;
        gameManager.FrameSpeaker(null);
        var line = m_insertTextList.TryPop(out var inserted) ? inserted : m_textGroup?.GetTextState(++m_messageIdx);
        foreach (var window in (MessageWindowBase[])[m_messageWindow, m_systemMessage, m_messageOnlyWindow])
            if (window.Active) window.SetActive(false);
        SetInput(false);
        if (line is null)
        {
            EndMessage(true, true);
            return;
        }
        if (line.se != "") SoundManager.Instance.playSE(line.se);
        CharaAction(line.action, line.charaID);
        if (!Perform(GetEvent(line.eventState), line)) return;
        if (line.text == "") SetWait(0, true);
        else
        {
            OpenMessageWindow(line, true);
            SetWait(ReadSeconds, false);
        }
    }

    /// <summary>Closes the open text; the next line follows.</summary>
    public void WindowClose()
    {
        SetInput(false);                                    // no second touch while a window fades
        MessageWindowBase[] texts = [m_messageWindow, m_systemMessage, m_messageOnlyWindow, m_itemGetWindow];
        if (Array.Find(texts, window => window.isOpen) is { } open) open.Close(WindowClose);
        else NextMessage();
    }

    /// <param name="isEnd">False: only interrupted, <see cref="Open()"/> goes on behind this line.</param>
    /// <param name="isOperation">The event ends with it, unless somebody has asked to be told instead.</param>
    public void EndMessage(bool isEnd, bool isOperation)
    {
        this.isEnd = isEnd;
        foreach (var window in m_windowList)
            if (window is { Active: true, isAnime: false }) window.Close();
        m_sequence?.Kill();
        m_sequence = new Sequence(this)
            .Append(m_bg.FadeTo(0, SlideSeconds)).Join(m_base.MoveYTo(-Way, SlideSeconds))
            .Finally(() =>
            {
                m_sequence = null;
                Active = false;
                var told = m_callback;
                m_callback = null;
                gameManager.EndMessageEvent(isOperation && told is null);
                told?.Invoke();
            });
    }

    /// <summary>Sets a callback for when the conversation has gone; the event then does not end with it.</summary>
    public void SetEventCallBack(Action callback) => m_callback = callback;

    /// <summary>The next thing that the conversation tells is that the player gets something.</summary>
    public void InsertItemMessage(int itemID, int count, int type) =>
        InsertMessage(new("", NpcData.PLAYER_ID, "", "", "", $"itemGet_{itemID}_{count}_{type}"));

    public void InsertMessage(TextState line) => m_insertTextList.Push(line);

    /// <summary>Tells of something that the player gets outside of a conversation.</summary>
    /// <param name="hp">What it has cost him.</param>
    public void OpenItemGetWindow(int itemID, int count, int type, int hp = 0)
    {
        SetTextData(0, new(0, []));
        m_sequence?.Kill();
        ShowEmpty();
        ItemGet(itemID, count, type, hp);
    }

    public void OpenItemGetWindowBattle(int itemID, int count) => OpenItemGetWindow(itemID, count, 2);

    protected override bool Listens => !isAuto;

    protected override void GoOn() => WindowClose();

    void ShowEmpty()
    {
        PassingNote.MakeWay();
        foreach (var window in m_windowList)
            if (window.Active) window.SetActive(false);
        Active = true;
        m_bg.Alpha = 0;
        m_base.Y = Way;
    }

    void ItemGet(int itemID, int count, int type, int hp = 0)
    {
        SoundManager.Instance.playSE(GAME_DEF.SE_6_GET);
        m_itemGetWindow.SetItem(itemID, count, type, hp);
        Open(m_itemGetWindow, true);
        SetWait(ReadSeconds, false);
    }

    void OpenMessageWindow(TextState line, bool isAnime)
    {
        if (line.text == "") return;
        MessageWindowBase window;
        if (line.eventState.Contains("system"))
        {
            m_systemMessage.SetMessage(line.text);
            window = m_systemMessage;
        }
        else if (line.eventState.Contains("messageOnly"))
        {
            m_messageOnlyWindow.SetMessage(line.text);
            window = m_messageOnlyWindow;
        }
        else
        {
            string unique = line.eventState.Contains("replaceScriptVal") ? gameManager.GetUniqueMessage() : "";
            m_messageWindow.SetMessage(line.text, NameOf(line), FaceOf(line.charaID), unique);
            gameManager.FrameSpeaker(gameManager.GetCharacter(line.charaID));
            window = m_messageWindow;
        }
        Open(window, isAnime);
    }

    void Open(MessageWindowBase window, bool isAnime)
    {
        m_next?.Anchored = window.NextAt;
        window.Open(isAnime);
    }

    static string NameOf(TextState line)
    {
        if (line.name != "") return line.name;
        return line.charaID == NpcData.PLAYER_ID ? "" : GameMasterData.Instance.npcData.GetNpcData(line.charaID)?.name ?? "";
    }

    /// <summary>A speaker's face in the clothes that he wears now, and in his mood.</summary>
    Sprite? FaceOf(int charaID)
    {
        // The player has one line in the whole story, and his face with it.
        if (charaID == NpcData.PLAYER_ID) return UserData.Instance.systemData.GetBodySkinSprite("u");
        var people = GameMasterData.Instance.npcData;
        var speaker = gameManager.GetNPC(charaID);
        var face = people.GetIconSpriteString(speaker?.spriteName ?? "") ?? people.GetIconSprite(charaID);
        return speaker is null ? face : speaker.InMood(face);
    }
}
