using System.Numerics;
using Engine;

namespace Game.Event.Message;

/// <summary>A window of the main scene's conversations: it goes at once, since the next one is about to come.</summary>
public abstract class MessageWindowBase : WindowBase
{
    /// <summary>Where the sign stands that a touch goes on: in its lower right corner.</summary>
    public Vector2 NextAt { get; set; }

    public override void Close(Action? callback = null)
    {
        SetActive(false);
        callback?.Invoke();
    }
}

/// <summary>The window in which somebody speaks: name, face and words.</summary>
public sealed class MessageWindow : MessageWindowBase
{
    [Wired] Label m_text;
    [Wired] Label m_name;
    [Wired] GameObject m_namePlate;
    [Wired] Image m_icon;

    Sprite? greeted;

    /// <summary>Opens the window; a new speaker's face rises over its edge.</summary>
    public override void Open(bool isAnime = true, bool nonSeFlag = false)
    {
        base.Open(isAnime, nonSeFlag);
        if (isAnime && m_icon.Sprite != greeted) m_icon.Hop(16, 0.3f);
        greeted = m_icon.Sprite;
    }

    /// <param name="name">Empty: no name plate.</param>
    /// <param name="uniqueMessage">What the running event puts in place of "@scriptVal@".</param>
    public void SetMessage(string text, string name, Sprite? icon, string uniqueMessage = "")
    {
        m_text.Text = GameUtils.ReplaceText(text, unique: uniqueMessage);
        m_name.Text = GameUtils.ReplaceText(name, color: "FFFFFF");
        m_namePlate.Active = name != "";
        m_icon.Active = icon is not null;
        m_icon.Sprite = icon;
        // Without a face the name begins where the words do.
        m_namePlate.X = icon is null ? PlateX.Alone : PlateX.BesideFace;
    }

    static class PlateX
    {
        public const float Alone = -280, BesideFace = -144;
    }
}

/// <summary>The window in which the game itself tells the player something.</summary>
public sealed class SystemMessage : MessageWindowBase
{
    [Wired] Label m_text;

    public void SetMessage(string text) => m_text.Text = GameUtils.ReplaceText(text);
}

/// <summary>What is told without anybody speaking. It fades, and doesn't slide.</summary>
public sealed class MessageOnlyWindow : MessageWindowBase
{
    [Wired] Label m_text;

    public void SetMessage(string text) => m_text.Text = GameUtils.ReplaceText(text);

    /// <summary>Without animation it counts as open but doesn't show: a question that was told needs no window behind its answers.</summary>
    public override void Open(bool isAnime = true, bool nonSeFlag = false)
    {
        if (isOpen) return;
        SetActive(true);
        if (!isAnime)
        {
            Active = false;
            return;
        }
        SoundManager.Instance.playSE(GAME_DEF.SE_33_MESSAGE);
        m_canvasGroup.Alpha = 0;
        Animate(this.FadeTo(1, Seconds), null, null);
    }

    public override void Close(Action? callback = null)
    {
        isOpen = false;
        Animate(this.FadeTo(0, Seconds), null, () =>
        {
            Active = false;
            callback?.Invoke();
        });
    }
}

/// <summary>Words over the title's pictures: no name, no face.</summary>
public sealed class TitleMessageWindow : WindowBase
{
    [Wired] Label m_text;

    public void SetMessage(string text) => m_text.Text = GameUtils.ReplaceText(text);
}
