using System.Numerics;
using Engine;
using Game.World;
using static Game.Event.Message.MessageControl.EventType;
using static Game.MasterData.EventData;

namespace Game.Event.Message;

// What the commands do.
public sealed partial class MessageControl
{
    const float PictureSeconds = 1.5f, IllustrationSeconds = 2, VibrationSeconds = 0.5f;

    /// <summary>The suffix of illustrations' names.</summary>
    const string Illustration = "_evcg";

    /// <summary>The point from which a scene's places count: the room's middle, or 0 outdoors.</summary>
    Vector2 Origin => gameManager.IsOutSide ? Vector2.Zero : AreaManager.INSIDE_POS;

    /// <summary>Does what a line commands. False: that was all of the line, its text does not show.</summary>
    bool Perform(EventState command, TextState line)
    {
        var (id, count, sec) = (command.m_id, command.m_count, command.m_sec);
        var screen = gameManager.mainScene;
        switch (command.m_eventType)
        {
            case CHOICES: OpenChoices(line); return false;
            case CHOICES_END:
                if (m_choicesNum == 1) SkipTo(CHOICES_END, CHOICES);
                m_choicesNum = 0;
                return true;

            case FISH_IMAGE: return Show(m_imageWindowS, PictureSeconds, window => window.SetFishImage(id));
            case ITEM_IMAGE: return Show(m_imageWindowS, PictureSeconds, window => window.SetItemImage(id));
            case ILLUST_IMAGE: return Show(m_imageWindowM, IllustrationSeconds, window => window.SetImage(Content.Sprite(command.m_name + Illustration)));
            case ILLUST_FULL_SCREEN:
                Show(m_imageWindowFull, IllustrationSeconds, window => window.SetImage(Content.Sprite(command.m_name + Illustration)), silent: true);
                return true;
            case IMAGE_END:
                foreach (var picture in Pictures) if (picture.isOpen) picture.Close();
                return true;

            // Windows of the game. They open the conversation again when they close. Behind the last three it reads on at
            // once: the event ends there, and the window stays.
            case FISH_PASS: return Leave(() => screen.FishPassPopOpen(id, count, command.m_pos.X, command.m_pos.Y));
            case FISH_QUIZ: return Leave(() => screen.FishPassPopOpen(id, 1, -1, -1));
            case ITEM_PASS: return Leave(() => screen.ItemPassPopOpen(id, count));
            case TUTRIAL_POP: return Leave(() => screen.TutrialPopOpen(id, false));
            case TERRARIUM_POP: return !Leave(() => gameManager.TankPopOpen(id));
            case REBUILD_POP: return !Leave(gameManager.RebuildPopOpen);
            case ISLAND_SEL_POP: return !Leave(gameManager.IslandSelPopOpen);
            case PAUSE: return gameManager.IsStaged ? Leave(null) : GoOnWith(() => { });     // nobody would go on behind it
            case SHOP:
                screen.ShopPopOpen(id);
                EndMessage(true, false);
                return false;
            case ITEM_GET: ItemGet(id, count, command.m_type); return false;

            case WAIT: SetWait(sec, true); return false;
            case DEN_PIG: Run(Den(line.charaID, true, true)); return false;
            case DEN_NPC: Run(Den(id, false, false)); return false;
            case DEN: Run(Den(line.charaID, false, true)); return false;
            case SCRIPT_EVENT: gameManager.MessageScriptEvent(); return true;
            case CUE: gameManager.m_eventManager.Cue(command.m_name); return true;

            case NPC_CAMERA_FOLLOW: FollowWithCamera(gameManager.GetCharacter(id)); return true;
            case CAMERA_FOLLOW: FollowWithCamera(gameManager.player); return true;
            case NPC_CAMERA: SetWait(gameManager.EventCameraFocusNpc(id, true, true), false); return true;
            case RESET_CAMERA: SetWait(gameManager.EventCameraFocusReset(true, true), false); return true;
            case CAMERA: SetWait(gameManager.EventCameraFocus(command.m_pos + Origin, true, true), false); return true;
            case CAMERA_VIBE: Run(Vibrate(sec)); goto case CAMERA_SHAKE;
            case CAMERA_SHAKE:
                gameManager.EventCameraShake(sec);
                SetWait(sec, false);
                return true;

            case FADE_IN:
                gameManager.FadeIn(GameManager.FADE_BACK, sec);
                SetWait(sec, false);
                return true;
            case FADE_OUT:
                gameManager.FadeOut(GameManager.FADE_BACK, sec);
                SetWait(sec, false);
                return true;
            case BGM: screen.PlayBgm(command.m_name, 0); return true;
            case BGM_STOP: screen.StopBgm(0); return true;

            case AUTO_START: return GoOnWith(() => isAuto = gameManager.IsStaged);       // without a stage the player must
            case AUTO_END: return GoOnWith(() => isAuto = false);

            case BRANCH:
                m_branchNum = gameManager.GetMessageBranch();
                return GoOnWith(() => { if (m_branchNum != 1) SkipTo(BRANCH_END, BRANCH); });
            case BRANCH_END:
                if (m_branchNum == 1) SkipTo(BRANCH_END, BRANCH);
                m_branchNum = 0;
                return true;
            case MULTI_BRANCH:
                m_branchNum = gameManager.GetMessageBranchMulti();
                return GoOnWith(() => SkipToSection(m_branchNum));
            case MULTI_BRANCH_END or MULTI_BRANCH_END_ALL:
                SkipTo(MULTI_BRANCH_END_ALL, MULTI_BRANCH);
                m_branchNum = 0;
                return true;

            case START_LOOP: return GoOnWith(() => m_startLoopIdx = m_messageIdx);
            case CONTINUE_LOOP: return GoOnWith(() => { if (m_startLoopIdx >= 0) m_messageIdx = m_startLoopIdx; });
            case END_LOOP: return GoOnWith(() => m_startLoopIdx = -1);
            case SKIP_ALL: return GoOnWith(() => m_messageIdx = PastEnd);

            default: return true;
        }
    }

