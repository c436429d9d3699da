using Engine;

namespace Game.Shell;

/// <summary>Fills a label from a template. Without a template of two letters or more, what the label shows is the template.</summary>
public sealed class TextReplace(Label field, string baseText = "")
{
    readonly string baseText = baseText.Length >= 2 ? baseText : field.Text;

    /// <param name="arr">What to put in place of each key, one after the other.</param>
    public void replace(IReadOnlyDictionary<string, string> arr) =>
        field.Text = arr.Aggregate(baseText, (text, pair) => text.Replace(pair.Key, pair.Value));
}
