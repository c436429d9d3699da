namespace Engine.Synthesis;

/// <summary>A chord by its usual name: C Am7 F+m7-5 B-maj9 G7sus4 C/E. Sharp is +, flat is -, as in the notes.</summary>
public sealed record Chord(string Name, int Root, int Bass, int[] Tones)
{
    // Semitones above the root; what makes the chord itself stands first, what may be left out last.
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [4, 0, 7], ["m"] = [3, 0, 7], ["5"] = [7, 0], ["dim"] = [3, 6, 0], ["aug"] = [4, 8, 0],
        ["6"] = [4, 9, 7, 0], ["m6"] = [3, 9, 7, 0], ["69"] = [4, 9, 2, 7, 0],
        ["7"] = [4, 10, 7, 0], ["maj7"] = [4, 11, 7, 0], ["m7"] = [3, 10, 7, 0], ["mmaj7"] = [3, 11, 7, 0],
        ["9"] = [4, 10, 2, 7, 0], ["maj9"] = [4, 11, 2, 7, 0], ["m9"] = [3, 10, 2, 7, 0], ["13"] = [4, 10, 9, 2, 0],
        ["add9"] = [4, 2, 7, 0], ["madd9"] = [3, 2, 7, 0], ["sus2"] = [2, 7, 0], ["sus4"] = [5, 7, 0],
        ["7sus4"] = [5, 10, 7, 0], ["9sus4"] = [5, 10, 2, 7, 0], ["dim7"] = [3, 6, 9, 0], ["m7-5"] = [3, 6, 10, 0],
        ["7-9"] = [4, 10, 1, 7, 0], ["7aug"] = [4, 10, 8, 0], ["maj7+11"] = [4, 11, 6, 0, 7], ["7+11"] = [4, 10, 6, 0, 7],
    };

    public static Chord? Read(string text)
    {
        var (upper, bass) = text.IndexOf('/') is var cut and > 0 ? (text[..cut], text[(cut + 1)..]) : (text, "");
        int at = 0;
        if (Step(upper, ref at) is not { } root || !Kinds.TryGetValue(upper[at..], out var tones))
            return null;
        int low = root;
        if (bass != "")
        {
            at = 0;
            if (Step(bass, ref at) is not { } step || at != bass.Length)
                return null;
            low = step;
        }
        return new Chord(text, root, low, tones);
    }

    static int? Step(string text, ref int at)
    {
        if (at >= text.Length || "C D EF G A B".IndexOf(text[at]) is not (>= 0 and var step) || text[at] == ' ')
            return null;
        at++;
        if (at < text.Length && text[at] is '+' or '-')
            step += text[at++] == '+' ? 1 : -1;
        return (step + 12) % 12;
    }

    public Chord Moved(int semitones) => this with { Root = Wrap(Root + semitones), Bass = Wrap(Bass + semitones) };

    public bool Has(int pitch) => Wrap(pitch) == Bass || Tones.Any(t => Wrap(Root + t - pitch) == 0);

    static int Wrap(int x) => (x % 12 + 12) % 12;

    /// <summary>
    /// The chord laid out for some strings or fingers, as near as possible to where they were before, so that
    /// each inner voice moves by step and tones in common stay.
    /// </summary>
    public int[] Voicing(int[]? before, int count, int low, int high)
    {
        var free = Enumerable.Range(low, high - low + 1).Where(p => Tones.Any(t => Wrap(Root + t - p) == 0)).ToArray();
        int[] best = [], hand = new int[count];
        double least = double.MaxValue;
        Try(0, 0);
        return best;

        void Try(int depth, int from)
        {
            if (depth == count)
            {
                double cost = Cost(hand, before, low, high);
                if (cost < least)
                    (least, best) = (cost, [.. hand]);
                return;
            }
            for (int i = from; i < free.Length; i++)
            {
                hand[depth] = free[i];
                if (free[i] - hand[0] <= 15)
                    Try(depth + 1, i + 1);
            }
        }
    }

    double Cost(int[] hand, int[]? before, int low, int high)
    {
        double cost = 0;
        for (int t = 0; t < Tones.Length; t++)
        {
            int times = hand.Count(p => Wrap(Root + Tones[t] - p) == 0);
            double weight = t == 0 ? 9 : Tones[t] == 0 ? 1.2 : Tones[t] == 7 ? 1 : 6;
            cost += times == 0 ? weight : (times - 1) * (t == 0 ? 4 : 1.5);
        }
        for (int i = 1; i < hand.Length; i++)
        {
            int gap = hand[i] - hand[i - 1];
            cost += gap == 1 ? 4 : gap == 2 && i == 1 ? 1 : gap > 7 ? gap - 7 : 0;
            // A half step over an octave is the one interval that no chord likes.
            for (int j = 0; j < i; j++)
                cost += hand[i] - hand[j] == 13 ? 8 : 0;
        }
        double middle = hand.Average(), aim = (low + high) / 2.0;
        cost += Math.Abs(middle - aim) * 0.25;
        if (before is not null && before.Length == hand.Length)
            for (int i = 0; i < hand.Length; i++)
                cost += Math.Abs(hand[i] - before[i]) * 0.7;
        return cost;
    }
}
