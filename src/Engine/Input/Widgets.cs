using System.Numerics;

namespace Engine;

/// <summary>Shows that it can be pressed; what a press does is told by whoever listens to its object.</summary>
public sealed class Button : Component
{
    /// <summary>Locked without changing its look; grey is another picture.</summary>
    public bool Interactable { get; set; } = true;

    public float PressScale { get; set; } = 0.95f;
    public Color PressedColor { get; set; } = Color.White;
    public Color LockedColor { get; set; } = Color.White;
}

public sealed class TextField : Component
{
    public string Text { get; set; } = "";
    public string Hint { get; set; } = "";
    public int Limit { get; set; }
    public int Lines { get; set; } = 1;
    public Func<char, bool>? Accept { get; set; }

    public event Action? Changed, Ended;

    public void Focus() => throw new NotImplementedException();

    internal void TellChanged() => Changed?.Invoke();
    internal void TellEnded() => Ended?.Invoke();
}

/// <summary>A list that makes as many rows as it needs and fills them again as it moves.</summary>
public class ScrollList : Component
{
    public int Count { get; private set; }
    public int Columns { get; set; } = 1;
    public Vector2 Gap { get; set; }

    /// <summary>How far it has moved: 0 at the top, 1 at the end.</summary>
    public float Percent { get; set; }

    public void Reset(int count, bool toTop) => throw new NotImplementedException();
    public void Press(float y) => throw new NotImplementedException();
    public void Drag(float y) => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();

    protected virtual void Fill(GameObject row, int index) { }
}
