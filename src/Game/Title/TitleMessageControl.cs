using System.Globalization;
using Engine;
using Game.Event.Message;

namespace Game.Title;

/// <summary>Plays a conversation in the title's one window. Every touch goes on.</summary>
public sealed class TitleMessageControl : MessageControlBase
{
    const float EndSeconds = 0.3f, ReadSeconds = 0.5f;

    [Wired] TitleMessageWindow m_messageWindow;

    Action? m_callback;

    /// <summary>Called at each mark of the conversation.</summary>
    public Action? ScriptEvent { get; set; }

    /// <param name="callback">Comes once, when the last window has gone.</param>
    public void SetTextData(int eventID, Action callback)
    {
        m_textGroup = GameMasterData.Instance.textData.GetTextData(eventID);
        m_messageIdx = -1;
        m_callback = callback;
    }

    public void Open()
    {
        m_sequence?.Kill();
        m_base.Y = 0;
        Active = true;
        NextMessage();
    }

    protected override void GoOn() => NextMessage();

    void NextMessage()
    {
        m_nextFlg = false;
        m_messageIdx++;
        if (m_messageWindow.isOpen) m_messageWindow.Close();
        SetInput(false);
        if (m_textGroup?.GetTextState(m_messageIdx) is not { } line)
        {
            EndMessage();
            return;
        }
        if (line.se != "") SoundManager.Instance.playSE(line.se);
        if (line.eventState.Contains("scriptEvent")) ScriptEvent?.Invoke();
        if (WaitOf(line.eventState) is { } seconds) SetWait(seconds, true);
        else if (line.text == "") SetWait(0, true);
        else
        {
            m_messageWindow.SetMessage(line.text);
            m_messageWindow.Open();
            SetWait(ReadSeconds, false);
        }
    }

    void EndMessage()
    {
        m_sequence?.Kill();
        m_sequence = m_base.MoveYTo(-10, EndSeconds).OnEnd(() =>
        {
            Active = false;
            var told = m_callback;
            m_callback = null;
            told?.Invoke();
        });
    }

    /// <summary>"wait_2.5": goes on by itself after so many seconds.</summary>
    static float? WaitOf(string state)
    {
        if (!state.Contains("wait") || state.Split('_') is not [_, var seconds, ..]) return null;
        return float.TryParse(seconds, CultureInfo.InvariantCulture, out float wait) ? wait : 0;
    }
}
