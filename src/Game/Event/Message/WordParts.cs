using System.Numerics;

namespace Game.Event.Message;

/// <summary>
/// A word of the conversations' small languages with what it is given: "itemGet_11_1_1" has four parts. A number that
/// cannot be read counts as 0.
/// </summary>
readonly struct WordParts(string text)
{
    readonly string[] parts = text.Split('_');

    public string Text => text;
    public int Count => parts.Length;

    public string this[int index] => parts[index];
    public int Int(int index) => int.TryParse(parts[index], out int number) ? number : 0;
    public float Float(int index) => float.TryParse(parts[index], out float number) ? number : 0;
    public Vector2 Vector(int index) => new(Float(index), Float(index + 1));
}
