using Engine;

namespace Game.Story.Credits;

/// <summary>What all credits share: they lie over the whole view, and at their end a cursor invites the tap that gives the story back.</summary>
public abstract class CreditsPanel : Component
{
    protected const float CursorSec = 2;

    [Wired] GameObject m_hitArea;
    [Wired] protected Group m_cursor;

    Action? m_callback;

    /// <summary>The credits have rolled and wait for the closing tap.</summary>
    public bool TakesTap => Active && m_hitArea.Get<Button>() is { Interactable: true };

    public virtual void SetActive(bool isActive) => Active = isActive;

    public void SetMouseEnable(bool isEnable) => MyClickManager.Instance.SetMouseEnable(m_hitArea, isEnable);

    /// <summary>Shows the panel, without the cursor and without taking taps.</summary>
    protected void Show()
    {
        m_cursor.Alpha = 0;
        SetActive(true);
        MyClickManager.Instance.addEventListener(m_hitArea, End);
        SetMouseEnable(false);
    }

    /// <summary>The cursor comes; after so many seconds a tap calls back.</summary>
    protected IEnumerator<Wait> InviteTap(float sec, Action callback)
    {
        m_cursor.FadeTo(1, CursorSec);
        yield return sec;
        m_callback = callback;
        SetMouseEnable(true);
    }

    /// <summary>The lines of a text group. Each that has a gap for a value takes the next of the player's record.</summary>
    protected static List<CreditsText> ReadLines(int textID, IEnumerable<string> record, string color, IReadOnlyList<string>? staff = null)
    {
        var values = new Queue<string>(record);
        List<CreditsText> lines = [];
        foreach (var line in GameMasterData.Instance.textData.GetTextData(textID)?.states ?? [])
        {
            string value = line.text.Contains("@data@") && values.TryDequeue(out var next) ? next : "";
            lines.Add(new(GameUtils.ReplaceText(line.text, value, color, nameList: staff), line.charaID));
        }
        return lines;
    }

    /// <summary>Only the first tap counts: a second one would skip a line of the story.</summary>
    void End(MouseEvent tap)
    {
        SetMouseEnable(false);
        m_cursor.FadeTo(0, 0.3f);
        var told = m_callback;
        m_callback = null;
        told?.Invoke();
    }
}

/// <param name="Npc">The islander whom the line thanks; 0 for nobody.</param>
public readonly record struct CreditsText(string Text, int Npc);
