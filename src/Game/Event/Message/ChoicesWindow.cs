using Engine;

namespace Game.Event.Message;

/// <summary>One answer or two. Only a press on one of them goes on.</summary>
public sealed class ChoicesWindow : MessageWindowBase
{
    /// <summary>Distance of each of two answers from the middle.</summary>
    const float Side = 145;

    [Wired] Label m_choicesText1;
    [Wired] Label m_choicesText2;
    [Wired] GameObject m_choice1;
    [Wired] GameObject m_choice2;

    /// <summary>Told the number of the answer, 1 or 2, when the window has gone.</summary>
    public Action<int>? Chosen { get; set; }

    /// <param name="text2">Empty: there is only one answer.</param>
    public void SetChoices(string text1, string text2)
    {
        Set(m_choice1, m_choicesText1, text1, text2 == "" ? 0 : -Side);
        Set(m_choice2, m_choicesText2, text2, Side);

        static void Set(GameObject choice, Label label, string text, float x)
        {
            choice.Active = text != "";
            choice.X = x;
            label.Text = GameUtils.ReplaceText(text);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        MyClickManager.Instance.addEventListener(m_choice1, _ => Choose(1));
        MyClickManager.Instance.addEventListener(m_choice2, _ => Choose(2));
    }

    void Choose(int number)
    {
        Close();
        Chosen?.Invoke(number);
    }
}