    // Makes a change and goes on to the next line. Answers false: the line is done.

    bool GoOnWith(Action change)
    {
        change();
        WindowClose();
        return false;
    }

    bool Leave(Action? open)
    {
        EndMessage(false, false);
        open?.Invoke();
        return false;
    }

    bool Show(ImageWindow window, float sec, Action<ImageWindow> set, bool silent = false)
    {
        set(window);
        window.Open(true, silent);
        SetWait(sec, true);
        return false;
    }

    void FollowWithCamera(Character? character)
    {
        if (character is not null) gameManager.SetEventCameraFollowTarget(character.Object);
    }

    /// <summary>Lets figures strike the pose 「でんっ！」, then goes on to the next line.</summary>
    IEnumerator<Wait> Den(int npcID, bool isPig, bool isPlayer)
    {
        yield return Run(gameManager.StartDenAnime(npcID, isPig, isPlayer));
        if (GameMasterData.Instance.eventData.GetEventData(m_eventID)?.category is EventCategory.SUB)
            SceneController.Instance.ShowInterNow("SubQuest", gameManager.ShowQuestInterAd);
        else WindowClose();
    }

    static IEnumerator<Wait> Vibrate(float sec)
    {
        for (; sec > 0; sec -= VibrationSeconds)
        {
            VibrationUtil.Vibrate(VibrationPattern.Week2);
            yield return VibrationSeconds;
        }
    }

    // Questions and branches. The lines of each answer stand one after the other; who has played his own leaves out the rest.

    /// <summary>Shows the answers; the question stays open behind them.</summary>
    void OpenChoices(TextState answer)
    {
        if (m_textGroup?.GetTextState(m_messageIdx - 1) is { } question) OpenMessageWindow(question, false);
        if (answer.text == "")
        {
            SetWait(0, false);
            return;
        }
        string second = "";
        if (m_textGroup?.GetTextState(m_messageIdx + 1) is { } next && GetEvent(next.eventState).m_eventType is CHOICES)
        {
            second = next.text;
            m_messageIdx++;
        }
        m_choicesWindow.SetChoices(answer.text, second);
        m_choicesWindow.Open();
    }

    void SetChoices(int num)
    {
        m_choicesNum = num;
        if (num != 1) SkipTo(CHOICES_END, CHOICES);
        WindowClose();
    }

    /// <summary>Jumps to the next line with a command, unless a line with <paramref name="barrier"/> comes first.</summary>
    void SkipTo(EventType end, EventType barrier)
    {
        if (FindLine(m_messageIdx + 1, end, barrier) is { } found) m_messageIdx = found;
    }

    /// <summary>Jumps to a section; to the first if there is no such section.</summary>
    void SkipToSection(int number)
    {
        int line = m_messageIdx;
        for (int section = 1; section < number; section++)
        {
            if (FindLine(line + 1, MULTI_BRANCH_END, MULTI_BRANCH, MULTI_BRANCH_END_ALL) is not { } end) return;
            line = end;
        }
        m_messageIdx = line;
    }

    int? FindLine(int from, EventType what, params ReadOnlySpan<EventType> barriers)
    {
        for (int i = from; m_textGroup?.GetTextState(i) is { } line; i++)
        {
            var type = GetEvent(line.eventState).m_eventType;
            if (type == what) return i;
            if (barriers.Contains(type)) return null;
        }
        return null;
    }
}
