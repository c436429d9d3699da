using Engine;

namespace Game.Event.Message;

/// <summary>One answer or two. Only a press on one of them goes on; the keys move a cursor, and Enter and Space press where it stands.</summary>
public sealed class ChoicesWindow : MessageWindowBase
{
    /// <summary>Distance of each of two answers from the middle.</summary>
    const float Side = 145;

    [Wired] Label m_choicesText1;
    [Wired] Label m_choicesText2;
    [Wired] GameObject m_choice1;
    [Wired] GameObject m_choice2;
    [Wired] GameObject m_cursor;

    /// <summary>The answer at which the cursor stands.</summary>
    GameObject m_marked = null!;

    /// <summary>Told the number of the answer, 1 or 2, when the window has gone.</summary>
    public Action<int>? Chosen { get; set; }

    /// <param name="text2">Empty: there is only one answer.</param>
    public void SetChoices(string text1, string text2)
    {
        Set(m_choice1, m_choicesText1, text1, text2 == "" ? 0 : -Side);
        Set(m_choice2, m_choicesText2, text2, Side);
        Mark(m_choice1);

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

    protected override void Step()
    {
        if (Input.Pressed(Key.Left) || Input.Pressed(Key.A)) Mark(m_choice1);
        if (Input.Pressed(Key.Right) || Input.Pressed(Key.D)) Mark(m_choice2);
        Listen(m_choice1);
        Listen(m_choice2);

        // Gives the keys to the marked answer only once the window has arrived, so that a quick reader does not choose by accident.
        void Listen(GameObject choice)
        {
            var button = choice.Get<Button>()!;
            (button.Key, button.OtherKey) = choice == m_marked && !isAnime ? (Key.Enter, Key.Space) : (Key.None, Key.None);
        }
    }

    void Mark(GameObject choice)
    {
        if (!choice.Active) return;
        m_marked = choice;
        m_cursor.X = choice.X;
    }

    void Choose(int number)
    {
        Close();
        Chosen?.Invoke(number);
    }
}
