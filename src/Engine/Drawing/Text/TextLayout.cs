using System.Numerics;

namespace Engine;

/// <summary>How a text is to be set; measures in units.</summary>
readonly record struct TextStyle(string Text, int Weight, float Size, float Spacing, float Pitch, Vector2 Room, Align Align);

/// <summary>A set letter: its place on the baseline, from the middle of the room, y up.</summary>
readonly record struct SetLetter(Font.Letter Shape, Vector2 Place, float Size, Color? Color, int At, bool IsWide);

/// <summary>
/// Sets a text in its room. Where that is only one line high, as for names, a text that is too wide is drawn
/// narrower and at last cut; elsewhere it wraps, unless it is a single word in katakana that fits when it is narrower.
/// </summary>
sealed class TextLayout
{
    /// <summary>The baseline lies this part of the size below the optical centre of a line.</summary>
    const float Baseline = 0.365f;

    /// <summary>The default distance of two lines, in em.</summary>
    const float Pitch = 1.4f;

    const float Narrower = 0.04f, Narrowest = 0.8f;

    /// <summary>Where centred lines end best and next best, and how much longer than even ones the longest may be for that.</summary>
    static readonly (Func<int, int, bool> MayEnd, float Uneven)[] gentle = [(Wrap.BehindMarks, 1.4f), (Wrap.BetweenPhrases, 1.7f)];

    static readonly List<Letter> letters = [];
    static readonly List<(int From, int To, float Width)> lines = [];

    readonly List<SetLetter> set = [];

    /// <summary>For every written line: the index of its break in the text, and the place behind its last letter.</summary>
    readonly List<(int At, Vector2 Place)> lineEnds = [];

    TextStyle style;

    public List<SetLetter> Letters => set;

    /// <summary>The factor by which letters are narrowed to fit.</summary>
    public float Narrow { get; private set; } = 1;

    /// <summary>Width of the widest line if none is wrapped, and the height of all lines as they are.</summary>
    public Vector2 Preferred { get; private set; }

    public Font? Font { get; private set; }

    public void Set(in TextStyle wanted)
    {
        if (Font is not null && wanted == style) return;
        style = wanted;
        set.Clear();
        lineEnds.Clear();
        (Narrow, Preferred) = (1, default);
        Font = Font.Of(style.Weight);
        if (Font is null || style.Size <= 0) return;

        Markup.Read(style.Text, letters);
        float height = style.Pitch > 0 ? style.Pitch : Pitch * style.Size, room = style.Room.X;
        bool oneLine = room > 0 && style.Room.Y > 0 && style.Room.Y < 2 * height && !letters.Exists(static l => l.IsBreak);
        Break(float.MaxValue);
        float widest = 0;
        foreach (var line in lines) widest = Math.Max(widest, line.Width);
        if (widest > room && (oneLine || widest * Narrowest <= room && letters.TrueForAll(static l => Wrap.IsKatakana(l.Rune)))) Shrink(room);
        else if (room > 0 && widest > room) Break(room);
        Place(height, widest);
    }

    /// <summary>Where a caret stands in front of a letter of the written text, on the centre of its line.</summary>
    public Vector2 Caret(int at)
    {
        var end = lineEnds.Find(end => end.At >= at);
        foreach (var letter in set)
            if (letter.At >= at && letter.At < end.At) return letter.Place + new Vector2(0, Baseline * letter.Size);
        return end.Place;
    }

    float Advance(Letter letter) => Font![letter.Rune].Advance * letter.Size * style.Size + style.Spacing;

    /// <summary>Breaks the text where it says so, and each paragraph as the room asks for.</summary>
    void Break(float room)
    {
        lines.Clear();
        int from = 0;
        for (int i = 0; i <= letters.Count; i++)
        {
            if (i < letters.Count && !letters[i].IsBreak) continue;
            Fill(from, i, room);
            from = i + 1;
        }
    }

