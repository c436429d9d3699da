using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How a text is to be set; measures in units.</summary>
readonly record struct TextStyle(string Text, int Weight, float Size, float Spacing, float Pitch, Vector2 Room, Align Align, bool IsTyped = false);

/// <summary>A set letter: its place on the baseline, from the middle of the room, y up.</summary>
readonly record struct SetLetter(Font.Letter Shape, Vector2 Place, float Size, Color? Color, int At, bool IsWide);

/// <summary>
/// Sets a text in its room. Where that is only one line high, as for names, a text that is too wide is drawn
/// narrower and at last cut; elsewhere it wraps, unless that would cut a word and narrower letters fit.
/// </summary>
sealed class TextLayout
{
    /// <summary>The baseline lies this part of the size below the optical centre of a line.</summary>
    const float Baseline = 0.365f;

    /// <summary>The default distance of two lines, in em.</summary>
    const float Pitch = 1.4f;

    const float Narrower = 0.04f, Narrowest = 0.8f;

    /// <summary>
    /// Beside the end of a line itself (<see cref="Wrap.Cost"/>): what each costs, what it costs where the room is too low for
    /// one more, and what an empty line costs. One that is half empty costs a quarter of that.
    /// </summary>
    const float LineCost = 0.25f, DearLineCost = 10, EmptyCost = 0.3f;

    static readonly List<Letter> letters = [];
    static readonly List<(int From, int To, float Width)> lines = [], written = [];

    /// <summary>Where the line that is being wrapped could end: at its beginning, then behind each letter.</summary>
    static readonly List<End> ends = [];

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
        Split();
        float widest = 0;
        foreach (var line in lines) widest = Math.Max(widest, line.Width);
        if (widest > room && oneLine) Shrink(room);
        else if (widest > room && room > 0)
        {
            Fill(room, height);
            if (written.Count == 1 && !style.IsTyped && widest * NarrowestForWords() <= room)
            {
                Split();
                Shrink(room);
            }
        }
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

    /// <summary>Wraps the lines that are too long: into one more if that keeps words whole and the room is high enough for it.</summary>
    void Fill(float room, float height)
    {
        written.Clear();
        written.AddRange(lines);
        Wrapped(LineCost);
        if (style.Room.Y > 0 && HeightOf(height) > style.Room.Y + 0.01f) Wrapped(DearLineCost);

        void Wrapped(float lineCost)
        {
            lines.Clear();
            foreach (var line in written)
            {
                if (line.Width <= room) lines.Add(line);
                else Fill(line.From, line.To, room, lineCost);
            }
        }
    }

    /// <summary>What it costs to end a line behind a letter. Where somebody writes, all places that are allowed are alike.</summary>
    float CostBehind(int i)
    {
        float cost = Wrap.Cost(i > 0 ? letters[i - 1].Rune : 0, letters[i].Rune, letters[i + 1].Rune);
        return style.IsTyped && cost < Wrap.Never ? 0 : cost;
    }

    /// <summary>How narrow letters may be rather than to wrap so: fairly for the sake of a name, hardly for another word.</summary>
    float NarrowestForWords()
    {
        float dearest = 0;
        foreach (var line in lines) if (line.To < letters.Count) dearest = MathF.Max(dearest, CostBehind(line.To - 1));
        return dearest >= Wrap.Name ? Narrowest : dearest >= Wrap.Word ? 0.9f : 1;
    }

    /// <summary>
    /// Breaks a written line where that costs least, all ends taken together. The last line may be short, but not if they are
    /// centred: those become about equally long.
    /// </summary>
    void Fill(int from, int to, float room, float lineCost)
    {
        float emptyCost = style.IsTyped ? 0 : EmptyCost;
        float lastEmptyCost = style.Align is Align.Centre or Align.Top or Align.Bottom ? 0.98f * emptyCost : 0;
        ends.Clear();
        ends.Add(default);
        for (int i = from; i < to; i++)
        {
            float own = i + 1 < to ? lineCost + CostBehind(i) : 0;
            ends.Add(new() { Advance = Advance(letters[i]), Own = own, Cost = float.MaxValue });
        }
        var all = CollectionsMarshal.AsSpan(ends);
        for (int start = 0; start < all.Length - 1; start++)
        {
            float width = 0, ink = 0;       // ink: without the spaces at the end
            for (int i = start + 1; i < all.Length; i++)
            {
                ref var end = ref all[i];
                int rune = letters[from + i - 1].Rune;
                if (!Wrap.IsSpace(rune))
                {
                    float needs = width - style.Spacing + (Wrap.Hangs(rune) ? 0 : end.Advance);
                    if (needs > room + 0.01f && i > start + 1) break;
                    ink = MathF.Min(width + end.Advance - style.Spacing, room);
                }
                width += end.Advance;
                float left = 1 - ink / room, cost = all[start].Cost + end.Own + (i < all.Length - 1 ? emptyCost : lastEmptyCost) * left * left;
                if (cost <= end.Cost) (end.Cost, end.Start, end.Width) = (cost, start, ink);
            }
        }
        int first = lines.Count;
        for (int i = all.Length - 1; i > 0; i = all[i].Start) lines.Add((from + all[i].Start, from + i, all[i].Width));
        lines.Reverse(first, lines.Count - first);
    }

    /// <summary>Finds the lines as they are written.</summary>
    void Split()
    {
        lines.Clear();
        int from = 0;
        float width = 0, ink = 0;
        for (int i = 0; i < letters.Count; i++)
        {
            if (letters[i].IsBreak)
            {
                lines.Add((from, i, ink));
                (from, width, ink) = (i + 1, 0, 0);
                continue;
            }
            width += Advance(letters[i]);
            if (!Wrap.IsSpace(letters[i].Rune)) ink = width - style.Spacing;
        }
        lines.Add((from, letters.Count, ink));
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
        Split();
    }

    void Place(float height, float widest)
    {
        float total = HeightOf(height);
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

    float HeightOf(float height)
    {
        float total = 0;
        foreach (var line in lines) total += HeightOf(line.From, line.To, height);
        return total;
    }

    /// <summary>A line of larger letters takes more room; smaller ones in it change nothing.</summary>
    float HeightOf(int from, int to, float height) => height * MathF.Max(1, LargestOf(from, to));

    float LargestOf(int from, int to)
    {
        float largest = 0;
        for (int i = from; i < to; i++) largest = MathF.Max(largest, letters[i].Size);
        return largest > 0 ? largest : 1;
    }

    /// <summary>A place at which a line may end.</summary>
    struct End
    {
        /// <summary>The width of the letter before it.</summary>
        public float Advance;

        /// <summary>What it costs to end a line here, and what the best lines up to here cost altogether.</summary>
        public float Own, Cost;

        /// <summary>Of the last of those lines.</summary>
        public float Width;
        public int Start;
    }
}
