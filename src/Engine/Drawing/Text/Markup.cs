using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>One letter of a text with what its spans say of it.</summary>
/// <param name="At">Its place in the text as it was written, tags included.</param>
/// <param name="Size">Part of the label's own size.</param>
readonly record struct Letter(int Rune, int At, float Size, Color? Color)
{
    public bool IsBreak => Rune == '\n';
}

/// <summary>Reads the spans &lt;color=#RRGGBB&gt; and &lt;size=70%&gt;; anything else in angle brackets is text.</summary>
static class Markup
{
    /// <summary>Stands behind a "&lt;" that is only a letter, and takes no room.</summary>
    const char Mark = '\u200B';

    public static string Plain(string text) => text.Replace("<", $"<{Mark}");

    public static void Read(string text, List<Letter> into)
    {
        into.Clear();
        float size = 1;
        Color? color = null;
        for (int i = 0; i < text.Length;)
        {
            if (text[i] == '<' && Tag(text.AsSpan(i), ref size, ref color) is var length and > 0)
            {
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out int used);
            if (rune.Value is not (Mark or '\r')) into.Add(new(rune.Value, i, size, color));
            i += used;
        }
    }

    /// <summary>Length of the tag that begins here, or 0.</summary>
    static int Tag(ReadOnlySpan<char> text, ref float size, ref Color? color)
    {
        int end = text.IndexOf('>');
        if (end < 0) return 0;
        var tag = text[1..end];
        if (tag is "/color") color = null;
        else if (tag is "/size") size = 1;
        else if (tag.StartsWith("color=") && Color.TryParse(tag[6..], out var read)) color = read;
        else if (tag.StartsWith("size=") && tag.EndsWith("%") && float.TryParse(tag[5..^1], NumberStyles.Float, CultureInfo.InvariantCulture, out float part))
            size = part / 100;
        else return 0;
        return end + 1;
    }
}
