using Engine;

namespace Game.Ui;

/// <summary>A window with a text that is too long for it.</summary>
public interface ILongText
{
    string CurText { get; }
}

/// <summary>The whole text of the window around it, as the one high row of a list.</summary>
public sealed class LongTextNode : Component, INode
{
    const float Room = 24;

    [Wired] Label text;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        text.Text = ((ILongText)Object.Above<PopBase>()!).CurText;
        text.FitHeight();
        Object.Size = Object.Size with { Y = text.Object.Size.Y + Room };
    }
}