    /// <summary>
    /// Wraps a paragraph. Centred lines are made about equally long, so that none is left with two letters, and end
    /// behind a mark or at least a phrase where that takes no further line.
    /// </summary>
    void Fill(int from, int to, float room)
    {
        int before = lines.Count;
        bool cut = Wraps(room, Wrap.Between);
        int count = lines.Count;
        if (count == before + 1 || style.Align is not (Align.Centre or Align.Top or Align.Bottom)) return;
        float even = Least(Wrap.Between);
        foreach (var (mayEnd, uneven) in gentle)
        {
            if (cut || Wraps(room, mayEnd) || lines.Count > count) continue;
            float width = Least(mayEnd);
            if (width > uneven * even) continue;
            Wraps(width, mayEnd);
            return;
        }
        Wraps(even, Wrap.Between);

        // The narrowest room in which the paragraph takes no more lines.
        float Least(Func<int, int, bool> mayEnd)
        {
            float least = room / 2, most = room;
            while (most - least > style.Size / 4)
            {
                float middle = (least + most) / 2;
                if (Wraps(middle, mayEnd) && !cut || lines.Count > count) least = middle;
                else most = middle;
            }
            return most;
        }

        bool Wraps(float width, Func<int, int, bool> mayEnd)
        {
            lines.RemoveRange(before, lines.Count - before);
            return AddLines(from, to, width, mayEnd);
        }
    }

    /// <summary>Breaks a paragraph into lines. True when a word had to be cut.</summary>
    /// <param name="mayEnd">Whether a line may end between two letters.</param>
    bool AddLines(int from, int to, float room, Func<int, int, bool> mayEnd)
    {
        bool cut = false;
        int end = -1;                   // the last place at which this line may end
        float width = 0, endWidth = 0;  // without the spaces at the end
        float ink = 0;
        for (int i = from; i < to; i++)
        {
            var letter = letters[i];
            if (i > from && mayEnd(letters[i - 1].Rune, letter.Rune)) (end, endWidth) = (i, ink);
            float advance = Advance(letter), needs = Wrap.Hangs(letter.Rune) ? 0 : advance;
            if (width + needs - style.Spacing > room + 0.01f && i > from && letter.Rune != ' ')
            {
                if (end <= from) (cut, end, endWidth) = (true, i, ink);
                lines.Add((from, end, endWidth));
                (from, i, end, width, ink) = (end, end - 1, -1, 0, 0);
                continue;
            }
            width += advance;
            if (letter.Rune != ' ') ink = MathF.Min(width - style.Spacing, room);
        }
        lines.Add((from, to, ink));
        return cut;
    }

    void Shrink(float room)
    {
        var (_, _, width) = lines[0];
        Narrow = MathF.Max(Narrowest, 1 - MathF.Ceiling((1 - room / width) / Narrower - 0.001f) * Narrower);
        if (width * Narrow <= room + 0.01f) return;
        var dots = letters[^1] with { Rune = '…' };
        float left = room / Narrow - Advance(dots);
        int count = 0;
        for (float x = 0; count < letters.Count && x + Advance(letters[count]) <= left; count++) x += Advance(letters[count]);
        letters.RemoveRange(count, letters.Count - count);
        letters.Add(dots);
        Break(float.MaxValue);
    }

    void Place(float height, float widest)
    {
        float total = 0;
        foreach (var line in lines) total += HeightOf(line.From, line.To, height);
        Preferred = new(widest, total);

        float top = style.Align switch
        {
            Align.TopLeft or Align.Top or Align.TopRight => style.Room.Y / 2,
            Align.BottomLeft or Align.Bottom or Align.BottomRight => total - style.Room.Y / 2,
            _ => total / 2,
        };
        foreach (var (from, to, width) in lines)
        {
            float own = HeightOf(from, to, height), x = style.Align switch
            {
                Align.Left or Align.TopLeft or Align.BottomLeft => -style.Room.X / 2,
                Align.Right or Align.TopRight or Align.BottomRight => style.Room.X / 2 - width * Narrow,
                _ => -width * Narrow / 2,
            };
            float line = top - own / 2 - Baseline * LargestOf(from, to) * style.Size;
            for (int i = from; i < to; i++)
            {
                var letter = letters[i];
                set.Add(new(Font![letter.Rune], new(x, line), letter.Size * style.Size, letter.Color, letter.At, Wrap.IsWide(letter.Rune)));
                x += Advance(letter) * Narrow;
            }
            if (to == letters.Count || letters[to].IsBreak) lineEnds.Add((to < letters.Count ? letters[to].At : int.MaxValue, new(x, top - own / 2)));
            top -= own;
        }
    }

    /// <summary>A line of larger letters takes more room; smaller ones in it change nothing.</summary>
    float HeightOf(int from, int to, float height) => height * MathF.Max(1, LargestOf(from, to));

    float LargestOf(int from, int to)
    {
        float largest = 0;
        for (int i = from; i < to; i++) largest = MathF.Max(largest, letters[i].Size);
        return largest > 0 ? largest : 1;
    }
}
